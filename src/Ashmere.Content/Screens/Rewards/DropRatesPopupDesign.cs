/*
 * Draws the drop rates popup as a lake view with a stone for each of four rarities. Design builds
 * the stones first, through AddStone, which also gives back their labels; then it sets them into
 * the window, fills the hills and hands labels and container to the DropRatesPopup. The popup
 * writes the chances, and a ChanceStone on each stone holds its label and height limits. Preview
 * shows it with a sample chest and player.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>Chances are stones that stand in the lake at dusk.</summary>
public sealed class DropRatesPopupDesign : PopupDesign<DropRatesPopup>
{
    /// <summary>
    /// Shore is measured down from the top of the view, and stones, lake and reflections all start
    /// from it. The stones begin at 38, 250, 462 and 674, and the last ends at 864 in a view 900
    /// wide.
    /// </summary>
    private const float Shore = 640, StoneWidth = 190, Apart = 212;

    private static readonly Color s_shimmer = Color.Hex("#FFE7A8"), s_lake = Color.Hex("#1F5A62");

    protected override DropRatesPopup Design(UiNode canvas)
    {
        canvas.Add(Dimmer(0.72f));
        var stones = new UiNode("Stones").Fill();
        // The index is the number of the rarity. The popup below takes the labels by this index,
        // so the order of ItemRarity must match.
        var labels = new UiText[4];
        for (var i = 0; i < labels.Length; i++)
            AddStone(stones, (ItemRarity)i, out labels[i]);
        canvas.Add(new UiNode("Window")
        {
            new DialogEntrance(),
            new UiShape { Color = Colors.Bone, Corners = new Corners(130, 38), Shadow = LargeShadow },
            new UiNode("View")
            {
                DuskHills.Sky(Shore, 120),
                new UiNode("Hills") { new UiMask() }.Top(Shore - 60, 60).Out(out var hills),
                Shape(s_lake).Top(204, Shore),
                Shape(s_shimmer.WithAlpha(0.25f), 3).Size(860, 6).Anchor(At.Top, 0, -Shore - 24),
                Shape(s_shimmer.WithAlpha(0.2f), 3).Size(660, 6).Anchor(At.Top, 0, -Shore - 50),
                stones,
            }.Fill(10, 10, 10, 10),
            Localized(Text("", Lettering.Title, Colors.Bone), "DropRatesPopup.Title").Span(At.UpperLeft, At.UpperRight, 54, 62, 150, -126, At.Top),
            IconButton(Icons.Close).Anchor(At.UpperRight, -42, -46).Out(out UiButton close),
            Localized(Text("", Lettering.Body with { Size = 32 }, align: At.Middle), "DropRatesPopup.Meaning").Bottom(104, 14, 30),
        }.Size(920, 980).Anchor(At.Middle, 0, 50));
        // Added from back to front: the sun, then the far hills, then the near ones that cover
        // them. The mask on their node cuts off what reaches beyond it.
        foreach (var part in (ReadOnlySpan<UiNode>)
            [
                .. DuskHills.Sun(226, 450, 410),
                DuskHills.Hill(DuskHills.Far, 110, 420, 140), DuskHills.Hill(DuskHills.Far, 380, 460, 154), DuskHills.Hill(DuskHills.Far, 660, 440, 162),
                DuskHills.Hill(DuskHills.Far, 900, 420, 128),
                DuskHills.Hill(DuskHills.Near, 170, 560, 80), DuskHills.Hill(DuskHills.Near, 560, 620, 82), DuskHills.Hill(DuskHills.Near, 900, 480, 66),
            ])
            hills.Add(part);
        var popup = new DropRatesPopup
        {
            CommonChanceText = labels[0], RareChanceText = labels[1], EpicChanceText = labels[2], LegendaryChanceText = labels[3], RaritiesContainer = stones,
        };
        // Wired last, because the handler belongs to the popup that has only now been made.
        close.Clicked.Add(popup.OnClickClose);
        return popup;
    }

    protected override void Preview(DropRatesPopup popup)
    {
        var player = PreviewGame.Current.Player.Player;
        popup.DisplayRates("ShopLanternChest", player.Level, player);
    }

    /// <summary>
    /// Puts a stone, its reflection, its pips and its name into the container as neighbours, not as
    /// children of the stone, so only the label moves with the stone's top.
    /// </summary>
    private static void AddStone(UiNode stones, ItemRarity rarity, out UiText label)
    {
        var colors = RarityColors.Of((int)rarity);
        var x = 38 + (int)rarity * Apart;
        // Begins with no height and is anchored by its foot on the shore, so any height it gets
        // goes upwards. At 400 its top lies 240 below the upper edge of the view, and the label
        // above it takes 96 of that.
        var stone = new UiNode("Stone")
        {
            new UiShape { Color = colors.Top, LowerColor = colors.Bottom, Corners = new Corners(StoneWidth / 2, 10), Border = 8, BorderColor = colors.Frame, TakesInput = false },
            TextOverWorld("", Lettering.Title with { Size = 88 }, Colors.White, At.Middle).Size(230, 96).Anchor(At.Top, At.Bottom, 0, 0).Out(out label),
        }.Size(StoneWidth, 0).Anchor(At.UpperLeft, At.LowerLeft, x, -Shore);
        stone.Add(new ChanceStone { Rarity = rarity, Label = label, Highest = 400, Lowest = 20 });
        stones.Add(stone);
        stones.Add(new UiNode("Reflection") { new UiShape { Color = colors.Frame.WithAlpha(0.3f), Corners = new Corners(0, 10), TakesInput = false } }
            .Size(StoneWidth, 70).Anchor(At.UpperLeft, x, -Shore - 6));
        var pips = Row(5).Size(StoneWidth, 23).Anchor(At.UpperLeft, x, -Shore - 88);
        pips.Get<UiRow>()!.Align = At.Middle;
        // One more pip than the number of the rarity: 0 gets one, 3 gets four, so rarities can be
        // told apart without colour.
        for (var i = 0; i <= (int)rarity; i++)
            pips.Add(Shape(Colors.Bone, new Corners(9, 3)).Size(18, 23));
        stones.Add(pips);
        // The key contains the name of the enum member, so renaming a member changes which text is
        // looked up. The name is 10 wider than the stone on each side, 210 in all, which just fits
        // the distance of 212.
        stones.Add(Localized(Text("", Lettering.Subheading, Colors.Bone, At.Middle), $"Items.Rarity.{rarity}").Size(StoneWidth + 20, 50)
            .Anchor(At.UpperLeft, x - 10, -Shore - 120));
    }
}
