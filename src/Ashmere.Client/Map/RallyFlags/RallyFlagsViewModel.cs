/*
 * Supplies the flare menu, the visit header and the transition popup with what they show.
 * RallyFlagHUD and RallyTransitionPopup each create an instance of their own, so lists, owner data
 * and the wait flag aren't shared between them. GetDisplayRallyFlag chooses the flare that the
 * name, time and owner belong to: the current one during a visit, otherwise the last one visited
 * as known at construction. Choosing a row in the list arrives in Event, which opens the popup for
 * the journey.
 */
namespace Ashmere.UX;

using Ashmere.Map;
using Ashmere.States;

/// <summary>Where the guild has lit flares, and at which of them the player is.</summary>
public sealed class RallyFlagsViewModel : ViewModelBase
{
    private readonly CommandPipeline _pipeline;
    private readonly PlayerModel _player;
    private readonly GuildController _guildController;
    private readonly PlayerInfoController _playerInfoController;
    private readonly MapController _mapController;
    private readonly long _expireWarningDuration;

    /// <summary>Whoever comes home still reads where from.</summary>
    private readonly RallyFlagModel? _rallyFlagReturnCache;

    /// <summary>
    /// The second flag is raised by the popup only after its move has been carried out, which keeps
    /// IsTransitionComplete from reporting the state before the journey.
    /// </summary>
    private bool _isLoadingCurrentRallyFlagOwnerInfo, _transitionInitialWaitComplete;
    private string? _currentRallyFlagOwnerName;
    private PortraitInfo? _currentRallyFlagOwnerPortrait;

    public RallyFlagsViewModel(
        CommandPipeline pipeline, PlayerModel player, GuildController guildController, PlayerInfoController playerInfoController, MapController mapController)
    {
        (_pipeline, _player, _guildController, _playerInfoController, _mapController) = (pipeline, player, guildController, playerInfoController, mapController);
        // Configured in minutes and compared in milliseconds: 5 becomes 300,000.
        _expireWarningDuration = Ged.Instance.GetConfig<int>("RallyFlag.ExpireWarningDuration") * TimeSpan.MillisecondsPerMinute;
        // Read once here, so later visits don't change it; a new journey needs a new view model.
        _rallyFlagReturnCache = guildController.GetLatestVisitedRallyFlag();
        ResetGuildRallyFlagViews();
    }

    public List<GuildRallyFlagView> GuildRallyFlags { get; private set; } = [];

    public bool HasActiveRallyFlags => GuildRallyFlags.Count > 0;

    public string RallyFlagAmount => GuildRallyFlags.Count.ToString();

    public bool HasCurrentRallyFlag => _player.IsVisitingRallyFlag();

    public bool HasRallyFlagToDisplay => GetDisplayRallyFlag() != null;

    public string CurrentRallyFlagName => GetDisplayRallyFlag()?.GetFullDisplayName() ?? "";

    /// <summary>
    /// Empty without a flare, but null while the owner's name is still on its way. Reading it is
    /// what starts the request.
    /// </summary>
    public string? CurrentRallyFlagOwnerName => AskForOwner() ? _currentRallyFlagOwnerName : "";

    public PortraitInfo? CurrentRallyFlagOwnerPortrait => AskForOwner() ? _currentRallyFlagOwnerPortrait : null;

    public string CurrentRallyFlagTimeLeft => GetDisplayRallyFlag() is { } flag ? DateTimeHelpers.LocalizeTime(flag.MillisecondsLeft(Now)) : "";

    /// <summary>
    /// Without a flare the left side is null, and comparing null gives false.
    /// </summary>
    public bool IsExpiring => GetDisplayRallyFlag()?.MillisecondsLeft(Now) < _expireWarningDuration;

    public string TravelTitle => HasCurrentRallyFlag ? GetText("RallyFlag.TransitionPopup.TravelTitle") : GetText("RallyFlag.TransitionPopup.ReturnTitle");

    /// <summary>
    /// An active extension counts as roaming even when movement isn't allowed, so this and
    /// IsFreeRoamingGraceTime can be true together.
    /// </summary>
    public bool IsFreeRoaming => _player.IsFreeRoaming && (IsMovementAllowed || _player.IsFreeRoamExtensionActive(Now));

    public bool IsFreeRoamingGraceTime => _player.IsFreeRoaming && !IsMovementAllowed;

    /// <summary>
    /// Shows the movement time while movement is allowed and the grace time after that.
    /// TimerDescription switches on the same condition, so text and number have to change together.
    /// </summary>
    public string CurrentFreeRoamTimeLeft => DateTimeHelpers.LocalizeTime(
        IsMovementAllowed ? _player.GetFreeRoamMovementTimeLeft(Now, false) : _player.GetFreeRoamGraceTimeLeft(Now, false));

