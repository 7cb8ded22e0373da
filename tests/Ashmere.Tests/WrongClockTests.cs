namespace Ashmere.Tests;

using System.Numerics;
using Ashmere.Map;
using Ashmere.Map.Data;
using Ashmere.Model.Map;
using Ashmere.StoryEngine;
using Korvane.Sdk.Math;

/// <summary>A player has begun one of everything that ends some day. Then his device's clock is wrong for a start.</summary>
public sealed class WrongClockTests : IDisposable
{
    /// <summary>A cup runs, a fair, a guild's week and a season.</summary>
    private static readonly DateTimeOffset s_day = new(2027, 2, 12, 18, 0, 0, TimeSpan.Zero);

    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    private static PlayerModel Player => StoryManager.Instance.Player!;

    private static CommandPipeline Pipeline => StoryManager.Instance.Pipeline!;

    private static GlobalState Session => GameRun.States.GlobalState!;

    public void Dispose() => GameRun.Delete(_folder);

    [Fact]
    public void Whoever_owns_one_of_everything_has_it_again_when_the_clock_is_right()
    {
        var had = Play(s_day, game =>
        {
            game.EnterMap(22);
            BeginEverything(game);
        });
        Assert.All(had, thing => Assert.False(thing.Value is "" or "0" or "False", thing.Key));

        foreach (var wrong in new[] { s_day.AddHours(-7), new(2020, 1, 1, 0, 10, 0, TimeSpan.Zero), s_day.AddDays(26), s_day.AddDays(120) })
        {
            Play(wrong, game => game.EnterMap());
            Assert.Equal(had, Play(s_day.AddMinutes(10), game => game.EnterMap()));
        }
    }

    [Fact]
    public void A_clock_that_is_set_while_the_game_runs_takes_nothing_either()
    {
        using var game = new GameRun(_folder);
        var clock = new ScriptClock(game.World.Clock);
        DeviceClock.Source = clock;
        clock.Set(s_day);
        game.EnterMap(22);
        BeginEverything(game);
        var had = Describe(game);
        foreach (var wrong in new[] { s_day.AddHours(-7), new(2020, 1, 1, 0, 10, 0, TimeSpan.Zero), s_day.AddDays(26) })
        {
            clock.Set(wrong);
            game.Run(15);
            clock.Set(s_day.AddMinutes(10));
            // Once the player is back on the map and nothing lies open there, a new session begins with the right time.
            game.Until(() =>
            {
                PopupManager.Instance.CloseAll();
                return GameRun.IsOnMap && Pipeline.ClockLead < 1000;
            });
            // He closes what the wrong day has brought, and leaves the page to which that led him.
            for (var i = 0; i < 5; i++)
            {
                game.Run(1);
                PopupManager.Instance.CloseAll();
            }

            if (GameRun.States.CurrentState is not MapViewState)
                GameRun.States.ApplyStateTransition("close");
            game.Until(() => GameRun.IsOnMap);
            LookAtBoard(game);
            Assert.Equal(had, Describe(game));
        }
    }

    private Dictionary<string, string> Play(DateTimeOffset time, Action<GameRun> act)
    {
        using var game = new GameRun(_folder);
        var clock = new ScriptClock(game.World.Clock);
        DeviceClock.Source = clock;
        clock.Set(time);
        act(game);
        game.Run(5);
        LookAtBoard(game);
        Assert.Empty(game.Problems);
        return Describe(game);
    }

    private static void LookAtBoard(GameRun game)
    {
        Session.GuildQuestController.CheckBoardAndSeasonState();
        game.Run(5);
    }

    private static void BeginEverything(GameRun game)
    {
        var markers = game.World.Find<MapMarkerManager>()!;
        game.Until(() => markers.NearbyMarkers.Count > 30 && !markers.IsUpdatingRegions());
        var site = game.FindMarker(MapMarkerType.InfestedSite).MissionPoint!;
        Pipeline.ExecuteCommand(new BeginCommand { Player = Player, Site = site });
        Session.GuildController.CreateNewGuild("Saltgate Owls", "", "OWL", 1, 1, 1, 1, false);
        game.Until(() => Session.GuildQuestController.GuildQuest is { IsFakeBoard: false });
        Pipeline.ExecuteCommand(new PlayEveningCommand { Player = new(Player), Amount = 30 });
        var controller = GameRun.States.CurrentState!.GetParent<MapState>().Controller!;
        foreach (var (item, way) in new[] { ("SafehouseHeroToken", new Vector3(40, 0, 40)), ("BaitEasy", new Vector3(-60, 0, 60)), ("RallyFlag", new Vector3(80, 0, -60)) })
            Assert.True(controller.BuildBuildable(controller.GetAvatarPosition + way, item, out _));
        game.Run(5);
    }

