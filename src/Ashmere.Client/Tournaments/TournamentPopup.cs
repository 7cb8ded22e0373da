namespace Ashmere.UX.Popup.Tournament;

using Ashmere.Model.Map;
using Ashmere.States;
using Ashmere.UX.ViewModel;
using Ashmere.UX.ViewModel.Tournament;
using Korvane.Sdk.Core;

/// <summary>
/// The cup: today's round with its three stages, the team that goes there, and the ways to everything that belongs to it.
/// Rewards of rounds that are over are handed out here, one after the other.
/// </summary>
public sealed partial class TournamentPopup : PopupBase, ISelectorPopup, IAnimatorEventReceiver
{
    private const string LastRoundViewed = "Tournament.LastRoundViewed", Entering = "Enter", Entered = "Exit";

    private TournamentController? _tournamentController;
    private ICardQuests? _guildQuestController, _questsAndBattlePassController;
    private TournamentViewModel? _viewModel;
    private bool _isEntryAnimationCompleted, _pendingScoreMultiplierDisplay, _isHeroInjured, _isLoadingReward;

    public MviController Controller { get; set; } = null!;

    /// <summary>Dresses what stands behind the team.</summary>
    public TournamentLandingPageEnvironmentController Environment { get; set; } = null!;

    /// <summary>Tells what of the team counts for the score.</summary>
    public TooltipObject ScoreTooltip { get; set; } = null!;

    /// <summary>What it points at.</summary>
    public SceneObject ScoreMultiplierTooltipTarget { get; set; } = null!;

    private CommandPipeline Pipeline => _tournamentController!.Pipeline;

    private PlayerModel Player => _tournamentController!.PlayerController.Player;

    public void Initialize(TournamentController tournamentController, ICardQuests? guildQuestController, ICardQuests? questsAndBattlePassController)
    {
        (_tournamentController, _guildQuestController, _questsAndBattlePassController) = (tournamentController, guildQuestController, questsAndBattlePassController);
        tournamentController.OnEvent -= OnEvent;
        tournamentController.OnEvent += OnEvent;
        OnEvent(tournamentController.Context, new TournamentEvent(TournamentEventType.ContextReset, Pipeline.Time));
        StoryManager.Instance.Event(GameEvent.OnTournamentLandingOpen, null);
    }

    public void OnEvent(TournamentLeaderboardPath context, TournamentEvent evt)
    {
        switch (evt.Type)
        {
            case TournamentEventType.ContextReset:
                Rebind(context);
                Environment.UpdateEnvironment(context);
                break;
            case TournamentEventType.TournamentStarted:
                Rebind(context);
                break;
            case TournamentEventType.TicketAmountsHaveChanged:
                PopupManager.Instance.Close<ShopOutOfCurrencyPopup>();
                Rebind(context);
                break;
            case TournamentEventType.TournamentDivisionRoundPlayFreezeStarted or TournamentEventType.TournamentDivisionRoundScoreFreezeStarted:
                _viewModel!.ForceExitClickMultiplier();
                break;
            default:
                _viewModel!.MarkDirty();
                break;
        }
    }

    /// <summary>Shows a round, perhaps another one.</summary>
    public void Rebind(TournamentLeaderboardPath context)
    {
        _tournamentController!.InitLoadout(context);
        if (_viewModel?.Context.Equals(context) == false)
        {
            // Nobody is chosen any more for a round that is over.
            _inspected = null;
            SwitchCardSelection(false);
        }

        _viewModel = new TournamentViewModel(_tournamentController, context, Selector.Owner.Active, OnAction);
        _isHeroInjured = _viewModel.IsCurrentStageHeroInjured;
        UpdateLoadOut();
        Controller.Bind(_viewModel).WithUpdatesAfterCommands(Pipeline).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 1000);

        var preferences = World.Use<Preferences>();
        var round = context.ToPreferenceString();
        if (preferences.GetText(LastRoundViewed) != round)
        {
            preferences.Set(LastRoundViewed, round);
            _pendingScoreMultiplierDisplay |= Ged.Instance.GetConfig<bool>("Tournament.ScoreMultiplier.Tooltip.OpenEveryRound")
                && _viewModel.TournamentDivisionRoundState is TournamentDivisionRoundState.ComingUp or TournamentDivisionRoundState.Ongoing;
        }

