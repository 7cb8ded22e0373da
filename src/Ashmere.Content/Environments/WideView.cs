namespace Ashmere.Content.Environments;

/// <summary>Shows what lies beside an upright picture only in windows that are wider.</summary>
public sealed class WideView : SceneComponent
{
    /// <summary>Width by height, a little above that of a phone.</summary>
    private const float Upright = 0.57f;

    public required SceneObject Content { get; set; }

    protected override void OnEnable() => OnFrame();

    protected override void OnFrame()
    {
        var window = World.Use<Screen>().Size;
        Content.Active = window.X > window.Y * Upright;
    }
}
