namespace Ashmere.UX.Popup;

using Ashmere.Map;
using Korvane.Sdk.UX.Globalization;

/// <summary>Covers the map while the player's place on it moves to a flare, or home again.</summary>
public sealed class RallyTransitionPopup : PopupBase
{
    /// <summary>Until the map is covered.</summary>
    private static readonly float s_transitionWaitTime = 0.2f;

    private RallyFlagsViewModel? _viewModel;
    private PlayerModel _player = null!;
    private CommandPipeline _pipeline = null!;
    private MapController _mapController = null!;
    private float _popupShowTimer, _sendStillOpenEverySecondTimer;
    private bool _wasMapHudActive, _skipContinueButton;
    private Action? _transitionAction;

    public MviController MviController { get; set; } = null!;

    public UiButton CancelButton { get; set; } = null!;

    public UiButton ContinueButton { get; set; } = null!;

    public UiButton FreeRoamMovementPhaseContinueButton { get; set; } = null!;

    public UiButton FreeRoamGraceTimeContinueButton { get; set; } = null!;

    /// <summary>The way leads back from a flare.</summary>
    public bool GoesHome { get; private set; }

    /// <param name="rallyFlag">Null to go home.</param>
    /// <param name="skipContinueButton">It closes by itself.</param>
    public void Initialize(
        CommandPipeline pipeline, PlayerModel playerModel, GuildController guildController, PlayerInfoController playerInfoController, MapController mapController,
        RallyFlagModel? rallyFlag, bool skipContinueButton)
    {
        (_player, _pipeline, _mapController) = (playerModel, pipeline, mapController);
        (_popupShowTimer, _sendStillOpenEverySecondTimer, GoesHome) = (0, 1, rallyFlag == null);
        guildController.SetCurrentRallyFlag(rallyFlag);
        // In place of one that was never carried out: only the newest counts.
        _transitionAction = guildController.MoveToCurrentRallyFlagLocation;
        if (rallyFlag == null && playerModel.IsFreeRoaming)
            _transitionAction += skipContinueButton ? mapController.CancelRallyFlagDuringFreeRoam : mapController.LeaveRallyFlagDuringFreeRoam;
        _viewModel = new RallyFlagsViewModel(pipeline, playerModel, guildController, playerInfoController, mapController);
        MviController.Bind(_viewModel).WithUpdatesAfterCommands(pipeline).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 500);
        // Of a flare that went out in another session nothing is known that could be shown.
        _skipContinueButton = skipContinueButton || !_viewModel.HasRallyFlagToDisplay;
    }

    /// <summary>Nobody hears of it: lessons and auto move would take it for a sheet of the map.</summary>
    public override void OnOpen() => PopupManager.Instance.Get<MapHUD>(hud => _wasMapHudActive = hud.Owner.Active);

    /// <summary>Nobody turns round on the way, and whoever has arrived goes on from there.</summary>
    public override bool TakeBackButton()
    {
        if (IsTransitionComplete())
            OnContinueButtonClicked();
        return true;
    }

    public override void OnClose()
    {
        PopupManager.Instance.Get<MapHUD>(hud => hud.Owner.Active = _wasMapHudActive);
        _wasMapHudActive = false;
        base.OnClose();
    }

    public bool IsTransitionComplete() => _viewModel?.IsTransitionComplete == true;

    public void OnContinueButtonClicked()
    {
        if (_player.IsFreeRoaming && !_player.IsFreeRoamMovementAllowed(_pipeline.Time))
            _mapController.StopFreeRoamFromFlare();
        StoryManager.Instance.Event(GameEvent.OnRallyFlagTransitionAcceptedByPlayer, null);
        ClosePopUp();
    }

    protected override void OnStart()
    {
        CancelButton.Clicked.Listen(OnCancelButtonClicked);
        foreach (var button in (UiButton[])[ContinueButton, FreeRoamMovementPhaseContinueButton, FreeRoamGraceTimeContinueButton])
            button.Clicked.Listen(OnContinueButtonClicked);
    }

    protected override void OnFrame()
    {
        if (_viewModel == null)
            return;
        _popupShowTimer += World.Clock.Delta;
        if (_wasMapHudActive)
            PopupManager.Instance.Get<MapHUD>(hud => hud.Owner.Active = false);
        if (_popupShowTimer > s_transitionWaitTime)
            Travel();

        _sendStillOpenEverySecondTimer -= World.Clock.Delta;
        if (_sendStillOpenEverySecondTimer > 0)
            return;
        _sendStillOpenEverySecondTimer = 1;
        StoryManager.Instance.Event(GameEvent.OnRallyFlagPopUpIsStillOpen, null);
    }

    private void Travel()
    {
        if (_transitionAction is { } move)
        {
            _transitionAction = null;
            move();
            return;
        }

        _viewModel!.SetTransitionInitialWaitComplete();
        if (_skipContinueButton)
            ClosePopUp();
    }

    private void OnCancelButtonClicked() => PopupManager.Instance.Get<MapHUD>(hud => hud.AbilityMenu.RallyFlag.LeaveRallyFlag(true));

    private void ClosePopUp()
    {
        PopupManager.Instance.Get<MapHUD>(hud => hud.AbilityMenu.RallyFlag.ActivateHeaderAutoClose());
        PopupManager.Instance.Close(this);
    }
}
