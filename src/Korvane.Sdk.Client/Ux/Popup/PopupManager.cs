namespace Korvane.Sdk.UX.Popup;

using System.Collections;
using Korvane.Engine;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;

/// <summary>
/// Opens, stacks, shows, focuses and closes all popups. Each popup is made once, from the scene of its class name, and
/// kept. Head-up displays are popups too, but stand in no order and hide nothing.
/// </summary>
public sealed partial class PopupManager : SingletonComponent<PopupManager>
{
    private static readonly ILog s_log = LogManager.GetLogger<PopupManager>();

    private readonly List<PopupBase> _instantiatedPopups = [];
    private readonly PushPopList<PopupBase> _openPopups = [];
    private readonly List<PopupBase> _openHuds = [];
    private readonly HashSet<PopupBase> _visiblePopups = [];
    private readonly HashSet<PopupBase> _transitioningPopups = [];
    private readonly Dictionary<PopupBase, FrameRoutine> _transitions = [];

    /// <summary>What was asked of a class while it still loads, in the order of asking.</summary>
    private readonly Dictionary<Type, List<Action<PopupBase>>> _creating = [];

    private PopupBase? _focused;

    public event OnPopupChangedEventHandler? FocusChanged;
    public event OnPopupOpened? PopupOpened;

    /// <summary>Once for each popup that somebody closes, and for those that close with it; not when the whole stack is cleared.</summary>
    public event OnPopupClosed? PopupClosed;

    public event OnPopupCreated? PopupCreated;
    public event Action? PausingPopupOpened;
    public event Action? PausingPopupClosed;

    /// <summary>Whether a popup still loads or comes in, so that what it is going to cover still shows.</summary>
    public bool IsArriving => _creating.Count > 0 || _openPopups.Exists(_transitioningPopups.Contains);

    public void Get<T>(Action<T>? popupAvailableCallback) where T : PopupBase
    {
        if (GetFromCache<T>() is { } popup)
        {
            popupAvailableCallback?.Invoke(popup);
            return;
        }

        if (!_creating.TryGetValue(typeof(T), out var waiting))
        {
            _creating.Add(typeof(T), waiting = []);
            StartRoutine(CreatePopupRoutine<T>(null));
        }

        if (popupAvailableCallback != null)
            waiting.Add(created => popupAvailableCallback((T)created));
    }

    /// <summary>Only a popup of this very class: one derived from it is another popup.</summary>
    public T? GetFromCache<T>() where T : PopupBase => Find<T>(_instantiatedPopups);

    public void Open<T>() where T : PopupBase => Open<T>(OpenFlags.Default, null);

    public void Open<T>(Action<T>? openCallback) where T : PopupBase => Open(OpenFlags.Default, openCallback);

    /// <summary>The callback fills the popup with its data before it shows.</summary>
    public void Open<T>(OpenFlags openFlags, Action<T>? callback) where T : PopupBase =>
        Get<T>(popup => Open(popup, openFlags, callback == null ? null : () => callback(popup)));

    /// <summary>False when the popup isn't open. One that still loads closes as soon as it has opened.</summary>
    public bool Close<T>(Action<T>? popupAvailableCallback = null) where T : PopupBase
    {
        if (!IsOpen<T>())
            return false;
        Get<T>(popup =>
        {
            var closed = TakeDown(popup);
            if (popupAvailableCallback != null)
            {
                s_log.Trace(() => $"[POPUP] Close Callback {popup.Owner.Name}");
                popupAvailableCallback(popup);
            }

            Report(closed);
        });
        return true;
    }

    /// <summary>A popup that still loads counts as open.</summary>
    public bool IsOpen<T>() where T : PopupBase =>
        Find<T>(_openPopups) is { } popup ? popup.State == PopupBase.PopupState.Open : _creating.ContainsKey(typeof(T));

    public bool IsOpen(PopupBase popup) => _openPopups.Contains(popup) && popup.State == PopupBase.PopupState.Open;

