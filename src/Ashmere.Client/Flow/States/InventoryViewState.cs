namespace Ashmere.States;

/// <summary>The player looks at his cards.</summary>
public sealed class InventoryViewState : MapScreenState
{
    private CollectionPopup? _popup;

    protected internal override IEnumerator OnEnter()
    {
        Show<CollectionPopup>(PopupManager.OpenFlags.CloseOthers, popup =>
        {
            popup.Initialize(GlobalState.Pipeline, GlobalState.PlayerController, GlobalState.PlayerInfoController);
            (_popup, popup.KeepActive) = (popup, true);
        });
        ShowTop(currencies: true, survivors: false);
        yield break;
    }

    protected internal override IEnumerator OnExit()
    {
        Leave();
        if (_popup != null)
            _popup.KeepActive = false;
        PopupManager.Instance.CloseAll();
        ShowTop(currencies: true, survivors: true);
        yield break;
    }
}
