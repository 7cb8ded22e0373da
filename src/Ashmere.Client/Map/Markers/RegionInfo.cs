namespace Ashmere.Map;

using Ashmere.Model.Map;

/// <summary>A region on the map: its markers are the children of the same object.</summary>
public sealed class RegionInfo : SceneComponent
{
    private const double MetersPerDegreeEast = 111_321, MetersPerDegreeNorth = 111_000;

    public required Region Region { get; init; }

    /// <summary>Those that the player has lit here. They are no markers: nothing waits there.</summary>
    public List<SceneObject> LitLamps { get; } = [];

    /// <summary>What players built here. Null while the player is far away, or until it has come.</summary>
    public SharedRegionModel? SharedRegion { get; set; }

    /// <summary>Whether the above was asked for.</summary>
    public bool IsSharedRegionLoaded { get; set; }

    /// <summary>When the player was last near.</summary>
    public long VisitedTime { get; set; }

    public IEnumerable<MapMarker> Markers => Transform.Children.Select(child => child.Owner.Get<MapMarker>()).OfType<MapMarker>();

    /// <summary>In metres; 0 within the region.</summary>
    public double DistanceToEdge(GeoCoordinates location)
    {
        Vector2[] corners = [.. Region.ContourPoints.Take(4).Select(corner => ToPlane(location, new GeoCoordinates(corner.x, corner.y)))];
        var nearest = double.MaxValue;
        var isInside = true;
        for (var i = 0; i < corners.Length; i++)
        {
            (var a, var b) = (corners[i], corners[(i + 1) % corners.Length]);
            var edge = b - a;
            isInside &= edge.X * -a.Y - edge.Y * -a.X >= 0;
            var share = Math.Clamp(Vector2.Dot(-a, edge) / edge.LengthSquared(), 0, 1);
            nearest = Math.Min(nearest, (a + edge * share).Length());
        }

        return isInside ? 0 : nearest;
    }

    /// <summary>In metres east and north, also across the date line.</summary>
    private static Vector2 ToPlane(GeoCoordinates from, GeoCoordinates to) => new(
        (float)(Math.IEEERemainder(to.Longitude - from.Longitude, 360) * MetersPerDegreeEast * Math.Cos(from.Latitude * Math.PI / 180)),
        (float)((to.Latitude - from.Latitude) * MetersPerDegreeNorth));
}
