namespace Ashmere.Model.Map;

using System.Globalization;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.Spatial;
using Newtonsoft.Json;

/// <summary>One cell of the map with its mission points, as the map's data names it.</summary>
[JsonObject(ItemNullValueHandling = NullValueHandling.Ignore)] // A file may hold null in place of an empty list.
public sealed partial class Region
{
    public const double EarthSurfaceAreaMultiplier = 40590240.06638462;

    /// <summary>The token of the cell.</summary>
    public string Id = null!;

    public string? Name;
    public string? RegionType;
    public MissionPoint[] MissionPoints = [];

    /// <summary>The places from which the day's schedule takes its missions.</summary>
    public MissionPoint[] DynamicMissionPoints = [];

    public PointData[] ContourPoints = [];

    /// <summary>Only for tools that choose what a place offers.</summary>
    [JsonIgnore]
    public GeoCoordinates Center;

    [JsonIgnore]
    public S2CellId LargeCellID;

    private S2CellId _cellId;
    private double _areaInKm2 = double.MinValue;

    [JsonIgnore]
    public S2CellId CellID
    {
        get => _cellId.IsValid ? _cellId : _cellId = S2CellId.FromToken(Id);
        set => _cellId = value;
    }

    [JsonIgnore]
    public double AreaInKm2 => _areaInKm2 == double.MinValue
        ? _areaInKm2 = CellID.GetApproximateArea() * EarthSurfaceAreaMultiplier : _areaInKm2;

    /// <summary>The middle of a cell.</summary>
    public static GeoCoordinates GetGeoCoordinates(S2CellId cell) => new(cell.GetCenter());

    /// <summary>Where the file lies that holds the cell's region with many others.</summary>
    public static string GetUrlFor(S2CellId cellId, Ged ged, MapDatasetManifest manifest)
    {
        var level = ged.GetConfig<int>("Map.Region.ContainerCellLevel");
        var token = (cellId.Level > level ? cellId.Parent(level) : cellId).ToToken();
        var index = (token.GetFnv1aHashCode() >> 16) & 0xFFFF;
        if (manifest.Containers != 0)
            index %= manifest.Containers;
        return string.Format(CultureInfo.InvariantCulture, manifest.UrlTemplate!, manifest.BatchId, index, token);
    }

    public void ApplyBlacklist(MissionPointBlacklist blacklist)
    {
        MissionPoints = Array.FindAll(MissionPoints, point => !blacklist.IsBlacklisted(point));
        DynamicMissionPoints = Array.FindAll(DynamicMissionPoints, point => !blacklist.IsBlacklisted(point));
    }
}