    private static Dictionary<string, string> Describe(GameRun game)
    {
        var markers = game.World.Find<MapMarkerManager>()!;
        var time = Pipeline.Time;
        game.Until(() => markers.NearbyMarkers.Count > 30 && !markers.IsUpdatingRegions());
        var pass = Player.BattlePassModel.BattlePassProgressItemIdToBattlePassProgressMap["Candle"];
        var site = Player.VisitedMissions.First(mission => mission.Value.Type == MissionType.InfestedSite);
        var board = Session.GuildQuestController.GuildQuest;
        List<QuestsProgressModel> quests = [.. Player.QuestsModel.QuestsCategoryToQuestsProgressMap.Values.SelectMany(category => category.QuestsProgress)];
        // Those that nobody has collected yet count as well.
        var candles = Player.GetItemAmount("Candle")
            + Player.AwardedRewards.Concat(quests.Where(quest => quest is { Claimed: false } && quest.IsCompleted()).Select(quest => quest.Rewards!))
                .Sum(reward => reward.GetItem("Candle")?.Amount ?? 0);
        return new()
        {
            ["cup"] = $"{Player.GetTournamentRoundHighScore(Ged.Instance.TournamentLookup, 1)}",
            ["tokens"] = $"{Player.GetItemAmount("GenericEventToken")}",
            ["board"] = $"{board?.StartedUTC} {board?.GetCompletedNonRewardTasksAmount(0)} {Session.GuildController.Guild?.SanitizedGuildQuestTierLevel}",
            ["pass"] = $"{pass.Id} {pass.UnlockedPremiumPass} {candles}",
            ["quest"] = string.Join(' ', quests.Select(quest => quest.Id).Order()),
            ["house"] = $"{markers.MapMarkers.Values.OfType<MapMarkerSafehouse>().Any()}",
            ["bait"] = $"{markers.MapMarkers.Values.OfType<MapMarkerBait>().Any()}",
            ["flare"] = $"{markers.MapMarkers.Values.OfType<MapMarkerRallyFlag>().Any()}",
            ["bike"] = $"{Player.IsTolvarsBikeActive(time)}",
            ["parcel"] = $"{Player.GetTimeUntilTolvarsBikeReward(time, Ged.Instance) <= TimeSpan.MillisecondsPerDay}",
            ["site"] = $"{Player.GetValidMissionModel(site.Key, time, MissionType.InfestedSite)?.Tier}",
        };
    }

    /// <summary>What would take an evening to begin. It never travels.</summary>
    private sealed class BeginCommand : ModelCommand
    {
        internal PlayerModel Player { get; init; } = null!;

        internal MissionPoint Site { get; init; } = null!;

        public override void Execute(ModelCommandContext context)
        {
            var ged = context.GetGed();
            Give("GenericEventToken", 300);
            Give("Candle", 9);
            Give("WinterPass", 1);
            Give("TolvarsBike", 7);
            Give("SafehouseHeroToken", 1);
            Give("BaitEasy", 1);
            Give("RallyFlag", 1);
            Player.Tournament.SubmitScore(
                ged.TournamentLookup, 1, 0, 0, 1, false, 700, context.PublicId, Player.Inventory, context.VexoContext.LeaderboardService, context.Time);
            var mission = context.ModelService.Create<MissionModel>();
            mission.Initialize(
                Site.Id, context.Time + 4 * TimeSpan.MillisecondsPerHour, MissionType.InfestedSite, (FixedPoint)Site.Position.Longitude,
                (FixedPoint)Site.Position.Latitude, Site.MissionSubtype!.Id, 1, 1, 0, 2, 3, DifficultyLevel.Easy, -1, null, null, false);
            mission.BegunTime = context.Time;
            Player.VisitedMissions[Site.MissionKey] = mission;

            void Give(string id, int amount) => Player.AddItem(
                context.ModelService, new ItemModel { Id = id, Amount = amount, Level = 1 }, ged, context.AnalyticsManager, context.Time,
                ItemAdditionFlags.AllowOverflow, null, 0);
        }
    }
}
