/*
 * Switches a control by a bool that Negate turns round: true with Negate gives false.
 */
namespace Ashmere.UX.MVI;

public sealed class MviInteractableBool : ValueBinding<UiControl>
{
    public bool Negate { get; set; }

    protected override void Show(UiControl target, object? value) => target.Interactable = (bool)value! != Negate;
}
