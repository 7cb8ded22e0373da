/*
 * Builds the small pieces that lie over play or a page, such as amounts, messages, map markers and
 * the navigation bar, as fresh node trees that belong to no parent yet. A tree is mostly written
 * as one initializer that mixes components with child nodes, and the order of the children is also
 * their order in a row or column and in drawing. Parts that depend on an argument are added
 * afterwards. No state is kept between calls; a screen reaches the inner parts by their names, so
 * renaming a node can break a lookup elsewhere.
 */
namespace Ashmere.Content;

public static partial class Kit
{
    /// <summary>An amount of something, with a way to get more.</summary>
    public static UiNode Pill(VectorIcon icon, Color color, string amount, float width, bool more = true)
    {
        // The amount grows, so it takes the width that the icon and the plus leave over. Without a
        // plus it starts right beside the icon instead of standing in the middle.
        var node = new UiNode("Pill")
        {
            new UiShape { Color = Colors.Plate, Corners = 18 },
            new UiRow { Padding = new Padding(10, 0, 10, 0), Spacing = 8 },
            Icon(icon, 46, color),
            Text(amount, Lettering.Number, Colors.Bone, more ? At.Middle : At.Left).Grow().Named("Amount"),
        }.Size(width, 72);
        // Added after the growing amount, so the row puts it at the right end. Its button gets no
        // handler here, and with more set to false there is no "More" node to find.
        if (more)
        {
            node.Add(new UiNode("More")
            {
                new UiShape { Color = Colors.Lantern, Corners = 12 },
                new UiButton(),
                new UiGroup(),
                Icon(Icons.Plus, 28).Anchor(At.Middle),
            }.Size(40, 40));
        }

        return node;
    }

    /// <summary>A message that comes and goes by itself.</summary>
    public static UiNode Toast(VectorIcon icon, string title, string text, Color? iconColor = null) => new UiNode("Toast")
    {
        new UiShape { Color = Colors.Ink, Corners = new Corners(26, 12) },
        new UiRow { Padding = new Padding(28, 18, 28, 18), Spacing = 18 },
        Icon(icon, 56, iconColor ?? Colors.Lantern),
        Column(0,
            Text(title, Lettering.Number with { LineHeight = 1.1f }, Colors.Bone).Named("Title"),
            Text(text, Lettering.Small, Colors.Mist, wrap: true).Named("Message")).Grow(),
    };

    /// <summary>Three waystones that are lit one after the other while the player waits.</summary>
    public static UiNode Waiting()
    {
        // Three stones of 24 and two gaps of 12 make up the width of 96.
        var node = new UiNode("Waiting") { new UiRow { Spacing = 12 } }.Size(96, 34);
        var lights = new WaitingLights();
        for (var i = 0; i < 3; i++)
        {
            node.Add(Shape(Colors.Lantern, new Corners(12, 3)).Size(24, 34).Named("Stone").Out(out var stone));
            lights.Stones.Add(stone.Get<UiShape>()!);
        }

        // Joins the node only once its list holds the three stones, in their order from left to
        // right.
        node.Add(lights);
        return node;
    }

    /// <summary>Explains what its pointer stands on.</summary>
    public static UiNode Tooltip(string text, float pointer = 74) => new UiNode("Tooltip")
    {
        new UiShape { Color = Colors.Ink, Corners = 18 },
        new UiColumn { Padding = new Padding(24, 18, 24, 18) },
        Pointer(28).Anchor(At.LowerLeft, At.Middle, pointer, 2).Free(),
        Text(text, Lettering.Small, Colors.Bone, wrap: true).Named("Message"),
    };

