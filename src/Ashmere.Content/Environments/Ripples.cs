namespace Ashmere.Content.Environments;

/// <summary>
/// Water from the horizon to the lower edge of the screen: a mirrored picture in narrow strips that sway from side to side,
/// and the sun on the crests of the waves.
/// </summary>
public sealed class Ripples : UiGraphic
{
    private const int Strips = 150, Crests = 44, Pieces = 5;

    private float _time;

    /// <summary>What an eye below the water sees.</summary>
    public Picture? Mirror { get; set => Redraw(ref field, value); }

    public Color Glare { get; set; }

    /// <summary>How far up the screen the water reaches, from 0 to 1.</summary>
    public float Horizon { get; set; }

    /// <summary>Below this share of the screen the bank hides the water.</summary>
    public float Foot { get; set; }

    /// <summary>How far beside the middle the sun stands, and how wide the window is, as shares of its height.</summary>
    public float Sun { get; set; }
    public float Width { get; set; }

    protected override void OnFrame()
    {
        _time += MathF.Min(World.Clock.UnscaledDelta, 0.1f);
        Redraw();
    }

    protected override void Paint(UiPainter painter)
    {
        if (Mirror == null)
            return;
        float unit = painter.Size.Y, middle = painter.Size.X / 2;
        PaintMirror(painter, unit, middle);
        PaintCrests(painter, unit, middle + Sun * unit);
    }

    /// <summary>Waves seem closer and flatter the farther away they are, so all goes by the square of the way down.</summary>
    private void PaintMirror(UiPainter painter, float unit, float middle)
    {
        float width = Width * unit, margin = 0.05f * unit, height = Horizon * unit, edge = margin / width;
        for (var i = 0; i < Strips; i++)
        {
            float near = (i + 1f) / Strips, far = (float)i / Strips, foot = height * (1 - near * near), head = height * (1 - far * far);
            if (head < Foot * unit)
                break;
            // Each strip reaches a little under the next one, so that no seam shows.
            float low = MathF.Max(foot - 1, 0), from = Sway(near) * unit, to = Sway(far) * unit;
            ref var strip = ref painter.Add(UiElementKind.Picture, new Vector2(middle - width / 2 - margin + from, low), new Vector2(width + 2 * margin, head - low));
            strip.Picture = Mirror;
            strip.Source = new Vector4(-edge, head / unit, 1 + edge, low / unit);
            strip.Top = strip.Bottom = Color.White;
            strip.AxisY += strip.AxisX * ((to - from) / (head - low));
        }
    }

    private float Sway(float near)
    {
        var wave = near * 130 - _time * 0.9f;
        return (MathF.Sin(wave) + 0.5f * MathF.Sin(wave * 2.3f + 1 + _time * 0.5f)) * (0.0016f + 0.0135f * near * near);
    }

    private void PaintCrests(UiPainter painter, float unit, float sun)
    {
        float way = _time * 0.12f, arrived = MathF.Floor(way), drift = way - arrived;
        for (var i = 0; i < Crests; i++)
        {
            float near = (i + drift) / Crests, close = near * near, reach = (0.11f + 0.11f * close) * unit, piece = 2 * reach / Pieces;
            if (Horizon * (1 - close) < Foot)
                break;
            var color = Glare.WithAlpha(0.5f * (1 - close) * MathF.Min(i + drift, 1));
            for (var k = 0; k < Pieces; k++)
            {
                float x = sun - reach + k * piece, from = Height(x), to = Height(x + piece);
                ref var crest = ref painter.Add(UiElementKind.Shape, new Vector2(x, from), new Vector2(piece, 1.4f + 7 * close));
                crest.Top = crest.Bottom = color;
                crest.AxisX += crest.AxisY * ((to - from) / piece);
            }

            float Height(float x) => Horizon * unit * (1 - close) + MathF.Sin(x / unit * 16 + (i - arrived) * 0.7f + _time * 0.3f) * 9 * near;
        }
    }
}
