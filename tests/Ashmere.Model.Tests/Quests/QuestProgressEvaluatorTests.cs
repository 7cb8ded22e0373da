namespace Ashmere.Model.Tests;

public sealed class QuestProgressEvaluatorTests
{
    private readonly TestGame _game = TestGame.Start();

    public static TheoryData<string, int, TaskDefinition, UpdateQuestProgressData> Cases => new()
    {
        { "counted", 3, new() { QuestHook = QuestHook.ClearStash, Target = 9 }, new() { QuestHooks = [QuestHook.ClearStash], Count = 3 } },
        { "another hook", 0, new() { QuestHook = QuestHook.DeployBait, Target = 9 }, new() { QuestHooks = [QuestHook.ClearStash], Count = 3 } },
        { "done", 0, new() { QuestHook = QuestHook.ClearStash }, new() { QuestHooks = [QuestHook.ClearStash], Count = 3 } },
        { "without end", 3, new() { QuestHook = QuestHook.ClearStash, Infinite = true }, new() { QuestHooks = [QuestHook.ClearStash], Count = 3 } },
        { "used mission", 0, new() { QuestHook = QuestHook.WinBattle, Target = 9, UniqueMission = true }, Battle(5) },
        { "too easy", 0, new() { QuestHook = QuestHook.WinBattle, Target = 9, Threshold = 5 }, Battle(4) },
        { "hard enough", 1, new() { QuestHook = QuestHook.WinBattle, Target = 9, Threshold = 5 }, Battle(5) },
        { "wrong mission", 0, new() { QuestHook = QuestHook.WinBattle, Target = 9, MissionTag = "Site" }, Battle(5) },
        { "all kinds of enemies", 5, new() { QuestHook = QuestHook.KillEnemy, Target = 9, EnemyTag = "A C" }, Battle(5) },
        { "no kind of enemy", 0, new() { QuestHook = QuestHook.KillEnemy, Target = 9 }, Battle(5) },
        { "headshots", 2, new() { QuestHook = QuestHook.HeadshotKill, Target = 9, EnemyTag = "A" }, Battle(5) },
        { "rewarded cards", 15, new() { QuestHook = QuestHook.CollectCard, Target = 99, CardTag = "card", Threshold = 50 }, Reward() },
        { "guild wanted", 0, new() { QuestHook = QuestHook.JoinGuild, Target = 1 }, new() { QuestHooks = [QuestHook.JoinGuild], Count = 1 } },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void An_event_is_worth(string what, int steps, TaskDefinition task, UpdateQuestProgressData data)
    {
        data.Task = task;
        data.CurrentStatus = new Status { MissionIds = ["Mere"] };
        Assert.True(steps == QuestProgressEvaluator.AddGetProgressAmount(data, _game.Player, _game.Ged), what);
    }

    [Fact]
    public void A_card_reaches_a_level_once()
    {
        _game.Player.GetItem("Hero0")!.Level = 3;
        var state = new UpdateQuestProgressData(QuestHook.OwnCardState, _game.Player, _game.Ged)
        {
            Task = new TaskDefinition { QuestHook = QuestHook.OwnCardState, Target = 99, Threshold = 3, CardTag = "card" },
            CurrentStatus = new Status(),
        };
        Assert.Equal(_game.Count("Hero0"), QuestProgressEvaluator.AddGetProgressAmount(state, _game.Player, _game.Ged));
        Assert.Equal(0, QuestProgressEvaluator.AddGetProgressAmount(state, _game.Player, _game.Ged));
    }

    [Fact]
    public void Running_events_of_the_calendar_pay_tokens_into_the_next_reward()
    {
        var game = TestGame.Start(ged =>
        {
            ged.EventCalendar![0].Hook = [new() { Id = "1", HookId = "Stash" }];
            ged.EventHook = [new() { Id = "Stash", QuestHook = QuestHook.ClearStash, RewardAmount = 5 }];
            ged.Configuration!.Add(new() { Id = "Gacha.TokenContainer", StringValue = "Tokens" });
        });
        var stash = new UpdateQuestProgressData { QuestHooks = [QuestHook.ClearStash], Count = 2 };
        game.Time = 10 * TestData.DayMs + 1;
        // What a pass paid at its end is opened elsewhere.
        game.Player.AwardedRewards.Add(new("Lantern", 1, GachaSource.InitBattlePass, 0, false));
        game.Run(context => UpdateQuestProgressHelper.ExecuteUpdates(stash, new(game.Player), context));
        game.Run(context => UpdateQuestProgressHelper.ExecuteUpdates(stash, new(game.Player), context));
        Assert.Empty(game.Player.AwardedRewards[0].Items);
        var reward = Assert.Single(game.Player.AwardedRewards.Skip(1));
        Assert.Equal(("Tokens", 20), (reward.ID, reward.GetItem("Event")!.Amount));
        Assert.Null(stash.Task);
    }

    private static UpdateQuestProgressData Battle(int level) => new()
    {
        QuestHooks = [QuestHook.WinBattle, QuestHook.KillEnemy, QuestHook.HeadshotKill],
        MissionId = "Mere",
        MissionLevel = level,
        Count = 1,
        KillCounts = [new() { Count = 3, Tags = "A B" }, new() { Count = 2, Tags = "C" }, new() { Count = 1, Tags = "D" }],
        HeadshotKillCounts = [new() { Count = 2, Tags = "A" }],
    };

    private static UpdateQuestProgressData Reward() => new()
    {
        QuestHooks = [QuestHook.CollectCard],
        Cards = [new() { Id = "1", Amount = 10, Tags = "card" }, new() { Id = "2", Amount = 5, Tags = "card" }, new() { Id = "3", Amount = 7, Tags = "coin" }],
    };
}
