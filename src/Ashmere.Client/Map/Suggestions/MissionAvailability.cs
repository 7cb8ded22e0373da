namespace Ashmere.Map;

/// <summary>Whether the player finds something to do around him.</summary>
public enum MissionAvailability
{
    Unknown = 0,
    Unavailable = 1,

    /// <summary>Only behind him.</summary>
    OffScreenOnly = 2,

    OnScreen = 3,
}
