namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

public sealed class CheckQuestBoardSharedCommand : SharedCommand
{
    public int GuildCurrentTier;
    public string? SeasonId;
    public long CurrentSeasonStartTime;
    public long CurrentSeasonEndTime;
    public long NextSeasonStartTime;
    public long CurrentTime;
    public QuestStackSchedule Schedule = null!;

    /// <param name="seasonId">The guild's, like the tier.</param>
    /// <param name="tier">The guild ignores a check by somebody who thinks of another one.</param>
    /// <param name="ged">The game data.</param>
    /// <param name="time">Now.</param>
    internal static CheckQuestBoardSharedCommand Create(string? seasonId, int tier, Ged ged, long time) => new()
    {
        GuildCurrentTier = tier,
        SeasonId = seasonId,
        CurrentSeasonStartTime = QuestHelpers.GetCurrentSeasonStartTime(ged, time),
        CurrentSeasonEndTime = QuestHelpers.GetSeasonEndTime(seasonId, ged),
        NextSeasonStartTime = QuestHelpers.GetNextSeasonStartTime(ged, time),
        CurrentTime = time,
        Schedule = QuestBoardModel.GetCurrentCompetitionScheduleFromGed(ged, time, false)!,
    };

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(CheckQuestBoardSharedCommand)) is not { } guild
            || !guild.HasMember(context.SenderId)
            || guild.IsTutorialGuild
            || guild.SanitizedGuildQuestTierLevel != GuildCurrentTier
            || guild.CurrentSeasonId != SeasonId
            || guild.GuildQuestTierBoards.Count == 0
            || guild.HasWeek(Schedule.StartTime, CurrentTime))
            return;
        // What a clock that was ahead has paid for later seasons counts for this one.
        guild.PendingRewardsLastAddedForSeason = long.Min(guild.PendingRewardsLastAddedForSeason, CurrentSeasonStartTime);
        // If that one is over, too, the next check ends it.
        if (guild.FindOtherWeek(Schedule.StartTime) is { } week)
        {
            guild.ResumeWeek(week, CurrentSeasonEndTime);
            if (week == Schedule.StartTime && guild.GuildQuestBoardForCurrentTier == Guid.Empty)
                guild.GrantBoard(context);
            return;
        }

        var (endedBoard, score) = (guild.GuildQuestBoardForCurrentTier, guild.Score);
        guild.EndWeek();
        if (guild.GuildQuestStartedTime < Schedule.StartTime)
            guild.AccumulatedScoreForPreviousWeeksOfCurrentSeason = score;
        if (guild.CurrentSeasonId != Schedule.SeasonId && guild.SeasonStartedTime < CurrentSeasonStartTime)
            guild.BeginSeason(Schedule.SeasonId, CurrentSeasonStartTime, CurrentSeasonEndTime);
        else if (endedBoard != Guid.Empty && endedBoard != guild.SeasonResetMessageLastSentForBoard)
        {
            context.PublishCommand(endedBoard, new SendQuestBoardChatMessageSharedCommand
            {
                MessageType = ChatConstants.QuestBoardSeasonNotification,
                ChatBrokerId = guild.ChatBrokerId,
                Time = CurrentTime,
                NextSeasonStartTime = NextSeasonStartTime,
            });
            guild.SeasonResetMessageLastSentForBoard = endedBoard;
        }

        guild.GuildQuestStartedTime = Schedule.StartTime;
        guild.GrantBoard(context);
    }
}
