namespace Ashmere.GuildQuest;

using Ashmere.UX.ViewModel;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;
using Vexo.Sdk;

/// <summary>
/// Keeps the board of quests that the player's guild fills together. Boards come and change by the backend's word: this
/// asks for what is missing, and moves on when the answer runs on the guild or on the board.
/// </summary>
public sealed partial class GuildQuestController : ICardQuests
{
    private static readonly ILog s_log = LogManager.GetLogger<GuildQuestController>();

    private readonly GuildController _guildController;

    /// <summary>When the next week of boards begins.</summary>
    private long _nextStartUtc = long.MaxValue;

    private long _loadStarted, _loadEnded;

    public GuildQuestController(PlayerModel player, CommandPipeline pipeline, GuildController guildController)
    {
        (Player, Pipeline, _guildController) = (player, pipeline, guildController);
        pipeline.OnSharedModel += OnSharedModel;
        guildController.GuildStateChanged += OnGuildStateChanged;
        guildController.GuildCommandExecuted += OnGuildCommandExecuted;
        pipeline.OnCommandExecuted += OnCommandExecuted;
        pipeline.OnGetLeaderboard += OnLeaderboard;
        // Whoever has no guild was told so before this began to listen.
        OnGuildStateChanged(guildController.GuildState, guildController);
    }

    public event Action QuestBoardLoaded = () => { };

    /// <summary>The guild has looked whether a new week has begun.</summary>
    public event Action QuestBoardCheckExecuted = () => { };

    public event Action QuestBoardTaskUpdateExecuted = () => { };

    public event Action LeaderboardUpdated = () => { };

    public event Action SeasonEndRewardsAdded = () => { };

    public PlayerModel Player { get; }

    public CommandPipeline Pipeline { get; }

    /// <summary>The board that the player is on; null without one.</summary>
    public QuestBoardModel? GuildQuest { get; set; }

    /// <summary>Empty without a board.</summary>
    public Guid GuildGuestId { get; private set; }

    /// <summary>Whether nothing is on its way: the board is the present one, or there is none to come.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>From the claim of a board's reward until the board knows of it.</summary>
    public bool IsClaimingBoard { get; set; }

    /// <summary>How long the last board took to come, or the next one has taken so far.</summary>
    public long QuestBoardLoadTimeMs => IsLoaded ? _loadEnded - _loadStarted : _loadStarted < 1 ? 0 : Pipeline.Time - _loadStarted;

    private GuildModel? Guild => _guildController.Guild;

    /// <summary>The end of time when no further week is planned.</summary>
    public long GetNextStartUTC() => _nextStartUtc;

    private void OnGuildStateChanged(GuildState state, GuildController controller)
    {
        if (state == GuildState.None)
            OnGuildUnloaded();
        else if (state == GuildState.Normal)
            OnGuildLoaded(controller.Guild);
    }

    private void OnGuildLoaded(GuildModel? guild)
    {
        if (guild == null || !SocialHelpers.AreQuestBoardsEnabled(Player, Ged.Instance))
            return;
        if (guild.GuildQuestBoardForCurrentTier == Guid.Empty)
        {
            Pipeline.ExecuteCommand(guild.IsTutorialGuild ? new CreateTutorialQuestBoardCommand(Player) : new CreateQuestBoardCommand(Player));
            Expect();
        }

        if (guild.GuildQuestTierBoards.Count == 0)
        {
            Expect();
            return;
        }

        SetGuildQuest(QuestHelpers.GetFirstUnclaimedBoardForPlayer(guild, Player, Pipeline.PublicId, Pipeline.Time));
        LoadGuildQuestModel();
    }

    private void OnGuildUnloaded()
    {
        // What the old guild was asked for will never be answered.
        _isCheckingBoardState = _isAddingPendingSeasonEndRewards = _waitingForFinalBoardReward = _waitingForNewTier = false;
        if (Player.GuildQuestModelId != Guid.Empty)
        {
            Pipeline.ExecuteCommand(new LeaveQuestBoardCommand(Player));
            SetGuildQuest(Guid.Empty);
        }

        LoadGuildQuestModel();
    }

    private void SetGuildQuest(Guid boardId)
    {
        if (Player.GuildQuestModelId != boardId)
            Pipeline.ExecuteCommand(new SetGuildQuestCommand(Player, boardId));
    }

