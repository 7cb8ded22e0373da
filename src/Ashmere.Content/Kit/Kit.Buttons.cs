namespace Ashmere.Content;

using Ashmere.Audio;

public static partial class Kit
{
    /// <summary>A face on a darker footing: what has no footing is not a button. The cost stands after the word.</summary>
    public static UiNode Button(string text, ButtonKind kind = ButtonKind.Main, VectorIcon? icon = null, VectorIcon? costIcon = null, string cost = "", bool large = false)
    {
        var lettering = large ? Lettering.Button with { Size = 56 } : Lettering.Button;
        var node = PressableRow("Button", kind, large ? 128 : 112, new Padding(40, 0, 40, 8), 16, new Corners(28, 18), 8,
            [
                .. Some(icon, large ? 56 : 48, TextOn(kind)),
                Text(text, lettering, TextOn(kind)).Named("Label"),
                .. Some(costIcon, 42, TextOn(kind)),
                .. cost.Length > 0 ? [Text(cost, lettering, TextOn(kind)).Named("Cost")] : Array.Empty<UiNode>(),
            ]);
        node.Get<UiButton>()!.IgnoresSecondClick = kind == ButtonKind.Pay || costIcon != null;
        return kind == ButtonKind.Main ? node.With(new PressedBy { Keys = [Key.Enter] }) : node;
    }

    public static UiNode SmallButton(string text, ButtonKind kind = ButtonKind.Main, VectorIcon? icon = null) =>
        PressableRow("Button", kind, 80, new Padding(26, 0, 26, 6), 10, new Corners(22, 14), 6,
            [.. Some(icon, 38, TextOn(kind)), Text(text, Lettering.Button with { Size = 36 }, TextOn(kind)).Named("Label")]);

    /// <summary>Bone on sheets, Ink over a 3D picture. Round only for the tools of the map.</summary>
    /// <param name="word">Names the text below an icon that doesn't explain itself.</param>
    public static UiNode IconButton(VectorIcon icon, bool dark = false, bool round = false, float size = 88, string word = "")
    {
        var ink = dark ? Colors.Bone : Colors.Ink;
        var node = PressableRow("IconButton", ButtonKind.Third, size, new Padding(0, 0, 0, 6), 0,
            round ? (Corners)(size / 2) : new Corners(24, 14), 6, [word.Length == 0 ? Icon(icon, size * 50 / 88, ink) : Worded()]);
        if (icon == Icons.Close || icon == Icons.Back)
            Sound(node, UISoundType.Back);
        var face = node.Get<UiShape>()!;
        face.Color = dark ? Colors.Plate : Colors.Bone;
        face.FootingColor = dark ? Colors.Ink : Colors.Line;
        return node.Size(size, size);

        UiNode Worded() => new("Worded")
        {
            new UiColumn { Align = At.Middle, Stretch = false },
            Icon(icon, size * 44 / 88, ink),
            Screens.PopupDesign.Localized(Shrinking(Text("", Lettering.Number with { Size = 22 }, ink, At.Middle), 13).Size(size - 8, 24), word),
        };
    }

    /// <summary>A word and an icon over a 3D picture.</summary>
    public static UiNode DarkButton(string text, VectorIcon icon)
    {
        var node = PressableRow("Button", ButtonKind.Third, 88, new Padding(30, 0, 18, 6), 10, new Corners(24, 14), 6,
            [Text(text, Lettering.Subheading, Colors.Bone).Named("Label"), Icon(icon, 64, Colors.Bone)]);
        var face = node.Get<UiShape>()!;
        (face.Color, face.FootingColor) = (Colors.Plate, Colors.Ink);
        return node;
    }

    /// <summary>For what has no footing to sink into: its ground darkens under the finger.</summary>
    public static T Tinted<T>(this T button) where T : SceneObject
    {
        var ground = button.Get<UiShape>()!;
        button.Add(new ButtonMultigraphicFader
        {
            NormalColor = ground.Color, TintedColor = Color.Lerp(ground.Color, Colors.Ink, 0.12f), TintSpeed = Motion.Press, TargetGraphics = [ground],
        });
        return button;
    }

