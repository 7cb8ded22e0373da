namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class IAPPopupDesign : PopupDesign<IAPPopup>
{
    protected override IAPPopup Design(UiNode canvas)
    {
        canvas.Add(Dimmer());
        canvas.Add(ShopStage.CreateTrader());
        var sheet = Sheet(12,
            Text("", Lettering.Title with { Size = 84 }, wrap: true).Out(out UiText title),
            Text("", Lettering.Body with { Size = 38 }, Colors.Ash, wrap: true).Out(out UiText message),
            new UiNode("Gap").Size(0, 12),
            Button("", large: true).Size(0, 128).Out(out UiButton close).Out(out UiText label));
        sheet.Get<UiColumn>()!.Padding = new Padding(52, 44, 52, 80);
        sheet.Get<Standing>()!.Whole = true;
        canvas.Add(sheet);
        return new IAPPopup { TitleLabel = title, MessageLabel = message, CloseButton = close, ButtonText = label };
    }

    protected override void Preview(IAPPopup popup) => popup.Initialize(
        "That didn't work", "The payment was declined.", "All right", null, null, null, true, null);
}
