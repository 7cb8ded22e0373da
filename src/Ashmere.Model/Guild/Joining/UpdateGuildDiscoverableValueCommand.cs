namespace Ashmere.Model;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Brings up to date how lively the guild looks to searchers.</summary>
public sealed class UpdateGuildDiscoverableValueCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public int LowestMemberLevel;
    public FixedPoint MedianMemberLevel;
    public int HighestMemberLevel;
    public string? Language;

    public UpdateGuildDiscoverableValueCommand() { }

    public UpdateGuildDiscoverableValueCommand(
        PlayerModel player, int lowestMemberLevel, FixedPoint medianMemberLevel, int highestMemberLevel, string? language)
    {
        Player = new ModelRef<PlayerModel>(player);
        LowestMemberLevel = lowestMemberLevel;
        MedianMemberLevel = medianMemberLevel;
        HighestMemberLevel = highestMemberLevel;
        Language = language;
    }

    public override void Execute(ModelCommandContext context)
    {
        var ged = context.GetGed();
        var hasDayLimits = FeatureUnlock.IsEnabled(Player.Ref, ged, Content.GameFeature.DaysSinceLastCompletedBoardConstraints);
        context.PublishCommand(Player.Ref.Info!.GuildId, new UpdateGuildDiscoverableValueSharedCommand
        {
            LowestMemberLevel = LowestMemberLevel,
            MedianMemberLevel = MedianMemberLevel,
            HighestMemberLevel = HighestMemberLevel,
            Language = Language,
            Time = context.Time,
            TimeRange = ged.GetConfig<long>("Guild.DiscoverableValue.UpdateTimeThreshold"),
            ActiveMemberCountWeight = ged.GetConfig<FixedPoint>("Guild.DiscoverableValue.ActiveMemberCountWeight"),
            MemberActivityRatioWeight = ged.GetConfig<FixedPoint>("Guild.DiscoverableValue.MemberActivityRatioWeight"),
            MembersKickedWeight = ged.GetConfig<FixedPoint>("Guild.DiscoverableValue.MembersKickedWeight"),
            LastCompletedBoardWeight = ged.GetConfig<FixedPoint>("Guild.DiscoverableValue.LastCompletedBoardWeight"),
            DaysSinceLastCompletedBoardWeight = ged.GetConfig<FixedPoint>("Guild.DiscoverableValue.DaysSinceLastCompletedBoardWeight"),
            ChatMessageCountWeight = ged.GetConfig<FixedPoint>("Guild.DiscoverableValue.ChatMessageCountWeight"),
            DaysSinceLastCompletedBoardDefaultValue = hasDayLimits
                ? long.Max(0, ged.GetConfig<long>("Guild.DiscoverableValue.DaysSinceLastCompletedBoardDefaultValue")) : 0,
            DaysSinceLastCompletedBoardMaximumValue = hasDayLimits
                ? long.Max(0, ged.GetConfig<long>("Guild.DiscoverableValue.DaysSinceLastCompletedBoardMaximumValue")) : 0,
            Ranks = ged.GuildRank!,
        });
    }
}
