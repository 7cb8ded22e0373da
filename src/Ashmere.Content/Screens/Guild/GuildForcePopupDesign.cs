/*
 * Builds the page of a GuildForcePopup: the dinner table with the player's chair taken, a picture
 * bound to the view model over it, and a sheet with a title, a message and a single Ok button.
 * Design makes the popup before the tree, because the button calls its OnOkClicked, and hands it
 * the controller that the tree yields.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class GuildForcePopupDesign : PopupDesign<GuildForcePopup>
{
    protected override GuildForcePopup Design(UiNode canvas)
    {
        var popup = new GuildForcePopup { SortOnTopDepth = true };
        // The order counts: the published picture follows the table in order to cover it.
        canvas.Add(new UiNode("Page")
        {
            ViewModel(out GuildForceViewModel vm).Out(out var controller),
            new FadeEntrance(),
            PageGround(),
            GuildPictures.Table(isTaken: true),
            GuildJoinPopupDesign.Published().BindImage(() => vm.SurvivorGroupImage),
            new UiNode("Sheet")
            {
                SheetGround(),
                new UiColumn { Padding = new Padding(SheetMargin, 52, SheetMargin, 92) },
                new SizeFitter { Height = true },
                Localized(Text("", Lettering.Display, wrap: true), "GuildForcePopup.Title"),
                Localized(Text("", Lettering.Body with { Size = 38 }, wrap: true), "GuildForcePopup.Message"),
                new UiNode("Space").Size(0, 40),
                Localized(Button("", large: true), "GuildForcePopup.Ok").Size(0, 136).Does(popup.OnOkClicked).Named("Ok"),
            }.Bottom(0),
        }.Fill());
        popup.Controller = controller;
        return popup;
    }

    protected override void Preview(GuildForcePopup popup) => popup.Init();
}
