namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public static class GuildHelpers
{
    private const long MendedSeasonStart = 1562241660000;
    private const long MendedSeasonEnd = 1566172860000;

    /// <summary>Mends what earlier versions left behind: a season with a wrong start, and guilds without a name.</summary>
    public static void ProcessHotfixes(GuildModel guild, SharedCommandContext context)
    {
        if (!string.IsNullOrEmpty(guild.CurrentSeasonId)
            && guild.PendingRewardsLastAddedForSeason < MendedSeasonStart
            && guild.SeasonStartedTime is > MendedSeasonStart and <= MendedSeasonEnd)
        {
            guild.SeasonStartedTime = MendedSeasonStart;
            guild.AddPendingSeasonEndRewards(MendedSeasonEnd, -1);
        }

        if (string.IsNullOrEmpty(guild.Name))
            guild.Name = NameGenerationHelpers.GenerateDefaultGroupName(context.SharedModelId);
    }
}
