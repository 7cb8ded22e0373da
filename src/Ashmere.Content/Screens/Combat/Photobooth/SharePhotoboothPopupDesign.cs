namespace Ashmere.Content.Screens;

using Ashmere.Combat;
using static Ashmere.Content.Kit;

/// <summary>A print of the picture, and what to do with it.</summary>
public sealed class SharePhotoboothPopupDesign : PopupDesign<SharePhotoboothPopup>
{
    private const float Foot = 250, ButtonHeight = 144, FootMargin = 44;

    protected override SharePhotoboothPopup Design(UiNode canvas)
    {
        var popup = new SharePhotoboothPopup();
        var film = Prints.Film(out var player, out var shown);
        var print = Prints.Create(
            out var proportions, new UiNode("Picture") { new UiImage { TakesInput = false, KeepProportions = true }.Out(out var picture) }.Fill(), film);
        canvas.Add(Dimmer(0.8f));
        canvas.Add(new UiNode("Room") { new PopIn(), print }.Fill(110, 120, 110, Foot));
        var buttons = new UiNode("Buttons")
        {
            new UiRow { Spacing = 22 },
            IconButton(Icons.Close).Size(150, ButtonHeight).Named("CloseButton").Does(popup.OnCloseClicked),
            Localized(Button("", ButtonKind.Second, Icons.Save, large: true), "SharePhotoboothPopup.Save").Size(0, ButtonHeight).Grow().Named("SaveButton")
                .Does(popup.OnSaveClicked),
            Localized(Button("", icon: Icons.Send, large: true), "SharePhotoboothPopup.Share").Size(0, ButtonHeight).Grow().Named("ShareButton").Does(popup.OnShareClicked),
        }.Bottom(ButtonHeight, FootMargin, FootMargin);
        var working = new UiNode("Processing") { Waiting().Anchor(At.Middle) }.Bottom(ButtonHeight, FootMargin, FootMargin);
        canvas.Add(buttons);
        canvas.Add(working);
        (popup.ScreenshotImage, popup.VideoPlayer, popup.VideoTarget, popup.Buttons, popup.ProcessingOverlay, popup.ContentContainer) = (
            picture, player, shown, buttons, working, proportions);
        return popup;
    }

    protected override void Preview(SharePhotoboothPopup popup)
    {
        var recorder = EditorFakeScreenRecordController.Instance;
        recorder.InitCombatRecording();
        popup.Initialize(recorder, stillImage: false, "", null);
    }
}