        SwitchScoreMultiplierTooltip(false);
    }

    /// <summary>Hands out the oldest reward that waits.</summary>
    public void TryGivePendingReward()
    {
        if (!_tournamentController!.TryDequeuePendingReward(out var reward))
            return;
        var lookup = Ged.Instance.TournamentLookup;
        if (TournamentParser.TryParseLeaderboardIdWithOptionalGroup(reward!.LeaderboardId, out var round)
            && lookup.Contains(round.TournamentIndex, round.TournamentDivisionIndex, round.TournamentDivisionRoundIndex)
            && lookup.Tournaments[round.TournamentIndex].RewardReclaimTimeRange.Contains(Pipeline.Time))
        {
            PopupManager.Instance.Open<TournamentRoundResultPopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Initialize(
                lookup, round, _tournamentController, _guildQuestController, _questsAndBattlePassController, reward.PlayerRank, reward.PlayerWasPromoted));
            return;
        }

        PopupManager.Instance.Open<RewardPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Initialize(
            Pipeline, Player, null, RewardPopupType.Basic, collectAllRewards: false));
    }

    public void SwitchScoreMultiplierTooltip(bool enable)
    {
        if (enable)
        {
            // It closes by itself with the next tap.
            ScoreTooltip.Init(ScoreMultiplierTooltipTarget, () => _viewModel?.ForceExitClickMultiplier());
            _pendingScoreMultiplierDisplay = false;
        }
        else
        {
            ScoreTooltip.Close();
        }

        _viewModel?.MarkDirty();
    }

    public override void OnOpen()
    {
        base.OnOpen();
        AnimatorEventNotifier.Send(Owner, Entering);
        Shelf.CloseListener = () => SwitchCardSelection(false);
        HideTopHud();
        SwitchCardSelection(false);
    }

    /// <summary>Nobody hears of it as <see cref="PopupBase.Closed"/>: after a round's rewards the cup closes only to open anew.</summary>
    public override void OnClose()
    {
        SwitchScoreMultiplierTooltip(false);
        SwitchCardSelection(false);
        _inspected = null;
        _tournamentController?.OnEvent -= OnEvent;
        RemoveAll3DCompanions();
        _viewModel = null;
    }

    public override IEnumerator TransitionIn()
    {
        yield return base.TransitionIn();
        AnimatorEventNotifier.Send(Owner, Entered);
    }

    /// <summary>What can be explained waits until the screen has arrived.</summary>
    public void ReceiveEvent(string evt)
    {
        if (evt is Entering or Entered)
            _isEntryAnimationCompleted = evt == Entered;
    }

    /// <summary>Whatever lay over the cup may have changed its cards.</summary>
    public override void OnFocus()
    {
        if (_tournamentController == null || _viewModel == null)
            return;
        HideTopHud();
        UpdateLoadOut();
        UpdateCardSelectionStatus();
    }

    protected override void OnFrame()
    {
        if (_viewModel == null || State != PopupState.Open)
            return;
        var popups = PopupManager.Instance;
        var isShowingReward = popups.IsOpen<TournamentRoundResultPopup>() || popups.IsOpen<RewardPopup>() || popups.IsOpen<ContentLoaderPopup>();
        if (!isShowingReward && !_isLoadingReward && Player.Tournament.PendingRewards is [{ Gacha: { } gacha }, ..])
        {
            // One at a time: each load takes a reward from the queue.
            _isLoadingReward = true;
            FrameRoutineRunner.Instance.StartRoutine(SpriteDefinitions.Instance.LoadBundleForGacha(gacha, Pipeline, OnRewardLoaded));
        }

        if (_viewModel.IsCurrentStageHeroInjured != _isHeroInjured)
        {
            _isHeroInjured = !_isHeroInjured;
            _viewModel.MarkDirty();
        }

        // The cards that are offered would hide half of it.
        if (_isEntryAnimationCompleted && _pendingScoreMultiplierDisplay && !isShowingReward && !Selector.Owner.Active
            && _viewModel.TournamentDivisionRoundState == TournamentDivisionRoundState.Ongoing)
            _viewModel.ForceClickMultiplier();
    }

    /// <summary>Whoever has left the cup meanwhile gets it when he comes back.</summary>
    private void OnRewardLoaded(string chestId)
    {
        _isLoadingReward = false;
        if (State == PopupState.Open)
            TryGivePendingReward();
    }

    private static void HideTopHud() => PopupManager.Instance.Get<MainHUD>(hud => hud.ToggleTopHUD(false, false, false));

    private void OnAction(string action, object? item)
    {
        switch (action)
        {
            case "OnInfoClick":
                PopupManager.Instance.Open<TournamentInfoPopup>(PopupManager.OpenFlags.SortOnTop, null);
                break;
            case "OnLeaderboardClick":
                OpenLeaderboard(_viewModel!.Context);
                break;
            case "OnArchivedLeaderboardClick":
                OpenLeaderboard(_viewModel!.ArchivedContext);
                break;
            case "OnRewardsClick":
                PopupManager.Instance.Open<TournamentRewardsPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Initialize(_tournamentController!, _viewModel!.Context));
                break;
            case "OnMultiplierClick" or "OnMultiplierExitClick":
                SwitchScoreMultiplierTooltip(action == "OnMultiplierClick");
                break;
            case "OnPlayClick":
                OnPlayClick();
                break;
            case "OnHealingClick":
                OnHealingClick();
                break;
            case "OnChooseCardClick":
                OpenShelf((ItemViewModel)item!);
                break;
            case "OnCardInfoClick":
                Inspect((ItemViewModel)item!);
                break;
            case "OnCloseCardSelectionClick":
                Shelf.HideDownwards();
                break;
            case "OnCloseClick":
                StoryManager.Instance.Event(GameEvent.OnTournamentLandingClosed, null);
                StateManager.Instance.ApplyStateTransition("close");
                break;
        }
    }

    private void OpenLeaderboard(TournamentLeaderboardPath path) =>
        PopupManager.Instance.Open<TournamentLeaderboardPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Initialize(_tournamentController!, path));
}
