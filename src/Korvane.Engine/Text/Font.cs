namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// One weight of a typeface, with fonts to fall back on for the characters that it lacks. All measures are in em and
/// come from the font file's own tables, so text has the same layout with and without a window.
/// </summary>
public sealed class Font
{
    private readonly Lazy<TrueTypeFile> _source;
    private readonly Dictionary<(int Character, bool Large), Glyph> _glyphs = [];

    /// <param name="source">Read at the first use, because some fallbacks are large and seldom needed.</param>
    public Font(string name, Lazy<TrueTypeFile> source)
    {
        Name = name;
        _source = source;
    }

    public string Name { get; }

    /// <summary>Asked in this order, each with its own fallbacks, for characters that this font lacks.</summary>
    public IReadOnlyList<Font> Fallbacks { get; init; } = [];

    /// <summary>Sets letters larger or smaller than the size asks for, to match another typeface.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>Below 1 the letters are narrowed.</summary>
    public float Stretch { get; init; } = 1;

    /// <summary>Moves the edges out by so much of an em, where a typeface has no heavy weight of its own.</summary>
    public float Bolder { get; init; }

    /// <summary>From the baseline up.</summary>
    public float Ascent => File.Ascent * Scale;

    /// <summary>From the baseline down, as a positive length.</summary>
    public float Descent => File.Descent * Scale;

    /// <summary>From baseline to baseline.</summary>
    public float LineHeight => (File.Ascent + File.Descent + File.LineGap) * Scale;

    /// <summary>The height of capital letters: what stands in the middle of a button.</summary>
    public float CapHeight => File.CapHeight * Scale;

    /// <summary>Whether the font draws the character without its fallbacks.</summary>
    public bool HasItself(int character) => File.GlyphOf(character) != 0;

    /// <summary>Whether this font or one of its fallbacks can draw the character.</summary>
    public bool Has(int character) => Holder(character) != null;

    /// <summary>
    /// Writes a whole text in one hand. Where this font lacks its alphabet, as that of Russian, its own digits and signs would
    /// stand out between the letters of the fallback.
    /// </summary>
    public Font For(string text)
    {
        foreach (var character in text)
        {
            if (character > 127 && (char.IsLower(character) || char.IsUpper(character)) && !HasItself(character))
                return Holder(character) ?? this;
        }

        return this;
    }

    /// <summary>How far the pen moves on after the character. Draws nothing, so it is cheap for measuring.</summary>
    public float Advance(int character)
    {
        var font = Holder(character) ?? this;
        return font.File.Advance(font.File.GlyphOf(character)) * font.Scale * font.Stretch;
    }

    /// <summary>To be added between two neighbours; mostly 0 or slightly negative.</summary>
    public float Kerning(int left, int right)
    {
        var font = Holder(left);
        return font == null || font != Holder(right)
            ? 0
            : font.File.Kerning(font.File.GlyphOf(left), font.File.GlyphOf(right)) * font.Scale * font.Stretch;
    }

    /// <summary>
    /// What to draw for a character at a size; a character that no font knows is an empty box. Made at its first use.
    /// </summary>
    public Glyph Glyph(int character, float size)
    {
        var large = size > GlyphAtlas.LargeFrom;
        if (_glyphs.TryGetValue((character, large), out var glyph))
            return glyph;
        var holder = Holder(character);
        glyph = holder == null || holder == this ? Draw(character, large) : holder.Glyph(character, size);
        _glyphs.Add((character, large), glyph);
        return glyph;
    }

    private TrueTypeFile File => _source.Value;

    private Font? Holder(int character)
    {
        if (HasItself(character))
            return this;
        foreach (var fallback in Fallbacks)
        {
            if (fallback.Holder(character) is { } holder)
                return holder;
        }

        return null;
    }

    private Glyph Draw(int character, bool large)
    {
        var index = File.GlyphOf(character);
        return Fonts.Atlas.Add([File.Outline(index)], Matrix3x2.CreateScale(Scale * Stretch, Scale), large, Bolder) with { Advance = Advance(character) };
    }
}
