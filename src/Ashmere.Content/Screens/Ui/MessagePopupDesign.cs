namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class MessagePopupDesign : PopupDesign<MessagePopup>
{
    /// <summary>Fills a popup of this kind with the dialog that all messages share.</summary>
    internal static T Fill<T>(T popup, UiNode canvas, SceneObject emblem, VectorIcon? buttonIcon = null, params ReadOnlySpan<SceneObject> more) where T : MessagePopup
    {
        canvas.Add(Dimmer());
        canvas.Add(Dialog(emblem, out var title, out var message,
        [
            Button("", icon: buttonIcon, large: true).Out(out UiButton main).Out(out UiText mainLabel),
            Button("", ButtonKind.Third).Out(out UiButton second).Out(out UiText secondLabel),
            .. more,
        ]));
        (popup.TitleLabel, popup.MessageLabel) = (title, message);
        (popup.CloseButton, popup.ButtonText) = (main, mainLabel);
        (popup.SecondaryButton, popup.SecondaryButtonText) = (second, secondLabel);
        return popup;
    }

    // Whoever opens it first would otherwise decide for all whether the page behind it stays.
    protected override MessagePopup Design(UiNode canvas) =>
        Fill(new MessagePopup { Additive = true, SortOnTopDepth = true }, canvas, Icon(Icons.Info, 130, Colors.Bone));

    protected override void Preview(MessagePopup popup) =>
        popup.Initialize("Backpack full", "Use some food or ammunition before you search the next crate.", "Open backpack", null, "Later", null, true, null);
}
