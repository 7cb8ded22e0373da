namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;

public sealed class TimedQuestTests
{
    private const long Hour = 3_600_000;
    private const long Day = 100 * TestData.DayMs;

    private readonly TestGame _game = Start();

    private OrderedDictionary<string, QuestsCategoryData> Categories => _game.Player.QuestsModel.QuestsCategoryToQuestsProgressMap;

    private List<QuestsProgressModel> Daily => Categories["Daily"].QuestsProgress;

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(2.99, true)]
    [InlineData(3, false)]
    public void A_category_comes_in_its_hours(double hour, bool comes)
    {
        AddConfig(new() { Category = "Night", GEDTag = "Day", StartTime = Hour, Duration = 2 * Hour, Config = [] });
        Init(Day + (long)(hour * Hour));
        Assert.Equal(comes, Categories.ContainsKey("Night"));
        if (comes)
            Assert.Equal(Day + 3 * Hour, Categories["Night"].ExpiryTime);
    }

    [Fact]
    public void The_shorter_of_two_comes_even_if_the_other_lasts_for_months()
    {
        // The difference of these durations doesn't fit into 32 bits.
        AddConfig(new() { Category = "Both", CategoryUIName = "Long", Duration = 30 * TestData.DayMs });
        AddConfig(new() { Category = "Both", CategoryUIName = "Short", Duration = TestData.DayMs });
        Init(Day);
        Assert.Equal("Short", Categories["Both"].UIName);
    }

    [Fact]
    public void The_same_moment_brings_the_same_quests_and_never_one_without_weight()
    {
        Init(Day);
        var other = Start();
        other.Time = Day;
        other.Run(new InitQuestsCommand(other.Player));
        Assert.Equal(_game.State(), other.State());
        Assert.Equal(["Stash", "Bait", "All"], Daily.ConvertAll(quest => quest.QuestId));
        Assert.Equal(["A_8640000000_Daily_0", "B_8640000000_Daily_1", "C_8640000000_Daily_2"], Daily.ConvertAll(quest => quest.Id!));
        Assert.Equal([2, 1, 2], Daily.ConvertAll(quest => quest.Target));
        Assert.All(Daily, quest => Assert.False(quest.Rewards!.IsEmpty()));
    }

    /// <summary>Behind by an hour, ahead by some days, far behind, and each day comes once.</summary>
    [Fact]
    public void Whatever_the_clock_says_each_day_has_its_own_quests()
    {
        Init(Day + 5 * Hour);
        var quests = Daily;
        Tell(QuestHook.ClearStash, 2);
        Init(Day + 4 * Hour);
        Assert.Same(quests, Daily);
        Init(Day + 3 * TestData.DayMs);
        var later = Daily;
        Init(Day - 50 * TestData.DayMs);
        Init(Day + 6 * Hour);
        Assert.Same(quests, Daily);
        Claim(Daily[0].Id!);
        Tell(QuestHook.DeployBait, 1);
        Claim(Daily[1].Id!);
        Init(Day + 3 * TestData.DayMs);
        Assert.Same(later, Daily);
    }

    [Fact]
    public void Of_two_sets_a_day_each_lasts_as_long_as_its_own_row_says()
    {
        foreach (var start in new[] { 12 * Hour, 0 })
            AddConfig(new() { Category = "Half", GEDTag = "Day", StartTime = start, Duration = 12 * Hour, Config = [new() { Id = "A", QuestType = "Fight" }] });
        Init(Day + 13 * Hour);
        var quests = Categories["Half"].QuestsProgress;
        Init(Day + 14 * Hour);
        Assert.Same(quests, Categories["Half"].QuestsProgress);
        Assert.Equal(Day + TestData.DayMs, Categories["Half"].ExpiryTime);
    }

    [Fact]
    public void Quests_count_once_and_are_paid_once()
    {
        Init(Day);
        Tell(QuestHook.ClearStash, 3);
        Tell(QuestHook.ClearStash, 3);
        Assert.Equal([3, 0, 1], Daily.ConvertAll(quest => quest.Count));
        Assert.Equal(3, Daily[0].LastProgressChange);
        AssertRefused(Daily[2].Id!, "for which the target has not been met.");
        AssertRefused("Nobody", "which does not exist in any of the existing quests.");
        Tell(QuestHook.DeployBait, 1);
        Assert.True(Daily[2].IsCompleted());

        Claim(Daily[0].Id!);
        var reward = Assert.Single(_game.Player.AwardedRewards);
        Assert.Equivalent(Daily[0].Rewards, reward, strict: true);
        // What happens to it there is no matter of the quest, or a reloaded player would differ.
        reward.Items[0].AddAmount(1);
        Assert.NotEqual(reward.Items[0].Amount, Daily[0].Rewards!.Items[0].Amount);
        AssertRefused(Daily[0].Id!, "which has already been claimed.");
    }

    [Fact]
    public void What_is_finished_is_paid_though_its_row_is_gone()
    {
        Init(Day);
        Tell(QuestHook.ClearStash, 2);
        Daily[0].QuestId = "Gone";
        Daily[1].QuestId = "GoneToo";
        Tell(QuestHook.ClearStash, 2);
        Assert.Equal(["Gone", "All"], Daily.ConvertAll(quest => quest.QuestId));
        Claim(Daily[0].Id!);
        Assert.Single(_game.Player.AwardedRewards);
    }

    [Fact]
    public void What_nobody_has_claimed_goes_with_its_day()
    {
        Init(Day);
        Tell(QuestHook.ClearStash, 2);
        Tell(QuestHook.DeployBait, 1);
        Claim(Daily[0].Id!);
        Init(Day + TestData.DayMs + 1);
        Assert.Single(_game.Player.AwardedRewards);
        Assert.All(Daily, quest => Assert.Equal(0, quest.Count));
    }

    [Fact]
    public void A_locked_category_goes()
    {
        Init(Day);
        _game.QuestCategories[0].Content![0].FeatureLockId = "Over";
        _game.Ged.FeatureUnlocks!.Add(new() { Id = "Over", MasterEnabled = true, Requirement = [] });
        Init(Day + 1);
        Assert.Empty(Categories);
    }

    private static TestGame Start()
    {
        var game = TestGame.Start(ged => ged.Quests =
        [
            Row("Never", "Day", "Fight", QuestHook.ClearStash, 1, 0),
            Row("Stash", "Day", "Fight", QuestHook.ClearStash, 2, 5),
            Row("Bait", "Day", "Walk", QuestHook.DeployBait, 1, 5),
            Row("All", "Default", "All", QuestHook.CompleteAllCategoryQuests, 9, 5),
        ]);
        game.QuestCategories[0].Content!.Add(new()
        {
            Category = "Daily",
            GEDTag = "Day",
            Duration = TestData.DayMs,
            Config = [new() { Id = "A", QuestType = "Fight" }, new() { Id = "B", QuestType = "Walk" }, new() { Id = "C", QuestType = "All" }],
        });
        return game;
    }

    private static Quests Row(string id, string tag, string type, string hook, int count, int weight) => new()
    {
        Id = id,
        Tag = tag,
        QuestType = type,
        QuestHook = hook,
        Count = count,
        Weight = weight,
        MaxPlayerXPLevel = 60,
        GachaPlayerLevelIndependent = "Link",
    };

    private void AddConfig(QuestsConfig config) => _game.QuestCategories[0].Content!.Add(config);

    private void Init(long time)
    {
        _game.Time = time;
        _game.Run(new InitQuestsCommand(_game.Player));
    }

    private void Tell(string hook, int count) => _game.Run(context => UpdateQuestProgressHelper.ExecuteUpdates(
        new UpdateQuestProgressData { QuestHooks = [hook], Count = count }, new(_game.Player), context));

    private void Claim(string id) => _game.Run(new ClaimQuestRewardCommand(_game.Player, id));

    private void AssertRefused(string id, string reason) => Assert.Equal(
        $"ClaimQuestRewardCommand: Trying to claim a quest reward for the ID: {id} {reason}",
        Assert.Throws<InvalidOperationException>(() => Claim(id)).Message);
}
