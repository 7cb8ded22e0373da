namespace Ashmere.Model;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

public sealed class UpdateGuildDiscoverableValueSharedCommand : SharedCommand
{
    public int LowestMemberLevel;
    public FixedPoint MedianMemberLevel;
    public int HighestMemberLevel;
    public string? Language;
    public long Time;

    /// <summary>How far back to look.</summary>
    public long TimeRange;

    public FixedPoint ActiveMemberCountWeight;
    public FixedPoint MemberActivityRatioWeight;
    public FixedPoint MembersKickedWeight;
    public FixedPoint LastCompletedBoardWeight;
    public FixedPoint DaysSinceLastCompletedBoardWeight;
    public FixedPoint ChatMessageCountWeight;

    /// <summary>With the next field: 0 for no limit.</summary>
    public long DaysSinceLastCompletedBoardDefaultValue;

    public long DaysSinceLastCompletedBoardMaximumValue;
    public List<Content.GuildRank> Ranks = [];

    public override void Execute(SharedCommandContext context)
    {
        var guild = (GuildModel)context.SharedModel;
        if (!guild.HasMember(context.SenderId))
            return;
        guild.RecentLowestMemberLevel = int.Max(1, LowestMemberLevel);
        guild.RecentMedianMemberLevel = FixedPoint.Max(1, MedianMemberLevel);
        guild.RecentHighestMemberLevel = int.Max(1, HighestMemberLevel);
        if (guild.IsEditActionAllowed(context.SenderId, GuildRankAction.EditLanguage, Ranks))
            guild.Language = string.IsNullOrEmpty(Language) ? GuildModel.DefaultLanguage : Language;

        var threshold = Time - TimeRange;
        guild.ComputeActiveMemberCount(threshold, out var active, out var inactive);
        var ratio = new FixedPoint(active) / new FixedPoint(int.Max(1, active + inactive));
        var kicked = guild.GetMemberRemovalCount(GuildMemberRemovalReason.KickRequest, threshold);
        var boardValue = guild.GetMostRecentCompletedBoard(threshold, out var completion) ? completion.BoardValue : 0;
        var days = GetDaysSinceLastCompletedBoard(guild, threshold);
        var chat = guild.GetChatMessageCount(threshold);
        guild.DiscoverableValue = ActiveMemberCountWeight * active
            + MemberActivityRatioWeight * ratio
            + MembersKickedWeight * kicked
            + LastCompletedBoardWeight * boardValue
            + DaysSinceLastCompletedBoardWeight * days
            + ChatMessageCountWeight * chat;
        guild.LastDiscoverableValueUpdateTimestamp = Time;
        guild.PublishDiscovery(context);
        context.SendTrustedCommand(
            new UpdateGuildDiscoverableValueTrustedCommand
            {
                GuildId = context.SharedModelId,
                GuildDiscoveryValues = FormattableString.Invariant(
                    $"{active},{(double)ratio},{kicked},{(double)boardValue},{days},{chat},{guild.DiscoverableValue}"),
            },
            false);
    }

    private long GetDaysSinceLastCompletedBoard(GuildModel guild, long threshold)
    {
        var maximum = DaysSinceLastCompletedBoardMaximumValue == 0 ? long.MaxValue : DaysSinceLastCompletedBoardMaximumValue;
        if (guild.GetMostRecentCompletedBoard(threshold, out var completion))
            return long.Min(GetDaysSince(completion.Time), maximum);
        return DaysSinceLastCompletedBoardMaximumValue == 0
            ? GetDaysSince(guild.OldestJoinTime)
            : long.Min(DaysSinceLastCompletedBoardDefaultValue, maximum);
    }

    private long GetDaysSince(long time) => long.Max(0, (Time - time) / TimeSpan.MillisecondsPerDay);
}
