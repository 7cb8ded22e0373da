namespace Ashmere.UX.Popup;

using Ashmere.Map;

/// <summary>Ends free roam: at once when its time is over, else when the player says so. It stays until his real place is known.</summary>
public sealed class EndOfFreeRoamPopup : PopupBase
{
    private EndFreeRoamViewModel _viewModel = null!;
    private MapController _mapController = null!;
    private LocationService _locationService = null!;
    private FrameRoutine? _show;
    private bool _fadeInFinished, _canFadeOutNow, _freeRoamStopped, _canceledByPlayer;

    public float BackgroundFadeInDuration { get; set; } = 0.5f;
    public float ActionPromptDelayBeforeFadeIn { get; set; } = 0.2f;
    public float ActionPromptFadeInDuration { get; set; } = 0.5f;
    public float LoadingTextDelayBeforeFadeIn { get; set; } = 0.2f;
    public float LoadingTextFadeInDuration { get; set; } = 0.5f;
    public float DelayIfLocationChanged { get; set; } = 1;
    public float ActionPromptFadeOutDuration { get; set; } = 0.5f;
    public float BackgroundDelayBeforeFadeOut { get; set; } = 0.1f;
    public float BackgroundFadeOutDuration { get; set; } = 0.5f;

    /// <summary>Whoever can't be found by then goes back to the map, which knows how to say so.</summary>
    public float LongestSearch { get; set; } = 12;

    // Parts of the design: the view model's place, and three layers.
    public MviController _mviController { get; set; } = null!;
    public FadeController _backgroundFadeController { get; set; } = null!;
    public FadeController _actionPromptFadeController { get; set; } = null!;
    public FadeController _loadingFadeController { get; set; } = null!;

    public bool StopButtonPressed { get; private set; }

    public bool CancelButtonPressed { get; private set; }

    /// <summary>It is decided.</summary>
    public bool GoesHome => _freeRoamStopped;

    /// <summary>The question is there to be seen.</summary>
    public bool EffectsHolder { get; private set; }

    /// <param name="player">Who roams.</param>
    /// <param name="pipeline">Of the session.</param>
    /// <param name="mapController">Ends it.</param>
    /// <param name="locationService">Tells where the player is in truth.</param>
    /// <param name="canceledByPlayer">He asked for it, and has to say so once more.</param>
    public void Initialize(PlayerModel player, CommandPipeline pipeline, MapController mapController, LocationService locationService, bool canceledByPlayer)
    {
        (_mapController, _locationService, _canceledByPlayer) = (mapController, locationService, canceledByPlayer);
        StopButtonPressed = CancelButtonPressed = EffectsHolder = _fadeInFinished = _canFadeOutNow = _freeRoamStopped = false;
        _viewModel = new EndFreeRoamViewModel(player, pipeline, this);
        _mviController.Bind(_viewModel).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 1000);
        _show = StartRoutine(Show());
    }

    public void OnStopClick()
    {
        if (!_fadeInFinished || StopButtonPressed)
            return;
        StopButtonPressed = true;
        _viewModel.MarkDirty();
        StopFreeRoam();
    }

    public void OnCancelClick()
    {
        if (!_fadeInFinished || CancelButtonPressed)
            return;
        _canFadeOutNow = CancelButtonPressed = true;
        _viewModel.MarkDirty();
    }

    public override void OnClose()
    {
        _locationService?.OnLocationChanged -= OnLocationChanged;
        _show?.Stop();
        base.OnClose();
    }

    private void StopFreeRoam()
    {
        _locationService.OnLocationChanged += OnLocationChanged;
        _mapController.StopFreeRoam();
        _freeRoamStopped = true;
    }

    private void OnLocationChanged(LocationServiceStatus status, LocationInfo fix)
    {
        if (status != LocationServiceStatus.LocationAvailable)
            return;
        _canFadeOutNow = true;
        _viewModel.MarkDirty();
    }

    private IEnumerator Show()
    {
        _backgroundFadeController.ForceHide();
        _actionPromptFadeController.ForceHide();
        _loadingFadeController.ForceHide();
        yield return null;
        _backgroundFadeController.DoFadeIn(BackgroundFadeInDuration, null);
        if (_canceledByPlayer)
        {
            yield return Wait.Seconds(ActionPromptDelayBeforeFadeIn);
            SetEffects(true);
            _actionPromptFadeController.DoFadeIn(ActionPromptFadeInDuration, () => _fadeInFinished = true);
        }
        else
        {
            yield return Wait.Seconds(LoadingTextDelayBeforeFadeIn);
            _loadingFadeController.DoFadeIn(LoadingTextFadeInDuration, () => _fadeInFinished = true);
        }

        while (!_fadeInFinished)
            yield return null;
        if (!_canceledByPlayer)
            StopFreeRoam();
        while (!_freeRoamStopped && !_canFadeOutNow)
        {
            // Whoever hasn't answered by the end of his time goes home.
            if (_viewModel.IsOver)
                OnStopClick();
            yield return null;
        }

        if (_canceledByPlayer)
            _actionPromptFadeController.DoFadeOut(ActionPromptFadeOutDuration, OnAnswered);
        for (float searched = 0; !_canFadeOutNow && searched < LongestSearch; searched += World.Clock.Delta)
            yield return null;
        if (!_canFadeOutNow)
            _locationService.ReturnToPreviousLocation();

        if (_freeRoamStopped)
        {
            while (EffectsHolder)
                yield return null;
            yield return Wait.Seconds(DelayIfLocationChanged);
        }
        else
        {
            yield return Wait.Seconds(BackgroundDelayBeforeFadeOut);
        }

        var isGone = false;
        _backgroundFadeController.DoFadeOut(BackgroundFadeOutDuration, () => isGone = true);
        while (!isGone)
            yield return null;
        PopupManager.Instance.Close(this);
    }

    /// <summary>The way home takes a moment.</summary>
    private void OnAnswered()
    {
        SetEffects(false);
        if (_freeRoamStopped)
            _loadingFadeController.DoFadeIn(LoadingTextFadeInDuration, null);
    }

    private void SetEffects(bool shown)
    {
        EffectsHolder = shown;
        _viewModel.MarkDirty();
    }
}
