namespace Korvane.Engine;

using System.Numerics;
using System.Runtime.CompilerServices;

/// <summary>
/// The pictures that hold all letters and icons in use, filled as they are needed. Fonts and icons that share one are
/// drawn together.
/// </summary>
public sealed class GlyphAtlas
{
    /// <summary>Above this size a glyph gets a finer picture of its own, so that titles keep their corners.</summary>
    public const float LargeFrom = 64;

    private const int PageSize = 1024;
    private const int Texels = 48, LargeTexels = 144;
    private readonly List<Field> _awaited = [];
    private Picture? _page;
    private Task<Picture> _nextPage = Task.Run(MakePage);
    private int _x, _y, _rowHeight;

    /// <summary>Makes room for a glyph, which <see cref="DrawAwaited"/> fills.</summary>
    /// <param name="toEm">Turns the outlines' units into em, y up.</param>
    /// <param name="bolder">Moves the edges out, in em. There is room for a few hundredths.</param>
    [MethodImpl(Compile.AtOnce)]
    public Glyph Add(IReadOnlyList<Outline> outlines, in Matrix3x2 toEm, bool large, float bolder = 0)
    {
        var texels = large ? LargeTexels : Texels;
        var toTexels = toEm * Matrix3x2.CreateScale(texels);
        var penScale = MathF.Sqrt(MathF.Abs(toTexels.GetDeterminant()));
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var outline in outlines)
        {
            var margin = new Vector2(DistanceField.Reach + outline.Pen / 2 * penScale);
            foreach (var contour in outline.Contours)
            {
                foreach (var point in contour)
                {
                    var texel = Vector2.Transform(point, toTexels);
                    min = Vector2.Min(min, texel - margin);
                    max = Vector2.Max(max, texel + margin);
                }
            }
        }

        if (min.X > max.X)
            return default;

        int width = Math.Min((int)MathF.Ceiling(max.X - min.X), PageSize), height = Math.Min((int)MathF.Ceiling(max.Y - min.Y), PageSize);
        var page = MakeRoom(width, height);
        _awaited.Add(new Field(outlines, toTexels * Matrix3x2.CreateTranslation(-min), page, _x, _y, width, height, bolder * texels));
        var source = new Vector4(_x, _y, _x + width, _y + height) / PageSize;
        _x += width + 1;
        return new Glyph(page, source, min / texels, new Vector2(width, height) / texels, 0);
    }

    /// <summary>
    /// Draws what was added since the last time. A screen that opens may show a hundred new letters and icons at once, so all
    /// cores help.
    /// </summary>
    public void DrawAwaited()
    {
        if (_awaited.Count == 0)
            return;
        Parallel.ForEach(_awaited, static field => field.Draw());
        foreach (var field in _awaited)
            field.Page.Changed();
        _awaited.Clear();
    }

    private Picture MakeRoom(int width, int height)
    {
        if (_x + width > PageSize)
        {
            _x = 0;
            _y += _rowHeight + 1;
            _rowHeight = 0;
        }

        if (_page == null || _y + height > PageSize)
        {
            _page = _nextPage.IsCompletedSuccessfully ? _nextPage.Result : MakePage();
            _nextPage = Task.Run(MakePage);
            _x = _y = _rowHeight = 0;
        }

        _rowHeight = Math.Max(_rowHeight, height);
        return _page;
    }

    /// <summary>So much fresh memory takes longer than a frame has, so it is made before it is needed.</summary>
    private static Picture MakePage() => Picture.Blank(PageSize, PageSize);

    private sealed record Field(IReadOnlyList<Outline> Outlines, Matrix3x2 ToTexels, Picture Page, int Left, int Top, int Width, int Height, float Bolder)
    {
        [MethodImpl(Compile.AtOnce)]
        public void Draw()
        {
            var texels = new byte[Width * Height];
            DistanceField.Draw(Outlines, ToTexels, Width, Height, texels, Bolder);
            for (var y = 0; y < Height; y++)
            {
                for (var x = 0; x < Width; x++)
                    Page.Pixels[((Top + y) * PageSize + Left + x) * 4 + 3] = texels[y * Width + x];
            }
        }
    }
}
