using Korvane.Engine;

namespace Ashmere.Content;

/// <summary>Shows smoothly whether the toggle on its object is on.</summary>
public abstract class SwitchLook : SceneComponent
{
    private readonly Move _on = new();

    protected override void OnEnable()
    {
        UiToggle toggle = Get<UiToggle>()!;
        toggle.Changed.Unlisten(Follow);
        toggle.Changed.Listen(Follow);
        _on.Jump(toggle.IsOn ? 1 : 0);
        Show(_on.Value);
    }

    protected override void OnFrame()
    {
        if (_on.Value == _on.Goal)
            return;
        _on.Advance(World.Clock.UnscaledDelta);
        Show(_on.Value);
    }

    /// <summary>From 0, off, to 1, on.</summary>
    protected abstract void Show(float on);

    private void Follow(bool on) => _on.To(on ? 1 : 0, Motion.Toggle, Motion.OutCubic);
}
