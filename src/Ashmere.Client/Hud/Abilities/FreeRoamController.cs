namespace Ashmere.UX;

using Ashmere.Map;

/// <summary>Starts and ends free roam, and keeps the player walking by himself.</summary>
public sealed class FreeRoamController : AbilityMenuItem
{
    public const string Fuel = "FreeRoamFuel";

    /// <summary>The time that is left runs without any command.</summary>
    private const int UpdateMs = 1000;

    private PlayerModel? _player;
    private MapController _mapController = null!;
    private FreeRoamViewModel? _viewModel;

    public MviController Controller { get; set; } = null!;

    /// <summary>Another binding root, for the strip above the navigation.</summary>
    public MviController Footer { get; set; } = null!;

    public bool IsFreeRoamAutoMoveEnabled => _mapController.IsFreeRoamAutoMoveEnabled;

    /// <summary>Not while a lesson tells what these buttons are for.</summary>
    private static bool MayAct => GameFeatureManager.Instance.IsEnabled(GameFeature.AllowFreeRoamActions, true);

    private bool MayToggleAutoMove => GameFeatureManager.Instance.IsEnabled(GameFeature.AllowFreeRoamAutoMoveToggle, true) && _viewModel!.IsFreeRoamMovementAllowed;

    public void Initialize(CommandPipeline pipeline, PlayerModel player, MapController mapController)
    {
        (_player, _mapController) = (player, mapController);
        _viewModel = new FreeRoamViewModel(pipeline, player, this);
        Controller.Bind(_viewModel).WithUpdatesAfterCommands(pipeline).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, UpdateMs);
        Footer.Bind(new FreeRoamViewModel(pipeline, player, this)).WithUpdatesAfterCommands(pipeline).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, UpdateMs);
    }

    /// <summary>Lessons don't open it. Who keeps his place to himself has none to come back to.</summary>
    public override bool IsVisible() => FeatureUnlock.IsEnabled(_player, Ged.Instance, GameFeature.FreeRoamMode) && _player?.IsVisitingFakeLocation() != true;

    public override void Open()
    {
        base.Open();
        _viewModel?.MarkDirty();
        StoryManager.Instance.Event(GameEvent.OnFreeRoamButtonClick, null);
    }

    public override void Close()
    {
        base.Close();
        _viewModel?.MarkDirty();
    }

    public override void OnGameEvent(GameEvent gameEvent)
    {
        if (gameEvent is GameEvent.MapInteractive or GameEvent.OnFreeRoamStarted or GameEvent.OnFreeRoamEnded or GameEvent.OnFreeRoamAutoMoveUpdated)
            _viewModel?.MarkDirty();
    }

    /// <summary>Soon the player is where he really is.</summary>
    public bool IsFreeRoamCloseToEnd() => _viewModel?.IsFreeRoamCloseToEnd == true;

    public void OnFreeRoamClick()
    {
        if (!MayAct)
        {
            LessonGuide.Refuse();
            return;
        }

        if (_player!.GetFreeRoamCount() == 0 && !_player!.HasFreeRoamLeft(_viewModel!.Now))
        {
            ShopUtil.OpenOutOfCurrencyPopup(Fuel, withGoShop: true, Localization.Instance.GetText("Shop.GetMoreFreeRoamFuel"));
            return;
        }

        _mapController.StartFreeRoam();
        AbilityMenu.CloseAll();
    }

    public void OnFreeRoamCancelClick()
    {
        if (!MayAct || !_player!.IsFreeRoaming)
            return;
        AbilityMenu.CloseAll();
        _mapController.EndFreeRoamWithPopUp(true);
    }

    public void OnFreeRoamAutoMoveOnClick() => SwitchAutoMove(false);

    public void OnFreeRoamAutoMoveOffClick() => SwitchAutoMove(true);

    private void SwitchAutoMove(bool on)
    {
        if (!MayToggleAutoMove)
            return;
        _mapController.SwitchFreeRoamAutoMoveIfNeeded(on);
        _viewModel!.MarkDirty();
    }
}
