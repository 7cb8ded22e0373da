/*
 * Bindings that carry a value into a graphic's colour, material or opacity. Most write to the
 * target that ValueBinding passes to Show, while MviColorEnum and the opacity pair look up
 * components on their own object at each change. Both opacity bindings end in MviAlpha.Set. Values
 * are cast directly, so a value of another type throws.
 */
using Korvane.Engine;

namespace Ashmere.UX;

public sealed class MviColor : ValueBinding<UiGraphic>
{
    protected override void Show(UiGraphic target, object? value) => target.Color = (Color)value!;
}

public sealed class MviColorBool : ValueBinding<UiGraphic>
{
    public Color PositiveColor { get; set; } = Color.White;
    public Color NegativeColor { get; set; } = Color.White;
    public bool Negate { get; set; }

    /// <summary>
    /// Negate swaps the colours: true with Negate set compares true != true, which is false, so
    /// NegativeColor shows.
    /// </summary>
    protected override void Show(UiGraphic target, object? value) => target.Color = (bool)value! != Negate ? PositiveColor : NegativeColor;
}

/// <summary>One of two colours, by which flags of an enumeration are set.</summary>
public sealed class MviColorEnum : FlagBinding
{
    public Color PositiveColor { get; set; } = Color.White;
    public Color NegativeColor { get; set; } = Color.White;

    protected override void Show(bool passes)
    {
        if (Get<UiGraphic>() is { } graphic)
            graphic.Color = passes ? PositiveColor : NegativeColor;
    }
}

/// <summary>The opacity of the graphic and of the group on its object, whichever there is.</summary>
public sealed class MviAlpha : ValueBinding
{
    public override void Changed(object? oldValue, object? newValue) => Set(Owner, (float)newValue!);

    internal static void Set(SceneObject owner, float alpha)
    {
        // The two checks are independent: an object with both parts gets both set, one with
        // neither is left alone.
        if (owner.Get<UiGraphic>() is { } graphic)
            graphic.Color = graphic.Color.WithAlpha(alpha);
        if (owner.Get<UiGroup>() is { } group)
            group.Alpha = alpha;
    }
}

public sealed class MviAlphaBool : ValueBinding
{
    public float OnTrue { get; set; } = 1;
    public float OnFalse { get; set; } = 1;

    public override void Changed(object? oldValue, object? newValue) => MviAlpha.Set(Owner, (bool)newValue! ? OnTrue : OnFalse);
}

public sealed class MviGraphicMaterial : ValueBinding<Drawable>
{
    protected override void Show(Drawable target, object? value) => target.Material = (Material?)value;
}
