namespace Ashmere.Tests.Guild;

using Korvane.Sdk.Client.Tests.Backend.Fixtures;

/// <summary>Does for one player what the game does by itself: it notices answers, kicks and bans, and acts on them.</summary>
internal sealed class GuildPlayer(IPlay play)
{
    public IPlay Play { get; } = play;

    public Guid Id => Play.Pipeline.PublicId;

    public PlayerModel Model => (PlayerModel)Play.Model;

    public GuildModel? Guild => Play.SharedModels.GetValueOrDefault(Model.GuildId) as GuildModel;

    public InboxModel? Inbox => Play.SharedModels.GetValueOrDefault(Model.InboxId) as InboxModel;

    public PlayerInbox Address => new(Id, Model.InboxId);

    public void Run(IModelCommand command) => Play.Pipeline.ExecuteCommand(command);

    /// <summary>The first minutes of a player, or of a session.</summary>
    public GuildPlayer Start()
    {
        if (Model.Level == 0)
            Run(new SetupNewPlayerCommand(Model, new PlayerInfoDiscovery { PlayerName = "Ada" }, "FI", 1));
        Run(new LoadInboxCommand(Model));
        Play.Settle();
        if (Model.InboxId == Guid.Empty)
            Run(new SetInboxCommand(Model, Play.SharedModels.First(entry => entry.Value is InboxModel inbox && inbox.OwnerId == Id).Key));
        if (Model.GuildId != Guid.Empty)
            Run(new LoadGuildCommand(Model, Model.GuildId));
        Play.Settle();
        return this;
    }

    /// <summary>The guild that the player has just founded, and joins at once.</summary>
    public Guid Found(string name, bool isOpen)
    {
        Run(new CreateGuildCommand(Model) { Name = name, CreateAsOpenForEveryone = isOpen });
        Play.Settle();
        var guildId = Play.SharedModels.Last(entry => entry.Value is GuildModel).Key;
        Run(new JoinOpenGuildCommand(Model, guildId));
        Play.Settle();
        return guildId;
    }

    /// <summary>The chat of a guild that has none yet.</summary>
    public Guid OpenChat(Guid guildId)
    {
        var chat = Guid.Empty;
        Play.Pipeline.OnSubscribeBroker += Take;
        Run(new SubscribeGuildChatCommand(Model, guildId));
        Play.Settle();
        Play.Pipeline.OnSubscribeBroker -= Take;
        Run(new SetGuildChatCommand(Model, guildId, chat));
        Play.Settle();
        Assert.Equal(chat, Guild!.ChatBrokerId);
        return chat;

        void Take(Guid id, long sequence, long requestId) => chat = id;
    }

    public void Act()
    {
        if (Inbox is not { } inbox)
            return;
        if (inbox.GuildKicks.Count > 0 || inbox.Inactivity.IsValid)
            Run(new ConsumeGuildKicksCommand(Model, inbox.GuildKicks));
        if (inbox.GuildUnbans.Count > 0)
            Run(new ConsumeGuildUnbansCommand(Model, inbox.GuildUnbans));
        foreach (var response in inbox.GuildResponses.Where(response => !response.Processed))
        {
            if (response.Accepted && Model.GuildId == Guid.Empty)
            {
                Run(new LoadGuildCommand(Model, response.GuildId));
                Run(new JoinOpenGuildCommand(Model, response.GuildId));
            }
            Run(new ProcessGuildResponseCommand(Model, response.GuildId));
        }

        if (Guild is { } guild && !guild.HasMember(Id))
            Run(new LeaveGuildCommand(Model, null, GuildMemberRemovalReason.KickRequest));
    }

    /// <summary>Looks after the guild's boards: begins weeks and tiers, and plays on the board of the day.</summary>
    public void ActOnBoards()
    {
        if (Guild is not { } guild || !guild.HasMember(Id))
            return;
        var week = QuestBoardModel.GetCurrentCompetitionScheduleFromGed(GuildGame.Data, Play.Pipeline.Time, false)!.StartTime;
        var boardId = guild.GuildQuestBoardForCurrentTier;
        if (guild.GuildQuestTierBoards.Count > 0 && guild.GuildQuestStartedTime != week)
            Run(new CheckQuestBoardCommand(Model, guild));
        else if (boardId == Guid.Empty)
        {
            var (id, model) = Play.SharedModels.FirstOrDefault(entry =>
                entry.Value is QuestBoardModel own && own.BelongsTo(Model.GuildId) && own.StartedUTC == week && own.TierLevel == guild.SanitizedGuildQuestTierLevel);
            if (model is QuestBoardModel made)
                Run(new SetGuildQuestToGuildCommand(Model, id, Model.GuildId, made.StartedUTC, made.TierLevel));
            else
                Run(new CreateQuestBoardCommand(Model));
        }
        else if (Play.SharedModels.GetValueOrDefault(boardId) is not QuestBoardModel board)
            Run(new LoadQuestBoardCommand(Model, boardId));
        else if (Model.GuildQuestModelId != boardId || board.GetParticipantById(Id) is not { IsMember: true })
            Run(new JoinQuestBoardCommand(Model, boardId, board));
        else if (board.IsTierComplete())
            Run(new ProgressGuildToNextTierCommand(Model, Model.GuildId, guild.SanitizedGuildQuestTierLevel + 1));
    }

    public QuestBoardModel? Board => Play.SharedModels.GetValueOrDefault(Model.GuildQuestModelId) as QuestBoardModel;

    /// <summary>How many rewards the board says it has given the player, apart from coins.</summary>
    public static int CountCollectedChests(QuestBoardModel board, Guid playerId) =>
        board.GetParticipantById(playerId)?.BoardProgress.Sum(progress =>
            (progress.IsBoardCollected ? 1 : 0) + board.CurrentTasks.Count(task => task.IsRewardTask && progress.IsCollected[task.Id])) ?? 0;

    /// <summary>Asks for everything that the board owes the player, and for some that it doesn't.</summary>
    public void ClaimAll()
    {
        if (Board is not { } board)
            return;
        for (var index = 0; index < board.BoardAmount; index++)
        {
            Run(new ClaimQuestBoardTaskBatchCommand(Model,
            [
                .. board.CurrentTasks.Select(task => new ClaimQuestBoardTaskData
                {
                    TaskId = task.Id, BoardId = board.BoardId, BoardIndex = index, BoardStartTime = board.StartedUTC, TierLevel = board.TierLevel,
                }).Where(task => !Model.QuestBoardStatus.HasClaimedQuestBoardTask(task.TaskId, task.BoardId, index, task.BoardStartTime, task.TierLevel)),
            ]));
            Run(new ClaimQuestBoardCommand(Model, board, index));
        }
    }
}
