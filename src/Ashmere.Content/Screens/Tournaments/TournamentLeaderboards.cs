/*
 * Gives two leaderboard popups the same page: each Design passes a new popup and the canvas to
 * LeaderboardPage.Fill and returns its result, so a layout change there reaches both. They differ
 * in popup type and in the path their Preview opens.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Model;
using Ashmere.UX.Popup.Tournament;
using Ashmere.UX.ViewModel.Tournament;
using static Ashmere.Content.Kit;

public sealed class TournamentLeaderboardPopupDesign : PopupDesign<TournamentLeaderboardPopup>
{
    protected override TournamentLeaderboardPopup Design(UiNode canvas) => LeaderboardPage.Fill(new TournamentLeaderboardPopup(), canvas);

    protected override void Preview(TournamentLeaderboardPopup popup) => popup.Initialize(PreviewCup.Controller, new TournamentLeaderboardPath(0, 0, 0, 3));
}

public sealed class TournamentTopLeaderboardPopupDesign : PopupDesign<TournamentTopLeaderboardPopup>
{
    protected override TournamentTopLeaderboardPopup Design(UiNode canvas) => LeaderboardPage.Fill(new TournamentTopLeaderboardPopup(), canvas);

    protected override void Preview(TournamentTopLeaderboardPopup popup) => popup.Initialize(PreviewCup.Controller, new TournamentLeaderboardPath(0, 2, 0, 0));
}
