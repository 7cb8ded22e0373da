namespace Ashmere.UX;

using Ashmere.Map;
using Korvane.Sdk.Core;
using Korvane.Sdk.DebugMenu;
using Korvane.Sdk.Logging;

/// <summary>Warns, once, a player who moves too fast.</summary>
public sealed class SpeedIndicator : SceneComponent
{
    private static readonly ILog s_log = LogManager.GetLogger<SpeedIndicator>();

    private PlayerSpeedController? _speedController;
    private LocationService? _locationService;
    private FrameRoutine? _showSpeedWarningRoutine;
    private bool _pendingOpen;

    [DebugMenuInput(500, "Debug/Speed Throttling/Show Speed Warning Popup")]
    public static void ShowSpeedWarningPopup() => PopupManager.Instance.Open<SpeedWarningPopup>(PopupManager.OpenFlags.SortOnTop, null);

    public void Initialize(PlayerSpeedController speedController, LocationService locationService)
    {
        Unfollow();
        (_speedController, _locationService) = (speedController, locationService);
        locationService.OnLocationChanged += OnLocationChanged;
        UpdateIndicator();
    }

    protected override void OnEnable() => UpdateIndicator();

    protected override void OnDestroy()
    {
        _pendingOpen = false;
        _showSpeedWarningRoutine?.Stop();
        Unfollow();
    }

    private void Unfollow()
    {
        if (_locationService != null)
            _locationService.OnLocationChanged -= OnLocationChanged;
    }

    private void OnLocationChanged(LocationServiceStatus status, LocationInfo location) => UpdateIndicator();

    private void UpdateIndicator()
    {
        if (_pendingOpen || _speedController is not { IgnoreSpeed: false, IsPassenger: false, IsPlayerMovingTooFast: true } speed)
            return;
        s_log.Warn(() => $"Moving too fast, speed: {speed.PlayerSpeedKmPerHour} (km/h), limit: {speed.SpeedLimitKmPerHour} (km/h)");
        _pendingOpen = true;
        // On a host that stays at work while this display is hidden.
        _showSpeedWarningRoutine = FrameRoutineRunner.Instance.StartRoutine(ShowSpeedWarning(speed));
    }

    private static IEnumerator ShowSpeedWarning(PlayerSpeedController speed)
    {
        do
        {
            yield return Wait.Seconds(1);
        }
        while (PopupManager.Instance.GetOpenPopupCount() > 0 || StoryManager.Instance.HasOngoingTutorial());
        if (!speed.IgnoreSpeed)
            PopupManager.Instance.Open<SpeedWarningPopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Initialize(speed));
    }
}
