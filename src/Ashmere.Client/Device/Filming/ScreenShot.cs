namespace Ashmere.Combat;

/// <summary>A moment of a recording that is worth another look.</summary>
/// <param name="pointOfInterest">From 0 to 1, from the lower left.</param>
/// <param name="timeOfInterest">Seconds since the recording began.</param>
public sealed class ScreenShot(Picture? texture, Vector2 pointOfInterest, bool hasVideo, float timeOfInterest)
{
    public Picture? Texture { get; } = texture;
    public bool HasTexture => Texture != null;
    public bool HasVideo { get; } = hasVideo;
    public Vector2 PointOfInterest { get; } = pointOfInterest;
    public float TimeOfInterest { get; } = timeOfInterest;
}
