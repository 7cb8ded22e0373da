namespace Ashmere.GuildQuest;

using Korvane.Sdk.Core;
using Vexo.Sdk;

/// <summary>The guild's score on the season's leaderboard. One member at a time carries it there.</summary>
public sealed partial class GuildQuestController
{
    private const float RefreshDelay = 2;

    /// <summary>Updates that this client carries right now.</summary>
    private readonly List<Guid> _pendingLeaderboardRequests = [];

    private bool _updaterProposalPending;
    private FrameRoutine? _scoreUpdateRoutine;

    /// <summary>Of the present season, as it came last.</summary>
    public List<LeaderboardEntry>? GlobalLeaderboard { get; private set; }

    /// <summary>Of any other season that was asked for.</summary>
    public List<LeaderboardEntry>? PreviousGlobalLeaderboard { get; private set; }

    public string? PreviousGlobalLeaderboardId { get; set; }

    private void OnLeaderboard(string id, int count, int skip, List<LeaderboardEntry> entries)
    {
        if (GuildQuest == null)
            return;
        if (id == GuildQuest.LeaderboardId)
            GlobalLeaderboard = entries;
        else
            PreviousGlobalLeaderboard = entries;
        LeaderboardUpdated();
    }

    private void PostScore(GuildModel guild)
    {
        var id = QuestHelpers.GetGlobalLeaderboardId(guild.CurrentSeasonId);
        if (IsGuildScoreValidForLeaderboard(GlobalLeaderboard, guild.Score)
            && !(guild.LatestGlobalLeaderboardUpdate is { } last && last.Score >= guild.Score && last.LeaderboardId == id))
            Pipeline.ExecuteCommand(new PostGuildScoreToLeaderboardCommand { GuildId = _guildController.GuildId });
    }

    private static bool IsGuildScoreValidForLeaderboard(List<LeaderboardEntry>? leaderboard, int score) =>
        score >= 1 && (leaderboard == null || leaderboard.Count < Ged.Instance.GetConfig<int>("GuildQuest.LeaderboardLength") || leaderboard[^1].Score < score);

    private void OnBoardCommandExecuted(Guid senderId, ISharedCommand? command)
    {
        var isOwn = senderId == Pipeline.PublicId;
        switch (command)
        {
            case ClaimQuestBoardSharedCommand:
                IsClaimingBoard = false;
                break;
            case UpdateGuildQuestProgressCommand:
                ExecuteLeaderboardRequests();
                QuestBoardTaskUpdateExecuted();
                break;
            case ProposeQuestLeaderboardNewUpdaterSharedCommand:
                ExecuteLeaderboardRequests();
                if (isOwn)
                    _updaterProposalPending = false;
                break;
            case QuestLeaderboardUpdateExecutedSharedCommand when isOwn:
                _scoreUpdateRoutine?.Stop();
                _scoreUpdateRoutine = FrameRoutineRunner.Instance.StartRoutine(UpdateLatestKnownGuildScore());
                break;
        }
    }

    private void ExecuteLeaderboardRequests()
    {
        foreach (var (id, request) in GuildQuest!.LeaderboardUpdateRequests.ToList())
        {
            if (request.UpdaterId != Pipeline.PublicId || request.IsUpdatePending || _pendingLeaderboardRequests.Contains(id))
                continue;
            _pendingLeaderboardRequests.Add(id);
            Pipeline.ExecuteCommand(new ExecuteQuestLeaderboardUpdate { BoardId = Player.GuildQuestModelId, UpdateId = id });
        }
    }

    /// <summary>Takes over from members who were to carry an update and have gone.</summary>
    private void ReplaceStaleUpdaters()
    {
        if (_updaterProposalPending || _pendingLeaderboardRequests.Count > 0
            || GuildQuest?.GetLeaderboardRequestsWithExpiredUpdaters(Pipeline.Time) is not { } expired)
            return;
        _updaterProposalPending = true;
        foreach (var id in expired)
            Pipeline.ExecuteCommand(new ProposeQuestLeaderboardNewUpdaterCommand { BoardId = Player.GuildQuestModelId, UpdateId = id });
    }

    private IEnumerator UpdateLatestKnownGuildScore()
    {
        // A whole evening's updates arrive at once.
        yield return Wait.Seconds(RefreshDelay);
        _scoreUpdateRoutine = null;
        RefreshLatestKnownScore();
    }

    private void RefreshLatestKnownScore()
    {
        if (GuildQuest != null && Guild != null)
            Pipeline.ExecuteCommand(new UpdateLatestKnownGuildScoreCommand
            {
                Player = new(Player), GuildCurrentScore = Guild.LatestKnownScore, LeaderboardId = GuildQuest.LeaderboardId,
            });
    }
}
