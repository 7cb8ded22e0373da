/*
 * Lays out the popup that tells whether the game is saved: a dimmer, then a dialog with a shield,
 * one row for each outcome and an Ok button that calls the popup's own close handler. Both rows
 * are built, and the popup gets their groups to tell them apart.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class PlayerSettingsInfoPopupDesign : PopupDesign<PlayerSettingsInfoPopup>
{
    protected override PlayerSettingsInfoPopup Design(UiNode canvas)
    {
        var popup = new PlayerSettingsInfoPopup();
        canvas.Add(Dimmer());
        canvas.Add(Dialog(Icon(Icons.Shield, 130, Colors.Lantern), out var title, out var message,
            State(Icons.Check, Colors.Mere, "PlayerSettings.GameSaved", out var saved),
            State(Icons.Close, Colors.Rot, "PlayerSettings.GameNotSaved", out var notSaved),
            Localized(Button(""), "GenericConfirmationPopup.Ok").Does(popup.OnClickClose)));
        Localized(title.Owner, "PlayerSettingsInfo.OnlyOneGameAndroid");
        Localized(message.Owner, "PlayerSettingsInfo.DescriptionAndroid");
        (popup.GameSavedGroup, popup.GameNotSavedGroup) = (saved, notSaved);
        return popup;
    }

    protected override void Preview(PlayerSettingsInfoPopup popup) => popup.Init(false);

    private static UiNode State(VectorIcon icon, Color color, string textId, out UiGroup group)
    {
        var row = Row(20, Icon(icon, 48, color), Localized(Text("", Lettering.Body, wrap: true).Grow(), textId));
        // The group sits on the row itself, so it takes in the icon and the text together.
        group = row.Add(new UiGroup());
        return row;
    }
}
