/*
 * Looks up the kerning of two glyphs in the bytes of a font's GPOS table. The constructor walks
 * once from the features tagged kern through their lookups and keeps the offsets of the pair
 * lists. Between asks Find for each list in turn and remembers the answer. The byte array is kept
 * and read at each new pair, so it must not change afterwards.
 */
namespace Korvane.Engine;

using System.Buffers.Binary;
using System.Numerics;

/// <summary>Reads from a font how much closer some neighbours stand: the pair lists of its positioning table.</summary>
internal sealed class KerningTable
{
    private const int Pairs = 2, Extension = 9, Advance = 4;
    private readonly byte[] _data;
    private readonly List<int> _lists = [];
    private readonly Dictionary<(int Left, int Right), int> _known = [];

    public KerningTable(byte[] data, int table)
    {
        _data = data;
        int features = table + U16(table + 6), lookups = table + U16(table + 8);
        // Several features may name the same lookup; the set keeps it once, and in ascending
        // number, the order in which lookups apply.
        var kerning = new SortedSet<int>();
        for (var i = 0; i < U16(features); i++)
        {
            var entry = features + 2 + i * 6;
            if (!data.AsSpan(entry, 4).SequenceEqual("kern"u8))
                continue;
            var feature = features + U16(entry + 4);
            for (var j = 0; j < U16(feature + 2); j++)
                kerning.Add(U16(feature + 4 + j * 2));
        }

        foreach (var number in kerning)
        {
            var lookup = lookups + U16(lookups + 2 + number * 2);
            for (var i = 0; i < U16(lookup + 4); i++)
            {
                int list = lookup + U16(lookup + 6 + i * 2), kind = U16(lookup);
                // An extension only points to a list too far off for 16 bits: its 32-bit offset
                // counts from the extension itself.
                if (kind == Extension)
                    (kind, list) = (U16(list + 2), list + (int)BinaryPrimitives.ReadUInt32BigEndian(data.AsSpan(list + 4)));
                if (kind == Pairs)
                    _lists.Add(list);
            }
        }
    }

    /// <summary>In the font's own units.</summary>
    public int Between(int left, int right)
    {
        if (_known.TryGetValue((left, right), out var value))
            return value;
        // The first list with an answer wins, even if that is 0. Without one, value stays 0 and is
        // remembered too, which spares a second search.
        foreach (var list in _lists)
        {
            if (Find(list, left, right) is not { } found)
                continue;
            value = found;
            break;
        }

        _known.Add((left, right), value);
        return value;
    }

    /// <summary>None when the list doesn't know the left glyph, or this pair; the next list may.</summary>
    private int? Find(int list, int left, int right)
    {
        var place = PlaceIn(list + U16(list + 2), left);
        int format = U16(list + 4), second = U16(list + 6);
        if (place < 0 || (format & Advance) == 0)
            return null;
        // Each set bit means one 16-bit value, lower bits first: format 5 with second 0 gives
        // width 4 and advance 2.
        var width = 2 * (BitOperations.PopCount((uint)format) + BitOperations.PopCount((uint)second));
        var advance = 2 * BitOperations.PopCount((uint)(format & (Advance - 1)));
        if (U16(list) == 2)
        {
            // A grid of classes answers for every right glyph once the left one is covered, so
            // later lists are not asked.
            int row = ClassOf(list + U16(list + 8), left), column = ClassOf(list + U16(list + 10), right);
            return S16(list + 16 + (row * U16(list + 14) + column) * width + advance);
        }

        var pairs = list + U16(list + 10 + place * 2);
        // Each record opens with the right glyph's number: hence 2 more than the width, skipped
        // again below.
        var found = Search(pairs + 2, U16(pairs), width + 2, right);
        return found < 0 ? null : S16(found + 2 + advance);
    }

    /// <summary>The glyph's place in a coverage list, or below 0.</summary>
    private int PlaceIn(int coverage, int glyph)
    {
        var count = U16(coverage + 2);
        if (U16(coverage) == 1)
            return Search(coverage + 4, count, 2, glyph) is >= 0 and var at ? (at - coverage - 4) / 2 : -1;
        // A range stores its first glyph's place: if 10 to 14 start at 3, glyph 12 has place 5.
        var range = SearchRange(coverage + 4, count, glyph);
        return range < 0 ? -1 : U16(range + 4) + glyph - U16(range);
    }

    /// <summary>
    /// Unlisted glyphs belong to class 0, which has its own row and column.
    /// </summary>
    private int ClassOf(int classes, int glyph)
    {
        if (U16(classes) == 1)
        {
            var index = glyph - U16(classes + 2);
            return index >= 0 && index < U16(classes + 4) ? U16(classes + 6 + index * 2) : 0;
        }

        var range = SearchRange(classes + 4, U16(classes + 2), glyph);
        return range < 0 ? 0 : U16(range + 4);
    }

    /// <summary>
    /// Gives the record's byte offset, not its index. Records must ascend by the glyph they begin
    /// with.
    /// </summary>
    private int Search(int first, int count, int stride, int glyph)
    {
        for (int low = 0, high = count - 1; low <= high;)
        {
            int middle = (low + high) / 2, found = U16(first + middle * stride);
            if (found == glyph)
                return first + middle * stride;
            if (found < glyph)
                low = middle + 1;
            else
                high = middle - 1;
        }

        return -1;
    }

    /// <summary>
    /// Ranges are 6 bytes, first and last glyph inclusive, and must ascend without overlap.
    /// </summary>
    private int SearchRange(int first, int count, int glyph)
    {
        for (int low = 0, high = count - 1; low <= high;)
        {
            int middle = (low + high) / 2, at = first + middle * 6;
            if (glyph < U16(at))
                high = middle - 1;
            else if (glyph > U16(at + 2))
                low = middle + 1;
            else
                return at;
        }

        return -1;
    }

    private int U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(_data.AsSpan(at));
    private int S16(int at) => BinaryPrimitives.ReadInt16BigEndian(_data.AsSpan(at));
}
