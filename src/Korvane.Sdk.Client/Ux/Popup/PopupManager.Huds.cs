namespace Korvane.Sdk.UX.Popup;

public sealed partial class PopupManager
{
    public void OpenHud<T>(Action<T>? callback) where T : PopupBase => OpenHud(OpenFlags.Default, callback);

    /// <summary>Only <see cref="OpenFlags.OpenHidden"/> has a meaning for a head-up display.</summary>
    public void OpenHud<T>(OpenFlags openFlags, Action<T>? popupAvailableCallback) where T : PopupBase => Get<T>(hud =>
    {
        var hidden = openFlags.HasFlag(OpenFlags.OpenHidden);
        if (!_openHuds.Contains(hud) || (!hidden && hud.State != PopupBase.PopupState.Open))
        {
            // The last to open lies on top, however early it was loaded.
            _openHuds.Remove(hud);
            _openHuds.Add(hud);
            // Among canvases of one order the place in the tree decides: all displays come before all popups, so that
            // none lies over a popup that was open already.
            for (var i = _openHuds.Count - 1; i >= 0; i--)
                _openHuds[i].Transform.SetAsFirstSibling();
        }

        SetVisible(hud, !hidden);
        popupAvailableCallback?.Invoke(hud);
        if (!hidden)
            ShowHud(hud);
    });

    public void CloseHud<T>(Action<PopupBase>? closingCallback) where T : PopupBase
    {
        if (GetFromCache<T>() is { State: PopupBase.PopupState.Open } hud)
            CloseHud(hud, closingCallback);
    }

    public void CloseHud(PopupBase popup, Action<PopupBase>? closingCallback)
    {
        if (popup.Focused)
        {
            s_log.Trace(() => $"[POPUP] OnUnfocus HUD {popup.Owner.Name}");
            popup.Focused = false;
            popup.OnUnfocus();
        }

        s_log.Trace(() => $"[POPUP] OnClose HUD {popup.Owner.Name}");
        popup.OnClose();
        popup.State = PopupBase.PopupState.Closed;
        StartPopupRoutine(popup, coHandleTransitionOut(popup));
        closingCallback?.Invoke(popup);
        PopupClosed?.Invoke(popup);
        _openHuds.Remove(popup);
    }

    private void ShowHud(PopupBase hud)
    {
        if (hud.State == PopupBase.PopupState.Open)
        {
            s_log.Trace(() => $"[POPUP] OnFocus HUD {hud.Owner.Name}");
            hud.OnFocus();
            return;
        }

        hud.State = PopupBase.PopupState.Open;
        PopupOpened?.Invoke(hud);
        s_log.Trace(() => $"[POPUP] OnOpen HUD {hud.Owner.Name}");
        hud.InitializeCanvas();
        hud.OnOpen();
        if (hud.State == PopupBase.PopupState.Open)
        {
            s_log.Trace(() => $"[POPUP] OnFocus HUD {hud.Owner.Name}");
            hud.Focused = true;
            hud.OnFocus();
        }

        if (hud.State == PopupBase.PopupState.Open)
            StartPopupRoutine(hud, coHandleTransitionIn(hud));
        if (hud.PauseGame)
            PausingPopupOpened?.Invoke();
    }
}
