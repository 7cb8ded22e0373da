namespace Ashmere.Client.Tests.Services;

using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;

public sealed class InventoryLookupTests
{
    private readonly Ged _ged = new()
    {
        Item =
        [
            new() { Id = "Sereth", Type = ItemType.Hero, Rarity = ItemRarity.Epic },
            new() { Id = "Maren", Type = ItemType.Hero },
            new() { Id = "Axe", Type = ItemType.Weapon, Rarity = ItemRarity.Rare },
            new() { Id = "Candle", Type = ItemType.EventToken },
        ],
        GuildReward = [new() { Id = "Candle" }],
        TournamentLookup = new(null, null, null, null),
    };

    private readonly PlayerModel _player = new() { Inventory = [new() { Id = "Sereth", Amount = 1 }, new() { Id = "Axe", Amount = -3 }, new() { Id = "Candle" }] };
    private readonly InventoryLookup _lookup;

    public InventoryLookupTests()
    {
        _ged.Initialize();
        Ged.Instance = _ged;
        _lookup = new InventoryLookup(_player);
    }

    [Fact]
    public void A_list_is_made_anew_when_an_item_of_its_kind_came()
    {
        Assert.Equal(["Sereth"], Filter(ItemType.Hero));
        Assert.Equal(["Axe"], Filter(ItemRarity.Rare));
        _player.Inventory.Add(new ItemModel { Id = "Maren", Amount = 1 });
        Assert.Equal(["Sereth"], Filter(ItemType.Hero));
        _lookup.UpdateFiltersForItem(_ged.Get<Item>("Maren"));
        Assert.Equal(["Sereth", "Maren"], Filter(ItemType.Hero));
        Assert.Equal(["Sereth", "Axe"], Filter(ItemType.Hero, ItemType.Weapon, ItemRarity.Epic, ItemRarity.Rare));
    }

    [Fact]
    public void The_guilds_gifts_count_while_there_are_any()
    {
        var changes = 0;
        _lookup.OnGuildRewardItemsChanged += () => changes++;
        Assert.Empty(_lookup.ConsumableGuildRewardItems);
        _lookup.GetItem("Candle")!.AddAmount(2);
        Assert.Equal((1, 2, 0, 0), (changes, _lookup.ConsumableGuildRewardItems.Single().Amount, _lookup.GetItemAmount("Axe"), _lookup.RallyFlagAmount));
    }

    [Fact]
    public void What_no_list_can_be_made_of_is_refused()
    {
        Assert.Throws<InvalidOperationException>(() => InventoryLookup.CreateFilterKey([null]));
        Assert.Throws<NotImplementedException>(() => InventoryLookup.CreateFilterKey("Hero"));
        Assert.Throws<NotImplementedException>(() => InventoryLookup.CreateFilterKey((ItemType)32));
        Assert.Throws<NotSupportedException>(() => InventoryLookup.CreateFilterKey((ItemType)20));
        Assert.Equal(InventoryLookup.CreateFilterKey(ItemType.Hero, ItemType.Food), InventoryLookup.CreateFilterKey(ItemType.Food, ItemType.Hero));
    }

    private IEnumerable<string> Filter(params object[] parameters) => _lookup.FilterItemsWith(_player, _ged, parameters).Select(item => item.Id);
}
