namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public static class GuildHelpers
{
    private const long c_MendedSeasonStart = 1562241660000;
    private const long c_MendedSeasonEnd = 1566172860000;

    /// <summary>Mends what earlier versions left behind: a season with a wrong start, and guilds without a name.</summary>
    public static void ProcessHotfixes(GuildModel guild, SharedCommandContext context)
    {
        if (!string.IsNullOrEmpty(guild.CurrentSeasonId)
            && guild.PendingRewardsLastAddedForSeason < c_MendedSeasonStart
            && guild.SeasonStartedTime is > c_MendedSeasonStart and <= c_MendedSeasonEnd)
        {
            guild.SeasonStartedTime = c_MendedSeasonStart;
            guild.AddPendingSeasonEndRewards(c_MendedSeasonEnd, -1);
        }

        if (string.IsNullOrEmpty(guild.Name))
            guild.Name = NameGenerationHelpers.GenerateDefaultGroupName(context.SharedModelId);
    }
}
