namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class AddPendingSeasonEndRewardsSharedCommand : SharedCommand
{
    public long CurrentSeasonStartTime;
    public long CurrentSeasonEndTime;

    /// <summary>0 for the guild's own.</summary>
    public int GuildBoardRewardTier;

    public override void Execute(SharedCommandContext context)
    {
        var guild = (GuildModel)context.SharedModel;
        if (guild.HasMember(context.SenderId) && CurrentSeasonStartTime == guild.SeasonStartedTime)
            guild.AddPendingSeasonEndRewards(CurrentSeasonEndTime, GuildBoardRewardTier);
    }
}
