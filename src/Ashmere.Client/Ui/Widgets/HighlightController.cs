namespace Ashmere.UX;

/// <summary>Lets a light wander over the image again and again.</summary>
public sealed class HighlightController : SceneComponent
{
    private const float MinPosition = -1, MaxPosition = 2;

    private float _highlightPosition = MinPosition;

    /// <summary>In widths of the image a second; below 0 it comes from the other side.</summary>
    public float Speed { get; set; } = 1;

    public Color Color { get; set; } = Color.White;

    public float Strength { get; set; } = 1;

    /// <summary>The higher, the narrower.</summary>
    public float Falloff { get; set; } = 10;

    public float Angle { get; set; }

    public bool Vertical { get; set; }

    public void ToggleOff() => Enabled = false;

    public void ToggleOn() => Enabled = true;

    protected override void OnEnable() => Get<CustomImage>()!.Init(_highlightPosition, Speed, Color, Strength, Falloff, Angle, Vertical);

    protected override void OnFrame()
    {
        _highlightPosition += Speed * World.Clock.Delta;
        if (_highlightPosition > MaxPosition)
            _highlightPosition = MinPosition;
        else if (_highlightPosition < MinPosition)
            _highlightPosition = MaxPosition;
        Get<CustomImage>()!.UpdateMaterialValues(_highlightPosition);
    }
}
