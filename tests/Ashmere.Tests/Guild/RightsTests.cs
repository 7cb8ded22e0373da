namespace Ashmere.Tests.Guild;

using Korvane.Sdk.Client.Tests.Backend.Fixtures;

/// <summary>A stranger founds a guild of his own, and tells it that it has what belongs to the wolves.</summary>
public sealed class RightsTests : IDisposable
{
    private readonly BackendTown _town = new(new GuildGame());
    private readonly GuildPlayer _wolf;
    private readonly GuildPlayer _spy;
    private readonly Guid _wolves;

    public RightsTests()
    {
        _town.Clock.NowMs = new DateTimeOffset(2026, 12, 22, 12, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();
        _wolf = new GuildPlayer(_town.Join(new Guid(1, 0, 0, new byte[8]))).Start();
        _spy = new GuildPlayer(_town.Join(new Guid(9, 0, 0, new byte[8]))).Start();
        _wolves = _wolf.Found("Wolves", isOpen: false);
    }

    public void Dispose() => _town.Dispose();

    [Fact]
    public void A_guild_has_only_its_own_chat()
    {
        var lines = new List<string>();
        var chat = _wolf.OpenChat(_wolves);
        foreach (var player in (GuildPlayer[])[_wolf, _spy])
            player.Play.Pipeline.OnSharedMessage += (_, _, _, message) => lines.Add($"{(player == _spy ? "spy" : "wolf")}: {((ChatSharedMessage)message).Message}");

        var spies = _spy.Found("Spies", isOpen: false);
        Run(_spy, new SetGuildChatCommand(_spy.Model, spies, chat));
        Run(_spy, new SubscribeGuildChatCommand(_spy.Model, spies));
        Run(_wolf, new ChatModelCommand(_wolf.Model, chat, "Secret"));
        Run(_spy, new ChatModelCommand(_spy.Model, chat, "I am among you"));
        Assert.Equal(["wolf: Secret"], lines);

        Assert.NotEqual(chat, _spy.OpenChat(spies));
        Run(_spy, new ChatModelCommand(_spy.Model, chat, "Alone"));
        Assert.Equal(["wolf: Secret", "spy: Alone"], lines);
    }

    [Fact]
    public void A_board_rewards_only_those_whose_guild_it_is_for()
    {
        LookAfterBoards(_wolf);
        var board = _wolf.Model.GuildQuestModelId;
        Run(_wolf, new PlayEveningCommand { Player = new ModelRef<PlayerModel>(_wolf.Model), Amount = 300 });
        Assert.True(_wolf.Board!.AccumulatedScore > 0);

        var spies = _spy.Found("Spies", isOpen: false);
        Run(_spy, new CreateQuestBoardCommand(_spy.Model));
        Run(_spy, new SetGuildQuestToGuildCommand(_spy.Model, board, spies, _wolf.Board.StartedUTC, _wolf.Board.TierLevel));
        Run(_spy, new LoadQuestBoardCommand(_spy.Model, board));
        Run(_spy, new JoinQuestBoardCommand(_spy.Model, board, _wolf.Board));
        Run(_spy, new RefreshBoardScoreCommand { GuildId = spies, BoardId = board });
        Run(_spy, new ProgressGuildToNextTierCommand(_spy.Model, spies, 2));
        _spy.ClaimAll();
        _town.Settle();
        Assert.Equal(Guid.Empty, _spy.Guild!.GuildQuestBoardForCurrentTier);
        Assert.Equal((0, 1), (_spy.Guild.Score, _spy.Guild.SanitizedGuildQuestTierLevel));
        Assert.Empty(_spy.Model.AwardedRewards);

        _wolf.ClaimAll();
        _town.Settle();
        Assert.NotEmpty(_wolf.Model.AwardedRewards);
    }

    /// <summary>The week's first board is the same in every guild. Whatever the player's game pretends, he remembers.</summary>
    [Theory]
    [InlineData("Village", 0, 1)]
    [InlineData("Village", 0, 7)]
    [InlineData("Coast", -1, 1)]
    [InlineData("Coast", 1, 1)]
    public void Whoever_walks_through_guilds_is_paid_for_a_board_once(string pretendedBoard, int weeksLater, int pretendedTier)
    {
        LookAfterBoards(_wolf);
        Run(_wolf, new EditGuildCommand(_wolf.Model) { OpenForAll = true });
        Run(_spy, new LoadGuildCommand(_spy.Model, _wolves));
        Run(_spy, new JoinOpenGuildCommand(_spy.Model, _wolves));
        LookAfterBoards(_spy);
        var (wolves, board) = (_spy.Model.GuildQuestModelId, _spy.Board!);
        Play(_wolf);
        Claim(board, 0, board.TierLevel);
        var paid = Count();
        Assert.Equal(6, paid.Rewards);

        // The wolves go on without him, and he does the same with a guild of his own.
        _spy.Found("Spies", isOpen: false);
        LookAfterBoards(_spy);
        var own = _spy.Board!;
        Assert.NotEqual(board, own);
        Play(_wolf);
        Play(_spy);
        Run(_spy, new JoinQuestBoardCommand(_spy.Model, wolves, board));
        Claim(board, 1, board.TierLevel);
        Assert.Equal(paid, Count());

        Run(_spy, new JoinQuestBoardCommand(_spy.Model, wolves, new QuestBoardModel
        {
            BoardId = pretendedBoard, StartedUTC = own.StartedUTC + weeksLater * 7 * TimeSpan.MillisecondsPerDay, TierLevel = 1,
        }));
        Run(_spy, new SetGuildQuestCommand(_spy.Model, _spy.Guild!.GuildQuestBoardForCurrentTier));
        Claim(own, 0, pretendedTier);
        Assert.Equal(paid, Count());
        Assert.Empty(_town.Backend.Problems);

        void Claim(QuestBoardModel from, int index, int tier)
        {
            Run(_spy, new ClaimQuestBoardTaskBatchCommand(_spy.Model, from.CurrentTasks.ConvertAll(task => new ClaimQuestBoardTaskData
            {
                TaskId = task.Id, BoardId = from.BoardId, BoardIndex = index, BoardStartTime = from.StartedUTC, TierLevel = tier,
            })));
            Run(_spy, new ClaimQuestBoardCommand(_spy.Model, from, index) { TierLevel = tier });
        }

        void Play(GuildPlayer player) => Run(player, new PlayEveningCommand { Player = new ModelRef<PlayerModel>(player.Model), Amount = 300 });

        (int Rewards, int Coins) Count() => (_spy.Model.AwardedRewards.Count(reward => reward.IsLatecomer()), _spy.Model.GetItemAmount("SoftCurrency"));
    }

    [Fact]
    public void A_guild_takes_only_a_board_that_was_made_for_its_week_and_tier()
    {
        Run(_wolf, new CreateQuestBoardCommand(_wolf.Model));
        var board = _wolf.Play.SharedModels.Single(entry => entry.Value is QuestBoardModel).Key;
        var guild = _wolf.Guild!;
        var (week, tier) = (guild.GuildQuestStartedTime, guild.SanitizedGuildQuestTierLevel);
        Offer(Guid.NewGuid(), week, tier);
        Offer(board, week + 1, tier);
        Offer(board, week, tier + 1);
        Assert.Empty(guild.GuildQuestTierBoards);
        Offer(board, week, tier);
        Assert.Equal(board, guild.GuildQuestBoardForCurrentTier);

        void Offer(Guid id, long guildsWeek, int guildsTier)
        {
            (guild.GuildQuestStartedTime, guild.SanitizedGuildQuestTierLevel) = (guildsWeek, guildsTier);
            Run(_wolf, new SetGuildQuestToGuildCommand(_wolf.Model, id, _wolves, guildsWeek, guildsTier));
        }
    }

    private void LookAfterBoards(GuildPlayer player)
    {
        for (var i = 0; i < 5; i++)
        {
            player.ActOnBoards();
            _town.Settle();
        }
    }

    private void Run(GuildPlayer player, IModelCommand command)
    {
        player.Run(command);
        _town.Settle();
    }
}
