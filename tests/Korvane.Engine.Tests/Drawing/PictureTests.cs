namespace Korvane.Engine.Tests.Drawing;

using System.Runtime.InteropServices;

public sealed class PictureTests
{
    [Theory]
    [InlineData("aaaaaaaaaaaaaaaa")]
    [InlineData("abcdefghijklmnop")]
    [InlineData("aaaaabcdeeeeeeea")]
    [InlineData("abbcccddddeeeeef")]
    [InlineData("abcdddaaaaaaaaaa")]
    public void A_settled_picture_shows_what_the_camera_drew(string drawn)
    {
        var pixels = drawn.Select(letter => letter * 0x01020304u).ToArray();
        var picture = Picture.ForCamera(4, 4);
        picture.Take(pixels);
        picture.Settle();

        var copy = new uint[16];
        picture.CopyTo(copy);
        Assert.Equal(pixels, copy);
        Assert.Equal(pixels, MemoryMarshal.Cast<byte, uint>(picture.Pixels.AsSpan()));
    }
}
