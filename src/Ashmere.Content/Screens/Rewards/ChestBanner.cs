/*
 * Shows a won chest as a banner 190 high: its picture, its name and a row of small cards for what
 * it holds. Everything is bound to the IAnnouncedChest given to Of, which builds the nodes once,
 * and Card frames the pictures for the amount of cards and for the extras.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>Announces the chest that has been won.</summary>
internal static class ChestBanner
{
    /// <summary>
    /// The chest is 236 high and sits 22 above the middle, so it rises about 45 over the upper
    /// edge. The padding of 260 keeps the text clear of it, as it ends at 16 + 236 = 252.
    /// HasGachaCard switches the whole row of cards, so without it neither the extras nor the
    /// surprise appear, whatever ShowGachaLootIcon says.
    /// </summary>
    public static UiNode Of(IAnnouncedChest chest) => new UiNode("Reward")
    {
        new UiShape { Color = Color.Hex("#1D5F6C"), LowerColor = Color.Hex("#3E9C95"), Corners = new Corners(48, 18), TakesInput = false },
        new UiNode("Chest") { new UiImage { TakesInput = false } }.Size(236, 236).Anchor(At.Left, At.Left, 16, 22).BindImage(() => chest.RewardPackImage),
        new UiNode("About")
        {
            new UiRow { Padding = new Padding(260, 0, 36, 0), Spacing = 16, Align = At.Middle },
            Column(0,
                PopupDesign.Localized(Text("", Lettering.Label with { Size = 34 }, Color.Hex("#CDEDE2")), "MissionEnd.YourReward"),
                Shrinking(Text("", Lettering.Heading, Colors.Bone).Size(0, 56)).BindValue(() => chest.LocalizedGachaPackName)).Grow(),
            // As many cards as lie around it later.
            Row(10,
                Card(Icon(Icons.Cards, 52, Colors.Bone)).With(new UiNode("Amount")
                {
                    new UiShape { Color = Colors.Bone, Corners = 12, TakesInput = false },
                    new UiRow { Padding = new Padding(12, 2, 12, 2) },
                    Text("", Lettering.Heading with { Size = 36, LineHeight = 1 }, Colors.Ink, At.Middle).BindAmount(() => chest.GachaCardAmount),
                }.Anchor(At.Top, At.Middle).Fit().Free()),
                Row(10).BindList(() => chest.ChestExtras, extra => Card(Picture(null).Size(64, 64).BindImage(() => extra.Icon))),
                new UiNode("Surprise")
                {
                    new UiColumn { Spacing = 4, Align = At.Middle, Stretch = false },
                    new UiHitArea(),
                    new UiButton(),
                    Icon(Icons.Gift, 64, Colors.Bone),
                    PopupDesign.Localized(Shrinking(Text("", Lettering.Label with { Size = 26 }, Colors.Bone, At.Middle), 15).Size(86, 30), "MissionEnd.Surprise"),
                }.Size(86, 114).BindActive(() => chest.ShowGachaLootIcon).BindClick("Surprise")).BindActive(() => chest.HasGachaCard),
        }.Fill(),
    }.Size(0, 190);

    /// <summary>
    /// Centres the picture but does not size it, so callers set a size that fits into 82 by 114.
    /// </summary>
    private static UiNode Card(UiNode picture) => new UiNode("Card")
    {
        new UiShape { Color = Colors.Slate, Corners = new Corners(28, 8), Border = 3, BorderColor = Colors.Bone, TakesInput = false },
        picture.Anchor(At.Middle),
    }.Size(82, 114);
}
