using System.Collections;
using System.Numerics;
using Ashmere.Client.Services;
using Ashmere.Map;
using Ashmere.UX;
using Korvane.Engine;

namespace Ashmere;

internal sealed partial class ScriptPlayer
{
    private const double MetresFromMarker = 30, SecondsToLook = 1.5;

    /// <summary>Stands before the nearest marker of a kind, as if the player had walked there.</summary>
    private IEnumerator GoToMarker(MapMarkerType type)
    {
        MapMarker? marker = null;
        yield return Until(() => (marker = FindMarker(type)) != null, $"there is no {type} around");
        if (marker == null)
            yield break;
        world.Use<DesktopPlace>().Place = marker.GeoPosition.AddMeters(0, -MetresFromMarker);
        yield return Until(() => marker.IsInRange && marker.HUD != null, "the marker doesn't come within reach");
        yield return Pause((float)SecondsToLook);
        // After a fight an offer may have opened by itself.
        if (world.Find<CarouselFeedController>() is { IsAtRest: false } news)
        {
            news.CloseCategories();
            yield return Until(() => news.IsAtRest, "the news stay open");
        }
    }

    private IEnumerator TapMarker(MapMarkerType type)
    {
        if (FindMarker(type) is not { IsInRange: true } marker)
        {
            Problem = $"there is no {type} within reach";
            yield break;
        }

        // Where many wait, the sign of one may lie before another: a player taps what he sees.
        Vector2 size = world.Use<Korvane.Engine.Screen>().Size, foot = new Vector2(marker.ViewportPosition.X, marker.ViewportPosition.Y) * size;
        Vector2[] places = [.. Enumerable.Range(0, 12).Select(step => foot + new Vector2(0, step * size.Y / 100))];
        int seen = Array.FindIndex(places, place => world.Find<MapMarkerManager>()!.FindMarkerAt(place) == marker);
        if (seen < 0)
        {
            Problem = $"others hide the {type}";
            yield break;
        }

        yield return Press(places[seen], places[seen], PressSeconds);
    }

    private MapMarker? FindMarker(MapMarkerType type) => world.Find<MapMarkerManager>()?.NearbyMarkers
        .Where(marker => marker.MarkerType == type && marker.IsInteractable() && !marker.IsLocked())
        .MinBy(marker => marker.DistanceFromPlayer);
}