    private void LoadGuildQuestModel()
    {
        var boardId = Player.GuildQuestModelId;
        if (GuildQuest != null && boardId == GuildGuestId && boardId != Guid.Empty)
        {
            IsLoaded = true;
        }
        else if (_guildController.GuildId == Guid.Empty)
        {
            Hold(Guid.Empty, null);
            IsLoaded = true;
        }
        else if (boardId != Guid.Empty)
        {
            Expect();
            _nextStartUtc = QuestBoardModel.GetNextCompetitionBoardStartTime(Ged.Instance, Pipeline.Time);
            Pipeline.ExecuteCommand(new LoadQuestBoardCommand(Player, boardId));
        }
    }

    private void Expect() => (IsLoaded, _loadStarted) = (false, Pipeline.Time);

    /// <summary>Follows this board, and no other.</summary>
    private void Hold(Guid id, QuestBoardModel? board)
    {
        if (GuildQuest is { } old)
        {
            old.OnQuestProgressChange -= OnQuestProgressChange;
            Pipeline.UnregisterOnSharedCommandExecuted(old, OnBoardCommandExecuted);
        }

        (GuildGuestId, GuildQuest, IsClaimingBoard) = (id, board, false);
        if (board == null)
            return;
        board.OnQuestProgressChange += OnQuestProgressChange;
        Pipeline.RegisterOnSharedCommandExecuted(board, OnBoardCommandExecuted);
    }

    private void OnSharedModel(Guid id, SharedModel? model)
    {
        if (model is not QuestBoardModel board || Guild is not { } guild)
            return;
        var isTutorial = guild.IsTutorialGuild;
        var weekStart = QuestBoardModel.GetCurrentCompetitionScheduleFromGed(Ged.Instance, Pipeline.Time, isTutorial)?.StartTime ?? 0;
        // The player stays until he has everything, unless this is where he belongs: when two members found a board at the same
        // moment, the guild takes one, and a board may come anew after it was let go of.
        if (GuildQuest is { } held && id != Player.GuildQuestModelId && held.StartedUTC == weekStart && !held.HasCollectedTier(Pipeline.PublicId, Player)
            && !IsBoardRewardNotAvailableForJoiningPlayer(held.BoardAmount - 1))
            return;
        Hold(id, board);
        if (Player.GuildQuestModelId != id)
        {
            if (Player.GuildQuestModelId != Guid.Empty)
            {
                s_log.Debug(() => $"Player leaving Guild Quest ModelId {Player.GuildQuestModelId}");
                Pipeline.ExecuteCommand(new LeaveQuestBoardCommand(Player));
            }

            SetGuildQuest(id);
        }

        Pipeline.ExecuteCommand(new JoinQuestBoardCommand(Player, id, board));
        if (isTutorial)
        {
            s_log.Info(() => $"Assigned tutorial Guild Quest Model {id} to Guild {_guildController.GuildId}");
            AssignToGuild(guild.GuildQuestTierLevel);
        }
        else if (guild.GuildQuestBoardForCurrentTier == Guid.Empty && guild.GuildQuestTierLevel == board.TierLevel && board.StartedUTC == weekStart)
        {
            s_log.Info(() => $"Assigned Guild Quest Model {id} to Guild {_guildController.GuildId}");
            AssignToGuild(guild.SanitizedGuildQuestTierLevel);
        }

        s_log.Debug(() => $"Loaded Guild Quest Model {Player.GuildQuestModelId}");
        IsLoaded = true;
        _loadEnded = Pipeline.Time;
        _nextStartUtc = QuestBoardModel.GetNextCompetitionBoardStartTime(Ged.Instance, Pipeline.Time);
        if (!string.IsNullOrEmpty(board.LeaderboardId))
            RefreshLatestKnownScore();
        UpdateOldTasks(board);
        QuestBoardLoaded();

        void AssignToGuild(int tier) =>
            Pipeline.ExecuteCommand(new SetGuildQuestToGuildCommand(Player, id, _guildController.GuildId, board.StartedUTC, tier));
    }

    /// <summary>Boards keep the squares they were made with. Newer ones in the game data have a reason.</summary>
    private void UpdateOldTasks(QuestBoardModel board)
    {
        foreach (var square in board.CurrentTasks.ConvertAll(task => task.TaskDefinition))
        {
            if (square.Id == null || Ged.Instance.Find<QuestBoardTask>(square.Id) is not { } row || square.Revision >= row.Revision)
                continue;
            s_log.Error(() => row.Id);
            Pipeline.ExecuteCommand(new UpdateQuestBoardTaskCommand(Player, row.Id));
        }
    }
}
