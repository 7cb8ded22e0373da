/*
 * Makes the control usable while the flags pass; without a control nothing happens.
 */
namespace Ashmere.UX.MVI;

public sealed class MviInteractableEnum : FlagBinding
{
    protected override void Show(bool passes)
    {
        if (Get<UiControl>() is { } control)
            control.Interactable = passes;
    }
}
