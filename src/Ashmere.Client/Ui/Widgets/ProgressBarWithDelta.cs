namespace Ashmere.UX;

/// <summary>A bar that shows what a value is, and in a second colour what it becomes.</summary>
public sealed class ProgressBarWithDelta : SceneComponent
{
    private float _minValue, _maxValue = 1, _value, _finalValue;

    /// <summary>Reaches to the lower of the two values…</summary>
    public UiRect? FillRect { get; set; }

    /// <summary>…and this one, behind it, to the higher.</summary>
    public UiRect? DeltaRect { get; set; }

    public Color ColorDeltaBelow { get; set; } = new(1, 0, 0);
    public Color ColorDeltaAbove { get; set; } = new(0, 1, 0);

    public float MinValue
    {
        get => _minValue;
        set
        {
            _minValue = value;
            Set(_value, _finalValue);
        }
    }

    public float MaxValue
    {
        get => _maxValue;
        set
        {
            _maxValue = value;
            Set(_value, _finalValue);
        }
    }

    public float Value { get => _value; set => Set(value, _finalValue); }
    public float FinalValue { get => _finalValue; set => Set(_value, value); }

    /// <summary>The value as a share of the way between its limits.</summary>
    public float NormalizedValue { get => Normalize(_value); set => Value = float.Lerp(_minValue, _maxValue, value); }

    public void Set(float input, float finalInput)
    {
        _value = MathF.Max(_minValue, MathF.Min(input, _maxValue));
        _finalValue = finalInput;
        Redraw();
    }

    protected override void OnEnable() => Redraw();

    private static void Reach(UiRect? fill, float share)
    {
        if (fill == null)
            return;
        fill.AnchorMin = fill.AnchorMin with { X = 0 };
        fill.AnchorMax = fill.AnchorMax with { X = share };
    }

    private void Redraw()
    {
        float now = NormalizedValue, then = Normalize(_finalValue);
        Reach(FillRect, MathF.Min(now, then));
        Reach(DeltaRect, MathF.Max(now, then));
        if (DeltaRect?.Owner.Get<UiGraphic>() is { } delta)
            delta.Color = then >= now ? ColorDeltaAbove : ColorDeltaBelow;
    }

    private float Normalize(float value) => _maxValue - _minValue < 1e-6f ? 0 : float.Clamp((value - _minValue) / (_maxValue - _minValue), 0, 1);
}
