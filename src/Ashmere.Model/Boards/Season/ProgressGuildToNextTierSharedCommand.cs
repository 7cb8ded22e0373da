namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ProgressGuildToNextTierSharedCommand : SharedCommand
{
    public int TierLevel;

    /// <summary>With the next field: what the season pays for this tier.</summary>
    public string? SeasonEndRewardName;

    public int SeasonEndRewardLevel;

    /// <summary>When the present week began. A guild that is still in an earlier one gets no more boards for that.</summary>
    public long QuestStartTime;

    public override void Execute(SharedCommandContext context)
    {
        // Two members may have asked at the same moment.
        if (context.GetModel<GuildModel>(nameof(ProgressGuildToNextTierSharedCommand)) is not { } guild
            || guild.SanitizedGuildQuestTierLevel + 1 != TierLevel)
            return;
        guild.SanitizedGuildQuestTierLevel = TierLevel;
        if (!string.IsNullOrEmpty(SeasonEndRewardName))
            (guild.CurrentSeasonRewardName, guild.CurrentSeasonRewardLevel) = (SeasonEndRewardName, SeasonEndRewardLevel);
        if (guild.GuildQuestStartedTime >= QuestStartTime)
            guild.GrantBoard(context);
    }
}
