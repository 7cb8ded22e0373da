namespace Ashmere.Content.Screens;

using Ashmere.Model;
using Ashmere.UX.Popup.Tournament;
using Ashmere.UX.ViewModel.Tournament;
using static Ashmere.Content.Kit;

public sealed class TournamentRoundResultPopupDesign : PopupDesign<TournamentRoundResultPopup>
{
    protected override TournamentRoundResultPopup Design(UiNode canvas)
    {
        var sheet = Sheet(36);
        canvas.Add(new UiNode("Content")
        {
            ViewModel(out TournamentRoundResultViewModel vm).Out(out var controller),
            new FadeEntrance(),
            new UiHitArea(),
            RegattaStage.Create(out var crew).Out(out var regatta),
            Text("", Lettering.Result with { Size = 140, LineHeight = 0.92f }, Colors.Bone, At.UpperLeft, wrap: true).Top(400, 40, SheetMargin).BindValue(() => vm.Title),
            sheet,
        }.Fill());
        regatta.Add(Sail(vm, out var number));
        crew.Number = number.Rect();
        number.Bind(() => vm.Team, (UiText _, IReadOnlyList<string> team) => crew.Show(team));
        sheet.Add(Row(26,
            new UiNode("Sign")
            {
                new UiShape { Color = Colors.Mere, Corners = new Corners(46, 16), TakesInput = false },
                Icon(Icons.Check, 56, Colors.Bone).Anchor(At.Middle),
            }.Size(92, 100).BindActive(() => vm.PlayerWasPromoted),
            Text("", Lettering.Title with { Size = 60 }, wrap: true).Grow().BindValue(() => vm.RankText)));
        sheet.Add(Button("", large: true).Named("OpenRewardButton")
            .BindText(() => vm.HasReward, "TournamentRoundResultPopup.OpenReward", "TournamentRoundResultPopup.GoOn").BindClick("OnCloseClick"));
        return new TournamentRoundResultPopup { Controller = controller };
    }

    /// <summary>The rank on the sail, which rocks about the boat's foot.</summary>
    private static UiNode Sail(TournamentRoundResultViewModel vm, out UiNode number)
    {
        var text = Text("", Lettering.Logo with { Size = 330, Spacing = -0.02f }, Colors.Ink, At.Middle).Size(500, 400).Anchor(At.Middle, -142, 579)
            .BindCount(() => vm.CountedRank, wait: 0.3f).BindActive(() => vm.HasPlayerRank);
        text.Transform.LocalAngles = new(0, 0, -8);
        return number = new UiNode("Number") { text }.Size(2, 2).Anchor(At.Middle, -13, -390);
    }

    protected override void Preview(TournamentRoundResultPopup popup) =>
        popup.Initialize(Ged.Instance.TournamentLookup, new TournamentLeaderboardPath(0, 0, 0, 3), PreviewCup.Controller, null, null, playerRank: 11, playerWasPromoted: true);
}
