namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>A place the tutorial puts the player at instead of the real position.</summary>
public sealed class FakeLocation : IGedItem
{
    /// <summary>Stands for the region in the keys of all missions at such places.</summary>
    public const string RegionId = "FakeLocation";

    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>
    /// When the FTUE configuration string "FTUE.FakeLocation.Categories" contains the category, the location's missions
    /// are tutorial missions.
    /// </summary>
    public string Category { get; set; } = null!;

    public FixedPoint Latitude { get; set; }

    public FixedPoint Longitude { get; set; }

    /// <summary>The map camera's heading there.</summary>
    public FixedPoint Heading { get; set; }

    /// <summary>The map camera's zoom there.</summary>
    public FixedPoint Zoom { get; set; }

    /// <summary>Text id of the location's name.</summary>
    public string LocalizationId { get; set; } = null!;
}
