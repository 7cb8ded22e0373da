/*
 * Opens the shop in place of other popups and reports the visit to the story. The survivors at the
 * top are hidden meanwhile, and exit has to bring them back.
 */
namespace Ashmere.States;

/// <summary>The player is in the shop.</summary>
public sealed class ShopState : MapScreenState
{
    protected internal override IEnumerator OnEnter()
    {
        Show<ShopPopup>(PopupManager.OpenFlags.CloseOthers, popup => popup.Initialize(
            GlobalState.Pipeline, GlobalState.ShopProductController!.ShopViewModel, ignoreAutoScroll: false));
        StoryManager.Instance.Event(GameEvent.EnterShop, null);
        ShowTop(currencies: true, survivors: false);
        yield break;
    }

    protected internal override IEnumerator OnExit()
    {
        Leave();
        PopupManager.Instance.CloseAll();
        ShowTop(currencies: true, survivors: true);
        yield break;
    }
}
