namespace Korvane.Engine.Host.Tests;

public sealed class PictureDecoderTests
{
    [Fact]
    public void Reads_what_the_game_writes_and_refuses_the_rest()
    {
        var picture = new Picture(3, 2, [.. Enumerable.Range(0, 24).Select(i => (byte)(i * 10))]);
        byte[] file = Png.Encode(picture);
        Assert.Equal(picture.Pixels, PictureDecoder.Decode(file)!.Pixels);

        Assert.Null(PictureDecoder.Decode(file[..20]));
        Assert.Null(PictureDecoder.Decode("GIF89a"u8.ToArray()));
        Assert.Null(PictureDecoder.Decode([]));
    }
}
