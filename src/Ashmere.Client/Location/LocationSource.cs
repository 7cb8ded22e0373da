namespace Ashmere.Map;

/// <summary>Where the player's place on the map comes from.</summary>
public enum LocationSource
{
    /// <summary>A developer's own choice.</summary>
    Custom = 0,
    Device = 1,
    RallyFlag = 2,

    /// <summary>A place of the tutorial.</summary>
    FakeLocation = 3,
    FreeRoam = 4,
}
