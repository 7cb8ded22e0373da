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
        Assert.Equal(board, _spy.Guild!.GuildQuestBoardForCurrentTier);
        Assert.Equal((0, 1), (_spy.Guild.Score, _spy.Guild.SanitizedGuildQuestTierLevel));
        Assert.Empty(_spy.Model.AwardedRewards);

        _wolf.ClaimAll();
        _town.Settle();
        Assert.NotEmpty(_wolf.Model.AwardedRewards);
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
