namespace Ashmere;

using System.Collections;
using System.Numerics;
using Ashmere.Client.Services;
using Ashmere.Map;
using Ashmere.Model;
using Ashmere.Model.Map;
using Ashmere.States;
using Ashmere.UX;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Popup;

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
        // After a fight an offer opens by itself. On a busy machine it may still be doing so, and only what is open can be closed.
        if (world.Find<CarouselFeedController>() is { IsAtRest: false } news)
        {
            yield return Until(() => !news.IsAnimating() && !news.HasPendingAnimations(), "the news don't stop moving");
            news.CloseCategories();
            yield return Until(() => news.IsAtRest, "the news stay open");
        }
    }

    /// <summary>As if the player had already played all that is within reach.</summary>
    private IEnumerator PlayAll()
    {
        List<MapMissionMarker> missions = [];
        yield return Until(() => (missions = FindWithinReach()).Count > 0, "there is nothing within reach");
        var session = GrownPlayer.Session!;
        foreach (var mission in missions)
        {
            var point = mission.MissionPoint;
            session.Pipeline.ExecuteCommand(new DebugCreateCooldownMissionsCommand
            {
                Player = new ModelRef<PlayerModel>(session.Player!),
                MissionId = point.Id,
                MissionRegion = point.RegionId!,
                MissionType = point.DerivedType,
                MissionSubtypeId = mission.MissionSubtype!.Id,
                MissionPointLevel = mission.MissionLevel,
                MissionLongitude = (FixedPoint)point.Position.Longitude,
                MissionLatitude = (FixedPoint)point.Position.Latitude,
            });
        }

        yield return Until(() => FindWithinReach().Count == 0, "something is left to play");

        List<MapMissionMarker> FindWithinReach() =>
            [.. world.Find<MapMarkerManager>()?.NearbyMarkers.OfType<MapMissionMarker>().Where(mission => mission is { IsInRange: true, IsInCooldown: false }) ?? []];
    }

    private IEnumerator TapMarker(MapMarkerType type)
    {
        MapMarker? marker = null;
        yield return Until(() => (marker = FindMarker(type)) is { IsInRange: true }, $"there is no {type} within reach");
        if (Problem != null)
            yield break;
        // Where the map has led the player, the sheet opens by itself. It may be that of another mission.
        if (PopupManager.Instance.IsOpen<MapEncounterPopup>() && PopupManager.Instance.GetFromCache<MapEncounterPopup>() is { } sheet)
        {
            if (sheet.MissionType == marker!.MissionPoint?.Type)
                yield break;
            sheet.OnCloseButtonClicked();
            yield return Until(() => !PopupManager.Instance.IsOpen<MapEncounterPopup>(), "the sheet of another mission stays open");
        }

        yield return UntilMapRests(marker!);
        // The story may have led his eyes elsewhere. He looks around for what he wants.
        if (Problem == null && marker!.ViewportPosition is not { X: > 0 and < 1, Z: > 0 })
        {
            world.Find<MapMarkerManager>()!.Controller.LookAtMapMarker(marker, animate: false);
            yield return UntilMapRests(marker);
        }

        // Where many wait, the sign of one may lie before another: a player taps what he sees.
        Vector2 size = world.Use<Korvane.Engine.Screen>().Size, foot = new Vector2(marker!.ViewportPosition.X, marker.ViewportPosition.Y) * size;
        Vector2[] places = [.. Enumerable.Range(0, 12).Select(step => foot + new Vector2(0, step * size.Y / 100))];
        var seen = Array.FindIndex(places, place => world.Find<MapMarkerManager>()!.FindMarkerAt(place) == marker);
        if (seen < 0)
        {
            Problem = $"others hide the {type}";
            yield break;
        }

        yield return Press(places[seen], places[seen], PressSeconds);
    }

    /// <summary>The camera may still be on its way back to the player.</summary>
    private IEnumerator UntilMapRests(MapMarker marker)
    {
        Vector3 before = default;
        return Until(() =>
        {
            var moved = Vector3.Distance(before, marker.ViewportPosition);
            before = marker.ViewportPosition;
            return moved < 0.0005f;
        }, "the map doesn't come to rest");
    }

    private MapMarker? FindMarker(MapMarkerType type) => world.Find<MapMarkerManager>()?.NearbyMarkers
        .Where(marker => marker.MarkerType == type && marker.IsInteractable() && !marker.IsLocked())
        .MinBy(marker => marker.DistanceFromPlayer);
}
