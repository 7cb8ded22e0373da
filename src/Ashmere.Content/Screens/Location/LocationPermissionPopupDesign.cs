/*
 * Lays out the three pages of the location check on one canvas, over a shared dimmer. Page builds
 * each dialog and its texts, and the popup gets references to all three, so that it can choose
 * among them by state. Only the page for a failed search has buttons, and their clicks go straight
 * to the popup.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class LocationPermissionPopupDesign : PopupDesign<LocationPermissionPopup>
{
    protected override LocationPermissionPopup Design(UiNode canvas)
    {
        // The popup comes first, because the buttons below take their handlers from it.
        var popup = new LocationPermissionPopup();
        var dimmer = Dimmer();
        canvas.Add(dimmer);
        canvas.Add(Page("EnterMapPage").Out(out var enter));
        canvas.Add(Page("CheckingLocationPage").Out(out var checking));
        canvas.Add(Page("UnableToLocatePage",
            Text("", Lettering.Small, Colors.Ash, At.Middle, wrap: true).Out(out var extra),
            Localized(Button("", icon: Icons.Reload, large: true), "LocationPermissionPopup.Button.Reload").Does(popup.OnReloadClick),
            Localized(Button("", ButtonKind.Third, Icons.Gear), "LocationPermissionPopup.Button.Settings").Does(popup.OnSettingsClick),
            Localized(Button("", ButtonKind.Third, Icons.Help), "LocationPermissionPopup.Button.Help").Does(popup.OnHelpClick).With(new NeedsHelpDesk())).Out(out var unable));
        (popup.EnterMapPage, popup.CheckingLocationPage, popup.UnableToLocatePage) = (enter, checking, unable);
        popup.ExtraMessage = extra.Get<UiText>()!;
        popup.Dimmer = dimmer.Get<UiShape>()!;
        return popup;
    }

    protected override void Preview(LocationPermissionPopup popup)
    {
        // Init comes before ShowState. The page chosen is the one with the extra text and the
        // three buttons.
        popup.Init(null, null!, Map.LocationEvent.NO_EVENTS, null);
        popup.ShowState(PermissionPopupHelper.State.UnableToLocatePage);
    }

    /// <summary>
    /// The name is both the node's name and a part of the text keys: "EnterMapPage" leads to
    /// "LocationPermissionPopup.EnterMapPage.Title". Renaming a page therefore means renaming its
    /// keys. Without buttons the span is simply empty.
    /// </summary>
    private static UiNode Page(string name, params ReadOnlySpan<SceneObject> buttons)
    {
        var dialog = Dialog(Icon(Icons.Compass, 130, Colors.Bone), out var title, out var message, buttons).Named(name);
        Localized(title.Owner, $"LocationPermissionPopup.{name}.Title");
        Localized(message.Owner, $"LocationPermissionPopup.{name}.Message");
        return dialog;
    }
}
