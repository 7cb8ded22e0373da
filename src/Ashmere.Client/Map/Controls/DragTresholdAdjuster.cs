namespace Ashmere.UX.UserInput;

/// <summary>
/// Lets drags in lists begin as far from the touch as gestures on the map do: the same way on every screen, however
/// small its pixels are.
/// </summary>
public sealed class DragTresholdAdjuster : SceneComponent
{
    public UXConfig UXConfig { get; set; } = null!;

    protected override void OnStart() => World.Use<InputService>().DragThreshold = (int)float.Round(UXConfig.GetPixelDragThreshold());
}