    /// <summary>What the button does. It must name an object of the scene and its method, so that copies do it too.</summary>
    public static T Does<T>(this T button, Action action) where T : SceneObject
    {
        button.Get<UiButton>()!.Clicked.Add(action);
        return button;
    }

    /// <summary>For what takes something from the player and doesn't show it as its cost: a double click counts once.</summary>
    public static T IgnoresSecondClick<T>(this T button) where T : SceneObject
    {
        button.Get<UiButton>()!.IgnoresSecondClick = true;
        return button;
    }

    /// <summary>What hangs at the upper right corner of a button or tab: a number of new things, or a mark.</summary>
    public static UiNode Badge(string text = "", bool gain = false)
    {
        var node = new UiNode("Badge")
        {
            new UiShape { Color = gain ? Colors.Lantern : Colors.Rot, Corners = 22, Border = 3, BorderColor = Colors.Bone, TakesInput = false },
            new UiRow { Padding = new Padding(11, 0, 11, 0), Align = At.Middle },
            new SizeFitter { Width = true },
            Text(text, Lettering.Number with { Size = 30 }, gain ? Colors.Ink : Colors.White, At.Middle).MinSize(22, 0).Out(out var label),
        }.Size(44, 44).Anchor(At.UpperRight, At.Middle, -8, -8).Free();
        node.Add(new Badge { Label = label.Get<UiText>() });
        return node;
    }

    /// <summary>Hangs a badge, or another small thing, on a node.</summary>
    public static T With<T>(this T node, SceneObject extra) where T : SceneObject
    {
        node.AddChild(extra);
        return node;
    }

    /// <summary>Adds a component that had to know the node's parts first.</summary>
    public static T With<T>(this T node, SceneComponent part) where T : SceneObject
    {
        node.Add(part);
        return node;
    }

    public static T Named<T>(this T node, string name) where T : SceneObject
    {
        node.Name = name;
        return node;
    }

    private static Color FaceOf(ButtonKind kind) => kind switch
    {
        ButtonKind.Main => Colors.Ember,
        ButtonKind.Second => Colors.Slate,
        ButtonKind.Third => Colors.Sand,
        _ => Colors.Lantern,
    };

    private static Color FootOf(ButtonKind kind) => kind switch
    {
        ButtonKind.Main => Colors.EmberFoot,
        ButtonKind.Second => Colors.Ink,
        ButtonKind.Third => Colors.Line,
        _ => Colors.LanternFoot,
    };

    private static Color TextOn(ButtonKind kind) => kind == ButtonKind.Second ? Colors.Bone : Colors.Ink;

    private static UiNode[] Some(VectorIcon? icon, float size, Color color) => icon == null ? [] : [Icon(icon, size, color)];

    /// <summary>Every button is heard under the finger; some are heard once more when they act.</summary>
    private static void Sound(UiNode button, UISoundType type)
    {
        var sound = new ButtonSound { SoundType = type };
        button.Add(sound);
        button.Does(sound.PlaySound);
    }

    private static UiNode PressableRow(string name, ButtonKind kind, float height, Padding padding, float gap, Corners corners, float foot, UiNode[] content)
    {
        var node = new UiNode(name)
        {
            new UiShape { Color = FaceOf(kind), Corners = corners, Footing = foot, FootingColor = FootOf(kind), Shadow = SmallShadow }.Out(out var face),
            new UiRow { Padding = padding, Spacing = gap, Align = At.Middle }.Out(out var row),
            new UiButton(),
        };
        var look = new PressLook { Face = face, Content = row, Depth = foot - 2 };
        foreach (var part in content)
        {
            node.Add(part);
            if (part.Get<UiGraphic>() is { } mark)
                look.Marks.Add(mark);
        }

        node.Add(look);
        if (kind == ButtonKind.Main)
            Sound(node, UISoundType.Confirm);
        return node.Size(0, height);
    }
}
