/*
 * Builds the picture of a card as one fixed tree of 232 by 324 units and hands its changing parts
 * to a CardFace. The tree is made first, with empty texts and without the colours of a rarity,
 * while out variables catch the parts. The CardFace is added last; from then on its Refresh fills
 * in texts and pictures, colours the parts and switches them on and off. A caller therefore sets
 * values on the CardFace and leaves the nodes alone, except for texts that CardFace doesn't write,
 * such as those of Goal and Enough.
 */
namespace Ashmere.Content;

public static partial class Kit
{
    /// <summary>A hero, weapon or item. Its values are those of the <see cref="CardFace"/>; scale the node for other sizes.</summary>
    public static UiNode Card()
    {
        // The order of the children matters, as later ones lie over earlier ones: the full mark
        // covers the bar, which stays active beneath it, and the veil covers the whole card. The
        // footer is 68 high and stands 8 above the edge, so the art ends at 76; pips and class sit
        // at 75 to overlap the footer by 1. CardFace also looks up components by type, so the
        // UiGroup on the card and the UiShape on the full and upgrade marks must stay.
        var node = new UiNode("Card")
        {
            new UiGroup(),
            new UiShape { Corners = new Corners(74, 18), Shadow = SmallShadow, Rim = 12 }.Out(out var frame),
            new UiNode("Art")
            {
                new UiShape { Corners = new Corners(66, 8), TakesInput = false }.Out(out var ground),
                Shape(Colors.White, 75).Size(150, 150).Anchor(At.Top, At.Top, 0, -18).Named("Sun").Out(out var sun),
                new UiNode("Portrait") { new UiImage { TakesInput = false, KeepProportions = true }.Out(out var art) }.Span(Vector2.Zero, At.UpperRight, 2, 22, 2, -2),
            }.Fill(8, 8, 8, 76),
            new UiNode("Pips")
            {
                new UiShape { Color = Colors.Ink, Corners = new Corners(0, 14, 0, 0), TakesInput = false },
                new UiRow { Padding = new Padding(12, 7, 12, 0), Spacing = 5 },
                new SizeFitter { Width = true },
                Pip(), Pip(), Pip(), Pip(),
            }.Size(0, 30).Anchor(At.LowerLeft, At.LowerLeft, 8, 75).Out(out var pips),
            new UiNode("Class")
            {
                new UiShape { Color = Colors.Ink, Corners = new Corners(16, 0, 0, 0), TakesInput = false },
                new UiNode("Icon") { new UiImage { Color = Colors.Bone, TakesInput = false }.Out(out var role) }.Size(34, 34).Anchor(At.Middle),
            }.Size(52, 48).Anchor(At.LowerRight, At.LowerRight, -8, 75).Out(out var roleNode),
            new UiNode("Footer")
            {
                new UiShape { Color = Colors.Ink, Corners = new Corners(8, 12), TakesInput = false },
                Text("", Lettering.Number with { Size = 28, LineHeight = 1.16f }, Colors.Bone).Span(new(0, 1), At.UpperRight, 12, 3, 12, -36, At.Left)
                    .Named("Name").Out(out var name),
                Text("", Lettering.Number with { Size = 26 }, Colors.Mist, At.Right).Span(new(0, 1), At.UpperRight, 12, 3, 12, -36, At.Right).Out(out var amount),
                Text("", Lettering.Number with { Size = 26 }, Colors.Mist).Span(At.LowerLeft, At.LowerRight, 12, -33, 12, 3, At.LowerLeft).Named("Note").Out(out var note),
                BarOnDark(0, height: 23).Bottom(23, 6, 8).Out(out var bar),
                Text("", Lettering.Number with { Size = 21, LineHeight = 1 }, Colors.Bone, At.Middle).Bottom(23, 6, 12).Named("Goal").Out(out var goal),
                Text("", Lettering.Number with { Size = 21, LineHeight = 1 }, Colors.Bone, At.Middle).Bottom(23, 6, 12).Named("Enough").Out(out var enough),
                new UiNode("Full")
                {
                    new UiShape { Color = Colors.Lantern, Corners = 8, TakesInput = false },
                    Screens.PopupDesign.Localized(
                        Text("", Lettering.Number with { Size = 22, LineHeight = 1 }, Colors.Ink, At.Middle).Fill(4, 0, 4, 0),
                        "Item.Upgradeable").Out(out var ready),
                    Screens.PopupDesign.Localized(Text("", Lettering.Number with { Size = 22, LineHeight = 1 }, Colors.Ink, At.Middle).Fill(4, 0, 4, 0), "Item.NeedsCoins")
                        .Out(out var needsCoins),
                }.Bottom(24, 6, 8).Out(out var full),
            }.Bottom(68, 8, 8),
            new UiNode("Power")
            {
                new UiShape { Color = Colors.Ink, Corners = 14, Border = 4, BorderColor = Colors.Bone, TakesInput = false },
                new UiRow { Padding = new Padding(14, 0, 17, 0), Spacing = 6 },
                new SizeFitter { Width = true },
                Icon(Icons.Power, 26, Colors.Lantern),
                Text("", Lettering.Number with { Size = 34, Font = Fonts.Title(800) }, Colors.Bone).Out(out var power),
            }.Size(0, 54).Anchor(At.UpperLeft, At.UpperLeft, -7, 16).Out(out var powerNode),
            new UiNode("Upgrade")
            {
                new UiShape { Color = Colors.Lantern, Corners = new Corners(22, 12), Border = 4, BorderColor = Colors.Ink, TakesInput = false },
                Icon(Icons.Up, 40).Anchor(At.Middle),
            }.Size(68, 68).Anchor(At.UpperRight, At.UpperRight, 5, 18).Out(out var upgrade),
            new UiNode("Veil") { new UiShape { Color = Colors.Bone.WithAlpha(0.2f), Corners = new Corners(74, 18), TakesInput = false } }.Fill().Out(out var veil),
        }.Size(232, 324);
        // CardFace moves the right edge of the name to make room for the amount: one 60 wide puts
        // it at -(12 + 60 + 6) = -78. In what is left the name may shrink from 28 to 14.
        name.Get<UiText>()!.MinFontSize = 14;
        enough.Get<UiText>()!.MinFontSize = 16;
        // Refresh uses these parts without a null check, so a new part there must be assigned here
        // as well. Ready and needs-coins share one place, and CardFace shows one or the other.
        node.Add(new CardFace
        {
            Frame = frame,
            Ground = ground,
            Sun = sun.Get<UiShape>(),
            Art = art,
            Pips = pips,
            Role = role,
            RoleNode = roleNode,
            NameLabel = name.Get<UiText>(),
            NoteLabel = note.Get<UiText>(),
            AmountLabel = amount.Get<UiText>(),
            ProgressBar = bar.Get<Bar>(),
            GoalLabel = goal.Get<UiText>(),
            EnoughLabel = enough.Get<UiText>(),
            FullMark = full,
            ReadyLabel = ready,
            NeedsCoinsLabel = needsCoins,
            PowerLabel = power.Get<UiText>(),
            PowerNode = powerNode,
            UpgradeMark = upgrade,
            Veil = veil,
        });
        return node;

        // CardFace shows the pips whose index is at most Rarity, so rarity 0 shows one and rarity
        // 3 all four. Another rarity would need another pip.
        static UiNode Pip() => Shape(Colors.Bone, new Corners(7, 2)).Size(14, 18).Named("Pip");
    }
}
