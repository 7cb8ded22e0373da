namespace Korvane.Engine;

/// <summary>The common 32-bit checksum, as PNG files and bundles carry it.</summary>
public static class Crc32
{
    private static readonly uint[] s_table = [.. Enumerable.Range(0, 256).Select(MakeEntry)];

    /// <param name="before">The sum of what came before, to go on with.</param>
    public static uint Of(ReadOnlySpan<byte> data, uint before = 0)
    {
        var sum = ~before;
        foreach (var part in data)
            sum = s_table[(sum ^ part) & 255] ^ (sum >> 8);
        return ~sum;
    }

    private static uint MakeEntry(int value)
    {
        var sum = (uint)value;
        for (var bit = 0; bit < 8; bit++)
            sum = (sum & 1) != 0 ? (sum >> 1) ^ 0xEDB88320 : sum >> 1;
        return sum;
    }
}
