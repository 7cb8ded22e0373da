using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class MessagePopupDesign : PopupDesign<MessagePopup>
{
    /// <summary>The dialog that all messages share.</summary>
    internal static UiNode Dialog(MessagePopup popup, UiNode canvas, SceneObject emblem, VectorIcon? buttonIcon = null, params ReadOnlySpan<SceneObject> more)
    {
        var main = Button("", ButtonKind.Main, buttonIcon, large: true);
        var second = Button("", ButtonKind.Third);
        var dialog = Kit.Dialog(emblem, "", "", [main, second, .. more]);
        dialog.Add(new Entrance());
        canvas.Add(Dimmer());
        canvas.Add(dialog);
        popup.TitleLabel = dialog.Find("Title")!.Get<UiText>()!;
        popup.MessageLabel = dialog.Find("Message")!.Get<UiText>()!;
        popup.CloseButton = main.Get<UiButton>()!;
        popup.ButtonText = main.Find("Label")!.Get<UiText>()!;
        popup.SecondaryButton = second.Get<UiButton>()!;
        popup.SecondaryButtonText = second.Find("Label")!.Get<UiText>()!;
        return dialog;
    }

    protected override MessagePopup Design(UiNode canvas)
    {
        var popup = new MessagePopup();
        Dialog(popup, canvas, Icon(Icons.Info, 130, Colors.Bone).Anchor(At.Middle));
        return popup;
    }

    protected override void Preview(MessagePopup popup) =>
        popup.Initialize("Backpack full", "Use some food or ammunition before you search the next crate.", "Open backpack", null, "Later", null, true, null);
}
