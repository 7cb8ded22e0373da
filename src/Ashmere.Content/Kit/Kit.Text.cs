namespace Ashmere.Content;

/// <summary>
/// The parts that all screens are made of, as plain nodes that know no data: a screen binds their texts and values, or
/// sets them. What changes later is a component of the node: <see cref="Bar"/>, <see cref="Badge"/>, <see cref="CardFace"/>…
/// </summary>
public static partial class Kit
{
    /// <summary>How far large things stand above the ground.</summary>
    public static readonly Shadow LargeShadow = new(10, 28, Colors.Ink.WithAlpha(0.32f));

    public static readonly Shadow SmallShadow = new(4, 10, Colors.Ink.WithAlpha(0.32f));

    private const float LeastShare = 0.6f;

    /// <summary>A line that has too little room shrinks, as what shares it may be longer in another language.</summary>
    public static UiNode Text(string text, Lettering lettering, Color? color = null, Vector2? align = null, bool wrap = false) => new("Text")
    {
        new UiText
        {
            Text = text,
            Font = lettering.Font,
            FontSize = lettering.Size,
            LineHeight = lettering.LineHeight,
            Spacing = lettering.Spacing,
            Color = color ?? Colors.Ink,
            Align = align ?? At.Left,
            Wrap = wrap,
            MinFontSize = wrap ? 0 : lettering.Size * LeastShare,
            TakesInput = false,
        },
    };

    /// <summary>Lets a text of several lines shrink, too, or a line further than usual.</summary>
    /// <param name="text">One line, or several.</param>
    /// <param name="least">Without it, three fifths of its usual size.</param>
    public static UiNode Shrinking(UiNode text, float? least = null)
    {
        var label = text.Get<UiText>()!;
        label.MinFontSize = least ?? label.FontSize * LeastShare;
        return text;
    }

    /// <summary>Text that stands straight on a 3D picture. Letters of 64 to 76 units have no room for its outline.</summary>
    public static UiNode TextOverWorld(string text, Lettering lettering, Color? color = null, Vector2? align = null)
    {
        var node = Text(text, lettering, color ?? Colors.Bone, align);
        var label = node.Get<UiText>()!;
        label.Outline = 7;
        label.OutlineColor = Colors.Ink;
        return node;
    }

    public static UiNode Icon(VectorIcon? icon, float size = 44, Color? color = null) => new UiNode("Icon")
    {
        new UiImage { Sprite = icon, Color = color ?? Colors.Ink, TakesInput = false },
    }.Size(size, size);

    public static UiNode Picture(Picture? picture, Corners corners = default) => new("Picture")
    {
        new UiImage { Sprite = picture, Corners = corners, TakesInput = false },
    };

    public static UiNode Shape(Color color, Corners corners = default, Color? lower = null, Shadow shadow = default) => new("Shape")
    {
        new UiShape { Color = color, Corners = corners, LowerColor = lower, Shadow = shadow },
    };

    public static UiNode Row(float gap = 0, params ReadOnlySpan<SceneObject> children) => Line(new UiRow { Spacing = gap }, children);
    public static UiNode Column(float gap = 0, params ReadOnlySpan<SceneObject> children) => Line(new UiColumn { Spacing = gap }, children);

    /// <summary>Pushes what follows in a row or column to its far end.</summary>
    public static UiNode Spring() => new UiNode("Spring").Grow();

    private static UiNode Line(UiLine line, ReadOnlySpan<SceneObject> children)
    {
        var node = new UiNode(line is UiRow ? "Row" : "Column") { line };
        foreach (var child in children)
            node.AddChild(child);
        return node;
    }
}
