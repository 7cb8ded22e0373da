/*
 * Shows the quests and passes popup on top and closes it by its type on exit, where some other map
 * screens close everything.
 */
namespace Ashmere.States;

using Ashmere.UX.ViewModel;

/// <summary>The player looks at his quests and passes.</summary>
public sealed class QuestsAndBattlePassViewState : MapScreenState
{
    protected internal override IEnumerator OnEnter()
    {
        Show<QuestsAndBattlePassPopup>(OnTop, popup =>
        {
            popup.Init(new QuestsAndBattlePassReferences(
                GlobalState.Pipeline, GlobalState.Player!, GlobalState.QuestsAndBattlePassController, popup.Owner.GetBelow<Canvas>()));
            // Part of the popup's set-up, so the map is not switched off before the popup exists.
            MapState.DisableMapDelayed();
        });
        yield break;
    }

    protected internal override IEnumerator OnExit()
    {
        Leave();
        PopupManager.Instance.Close<QuestsAndBattlePassPopup>();
        yield break;
    }
}