    public void Toggle<T>(Action<T>? toggleCallback) where T : PopupBase
    {
        if (IsOpen<T>())
            Close(toggleCallback);
        else
            Open(toggleCallback);
    }

    public int GetOpenPopupCount() => _openPopups.Count;

    public void CloseAll() => Close(null);

    /// <summary>Closes what the player sees on top.</summary>
    public void CloseTop()
    {
        if (FindTopmost(_openPopups.FindAll(static popup => popup.Visible)) is { } top)
            Close(top);
    }

    /// <summary>Closes a popup and, unless it is additive, all above it; without one, the whole stack.</summary>
    public void Close(PopupBase? popup)
    {
        var closed = TakeDown(popup);
        if (popup != null)
            Report(closed);
    }

    public void BringToTop(PopupBase popup)
    {
        _openPopups.Remove(popup);
        _openPopups.Push(popup);
    }

    public PopupBase? FindTopmostPopup() => FindTopmost(_openPopups);
    public PopupBase? FindTopmostHUD() => FindTopmost(_openHuds);

    public void RefreshSorting()
    {
        for (var i = _openPopups.Count - 1; i >= 0; i--)
            _openPopups[i].SetSortingOrder(i);
    }

    /// <summary>The popup that had the focus keeps it for itself, and gets it anew when it is on top again.</summary>
    public void Focus(PopupBase? popup)
    {
        _focused = popup;
        if (popup != null)
        {
            s_log.Trace(() => $"[POPUP] OnFocus {popup.Owner.Name}");
            popup.Focused = true;
            popup.OnFocus();
        }

        FocusChanged?.Invoke(popup);
    }

    public void Unfocus(PopupBase popup)
    {
        if (_focused == null || _focused != popup)
            return;
        s_log.Trace(() => $"[POPUP] OnUnfocus {popup.Owner.Name}");
        popup.Focused = false;
        popup.OnUnfocus();
        _focused = null;
    }

    public void SetVisible(PopupBase popup, bool visibility)
    {
        if (visibility)
            _visiblePopups.Add(popup);
        else
            _visiblePopups.Remove(popup);
        popup.Visible = visibility;
        var active = visibility || popup.KeepActive;
        s_log.Trace(() => $"[POPUP] SetVisible {popup.Owner.Name} V/A: {visibility}/{active}");
        foreach (var canvas in popup.Owner.GetAllBelow<Canvas>(includeInactive: true))
            canvas.Enabled = visibility;
        popup.Owner.Active = active;
    }

    /// <summary>Ends every popup and display, also those that insist on staying open, and whatever still loads.</summary>
    public void DestroyPopups()
    {
        Close(null);
        foreach (var popup in _openPopups.ToArray())
            CloseHud(popup, null);
        for (var i = Transform.ChildCount - 1; i >= 0; i--)
            Transform.Children[i].Owner.Destroy();
        _focused = null;
        _openPopups.Clear();
        _instantiatedPopups.Clear();
        _creating.Clear();
        _visiblePopups.Clear();
    }

    public IEnumerator CreatePopupRoutine<T>(Action<T>? popupAvailableCallback) where T : PopupBase
    {
        var sceneName = typeof(T).Name;
        _creating.TryGetValue(typeof(T), out var waiting);
        SceneLoading loading;
        do
        {
            loading = World.LoadScene(sceneName, additive: true);
            while (!loading.Done)
                yield return null;
        }
        while (loading.Scene is { Loaded: false }); // The game has gone to another scene meanwhile, which ends all others.

        // Emptied meanwhile: nobody waits any more.
        if (waiting != null && _creating.GetValueOrDefault(typeof(T)) != waiting)
        {
            if (loading.Scene != null)
                yield return World.UnloadScene(loading.Scene);
            yield break;
        }

        _creating.Remove(typeof(T));
        var popup = loading.Scene?.Find<T>(includeInactive: true);
        if (popup == null)
        {
            if (loading.Scene != null)
                World.UnloadScene(loading.Scene);
            throw new InvalidOperationException($"Could not find a scene setup with '{sceneName}' class in it.");
        }

        World.ActiveScene.Add(popup.Owner);
        World.UnloadScene(loading.Scene!);
        _instantiatedPopups.Add(popup);
        popup.Transform.SetParent(Transform, keepWorld: true);
        popup.Ended += () => Forget(popup);
        PopupCreated?.Invoke(popup);
        popupAvailableCallback?.Invoke(popup);
        foreach (var request in waiting ?? [])
            request(popup);
    }

