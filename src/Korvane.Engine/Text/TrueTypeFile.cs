namespace Korvane.Engine;

using System.Buffers.Binary;
using System.Numerics;

/// <summary>Reads characters, measures and outlines from a TrueType font. All lengths are in em, y up.</summary>
public sealed class TrueTypeFile
{
    private const int OnCurve = 1, XShort = 2, YShort = 4, Repeat = 8, XSame = 16, YSame = 32;
    private const int Words = 1, Offsets = 2, OneScale = 8, MoreParts = 32, TwoScales = 64, FullScale = 128;

    private readonly byte[] _data;
    private readonly Dictionary<string, int> _tables = [];
    private readonly Dictionary<int, int> _glyphs = [];
    private readonly float _em;
    private readonly int _measured;
    private readonly bool _longPlaces;
    private readonly KerningTable? _kerning;

    public TrueTypeFile(byte[] data)
    {
        _data = data;
        if (data.Length < 12 || U32(0) is not (0x00010000 or 0x74727565))
            throw new InvalidDataException("This is no TrueType font.");
        for (var i = 0; i < U16(4); i++)
            _tables[System.Text.Encoding.ASCII.GetString(data, 12 + i * 16, 4)] = (int)U32(12 + i * 16 + 8);

        int head = Table("head"), lines = Table("hhea");
        _em = U16(head + 18);
        _longPlaces = U16(head + 50) != 0;
        Ascent = S16(lines + 4) / _em;
        Descent = -S16(lines + 6) / _em;
        LineGap = S16(lines + 8) / _em;
        _measured = U16(lines + 34);
        CapHeight = _tables.TryGetValue("OS/2", out var style) && U16(style) >= 2 ? S16(style + 88) / _em : 0.7f;
        Weight = _tables.ContainsKey("OS/2") ? U16(style + 4) : 400;
        ReadCharacters();
        if (_tables.TryGetValue("GPOS", out var places))
            _kerning = new KerningTable(data, places);
    }

    /// <summary>From 100, hair-thin, to 900.</summary>
    public int Weight { get; }

    public float Ascent { get; }
    public float Descent { get; }
    public float LineGap { get; }
    public float CapHeight { get; }

    /// <summary>The number of the character's glyph, or 0 when the font lacks it.</summary>
    public int GlyphOf(int character) => _glyphs.GetValueOrDefault(character);

    public float Advance(int glyph) => U16(Table("hmtx") + Math.Min(glyph, _measured - 1) * 4) / _em;

    public float Kerning(int left, int right) => _kerning == null ? 0 : _kerning.Between(left, right) / _em;

    public Outline Outline(int glyph)
    {
        var outline = new Outline();
        Read(glyph, outline, depth: 0);
        return outline;
    }

    private void ReadCharacters()
    {
        int table = Table("cmap"), best = 0;
        for (var i = 0; i < U16(table + 2); i++)
        {
            var map = table + (int)U32(table + 4 + i * 8 + 4);
            // Format 12 knows all planes; format 4 is what simple fonts have.
            if (U16(map) == 12 || (U16(map) == 4 && best == 0))
                best = map;
        }

        if (best == 0)
            throw new InvalidDataException("The font has no table of Unicode characters.");
        if (U16(best) == 12)
        {
            for (var i = 0; i < U32(best + 12); i++)
            {
                var group = best + 16 + i * 12;
                uint first = U32(group), last = U32(group + 4), glyph = U32(group + 8);
                for (var character = first; character <= last; character++)
                    _glyphs[(int)character] = (int)(glyph + character - first);
            }

            return;
        }

        int twice = U16(best + 6), ends = best + 14, starts = ends + twice + 2, steps = starts + twice, offsets = steps + twice;
        for (var at = 0; at < twice; at += 2)
        {
            int offset = U16(offsets + at);
            for (int character = U16(starts + at); character <= U16(ends + at) && character != 0xFFFF; character++)
            {
                var glyph = offset == 0 ? character : U16(offsets + at + offset + (character - U16(starts + at)) * 2);
                if (offset == 0 || glyph != 0)
                    glyph = (glyph + U16(steps + at)) & 0xFFFF;
                if (glyph != 0)
                    _glyphs[character] = glyph;
            }
        }
    }

