namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;

public sealed class GachaGeneratorTests
{
    private readonly TestGame _game;
    private readonly Gacha _chest = new()
    {
        Id = "Chest",
        Name = "Chest",
        Level = 1,
        Tags = "card",
        Amount = 5,
        Different = 2,
        GuaranteedRare = 1,
        WeightCommon = 1,
        WeightRare = 1,
        CardWeightCommon = 1,
        CardWeightRare = 1,
    };

    public GachaGeneratorTests() => _game = TestGame.Start(ged => ged.Gacha!.Add(_chest));

    private PlayerModel Player => _game.Player;

    [Fact]
    public void The_seed_decides_what_a_reward_holds()
    {
        var rewards = Enumerable.Range(0, 100).Select(seed => Roll(seed)).ToList();
        foreach (var (seed, reward) in rewards.Index())
        {
            Assert.Equal(5, reward.Items.Sum(item => item.Amount));
            Assert.Equal(2, reward.Items.Select(item => item.Id).Distinct().Count());
            Assert.Contains(reward.Items, item => _game.Ged.Get<Item>(item.Id).Rarity == ItemRarity.Rare);
            Assert.Equal(Describe(reward), Describe(Roll(seed)));
        }
        Assert.True(rewards.Select(Describe).Distinct().Count() > 50);
    }

    /// <summary>Whoever changes a draw changes the rewards that backend and players agree on.</summary>
    [Theory]
    [InlineData(12, "PerkRoam 4, Weapon1 2, TolvarsBike 1, XP 20, SoftCurrency 100, MedPack 1")]
    [InlineData(15, "Weapon8 4, Hero5 2, FarhavenMap 1, XP 20, SoftCurrency 100, MedPack 1")]
    [InlineData(29, "Weapon5 2, Weapon1 4, LevelUpWeaponToken 5, XP 20, SoftCurrency 100, MedPack 1")]
    public void The_draws_keep_their_order(int seed, string items) => Assert.Equal(items, Describe(Roll(seed, "Mission")));

    [Fact]
    public void Guaranteed_cards_of_few_kinds_share_the_amount()
    {
        (_chest.Different, _chest.GuaranteedRare, _chest.WeightCommon, _chest.Tags) = (3, 5, 0, "few");
        foreach (var id in new[] { "Weapon1", "Hero5" })
            _game.Ged.Get<Item>(id).Tags = "few card";
        var reward = Roll(1);
        Assert.Equal(["Hero5", "Weapon1"], reward.Items.Select(item => item.Id).Order());
        Assert.Equal(5, reward.Items.Sum(item => item.Amount));
    }

    [Theory]
    [InlineData(0, 90, 0)] // A card needs 2 + 4 + … + 18 = 90 copies in all.
    [InlineData(87, 3, 2)]
    [InlineData(95, 0, 5)] // More than needed pays for what was drawn, and for no more than that.
    public void Cards_that_nobody_needs_are_paid_for(int held, int needed, int paidFor)
    {
        (_chest.Different, _chest.GuaranteedRare, _chest.Tags) = (1, 5, "one");
        _game.Ged.Get<Item>("Weapon9").Tags = "one";
        _game.Give("Weapon9", held);

        var reward = Roll(1);

        Assert.Equal(Math.Min(needed, 5), reward.GetItem("Weapon9")?.Amount ?? 0);
        Assert.Equal(paidFor * 10, reward.GetItem("SoftCurrency")?.Amount ?? 0);
        Assert.Equal(paidFor > 0, reward.GetMaxedOutItemIds().Contains("Weapon9"));
    }

    [Fact]
    public void A_reward_that_was_given_too_often_makes_way_for_a_lesser_one()
    {
        (_chest.DiminishGroup, _chest.GachaCollectCount) = ("Chests", 2);
        Assert.Equal(["Chest", "Chest", "Chest"], Enumerable.Range(0, 3).Select(seed => Roll(seed).ID));

        _chest.DiminshingReturnsSubstitute = _game.Ged.Gacha!.Find(row => row.Name == "Link");
        var before = Player.DiminishingReturns.CollectedGachas["Chests"];
        Assert.Equal("Link", CreateGenerator("Chest", 1).GetGachaNoCombineGuaranteedItemsSimulated().ID);
        Assert.Equal(before, Player.DiminishingReturns.CollectedGachas["Chests"]);
        Assert.Equal("Link", Roll(1).ID);

        _game.Time += TestData.DayMs;
        Assert.Equal("Chest", Roll(1).ID);
    }

    [Fact]
    public void A_preview_keeps_the_fixed_items_apart()
    {
        _chest.DropItem = [new() { Item = _game.Ged.Get<Item>("Weapon1"), Amount = 1 }];
        (_chest.Different, _chest.GuaranteedRare, _chest.Tags) = (1, 5, "one");
        _game.Ged.Get<Item>("Weapon1").Tags = "one";

        var preview = CreateGenerator("Chest", 1).GetGachaNoCombineGuaranteedItemsSimulated();

        Assert.Equal([(5, false), (1, true)], preview.Items.Zip(preview.ItemsMetadata, (item, data) => (item.Amount, data.IsDropItem)));
        Assert.Equal(6, Roll(1).Items.Single().Amount);
    }

    [Fact]
    public void What_cannot_be_rolled_is_empty_and_told()
    {
        var generator = CreateGenerator("NoSuchChest", 1);
        Assert.True(generator.GetGacha().IsEmpty());
        Assert.Contains(_game.Platform.Calls, call => call.Contains("Exception while generating gacha (name NoSuchChest, level 1"));
        Assert.Equal(
            "GachaGenerator instances are single-use only. Create a new instance.",
            Assert.Throws<InvalidOperationException>(generator.GetGacha).Message);
    }

    [Fact]
    public void Rarities_have_their_chance()
    {
        (_chest.Different, _chest.WeightCommon, _chest.WeightRare, _chest.WeightEpic) = (3, 60, 30, 10);
        var chances = CreateGenerator("Chest", 1).GetRarityProbabilities();
        Assert.Equal((1, 0), (chances[ItemRarity.Rare], chances[ItemRarity.Legendary]));
        Assert.Equal(1 - 0.4 * 0.4, chances[ItemRarity.Common], 10);
    }

    private static string Describe(GachaModel reward) => string.Join(", ", reward.Items.Select(item => $"{item.Id} {item.Amount}"));

    private GachaModel Roll(int seed, string name = "Chest") => CreateGenerator(name, seed).GetGacha();

    private GachaGenerator CreateGenerator(string name, int seed)
    {
        GachaGenerator generator = null!;
        _game.Run(context => generator = context.CreateGachaGenerator(Player, name, 1, seed, GachaSource.EndMission));
        return generator;
    }
}
