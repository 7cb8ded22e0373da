namespace Ashmere.Content.Portraits;

using Ashmere.Content.Shapes;

/// <summary>Flat shapes, each laid over those before it. Places are counted from the picture's upper left corner.</summary>
internal sealed class Paper
{
    private const float Distance = 10, View = 40, Thickness = 0.01f;

    private readonly MeshBuilder _mesh = new() { Grain = 0, Glow = 1 };
    private readonly Vector2 _middle;
    private readonly float _scale;
    private float _height;

    private Paper(Vector2 size)
    {
        _middle = size / 2;
        _scale = 2 * Distance * MathF.Tan(View * MathF.PI / 360) / size.Y;
    }

    /// <param name="name">One for each picture.</param>
    /// <param name="width">In units, as the next.</param>
    /// <param name="height">Of the whole picture.</param>
    /// <param name="draw">Lays the shapes.</param>
    /// <param name="sharpness">Pixels for each unit.</param>
    public static Picture Picture(string name, int width, int height, Action<Paper> draw, float sharpness = 1) =>
        CardArt.Still(name, new(new(0, 0, -Distance), Vector3.Zero, View, (int)(width * sharpness), (int)(height * sharpness)), () =>
        {
            var paper = new Paper(new(width, height));
            draw(paper);
            return paper._mesh;
        });

    /// <summary>Without dents.</summary>
    public Paper Lay(Color ink, params ReadOnlySpan<Vector2> corners)
    {
        _height += Thickness;
        return Join(ink, corners);
    }

    public Paper Disc(Color ink, Vector2 middle, float radius, int corners = 40)
    {
        Span<Vector2> edge = stackalloc Vector2[corners];
        for (var i = 0; i < corners; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / corners);
            edge[i] = middle + radius * new Vector2(sin, cos);
        }

        return Lay(ink, edge);
    }

    /// <summary>Fades from one colour to the other.</summary>
    public Paper Sky(Color upper, Color lower, float width, float from, float to)
    {
        const int Steps = 64;
        _height += Thickness;
        for (var i = 0; i < Steps; i++)
        {
            float top = float.Lerp(from, to, (float)i / Steps), foot = float.Lerp(from, to, (i + 1f) / Steps);
            Join(Color.Lerp(upper, lower, i / (Steps - 1f)), new(0, top), new(width, top), new(width, foot), new(0, foot));
        }

        return this;
    }

    /// <summary>Land below a ridge, down to the given edge. Every second slope lies in the light.</summary>
    /// <param name="ink">In the shade.</param>
    /// <param name="lit">In the light.</param>
    /// <param name="foot">The edge.</param>
    /// <param name="slope">How far down the light reaches, more or less.</param>
    /// <param name="ridge">From left to right.</param>
    public Paper Hill(Color ink, Color lit, float foot, float slope, params ReadOnlySpan<Vector2> ridge)
    {
        _height += Thickness;
        for (var i = 1; i < ridge.Length; i++)
            Join(ink, ridge[i - 1], ridge[i], new(ridge[i].X, foot), new(ridge[i - 1].X, foot));
        for (var i = 1; i < ridge.Length; i += 2)
            Lay(lit, ridge[i - 1], ridge[i], new((ridge[i - 1].X + ridge[i].X) / 2 - 40, MathF.Max(ridge[i - 1].Y, ridge[i].Y) + slope * (1 + i % 4 / 6f)));
        return this;
    }

    /// <summary>Beside what was laid last, and so without a seam.</summary>
    private Paper Join(Color ink, params ReadOnlySpan<Vector2> corners)
    {
        Span<Vector3> places = stackalloc Vector3[corners.Length];
        // What lies higher is nearer to the eye, and yet as large.
        var scale = _scale * (1 - _height / Distance);
        for (var i = 0; i < corners.Length; i++)
            places[i] = new((corners[i].X - _middle.X) * scale, (_middle.Y - corners[i].Y) * scale, -_height);
        _mesh.Sheet(ink, places);
        return this;
    }
}
