namespace Ashmere.UX.Popup;

using Ashmere.Combat;
using Ashmere.States;
using Ashmere.UX.ViewModel;

/// <summary>Celebrates a new level: the player's hero, and page by page what is out there from now on.</summary>
public sealed partial class PlayerLevelUpPopup : PopupBase
{
    private const int CardsPerPage = 4, FeaturesPerPage = 3;
    private const float SecondsToCheer = 0.4f, SecondsToFirstPage = 2, SecondsToButton = 2.5f, SecondsPerPage = 4, SecondsBetweenOnlookers = 0.3f;

    private PlayerModel _playerModel = null!;
    private CommandPipeline _pipeline = null!;
    private PlayerLevelUpViewModel _viewModel = null!;
    private Action? _onClose;
    private bool _isOver = true;
    private SceneObject? _avatar;

    public MviController Controller { get; set; } = null!;
    public LevelUpFeed LevelUpFeed { get; set; } = null!;
    public UiButton OkButton { get; set; } = null!;
    public UiButton ClaimRewardButton { get; set; } = null!;
    public UiText ClaimRewardButtonCaption { get; set; } = null!;

    /// <summary>Where the player's hero stands.</summary>
    public SceneObject AvatarRoot { get; set; } = null!;

    /// <summary>They came to see who makes the noise. After a page they do the same as the hero.</summary>
    public List<Animator> Onlookers { get; set; } = [];

    /// <summary>False while something else has to be seen first.</summary>
    public static bool CanShowPlayerLevelUpCelebration() =>
        !PopupManager.Instance.IsOpen<RewardPopup>() && !PopupManager.Instance.IsOpen<ItemDetailsPopup>() && !PopupManager.Instance.IsOpen<PlayerLevelUpPopup>();

    /// <param name="onClose">Called after the player has asked for the map again.</param>
    public void Initialize(PlayerModel playerModel, PlayerInfoController? playerInfoController, CommandPipeline pipeline, Action? onClose)
    {
        // Over a page it stays there, and the map's button leads back.
        if (StateManager.Instance?.CurrentState is not MapScreenState)
            Request("levelup");
        (_playerModel, _pipeline) = (playerModel, pipeline);
        _onClose = () =>
        {
            if (StateManager.Instance?.CurrentState is PlayerLevelUpState or StorylineState)
                Request("map");
            onClose?.Invoke();
            // Also from the page of cards, where many a level is reached.
            if (StoryManager.Instance.GlobalState != null)
                MapHUD.ToggleMapButton();
        };
        PlayerModelClientHelpers.CompletePlayerLevelCheckpoints(playerModel, pipeline);
        PlayerModelClientHelpers.ClaimLevelUpRewards(playerModel, pipeline);
        _viewModel = new PlayerLevelUpViewModel(playerModel, pipeline, playerModel.Level);
        if (PlayerLevelUpViewModel.IsTownUntold(playerModel))
            pipeline.ExecuteCommand(new CompleteStoryCheckpointCommand(playerModel, Checkpoint.LevelToldInTown));
        Controller.Bind(_viewModel);
        AddClickHandlers();
        playerInfoController?.GetPortrait(pipeline.PublicId, (portrait, _) => InstantiateAvatar(portrait.HeroId ?? PortraitInfo.DefaultHero));
        OkButton.Owner.Active = ClaimRewardButton.Owner.Active = false;
        _isOver = false;
        StoryManager.Instance.Event(GameEvent.LevelUpPopupOpened, playerModel.Level);
    }

    /// <summary>What the player gets must not be lost by accident.</summary>
    public override bool TakeBackButton() => true;

    public override void OnOpen()
    {
        base.OnOpen();
        StartRoutine(Cheer());
        StartRoutine(CycleMessages());
        StartRoutine(EnableExitButton());
    }

    /// <summary>Lessons wait for the end of it, whoever closes it.</summary>
    public override void OnClose()
    {
        base.OnClose();
        TellOfEnd();
    }

    public override IEnumerator TransitionOut()
    {
        yield return base.TransitionOut();
        Reset();
        // What follows can take seconds, and the map below is to be used.
        PopupManager.Instance.SetVisible(this, false);
        // Others walk it from this level on.
        yield return AssetBundleHelpers.LoadMapFigures(_pipeline, _playerModel);
    }

