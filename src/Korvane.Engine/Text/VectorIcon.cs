namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// A one-coloured icon from solid shapes on a grid of 24 units, x to the right and y down. Drawn as a glyph, it is sharp
/// at every size and takes any colour and outline.
/// </summary>
public sealed class VectorIcon
{
    private readonly List<Outline> _shapes = [];
    private Glyph _small, _large;

    public VectorIcon(string name) => Name = name;

    public string Name { get; }

    public IReadOnlyList<Outline> Shapes => _shapes;

    /// <summary>Adds a filled path; a contour inside another one cuts a hole.</summary>
    public VectorIcon Fill(string path) => Add(Outline.Parse(path));

    /// <summary>Adds a path drawn with a round pen.</summary>
    public VectorIcon Stroke(string path, float width = 2.6f) => Add(Outline.Parse(path, width));

    public VectorIcon Disc(float x, float y, float radius) => Add(Circle(x, y, radius, 0));

    public VectorIcon Ring(float x, float y, float radius, float width = 2.6f) => Add(Circle(x, y, radius, width));

    public VectorIcon Box(float x, float y, float width, float height, float radius = 1)
    {
        var box = new Outline(0.01f) { EvenOdd = true };
        var corner = new Vector2(MathF.Min(radius, MathF.Min(width, height) / 2));
        float r = corner.X, right = x + width, bottom = y + height;
        box.MoveTo(new Vector2(x + r, y));
        box.LineTo(new Vector2(right - r, y));
        box.ArcTo(corner, false, true, new Vector2(right, y + r));
        box.LineTo(new Vector2(right, bottom - r));
        box.ArcTo(corner, false, true, new Vector2(right - r, bottom));
        box.LineTo(new Vector2(x + r, bottom));
        box.ArcTo(corner, false, true, new Vector2(x, bottom - r));
        box.LineTo(new Vector2(x, y + r));
        box.ArcTo(corner, false, true, new Vector2(x + r, y));
        return Add(box);
    }

    /// <summary>
    /// What to draw for an icon of the given size. Lengths are shares of that size; the offset leads from the lower left
    /// corner of the icon's square.
    /// </summary>
    public Glyph Glyph(float size)
    {
        var large = size > GlyphAtlas.LargeFrom;
        ref var glyph = ref large ? ref _large : ref _small;
        if (glyph.Picture == null)
            glyph = Fonts.Atlas.Add(_shapes, Matrix3x2.CreateScale(1 / 24f, -1 / 24f) * Matrix3x2.CreateTranslation(0, 1), large) with { Advance = 1 };
        return glyph;
    }

    private VectorIcon Add(Outline shape)
    {
        _shapes.Add(shape);
        return this;
    }

    private static Outline Circle(float x, float y, float radius, float pen)
    {
        var circle = new Outline(0.01f) { Pen = pen, EvenOdd = true };
        circle.MoveTo(new Vector2(x - radius, y));
        circle.ArcTo(new Vector2(radius), false, true, new Vector2(x + radius, y));
        circle.ArcTo(new Vector2(radius), false, true, new Vector2(x - radius, y));
        return circle;
    }
}
