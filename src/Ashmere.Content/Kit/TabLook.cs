using Korvane.Engine;

namespace Ashmere.Content;

/// <summary>The chosen tab grows and takes the colour of the page that it opens.</summary>
public sealed class TabLook : SceneComponent
{
    private readonly Move _chosen = new();

    public UiShape? Face { get; set; }
    public UiText? Label { get; set; }

    protected override void OnEnable()
    {
        UiToggle toggle = Get<UiToggle>()!;
        toggle.Changed.Unlisten(Follow);
        toggle.Changed.Listen(Follow);
        _chosen.Jump(toggle.IsOn ? 1 : 0);
        Apply();
    }

    protected override void OnFrame()
    {
        if (_chosen.Value == _chosen.Goal)
            return;
        _chosen.Advance(World.Clock.UnscaledDelta);
        Apply();
    }

    private void Follow(bool on) => _chosen.To(on ? 1 : 0, Motion.Toggle, Motion.OutCubic);

    private void Apply()
    {
        Face!.Color = Color.Lerp(Colors.Slate, Colors.Bone, _chosen.Value);
        Label!.Color = Color.Lerp(Colors.Mist, Colors.Ink, _chosen.Value);
        Owner.Rect().SizeDelta = new(0, 80 + 16 * _chosen.Value);
    }
}
