using System.Numerics;
using Korvane.Engine;

namespace Ashmere.UX;

/// <summary>An image with a band of light that something moves across it, from below 0 to above 1.</summary>
public sealed class CustomImage : UiImage
{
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
        Vector2 size = painter.Size;
        float length = _vertical ? size.Y : size.X, reach = length / MathF.Max(_highlightFalloff, 1);
        float at = _highlightPosition * length;
        if (at < -reach || at > length + reach || _highlightStrength <= 0)
            return;

        // An empty element tells where the image's edges lie in pixels, which the band must not cross.
        ref UiElement frame = ref painter.Add(UiElementKind.Shape, Vector2.Zero, size);
        Vector2 a = frame.Origin, b = a + frame.AxisX * size.X + frame.AxisY * size.Y;
        Vector4 clip = Inside(frame.Clip, Vector2.Min(a, b), Vector2.Max(a, b));

        float across = size.X + size.Y;
        Vector2 middle = _vertical ? new Vector2(size.X / 2, at) : new Vector2(at, size.Y / 2);
        Vector2 band = _vertical ? new Vector2(across, 1) : new Vector2(1, across);
        ref UiElement light = ref painter.Add(UiElementKind.Shape, middle - band / 2, band, reach);
        light.Top = light.Bottom = _highlightColor.WithAlpha(_highlightColor.A * _highlightStrength);
        light.Softness = reach;
        light.Clip = clip;
        Turn(ref light);
    }

    /// <summary>Turns an element about its middle.</summary>
    private void Turn(ref UiElement element)
    {
        (float sin, float cos) = MathF.SinCos(_highlightAngle * MathF.PI / 180);
        Vector2 middle = element.Origin + (element.AxisX * element.Size.X + element.AxisY * element.Size.Y) / 2;
        (element.AxisX, element.AxisY) = (element.AxisX * cos + element.AxisY * sin, element.AxisY * cos - element.AxisX * sin);
        element.Origin = middle - (element.AxisX * element.Size.X + element.AxisY * element.Size.Y) / 2;
    }

    private static Vector4 Inside(Vector4 clip, Vector2 low, Vector2 high) =>
        new(MathF.Max(clip.X, low.X), MathF.Max(clip.Y, low.Y), MathF.Min(clip.Z, high.X), MathF.Min(clip.W, high.Y));
}
