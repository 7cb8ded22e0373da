namespace Ashmere.Content;

public static partial class Kit
{
    public const float PageMargin = 40, HudMargin = 24, SheetMargin = 44;

    /// <summary>Covers everything. Its movement is its own.</summary>
    public static UiNode Page(params ReadOnlySpan<SceneObject> content) => AddAll(new UiNode("Page") { new FadeEntrance(), PageGround(PageView.Create()) }.Fill(), content);

    /// <summary>What lies behind a whole page.</summary>
    /// <param name="view">What a page without a picture of its own shows beside it in a wide window.</param>
    public static UiNode PageGround(params ReadOnlySpan<SceneObject> view) => AddAll(new UiNode("Ground")
    {
        // Side by side: one over the other would show while the page fades.
        Shape(Colors.Ink).Span(At.LowerLeft, new(1, 0.7f)),
        Shape(Colors.PageTop, lower: Colors.Ink).Span(new(0, 0.7f), At.UpperRight),
    }.Fill().Beyond(), view);

    /// <summary>What spans the canvas reaches the edges of a wide window too.</summary>
    /// <param name="yields">Leaves room for screens that are docked there.</param>
    public static T Beyond<T>(this T node, Yielding yields = Yielding.Never) where T : SceneObject
    {
        node.Add(new WindowFitter { Yields = yields });
        return node;
    }

    /// <summary>What stands on the lower edge of a screen lies on this, and throws its shadow upwards.</summary>
    public static UiShape SheetGround() => new() { Color = Colors.Bone, Corners = new Corners(56, 0), Shadow = new Shadow(-12, 40, Colors.Ink.WithAlpha(0.4f)) };

    /// <summary>A light sheet that comes up from below.</summary>
    public static UiNode Sheet(float gap = 24, params ReadOnlySpan<SceneObject> content)
    {
        var node = new UiNode("Sheet")
        {
            SheetGround(),
            new UiColumn { Padding = SheetMargin, Spacing = gap },
            new SizeFitter { Height = true },
            new SheetEntrance(),
            new Standing { Docked = true },
        }.Span(At.LowerLeft, At.LowerRight);
        node.Rect().Pivot = At.Bottom;
        return AddAll(node, content);
    }

    /// <summary>A question or a notice in the middle of the screen, with an emblem standing on its upper edge.</summary>
    public static UiNode Dialog(SceneObject? emblem, out UiText title, out UiText message, params ReadOnlySpan<SceneObject> buttons)
    {
        var node = new UiNode("Dialog")
        {
            new UiShape { Color = Colors.Bone, Corners = new Corners(120, 28), Shadow = LargeShadow },
            new UiColumn { Padding = new Padding(60, emblem == null ? 64 : 170, 60, 56), Spacing = 22 },
            new SizeFitter { Height = true },
            new DialogEntrance(),
            Text("", Lettering.Title with { Size = 76 }, Colors.Ink, At.Middle, wrap: true).Named("Title").Out(out title),
            Text("", Lettering.Body with { Size = 34, LineHeight = 1.42f }, Colors.Ash, At.Middle, wrap: true).Named("Message").Out(out message),
            new UiNode("Gap").Size(0, 0),
        }.Size(900, 0).Anchor(At.Middle);
        if (emblem != null)
            node.Add(Emblem(emblem));
        // Where there are several, the space bar presses none: it leads on from a notice, and answers no question.
        foreach (var button in buttons)
            button.Get<UiButton>()?.Owner.Add(new PressedBy { Keys = [Key.Space] });
        return AddAll(node, buttons);
    }

    /// <summary>A stone with a picture, on the upper edge of its parent.</summary>
    public static UiNode Emblem(SceneObject picture) => new UiNode("Emblem")
    {
        new UiShape { Color = Colors.Ink, Corners = new Corners(115, 34), Border = 10, BorderColor = Colors.Bone },
        picture,
    }.Size(230, 250).Anchor(At.Top, At.Top, 0, 112).Free();

