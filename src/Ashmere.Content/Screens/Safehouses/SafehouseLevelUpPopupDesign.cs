namespace Ashmere.Content.Screens;

using Ashmere.Model;
using static Ashmere.Content.Kit;

/// <summary>Now stands on the left and then on the right, in the picture and in every row.</summary>
public sealed class SafehouseLevelUpPopupDesign : PopupDesign<SafehouseLevelUpPopup>
{
    private const float ThenWidth = 236;

    private static readonly Color s_then = Color.Hex("#D5ECE2");

    protected override SafehouseLevelUpPopup Design(UiNode canvas)
    {
        var popup = new SafehouseLevelUpPopup();
        canvas.Add(new UiNode("Page")
        {
            new UiHitArea(),
            ViewModel(out SafehouseLevelUpViewModel vm).Out(out var controller),
            HomeStage.Create().Out(out var homes),
            Shrinking(TextOverWorld("", Lettering.Display with { Size = 104 }), 60).Span(new(0, 1), At.UpperRight, 44, 36, 160, -156, At.Top).BindValue(() => vm.SafehouseType),
            IconButton(Icons.Close).Named("CancelButton").Anchor(At.UpperRight, At.UpperRight, -44, -40).Does(popup.OnCancelClick),
            Sheet(22,
                new UiNode("Changes")
                {
                    new UiShape { Color = Colors.White, Corners = new Corners(60, 20) },
                    new UiColumn(),
                    Shape(s_then, new Corners(0, 60, 20, 0)).Right(ThenWidth).Free(),
                    Column().BindList(() => vm.LevelUpItems, Change),
                },
                new UiNode("Helpers")
                {
                    new UiRow { Spacing = 20 },
                    Avatar(null, 1, 84).BindPortrait(() => vm.Portrait),
                    Shrinking(Text("", Lettering.Number with { Size = 38 }), 24).Grow().BindValue(() => vm.ContributorsRewarded),
                }.Size(0, 96).BindActive(() => vm.TopContributorAvailable),
                Text("", Lettering.Number with { Size = 38 }, align: At.Middle).Size(0, 60).BindValue(() => vm.YourTokens).BindActive(() => vm.UpgradeWithGold),
                Localized(Button("", large: true), "SafehouseLevelUp.Extend").Named("ExtendButton").Does(popup.OnLevelUpClick).BindActive(() => vm.UpgradeWithGold, negate: true),
                Localized(Button("", ButtonKind.Pay, costIcon: Icons.Gem, cost: "0", large: true), "SafehouseLevelUp.Extend").Named("BuyButton").Does(popup.OnLevelUpClick)
                    .BindInteractable(() => vm.AllowLevelUp).BindActive(() => vm.UpgradeWithGold).Out(out var buy)),
        }.Fill());
        // In a wide window they stay over their houses.
        homes.Add(Plate(96, Colors.Slate, Colors.Bone, 72).Anchor(At.Top, At.Top, -282, -480).BindValue(() => vm.CurrentLevel));
        homes.Add(Plate(136, Colors.Shallows, Colors.Ink, 108).Anchor(At.Top, At.Top, 172, -250).BindValue(() => vm.NextLevel));
        buy.Find("Cost")!.BindValue(() => vm.UpgradeCost);
        popup.Controller = controller;
        return popup;
    }

    protected override void Preview(SafehouseLevelUpPopup popup)
    {
        var gems = PreviewGame.Current.Player.Player.GetItemAmount(CurrencyHelpers.HardCurrency);
        popup.Initialize(
            null, "SafehouseHeroToken", Ged.Instance.Get<SafehouseUpgrade>("4"), Ged.Instance.Get<SafehouseUpgrade>("5"), upgradeWithGold: true, 28, gems,
            popup.OnCancelClick);
    }

    private static UiNode Plate(float width, Color face, Color ink, float size) => new UiNode("Level")
    {
        new UiShape { Color = face, Corners = new Corners(width / 2, width * 0.15f), Border = 6, BorderColor = Colors.Ink, TakesInput = false },
        Text("", Lettering.Display with { Size = size }, ink, At.Middle).Fill(0, 8, 0, 0),
    }.Size(width, width * 1.1f);

    private static UiNode Change(SafehouseLevelUpItem change) => new UiNode("Change")
    {
        new UiRow { Padding = new Padding(24, 0, 0, 0) },
        Shrinking(Text("", Lettering.Title with { Size = 52 }, Colors.Ash, At.Middle).Size(188, 60), 30).BindValue(() => change.LeftAmount),
        new UiNode("What")
        {
            new UiRow { Padding = new Padding(14, 0, 14, 0), Spacing = 14, Align = At.Middle },
            Icon(Icons.Shield, 48).BindImage(() => change.Icon),
            Shrinking(Text("", Lettering.Number with { Size = 38 }), 24).BindValue(() => change.Label),
        }.Grow(),
        new UiNode("Then") { Shrinking(Text("", Lettering.Title with { Size = 62 }, align: At.Middle), 34).Fill(20, 0, 20, 0).BindValue(() => change.RightAmount) }
            .Size(ThenWidth, 118),
        Shape(Colors.Sand).Top(2).Free().With(new RuleBetween()),
    }.Size(0, 118);
}