    public static UiNode Avatar(Picture? portrait, int rarity, float width = 122)
    {
        var colors = RarityColors.Of(rarity);
        // The portrait repeats the lower rounding, so its corners follow those of the ground. It
        // is as high as it is wide and stands on the lower edge: at a width of 122 the node is
        // 134.2 high, which leaves 12.2 of the rarity colours above it.
        var corners = new Corners(width / 2, width * 0.2f);
        return new UiNode("Avatar")
        {
            new UiShape { Color = colors.Top, LowerColor = colors.Bottom, Corners = corners },
            Picture(portrait, new Corners(0, width * 0.2f)).Span(Vector2.Zero, At.LowerRight, 0, -width).Named("Portrait"),
        }.Size(width, width * 1.1f);
    }

    /// <summary>A stone over a place on the map; its colour tells how hard it will be.</summary>
    public static UiNode Marker(VectorIcon icon, Color color, string level = "", float width = 104)
    {
        var height = width * 1.18f;
        // The pointer comes first, so the dark stone covers its upper part, and the face comes
        // last. The face is inset by 6 and its corner radii are 6 smaller, which keeps the dark
        // rim even around the curves.
        var node = new UiNode("Marker")
        {
            Pointer(34).Anchor(At.Bottom, At.Middle, 0, 4),
            Shape(Colors.Ink, new Corners(width / 2, 18), shadow: LargeShadow).Fill(),
            new UiNode("Face")
            {
                new UiShape { Color = color, Corners = new Corners(width / 2 - 6, 12) },
                new UiColumn { Align = At.Middle, Stretch = false },
                Icon(icon, width * (level.Length > 0 ? 0.46f : 0.56f)),
            }.Fill(6).Out(out var face),
        }.Size(width, height);
        // Goes into the face, whose column sets it below the icon, which was made smaller for it:
        // 0.46 of the width instead of 0.56. An empty level adds no "Level" node, so none can be
        // filled in later.
        if (level.Length > 0)
            face.Add(Text(level, Lettering.Number with { Font = Fonts.Title(800) }).Named("Level"));
        return node;
    }

    /// <summary>The five ways through the game; the active one stands up like a stone.</summary>
    public static UiNode BottomNavigation(int active, params ReadOnlySpan<(VectorIcon Icon, string Name)> places)
    {
        var node = new UiNode("Navigation")
        {
            new UiShape { Color = Colors.Ink, Shadow = new Shadow(-8, 24, Colors.Ink.WithAlpha(0.35f)) },
            new UiRow { Padding = new Padding(20, 0, 20, 0), Spacing = 8, Align = At.LowerLeft },
            new FreeFoot(),
        }.Size(Canvas.ReferenceSize.X, 184).Anchor(At.Bottom);
        for (var i = 0; i < places.Length; i++)
        {
            // An index outside the places, such as -1, leaves them all unlit.
            var on = i == active;
            // The active place is 208 high in a bar of 184, so it rises 24 above the edge, while
            // the row's lower alignment keeps its foot level with the others. Starting from no
            // width, the places grow to share the bar. The name serves both as node name and as
            // label.
            var place = new UiNode(places[i].Name)
            {
                new UiShape { Color = on ? Colors.Bone : Color.Clear, Corners = new Corners(72, 0) },
                new UiColumn { Padding = new Padding(0, 0, 0, on ? 22 : 16), Spacing = 8, Align = At.Middle, Stretch = false },
                new UiButton(),
                Icon(places[i].Icon, on ? 80 : 64, on ? Colors.Ink : Colors.Mist),
                Text(places[i].Name, Lettering.Number with { Size = 30, Font = Fonts.Title(on ? 800 : 700) }, on ? Colors.Ink : Colors.Mist).Named("Label"),
            }.Size(0, on ? 208 : 160).Grow();
            node.Add(place);
        }

        return node;
    }

    /// <summary>The square that peeks out from under a stone or a tooltip.</summary>
    internal static UiNode Pointer(float size)
    {
        var node = Shape(Colors.Ink, 6).Size(size, size).Named("Pointer");
        // Turned by 45 degrees, a square of 34 measures about 48 from corner to corner. The marker
        // centres it 4 above its lower edge, so about 20 peeks out.
        node.Transform.LocalAngles = new Vector3(0, 0, 45);
        return node;
    }
}
