namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>
/// One corner of a polygon of the playable area. The rows with the same Name form one polygon, their corners in table
/// order; a position is playable when it lies inside any polygon, and every position is playable while the
/// configuration value "Map.PlayableLocations.EnableGeoblocking" is false.
/// </summary>
public sealed class PlayableArea : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The polygon the corner belongs to.</summary>
    public string Name { get; set; } = null!;

    /// <summary>The corner's latitude in degrees.</summary>
    public FixedPoint Latitude { get; set; }

    /// <summary>The corner's longitude in degrees.</summary>
    public FixedPoint Longitude { get; set; }
}