    public FrameRoutine StartPopupRoutine(PopupBase popup, IEnumerator routine)
    {
        if (_transitions.Remove(popup, out var running))
            running.Stop();
        var started = StartRoutine(routine);
        _transitions[popup] = started;
        return started;
    }

    public IEnumerator coHandleTransitionIn(PopupBase popup)
    {
        _transitioningPopups.Add(popup);
        foreach (var step in Steps(popup, popup.TransitionIn(), PopupBase.PopupState.Open, "TransIn"))
            yield return step;
        _transitioningPopups.Remove(popup);
        // Not before: what vanishes while this one still arrives would leave a gap.
        if (popup.State == PopupBase.PopupState.Open)
            HideBelow(popup);
    }

    public IEnumerator coHandleTransitionOut(PopupBase popup)
    {
        if (popup.Visible)
        {
            _transitioningPopups.Add(popup);
            foreach (var step in Steps(popup, popup.TransitionOut(), PopupBase.PopupState.Closed, "TransOut"))
                yield return step;
            if (popup.State == PopupBase.PopupState.Closed)
                SetVisible(popup, false);
        }

        _transitioningPopups.Remove(popup);
    }

    /// <summary>Those of a transition for as long as the popup stays in the state that it leads to.</summary>
    private static IEnumerable<object?> Steps(PopupBase popup, IEnumerator transition, PopupBase.PopupState state, string name)
    {
        using var ending = transition as IDisposable;
        if (!transition.MoveNext())
            yield break;
        s_log.Trace(() => $"[POPUP] {name}:Start {popup.Owner.Name}");
        do
        {
            yield return transition.Current;
        }
        while (popup.State == state && transition.MoveNext());
        var end = popup.State == state ? "End" : "Interrupted";
        s_log.Trace(() => $"[POPUP] {name}:{end} {popup.Owner.Name}");
    }

    private static T? Find<T>(List<PopupBase> popups) where T : PopupBase => (T?)popups.Find(static popup => popup.GetType() == typeof(T));

    private static PopupBase? FindTopmost(List<PopupBase> popups)
    {
        PopupBase? top = null;
        foreach (var popup in popups)
        {
            if (popup.State == PopupBase.PopupState.Open && (top == null || popup.BaseSortingDepth > top.BaseSortingDepth))
                top = popup;
        }

        return top;
    }

