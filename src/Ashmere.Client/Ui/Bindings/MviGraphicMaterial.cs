/*
 * Gives the bound material, or null, to the drawable on its object.
 */
namespace Ashmere.UX;

public sealed class MviGraphicMaterial : ValueBinding<Drawable>
{
    protected override void Show(Drawable target, object? value) => target.Material = (Material?)value;
}
