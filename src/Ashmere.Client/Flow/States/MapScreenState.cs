namespace Ashmere.States;

/// <summary>A full screen over the map. Whoever closes it is back on the map.</summary>
public abstract class MapScreenState : StateBase
{
    protected const PopupManager.OpenFlags OnTop = PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive;

    private PopupBase? _screen;
    private bool _hasLeft;

    /// <summary>The transition that leads back to the map.</summary>
    protected virtual string WayBack => "close";

    protected GlobalState GlobalState => GetParent<GlobalState>();

    protected MapState MapState => GetParent<MapState>();

    /// <summary>Opens the state's own screen.</summary>
    protected void Show<T>(PopupManager.OpenFlags flags, Action<T> initialize) where T : PopupBase => Open<T>(flags, popup =>
    {
        _screen = popup;
        PopupManager.Instance.PopupClosed += OnPopupClosed;
        initialize(popup);
        // Whatever closed later would take the screen along, as it lies above, and the words of its lesson.
        MapState.Controller?.CloseMapPopups();
    });

    /// <summary>Opens nothing when the player has left before it was loaded.</summary>
    protected void Open<T>(PopupManager.OpenFlags flags, Action<T> initialize) where T : PopupBase => PopupManager.Instance.Get<T>(_ =>
    {
        if (!_hasLeft)
            PopupManager.Instance.Open(flags, initialize);
    });

    /// <summary>Each exit begins with it: from here on a closed screen is no wish to leave.</summary>
    protected void Leave()
    {
        (_screen, _hasLeft) = (null, true);
        PopupManager.Instance.PopupClosed -= OnPopupClosed;
    }

    protected static void ShowTop(bool currencies, bool survivors) => PopupManager.Instance.Get<MainHUD>(hud => hud.ToggleTopHUD(currencies, survivors, false));

    /// <summary>The player closed it himself, as with Escape.</summary>
    private void OnPopupClosed(PopupBase popup)
    {
        if (popup == _screen)
            StateManager.Instance.ApplyStateTransition(WayBack);
    }
}
