using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.UX.Popup.Tournament;
using Ashmere.UX.ViewModel.Tournament;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class TournamentRoundResultPopupDesign : PopupDesign<TournamentRoundResultPopup>
{
    protected override TournamentRoundResultPopup Design(UiNode canvas)
    {
        UiNode sheet = Sheet(36);
        sheet.Find("GripRow")!.Active = false;
        canvas.Add(new UiNode("Content")
        {
            ViewModel(out TournamentRoundResultViewModel vm).Out(out var controller),
            new FadeEntrance(),
            new UiHitArea(),
            CupView.Create(out _, out _),
            Text("", Lettering.Result with { Size = 140, LineHeight = 0.92f }, Colors.Bone, At.UpperLeft, wrap: true).Top(400, 40, SheetMargin).BindValue(() => vm.Title),
            sheet,
        }.Fill());
        sheet.Add(Row(26,
            new UiNode("Sign")
            {
                new UiShape { Color = Colors.Mere, Corners = new Corners(46, 16), TakesInput = false },
                Icon(Icons.Check, 56, Colors.Bone).Anchor(At.Middle),
            }.Size(92, 100).BindActive(() => vm.PlayerWasPromoted),
            Text("", Lettering.Title with { Size = 60 }, wrap: true).Grow().BindValue(() => vm.RankText)).BindActive(() => vm.HasPlayerRank));
        sheet.Add(Button("", large: true).Named("OpenRewardButton").BindText(() => vm.HasReward, "TournamentRoundResultPopup.OpenReward", "TournamentRoundResultPopup.GoOn").BindClick("OnCloseClick"));
        return new TournamentRoundResultPopup { Controller = controller };
    }

    protected override void Preview(TournamentRoundResultPopup popup) =>
        popup.Initialize(Ged.Instance.TournamentLookup, new TournamentLeaderboardPath(0, 0, 0, 3), PreviewCup.Controller, null, null, playerRank: 11, playerWasPromoted: true);
}
