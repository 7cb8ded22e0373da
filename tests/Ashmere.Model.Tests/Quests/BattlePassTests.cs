namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;

public sealed class BattlePassTests
{
    private const long Start = 100 * TestData.DayMs;
    private const long End = Start + 10 * TestData.DayMs;

    private readonly TestGame _game = TestGame.Start(ged => ged.Item!.AddRange(
        [new() { Id = "Candle", Type = ItemType.EventToken, Tags = "" }, new() { Id = "Key", Type = ItemType.EventToken, Tags = "" }]));

    public BattlePassTests()
    {
        var pass = _game.BattlePasses[0];
        pass.Id = "S1";
        pass.ProgressItemId = "Candle";
        pass.PremiumPassUnlockItem = "Key";
        pass._validTo = End;
        pass.CustomCheckpoint = "Over";
        pass.Milestones =
        [
            .. new[] { 10, 25, 50 }.Select(count => new BattlePassMilestone
            {
                Id = $"M{count}",
                TotalNumberOfProgressItems = count,
                FreePassGachaPlayerLevelIndependent = "Link",
                PremiumPassGachaPlayerLevelDependent = "Mission",
            }),
        ];
    }

    private OrderedDictionary<string, BattlePassProgressModel> Passes =>
        _game.Player.BattlePassModel.BattlePassProgressItemIdToBattlePassProgressMap;

    [Fact]
    public void Milestones_are_claimed_once_when_they_are_reached()
    {
        Init(Start);
        _game.Give("Candle", 30);
        Claim("S1_25_Free", "Unknown");
        Assert.Equivalent(Passes["Candle"].BattlePassProgress[1].FreePassRewards, Assert.Single(_game.Player.AwardedRewards), strict: true);
        AssertRefused("S1_25_Free", "which has already been claimed.");
        AssertRefused("S1_50_Free", "which cannot be unlocked yet.");
        AssertRefused("S1_10_Premium", "without purchasing a premium pass.");

        _game.Give("Key", 2);
        Buy();
        Buy();
        Assert.Equal(1, _game.Count("Key"));
        Claim("S1_10_Premium");
        AssertRefused("S1_50_Premium", "which cannot be unlocked yet.");
    }

    [Fact]
    public void A_hero_who_has_finished_since_the_season_began_brings_coins()
    {
        Init(Start);
        Passes["Candle"].BattlePassProgress[0].FreePassRewards!.Items = [new() { Id = "Hero0", Amount = 40 }];
        _game.Player.GetItem("Hero0")!.Level = 99;
        _game.Give("Candle", 10);
        Claim("S1_10_Free");
        var coins = Assert.Single(Assert.Single(_game.Player.AwardedRewards).Items);
        Assert.Equal(("SoftCurrency", 200), (coins.Id, coins.Amount));
    }

    [Theory]
    [InlineData(0, 2)]
    [InlineData(1, 4)]
    public void The_end_gives_what_was_earned(int keys, int rewards)
    {
        Init(Start);
        _game.Give("Candle", 30);
        if (keys > 0)
            _game.Give("Key", keys);
        Init(End + 1);
        Assert.Empty(Passes);
        Assert.Equal(rewards, _game.Player.AwardedRewards.Count);
        Assert.All(_game.Player.AwardedRewards, reward => Assert.False(reward.IsEmpty()));
        Assert.Equal((0, 0), (_game.Count("Candle"), _game.Count("Key")));
        Assert.Equal(1, _game.Player.Checkpoints.GetAmountPassed("Over"));
    }

    [Fact]
    public void A_pass_with_a_duration_has_no_other_end()
    {
        _game.BattlePasses[0].Duration = 20 * TestData.DayMs;
        Init(Start);
        Init(Start + 1);
        Assert.Equal(Start + 20 * TestData.DayMs, Passes["Candle"].ExpiryTime);
    }

    [Theory]
    // One that lasts 30 days, whatever else there is.
    [InlineData(0, 30, 30)]
    // A clock ahead brought it: its days begin when the clock is right again.
    [InlineData(300, 30, 31)]
    // A clock ahead brought the one with a later end: the present one comes all the same.
    [InlineData(300, 0, 10)]
    public void A_pass_ends_by_the_row_that_made_it(int daysAhead, int duration, int end)
    {
        var other = _game.BattlePasses[1];
        (other.Id, other.ProgressItemId, other._validTo) = ("S2", "Candle", End + 400 * TestData.DayMs);
        _game.BattlePasses[0].Duration = duration * TestData.DayMs;
        Init(Start + daysAhead * TestData.DayMs);
        other._validTo = duration == 0 ? other._validTo : Start + 5 * TestData.DayMs;
        for (var day = 1; day < 4; day++)
            Init(Start + day * TestData.DayMs);
        Assert.Equal(Start + end * TestData.DayMs, Passes["Candle"].ExpiryTime);
    }

    [Fact]
    public void A_season_that_a_clock_has_ended_goes_on_as_it_was()
    {
        var other = _game.BattlePasses[1];
        (other.Id, other.ProgressItemId, other._validTo) = ("S2", "Candle", End + 100 * TestData.DayMs);
        Init(Start);
        _game.Give("Candle", 25);
        _game.Give("Key", 1);
        Buy();
        Claim("S1_10_Free", "S1_10_Premium");

        Init(End + 1);
        Assert.Equal(("S2", 0, 4), (Passes["Candle"].Id, _game.Count("Candle"), _game.Player.AwardedRewards.Count));
        _game.Give("Candle", 3);
        Init(Start + 1);
        Assert.Equal(("S1", 25, true), (Passes["Candle"].Id, _game.Count("Candle"), Passes["Candle"].UnlockedPremiumPass));
        AssertRefused("S1_25_Premium", "which has already been claimed.");
        Init(End + 1);
        Assert.Equal(("S2", 3, 4), (Passes["Candle"].Id, _game.Count("Candle"), _game.Player.AwardedRewards.Count));
    }

    [Fact]
    public void An_ended_pass_neither_comes_nor_eats_what_unlocks_it()
    {
        _game.Give("Key", 1);
        Init(End);
        Assert.Empty(Passes);
        Assert.Equal(1, _game.Count("Key"));
    }

    [Fact]
    public void A_pass_that_designers_take_away_ends()
    {
        Init(Start);
        _game.Give("Candle", 10);
        _game.BattlePasses[0].ProgressItemId = "Star";
        Init(Start + 1);
        Assert.Equal(["Star"], Passes.Keys);
        Assert.Single(_game.Player.AwardedRewards);
    }

    private void Init(long time)
    {
        _game.Time = time;
        _game.Run(new InitBattlePassCommand(_game.Player));
    }

    private void Buy() => _game.Run(new OnCompleteBattlePassPurchaseCommand(_game.Player, "Key", "Candle"));

    private void Claim(params List<string> ids) => _game.Run(new ClaimBattlePassRewardCommand(_game.Player, "Candle", ids));

    private void AssertRefused(string id, string reason) => Assert.Equal(
        $"ClaimBattlePassRewardCommand: Trying to claim a battle pass reward for the ID: {id} {reason}",
        Assert.Throws<InvalidOperationException>(() => Claim(id)).Message);
}
