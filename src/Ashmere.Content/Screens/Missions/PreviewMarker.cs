/*
 * Makes a map marker for previews, built around a mission point with fixed ids.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Map;
using Ashmere.Model;
using Ashmere.Model.Map;

/// <summary>A mission for the sheets to show where there is no map.</summary>
internal sealed class PreviewMarker : MapMarker
{
    public static MapMarker Create(MissionType mission, MapMarkerType marker)
    {
        var game = PreviewGame.Current;
        var player = game.Player.Player;
        var point = new MissionPoint { Id = "1", RegionId = "1", Type = mission };
        // Brings the point up to date with the preview's time, player and power level before the
        // marker receives it.
        point.Update(game.Pipeline.Time, Ged.Instance, player, player.GetCurrentPowerLevel(Ged.Instance, "", ""));
        return new PreviewMarker { MissionPoint = point, MarkerType = marker };
    }
}
