using System.Collections;
using Ashmere.UX.Popup;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.States;

/// <summary>The player looks at his cards.</summary>
public sealed class InventoryViewState : StateBase
{
    protected internal override IEnumerator OnEnter()
    {
        var session = GetParent<GlobalState>();
        PopupManager.Instance.Open<CollectionPopup>(
            PopupManager.OpenFlags.CloseOthers, popup => popup.Initialize(session.Pipeline, session.PlayerController!, session.PlayerInfoController));
        PopupManager.Instance.PopupClosed += OnPopupClosed;
        yield break;
    }

    protected internal override IEnumerator OnExit()
    {
        PopupManager.Instance.PopupClosed -= OnPopupClosed;
        PopupManager.Instance.CloseAll();
        yield break;
    }

    /// <summary>The player closed the page itself, as with Escape.</summary>
    private static void OnPopupClosed(PopupBase popup)
    {
        if (popup is CollectionPopup)
            StateManager.Instance.ApplyStateTransition("close");
    }
}
