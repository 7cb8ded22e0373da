namespace Ashmere.Content.Environments;

using Ashmere.Map;

/// <summary>
/// Lets hills and towers on the horizon sink while the camera looks down on the map: seen from above, they would lean
/// over at the sides of a wide window, flat as they are. They turn with the sun, which stands in a gap of theirs.
/// </summary>
public sealed class Skyline : SceneComponent
{
    /// <summary>How steeply the camera looks when they begin to sink, and when they are gone: the sine of the angle.</summary>
    private const float Begin = 0.42f, End = 0.55f;

    public required MapCamera Camera { get; set; }

    protected override void OnLateFrame()
    {
        var gone = float.Clamp((-Camera.Transform.Forward.Y - Begin) / (End - Begin), 0, 1);
        Transform.LocalRotation = Angles.ToRotation(new Vector3(0, Camera.Heading.Ahead, 0));
        Transform.LocalScale = new Vector3(1, float.Max(1 - gone, 0.001f), 1);
    }
}