    private void Open(PopupBase popup, OpenFlags openFlags, Action? callback)
    {
        var name = popup.Owner.Name;
        if (_openPopups.Count > 0 && _openPopups.Peek() is { ForceKeepOpen: true } top)
        {
            s_log.Warn(() => $"[POPUP]\u00A0Open Popup {top.Owner.Name} has defined OpenFlags.ForceKeepOpen. Refusing to open {name} on top of it.");
            return;
        }

        if (openFlags.HasFlag(OpenFlags.CloseOthers))
            CloseAll();
        if (popup.SortOnTopDepth && (popup.Cameras.Count == 0 || popup.Owner.GetBelow<Canvas>(includeInactive: true) is { Mode: CanvasMode.Overlay }))
            s_log.Warn(() => $"[POPUP]\u00A0Popup {name} has defined OpenFlags.SortOnTop but does not use suitable render mode or have cameras assigned!");
        if (popup.FlagsImmutable)
            s_log.Debug(() => $"Popup {name} is already open. Refreshing..");
        else
            popup.FixFlags(openFlags);

        bool hidden = openFlags.HasFlag(OpenFlags.OpenHidden), wasVisible = popup.Visible;
        SetVisible(popup, !hidden);
        if (callback != null)
        {
            s_log.Trace(() => $"[POPUP] Open Callback {name}");
            try
            {
                callback();
            }
            catch
            {
                // Nobody could close what is seen but not open.
                SetVisible(popup, wasVisible);
                throw;
            }
        }

        if (hidden)
            return;
        if (popup.State == PopupBase.PopupState.Open)
        {
            BringToTop(popup);
            HideBelow(popup);
            RefreshSorting();
            Focus(popup);
            return;
        }

        popup.Transform.SetAsLastSibling();
        _openPopups.Push(popup);
        RefreshSorting();
        popup.State = PopupBase.PopupState.Open;
        PopupOpened?.Invoke(popup);
        s_log.Trace(() => $"[POPUP] OnOpen {name}");
        popup.InitializeCanvas();
        popup.OnOpen();
        // A popup may close itself again at once.
        if (popup.State == PopupBase.PopupState.Open)
            Focus(popup);
        if (popup.State == PopupBase.PopupState.Open)
            StartPopupRoutine(popup, coHandleTransitionIn(popup));
        if (popup.PauseGame)
            PausingPopupOpened?.Invoke();
    }

    private void HideBelow(PopupBase popup)
    {
        if (popup.Additive)
            return;
        for (var i = _openPopups.IndexOf(popup) - 1; i >= 0; i--)
        {
            var below = _openPopups[i];
            SetVisible(below, false);
            if (!below.Additive)
                return;
        }
    }

    /// <summary>Answers the popups that closed.</summary>
    private List<PopupBase> TakeDown(PopupBase? popup)
    {
        List<PopupBase> closed = [];
        if (_openPopups.Count == 0 || (popup != null && !IsOpen(popup)))
            return closed;
        PopupBase? before = FindTopmostPopup(), after;
        if (popup is { Additive: true })
        {
            Take(popup);
            closed.Add(popup);
            // The page below went with it when something else covered both, and only the upper one came back then.
            if (_openPopups.LastOrDefault() is { Visible: false } below)
                SetVisible(below, true);
            after = FindTopmostPopup();
        }
        else
        {
            for (var i = _openPopups.Count - 1; i >= 0; i--)
            {
                var top = _openPopups[i];
                if (top.ForceKeepOpen && top != popup)
                {
                    s_log.Warn(() => $"Popup {top.Owner.Name} must be explicitly closed (due to OpenFlags.ForceKeepOpen). Unable to continue.");
                    return closed;
                }

                Take(top);
                closed.Add(top);
                if (top == popup)
                    break;
                // A popup may close or open others while it closes.
                i = System.Math.Min(i, _openPopups.Count);
            }

            after = FindTopmostPopup();
            if (after != null)
                SetVisible(after, true);
        }

        if (after != before)
            Focus(after);
        if (popup is { PauseGame: true })
            PausingPopupClosed?.Invoke();
        return closed;
    }

    private void Report(List<PopupBase> closed)
    {
        foreach (var popup in closed)
            PopupClosed?.Invoke(popup);
    }

    private void Take(PopupBase popup)
    {
        Unfocus(popup);
        _openPopups.Remove(popup);
        s_log.Trace(() => $"[POPUP] OnClose {popup.Owner.Name}");
        popup.OnClose();
        popup.State = PopupBase.PopupState.Closed;
        StartPopupRoutine(popup, coHandleTransitionOut(popup));
    }

    private void Forget(PopupBase popup)
    {
        _instantiatedPopups.Remove(popup);
        _openPopups.Remove(popup);
        _openHuds.Remove(popup);
        _visiblePopups.Remove(popup);
        _transitioningPopups.Remove(popup);
        if (_transitions.Remove(popup, out var running))
            running.Stop();
    }
}