    /// <summary>Nothing interrupts the celebration: the player reads about his new cards in the collection.</summary>
    public void ShowCardDetails(ItemViewModel item)
    {
    }

    public void OnOkClicked()
    {
        TellOfEnd();
        if (!_playerModel.AwardedRewards.Exists(UnclaimedRewards.IsFromHere))
            Finish();
        else
            PopupManager.Instance.Open<RewardPopup>(PopupManager.OpenFlags.SortOnTop, popup =>
            {
                popup.Initialize(_pipeline, _playerModel, Finish, RewardPopupType.Basic, collectAllRewards: false, UnclaimedRewards.IsFromHere);
                popup.OpenOnArrival();
            });
    }

    protected override void OnStart()
    {
        OkButton.Clicked.Listen(OnOkClicked);
        ClaimRewardButton.Clicked.Listen(OnOkClicked);
    }

    /// <summary>Designers look at the popup without a game around it.</summary>
    private static void Request(string transition)
    {
        if (StoryManager.Instance.GlobalState != null)
            StateManager.Instance.ApplyStateTransition(transition);
    }

    private void AddClickHandlers()
    {
        foreach (var (card, item) in LevelUpFeed.CardUnlockSkin.Owner.GetAllBelow<UnlockedCard>(includeInactive: true).Zip(_viewModel.Items))
            card.Init(this, item);
    }

    private void TellOfEnd()
    {
        if (_isOver)
            return;
        _isOver = true;
        StoryManager.Instance.Event(GameEvent.LevelUpPopupClosed, _playerModel.Level);
    }

    private void Finish()
    {
        PopupManager.Instance.Close(this);
        _onClose?.Invoke();
    }

    private void Reset()
    {
        ShownHero.Remove(_avatar);
        _avatar = null;
        // Nothing fades in a closed popup: the next level would begin with this one's page.
        LevelUpFeed.AllMessages.ToList().ForEach(LevelUpFeed.RemoveMessage);
        Onlookers.ForEach(onlooker => onlooker.SetBool("upgrade", false));
    }

    private void InstantiateAvatar(string heroId)
    {
        ShownHero.Remove(_avatar);
        _avatar = ShownHero.Place(heroId, AvatarRoot);
    }

    private IEnumerator Cheer()
    {
        yield return Wait.Seconds(SecondsToCheer);
        _avatar?.GetBelow<Animator>()?.SetBool("upgrade", true);
    }

    private IEnumerator CycleMessages()
    {
        yield return Wait.Seconds(SecondsToFirstPage);
        List<Action> pages = [];
        for (var first = 0; first < _viewModel.Items.Count; first += CardsPerPage)
        {
            var card = first;
            pages.Add(() => LevelUpFeed.PostUnlockedCards(card, CardsPerPage, MessageType.Default));
        }

        for (var first = 0; first < _viewModel.Features.Count; first += FeaturesPerPage)
        {
            var feature = first;
            pages.Add(() => LevelUpFeed.PostUnlockedFeatures(feature, FeaturesPerPage, MessageType.Default));
        }

        for (var shown = 0; shown < pages.Count || pages.Count > 1; shown++)
        {
            LevelUpFeed.Clear();
            pages[shown % pages.Count]();
            yield return Wait.Seconds(SecondsPerPage);
            if (shown == 0)
                StartRoutine(CheerAlong());
        }
    }

    private IEnumerator CheerAlong()
    {
        foreach (var onlooker in Onlookers)
        {
            onlooker.SetBool("upgrade", true);
            yield return Wait.Seconds(SecondsBetweenOnlookers);
        }
    }

    private IEnumerator EnableExitButton()
    {
        yield return Wait.Seconds(SecondsToButton);
        var rewards = _playerModel.AwardedRewards.Count(UnclaimedRewards.IsFromHere);
        ClaimRewardButtonCaption.Text = rewards > 1
            ? Localization.Instance.GetText("PlayerLevelUp.ClaimMultipleRewardsButton", rewards)
            : Localization.Instance.GetText("PlayerLevelUp.ClaimRewardButton");
        ClaimRewardButton.Owner.Active = rewards > 0;
        OkButton.Owner.Active = rewards == 0;
    }
}
