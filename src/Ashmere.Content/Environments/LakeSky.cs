namespace Ashmere.Content.Environments;

/// <summary>The sky of the world as a few plain shapes: far cheaper than asking every pixel where it looks.</summary>
public sealed class LakeSky : UiGraphic
{
    /// <summary>What the two lines leave of the sun, from its top to its foot.</summary>
    private static readonly (float From, float To)[] s_slices = [(0, 0.62f), (0.66f, 0.76f), (0.82f, 1)];

    public required LightPalette Light { get; set => Redraw(ref field, value); }

    /// <summary>How far up the screen the sky begins, as a share of its height, like all that follows.</summary>
    public float Horizon { get; set => Redraw(ref field, value); }

    public float Width { get; set => Redraw(ref field, value); }

    /// <summary>The middle of the sun: aside from the middle of the screen, and up from its foot.</summary>
    public Vector2 Sun { get; set => Redraw(ref field, value); }

    public float SunRadius { get; set => Redraw(ref field, value); }

    protected override void Paint(UiPainter painter)
    {
        var unit = painter.Size.Y;
        AddBand(painter, 0, Light.SkyStops.X, Light.SkyTop, Light.SkyUpper);
        AddBand(painter, Light.SkyStops.X, Light.SkyStops.Y, Light.SkyUpper, Light.SkyLower);
        AddBand(painter, Light.SkyStops.Y, 1, Light.SkyLower, Light.Fog);
        AddDisc(painter, unit, 2.1f, Light.Disc.WithAlpha(0.07f));
        AddDisc(painter, unit, 1.5f, Light.Disc.WithAlpha(0.1f));
        foreach ((var from, var to) in s_slices)
        {
            ref var slice = ref AddDisc(painter, unit, 1, Light.Disc);
            float foot = slice.Origin.Y, height = slice.AxisY.Y * slice.Size.Y;
            slice.Clip = slice.Clip with { Y = foot + (1 - to) * height - (to == 1 ? 1 : 0), W = foot + (1 - from) * height + (from == 0 ? 1 : 0) };
        }
    }

    private void AddBand(UiPainter painter, float from, float to, Color top, Color bottom)
    {
        float unit = painter.Size.Y, sky = (1 - Horizon) * unit;
        ref var band = ref painter.Add(
            UiElementKind.Shape, new Vector2((painter.Size.X - Width * unit) / 2 - 1, unit - to * sky - 1), new Vector2(Width * unit + 2, (to - from) * sky + 2));
        (band.Top, band.Bottom) = (top, bottom);
    }

    private ref UiElement AddDisc(UiPainter painter, float unit, float size, Color color)
    {
        var radius = SunRadius * size * unit;
        ref var disc = ref painter.Add(
            UiElementKind.Shape, new Vector2(painter.Size.X / 2 + Sun.X * unit - radius, Sun.Y * unit - radius), new Vector2(2 * radius));
        disc.Radii = new Vector4(radius);
        disc.Top = disc.Bottom = color;
        return ref disc;
    }
}
