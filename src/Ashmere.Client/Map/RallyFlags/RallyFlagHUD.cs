/*
 * Runs the flare entry of the ability menu and the header that can be folded while the player
 * visits a flare. Init has to come first: it stores the controllers and binds a new
 * RallyFlagsViewModel, whose list decides whether the menu can show. OnFrame drives what depends
 * on time: it lets the guild controller watch the flares, starts the way home when banishment is
 * due, moves the header and counts towards its automatic closing. Leaving goes through
 * LeaveRallyFlag, which opens RallyTransitionPopup.
 */
namespace Ashmere.UX;

using Ashmere.Map;
using Ashmere.States;
using Korvane.Sdk.Math;
using Korvane.Sdk.UX.Globalization;

/// <summary>The guild's flares, and a header for whoever stands at one of them.</summary>
public sealed class RallyFlagHUD : AbilityMenuItem
{
    private CommandPipeline _pipeline = null!;
    private PlayerModel? _player;
    private GuildController _guildController = null!;
    private PlayerInfoController _playerInfoController = null!;
    private MapController _mapController = null!;
    private RallyFlagsViewModel _viewModel = null!;
    /// <summary>
    /// Stands fully open from the start, so the header can be asked about before OnStart puts in an
    /// animation that uses OpenSpeed.
    /// </summary>
    private AnimatedFloat _headerOpenAnimation = new(1, 1, 0);
    private UiRect _headerRootRect = null!;
    private float _autoCloseTimer;
    private bool _isAutoCloseActive, _openingTransitionPopup;

    public MviController MVIController { get; set; } = null!;

    /// <summary>The header, as wide as it gets.</summary>
    public SceneObject RallyPointHUD { get; set; } = null!;

    public UiButton ExitButton { get; set; } = null!;

    /// <summary>What of the header grows.</summary>
    public UiRect HeaderRoot { get; set; } = null!;

    public UiGroup HeaderInfoGroup { get; set; } = null!;

    public UiButton HeaderButton { get; set; } = null!;

    public float AutoCloseDelay { get; set; } = 4;

    public float OpenSpeed { get; set; } = 0.3f;

    public float HeaderMinimized { get; set; } = 40;

    private bool IsVisiting => _player?.IsVisitingRallyFlag() == true;

    private static bool IsFeatureOpen => GameFeatureManager.Instance.IsEnabled(GameFeature.RallyFlag, true);

