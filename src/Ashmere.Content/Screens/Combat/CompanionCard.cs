namespace Ashmere.Content.Screens;

using Ashmere.Combat;
using Korvane.Sdk.UX.Mvi;
using static Ashmere.Content.Kit;

/// <summary>Face and health of somebody who fights beside the player, soup for him when he needs it, and what he can be told to do.</summary>
internal static class CompanionCard
{
    private const float Width = 176, Height = 206, Edge = 7, Foot = 46, Order = 88;

    public static CombatHeroHUD Create(string spawnId, bool isLeft, float margin, float up, out UiNode node)
    {
        CombatHeroHUDViewModel vm = null!;
        var face = new UiNode("Face")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(Width / 2, 28), Shadow = SmallShadow, TakesInput = false },
            new UiNode("Ground") { new UiShape { Corners = new Corners(Width / 2 - Edge, 8), TakesInput = false } }
                .Fill(Edge, Edge, Edge, Foot).Bind(() => vm.Rarity, (UiShape shape, int rarity) => Paint(shape, rarity)),
            Picture(null, new Corners(0, 8)).Span(At.LowerLeft, At.LowerRight, Edge, -Foot - (Width - 2 * Edge), Edge, Foot).BindImage(() => vm.Portrait),
            Icon(Icons.Health, 38, Colors.Moss).Anchor(At.LowerLeft, 12, 5),
            FightLabels.CreateHealthBar(Width - 70, 20, 0, Colors.Moss, Colors.Bone.WithAlpha(0.22f)).Anchor(At.LowerRight, -14, 14).Out(out var bar),
            new UiNode("OutOfCover")
            {
                new UiShape { Color = Color.Clear, Corners = new Corners(Width / 2, 28), Border = Edge, BorderColor = Colors.Lantern, TakesInput = false },
                new UiGroup().Out(out var outOfCover),
            }.Fill(),
        }.Size(Width, Height);
        bar.Get<CombatHealthBar>()!.ExitCoverIndicator = outOfCover;
        var heal = Button("", ButtonKind.Third, Icons.Heal).Named("HealButton").BindClick("Heal").BindActive(() => vm.ShowHealButton);
        (heal.Get<UiShape>()!.Color, heal.Get<UiShape>()!.FootingColor) = (Colors.Moss, Colors.MossFoot);
        heal.Find("Label")!.BindValue(() => vm.HealItemCount);
        // In its own colours: it is what the trader sells.
        var soup = (UiNode)heal.Find("Icon")!;
        soup.Get<UiImage>()!.Color = Colors.White;
        heal.Get<PressLook>()!.Marks.Remove(soup.Get<UiImage>()!);
        soup.Size(80, 80).BindImage(() => vm.HealIcon);
        var send = IconButton(Icons.Melee, size: Order).Named("MeleeSendButton").BindClick("MeleeSend").BindActive(() => vm.ShowMeleeSendButton);
        var flash = Charge(hasHint: isLeft, out var charge);
        UiNode healRing = Ring(new Corners(38, 28)), sendRing = Ring(new Corners(34, 24)), faceRing = Ring(new Corners(Width / 2 + 12, 40));
        face.Add(faceRing);
        heal.Add(healRing);
        send.Add(sendRing);
        var orders = new UiNode("Orders")
        {
            new UiColumn { Spacing = 14, Align = isLeft ? At.LowerLeft : At.LowerRight },
            heal,
            new UiNode("Tell")
            {
                new UiRow { Spacing = 14, Align = isLeft ? At.LowerLeft : At.LowerRight },
                isLeft ? flash : send,
                isLeft ? send : flash,
            }.Fit(),
        }.Fit();
        node = new UiNode(spawnId)
        {
            new MviController().Out(out var controller),
            new UiRow { Spacing = 16, Align = isLeft ? At.LowerLeft : At.LowerRight },
            isLeft ? face : orders,
            isLeft ? orders : face,
        }.Size(0, Height).Anchor(isLeft ? At.LowerLeft : At.LowerRight, isLeft ? margin : -margin, up).Fit(height: false);
        var card = node.Add(new CombatHeroHUD
        {
            Rings = { ["Combat.Call.Soup"] = healRing, ["Combat.Call.Runner"] = sendRing, ["Combat.Call.Faces"] = faceRing },
            SpawnId = spawnId, Controller = controller, Charge = charge, HealthBar = bar.Get<CombatHealthBar>()!,
            HiddenOffset = new(isLeft ? -Width - 2 * margin : Width + 2 * margin, 0),
        });
        face.BindActive(() => vm.ShowHeroHUD);
        return card;
    }

    private static UiNode Charge(bool hasHint, out ChargeIndicator charge)
    {
        var node = new UiNode("Charge")
        {
            new UiNode("Look")
            {
                // A finger that comes too early doesn't shoot.
                new UiShape { Color = Colors.Plate, Corners = Order / 2 },
                Icon(Icons.Power, 46, Colors.Mist.WithAlpha(0.4f)).Anchor(At.Middle),
                Gauge(Colors.Bone).Out(out var fill),
                Gauge(Colors.Ember).Out(out var activated),
                IconButton(Icons.Power, round: true, size: Order).Named("ChargeButton").Fill().Out(out var button),
            }.Fill().Out(out var look),
        }.Size(Order, Order);
        var face = button.Get<UiShape>()!;
        (face.Color, face.FootingColor) = (Colors.Lantern, Colors.Ember);
        charge = node.Add(new ChargeIndicator { Fill = fill.Get<UiShape>()!, ActivatedFill = activated.Get<UiShape>()!, Button = button.Get<UiButton>()!, Visuals = look });
        if (hasHint)
        {
            var hint = Tooltip("", pointer: Order / 2).Size(430, 0).Fit(width: false).Anchor(At.UpperLeft, At.LowerLeft, 0, 24);
            PopupDesign.Localized(hint.Find("Message")!, "CombatHUD.ChargeHint");
            look.Add(hint);
            charge.Hint = hint;
        }

        return node;
    }

    private static UiNode Ring(Corners corners) => new UiNode("Ring")
    {
        new UiShape { Color = Color.Clear, Corners = corners, Border = 8, BorderColor = Colors.Lantern, TakesInput = false },
        new Pulse(),
    }.Fill(-12).Free().Hidden();

    private static UiNode Gauge(Color color) => new UiNode("Gauge")
    {
        new UiShape { Color = Color.Clear, Corners = Order / 2, Border = 8, BorderColor = color, FillFrom = FillFrom.Clockwise, TakesInput = false },
    }.Fill();

    private static void Paint(UiShape shape, int rarity)
    {
        var colors = RarityColors.Of(rarity);
        (shape.Color, shape.LowerColor) = (colors.Top, colors.Bottom);
    }
}
