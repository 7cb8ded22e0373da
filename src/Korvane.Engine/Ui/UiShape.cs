namespace Korvane.Engine;

using System.Numerics;

/// <summary>A rectangle with round corners: plain or fading from top to bottom, with border, footing and shadow.</summary>
public sealed class UiShape : UiGraphic
{
    public Corners Corners { get; set => Redraw(ref field, value); }

    /// <summary>The colour at the lower edge, when the shape fades.</summary>
    public Color? LowerColor { get; set => Redraw(ref field, value); }

    /// <summary>The width of a line inside the edge.</summary>
    public float Border { get; set => Redraw(ref field, value); }

    public Color BorderColor { get; set => Redraw(ref field, value); }

    /// <summary>The width of a line around the outside, as for what is selected.</summary>
    public float Ring { get; set => Redraw(ref field, value); }

    public Color RingColor { get; set => Redraw(ref field, value); }

    /// <summary>The height of the darker foot under the face, which shows that the shape can be pressed.</summary>
    public float Footing { get; set => Redraw(ref field, value); }

    public Color FootingColor { get; set => Redraw(ref field, value); }

    /// <summary>How far the face is pressed into its footing.</summary>
    public float Sink { get; set => Redraw(ref field, value); }

    public Shadow Shadow { get; set => Redraw(ref field, value); }

    /// <summary>Further inside than this, what stands on the shape hides it wholly. Above 0 it spares the time to draw it there.</summary>
    public float Rim { get; set => Redraw(ref field, value); }

    protected internal override void Paint(UiPainter painter)
    {
        var size = painter.Size - new Vector2(0, Sink);
        var radii = Corners.Fit(size);
        if (Shadow.Color.A > 0)
        {
            ref var shadow = ref painter.Add(UiElementKind.Shape, new Vector2(0, -Shadow.Drop), size, Shadow.Blur);
            shadow.Radii = radii;
            shadow.Softness = Shadow.Blur;
            shadow.Top = shadow.Bottom = Shadow.Color;
            if (Color.A >= 1 && (LowerColor ?? Color).A >= 1 && FillAmount >= 1)
                shadow.Covered = Inside(size, radii, 1) + new Vector4(0, Shadow.Drop, 0, Shadow.Drop);
        }

        if (Ring > 0)
        {
            ref var ring = ref painter.Add(UiElementKind.Shape, new Vector2(-Ring), size + new Vector2(2 * Ring));
            ring.Radii = radii + new Vector4(Ring);
            ring.Border = Ring;
            ring.BorderColor = RingColor;
        }

        var footing = MathF.Max(0, Footing - Sink);
        // Not behind the whole face: it would shine through at the round corners.
        if (footing > 0)
            Add(painter, Vector2.Zero, size - new Vector2(0, footing), radii, FootingColor, FootingColor);
        Add(painter, new Vector2(0, footing), size - new Vector2(0, footing), radii, Color, LowerColor ?? Color, Rim);
    }

    /// <summary>The part between the round corners, so far from the edges.</summary>
    private static Vector4 Inside(Vector2 size, Vector4 radii, float margin) => new(
        margin, MathF.Max(margin, MathF.Max(radii.Z, radii.W)), size.X - margin, size.Y - MathF.Max(margin, MathF.Max(radii.X, radii.Y)));

    private void Add(UiPainter painter, Vector2 corner, Vector2 size, Vector4 radii, Color top, Color bottom, float rim = 0)
    {
        var empty = top.A <= 0 && bottom.A <= 0;
        if (empty && Border <= 0)
            return;
        ref var shape = ref painter.Add(UiElementKind.Shape, corner, size);
        shape.Radii = radii;
        shape.Top = top;
        shape.Bottom = bottom;
        shape.Border = Border;
        shape.BorderColor = BorderColor;
        if (rim > 0 || empty)
            shape.Covered = Inside(size, radii, empty ? Border + 1 : rim);
    }
}
