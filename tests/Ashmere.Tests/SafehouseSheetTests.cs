namespace Ashmere.Tests;

using Ashmere.Tests.Guild;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;

public sealed class SafehouseSheetTests : IDisposable
{
    private readonly BackendTown _town = GuildClient.Found();
    private readonly GuildClient _ada, _bo;
    private readonly Guid _region;

    public SafehouseSheetTests()
    {
        (_ada, _bo) = (new GuildClient(_town, 1, "Ada"), new GuildClient(_town, 2, "Bo"));
        _ada.Play.Pipeline.ExecuteCommand(new CreateSharedRegionCommand(_ada.Model, "46920bcd"));
        _town.Settle();
        _region = _ada.Play.SharedModels.Single(entry => entry.Value is SharedRegionModel).Key;
        _bo.Play.Pipeline.ExecuteCommand(new LoadRegionCommand(_bo.Model, _region));
        Give(_ada, "SafehouseGunToken", 1);
        _ada.Play.Pipeline.ExecuteCommand(new BuildSafehouseToRegionCommand(_ada.Model, _region, 60, 24, "SafehouseGunToken", false));
        _town.Settle();
    }

    public void Dispose() => _town.Dispose();

    [Fact]
    public void Two_players_see_each_other_and_whoever_brings_more_governs()
    {
        SafehouseViewModel ada = Open(_ada), bo = Open(_bo);
        Assert.Equal(("Ada", 0, false), (bo.FounderContributor[0].Name, bo.FounderContributor[0].Amount, bo.HasContributors));

        Bring(_ada, 1);
        Assert.Equal((true, false), (ada.IsCurrentPlayerOwner, bo.IsCurrentPlayerOwner));
        Bring(_bo, 3);
        foreach (var sheet in (SafehouseViewModel[])[ada, bo])
        {
            _ = sheet.TopContributors;
            _ada.Settle();
            Assert.Equal([("#1", "Bo", 3), ("#2", "Ada", 1)], sheet.TopContributors.Select(row => (row.Rank, row.Name, row.Amount)));
            Assert.True(sheet.IsDropOffActive);
        }

        Assert.Equal((false, true), (ada.IsCurrentPlayerOwner, bo.IsCurrentPlayerOwner));
        Bring(_ada, 1);
        Assert.Equal((false, true), (ada.IsCurrentPlayerOwner, bo.IsCurrentPlayerOwner));
    }

    [Theory]
    [InlineData(1, 0, 0, 0, SafehouseViewModel.UpgradeMode.BuyWithHC, false, true)]
    [InlineData(1, 12, 0, 5, SafehouseViewModel.UpgradeMode.DropOnly, true, false)]
    [InlineData(1, 12, 3, 3, SafehouseViewModel.UpgradeMode.DropAndUpgrade, true, false)]
    [InlineData(30, 12, 497, 3, SafehouseViewModel.UpgradeMode.DropOnly, true, false)]
    [InlineData(30, 0, 0, 0, SafehouseViewModel.UpgradeMode.BuyWithHC, false, false)]
    public void One_button_has_three_meanings_or_none(int level, int held, int there, int brought, SafehouseViewModel.UpgradeMode mode, bool leaves, bool buys)
    {
        var house = House(_ada);
        (house.Level, house.RescueeCountAtCurrentLevel) = (level, there);
        Give(_ada, "Rescuee", held);
        var sheet = Open(_ada);
        Assert.Equal((brought, mode), (sheet.GetDroppableRescueeAmount(), sheet.GetUpgradeMode(sheet.GetDroppableRescueeAmount())));
        Assert.Equal((leaves, buys), (sheet.CanLeave, sheet.CanBuy));
        Assert.Equal(level == 30, sheet.IsAtMaxLevel);
    }

    [Theory]
    [InlineData("SafehouseGunToken", 11, ItemRarity.Epic, true)]
    [InlineData("SafehouseGunToken", 12, ItemRarity.Legendary, true)]
    [InlineData("SafehousePerkToken", 16, ItemRarity.Epic, true)]
    // All perks are rare then.
    [InlineData("SafehousePerkToken", 10, ItemRarity.Rare, false)]
    public void Nobody_is_promised_cards_that_he_has_no_chance_to_get(string house, ushort playerLevel, ItemRarity rarity, bool isByChance)
    {
        (House(_ada).ItemId, _ada.Model.Level) = (house, playerLevel);
        var sheet = Open(_ada);
        Assert.Equal((rarity, isByChance), (sheet.Rarity, sheet.IsRarityByChance));
    }

