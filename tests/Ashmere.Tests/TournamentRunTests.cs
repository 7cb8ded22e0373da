namespace Ashmere.Tests;

using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.States;
using Ashmere.StoryEngine;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;

public sealed class TournamentRunTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    private static PlayerModel Player => StoryManager.Instance.Player!;

    private static TournamentController Tournament => GameRun.States.GlobalState!.TournamentController;

    [Fact]
    public void Alone_from_the_announcement_to_the_last_reward()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(14);
        var clock = new ScriptClock(game.World.Clock);
        DeviceClock.Source = clock;
        Turn("2027-01-07 12:00");
        Assert.Equal(new TournamentLeaderboardPath(0, 0, 0, -1), Tournament.Context);

        var rewards = new List<TournamentReward>();
        foreach (var (start, end, division) in ((string, string, int)[])[("2027-01-08 13:00", "2027-01-10 12:30", 0), ("2027-01-10 13:00", "2027-01-12 12:30", 1), ("2027-01-12 13:00", "2027-01-14 12:30", 2)])
        {
            Turn(start);
            Assert.Equal(division, Tournament.Context.TournamentDivisionIndex);
            var events = new List<TournamentEventType>();
            Tournament.OnEvent += (_, happened) => events.Add(happened.Type);
            Tournament.InitLoadout(Tournament.Context);
            var loadout = Player.GetTournamentLoadOut(0)!;
            Assert.Equal((3, 3), (loadout.Companions.Distinct().Count(), loadout.Weapons.Distinct().Count()));
            Assert.True(Player.GetItemAmount("PvpTicket") > 0);
            for (var stage = 1; stage <= 3; stage++)
                StoryManager.Instance.Pipeline!.ExecuteCommand(new SubmitScoreCommand { Player = new ModelRef<PlayerModel>(Player), Division = division, Stage = stage });
            Assert.Equal(600, Tournament.GetCurrentRoundHighScore(Tournament.Context));

            game.Run(1);
            // The loadout goes along to the next division.
            Assert.Equal(division == 0, events.Contains(TournamentEventType.LoadoutHasChanged));
            TournamentLeaderboardResponse? answer = null;
            Tournament.LeaderboardController.SubmitRequest(new TournamentLeaderboardRequest(Tournament.Context, 10, 3, 10_000, clock.GetUtcNow().ToUnixTimeMilliseconds(), got => answer = got));
            game.Until(() => answer != null);
            Assert.Equal(600, Assert.Single(answer!.Entries).Score);

            Turn(end);
            game.Until(() => Player.Tournament.PendingRewards.Count > 0);
            Assert.True(Tournament.TryDequeuePendingReward(out var reward));
            rewards.Add(reward!);
        }

        Assert.Equal([true, true, false], rewards.Select(reward => reward.PlayerWasPromoted));
        Assert.All(rewards, reward => Assert.NotEmpty(reward.Gacha!.Items));
        Assert.Empty(game.Problems);

        void Turn(string time)
        {
            clock.Set(DateTimeOffset.Parse(time + "Z", System.Globalization.CultureInfo.InvariantCulture));
            // So long a pause may begin a new session.
            game.Run(3);
            game.Until(() => GameRun.IsOnMap && Tournament.Context.TournamentDivisionIndex >= 0);
        }
    }

    public void Dispose() => GameRun.Delete(_folder);

    /// <summary>What the end of a stage leaves behind.</summary>
    public sealed class SubmitScoreCommand : ModelCommand
    {
        public ModelRef<PlayerModel> Player = null!;
        public int Division;
        public int Stage;

        public override void Execute(ModelCommandContext context) => Player.Ref.Tournament.SubmitScore(
            context.GetGed().TournamentLookup, 0, Division, 0, Stage, Stage == 3, 200, context.PublicId, Player.Ref.Inventory, context.VexoContext.LeaderboardService, context.Time);
    }
}
