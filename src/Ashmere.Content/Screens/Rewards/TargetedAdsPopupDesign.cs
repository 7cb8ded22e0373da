namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class TargetedAdsPopupDesign : PopupDesign<TargetedAdsPopup>
{
    protected override TargetedAdsPopup Design(UiNode canvas)
    {
        var popup = new TargetedAdsPopup();
        canvas.Add(Dimmer());
        canvas.Add(new UiNode("Question")
        {
            ViewModel(out VideoAdsViewModel vm).Out(out var controller),
            Dialog(Icon(Icons.Ads, 130, Colors.Lantern), out var title, out var message,
                VideoAdsPopupDesign.Picture(vm),
                Localized(Button("", ButtonKind.Second), "TargetedAdsPopup.Accept").Does(popup.OnAcceptClicked),
                Localized(Button("", ButtonKind.Second), "TargetedAdsPopup.Decline").Does(popup.OnDeclineClicked),
                Localized(Button("", ButtonKind.Third), "VideoAdsPopup.Close").Does(popup.OnCloseClicked)),
        }.Fill());
        Localized(title.Owner, "TargetedAdsPopup.Title");
        Localized(message.Owner, "TargetedAdsPopup.Message");
        popup.Controller = controller;
        return popup;
    }
}