    /// <summary>What is chosen among colours bears it. It can be read on each of them.</summary>
    public static UiNode Tick() => new UiNode("Tick") { Shape(Colors.Bone, 24).Fill(), Icon(Icons.Check, 36, Colors.Ink).Anchor(At.Middle) }.Size(48, 48).Anchor(At.Middle);

    public static UiNode Panel(float gap = 0, params ReadOnlySpan<SceneObject> content) => AddAll(new UiNode("Panel")
    {
        new UiShape { Color = Colors.Bone, Corners = new Corners(36, 16), Shadow = LargeShadow },
        new UiColumn { Spacing = gap },
    }, content);

    /// <summary>Rows on white with a rule between them.</summary>
    public static UiNode List(params ReadOnlySpan<SceneObject> rows)
    {
        UiNode node = new("List") { new UiShape { Color = Colors.White, Corners = new Corners(36, 16) }, new UiColumn() };
        for (var i = 0; i < rows.Length; i++)
        {
            if (i > 0)
                node.Add(Shape(Colors.Sand).Size(0, 2).Named("Rule"));
            node.Add(rows[i]);
        }

        return node;
    }

    public static UiNode ListRow(VectorIcon icon, string text, params ReadOnlySpan<SceneObject> end) => AddAll(new UiNode("ListRow")
    {
        new UiRow { Padding = new Padding(28, 0, 28, 0), Spacing = 20 },
        Icon(icon, 50),
        Text(text, Lettering.Body with { Size = 33 }).Grow().Named("Label"),
    }.Size(0, 110), end);

    /// <summary>Lets a row of a bound list rise after the one before it.</summary>
    public static T Rising<T>(this T row) where T : SceneObject
    {
        row.Add(new RowEntrance());
        return row;
    }

    /// <summary>Tabs that join the page below them. Each is found by its name.</summary>
    public static UiNode TabButtons(out ButtonGroup group, params ReadOnlySpan<string> names)
    {
        var node = new UiNode("Tabs") { new UiRow { Spacing = 8, Align = At.LowerLeft }, new ButtonGroup().Out(out group) }.Size(0, 96);
        foreach (var name in names)
        {
            var button = new UiButton();
            node.Add(Tab(name, "", button));
            group.Buttons.Add(button);
        }

        return node;
    }

    /// <summary>Begins a part of a page: what follows, and how much of it.</summary>
    public static UiNode SectionHead() => new UiNode("SectionHead")
    {
        new UiRow { Spacing = 16, Align = At.Left },
        Text("", Lettering.Heading).Named("Title"),
        new UiNode("Count")
        {
            new UiShape { Color = Colors.Sand, Corners = 14, TakesInput = false },
            new UiRow { Padding = new Padding(14, 0, 14, 0), Align = At.Middle },
            Text("", Lettering.Number with { Size = 30 }),
        }.Size(0, 44),
        Shape(Colors.Line, 2).Size(0, 3).Grow().Named("Rule"),
    }.Size(0, 54);

    /// <summary>One tab by itself, for a row of them.</summary>
    public static UiNode Tab(string name, string text, UiControl control, VectorIcon? icon = null)
    {
        var tab = new UiNode(name)
        {
            new UiShape { Color = Colors.Slate, Corners = new Corners(26, 0) }.Out(out var face),
            new UiRow { Align = At.Middle, Spacing = 10 },
            control,
        }.Grow();
        var sign = Some(icon, 40, Colors.Mist);
        AddAll(tab, [.. sign, Text(text, Lettering.Number, Colors.Mist, At.Middle).Named("Label").Out(out var label)]);
        tab.Rect().SizeDelta = new(0, 80);
        tab.Add(new TabLook { Face = face, Label = label.Get<UiText>(), Icon = sign.FirstOrDefault()?.Get<UiImage>() });
        return tab;
    }

    private static UiNode AddAll(UiNode node, ReadOnlySpan<SceneObject> children)
    {
        foreach (var child in children)
            node.Add(child);
        return node;
    }
}
