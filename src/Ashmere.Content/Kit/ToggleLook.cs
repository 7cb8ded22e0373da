using Korvane.Engine;

namespace Ashmere.Content;

/// <summary>The knob of a switch slides over, and its track takes on colour.</summary>
public sealed class ToggleLook : SceneComponent
{
    private const float Way = 52;
    private readonly Move _on = new();

    public UiShape? Track { get; set; }
    public UiRect? Knob { get; set; }

    protected override void OnEnable()
    {
        UiToggle toggle = Get<UiToggle>()!;
        toggle.Changed.Unlisten(Follow);
        toggle.Changed.Listen(Follow);
        _on.Jump(toggle.IsOn ? 1 : 0);
        Apply();
    }

    protected override void OnFrame()
    {
        if (_on.Value == _on.Goal)
            return;
        _on.Advance(World.Clock.UnscaledDelta);
        Apply();
    }

    private void Follow(bool on) => _on.To(on ? 1 : 0, Motion.Toggle, Motion.OutCubic);

    private void Apply()
    {
        Track!.Color = Color.Lerp(Colors.Line, Colors.Mere, _on.Value);
        Knob!.AnchoredPosition = new(6 + Way * _on.Value, 0);
    }
}
