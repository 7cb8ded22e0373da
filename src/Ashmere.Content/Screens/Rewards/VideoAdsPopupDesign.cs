namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class VideoAdsPopupDesign : PopupDesign<VideoAdsPopup>
{
    protected override VideoAdsPopup Design(UiNode canvas)
    {
        var popup = new VideoAdsPopup();
        canvas.Add(Dimmer());
        canvas.Add(new UiNode("Offer")
        {
            ViewModel(out VideoAdsViewModel vm).Out(out var controller),
            Dialog(Icon(Icons.Video, 130, Colors.Lantern), out var title, out var message,
                Picture(vm),
                Localized(Text("", Lettering.Body, Colors.Rot, At.Middle, wrap: true), "VideoAdsPopup.NothingReady").Hidden().Out(out var nothing),
                Localized(Button(""), "VideoAdsPopup.Watch").Does(popup.OnWatchNowClicked),
                Localized(Button("", ButtonKind.Third), "VideoAdsPopup.Close").Does(popup.Close)),
        }.Fill());
        Localized(title.Owner, "VideoAdsPopup.Title");
        Localized(message.Owner, "VideoAdsPopup.Message");
        (popup.Controller, popup.NothingReady) = (controller, nothing);
        return popup;
    }

    /// <summary>Published with the films.</summary>
    internal static UiNode Picture(VideoAdsViewModel vm) =>
        new UiNode("Picture") { new UiImage { Corners = 28, TakesInput = false, Covers = true } }.Size(0, 300).Hidden().BindActive(() => vm.HasImage)
            .BindIcon(() => vm.VideoAdsPopupImage);
}
