namespace Ashmere.States;

using Ashmere.UX.Popup.Tournament;

/// <summary>The player is at the cup.</summary>
public sealed class TournamentState : MapScreenState
{
    protected internal override IEnumerator OnEnter()
    {
        // Whoever comes from a fight goes on with the cup, and stays until he leaves it himself.
        GlobalState.TournamentController.SetAttemptFinished();
        Show<TournamentPopup>(PopupManager.OpenFlags.SortOnTop, popup =>
        {
            popup.Initialize(GlobalState.TournamentController, GlobalState.GuildQuestController, GlobalState.QuestsAndBattlePassController);
            MapState.DisableMapDelayed();
            PopupManager.Instance.CloseHud<TransitionHUD>(null);
        });
        yield break;
    }

    protected internal override IEnumerator OnExit()
    {
        Leave();
        PopupManager.Instance.Close<TournamentPopup>();
        yield break;
    }
}
