/*
 * Lets the control be used while the bound bool is true; null would throw.
 */
namespace Ashmere.UX;

public sealed class MviInteractable : ValueBinding<UiControl>
{
    protected override void Show(UiControl target, object? value) => target.Interactable = (bool)value!;
}
