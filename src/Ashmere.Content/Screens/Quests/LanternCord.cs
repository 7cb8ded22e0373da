namespace Ashmere.Content.Screens;

/// <summary>
/// A lantern in the middle of its piece of cord. The light comes from above, from one piece to the next, and the lantern
/// burns as soon as the light is there.
/// </summary>
public sealed class LanternCord : SceneComponent
{
    private readonly Move _light = new();
    private float? _share;

    public UiRect Light { get; set; } = null!;
    public SceneObject Burning { get; set; } = null!;
    public SceneObject Dark { get; set; } = null!;

    /// <summary>How far the light has come, from 0 to 1. What changes while nobody looks is made up for later.</summary>
    [NotCopied]
    public float Share
    {
        get => _share ?? 0;
        set
        {
            if (_share == null)
            {
                _light.Jump(value);
                Show();
            }

            _share = value;
        }
    }

    private bool HasArrived => _light.Value == Share;

    protected override void OnFrame()
    {
        if (HasArrived || Above is { HasArrived: false })
            return;
        _light.To(Share, Motion.BarFill, Motion.OutQuart);
        _light.Advance(World.Clock.UnscaledDelta);
        Show();
    }

    private LanternCord? Above
    {
        get
        {
            var row = Transform.Parent!;
            return row.SiblingIndex > 0 ? row.Parent!.Children[row.SiblingIndex - 1].Owner.GetBelow<LanternCord>() : null;
        }
    }

    private void Show()
    {
        Light.AnchorMin = Light.AnchorMin with { Y = 1 - _light.Value };
        Light.Owner.Active = _light.Value > 0;
        Burning.Active = _light.Value >= 0.5f;
        Dark.Active = !Burning.Active;
    }
}
