namespace Ashmere.UX.Popup;

using Ashmere.GuildQuest;
using Korvane.Sdk.Core;

/// <summary>Who has done how much of the chosen task.</summary>
public sealed partial class QuestBoardViewModel
{
    private const string MostEntries = "Guildboard.InternalLeaderboards.MaxNumberOfEntries";

    /// <summary>Whoever did something for it, the most first.</summary>
    public List<QuestTaskLeaderboardEntryViewModel> TaskLeaderboardEntries { get; private set; } = [];

    /// <summary>What the player did alone is on the task itself.</summary>
    public bool HasContributors => TaskLeaderboardEntries.Exists(entry => !entry.IsCurrentPlayer);

    public QuestBoardAssetHolder.LeaderboardScrollConfiguration? ContributorScroll => SelectedTask is { } task
        ? QuestBoardAssetHolder.Instance.GetLeaderboardScrollConfigurationForTask(task.QuestTaskComplete, !task.IsSoloTask, task.IsSoloTask, TaskLeaderboardEntries.Count) : null;

    /// <summary>The square that the list belongs to, by its place.</summary>
    public int SelectedPlace => SelectedTask == null ? -1 : Tasks.IndexOf(SelectedTask);

    public int SelectedChest => SelectedTask is { IsRewardTask: true } ? SelectedPlace : -1;

    /// <summary>Somebody has gone on with it.</summary>
    public void RefreshContributors() => ShowContributors(SelectedTask?.Task);

    private void ShowContributors(QuestBoardRunningTask? task)
    {
        if (task is not { IsRewardTask: false } || Board is not { } board
            || !FeatureUnlock.IsEnabled(Player, Ged.Instance, GameFeature.GuildInternalLeaderboards))
        {
            TaskLeaderboardEntries = [];
            return;
        }

        // Equal ones share a rank, and those behind them keep theirs.
        List<(Guid Id, int Score, int Rank)> members = [];
        foreach (var (score, ids) in board.GetCompletionAmountBestPlayers(task, Index, -1, addZeroContributionValues: false))
            members.AddRange(ids.Where(id => !_guildController.IsCurrentPlayer(id) || _controller.GetOwnAmount(task, Index) > 0)
                .Select(id => (id, score, members.Count + 1)).ToList());
        _playerInfoController.GetPlayerInfos(members.ConvertAll(member => member.Id), (portraits, infos) =>
        {
            if (SelectedTask?.Task != task)
                return;
            TaskLeaderboardEntries = [.. members.Select((member, i) => new QuestTaskLeaderboardEntryViewModel
            {
                Id = member.Id,
                IsCurrentPlayer = _guildController.IsCurrentPlayer(member.Id),
                RankNumber = member.Rank,
                Score = member.Score,
                PlayerName = DiscoveryClientHelper.GetFilteredName(infos[i], _guildController.IsCurrentPlayer(member.Id)),
                Portrait = portraits[i],
                CompletedAmountSolo = _controller.CompletedAmountSolo(task, Index, member.Id),
            }).Take(Ged.Instance.GetConfig<int>(MostEntries))];
            MarkDirty();
        });
    }

    private void ShowContributor(QuestTaskLeaderboardEntryViewModel entry) => SocialActionPopup.OpenIfValid(_guildController, entry.Id, popup =>
        _playerInfoController.GetPortrait(entry.Id, (_, info) => popup.Show(_guildController, new PlayerInbox(info.PlayerId, info.InboxId), entry.PlayerName, null)));
}
