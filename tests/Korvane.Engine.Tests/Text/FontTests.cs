namespace Korvane.Engine.Tests.Text;

public sealed class FontTests
{
    [Fact]
    public void Measures_come_from_the_font_itself()
    {
        var font = Fonts.Text();
        // Inter's own tables say so.
        Assert.Equal(0.969f, font.Ascent, 3);
        Assert.Equal(0.241f, font.Descent, 3);
        Assert.True(font.Advance('i') < font.Advance('n') && font.Advance('n') < font.Advance('W'));
        Assert.True(font.Kerning('A', 'V') < -0.05f, "A and V must move together.");
        Assert.Equal(0, font.Kerning('n', 'n'));
    }

    [Fact]
    public void Another_font_steps_in_for_missing_characters()
    {
        var title = Fonts.Title(700);
        Assert.SkipUnless(title.Name.StartsWith("Barlow"), "The lettering of titles is not installed.");
        // It has no Cyrillic letters.
        var reserve = title.Fallbacks[0];
        Assert.Equal(reserve.Advance('Ж'), title.Advance('Ж'));
        Assert.Equal(reserve.Glyph('Ж', 30), title.Glyph('Ж', 30));
        Assert.NotEqual(reserve.Advance('W'), title.Advance('W'));
        Assert.Equal(0, title.Kerning('A', 'Ж'));
        // Digits and signs look like the letters beside them.
        Assert.Same(reserve, title.For("Уровень 3?"));
        Assert.Same(title, title.For("Hütte 3"));
        Assert.Same(title, title.For("第3章"));
    }

    [Fact]
    public void An_unknown_character_shows_as_a_box_and_a_space_as_nothing()
    {
        const int Unknown = 0x10FFFD;
        Assert.False(Fonts.Text().Has(Unknown));
        Assert.NotNull(Fonts.Text().Glyph(Unknown, 30).Picture);
        Assert.Null(Fonts.Text().Glyph(' ', 30).Picture);
        Assert.True(Fonts.Text().Advance(' ') > 0.1f);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(150)]
    public void A_glyph_is_solid_inside_and_empty_outside(float size)
    {
        var glyph = Fonts.Text().Glyph('I', size);
        Vector2 middle = new(glyph.Advance / 2, Fonts.Text().CapHeight / 2);
        Assert.True(Read(glyph, middle) > 128);
        Assert.True(Read(glyph, middle + new Vector2(glyph.Advance * 0.4f, 0)) < 128);
        Assert.True(Read(glyph, new Vector2(middle.X, -0.05f)) < 128, "The letter stands on its line.");
    }

    /// <summary>The distance field at a point seen from the pen: 128 is the edge.</summary>
    internal static int Read(Glyph glyph, Vector2 at)
    {
        Fonts.Atlas.DrawAwaited();
        var share = (at - glyph.Offset) / glyph.Size;
        var picture = glyph.Picture!;
        var x = (int)((glyph.Source.X + share.X * (glyph.Source.Z - glyph.Source.X)) * picture.Width);
        var y = (int)((glyph.Source.W + share.Y * (glyph.Source.Y - glyph.Source.W)) * picture.Height);
        return picture.Pixels[(y * picture.Width + x) * 4 + 3];
    }
}
