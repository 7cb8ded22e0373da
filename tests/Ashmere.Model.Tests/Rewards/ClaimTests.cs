namespace Ashmere.Model.Tests;

using Korvane.Sdk.ModelFramework;

public sealed class ClaimTests
{
    private static readonly Dictionary<string, Func<PlayerModel, ModelCommand>> s_claims = new()
    {
        ["PlayerLevelUpGacha"] = player => new ClaimLevelUpRewardCommand(player, 2),
        ["Link"] = player => new ClaimAccountLinkRewardCommand(player),
        ["DailyQuestTolvarsBikeGacha"] = player => new ClaimTolvarsBikeRewardCommand(player),
        ["Chapter"] = player => new RewardTutorialGachaCommand(player, 1, false),
        ["ShareVideoGacha"] = player => new CombatVideoShareCommand(player, "Chat", true, 0, "Channel", true),
    };

    public static TheoryData<string> Rewards => [.. s_claims.Keys];

    /// <summary>A reward that fails today must not use up the player's one chance.</summary>
    [Theory]
    [MemberData(nameof(Rewards))]
    public void A_reward_that_could_not_be_rolled_can_be_claimed_later(string reward)
    {
        var game = TestGame.Start();
        game.Player.Level = 2;
        game.Player.StoryProgress.SetActiveChapter("Chapter1");
        game.Give("TolvarsBike", 1);
        var row = game.Ged.Gacha!.Find(row => row.Name == reward)!;
        var count = CountItems();

        row.Tags = "nothing";
        row.CardWeightCommon = row.CardWeightRare = row.CardWeightEpic = row.CardWeightLegendary = 0;
        game.Run(s_claims[reward](game.Player));
        Assert.Equal(count, CountItems());

        (row.Tags, row.CardWeightCommon, row.CardWeightRare) = ("card", 1, 1);
        game.Run(s_claims[reward](game.Player));
        Assert.True(CountItems() > count);

        int CountItems() => game.Player.Inventory.Concat(game.Player.AwardedRewards.SelectMany(gacha => gacha.Items)).Sum(item => item.Amount);
    }

    [Fact]
    public void The_bike_brings_a_parcel_a_day_also_if_a_clock_that_is_ahead_ends_the_ride()
    {
        var game = TestGame.Start(ged => ged.Configuration!.Add(TestData.Set("TolvarsBike.RewardDelayInMinutes", 24 * 60)));
        game.Give("TolvarsBike", 7);
        var (start, parcels) = (game.Time, 0);
        foreach (var day in new[] { 0, 1, 40, 1, 2, 3, 40, 3, 4, 5, 6, 7, 8 })
        {
            game.Time = start + day * TestData.DayMs + 3_600_000;
            game.Run(new GeneralExpirationCommand(game.Player, GeneralExpirationFlags.Clock));
            if (!game.Player.IsTolvarsBikeActive(game.Time) || !game.Player.CanClaimTolvarsBikeReward(game.Time, game.Ged))
                continue;
            game.Run(new ClaimTolvarsBikeRewardCommand(game.Player));
            parcels++;
        }
        Assert.Equal(7, parcels);
    }

    [Fact]
    public void A_level_is_claimed_once_and_brings_beginners_their_missions_back()
    {
        var game = TestGame.Start();
        game.Player.Level = 3;
        var mission = new MissionModel { Id = "Barn", Tier = 2, TierCount = 1, ExpireTimeUtcUnixMs = game.Time + 1 };
        game.Player.VisitedMissions.Add("Barn", mission);
        game.Run(new ClaimLevelUpCommand(game.Player, 3));
        Assert.Equal(0, mission.ExpireTimeUtcUnixMs);

        mission.ExpireTimeUtcUnixMs = game.Time + 1;
        game.Run(new ClaimLevelUpCommand(game.Player, 3));
        Assert.Equal(game.Time + 1, mission.ExpireTimeUtcUnixMs);

        game.Run(new ClaimLevelUpRewardCommand(game.Player, 3));
        game.Run(new ClaimLevelUpRewardCommand(game.Player, 3));
        Assert.Single(game.Player.AwardedRewards);
        Assert.Equal(1, game.Player.MissionEndGachaRandom!.CallCount);
    }

    [Fact]
    public void Energy_comes_back_with_time_up_to_its_cap()
    {
        var game = TestGame.Start();
        game.Player.EnergyRegeneratedTimestamp = game.Time - 1500000;
        game.Run(new RegenerateEnergyCommand(game.Player));
        Assert.Equal((22, game.Time - 300000), (game.Count("Ammo"), game.Player.EnergyRegeneratedTimestamp));

        game.Time += TestData.DayMs;
        game.Run(new RegenerateEnergyCommand(game.Player));
        Assert.Equal(25, game.Count("Ammo"));
    }
}
