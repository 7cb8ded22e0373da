namespace Ashmere.Content.Screens;

/// <summary>A broad frame that smoulders: bright at the top, dark at its foot.</summary>
public sealed class PerkFrame : UiGraphic
{
    /// <summary>So many that no step between them can be seen.</summary>
    private const int Bands = 32;

    public required float Border { get; set => Redraw(ref field, value); }

    public required Corners Corners { get; set => Redraw(ref field, value); }

    protected override void Paint(UiPainter painter)
    {
        for (var i = 0; i < Bands; i++)
        {
            ref var band = ref painter.Add(UiElementKind.Shape, Vector2.Zero, painter.Size);
            float foot = band.Origin.Y, height = band.AxisY.Y * painter.Size.Y;
            band.Clip = band.Clip with { Y = MathF.Max(band.Clip.Y, foot + height * i / Bands), W = MathF.Min(band.Clip.W, foot + height * (i + 1) / Bands) };
            band.Radii = new(Corners.UpperLeft, Corners.UpperRight, Corners.LowerRight, Corners.LowerLeft);
            band.Border = Border;
            var share = (i + 0.5f) / Bands * 2;
            band.BorderColor = share < 1 ? Color.Lerp(Color.Hex("#8E1F31"), Colors.Rot, share) : Color.Lerp(Colors.Rot, Colors.Ember, share - 1);
        }
    }
}
