using Ashmere.UX.Popup;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

/// <summary>A print of the picture, and what to do with it.</summary>
public sealed class SharePhotoboothPopupDesign : PopupDesign<SharePhotoboothPopup>
{
    private const float Frame = 26, Foot = 250;

    protected override SharePhotoboothPopup Design(UiNode canvas)
    {
        var popup = new SharePhotoboothPopup();
        UiNode print = new UiNode("Print")
        {
            new AspectFitter { Mode = AspectMode.Inside }.Out(out AspectFitter proportions),
            Shape(Colors.Bone, 14, shadow: LargeShadow).Fill(-Frame),
            new UiNode("Picture") { new UiImage { TakesInput = false, KeepProportions = true }.Out(out UiImage picture) }.Fill(),
            new UiNode("Film") { Shape(Colors.Ink).Fill(), Icon(Icons.Video, 260, Colors.Lantern).Anchor(At.Middle) }.Fill().Out(out UiNode film),
        }.Anchor(At.Middle);
        print.Transform.LocalRotation = Angles.ToRotation(0, 0, 1.6f);
        canvas.Add(Dimmer(0.8f));
        canvas.Add(new UiNode("Room") { new PopIn(), print }.Fill(110, 120, 110, Foot));
        UiNode buttons = new UiNode("Buttons")
        {
            new UiRow { Spacing = 22 },
            IconButton(Icons.Close).Size(150, 144).Named("CloseButton").Does(popup.OnCloseClicked),
            Localized(Button("", ButtonKind.Second, Icons.Save, large: true), "SharePhotoboothPopup.Save").Size(0, 144).Grow().Named("SaveButton").Does(popup.OnSaveClicked),
            Localized(Button("", icon: Icons.Send, large: true), "SharePhotoboothPopup.Share").Size(0, 144).Grow().Named("ShareButton").Does(popup.OnShareClicked),
        }.Bottom(144, 44, 44);
        UiNode working = new UiNode("Processing") { Waiting().Anchor(At.Middle) }.Bottom(144, 44, 44);
        canvas.Add(buttons);
        canvas.Add(working);
        (popup.ScreenshotImage, popup.FilmSign, popup.Buttons, popup.ProcessingOverlay, popup.ContentContainer) = (picture, film, buttons, working, proportions);
        return popup;
    }

    protected override void Preview(SharePhotoboothPopup popup)
    {
        popup.ContentContainer.Ratio = 9 / 16f;
        popup.FilmSign.Active = false;
        popup.ShareDismissed();
    }
}
