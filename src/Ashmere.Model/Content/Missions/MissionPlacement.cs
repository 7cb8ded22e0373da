namespace Ashmere.Model.Content;

/// <summary>
/// The placement and reach rules of one kind of map marker. The Id is the name of a MissionType value for mission
/// markers, or the name of a map marker kind or buildable kind ("Safehouse", "RallyFlag", "Bait") for the others.
/// </summary>
public sealed class MissionPlacement : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The kind this one derives from; a dynamic kind points to its static kind.</summary>
    public MissionPlacement? BaseType { get; set; }

    /// <summary>Carried for tools; no rule reads it.</summary>
    public bool GeneratedFromPoiData { get; set; }

    /// <summary>Metres within which the marker is visible.</summary>
    public int VisibilityDistance { get; set; }

    /// <summary>
    /// The same while the player's vehicle subscription (a product subscription of the player model) is active.
    /// </summary>
    public int VisibilityDistanceSubscription { get; set; }

    /// <summary>Metres within which the player can open the marker.</summary>
    public int InteractionDistance { get; set; }

    /// <summary>The same while that subscription is active.</summary>
    public int InteractionDistanceSubscription { get; set; }

    /// <summary>
    /// The frequency of the difficulty progression of generated missions of the kind: a random offset below it is added
    /// to the region index, and the difficulty rule takes it as well.
    /// </summary>
    public int LevelProgressFrequency { get; set; }

    /// <summary>Carried for tools; no rule reads it.</summary>
    public int DensityPerSquareKilometer { get; set; }

    /// <summary>The order in which dynamic kinds are scheduled, lowest first.</summary>
    public int Priority { get; set; }

    /// <summary>Metres a new buildable of this kind must keep from others.</summary>
    public int MinPlacementDistance { get; set; }

    /// <summary>Minutes until a played mission of this kind returns to the map.</summary>
    public int RespawnMinutes { get; set; }

    /// <summary>
    /// Minutes of one subtype cycle: a mission point draws a new subtype each cycle, its cycles shifted by the FNV-1a
    /// hash of its id modulo the cycle length.
    /// </summary>
    public int MissionSubtypeMinutes { get; set; }

    /// <summary>Player speed in km/h up to which all markers of the kind are shown.</summary>
    public int ThrottleMin { get; set; }

    /// <summary>Speed in km/h from which none are shown; between the two the shown share falls linearly.</summary>
    public int ThrottleMax { get; set; }

    /// <summary>The kind is scheduled per day rather than fixed to mission points.</summary>
    public bool Dynamic { get; set; }

    /// <summary>
    /// Dynamic missions of the kind per day and square kilometre of a region; the fraction of the product with the
    /// region's area is turned into one more mission with that probability.
    /// </summary>
    public int InstancesPerDayPerKm2 { get; set; }

    /// <summary>Minutes a dynamic mission of the kind lasts.</summary>
    public int InstanceLifetimeMinutes { get; set; }

    /// <summary>Markers of the kind are hidden while the player visits a rally flag.</summary>
    public bool HideWhenVisitingRallyFlag { get; set; }

    /// <summary>
    /// Metres from the player within which a buildable of the kind may be placed; the placement view keeps it inside.
    /// </summary>
    public int MaxPlacementDistanceFromPlayer { get; set; }

    /// <summary>Missions of the kind in cooldown can be reset with the map-reset item "FarhavenMap".</summary>
    public bool FarhavenMapResetable { get; set; }

    /// <summary>Carried for tools; no rule reads them.</summary>
    public int RatioToBaseTypePercent { get; set; }
    public int MinInteractable { get; set; }
}
