namespace Ashmere.Model.Map;

/// <summary>One cell of the map with its mission points, as the map's data names it.</summary>
public sealed partial class Region
{
    /// <summary>The token of the cell.</summary>
    public string Id = null!;

    public string? Name;
    public string? RegionType;
    public MissionPoint[] MissionPoints = [];

    /// <summary>The places from which the day's schedule takes its missions.</summary>
    public MissionPoint[] DynamicMissionPoints = [];

    public PointData[] ContourPoints = [];
}
