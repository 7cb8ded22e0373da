namespace Ashmere.Map;

/// <summary>How good the player's place is.</summary>
public enum LocationServiceStatus
{
    LocationUnavailable = 0,

    /// <summary>The story put the player there.</summary>
    LocationRigged = 1,

    /// <summary>Where the player was last.</summary>
    LocationCached = 2,
    LocationInaccurate = 3,
    LocationAvailable = 4,
}
