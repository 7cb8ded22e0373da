/*
 * Builds the portrait choice as a house wall full of windows. Design makes one window template,
 * kept in a hidden node, and two layouts with four and six places, and gives them to the popup.
 * Places leaves the two middle columns empty for the player's choices and fills the columns beside
 * them with sleeping windows that have no button. Window ties frame, candles and portrait to one
 * PortraitSettingsItem and adds the WindowLight, which lights the window on entry and, unless it
 * is the selected one, darkens it on leaving.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>A house full of people, each at a window. One of them is the player.</summary>
public sealed class PortraitSelectionPopupDesign : PopupDesign<PortraitSelectionPopup>
{
    /// <summary>Columns of other people's windows to each side, where the game's own is that wide.</summary>
    private const int MostAside = 4;

    /// <summary>
    /// Two windows cover 34 to 520 and 557 to 1043 of the 1080 wide layout, so 37 stay free between
    /// them and 37 at the right edge.
    /// </summary>
    private const float Left = 34, Across = 523, Width = 486, PlankHeight = 67.2f, SillHeight = 24, BelowSill = 20;

    private static readonly Color[] s_planks = [Color.Hex("#4F615D"), Color.Hex("#576965"), Color.Hex("#4A5A57"), Color.Hex("#546663")];
    private static readonly Color s_gap = Color.Hex("#2A3934"), s_beam = Color.Hex("#3A2B29"), s_shade = Color.Hex("#1F120D"), s_frame = Color.Hex("#B8A491"),
        s_sill = Color.Hex("#BAB6B9"), s_night = Color.Hex("#26383A"), s_shutter = Color.Hex("#33494A");
    private static readonly Color s_room = Color.Hex("#E8A14A"), s_floor = Color.Hex("#F4BE6D"), s_brightRoom = Color.Hex("#FFCB55"),
        s_brightFloor = Color.Hex("#FFDF8E"), s_glow = Color.Hex("#FFCD6E");

    private static readonly VectorIcon s_flame = new VectorIcon("candleflame").Fill("M12 0c5.8 7.8 7.8 12.3 6.5 16.9a6.5 6.5 0 0 1-13 0c-1.3-4.5 1.9-8.4 6.5-16.9Z");
    private static readonly VectorIcon s_heart = new VectorIcon("candleheart").Fill("M12 11.7c2.9 4.2 3.6 6.5 2.9 8.7a3.1 3.1 0 0 1-5.8 0c-.6-2.3.6-4.2 2.9-8.7Z");

    protected override PortraitSelectionPopup Design(UiNode canvas)
    {
        UiNode four = new UiNode("Four").Fill(), six = new UiNode("Six").Fill();
        var popup = new PortraitSelectionPopup { PortraitTemplate = Window(), PortraitLayout4 = Places(four, rows: 2, 800, 860), PortraitLayout6 = Places(six, rows: 3, 519, 559) };
        canvas.Add(new UiNode("House")
        {
            new LastToLeave(),
            Wall(),
            new UiNode("Windows") { four, six }.Size(1080, 1920).Anchor(At.Middle),
            new UiNode("Templates") { popup.PortraitTemplate.Owner }.Hidden(),
        }.Fill());
        return popup;
    }

    protected override void Preview(PortraitSelectionPopup popup) => popup.Init(PreviewGame.Current.PlayerInfo!);

    private static UiNode Wall()
    {
        // The backing shows as a dark line of 3 between planks, each being 3 lower than its step.
        // The 40 planks reach from 34 above the top edge to about 2651 below it.
        var wall = new UiNode("Wall") { new UiShape { Color = s_gap } }.Fill().Beyond();
        // Also on the tallest phone.
        for (var i = 0; i < 40; i++)
            wall.Add(Shape(s_planks[i % s_planks.Length]).Top(PlankHeight - 3, i * PlankHeight - 34));
        // One beam more than there are window columns, so that the outermost windows have one on
        // both sides. Offsets count from the middle: column 1 runs from -20 to 20, between the two
        // home columns.
        for (var column = -MostAside; column <= 2 + MostAside; column++)
        {
            var left = column * 520 - 540;
            wall.Add(Shape(s_beam).Span(At.Bottom, At.Top, left, 0, -left - 40));
        }

        return wall;
    }

    private static List<SceneObject> Places(UiNode layout, int rows, float height, float apart)
    {
        // Home places become the first children because WindowLight waits 0.12 seconds for each
        // sibling before its place. The fourth window thus starts at 0.36 seconds; added row by
        // row among the sleepers, it would be child 15 and start at 1.8.
        List<SceneObject> places = [], others = [];
        for (var row = 0; row < rows; row++)
        {
            for (var column = -MostAside; column < 2 + MostAside; column++)
            {
                var isHome = column is 0 or 1;
                (isHome ? places : others).Add((isHome ? new UiNode("Place") : Asleep()).Size(Width, height).Anchor(At.UpperLeft, Left + column * Across, -248 - row * apart));
            }
        }

        // Windows light up in this order.
        foreach (var window in places.Concat(others))
            layout.AddChild(window);
        return places;
    }

    /// <summary>
    /// Repeats the insets of Window, so that sleeping windows line up with those that can be
    /// chosen. Change both together.
    /// </summary>
    private static UiNode Asleep() => new("Asleep")
    {
        Shape(s_beam).Top(23, 0, 12),
        Shape(s_beam).Bottom(BelowSill, 0, 12),
        Shape(s_frame).Fill(31, 30, 26, BelowSill + SillHeight),
        Shape(s_night, lower: s_shutter).Fill(54, 53, 49, BelowSill + SillHeight),
        Shape(s_frame).Span(At.Bottom, At.Top, -9, BelowSill + SillHeight, -9, 30),
        Shape(s_sill).Bottom(SillHeight, BelowSill),
    };

    private static PortraitSettingsItem Window()
    {
        // Made before the nodes, as the button needs its click handler. It joins the window at the
        // end, and Design reaches the template through its owner.
        var item = new PortraitSettingsItem();
        var window = new UiNode("Window")
        {
            Shape(s_shade).Top(27, 0, 12).Named("Shade"),
            Shape(s_beam).Top(23, 0, 12).Named("Lintel"),
            Shape(s_beam).Bottom(BelowSill, 0, 12).Named("Below"),
            new UiNode("Frame")
            {
                new UiShape { Color = s_frame },
                new UiButton { Clicked = { item.OnClick } },
                Room(s_room, s_floor),
            }.Fill(31, 30, 26, BelowSill + SillHeight),
            new UiNode("Bright")
            {
                new PressedBy { Keys = [Key.Enter], Points = true },
                Room(s_brightRoom, s_brightFloor).Fill(54, 53, 49, BelowSill + SillHeight + 20),
                new UiNode("Glow") { new UiShape { Color = Color.Clear, Corners = 180, Shadow = new Shadow(0, 230, s_glow.WithAlpha(0.4f)), TakesInput = false } }
                    .Size(360, 360).Anchor(At.Middle),
                Candle(53),
                Candle(435),
            }.Fill().Out(out var bright),
            new UiNode("Portrait")
            {
                new UiMask(),
                new UiNode("Standing")
                {
                    new UiNode("Face") { new UiImage { TakesInput = false }.Out(out var face), new AspectFitter { Mode = AspectMode.Cover } }.Anchor(At.Bottom).Out(out var person),
                }.Fill(-57, -42, -72, -48),
            }.Fill(54, 53, 49, BelowSill + SillHeight).Out(out var portrait),
            new UiNode("Dark") { new UiShape { Color = s_shade, TakesInput = false }.Out(out var dark) }.Fill(54, 53, 49, BelowSill + SillHeight),
            Shape(s_sill).Bottom(SillHeight, BelowSill).Named("Sill"),
        }.Fill();
        (item.PortraitIconImage, item.Portrait, item.FlamingEdge) = (face, portrait, bright);
        // The dark sheet lies over room and portrait, so one alpha dims both: 0.8 when unlit, 0
        // when fully lit.
        window.Add(new WindowLight { Item = item, Dark = dark, Person = person });
        window.Add(item);
        return item;
    }

    /// <summary>
    /// Within the frame the insets add up to 31 + 23 = 54, 30 + 23 = 53, 26 + 23 = 49 and 44 + 20 =
    /// 64. Window gives the bright room these sums in place of the insets set here, so it covers
    /// the plain room exactly.
    /// </summary>
    private static UiNode Room(Color wall, Color floor) => new UiNode("Room")
    {
        new UiShape { Color = wall, TakesInput = false },
        new UiNode("Floor") { new UiShape { Color = floor, TakesInput = false } }.Span(At.LowerLeft, At.Right),
    }.Fill(23, 23, 23, 20);

    /// <summary>
    /// Stands on the upper edge of the sill, 20 + 24 = 44 above the window's bottom. The x is that
    /// of the candle's middle.
    /// </summary>
    private static UiNode Candle(float x) => new UiNode("Candle")
    {
        new UiNode("Wax") { new UiShape { Color = Color.Hex("#F6EEDC"), TakesInput = false } }.Size(28, 76).Anchor(At.Bottom),
        Icon(s_flame, 74, Colors.Ember).Anchor(At.Top),
        Icon(s_heart, 74, Color.Hex("#FFE7A8")).Anchor(At.Top),
    }.Size(74, 150).Anchor(At.LowerLeft, At.Bottom, x, BelowSill + SillHeight);
}
