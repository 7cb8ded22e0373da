namespace Korvane.Engine;

/// <summary>A value between two ends, dragged along the rectangle from left to right, or only shown as a bar.</summary>
public sealed class UiSlider : UiControl, IPointerDrag
{
    /// <summary>Hears of every change, also of one made by code.</summary>
    public ValueListeners<float> Changed { get; set; } = new();

    /// <summary>Reaches from the left end of its parent to the value.</summary>
    public UiRect? Fill { get; set; }

    /// <summary>Stands at the value, inside its parent.</summary>
    public UiRect? Handle { get; set; }

    public float Min { get; set => Limit(ref field, value); }
    public float Max { get; set => Limit(ref field, value); } = 1;
    public bool WholeNumbers { get; set => Limit(ref field, value); }

    public float Value
    {
        get;
        set
        {
            var fitting = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, Min, MathF.Max(Min, Max));
            if (field == fitting)
                return;
            field = fitting;
            Show();
            if (Owner is { IsTemplate: false })
                Changed.Tell(fitting);
        }
    }

    /// <summary>The value as a share of the way from the lower to the upper end; all of it where both are the same.</summary>
    public float Share
    {
        get => Max > Min ? (Value - Min) / (Max - Min) : 1;
        set => Value = Min + (Max - Min) * value;
    }

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        Follow(pointer);
    }

    public void OnDrag(Pointer pointer) => Follow(pointer);

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Show();
    }

    private void Follow(Pointer pointer)
    {
        var track = Handle?.Parent as UiRect ?? Rect;
        if (Answers && track.FromScreen(pointer.Position, pointer.Camera) is { } point)
            Share = Math.Clamp((point.X - track.Corner.X) / track.Width, 0, 1);
    }

    private void Show()
    {
        if (Fill != null)
        {
            Fill.AnchorMin = Fill.AnchorMin with { X = 0 };
            Fill.AnchorMax = Fill.AnchorMax with { X = Share };
        }

        if (Handle != null)
        {
            Handle.AnchorMin = Handle.AnchorMin with { X = Share };
            Handle.AnchorMax = Handle.AnchorMax with { X = Share };
        }
    }

    private void Limit<T>(ref T limit, T value)
    {
        limit = value;
        Value = Value;
        Show();
    }
}
