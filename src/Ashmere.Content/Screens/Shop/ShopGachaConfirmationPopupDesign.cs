namespace Ashmere.Content.Screens;

using Ashmere.Model;
using Ashmere.StoryEngine;
using static Ashmere.Content.Kit;

public sealed class ShopGachaConfirmationPopupDesign : PopupDesign<ShopGachaConfirmationPopup>
{
    private const float RowHeight = 190, RoomBelow = 840;

    protected override ShopGachaConfirmationPopup Design(UiNode canvas)
    {
        var popup = new ShopGachaConfirmationPopup();
        var scene = ShopStage.CreateCounter(out var ware, out var shop);
        canvas.Add(Dimmer());
        canvas.Add(scene);
        var content = new UiNode("Content") { ViewModel(out ShopConfirmationViewModel vm).Out(out var controller) }.Fill();
        canvas.Add(content);
        content.Add(new UiNode("Background") { new UiImage { TakesInput = false, Covers = true } }.Fill(0, 0, 0, Canvas.ReferenceSize.Y - ShopStage.Height)
            .BindActive(() => vm.HasBackground).BindIcon(() => vm.Background));
        content.Add(new UiNode("Image") { new UiImage { TakesInput = false, KeepProportions = true } }.Size(700, 700).Anchor(At.Top, At.Middle, 0, -740)
            .BindActive(() => vm.ShowsImage).BindIcon(() => vm.Image));
        content.Add(new UiNode("Picture") { new UiImage { TakesInput = false, KeepProportions = true }.Out(out var picture) }.Size(560, 560).Anchor(At.Top, At.Middle, 0, -828));
        // Bottles of all colours stand behind the words.
        content.Add(Shape(Colors.Ink.WithAlpha(0.92f), lower: Colors.Ink.WithAlpha(0)).Top(560).Beyond(Yielding.Whole));
        content.Add(Row(24,
            Column(12,
                Text("", Lettering.Heading, Colors.Lantern).BindValue(() => vm.Header).BindActive(() => vm.HasHeader),
                Shrinking(Text("", Lettering.Display with { Size = 104 }, Colors.Bone), 60).BindValue(() => vm.Name),
                Text("", Lettering.Subheading, Colors.Bone, wrap: true).BindValue(() => vm.Description),
                Text("", Lettering.Subheading, Colors.Lantern).BindValue(() => vm.Worth).BindActive(() => vm.ShowWorth)).Grow(),
            IconButton(Icons.Close).Does(popup.OnCloseButton)).Top(230, 44, 44));
        content.Add(new UiNode("Ware") { new WareView { Place = ware, Picture = picture } }.Bind(() => vm.SpriteId, (WareView view, string? id) => view.Ware = id));
        var list = new UiNode("Contents")
        {
            new UiShape { Color = Colors.White, Corners = new Corners(60, 20) },
            new UiColumn(),
        }.BindList(() => vm.Rows, Line);
        var sheet = Sheet(26,
            list,
            Text("", Lettering.Number, Colors.Rot, At.Middle).BindValue(() => vm.LimitInfo).BindActive(() => vm.ShowLimitInfo),
            Text("", Lettering.Number, Colors.Ash, At.Middle).BindValue(() => vm.Timer).BindActive(() => vm.ShowTimer),
            Localized(Button("", ButtonKind.Third, Icons.Cards), "DropRatesPopup.Title").Does(popup.OnDropRatesButton).BindActive(() => vm.ShowDropRates),
            Text("", Lettering.Number, Colors.Ash, At.Middle).BindValue(() => vm.Purse).BindActive(() => vm.CostsVoucher),
            Buy(vm, popup));
        sheet.Get<UiColumn>()!.Padding = new Padding(40, 36, 40, 64);
        sheet.Get<Standing>()!.Whole = true;
        content.Add(sheet);
        foreach (var part in (ReadOnlySpan<SceneObject>)[shop, picture.Owner])
            part.Add(new AboveSheet { Sheet = sheet.Rect(), Room = RoomBelow });
        popup.Controller = controller;
        return popup;
    }

    protected override void Preview(ShopGachaConfirmationPopup popup)
    {
        var game = PreviewGame.Current;
        var shop = game.Shop.ShopViewModel;
        shop.RebuildShop();
        var chest = ShopHelpers.GetShopProductById("LanternChest")!.ShopProduct;
        popup.SetContent(game.Pipeline, game.Player.Player, shop.GetShopProductViewModel(chest)!, chest, null, null);
    }

    private static UiNode Buy(ShopConfirmationViewModel vm, ShopGachaConfirmationPopup popup)
    {
        var button = Button("", ButtonKind.Pay, Icons.Coin, large: true).Named("Buy");
        button.Find("Icon")!.Get<UiImage>()!.Rect.Size = new(72, 72);
        button.Find("Icon")!.BindImage(() => vm.CurrencyIcon).BindActive(() => vm.HasCurrencyIcon);
        var label = button.Find("Label")!.Get<UiText>()!;
        label.FontSize = 76;
        label.Owner.BindValue(() => vm.Price);
        button.With(new PressedBy { Keys = [Key.Enter] }).Bind(() => vm.CostsNoCoins, (PressedBy keys, bool free) => keys.Enabled = free);
        return button.Size(0, 144).LessonTarget(HighlightTarget.ForcedShopTargetDetailView).Does(popup.OnPurchaseButton).BindInteractable(() => vm.CanBuy);
    }

    private static UiNode Line(ShopConfirmationItem item)
    {
        var line = new UiNode("Line")
        {
            new UiRow { Padding = new Padding(24, 0, 36, 0), Spacing = 24, Align = At.Left },
            new UiNode("Icon") { new UiImage { TakesInput = false, KeepProportions = true } }.Size(170, 160).BindImage(() => item.Icon),
            new UiNode("Words")
            {
                new UiColumn { Spacing = 8 },
                Text("", Lettering.Heading, wrap: true).BindValue(() => item.Name),
                Bar(0).Bind(() => item.Progress, (Bar bar, float share) => (bar.Owner.Active, bar.Share) = (share >= 0, share)),
                Text("", Lettering.Body, Colors.Ash, wrap: true).BindValue(() => item.Note).BindActive(() => item.HasNote),
            }.Grow(),
            Text("", Lettering.Title with { Size = 76 }).BindValue(() => item.Amount),
        }.Size(0, RowHeight);
        line.Add(Shape(Colors.Sand).Top(2).Free().With(new RuleBetween()));
        return line;
    }
}
