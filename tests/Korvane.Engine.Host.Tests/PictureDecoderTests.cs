namespace Korvane.Engine.Host.Tests;

public sealed class PictureDecoderTests
{
    [Fact]
    public void Reads_what_the_game_writes_and_refuses_the_rest()
    {
        var picture = new Picture(3, 2, [.. Enumerable.Range(0, 24).Select(i => (byte)(i * 10))]);
        var file = Png.Encode(picture);
        Assert.Equal(picture.Pixels, PictureDecoder.Decode(file)!.Pixels);

        Assert.Null(PictureDecoder.Decode(file[..20]));
        Assert.Null(PictureDecoder.Decode("GIF89a"u8.ToArray()));
        Assert.Null(PictureDecoder.Decode([]));
    }

    [Fact]
    public void A_picture_that_claims_to_be_gigantic_is_refused_before_it_takes_memory()
    {
        var png = Png.Encode(new Picture(3, 2));
        Assert.NotNull(PictureDecoder.Decode(png));
        png.AsSpan(16, 8).Fill(0x7F);
        Assert.Null(PictureDecoder.Decode(png));

        // Eight grey pixels by eight.
        byte[] table = [1, .. new byte[16]];
        byte[] size = [0, 8, 0, 8];
        byte[] Jpeg() =>
        [
            0xFF, 0xD8,
            0xFF, 0xDB, 0, 67, 0, .. Enumerable.Repeat((byte)1, 64),
            0xFF, 0xC0, 0, 11, 8, .. size, 1, 1, 0x11, 0,
            0xFF, 0xC4, 0, 20, 0, .. table, 0xFF, 0xC4, 0, 20, 0x10, .. table,
            0xFF, 0xDA, 0, 8, 1, 1, 0, 0, 63, 0, 0x3F, 0xFF, 0xD9,
        ];
        Assert.Equal(8, PictureDecoder.Decode(Jpeg())!.Width);
        size.AsSpan().Fill(0xFF);
        Assert.Null(PictureDecoder.Decode(Jpeg()));
    }
}
