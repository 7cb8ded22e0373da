/*
 * Opens the guild quest popup over what is already open, and closes all popups on exit.
 */
namespace Ashmere.States;

/// <summary>The player looks at his guild's board.</summary>
public sealed class QuestViewState : MapScreenState
{
    protected internal override IEnumerator OnEnter()
    {
        // Season and board are checked before the popup is given the same controller.
        GlobalState.GuildQuestController.CheckSeasonState();
        GlobalState.GuildQuestController.CheckBoardState();
        Show<QuestPopup>(PopupManager.OpenFlags.Additive, popup =>
        {
            popup.Initialize(GlobalState.GuildQuestController, GlobalState.PlayerInfoController!, GlobalState.GuildController, GlobalState.PlayerController);
            // Waits for the popup's set-up, so the map stays until then.
            MapState.DisableMapDelayed();
        });
        ShowTop(currencies: true, survivors: true);
        yield break;
    }

    protected internal override IEnumerator OnExit()
    {
        Leave();
        PopupManager.Instance.CloseAll();
        yield break;
    }
}
