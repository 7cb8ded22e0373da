namespace Ashmere.UX.Popup;

using Ashmere.Map;
using Korvane.Sdk.Logging;

/// <summary>Covers the map while the player's place is missing, and offers what may help.</summary>
public sealed class LocationPermissionPopup : PopupBase
{
    private const string HelpshiftFaqKey = "LocationPermissionsPopup.HelpshiftFAQ";

    private static readonly ILog s_log = LogManager.GetLogger<LocationPermissionPopup>();

    private LocationService? _locationService;
    private FirstTimeLocationAnalyticsEvents? _analytics;
    private PlayerModel? _playerModel;
    private Color? _dimmerColor;
    private float _fader = 1;
    private bool _dismissed;

    public SceneObject EnterMapPage { get; set; } = null!;

    public SceneObject CheckingLocationPage { get; set; } = null!;

    public SceneObject UnableToLocatePage { get; set; } = null!;

    public UiText ExtraMessage { get; set; } = null!;

    public UiShape Dimmer { get; set; } = null!;

    /// <summary>How many seconds the sheet takes to go.</summary>
    public float FadeTime { get; set; } = 0.5f;

    public void Init(
        LocationService? locationService, FirstTimeLocationAnalyticsEvents analytics, LocationEvent locationEvent, PlayerModel? playerModel)
    {
        _locationService = locationService;
        _analytics = analytics;
        _playerModel = playerModel;
        var message = Localization.Instance.GetText("LocationPermissionPopup.UnableToLocatePage.ExtraMessage");
        ExtraMessage.Text = locationEvent == LocationEvent.NO_EVENTS ? message : $"({(int)locationEvent}): {message}";
        _dimmerColor ??= Dimmer.Color;
        _dismissed = false;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        StoryManager.Instance.Event(GameEvent.LocationPermissionPopupOpened, null);
    }

    public void ShowState(PermissionPopupHelper.State state)
    {
        EnterMapPage.Active = state == PermissionPopupHelper.State.TutorialEnterMapPage;
        CheckingLocationPage.Active = state == PermissionPopupHelper.State.CheckingLocationPage;
        UnableToLocatePage.Active = state == PermissionPopupHelper.State.UnableToLocatePage;
        if (UnableToLocatePage.Active)
            StoryManager.Instance.Pipeline?.ExecuteCommand(
                new ReportLocationPermissionStepCommand(LocationPermissionLoopEvents.LocationPermissionSettingsScreen));
    }

    /// <summary>Fades out and closes.</summary>
    public void Dismiss()
    {
        ShowState(PermissionPopupHelper.State.Closed);
        _dismissed = true;
    }

    public void OnReloadClick()
    {
        _analytics?.ReloadClick();
        if (_locationService == null)
        {
            s_log.Error(() => "Cannot perform reload. LocationService is null!");
            return;
        }

        ShowState(PermissionPopupHelper.State.CheckingLocationPage);
        _locationService.RestartLocationService(true);
    }

    public void OnSettingsClick()
    {
        _analytics?.SettingsClick();
        if (_locationService == null)
        {
            s_log.Error(() => "Cannot open settings. LocationService is null!");
            return;
        }

        StoryManager.Instance.Event(GameEvent.OnChangeLocationSettingsClick, null);
        if (_locationService.HasLocationPermissions())
            _locationService.OpenLocationSettings();
        else
            _locationService.OpenApplicationSettings();
    }

    public void OnHelpClick()
    {
        _analytics?.HelpClick();
        HelpshiftManager.Instance.ShowSingleFAQ(ReadHelpshiftFaqId(), [], _playerModel);
    }

    protected override void OnFrame()
    {
        var target = _dismissed ? 0 : 1;
        var step = FadeTime > 0 ? World.Clock.Delta / FadeTime : 1;
        _fader = _fader < target ? float.Min(_fader + step, target) : float.Max(_fader - step, target);
        if (_dimmerColor is { } color)
            Dimmer.Color = color.WithAlpha(color.A * _fader);

        if (!_dismissed || _fader > 0)
            return;

        s_log.Info(() => "Closing LocationPermissionPopup");
        _dismissed = false;
        PopupManager.Instance.Close(this);
    }

    private static string ReadHelpshiftFaqId()
    {
        const string ifMissing = "984";
        if (Ged.Instance.Find<Configuration>(HelpshiftFaqKey) is { } row)
            return row.StringValue;

        s_log.Error(() => $"No config entry for: {HelpshiftFaqKey}, using default value {ifMissing}");
        return ifMissing;
    }
}
