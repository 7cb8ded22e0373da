namespace Ashmere.Content.Screens;

using Ashmere.Audio;
using Ashmere.Model;
using static Ashmere.Content.Kit;

public sealed class ShopOutOfCurrencyPopupDesign : PopupDesign<ShopOutOfCurrencyPopup>
{
    protected override UISoundType Sound => UISoundType.Refused;

    protected override ShopOutOfCurrencyPopup Design(UiNode canvas)
    {
        canvas.Add(Dimmer());
        canvas.Add(ShopStage.CreateShelf(out var missing));
        var sheet = Sheet(36,
            Row(0, Text("", Lettering.Title with { Size = 72, LineHeight = 1.1f }, wrap: true).Grow().MinSize(0, 158).Out(out UiText message), new UiNode("Room").Size(216, 0)),
            new UiNode("Buttons")
            {
                new UiRow { Spacing = 20 },
                Localized(Button("", ButtonKind.Third, large: true), "ShopOutOfCurrencyPopup.Ok").Grow().Out(out UiButton left),
                Localized(Button("", icon: Icons.Shop, large: true), "ShopOutOfCurrencyPopup.Shop").Grow(1.3f).Out(out UiButton right),
                Localized(Button("", large: true), "ShopOutOfCurrencyPopup.Ok").Grow().Out(out UiButton only),
            }.Size(0, 128),
            IconButton(Icons.Close).Anchor(At.UpperRight, -36, -36).Free().Out(out UiButton close));
        sheet.Get<UiColumn>()!.Padding = new Padding(52, 48, 52, 80);
        sheet.Get<Standing>()!.Whole = true;
        canvas.Add(sheet);
        var popup = new ShopOutOfCurrencyPopup { MessageText = message, ProductImage = missing, LeftButton = left, RightButton = right, OnlyButton = only };
        left.Clicked.Add(popup.OnOkButton);
        only.Clicked.Add(popup.OnOkButton);
        close.Clicked.Add(popup.OnCloseButton);
        return popup;
    }

    protected override void Preview(ShopOutOfCurrencyPopup popup) => popup.SetContent(CurrencyHelpers.SoftCurrency, true, null, null);
}
