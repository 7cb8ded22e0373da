namespace Ashmere.UX.Popup;

using Ashmere.Map;
using Korvane.Sdk.Logging;

/// <summary>The only way to the sheet that covers the map while the player's place is missing.</summary>
public static class PermissionPopupHelper
{
    private const PopupManager.OpenFlags OpenFlags = PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive;

    private static readonly ILog s_log = LogManager.GetLogger(typeof(PermissionPopupHelper).FullName!);
    private static LocationPermissionPopup? s_popup;
    private static PlayerModel? s_playerModel;

    public enum State
    {
        Closed = 0,
        TutorialEnterMapPage = 1,
        CheckingLocationPage = 2,
        UnableToLocatePage = 3,
    }

    public static bool IsOpen => PopupManager.Instance.IsOpen<LocationPermissionPopup>();

    /// <summary>Closed here and not opened since. A sheet that is still loading then doesn't show.</summary>
    public static bool IsClosed { get; private set; }

    public static void Init(PlayerModel? playerModel) => s_playerModel = playerModel;

    public static void Open(
        LocationService locationService, FirstTimeLocationAnalyticsEvents firstTimeLocationAnalytics, LocationEvent locationEvent, State state)
    {
        IsClosed = false;
        if (!IsOpen)
        {
            PopupManager.Instance.Open<LocationPermissionPopup>(OpenFlags, popup =>
            {
                if (IsClosed)
                    popup.Dismiss();
                else
                    Show(s_popup = popup);
            });
        }
        else if (s_popup != null)
        {
            Show(s_popup);
        }
        else
        {
            s_log.Warn(() => $"PermissionPopupHelper is in an invalid state! Cannot re-open while in {state}");
        }

        void Show(LocationPermissionPopup popup)
        {
            PopupManager.Instance.GetFromCache<MapHUD>()?.DisableMap();
            popup.Init(locationService, firstTimeLocationAnalytics, locationEvent, s_playerModel);
            popup.ShowState(state);
        }
    }

    public static void Close()
    {
        IsClosed = true;
        if (s_popup == null)
            return;

        PopupManager.Instance.GetFromCache<MapHUD>()?.EnableMap();
        s_popup.Dismiss();
        s_popup = null;
    }

    public static void TryUpdatePopUpState(State state)
    {
        s_popup = s_popup.Alive() ?? PopupManager.Instance.GetFromCache<LocationPermissionPopup>();
        s_popup?.ShowState(state);
    }
}
