namespace Bundler.Tests.Bundles;

using Ashmere.Model.Content;
using Ashmere.Model.Content.Data;

public sealed class RoundTripTests
{
    [Fact]
    public void Every_kind_of_member_survives()
    {
        var ammo = new Item { Id = "Ammo", Type = ItemType.None, Rarity = (ItemRarity)9, Lifespan = 1L << 40 };
        var gacha = new Gacha
        {
            Id = "g1",
            Active = true,
            Name = "Stäsh",
            Level = -3,
            GachaAdValue = 1.5,
            Loot = [],
            DropItem =
            [
                new Gacha_DropItem { Id = "g1.1", Item = ammo, Amount = 7 },
                new Gacha_DropItem { Id = "g1.2", Item = ammo },
            ],
        };
        var product = new ShopProduct { Id = "p", IapId = Guid.Parse("0fa85f64-5717-4562-b3fc-2c963f66afa6") };
        var bytes = new FlatBuffersSerializer("anna", "forge", 1234)
            .Serialize(new Ged { Id = "main", Gacha = [gacha], Item = [ammo], ShopProduct = [product] });

        var read = new FlatBuffersDeserializer().Deserialize<Ged>(bytes);
        read.Initialize();

        Assert.Equal(("main", "anna", "forge", 1234), (read.Id, read.CreatedByUserName, read.CreatedByMachineName, read.TimestampUtc));
        Assert.Equivalent(new Gacha
        {
            Id = "g1",
            Active = true,
            Name = "Stäsh",
            Level = -3,
            GachaAdValue = 1.5,
            DiminishGroup = "",
            Tags = "",
            ChestObject = "",
            DisplayName = "",
            BackgroundName = "",
            ChestCustomizationId = "",
            Loot = [],
            DropItem = read.Gacha![0].DropItem,
        }, read.Gacha[0], strict: true);
        Assert.Equal([7, 0], read.Gacha[0].DropItem.Select(drop => drop.Amount));
        Assert.All(read.Gacha[0].DropItem, drop => Assert.Same(read.Item![0], drop.Item));
        Assert.Equal((ItemType.None, (ItemRarity)9, 1L << 40), (read.Item![0].Type, read.Item[0].Rarity, read.Item[0].Lifespan));
        Assert.Equal(product.IapId, read.Get<ShopProduct>("p").IapId);
    }
}
