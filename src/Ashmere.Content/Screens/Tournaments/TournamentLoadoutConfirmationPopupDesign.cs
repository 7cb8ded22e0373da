/*
 * Builds the additive popup that has the player confirm the loadout before a tournament starts.
 * The dimmer goes on the canvas first, then a content node whose sheet is filled from the top:
 * title and multiplier, one column per stage with hero and weapon, and the cancel and start
 * buttons. The buttons name their commands as strings, so the compiler does not notice a renamed
 * handler. The controller that comes with the view model is put on the popup last.
 */
namespace Ashmere.Content.Screens;

using Ashmere.UX.Popup.Tournament;
using Ashmere.UX.ViewModel;
using Ashmere.UX.ViewModels.Tournament;
using static Ashmere.Content.Kit;

public sealed class TournamentLoadoutConfirmationPopupDesign : PopupDesign<TournamentLoadoutConfirmationPopup>
{
    protected override TournamentLoadoutConfirmationPopup Design(UiNode canvas)
    {
        canvas.Add(Dimmer());
        var popup = new TournamentLoadoutConfirmationPopup { Additive = true };
        var sheet = Sheet(28);
        canvas.Add(new UiNode("Content") { ViewModel(out TournamentLoadoutConfirmationViewModel vm).Out(out var controller), sheet }.Fill());
        sheet.Add(Row(20,
            Column(8,
                Localized(Text("", Lettering.Title), "TournamentLoadoutConfirmationPopup.Title"),
                Localized(Text("", Lettering.Body with { Size = 32 }, Colors.Ash, wrap: true), "TournamentLoadoutConfirmationPopup.Message")).Grow(),
            new UiNode("Factor")
            {
                new UiShape { Color = Colors.Lantern, Corners = new Corners(50, 18), TakesInput = false },
                new UiRow { Padding = new Padding(24, 0, 24, 0), Align = At.Middle },
                Text("", Lettering.Title).BindValue(() => vm.MultiplierText),
            }.Size(0, 110)));
        // Each column is 320 wide, so three of them with two gaps of 16 take 992. Stretch is off,
        // which lets the cards keep their own width of 232.
        sheet.Add(Row(16).BindList(() => vm.Stages, stage => new UiNode("Stage")
        {
            new UiColumn { Spacing = 14, Align = At.Top, Stretch = false },
            new UiNode("Number")
            {
                new UiShape { Color = Colors.Ink, Corners = new Corners(30, 12), TakesInput = false },
                Text("", Lettering.Title with { Size = 46 }, Colors.Bone, At.Middle).Fill().BindValue(() => stage.Number),
            }.Size(60, 70),
            new UiNode("Hero").Size(232, 324).BindObject(() => stage.Hero, item => Card(item!)),
            new UiNode("Weapon").Size(232, 324).BindObject(() => stage.Weapon, item => Card(item!)),
        }.Size(320, 0)));
        var start = Localized(Button("", costIcon: Icons.Ticket, cost: "1", large: true), "TournamentLoadoutConfirmationPopup.Start").Named("StartButton")
            .BindClick("OnStartClick");
        // The button is built with a fixed cost of 1 ticket, and both the icon and the number are
        // hidden while HasAttemptItem is true. They are looked up by child name, so this depends
        // on the names the Button helper gives.
        start.Find("Icon")!.BindActive(() => vm.HasAttemptItem, negate: true);
        start.Find("Cost")!.BindActive(() => vm.HasAttemptItem, negate: true);
        sheet.Add(Row(
            20,
            Localized(Button("", ButtonKind.Third, large: true).Size(320, 128), "TournamentLoadoutConfirmationPopup.Cancel").Named("CancelButton").BindClick("OnCancelClick"),
            start.Grow()));
        popup.Controller = controller;
        return popup;
    }

    protected override void Preview(TournamentLoadoutConfirmationPopup popup) => popup.Initialize(PreviewCup.Controller, PreviewCup.Controller.Context);

    private static UiNode Card(ItemViewModel item) => ItemCard.Captioned(item, strong: true).Fill();
}
