namespace Ashmere.Model;

using Ashmere.Model.Content;

public static class PvpDiscoveryHelpers
{
    /// <summary>The power that players see of the team; 0 without one.</summary>
    public static int GetTeamPowerDisplayValue(PvpDiscovery pvpDiscovery, Ged ged) =>
        pvpDiscovery.Team == null ? 0 : PlayerModelHelpers.GetTeamPowerDisplayValue(
            ged, [.. pvpDiscovery.Team.Select(member => new ItemModel { Id = member.Id!, Amount = 1, Level = member.Level })]);
}
