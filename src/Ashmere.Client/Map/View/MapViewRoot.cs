namespace Ashmere.Map;

/// <summary>The parts of the map's scene that others need.</summary>
public sealed class MapViewRoot : SceneComponent
{
    /// <summary>Goes where the player is.</summary>
    public SceneObject Center { get; set; } = null!;

    /// <summary>Holds the avatar.</summary>
    public SceneObject AvatarContainer { get; set; } = null!;

    /// <summary>The ring of what the player can reach, with a radius of a hundred metres.</summary>
    public Transform Reach { get; set; } = null!;

    /// <summary>The wave of light that goes over the land when the map is searched anew; a metre wide all around.</summary>
    public Transform FarhavenMapShockwave { get; set; } = null!;

    /// <summary>Marks what the player chose.</summary>
    public MapCursor UserSelection { get; set; } = null!;

    /// <summary>Holds what points to missions within reach.</summary>
    public SceneObject RadarView { get; set; } = null!;

    public MapRescueeManager RescueeManager { get; set; } = null!;

    public FreeRoamAvatarFXController FreeRoamAvatarFxController { get; set; } = null!;

    /// <summary>Tells, after two seconds, how fast the device draws the map.</summary>
    public IEnumerator RunFramerateMeasurement(Action<float> callback)
    {
        yield return Wait.Seconds(2);
        callback(Get<IdleFramerateThrottle>()?.AverageFramerateAtInput ?? 0);
    }
}
