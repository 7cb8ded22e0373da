namespace Korvane.Engine.Tests.Files;

using System.Buffers.Binary;

public sealed class AssetArchiveTests
{
    [Theory]
    [InlineData(3, true, true)]
    [InlineData(5, true, false)]
    [InlineData(int.MaxValue, false, false)]
    public void An_archive_gets_no_more_room_than_it_fills(int claimed, bool opens, bool loads)
    {
        var file = AssetArchive.Pack(new Dictionary<string, object> { ["fir"] = new byte[] { 1, 2, 3 } });
        // The length stands 24 bytes into the entry's line in the list at the end.
        var list = file.AsSpan().LastIndexOf("PK\x1\x2"u8);
        Assert.Equal(3, BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(list + 24)));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(list + 24), claimed);

        using var archive = AssetArchive.Open(file);
        Assert.Equal((opens, loads), (archive != null, archive?.Load("fir") is byte[] { Length: 3 }));
    }
}