    public void Init(
        CommandPipeline pipeline, PlayerModel player, GuildController guildController, PlayerInfoController playerInfoController, MapController mapController)
    {
        (_pipeline, _player, _guildController, _playerInfoController, _mapController) = (pipeline, player, guildController, playerInfoController, mapController);
        _openingTransitionPopup = false;
        _viewModel = new RallyFlagsViewModel(pipeline, player, guildController, playerInfoController, mapController);
        MVIController.Bind(_viewModel).WithUpdatesAfterCommands(pipeline).WithUpdatesAfterSharedMessages(pipeline)
            .WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 1000);
    }

    /// <summary>
    /// The menu itself is hidden during a visit, so the second half keeps the entry visible for the
    /// header.
    /// </summary>
    public override bool IsVisible() => CanShowRallyFlagMenu() || (IsVisiting && IsFeatureOpen);

    /// <summary>
    /// The null check must stay first: the view model doesn't exist until Init has set the player,
    /// too.
    /// </summary>
    public bool CanShowRallyFlagMenu() => _player != null && !IsVisiting && _viewModel.HasActiveRallyFlags && IsFeatureOpen;

    public bool CanShowRallyPointHUD() => IsVisiting;

    public override void Open()
    {
        base.Open();
        StoryManager.Instance.Event(GameEvent.OpenRallyFlagMenu, null);
        RefreshContent();
    }

    public override void ExternalUpdate()
    {
        base.ExternalUpdate();
        RallyPointHUD.Active = CanShowRallyPointHUD();
    }

    public void OnHeaderClick()
    {
        // A click takes over from the timer; otherwise a header that the player has just opened
        // could fold up under his hand.
        _isAutoCloseActive = false;
        if (IsHeaderOpenOrOpening())
            CloseHeader();
        else
            OpenHeader();
    }

    /// <summary>
    /// Asks where the animation is heading, not where it is, so a click halfway through turns it
    /// round.
    /// </summary>
    public bool IsHeaderOpenOrOpening() => _headerOpenAnimation.End > 0;

    /// <summary>
    /// Starts from the current value, so that reversing at 0.4, say, goes on from 0.4 without a
    /// jump.
    /// </summary>
    public void OpenHeader() => _headerOpenAnimation.ResetPositions(_headerOpenAnimation.GetValue(), 1, -1);

    public void CloseHeader() => _headerOpenAnimation.ResetPositions(_headerOpenAnimation.GetValue(), 0, -1);

    /// <summary>Shows where the player has arrived, and gives way to the map.</summary>
    public void ActivateHeaderAutoClose()
    {
        OpenHeader();
        (_isAutoCloseActive, _autoCloseTimer) = (true, 0);
    }

    /// <summary>
    /// The list is a snapshot that changes only when it is rebuilt. Before Init there is none, and
    /// nothing happens.
    /// </summary>
    public void RefreshContent() => _viewModel?.ResetGuildRallyFlagViews();

    /// <summary>Nobody is sent home from a screen that shows what he has won.</summary>
    public bool IsBanishmentAllowed() => _mapController.GetViewRoot().Owner.ActiveInHierarchy
        && !PopupManager.Instance.IsOpen<RewardPopup>() && !PopupManager.Instance.IsOpen<StashPopup>() && !_openingTransitionPopup;

    public void LeaveRallyFlag() => LeaveRallyFlag(false);

    /// <param name="skipContinueButton">The player has asked for it on the way there, and needn't be told.</param>
    public void LeaveRallyFlag(bool skipContinueButton)
    {
        if (_openingTransitionPopup)
            return;
        // Holds until the popup has been initialized. OnFrame may ask again in the meantime, and
        // would otherwise open it twice.
        _openingTransitionPopup = true;
        PopupManager.Instance.Open<RallyTransitionPopup>(popup =>
        {
            // The null stands for no destination flare, which the popup takes as the way home.
            popup.Initialize(_pipeline, _player!, _guildController, _playerInfoController, _mapController, null, skipContinueButton);
            _openingTransitionPopup = false;
            RefreshContent();
        });
    }

    protected override void OnStart()
    {
        _headerOpenAnimation = new AnimatedFloat(1, 1, OpenSpeed);
        // Measured on the outer object, whose width is the upper limit; HeaderRoot is the one that
        // gets resized.
        _headerRootRect = RallyPointHUD.Rect();
        ExitButton.Clicked.Listen(LeaveRallyFlag);
        HeaderButton.Clicked.Listen(OnHeaderClick);
    }

    protected override void OnFrame()
    {
        if (_player == null)
            return;
        _guildController.WatchRallyFlags();
        // The banishment may still be due while the popup is already open and the opening guard is
        // released, hence the last check.
        if (_guildController.ShouldGetBanishedFromRallyFlag() && IsBanishmentAllowed() && !PopupManager.Instance.IsOpen<RallyTransitionPopup>())
            LeaveRallyFlag();

        if (!_headerOpenAnimation.IsFinished)
        {
            HeaderInfoGroup.Alpha = _headerOpenAnimation.GetValue();
            // The same value fades the content and sets the width: with a minimum of 40, a full
            // width of 300 and a value of 0.5, the header is 170 wide.
            HeaderRoot.Width = float.Lerp(HeaderMinimized, _headerRootRect.Width, HeaderInfoGroup.Alpha);
        }

        if (!_isAutoCloseActive)
            return;
        // Adds up frame times, so the header closes in the first frame that brings the sum above
        // AutoCloseDelay, not exactly on it.
        _autoCloseTimer += World.Clock.Delta;
        if (_autoCloseTimer <= AutoCloseDelay)
            return;
        _isAutoCloseActive = false;
        CloseHeader();
    }
}