    public string TimerDescription => IsMovementAllowed ? GetText("FreeRoam.Roaming") : GetText("FreeRoam.HomeIn");

    public bool IsReturnButtonVisible => HasCurrentRallyFlag && !IsTravelling;

    public bool IsRallyPointsMenuButtonVisible => !HasCurrentRallyFlag && !IsTravelling;

    /// <summary>The player has arrived, and what is there has, too.</summary>
    public bool IsTransitionComplete => _transitionInitialWaitComplete && HasRallyFlagToDisplay && MapState.MasterMapState && _mapController.AreRegionsLoaded();

    /// <summary>
    /// Counts from the start of the cooldown and stops at 0: a start at 1,000, a configured length
    /// of 500 and a present time of 1,200 leave 300, and from 1,500 on there is nothing left.
    /// </summary>
    public long FlareSocialCooldownTimeLeft => GetCooldownLeft(_player, Now);

    public string FlareSocialCooldownTimeLeftFormatted => DateTimeHelpers.LocalizeTime(FlareSocialCooldownTimeLeft);

    public bool IsFlareSocialCooldownActive => FlareSocialCooldownTimeLeft > 0;

    private static bool IsTravelling => PopupManager.Instance.IsOpen<RallyTransitionPopup>();

    private long Now => _pipeline.Time;

    private bool IsMovementAllowed => _player.IsFreeRoamMovementAllowed(Now);

    /// <summary>Who has just joined a guild can't use its flares at once.</summary>
    public static long GetCooldownLeft(PlayerModel player, long time) =>
        long.Max(0, player.SocialCooldownStartTimestamp + Ged.Instance.GetConfig<long>("Guild.Join.CooldownFlare") - time);

    public void SetTransitionInitialWaitComplete() => _transitionInitialWaitComplete = true;

    /// <summary>
    /// Empty during a visit, which also makes HasActiveRallyFlags false. Otherwise each call builds
    /// new rows, which have to ask for their portraits again.
    /// </summary>
    public void ResetGuildRallyFlagViews() => GuildRallyFlags = HasCurrentRallyFlag
        ? [] : _guildController.GetRallyFlags().ConvertAll(flag => new GuildRallyFlagView(_pipeline, flag, _playerInfoController, _expireWarningDuration));

    /// <summary>
    /// Can be null both ways: when the controller finds no flare with the visited id, or when none
    /// was remembered at construction. Callers have to check.
    /// </summary>
    public RallyFlagModel? GetDisplayRallyFlag() =>
        HasCurrentRallyFlag ? _guildController.GetRallyFlagWithId(_player.CurrentlyVisitedRallyFlagId) : _rallyFlagReturnCache;

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        // The name has to match what the template sends; an unknown action throws instead of being
        // ignored.
        if (action != "TravelToLocation")
            throw new NotImplementedException($"Action {action} not implemented.");
        // The menu closes without animation before the popup opens, so that it doesn't lie over
        // the journey.
        PopupManager.Instance.Get<MapHUD>(hud => hud.AbilityMenu.CloseAllInstantly());
        PopupManager.Instance.Open<RallyTransitionPopup>(popup => popup.Initialize(
            _pipeline, _player, _guildController, _playerInfoController, _mapController, ((GuildRallyFlagView)item!).RallyFlag, skipContinueButton: false));
    }

    /// <summary>False without a flag. The answer may have come before, and is asked for again each time: the controller keeps it.</summary>
    private bool AskForOwner()
    {
        if (GetDisplayRallyFlag() is not { } flag)
            return false;
        if (!_isLoadingCurrentRallyFlagOwnerInfo)
        {
            // Allows one request at a time. It has to be raised before the call, or an immediate
            // answer would lower it first and it would stay up for good.
            _isLoadingCurrentRallyFlagOwnerInfo = true;
            _playerInfoController.GetPortrait(flag.OwnerId, (portrait, owner) =>
            {
                // Name and portrait come with the same answer. The second argument tells the
                // filter whether the owner is the player himself.
                _currentRallyFlagOwnerName = DiscoveryClientHelper.GetFilteredName(owner, owner.PlayerId == _pipeline.PublicId);
                (_currentRallyFlagOwnerPortrait, _isLoadingCurrentRallyFlagOwnerInfo) = (portrait, false);
            });
        }

        return true;
    }

    private static string GetText(string id) => Localization.Instance.GetText(id);
}
