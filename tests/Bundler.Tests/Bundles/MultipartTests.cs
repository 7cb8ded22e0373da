namespace Bundler.Tests.Bundles;

using Ashmere.Model.Content;
using Ashmere.Model.Content.Data;

public sealed class MultipartTests
{
    [Fact]
    public void Later_parts_extend_the_tables_and_share_the_rows_of_earlier_ones()
    {
        var ammo = new Item { Id = "Ammo", Tags = "first" };
        var main = Write(new Ged { Id = "main", Item = [ammo] }, ("ContentType", "Main"));
        var shop = Write(
            new Ged
            {
                Id = "shop",
                Item = [new Item { Id = "Ammo", Tags = "second" }, new Item { Id = "Coin" }],
                LootList = [new LootList { Id = "l", ResultItem = ammo }],
            },
            ("ReferredContentType", "Main"));

        var reader = new FlatBuffersDeserializer().WithPayload(main, "MainPart").WithPayload(shop, "ShopPart");
        var root = reader.Deserialize<Ged>();

        Assert.Equal("main", root.Id);
        Assert.Equal(["Ammo", "Ammo", "Coin"], root.Item!.Select(item => item.Id));
        Assert.Same(root.Item![0], root.Item[1]);
        Assert.Equal("first", root.Item[0].Tags);
        Assert.Same(root.Item[0], root.LootList![0].ResultItem);
        Assert.Equal([("MainPart", "Main", null), ("ShopPart", null, "Main")], reader.DeserializationInfos
            .Select(info => (info.GameDataId, info.ContentType, info.ReferredContentType)));
    }

    [Fact]
    public void Parts_come_after_those_that_they_refer_to_and_share_their_namespace()
    {
        var part = Write(new Ged { Id = "a" }, ("ReferredContentType", "Main"));
        var reader = new FlatBuffersDeserializer();
        Assert.Equal(
            "Payload part refers to Main, which must be loaded before adding this payload",
            Assert.Throws<InvalidOperationException>(() => reader.WithPayload(part, "part")).Message);
        reader.IgnoreReferences = true;
        reader.WithPayload(part, "part");

        var texts = new FlatBuffersSerializer("", "", 0).Serialize(new ForeignRoot());
        Assert.StartsWith(
            "Added payload namespace (Bundler.Tests.Bundles) must equal",
            Assert.Throws<InvalidOperationException>(() => reader.WithPayload(texts, "texts")).Message);
        Assert.Single(reader.DeserializationInfos);
        Assert.StartsWith(
            "No payloads provided.",
            Assert.Throws<InvalidOperationException>(() => new FlatBuffersDeserializer().Deserialize<Ged>()).Message);
    }

    [Theory]
    [InlineData(19, true)]
    [InlineData(20, false)]
    public void Rows_nest_twenty_levels_deep(int gachas, bool isReadable)
    {
        var last = new Gacha { Id = "0" };
        for (var i = 1; i < gachas; i++)
            last = new Gacha { Id = $"{i}", DiminshingReturnsSubstitute = last };
        var bundle = Write(new Ged { Id = "game", Gacha = [last] });

        var error = Record.Exception(() => new FlatBuffersDeserializer().Deserialize<Ged>(bundle));
        Assert.Equal(isReadable ? null : "Item Gacha 0 is too deeply nested - 20 levels of nesting are allowed", error?.Message);
    }

    [Fact]
    public void A_row_that_refers_back_to_itself_can_not_be_written()
    {
        var gacha = new Gacha { Id = "loop" };
        gacha.DiminshingReturnsSubstitute = new Gacha { Id = "other", DiminshingReturnsSubstitute = gacha };
        var error = Assert.Throws<InvalidOperationException>(() => Write(new Ged { Id = "game", Gacha = [gacha] }));
        Assert.Equal("Gacha loop refers back to itself", error.Message);
    }

    private static byte[] Write(Ged root, params (string Key, string Value)[] metadata)
    {
        var serializer = new FlatBuffersSerializer("anna", "forge", 0);
        foreach (var (key, value) in metadata)
            serializer.WithMetadata(key, value);
        return serializer.Serialize(root);
    }

    private sealed class ForeignRoot : IGedRoot
    {
        public string Id { get; set; } = "";

        public bool Active { get; set; }

        public string CreatedByUserName { get; set; } = "";

        public string CreatedByMachineName { get; set; } = "";

        public long TimestampUtc { get; set; }
    }
}
