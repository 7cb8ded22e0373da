namespace Ashmere.Content;

/// <summary>Shows smoothly whether the toggle on its object is on, or the button is the chosen one of its group.</summary>
public abstract class SwitchLook : SceneComponent
{
    private readonly Move _on = new();

    // It looks by itself, as popups take all listeners off their controls before they add their own.
    private float Goal => Get<UiToggle>()?.IsOn ?? !Get<UiButton>()!.Interactable ? 1 : 0;

    protected override void OnEnable()
    {
        _on.Jump(Goal);
        Show(_on.Value);
    }

    protected override void OnFrame()
    {
        if (_on.Goal != Goal)
            _on.To(Goal, Motion.Toggle, Motion.OutCubic);
        if (_on.Value == _on.Goal)
            return;
        _on.Advance(World.Clock.UnscaledDelta);
        Show(_on.Value);
    }

    /// <summary>From 0, off, to 1, on.</summary>
    protected abstract void Show(float on);
}
