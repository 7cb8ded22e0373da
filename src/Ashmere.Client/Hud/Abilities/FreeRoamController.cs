using Ashmere.Client.Services;
using Ashmere.Map;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.StoryEngine;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX;

/// <summary>Starts free roam, lets the player walk on by himself, and takes him home.</summary>
public sealed class FreeRoamController : AbilityMenuItem
{
    private PlayerModel? _player;
    private MapController _mapController = null!;
    private FreeRoamViewModel _viewModel = null!;

    // Parts of the design.
    public MviController _mviController { get; set; } = null!;
    public UiButton FreeRoamButton { get; set; } = null!;
    public UiButton FreeRoamAgainButton { get; set; } = null!;
    public UiButton FreeRoamCancelButton { get; set; } = null!;
    public UiButton FreeRoamAutomoveOnButton { get; set; } = null!;
    public UiButton FreeRoamAutomoveOffButton { get; set; } = null!;

    public bool IsFreeRoamAutoMoveEnabled => _mapController.IsFreeRoamAutoMoveEnabled;

    public void Initialize(CommandPipeline pipeline, PlayerModel player, MapController mapController)
    {
        (_player, _mapController) = (player, mapController);
        _viewModel = new FreeRoamViewModel(player, pipeline, this);
        _mviController.Bind(_viewModel).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 1000);
        foreach ((UiButton button, Action click) in (ReadOnlySpan<(UiButton, Action)>)
        [
            (FreeRoamButton, OnFreeRoamClick), (FreeRoamAgainButton, OnFreeRoamClick), (FreeRoamCancelButton, OnFreeRoamCancelClick),
            (FreeRoamAutomoveOnButton, OnFreeRoamAutoMoveOnClick), (FreeRoamAutomoveOffButton, OnFreeRoamAutoMoveOffClick),
        ])
        {
            button.Clicked.Clear();
            button.Clicked.Listen(click);
        }
    }

    public void OnFreeRoamClick()
    {
        if (_player!.GetFreeRoamCount() < 1)
        {
            ShopUtil.OpenOutOfCurrencyPopup("FreeRoamFuel", withGoShop: true);
            return;
        }

        _mapController.StartFreeRoam();
        AbilityMenu.CloseAll();
    }

    public void OnFreeRoamCancelClick()
    {
        if (!_player!.IsFreeRoaming)
            return;
        AbilityMenu.CloseAll();
        _mapController.EndFreeRoamWithPopUp(true);
    }

    /// <summary>The button that shows that it is on switches it off, and the other way round.</summary>
    public void OnFreeRoamAutoMoveOnClick() => SwitchAutoMove(false);

    public void OnFreeRoamAutoMoveOffClick() => SwitchAutoMove(true);

    public void OnGameEvent(GameEvent gameEvent, object? parameters)
    {
        if (gameEvent is GameEvent.MapInteractive or GameEvent.OnFreeRoamStarted or GameEvent.OnFreeRoamEnded or GameEvent.OnFreeRoamAutoMoveUpdated)
            _viewModel?.MarkDirty();
    }

    public override void Open()
    {
        base.Open();
        _viewModel.MarkDirty();
        StoryManager.Instance.Event(GameEvent.OnFreeRoamButtonClick, null);
    }

    public override void Close()
    {
        base.Close();
        _viewModel?.MarkDirty();
    }

    /// <summary>Also while a lesson runs.</summary>
    public override bool IsVisible() => _player != null && FeatureUnlock.IsEnabled(_player, Ged.Instance, GameFeature.FreeRoamMode);

    public bool IsFreeRoamCloseToEnd() => _viewModel?.IsFreeRoamCloseToEnd == true;

    private void SwitchAutoMove(bool enable)
    {
        if (!GameFeatureManager.Instance.IsEnabled(GameFeature.AllowFreeRoamAutoMoveToggle, true) || !_viewModel.IsFreeRoamMovementAllowed)
            return;
        _mapController.SwitchFreeRoamAutoMoveIfNeeded(enable);
        _viewModel.MarkDirty();
    }
}
