namespace Ashmere.Client.Tests.Services;

using Ashmere.Client.Services;
using Ashmere.Model.Content;
using Google.FlatBuffers;
using Fb = Ashmere.Model.Content.Data.Fb;

public sealed class GedContainerTests
{
    [Fact]
    public void The_data_is_read_once_from_the_package()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var file = Path.Combine(folder, "BinaryMultipartGameDataMain");
        File.WriteAllBytes(file, WriteEmptyBundle());
        new World().Use<Folders>().Packaged = folder;

        var ged = GedContainer.Ged;
        Directory.Delete(folder, recursive: true);

        Assert.Equal(("game", "anna"), (ged.Id, ged.CreatedByUserName));
        Assert.Null(ged.Find<Item>("Ammo"));
        Assert.Same(ged, GedContainer.Ged);
        GedContainer.Reset();
        Assert.Throws<DirectoryNotFoundException>(() => GedContainer.Ged);
    }

    private static byte[] WriteEmptyBundle()
    {
        var builder = new FlatBufferBuilder(1);
        VectorOffset Nothing()
        {
            builder.StartVector(4, 0, 4);
            return builder.EndVector();
        }
        var type = Fb.Type.Write(builder, builder.CreateString(nameof(Ged)), Nothing());
        var root = Fb.Item.Write(builder, type, builder.CreateString("game"), true, default);
        return Fb.DataBundle.Write(
            builder, 0, builder.CreateString("anna"), builder.CreateString("forge"),
            builder.CreateString(typeof(Ged).Namespace), root, Nothing());
    }
}
