namespace Ashmere.GuildQuest;

using System.Globalization;
using Ashmere.Model.Analytics;

/// <summary>Tiers, weeks and seasons, which are the guild's and not the board's.</summary>
public sealed partial class GuildQuestController
{
    private const long PatienceMs = 15_000;

    // Each until the answer has run here. Nobody asks twice meanwhile.
    private bool _isCheckingBoardState, _isAddingPendingSeasonEndRewards;

    /// <summary>The next tier comes when the last reward of this one has.</summary>
    private bool _waitingForFinalBoardReward;

    private bool _waitingForNewTier;

    public void WaitForFinalBoardReward() => _waitingForFinalBoardReward = true;

    /// <summary>Once the tier is done: to the next one, which the guild may have or has to be given.</summary>
    public void ProgressToOrLoadNextTier()
    {
        if (GuildQuest?.IsTierComplete() != true || Guild is not { } guild)
            return;
        var next = Player.QuestBoardStatus.CurrentBoardTier + 1;
        Expect();
        if (guild.SanitizedGuildQuestTierLevel < next)
        {
            _waitingForNewTier = true;
            Pipeline.ExecuteCommand(new ProgressGuildToNextTierCommand(Player, _guildController.GuildId, next));
        }
        else if (guild.GuildQuestTierBoards.Find(board => board.TierLevel == next) is { } nextBoard)
            Pipeline.ExecuteCommand(new LoadQuestBoardCommand(Player, nextBoard.BoardSharedModelId));
        else
            _waitingForNewTier = true;
    }

    public void CheckBoardAndSeasonState()
    {
        // Whoever was to make the board may have gone before he could.
        if (!IsLoaded && Pipeline.Time - _loadStarted > PatienceMs)
            OnGuildStateChanged(_guildController.GuildState, _guildController);
        if (GuildQuest == null)
            return;
        CheckSeasonState();
        CheckBoardState();
    }

    /// <summary>Has the guild begin a new week when it is time.</summary>
    public void CheckBoardState()
    {
        if (_isCheckingBoardState || GetGuildWithBoards() is not { } guild
            || guild.HasWeek(QuestBoardModel.GetCurrentCompetitionScheduleFromGed(Ged.Instance, Pipeline.Time, false)!.StartTime, Pipeline.Time))
            return;
        _isCheckingBoardState = true;
        Pipeline.ExecuteCommand(new CheckQuestBoardCommand(Player, guild));
    }

    /// <summary>Has the guild pay its members when the season is over.</summary>
    public void CheckSeasonState()
    {
        if (_isAddingPendingSeasonEndRewards || GetGuildWithBoards() is not { } guild)
            return;
        var start = QuestHelpers.GetCurrentSeasonStartTime(Ged.Instance, Pipeline.Time);
        if (start != guild.SeasonStartedTime || start == guild.PendingRewardsLastAddedForSeason
            || Pipeline.Time < QuestHelpers.GetCurrentSeasonEndTime(Ged.Instance, Pipeline.Time))
            return;
        _isAddingPendingSeasonEndRewards = true;
        Pipeline.ExecuteCommand(new RefreshBoardScoreCommand { GuildId = _guildController.GuildId, BoardId = guild.GuildQuestBoardForCurrentTier });
        Pipeline.ExecuteCommand(new AddPendingSeasonEndRewardsCommand(Player, guild.SanitizedGuildQuestTierLevel));
    }

    private GuildModel? GetGuildWithBoards() =>
        GuildQuest != null && Guild is { IsTutorialGuild: false, GuildQuestTierBoards.Count: > 0 } guild ? guild : null;

    private void OnGuildCommandExecuted(ISharedCommand? command, Guid senderId)
    {
        if (Guild is not { } guild)
            return;
        var isOwn = senderId == Pipeline.PublicId;
        switch (command)
        {
            case ProgressGuildToNextTierSharedCommand:
                var status = Player.QuestBoardStatus;
                if (guild.GetBoardSharedModelIdForTier(status.CurrentBoardTier, status.CurrentQuestBoardStartTime) == Guid.Empty)
                    Expect();
                break;
            case RefreshBoardScoreToGuildSharedCommand when isOwn:
                PostScore(guild);
                break;
            case CheckQuestBoardSharedCommand:
                OnWeekChecked(guild);
                break;
            case SetGuildQuestToGuildCommand.SetGuildQuestToGuildSharedCommand:
                OnBoardAssigned(guild);
                break;
            case AddPendingSeasonEndRewardsSharedCommand:
                if (isOwn)
                {
                    _isAddingPendingSeasonEndRewards = false;
                    ReportSeasonEnd(guild);
                }

                SeasonEndRewardsAdded();
                break;
            case ConsumeQuestSeasonEndRewardSharedCommand when isOwn:
                Report("consumed_pending_season_end_reward", new() { ["players_with_pending_reward"] = Join(guild.PendingSeasonEndRewards.Keys) });
                break;
        }
    }

    private void OnWeekChecked(GuildModel guild)
    {
        _isCheckingBoardState = false;
        if (guild.GuildQuestTierBoards.Count == 0)
        {
            Hold(Guid.Empty, null);
            Expect();
        }
        else if (!guild.GuildQuestTierBoards.Exists(board => board.BoardSharedModelId == Player.GuildQuestModelId))
        {
            // It is back in a week that hasn't ended after all.
            OnBoardAssigned(guild);
        }

        QuestBoardCheckExecuted();
    }

    private void OnBoardAssigned(GuildModel guild)
    {
        var status = Player.QuestBoardStatus;
        var tier = status.CurrentBoardTier + (_waitingForNewTier ? 1 : 0);
        _waitingForNewTier = false;
        var boardId = guild.GetBoardSharedModelIdForTier(tier, status.CurrentQuestBoardStartTime);
        if (boardId == Guid.Empty)
            boardId = guild.GuildQuestBoardForCurrentTier;
        if (boardId == Player.GuildQuestModelId || guild.IsTutorialGuild)
        {
            IsLoaded = true;
            return;
        }

        SetGuildQuest(boardId);
        LoadGuildQuestModel();
    }

    private void ReportSeasonEnd(GuildModel guild) => Report("season_end_rewards_added_for_guild", new()
    {
        ["GuildId"] = _guildController.GuildId.ToString(),
        ["players_with_pending_reward"] = Join(guild.PendingSeasonEndRewards.Keys),
        ["players_without_rewards"] = Join(guild.Members.Keys.Where(id => !guild.PendingSeasonEndRewards.ContainsKey(id))),
        ["current_season_reward_name"] = guild.CurrentSeasonRewardName ?? "",
        ["current_season_reward_level"] = guild.CurrentSeasonRewardLevel.ToString(CultureInfo.InvariantCulture),
        ["pending_rewards_last_added_for_season"] = guild.PendingRewardsLastAddedForSeason.ToString(CultureInfo.InvariantCulture),
    });

    private void Report(string name, Dictionary<string, string> values) => Pipeline.ExecuteCommand(new UniversalAnalyticsCommand(name, values));

    private static string Join(IEnumerable<Guid> players) => string.Join(", ", players);
}
