namespace Ashmere.Model;

using Vexo.Sdk;

/// <summary>Hears of each step that a participant makes.</summary>
public delegate void QuestProgressChange(
    Guid player, QuestBoardRunningTask task, int amount, int boardIndex, bool isMoreGuildProgressTalentApplied);

/// <summary>
/// A guild's board of quests for one week: a grid of squares that all members fill together, three times in a row. The
/// board index tells which time it is. Saves carry the fields in this order, so new ones go to the end.
/// </summary>
public sealed partial class QuestBoardModel : SharedModel
{
    /// <summary>By <see cref="QuestBoardTaskSnapshot.SquareId"/>.</summary>
    public List<QuestBoardRunningTask> CurrentTasks = [];

    /// <summary>Everybody who ever took part.</summary>
    public List<GuildQuestParticipant> Participants = [];

    /// <summary>The set of squares in the game data.</summary>
    public string? BoardId;

    public string? SeasonId;
    public string? LeaderboardId;
    public int BoardIndex;
    public int BoardAmount;
    public long StartedUTC;

    /// <summary>Kept for old saves.</summary>
    public long NextStartUTC;

    public int DurationMinutes;
    public string? GachaId;

    /// <summary>By board index.</summary>
    public List<int> GachaLevels = [];

    /// <summary>Kept for old saves.</summary>
    public string? BoardImage;

    public string? BoardDescription;
    public bool IsCompetitionBoard;

    /// <summary>The tutorial's board.</summary>
    public bool IsFakeBoard;

    public int TierLevel;
    public int StackIndex;

    /// <summary>By board index; 0 until then.</summary>
    public List<long> BecameCompleteTimes = [];

    /// <summary>By update id.</summary>
    public OrderedDictionary<Guid, LeaderboardUpdateRequest> LeaderboardUpdateRequests = [];

    public int ScoreAdditionPerTaskPercentComplete;
    public int ScoreAdditionPerRewardTaskComplete;
    public int ScoreAdditionPerTierComplete;

    /// <summary>Whether the guild collects the score, not the season's leaderboard directly.</summary>
    public bool StoreScoreInModel;

    public int AccumulatedScore;

    /// <summary>Whose members play here. Empty for the tutorial's board, and for older ones until the first member comes in.</summary>
    public Guid GuildId;

    public event QuestProgressChange? OnQuestProgressChange;

    /// <summary>Who takes part is decided by the guild.</summary>
    public override bool Authorize(Guid playerId) => true;

    /// <summary>Any guild can be told that it has this board, so only its own may let people in or hear how it stands.</summary>
    public bool BelongsTo(Guid guildId) => GuildId == Guid.Empty || GuildId == guildId;

    public bool IsRunning(long currentTimeMs) => StartedUTC < currentTimeMs && GetTimeLeft(currentTimeMs) > 0;

    public long GetTimeLeft(long currentTimeMs) =>
        long.Max(0, StartedUTC + DurationMinutes * TimeSpan.MillisecondsPerMinute - currentTimeMs);

    public QuestBoardRunningTask? GetTaskById(int id) => CurrentTasks.Find(task => task.Id == id);

    public QuestBoardRunningTask? GetTaskByCoordinates(int column, int row) =>
        CurrentTasks.Find(task => task.TaskDefinition.ColumnId == column && task.TaskDefinition.RowId == row);

    public GuildQuestParticipant? GetParticipantById(Guid id) => Participants.Find(participant => participant.Id == id);

    /// <summary>Whoever comes back goes on where he left.</summary>
    public void AddParticipant(Guid id)
    {
        if (GetParticipantById(id) is { } participant)
            participant.IsMember = true;
        else
            Participants.Add(new GuildQuestParticipant
            {
                Id = id,
                IsMember = true,
                BoardProgress = [.. Enumerable.Range(0, BoardAmount).Select(_ => new ParticipantBoardProgress(CurrentTasks.Count))],
            });
    }

    public void AddProgress(
        GuildQuestParticipant participant, QuestBoardRunningTask task, int amount, int boardIndex, bool isMoreGuildProgressTalentApplied)
    {
        participant.BoardProgress[boardIndex].progress[task.Id] += amount;
        OnQuestProgressChange?.Invoke(participant.Id, task, amount, boardIndex, isMoreGuildProgressTalentApplied);
    }

    public bool HasCollected(Guid id, QuestBoardRunningTask task, int boardIndex) =>
        GetParticipantById(id)?.BoardProgress[boardIndex].IsCollected[task.Id] ?? false;

    public void SetCollected(Guid id, QuestBoardRunningTask task, int boardIndex) =>
        GetParticipantById(id)!.BoardProgress[boardIndex].IsCollected[task.Id] = true;

    public bool HasCollected(Guid id, int boardIndex) =>
        GetParticipantById(id)?.BoardProgress[boardIndex].IsBoardCollected ?? false;

    public void SetCollected(Guid id, int boardIndex) => GetParticipantById(id)!.BoardProgress[boardIndex].IsBoardCollected = true;

    /// <summary>Whether the player has the reward for the whole tier, by the board's memory or by the player's own.</summary>
    public bool HasCollectedTier(Guid id, PlayerModel player) =>
        HasCollected(id, BoardAmount - 1)
        || player.QuestBoardStatus.HasClaimedQuestBoard(BoardId, BoardAmount - 1, StartedUTC, TierLevel);
}
