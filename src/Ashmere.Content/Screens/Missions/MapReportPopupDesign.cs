/*
 * Builds the sheet on which a player reports a bad location: a list of reasons, a text field and a
 * send button. Design makes one toggle row per BadLocationReason through its local function
 * Reason, which also enters the row in popup.Items.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class MapReportPopupDesign : PopupDesign<MapReportPopup>
{
    protected override MapReportPopup Design(UiNode canvas)
    {
        var popup = new MapReportPopup { RightColor = Colors.Ink, WrongColor = Colors.Rot };
        var group = new UiToggleGroup { MayBeEmpty = true };
        // Popup and group must exist before this line, since Reason uses both. False sorts before
        // true, so the reason with value 0 goes last and the others keep their order.
        var rows = List([.. Enum.GetValues<BadLocationReason>().OrderBy(reason => reason == 0).Select(Reason)]);
        rows.Add(group);
        var details = Input("");
        canvas.Add(Shelf(Sheet(26,
            Row(16, Localized(Text("", Lettering.Title), "MapReportPopup.Title").Grow(), IconButton(Icons.Close).Does(popup.OnCloseButtonClicked)),
            Text("", Lettering.Body, Colors.Ash, wrap: true).Out(out UiText terms),
            rows,
            details,
            Localized(Button("", large: true), "MapReportPopup.Send").Does(popup.OnSubmitButtonClicked))));
        (popup.Terms, popup.TellMoreField, popup.TellMoreBG) = (terms, details.Get<TextInput>()!, details.Get<UiShape>()!);
        return popup;

        UiNode Reason(BadLocationReason reason)
        {
            UiNode toggle = Toggle(false), row = Localized(ListRow(reason == 0 ? Icons.Chat : Icons.Map, "", toggle), $"MapReportPopup.{reason}");
            // The shared group links the toggles, and MayBeEmpty allows none to be chosen.
            toggle.Get<UiToggle>()!.Group = group;
            popup.Items.Add(new(reason, toggle.Get<UiToggle>()!, row.Find("Label")!.Get<UiText>()!));
            return row;
        }
    }

    protected override void Preview(MapReportPopup popup) => popup.Initialize(PreviewGame.Current.Player.Player, PreviewGame.Current.Pipeline, "Mill", default, null);
}
