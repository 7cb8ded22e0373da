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
                new FlatBuffersDeserializer().Deserialize<Ged>(damaged);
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

    private static byte[] WriteBundle(Ged root) => new FlatBuffersSerializer("anna", "forge", 0).Serialize(root);
}
