/*
 * Times one reward draw over content tables that are built in memory. SetUp fills the tables,
 * initialises the Ged once they are in place, and makes the player's inventory from the same item
 * rows. Roll then builds a new GachaGenerator for each call over that shared Ged and player, with
 * the next seed.
 */
namespace Benchmarks.Model;

using Ashmere.Model;
using Ashmere.Model.Content;
using BenchmarkDotNet.Attributes;

/// <summary>One reward rolled over a whole game's cards. Every mission does this, so it must not cost a frame.</summary>
[MemoryDiagnoser]
public class RewardBenchmarks
{
    private const int Items = 400;

    private readonly PlayerModel _player = new() { Level = 20 };
    private readonly Ged _ged = new();
    private int _seed;

    [GlobalSetup]
    public void SetUp()
    {
        // The currency takes index 0, so card i stands at index i + 1. Unlock levels run from 0 to
        // 39, on both sides of the player's level 20.
        _ged.Item =
        [
            new() { Id = "SoftCurrency" },
            .. Enumerable.Range(0, Items).Select(i => new Item
            {
                Id = $"Card{i}",
                Category = ItemCategory.Collectible,
                Rarity = (ItemRarity)(i % 4),
                UnlockLevel = i / 10,
                Tags = i % 2 == 0 ? "weapon rifle card" : "hero melee card",
            }),
        ];
        // Twenty names with sixty levels each make 1,200 rows. Roll asks for Mission19 at level
        // 20, which is the row 19_20; narrower ranges here would take that row away.
        _ged.Gacha =
        [
            .. from name in Enumerable.Range(0, 20)
               from level in Enumerable.Range(1, 60)
               select new Gacha
               {
                   Id = $"{name}_{level}",
                   Name = $"Mission{name}",
                   Level = level,
                   Tags = "card",
                   Amount = 30,
                   Different = 5,
                   GuaranteedRare = 2,
                   WeightCommon = 60, WeightRare = 30, WeightEpic = 9, WeightLegendary = 1,
                   CardWeightCommon = 8, CardWeightRare = 4, CardWeightEpic = 2, CardWeightLegendary = 1,
               },
        ];
        _ged.Upgrade =
        [
            .. from rarity in Enum.GetValues<ItemRarity>()
               from level in Enumerable.Range(1, 30)
               select new Upgrade { Id = $"{rarity}{level}", Rarity = rarity, Level = level, CardGachaToUpgrade = 10 },
        ];
        _ged.Configuration = [new() { Id = "DiminishingReturnsTimePeriod", IntValue = 24 }];
        _ged.Initialize();
        // Even indices are the currency and the odd-numbered cards, so the player owns 201 items:
        // every hero card and no weapon card.
        _player.Inventory = [.. _ged.Item.Where((_, i) => i % 2 == 0).Select(item => new ItemModel { Id = item.Id, Amount = 1 })];
    }

    [Benchmark]
    public GachaModel Roll() =>
        new GachaGenerator(_ged, "Mission19", 20, _player, _seed++, 1, GachaSource.EndMission, 1, 1, 1, 1, null, 0).GetGacha();
}