    [Theory]
    [InlineData("SafehouseSoftCurrencyToken", 0)]
    [InlineData("SafehouseSoftCurrencyToken", 5)]
    [InlineData("SafehouseHeroToken", 0)]
    public void Nobody_is_thanked_with_less_or_more_than_was_promised(string house, int byOthers)
    {
        (House(_ada).ItemId, House(_bo).ItemId, _ada.Model.Level) = (house, house, 8);
        if (byOthers > 0)
            Bring(_bo, byOthers);
        Give(_ada, "Rescuee", 5);
        var promise = Open(_ada).CardRewards;
        _ada.Play.Pipeline.ExecuteCommand(new LeaveRescueesCommand(_ada.Model, _region, House(_ada), []));
        Assert.Equal($"{_ada.Model.AwardedRewards[^1].Items.Sum(item => item.Amount)}", promise.Split('x', ' ')[0]);
    }

    [Fact]
    public void A_level_shows_what_gets_better()
    {
        SafehouseUpgrade now = new() { Id = "3", MessageRewardPerRescuee = 5, EvacuationMinutes = 60, UpgradeCostRescuees = 9, GachaLevel = 1 };
        SafehouseUpgrade then = new() { Id = "4", MessageRewardPerRescuee = 5, EvacuationMinutes = 60, UpgradeCostRescuees = 12, GachaLevel = 1 };
        var sheet = new SafehouseLevelUpViewModel(null, "SafehouseGunToken", now, then, false, 0, 0);
        Assert.Equal([("1\u00a0h 0\u00a0min", "1\u00a0h 0\u00a0min"), ("9", "12")], sheet.LevelUpItems.Select(row => (row.LeftAmount, row.RightAmount)));
        Assert.Equal("", sheet.ContributorsRewarded);
        sheet.SetContributors(new(_ada.Id, default, "Ada", 4, "#1", new(), "", "1", default), 3);
        Assert.Equal("Ada and 2 others get a bonus of at least 5 coins for each survivor", sheet.ContributorsRewarded);
        sheet.SetContributors(new(_ada.Id, default, "Ada", 4, "#1", new(), "", "1", default, IsSelf: true), 1);
        Assert.Equal("You get a bonus of at least 5 coins for each survivor", sheet.ContributorsRewarded);

        // Nobody brings survivors for another one.
        sheet = new(null, "SafehouseGunToken", Ged.Instance.Get<SafehouseUpgrade>("29"), Ged.Instance.Get<SafehouseUpgrade>("30"), false, 0, 0);
        Assert.Equal(["Highest level", "Safe for"], sheet.LevelUpItems.Select(row => row.Label));
    }

    private SafehouseModel House(GuildClient player) => ((SharedRegionModel)player.Play.SharedModels[_region]!).Safehouses[0];

    private SafehouseViewModel Open(GuildClient player)
    {
        var sheet = new SafehouseViewModel(new SafehousePopup(), House(player), _region, player.Model, null, player.Guilds, player.Infos, player.Play.Pipeline);
        player.Settle();
        return sheet;
    }

    private void Bring(GuildClient player, int survivors)
    {
        Give(player, "Rescuee", survivors);
        player.Play.Pipeline.ExecuteCommand(new LeaveRescueesCommand(player.Model, _region, House(player), []));
        _town.Settle();
    }

    private void Give(GuildClient player, string id, int amount)
    {
        player.Play.Pipeline.ExecuteCommand(new Gift { Player = new(player.Model), Id = id, Amount = amount });
        _town.Settle();
    }

    private sealed class Gift : ModelCommand
    {
        public ModelRef<PlayerModel> Player = null!;
        public string Id = "";
        public int Amount;

        public override void Execute(ModelCommandContext context)
        {
            Player.Ref.Inventory.RemoveAll(item => item.Id == Id);
            Player.Ref.Inventory.Add(new ItemModel { Id = Id, Amount = Amount });
        }
    }
}