    private void Read(int glyph, Outline outline, int depth)
    {
        int places = Table("loca"), shapes = Table("glyf");
        var start = _longPlaces ? (int)U32(places + glyph * 4) : U16(places + glyph * 2) * 2;
        var end = _longPlaces ? (int)U32(places + glyph * 4 + 4) : U16(places + glyph * 2 + 2) * 2;
        if (end <= start || depth > 8)
            return;
        int contours = S16(shapes + start);
        if (contours >= 0)
            ReadContours(shapes + start + 10, contours, outline);
        else
            ReadParts(shapes + start + 10, outline, depth);
    }

    private void ReadParts(int at, Outline outline, int depth)
    {
        int flags;
        do
        {
            flags = U16(at);
            int glyph = U16(at + 2);
            at += 4;
            var offset = (flags & Words) != 0 ? new Vector2(S16(at), S16(at + 2)) : new Vector2((sbyte)_data[at], (sbyte)_data[at + 1]);
            at += (flags & Words) != 0 ? 4 : 2;
            if ((flags & Offsets) == 0)
                offset = Vector2.Zero;

            var placement = Matrix3x2.Identity;
            if ((flags & OneScale) != 0)
            {
                placement.M11 = placement.M22 = Fraction(at);
                at += 2;
            }
            else if ((flags & TwoScales) != 0)
            {
                placement.M11 = Fraction(at);
                placement.M22 = Fraction(at + 2);
                at += 4;
            }
            else if ((flags & FullScale) != 0)
            {
                placement = new Matrix3x2(Fraction(at), Fraction(at + 2), Fraction(at + 4), Fraction(at + 6), 0, 0);
                at += 8;
            }

            placement.Translation = offset / _em;
            var part = new Outline();
            Read(glyph, part, depth + 1);
            outline.Add(part, placement);
        }
        while ((flags & MoreParts) != 0);

        float Fraction(int place) => S16(place) / 16384f;
    }

    private void ReadContours(int at, int contours, Outline outline)
    {
        if (contours == 0)
            return;
        int ends = at, count = U16(ends + (contours - 1) * 2) + 1;
        at += contours * 2;
        at += 2 + U16(at);

        var flags = new byte[count];
        for (var i = 0; i < count; i++)
        {
            var flag = flags[i] = _data[at++];
            if ((flag & Repeat) == 0)
                continue;
            for (int times = _data[at++]; times > 0 && i + 1 < count; times--)
                flags[++i] = flag;
        }

        var points = new Vector2[count];
        var place = 0;
        for (var i = 0; i < count; i++)
            points[i].X = (place += Step(flags[i], XShort, XSame)) / _em;
        place = 0;
        for (var i = 0; i < count; i++)
            points[i].Y = (place += Step(flags[i], YShort, YSame)) / _em;

        for (int contour = 0, first = 0; contour < contours; contour++)
        {
            int last = U16(ends + contour * 2);
            if (last > first)
                Trace(points.AsSpan(first, last + 1 - first), flags.AsSpan(first, last + 1 - first), outline);
            first = last + 1;
        }

        int Step(byte flag, int isShort, int same)
        {
            if ((flag & isShort) != 0)
                return (flag & same) != 0 ? _data[at++] : -_data[at++];
            if ((flag & same) != 0)
                return 0;
            at += 2;
            return S16(at - 2);
        }
    }

    /// <summary>Between two control points lies an unwritten point of the curve, halfway.</summary>
    private static void Trace(ReadOnlySpan<Vector2> points, ReadOnlySpan<byte> flags, Outline outline)
    {
        int count = points.Length, start = 0;
        while (start < count && (flags[start] & OnCurve) == 0)
            start++;
        var begin = start < count ? points[start] : (points[0] + points[count - 1]) / 2;
        if (start == count)
            start = count - 1;
        outline.MoveTo(begin);
        Vector2? control = null;
        for (var i = 1; i <= count; i++)
        {
            var at = (start + i) % count;
            var point = points[at];
            if ((flags[at] & OnCurve) != 0)
            {
                if (control is { } bend)
                    outline.QuadTo(bend, point);
                else
                    outline.LineTo(point);
                control = null;
                continue;
            }

            if (control is { } before)
                outline.QuadTo(before, (before + point) / 2);
            control = point;
        }

        if (control is { } final)
            outline.QuadTo(final, begin);
    }

    private int Table(string name) => _tables.TryGetValue(name, out var at) ? at : throw new InvalidDataException($"The font has no '{name}' table.");

    private ushort U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(_data.AsSpan(at));
    private short S16(int at) => BinaryPrimitives.ReadInt16BigEndian(_data.AsSpan(at));
    private uint U32(int at) => BinaryPrimitives.ReadUInt32BigEndian(_data.AsSpan(at));
}
