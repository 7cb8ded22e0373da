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

    protected override void Show(UiGraphic target, object? value) => target.Color = (bool)value! != Negate ? PositiveColor : NegativeColor;
}

/// <summary>One of two colours, by which flags of an enumeration are set.</summary>
public sealed class MviColorEnum : ValueBinding<UiGraphic>
{
    private ulong _includedFlags, _excludedFlags;

    /// <summary>All of these must be set…</summary>
    public string IncludedFlagNames { get; set; } = "";

    /// <summary>…and not all of these.</summary>
    public string ExcludedFlagNames { get; set; } = "";

    public Color PositiveColor { get; set; } = Color.White;
    public Color NegativeColor { get; set; } = Color.White;

    public override void BindValue(object? item)
    {
        _includedFlags = Read(IncludedFlagNames, item!.GetType());
        _excludedFlags = Read(ExcludedFlagNames, item.GetType());
        base.BindValue(item);
    }

    protected override void Show(UiGraphic target, object? value)
    {
        ulong flags = ToNumber(value!);
        bool positive = (flags & _includedFlags) == _includedFlags && (_excludedFlags == 0 || (flags & _excludedFlags) != _excludedFlags);
        target.Color = positive ? PositiveColor : NegativeColor;
    }

    private static ulong Read(string names, Type type)
    {
        ulong flags = 0;
        foreach (string name in names.Split([' ', '.', ',', '|'], StringSplitOptions.RemoveEmptyEntries))
            flags |= ToNumber(Enum.Parse(type, name, ignoreCase: true));
        return flags;
    }

    private static ulong ToNumber(object value) => unchecked((ulong)Convert.ToInt64(value, System.Globalization.CultureInfo.InvariantCulture));
}

/// <summary>The opacity of the graphic and of the group on its object, whichever there is.</summary>
public sealed class MviAlpha : ValueBinding
{
    public override void Changed(object? oldValue, object? newValue) => Set(Owner, (float)newValue!);

    internal static void Set(SceneObject owner, float alpha)
    {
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
