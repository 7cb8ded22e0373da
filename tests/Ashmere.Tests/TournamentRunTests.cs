namespace Ashmere.Tests;

using Ashmere.Combat;
using Ashmere.StoryEngine;
using Ashmere.UX.Popup.Tournament;
using Ashmere.UX.ViewModel.Tournament;

public sealed class TournamentRunTests
{
    private static PlayerModel Player => StoryManager.Instance.Player!;

    private static TournamentController Tournament => GameRun.States.GlobalState!.TournamentController;

    [Fact]
    public void Alone_from_the_announcement_to_the_last_reward()
    {
        using var game = new GameRun();
        game.EnterMap(14);
        var clock = new ScriptClock(game.World.Clock);
        DeviceClock.Source = clock;
        Turn(game, "2027-01-07 12:00");
        Assert.Equal(new TournamentLeaderboardPath(0, 0, 0, -1), Tournament.Context);

        var rewards = new List<TournamentReward>();
        foreach (var (start, end, division) in ((string, string, int)[])[
            ("2027-01-08 13:00", "2027-01-10 12:30", 0), ("2027-01-10 13:00", "2027-01-12 12:30", 1), ("2027-01-12 13:00", "2027-01-14 12:30", 2)
        ])
        {
            Turn(game, start);
            Assert.Equal(division, Tournament.Context.TournamentDivisionIndex);
            var events = new List<TournamentEventType>();
            Tournament.OnEvent += (_, happened) => events.Add(happened.Type);
            Tournament.InitLoadout(Tournament.Context);
            var loadout = Player.GetTournamentLoadOut(0)!;
            Assert.Equal((3, 3), (loadout.Companions.Distinct().Count(), loadout.Weapons.Distinct().Count()));
            Assert.True(Player.GetItemAmount("PvpTicket") > 0);
            Assert.Equal((true, false), (CountsDown(tickets: 4), CountsDown(tickets: 5)));
            for (var stage = 1; stage <= 3; stage++)
                StoryManager.Instance.Pipeline!.ExecuteCommand(new SubmitScoreCommand { Player = new ModelRef<PlayerModel>(Player), Division = division, Stage = stage });
            Assert.Equal(600, Tournament.GetCurrentRoundHighScore(Tournament.Context));

            game.Run(1);
            // The loadout goes along to the next division.
            Assert.Equal(division == 0, events.Contains(TournamentEventType.LoadoutHasChanged));
            TournamentLeaderboardResponse? answer = null;
            Tournament.LeaderboardController.SubmitRequest(new TournamentLeaderboardRequest(
                Tournament.Context, 10, 3, 10_000, clock.GetUtcNow().ToUnixTimeMilliseconds(), got => answer = got));
            game.Until(() => answer != null);
            Assert.Equal(600, Assert.Single(answer!.Entries).Score);

            Turn(game, end);
            game.Until(() => Player.Tournament.PendingRewards.Count > 0);
            Assert.True(Tournament.TryDequeuePendingReward(out var reward));
            rewards.Add(reward!);
        }

        Assert.Equal([true, true, false], rewards.Select(reward => reward.PlayerWasPromoted));
        Assert.All(rewards, reward => Assert.NotEmpty(reward.Gacha!.Items));
        Assert.Empty(game.Problems);

        // To the next one, if there is room for it.
        bool CountsDown(int tickets)
        {
            Player.GetItem("PvpTicket")!.Amount = tickets;
            return new TournamentViewModel(Tournament, Tournament.Context, isCardSelectionOpen: false, onAction: null).IsNextTicketOnTheWay;
        }
    }

