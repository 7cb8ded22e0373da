namespace Ashmere.UX;

/// <summary>An image with a band of light that something moves across it, from below 0 to above 1.</summary>
public sealed class CustomImage : UiImage
{
    // The band is made of small pieces, so that it can fade and lean.
    private const int Columns = 12, Rows = 20;

    private float _highlightPosition = -1, _highlightStrength = 1, _highlightFalloff = 10, _highlightAngle;
    private Color _highlightColor = Color.White;
    private bool _vertical;

    /// <summary>Widths of the image in a second, for whoever moves the light.</summary>
    public float HighLightSpeed { get; private set; } = 1;

    /// <param name="position">Where the light stands.</param>
    /// <param name="speed">See <see cref="HighLightSpeed"/>.</param>
    /// <param name="color">Its colour.</param>
    /// <param name="strength">How much it covers of the image, from 0 to 1.</param>
    /// <param name="falloff">The higher, the narrower: 10 reaches over a tenth of the image to either side.</param>
    /// <param name="angle">How far the band leans, in degrees.</param>
    /// <param name="vertical">Whether it moves upwards in place of to the right.</param>
    public void Init(float position, float speed, Color color, float strength, float falloff, float angle, bool vertical)
    {
        HighLightSpeed = speed;
        (_highlightColor, _highlightStrength, _highlightFalloff, _highlightAngle, _vertical) = (color, strength, falloff, angle, vertical);
        UpdateMaterialValues(position);
    }

    public void UpdateMaterialValues(float position) => Redraw(ref _highlightPosition, position);

    protected override void Paint(UiPainter painter)
    {
        base.Paint(painter);
        var size = painter.Size;
        float along = _vertical ? size.Y : size.X, across = _vertical ? size.X : size.Y;
        float reach = along / MathF.Max(_highlightFalloff, 1), lean = MathF.Tan(_highlightAngle * MathF.PI / 180);
        var rows = lean == 0 ? 1 : Rows;
        float width = 2 * reach / Columns, height = across / rows;
        for (var row = 0; row < rows; row++)
        {
            var middle = _highlightPosition * along + ((row + 0.5f) * height - across / 2) * lean;
            for (var column = 0; column < Columns; column++)
            {
                float start = MathF.Max(middle - reach + column * width, 0), end = MathF.Min(middle - reach + (column + 1) * width, along);
                if (start >= end)
                    continue;
                var strength = _highlightStrength * (1 - MathF.Abs((column + 0.5f) * 2 / Columns - 1));
                Vector2 corner = new(start, row * height), cell = new(end - start, height);
                Light(painter, _vertical ? new(corner.Y, corner.X) : corner, _vertical ? new(cell.Y, cell.X) : cell, strength);
            }
        }
    }

    /// <summary>Brightens a small part of the image: of an icon only its shape.</summary>
    private void Light(UiPainter painter, Vector2 corner, Vector2 cell, float strength)
    {
        var color = _highlightColor.WithAlpha(_highlightColor.A * strength);
        ref var light = ref painter.Add(UiElementKind.Shape, corner, cell);
        if (Sprite?.Icon is not { } icon)
        {
            light.Top = light.Bottom = color;
            return;
        }

        Vector2 low = light.Origin, high = low + light.AxisX * cell.X + light.AxisY * cell.Y;
        var clip = new Vector4(MathF.Max(light.Clip.X, low.X), MathF.Max(light.Clip.Y, low.Y), MathF.Min(light.Clip.Z, high.X), MathF.Min(light.Clip.W, high.Y));
        var side = MathF.Min(painter.Size.X, painter.Size.Y);
        ref var shape = ref painter.AddGlyph(icon.Glyph(side), (painter.Size - new Vector2(side)) / 2, side, color);
        shape.Clip = clip;
    }
}
