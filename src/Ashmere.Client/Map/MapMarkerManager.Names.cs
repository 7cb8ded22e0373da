namespace Ashmere.Map;

// What a place on the map is called: after the mission that bears a name, or the street that lies nearer.
public sealed partial class MapMarkerManager
{
    /// <summary>Null where no mission around has a name and a locality.</summary>
    public MapMarker? GetClosestMarkerWithLocalityName(GeoCoordinates geoPosition)
    {
        var closest = MapMarkers.Values
            .Where(marker => marker.MissionPoint is { Name: { Length: > 0 }, Locality: { Length: > 0 } })
            .MinBy(marker => marker.GeoPosition.DistanceTo(geoPosition));
        if (closest == null)
            s_log.Warn(() => "Closest Point of interest not found!");
        return closest;
    }

    public void GetClosestMapNameTo(GeoCoordinates geoPosition, Vector3 worldPos, out string mapName, out string mapLocality)
    {
        var marker = GetClosestMarkerWithLocalityName(geoPosition);
        (mapName, mapLocality) = (marker?.MissionPoint!.Name ?? "", marker?.MissionPoint!.Locality ?? "");
        var limit = marker == null ? float.MaxValue : Vector3.Distance(marker.Transform.Position, worldPos);
        if (MapView.Instance.GetClosestRoadNameTo(worldPos, limit) is { Length: > 0 } road)
            mapName = road;
    }

    public void GetClosestMapRoadNameTo(GeoCoordinates geoPosition, float maxDistance, out string mapName) =>
        mapName = MapView.Instance.GetClosestRoadNameTo(CoordinatesToWorldSpace!(geoPosition), maxDistance) ?? "";
}