    /// <summary>The backend knows them all. Of equal scores the earlier one counts more.</summary>
    [Fact]
    public void Among_a_hundred_others_everybody_has_the_place_that_his_score_gives()
    {
        using var game = new GameRun();
        game.EnterMap(14);
        DeviceClock.Source = new ScriptClock(game.World.Clock);
        Turn(game, "2027-01-08 13:00");
        var pipeline = StoryManager.Instance.Pipeline!;
        Tournament.InitLoadout(Tournament.Context);
        for (var stage = 1; stage <= 3; stage++)
            pipeline.ExecuteCommand(new SubmitScoreCommand { Player = new ModelRef<PlayerModel>(Player), Stage = stage });
        var board = $"T0_0_0_{Player.Tournament.Data[0].Progress!.Path.DivisionRoundGroupIndex}";
        // Eleven are better than his 600, and one is as good, but later.
        (string Id, int Score)[] others = [.. Enumerable.Range(0, 100).Select(i => (new Guid(i + 1, 0, 0, new byte[8]).ToString(), i < 11 ? 700 + i : 600 - (i - 11) / 2 * 5))];
        pipeline.ExecuteCommand(new FillGroupCommand { Board = board, Others = others });

        var places = new Dictionary<string, int>();
        pipeline.OnLeaderboardGetEntryIndex += (_, _, _, id, index) => places[id] = index;
        var own = pipeline.PublicId.ToString();
        pipeline.ExecuteCommand(new AskPlacesCommand { Board = board, Ids = [own, .. others.Select(other => other.Id)] });
        game.Until(() => places.Count == 101);
        Assert.Equal(
            [.. others[..11].Reverse().Select(other => other.Id), own, .. others[11..].Select(other => other.Id)],
            places.OrderBy(place => place.Value).Select(place => place.Key));

        Turn(game, "2027-01-10 12:30");
        game.Until(() => Player.Tournament.PendingRewards.Count > 0);
        Assert.Equal((11, true), (Player.Tournament.PendingRewards[0].PlayerRank, Player.Tournament.PendingRewards[0].PlayerWasPromoted));
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Whoever_was_away_gets_each_reward_once_in_the_right_screen()
    {
        using var game = new GameRun();
        game.EnterMap(14);
        DeviceClock.Source = new ScriptClock(game.World.Clock);
        Turn(game, "2027-01-13 13:00");
        GachaModel Chest() => new() { ID = "TournamentPromotion", Level = 14, Items = [new ItemModel { Id = "SoftCurrency", Amount = 100 }] };
        // Two rounds of this cup, and one that nobody knows any more.
        Player.Tournament.PendingRewards.AddRange(
        [
            new TournamentReward { LeaderboardId = "T0_0_0_3", PlayerRank = 4, PlayerWasPromoted = true, Gacha = Chest() },
            new TournamentReward { LeaderboardId = "T99_0_0_3", PlayerRank = 1, Gacha = Chest() },
            new TournamentReward { LeaderboardId = "T0_1_0_3", PlayerRank = 80, Gacha = Chest() },
        ]);
        var shown = new List<string>();
        PopupManager.Instance.PopupOpened += popup =>
        {
            if (popup is TournamentRoundResultPopup or RewardPopup)
                shown.Add(popup.GetType().Name);
        };

        GameRun.States.ApplyStateTransition("tournament");
        for (var i = 0; i < 3; i++)
        {
            if (i != 1)
                game.Popup<TournamentRoundResultPopup>().OnCloseClick();
            game.TakeReward();
        }

        game.Run(5);
        Assert.Equal(["TournamentRoundResultPopup", "RewardPopup", "RewardPopup", "TournamentRoundResultPopup", "RewardPopup"], shown);
        Assert.Equal((0, 0), (Player.Tournament.PendingRewards.Count, Player.AwardedRewards.Count));
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_stage_is_fought_in_the_town_of_its_cup()
    {
        using var game = new GameRun();
        game.EnterMap(14);
        DeviceClock.Source = new ScriptClock(game.World.Clock);
        Turn(game, "2027-01-08 13:00");
        Tournament.InitLoadout(Tournament.Context);
        Assert.True(Tournament.StartAttempt(Tournament.Context));
        game.Until(() => GameRun.States.CurrentState is ShootingState);
        Assert.False(string.IsNullOrEmpty(Ged.Instance.Get<MissionLayout>(Player.Mission!.Ref.LayoutId!).OverrideEnvironment));
        Assert.NotNull(game.World.Find<TournamentCombatEnvironment>());
        Assert.Empty(game.Problems);
    }

    /// <summary>The round asks for machine guns, submachine guns and assault rifles.</summary>
    [Fact]
    public void The_cup_gets_what_counts_then_what_suits_its_rotlings_then_the_strongest()
    {
        using var game = new GameRun();
        game.EnterMap(14);
        DeviceClock.Source = new ScriptClock(game.World.Clock);
        Turn(game, "2027-01-08 13:00");
        // Corvin does more to two kinds of rotlings, but has half of the others' strength.
        (string Id, int Level)[] cards =
        [
            ("HeroCorvin", 2), ("HeroPiet", 15), ("HeroLune", 10), ("HeroAmadi", 16), ("HeroJoachim", 12),
            ("Lantern9", 16), ("Burr", 10), ("Nettle", 16), ("Threshing", 6), ("Withy", 16),
        ];
        Player.Inventory.RemoveAll(item => Ged.Instance.Find<Item>(item.Id)?.Type is ItemType.Hero or ItemType.Weapon);
        Player.Inventory.AddRange(cards.Select(card => new ItemModel { Id = card.Id, Level = card.Level }));
        Tournament.InitLoadout(Tournament.Context);

        var loadout = Player.GetTournamentLoadOut(0)!;
        Assert.Equal(["HeroLune", "HeroCorvin", "HeroAmadi"], loadout.Companions);
        Assert.Equal(["Threshing", "Burr", "Lantern9"], loadout.Weapons);
    }

    [Fact]
    public void The_end_of_the_last_cup_is_told()
    {
        using var game = new GameRun();
        game.EnterMap(14);
        DeviceClock.Source = new ScriptClock(game.World.Clock);
        Turn(game, "2037-12-17 11:59:50");
        var news = new List<(TournamentLeaderboardPath, TournamentEventType)>();
        Tournament.OnEvent += (context, happened) => news.Add((context, happened.Type));
        game.Until(() => Tournament.Context.Equals(TournamentLeaderboardPath.Invalid));
        game.Run(1);
        Assert.Contains((TournamentLeaderboardPath.Invalid, TournamentEventType.ContextReset), news);
    }

    private static void Turn(GameRun game, string time)
    {
        ((ScriptClock)DeviceClock.Source).Set(DateTimeOffset.Parse(time + "Z", System.Globalization.CultureInfo.InvariantCulture));
        // So long a pause may begin a new session.
        game.Run(3);
        game.Until(() => GameRun.IsOnMap && Tournament.Context.TournamentDivisionIndex >= 0);
    }

    public sealed class FillGroupCommand : ModelCommand
    {
        public string Board = "";
        public (string Id, int Score)[] Others = [];

        public override void Execute(ModelCommandContext context)
        {
            foreach (var (id, score) in Others)
                context.VexoContext.LeaderboardService.Replace(Board, id, score);
        }
    }

    public sealed class AskPlacesCommand : ModelCommand
    {
        public string Board = "";
        public string[] Ids = [];

        public override void Execute(ModelCommandContext context)
        {
            for (var i = 0; i < Ids.Length; i++)
                context.VexoContext.LeaderboardService.GetPosition(i, Board, Ids[i]);
        }
    }

    /// <summary>What the end of a stage leaves behind.</summary>
    public sealed class SubmitScoreCommand : ModelCommand
    {
        public ModelRef<PlayerModel> Player = null!;
        public int Division;
        public int Stage;

        public override void Execute(ModelCommandContext context) => Player.Ref.Tournament.SubmitScore(
            context.GetGed().TournamentLookup, 0, Division, 0, Stage, Stage == 3, 200, context.PublicId, Player.Ref.Inventory,
            context.VexoContext.LeaderboardService, context.Time);
    }
}
