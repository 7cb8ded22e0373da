namespace Ashmere.Map;

using Ashmere.Model.Map;

public static class MissionPointExtensions
{
    /// <summary>Draws what the point offers now, if it isn't drawn yet or that time is over.</summary>
    /// <returns>Whether anything was drawn.</returns>
    public static bool Update(this MissionPoint point, CommandPipeline pipeline, Ged ged, PlayerModel player, PlayerController playerController) =>
        point.Update(pipeline.Time, ged, player, playerController.CachedPowerLevel);
}
