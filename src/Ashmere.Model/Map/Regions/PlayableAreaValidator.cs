namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>Knows where on earth the game may be played.</summary>
public static class PlayableAreaValidator
{
    /// <summary>Degrees.</summary>
    public static bool IsPointInPlayableArea(FixedPoint longitude, FixedPoint latitude, Ged ged) =>
        !ged.GetConfig<bool>("Map.PlayableLocations.EnableGeoblocking")
        || ged.Where<PlayableArea>(null)
            .GroupBy(corner => corner.Name, corner => new CoordinatePair(corner.Longitude, corner.Latitude))
            .Any(polygon => IsPointInPolygon(longitude, latitude, [.. polygon]));

    /// <summary>Counts the edges that a line from the point to the east crosses.</summary>
    public static bool IsPointInPolygon(FixedPoint longitude, FixedPoint latitude, List<CoordinatePair> polygon)
    {
        var isInside = false;
        for (int i = 0, previous = polygon.Count - 1; i < polygon.Count; previous = i++)
        {
            var (a, b) = (polygon[i], polygon[previous]);
            if (a.Latitude > latitude != b.Latitude > latitude
                && longitude - a.Longitude
                    < (latitude - a.Latitude) * (b.Longitude - a.Longitude) / (b.Latitude - a.Latitude))
                isInside = !isInside;
        }
        return isInside;
    }

    public readonly record struct CoordinatePair(FixedPoint Longitude, FixedPoint Latitude);
}
