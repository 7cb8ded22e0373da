/*
 * Builds the node tree for a popup with a tournament's stage scores, their total and a claim
 * button. Design first places the view model, the cup scene, the title and an empty sheet, then
 * fills the sheet through the local reference it kept. The bindings take lambdas over the view
 * model, not values read during Design. The controller, tier root and places gathered on the way
 * go to the popup at the end.
 */
namespace Ashmere.Content.Screens;

using Ashmere.UX.Popup.Tournament;
using static Ashmere.Content.Kit;

public sealed class TournamentAllStagesClearedPopupDesign : PopupDesign<TournamentAllStagesClearedPopup>
{
    protected override TournamentAllStagesClearedPopup Design(UiNode canvas)
    {
        var sheet = Sheet(28);
        canvas.Add(new UiNode("Content")
        {
            ViewModel(out TournamentAllStagesClearedPopup.TournamentAllStagesClearedViewModel vm).Out(out var controller),
            CupView.Create(out var places, out _),
            Shape(Colors.Ink.WithAlpha(0.5f), lower: Colors.Ink.WithAlpha(0)).Top(700).Beyond(),
            Column(10,
                Localized(TextOverWorld("", Lettering.Display with { Size = 92 }, Colors.Bone, At.Middle), "TournamentAllStagesClearedPopup.Title"),
                TextOverWorld("", Lettering.Logo with { Spacing = 0, Size = 190 }, Colors.Lantern, At.Middle).BindCount(() => vm.CountedScore)).Top(330, 44, SheetMargin),
            sheet,
        }.Fill());
        sheet.Add(Tiers().Out(out PopupTierRoot tiers));
        // The stage number is an argument of a localised text, while the score is bound as it
        // comes.
        sheet.Add(Column(0).BindList(() => vm.StageScores, stage => new UiNode("Score")
        {
            new UiRow { Align = At.Middle },
            Text("", Lettering.Subheading with { Size = 46 }).Grow().BindText("TournamentAllStagesClearedPopup.Stage", () => stage.Number),
            Text("", Lettering.Title).BindValue(() => stage.Text),
        }.Size(0, 84).Rising()));
        sheet.Add(Localized(Button("", large: true), "TournamentAllStagesClearedPopup.Claim").Named("ClaimButton").BindClick("ClaimRewards"));
        return new TournamentAllStagesClearedPopup { Controller = controller, PopupTierRoot = tiers, Places = places };
    }

    /// <summary>
    /// The sample total agrees with its stages: 2100 + 3480 + 5680 = 11260.
    /// </summary>
    protected override void Preview(TournamentAllStagesClearedPopup popup) => popup.Initialize(null, [2100, 3480, 5680], 11260, ["HeroTolvar", "HeroSereth", "HeroDagny"]);
}
