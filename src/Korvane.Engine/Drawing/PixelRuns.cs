namespace Korvane.Engine;

/// <summary>Packs pictures of few colours, such as those of flat faces before nothing: fast, and without any loss.</summary>
internal static class PixelRuns
{
    /// <summary>Shorter runs are cheaper to copy as they are.</summary>
    private const int Shortest = 4;

    /// <summary>
    /// Blocks, each behind a number: twice its length, and 1 more if one pixel stands for all of them.
    /// </summary>
    public static uint[] Pack(ReadOnlySpan<uint> pixels)
    {
        // Measured first: an array with room for the worst would soon call for a full collection.
        var packed = new uint[Pack(pixels, default)];
        Pack(pixels, packed);
        return packed;
    }

    /// <summary>Only measures if there is nothing to fill.</summary>
    private static int Pack(ReadOnlySpan<uint> pixels, Span<uint> packed)
    {
        var length = 0;
        for (int start = 0, at = 0; start < pixels.Length;)
        {
            var same = at == pixels.Length ? 0 : pixels[at..].IndexOfAnyExcept(pixels[at]);
            same = same < 0 ? pixels.Length - at : same;
            if (at < pixels.Length && same < Shortest)
            {
                at += same;
                continue;
            }

            if (at > start)
            {
                if (packed.Length > 0)
                {
                    packed[length] = (uint)(at - start) * 2;
                    pixels[start..at].CopyTo(packed[(length + 1)..]);
                }

                length += 1 + at - start;
            }

            if (same > 0)
            {
                if (packed.Length > 0)
                    (packed[length], packed[length + 1]) = ((uint)same * 2 + 1, pixels[at]);
                length += 2;
            }

            start = at += same;
        }

        return length;
    }

    public static void Unpack(ReadOnlySpan<uint> packed, Span<uint> into)
    {
        while (packed.Length > 0)
        {
            int length = (int)(packed[0] / 2), taken = packed[0] % 2 == 1 ? 1 : length;
            if (taken == length)
                packed.Slice(1, taken).CopyTo(into);
            else
                into[..length].Fill(packed[1]);
            packed = packed[(1 + taken)..];
            into = into[length..];
        }
    }
}
