namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Offers the guild a new board, which it takes if it has none for its tier.</summary>
public sealed class SetGuildQuestToGuildCommand : ModelCommand, IReadOnlyModelCommand
{
    public Guid GuildQuestId;
    public Guid GuildId;
    public long StartedTime;
    public int BoardTier;
    public ModelRef<PlayerModel> Player = null!;

    public SetGuildQuestToGuildCommand() { }

    public SetGuildQuestToGuildCommand(PlayerModel player, Guid guildQuestId, Guid guildId, long startedTime, int boardTier)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildQuestId = guildQuestId;
        GuildId = guildId;
        StartedTime = startedTime;
        BoardTier = boardTier;
    }

    public override void Execute(ModelCommandContext context)
    {
        var ged = context.GetGed();
        if (!SocialHelpers.AreQuestBoardsEnabled(Player.Ref, ged))
            return;
        var isTutorialBoard = BoardTier == ged.All<TutorialGuildDetails>()[0].ActiveTutorialBoardTier;
        var schedule = QuestBoardModel.GetCurrentCompetitionScheduleFromGed(ged, context.Time, isTutorialBoard)!;
        var tier = isTutorialBoard ? BoardTier : QuestHelpers.GetClampedTier(BoardTier, ged, context.Time);
        var stack = QuestBoardModel.GetStack(tier, schedule.BoardColumn, ged.QuestBoardTierStack!);
        context.PublishCommand(GuildQuestId, new OfferQuestBoardSharedCommand
        {
            GuildId = GuildId,
            Offer = new SetGuildQuestToGuildSharedCommand
            {
                GuildQuestId = GuildQuestId,
                StartedTime = StartedTime,
                SeasonStartedTime = QuestHelpers.GetCurrentSeasonStartTime(ged, context.Time),
                SeasonEndRewardName = stack.SeasonEndGachaName,
                SeasonEndRewardLevel = stack.SeasonEndGachaLevel,
                BoardTier = BoardTier,
                SeasonId = schedule.SeasonId,
            },
        });
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("GuildId", GuildId);
        analytics.RecordField("SeasonId", schedule.SeasonId);
        analytics.RecordField("SeasonEndRewardName", stack.SeasonEndGachaName);
        analytics.RecordField("SeasonEndRewardLevel", stack.SeasonEndGachaLevel);
        analytics.RecordField("board_tier", BoardTier);
    }

    public sealed class SetGuildQuestToGuildSharedCommand : SharedCommand
    {
        public Guid GuildQuestId;
        public long StartedTime;
        public long SeasonStartedTime;
        public string? SeasonEndRewardName;
        public int SeasonEndRewardLevel;

        /// <summary>0 for any.</summary>
        public int BoardTier;

        public string? SeasonId;

        public override void Execute(SharedCommandContext context)
        {
            if (context.GetModel<GuildModel>(nameof(SetGuildQuestToGuildSharedCommand)) is { } guild
                && guild.HasMember(context.SenderId)
                && (BoardTier == 0 || BoardTier == guild.SanitizedGuildQuestTierLevel)
                && guild.GuildQuestBoardForCurrentTier == Guid.Empty
                && StartedTime == guild.GuildQuestStartedTime)
                guild.SetQuestBoardForCurrentTier(
                    GuildQuestId, SeasonStartedTime, SeasonEndRewardName, SeasonEndRewardLevel, SeasonId);
        }
    }
}
