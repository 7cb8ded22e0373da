namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>Announces the chest that has been won.</summary>
internal static class ChestBanner
{
    public static UiNode Of(IAnnouncedChest chest) => new UiNode("Reward")
    {
        new UiShape { Color = Color.Hex("#1D5F6C"), LowerColor = Color.Hex("#3E9C95"), Corners = new Corners(48, 18), TakesInput = false },
        new UiNode("Chest") { new UiImage { TakesInput = false } }.Size(236, 236).Anchor(At.Left, At.Left, 16, 22).BindImage(() => chest.RewardPackImage),
        Column(0,
            PopupDesign.Localized(Text("", Lettering.Label with { Size = 34 }, Color.Hex("#CDEDE2")), "MissionEnd.YourReward"),
            Shrinking(Text("", Lettering.Heading, Colors.Bone)).BindValue(() => chest.LocalizedGachaPackName)).Span(At.Left, At.Right, 260, -48, 430, -48),
        // As many things as fly out of it later.
        Row(14,
            Column(2,
                PopupDesign.Localized(Text("", Lettering.Label, Color.Hex("#CDEDE2")), "ButtonTray.Collection"),
                Row(12,
                    Icon(Icons.Cards, 58, Colors.Bone),
                    Text("", Lettering.Title with { Size = 60 }, Colors.Bone).BindAmount(() => chest.GachaCardAmount))),
            Icon(Icons.Plus, 30, Colors.Bone).BindActive(() => chest.ChestExtras.Count),
            Row(6).BindList(() => chest.ChestExtras, extra => Picture(null).Size(72, 72).BindImage(() => extra.Icon)),
            Icon(Icons.Gift, 56, Colors.Bone).BindActive(() => chest.ShowGachaLootIcon)).Anchor(At.Right, -36, 0).Fit().BindActive(() => chest.HasGachaCard),
    }.Size(0, 190);
}
