namespace Bundler.Tests.Bundles;

using Ashmere.Model.Content;
using Ashmere.Model.Content.Data;
using Google.FlatBuffers;
using Fb = Ashmere.Model.Content.Data.Fb;

public sealed class DamagedBundleTests
{
    [Fact]
    public void Random_damage_ends_in_a_clear_error_or_in_other_data()
    {
        var sound = WriteBundle(new Ged
        {
            Id = "game",
            Weapon = [new Weapon { Id = "w", Item = new Item { Id = "w", Tags = "Pistol" }, Talents = [] }],
            Upgrade = [new Upgrade { Id = "1", Level = 1 }, new Upgrade { Id = "2", Level = 2 }],
        });
        var random = new Random(7);
        var failures = 0;
        for (var i = 0; i < 5_000; i++)
        {
            var damaged = sound.ToArray();
            for (var n = random.Next(1, 4); n > 0; n--)
                damaged[random.Next(damaged.Length)] = (byte)random.Next(256);
            if (i % 10 == 0)
                damaged = damaged[..random.Next(1, damaged.Length)];
            try
            {
                var reader = new FlatBuffersDeserializer();
                _ = i % 2 == 0 ? reader.Deserialize<Ged>(damaged) : reader.WithPayload(damaged, "game").Deserialize<Ged>();
            }
            catch (Exception error) when (error is InvalidDataException or InvalidOperationException or InvalidCastException)
            {
                failures++;
            }
        }
        Assert.InRange(failures, 500, 4_500);
    }

    [Theory]
    [InlineData("System.Text", "StringBuilder")]
    [InlineData("Ashmere.Model.Content", "ShopSection")]
    [InlineData("Ashmere.Model.Content", "IGedRoot")]
    public void A_bundle_can_not_create_other_types_than_rows(string typeNamespace, string typeName)
    {
        var builder = new FlatBufferBuilder(1);
        var user = builder.CreateString("x");
        var rowNamespace = builder.CreateString(typeNamespace);
        var type = Fb.Type.Write(
            builder, builder.CreateString(typeName), builder.CreateVectorOfOffsets([]));
        var root = Fb.Item.Write(builder, type, user, true, default);
        var bundle = Fb.DataBundle.Write(
            builder, 0, user, user, rowNamespace, root, builder.CreateVectorOfOffsets([]));

        Assert.Throws<InvalidDataException>(() => new FlatBuffersDeserializer().Deserialize<Ged>(bundle));
    }

    [Fact]
    public void A_bundle_can_not_fill_the_memory_by_repeating_itself()
    {
        // Each of the many rows has all of the many rows in its list.
        const int Count = 5_000;
        var builder = new FlatBufferBuilder(1);
        var name = builder.CreateString("x");
        var rowNamespace = builder.CreateString(typeof(Ged).Namespace);
        var drop = Fb.Item.Write(
            builder, WriteType("Gacha_DropItem"), builder.CreateString("drop"), true, default);
        var lists = builder.CreateVectorOfOffsets(
            [Fb.ReferenceList.Write(builder, builder.CreateVectorOfOffsets(Enumerable.Repeat(drop, Count).ToArray()))]);
        var gacha = WriteType("Gacha", "DropItem");
        VectorOffset[] values = [default, default, default, default, default, default, lists];
        var rows = Enumerable.Range(0, Count)
            .Select(i => Fb.Item.Write(builder, gacha, builder.CreateString($"{i}"), true, values)).ToArray();
        values[^1] = builder.CreateVectorOfOffsets([Fb.ReferenceList.Write(builder, builder.CreateVectorOfOffsets(rows))]);
        var root = Fb.Item.Write(builder, WriteType("Ged", "Gacha"), name, true, values);
        var bundle = Fb.DataBundle.Write(builder, 0, name, name, rowNamespace, root, builder.CreateVectorOfOffsets([]));

        Assert.Equal(
            "The bundle claims more than it has room for",
            Assert.Throws<InvalidDataException>(() => new FlatBuffersDeserializer().Deserialize<Ged>(bundle)).Message);

        int WriteType(string type, params string[] fields)
        {
            var typeName = builder.CreateString(type);
            return Fb.Type.Write(
                builder, typeName, builder.CreateVectorOfOffsets(Array.ConvertAll(fields, field => builder.CreateString(field).Value)));
        }
    }

    private static byte[] WriteBundle(Ged root) => new FlatBuffersSerializer("anna", "forge", 0).Serialize(root);
}
