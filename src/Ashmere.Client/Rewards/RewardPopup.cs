namespace Ashmere.UX.Popup;

using Ashmere.UX.ViewModel;
using Korvane.Sdk.Logging;

/// <summary>
/// Opens the player's rewards one after the other: a chest, and cards that the player turns. When the game ends before the
/// last one is turned, the whole chest waits for him: nothing is lost, and nothing comes unseen.
/// </summary>
public sealed class RewardPopup : PopupBase, IGachaCardManager
{
    private const float SecondsBetweenReveals = 0.075f;

    private static readonly ILog s_log = LogManager.GetLogger<RewardPopup>();

    private readonly List<GachaModel> _rewards = [];
    private CommandPipeline _pipeline = null!;
    private PlayerModel _playerModel = null!;
    private Action? _onClose;
    private RewardPopupType _type;
    private Predicate<GachaModel>? _shown;
    private bool _collectAllRewards;
    private RewardViewModel _viewModel = null!;
    private List<GachaCardBehaviour> _cards = [];
    private GachaCardBehaviour? _focusedCard;
    private FrameRoutine? _revealRoutine;
    private bool _packOpen, _allRevealed, _detailsAvailable, _leadsOn;
    private int _revealedCards;

    /// <summary>What the cards show, and the player gets once he has turned them.</summary>
    private List<GachaModel> _unclaimed = [];

    public MviController Controller { get; set; } = null!;
    public SceneObject GachaCardContainer { get; set; } = null!;
    public UiImage Sky { get; set; } = null!;
    public ChestBehaviour Chest { get; set; } = null!;
    public UiButton OpenChestButton { get; set; } = null!;
    public UiButton RevealAllButton { get; set; } = null!;
    public UiText RevealAllCaption { get; set; } = null!;
    public UiButton CloseButton { get; set; } = null!;
    public UiText CloseButtonCaption { get; set; } = null!;

    /// <summary>Tells what to do with the cards.</summary>
    public SceneObject CardHint { get; set; } = null!;

    /// <summary>When the first card leaves the chest, and how long each other one waits for the one before, in seconds.</summary>
    public float ChestFirstCardSpawnSec { get; set; } = 0.35f;

    public float ChestNextCardSpawnSec { get; set; } = 0.05f;

    /// <summary>Where the cards of a reward lie, by their number.</summary>
    public Func<int, CardPlace[]> GetPlaces { get; set; } = null!;

    /// <summary>The inside of the chest.</summary>
    public CardPlace SpawnPlace { get; set; }

    /// <summary>Where the map has the way to the player's cards.</summary>
    public Vector2 CollectionPlace { get; set; }

    /// <param name="onClose">Called once the last reward is closed.</param>
    /// <param name="collectAllRewards">Shows all that was won as one reward.</param>
    /// <param name="shown">Chooses among what was won. The map tells of the rest, and where that is from. Null for everything.</param>
    public void Initialize(
        CommandPipeline pipeline, PlayerModel playerModel, Action? onClose, RewardPopupType type, bool collectAllRewards, Predicate<GachaModel>? shown = null)
    {
        // Whoever still looks at one sees the next after it, and where that one leads on to isn't forgotten.
        if (_rewards.Count > 0)
        {
            _onClose += type == _type && (_shown == null || _shown == shown)
                ? onClose
                : () => PopupManager.Instance.Open<RewardPopup>(popup => popup.Initialize(pipeline, playerModel, onClose, type, collectAllRewards, shown));
            return;
        }

        (_pipeline, _playerModel, _onClose, _type, _collectAllRewards, _shown) = (pipeline, playerModel, onClose, type, collectAllRewards, shown);
        GatherRewards();
        ShowNextReward();
    }

    public void OpenPack()
    {
        if (_packOpen)
            return;
        _packOpen = true;
        Chest.OpenPack();
        _cards.ForEach(card => card.Spawn());
        OpenChestButton.Owner.Active = false;
        RevealAllButton.Owner.Active = CardHint.Active = true;
    }

    /// <summary>For who has asked for the chest already: it opens as soon as it stands there, and only what is new to him is left to be turned.</summary>
    public void OpenOnArrival()
    {
        OpenChestButton.Owner.Active = false;
        StartRoutine(OpenOnceThere());
    }

    public void OnBackgroundClick()
    {
        _leadsOn = _packOpen && !_cards.Exists(card => card.IsFocused);
        if (!_packOpen)
        {
            OpenPack();
            return;
        }

        _focusedCard = null;
        _cards.ForEach(card => card.UnFocus());
    }

    /// <summary>A tap beside the cards does what the button below them does, unless it only put a card back or opened the chest.</summary>
    public void OnBackgroundTap()
    {
        if (!_leadsOn)
            return;
        RevealAllButton.Click();
        CloseButton.Click();
    }

    public void OnRevealAllClick()
    {
        if (_allRevealed)
            return;
        _allRevealed = true;
        Claim();
        RevealAllButton.Owner.Active = CardHint.Active = false;
        _revealRoutine = StartRoutine(RevealAll());
    }

    public void OnCloseClick()
    {
        // Whoever taps twice has closed it already.
        if (_rewards.Count == 0)
            return;
        PopupManager.Instance.Close<Tooltip>();
        _rewards.RemoveAt(0);
        if (_rewards.Count == 0)
            GatherRewards(); // More may have come in meanwhile.
        if (_rewards.Count > 0)
        {
            ShowNextReward();
            return;
        }

        // The next ones owe nothing to the talents of that fight.
        _playerModel.TalentBoostedGachaItems = [];
        PopupManager.Instance.Close(this);
        var onClose = _onClose;
        _onClose = null;
        onClose?.Invoke();
        StoryManager.Instance.Event(GameEvent.RewardPopupClosed, null);
    }

    public bool IsCardReadyForUpgrade(GachaCardBehaviour card) => _viewModel.Items.Find(item => item.Id == card.ItemId)?.ReadyForUpgrade == true;

    public bool IsEveryCardRevealed => _revealedCards == _cards.Count;

    /// <summary>The first card that the player can raise now, or nothing.</summary>
    public string GetFirstUpgradeableItemId() => _viewModel.Items.Find(item => item.IsCollectable && CanUpgrade(item))?.Id ?? "";

    public void RefreshViewModel() => _viewModel.MarkDirty();

    public override void OnOpen()
    {
        base.OnOpen();
        // The cards go on turning under a message that comes meanwhile. Else there would be no way out after it.
        KeepActive = true;
        StoryManager.Instance.Event(GameEvent.RewardPopupOpened, null);
    }

    /// <summary>What the player gets must not be lost by accident.</summary>
    public override bool TakeBackButton() => true;

    /// <summary>Somebody may have raised one of the cards meanwhile.</summary>
    public override void OnFocus()
    {
        base.OnFocus();
        if (_detailsAvailable)
            _cards.ForEach(card => card.Refresh(_playerModel));
    }

    public override void OnClose()
    {
        KeepActive = false;
        Owner.Active = Visible;
        _rewards.Clear();
        base.OnClose();
    }

    public override IEnumerator TransitionOut()
    {
        if (_detailsAvailable && _cards.FindAll(card => card.IsUpgradeable) is { Count: > 0 } won)
        {
            won.ForEach(card => card.PutAway(CollectionPlace));
            yield return Wait.RealSeconds(GachaCardBehaviour.FlightSeconds);
        }

        yield return base.TransitionOut();
        Chest.Reset();
        Controller.Bind(_viewModel = new RewardViewModel());
        _cards = [];
    }

    bool IGachaCardManager.IsDetailsViewAvailable() => _detailsAvailable;

    void IGachaCardManager.OnShowDetailsClick(GachaCardBehaviour card)
    {
        var story = StoryManager.Instance;
        if (story.IsRigged(RiggedFeature.DisableItemDetailsForRewards))
            return;
        if (story.IsRigged(RiggedFeature.DisallowEntryToNonUpgradeableGachaCards) && !IsCardReadyForUpgrade(card))
        {
            LessonGuide.Refuse();
            return;
        }

        story.Event(GameEvent.GachaCardClicked, card);
        if (story.GetRigParameter(RiggedFeature.OnlyAllowItemWithId)?.ToString() is { } allowed && allowed != card.ItemId)
        {
            s_log.Warn(() => $"Selection of card with id not allowed:{card.ItemId} expected:{allowed}");
            return;
        }

        List<ItemModel> all = [.. _viewModel.Items.Where(item => item.IsCollectable).Select(item => _playerModel.GetItem(item.Id)).OfType<ItemModel>()];
        PopupManager.Instance.Open<ItemDetailsPopup>(PopupManager.OpenFlags.SortOnTop, popup =>
            popup.BindItem(_playerModel.GetItem(card.ItemId)!, _playerModel, _pipeline, all, chooseItemForEquip: false, showARButton: false, isPlayerInventory: true, null));
    }

    void IGachaCardManager.DragEndCallback()
    {
        _focusedCard?.UnFocus();
        _focusedCard = null;
    }

    void IGachaCardManager.FocusCallback(GachaCardBehaviour focusedCard, bool focused)
    {
        if (!focused)
            return;
        _focusedCard = focusedCard;
        focusedCard.Transform.SetAsLastSibling();
        foreach (var card in _cards)
        {
            if (card != focusedCard)
                card.UnFocus();
        }
    }

    void IGachaCardManager.RevealCallback(GachaCardBehaviour card)
    {
        if (++_revealedCards == _cards.Count)
            OnRevealAllClick();
    }

    protected override void OnStart()
    {
        OpenChestButton.Clicked.Listen(OpenPack);
        RevealAllButton.Clicked.Listen(OnRevealAllClick);
        CloseButton.Clicked.Listen(OnCloseClick);
    }

    private List<GachaModel> PendingRewards => _type == RewardPopupType.IAP ? _playerModel.UncollectedIAPs
        : _shown == null ? _playerModel.AwardedRewards
        : _playerModel.AwardedRewards.FindAll(_shown);

    private void GatherRewards()
    {
        if (_collectAllRewards && PendingRewards.Count > 1)
            _rewards.Add(Combine(PendingRewards));
        else
            _rewards.AddRange(PendingRewards);
    }

    private void ShowNextReward()
    {
        if (_revealRoutine is { Done: false })
        {
            _revealRoutine.Stop();
            StoryManager.Instance.Event(GameEvent.GachaOpenAnimationCompleted, null);
        }

        (_packOpen, _allRevealed, _detailsAvailable, _revealedCards, _focusedCard) = (false, false, false, 0, null);
        CloseButton.Owner.Active = RevealAllButton.Owner.Active = CardHint.Active = false;
        OpenChestButton.Owner.Active = true;
        Bind(_rewards[0]);
    }

    private void Bind(GachaModel reward)
    {
        _unclaimed = _collectAllRewards ? [.. PendingRewards] : [reward];
        _viewModel = new RewardViewModel();
        _viewModel.Initialize(_pipeline, reward, _playerModel);
        Controller.Bind(new RewardViewModel());
        Controller.Bind(_viewModel);
        _cards = GachaCardContainer.GetAllBelow<GachaCardBehaviour>();
        NameRevealButton(_cards.Count);
        Sky.Sprite = (_viewModel.GachaBackground ?? SpriteDefinitions.Instance.GetData("GachaBackground", SpriteCategory.UserDefined))?.GetIcon();
        Chest.Init(_viewModel.Definition?.ChestObject, _viewModel.Definition?.ChestCustomizationId);
        var places = GetPlaces(_cards.Count);
        for (var i = 0; i < _cards.Count; i++)
        {
            _cards[i].InitAsRewardCard(this, _viewModel.Items[i], _viewModel.RewardInfos[i], places[i], SpawnPlace);
            _cards[i].PrerollTimer = ChestFirstCardSpawnSec + ChestNextCardSpawnSec * (_cards.Count - 1 - i);
        }

        if (_viewModel.Items.Exists(item => item.Rarity > ItemRarity.Rare))
            ExternalAnalytics.Current.RatingEvent("epic_or_legendary_card_found");

        if (!Chest.IsThere)
            OpenPack(); // There is nothing to be opened.
    }

    /// <summary>What has come in meanwhile waits for its turn.</summary>
    private void Claim()
    {
        _unclaimed.ForEach(reward => PlayerModelClientHelpers.CollectReward(_playerModel, _pipeline, reward));
        _unclaimed = [];
        _viewModel.Items.ForEach(item => item.Refresh());
    }

    /// <summary>Named after the first reward that isn't just a bag of tokens.</summary>
    private static GachaModel Combine(List<GachaModel> rewards)
    {
        var tokens = Ged.Instance.GetConfig<string>("Gacha.TokenContainer");
        var first = rewards.Find(reward => reward.ID != tokens) ?? rewards[0];
        var combined = new GachaModel(first.ID, first.Level, first.Source, first.IntendedGivenTime, first.AllowOverflow);
        rewards.ForEach(combined.ApplyGacha);
        return combined;
    }

    private bool CanUpgrade(ItemViewModel item)
    {
        UpgradeItemHelpers.CanUpgrade(Ged.Instance, _playerModel, item.Id, item.Item.Amount, item.Item.Level, out var enoughCards, out var enoughCoins);
        return enoughCards && enoughCoins;
    }

    private IEnumerator OpenOnceThere()
    {
        while (Chest is { IsThere: true, Phase: ChestPhase.Intro })
            yield return null;
        OpenPack();
        var news = _cards.Count(card => card.RewardInfo.IsNew);
        if (news == 0)
        {
            OnRevealAllClick();
            yield break;
        }

        NameRevealButton(news);
        foreach (var card in _cards)
            if (!card.RewardInfo.IsNew)
                card.Reveal();
    }

    private void NameRevealButton(int cards) =>
        RevealAllCaption.Text = cards == 1 ? Localization.Instance.GetText("RewardPopup.RevealOne") : Localization.Instance.GetText("RewardPopup.RevealAll");

    private IEnumerator RevealAll()
    {
        var more = PendingRewards.Count;
        CloseButtonCaption.Text = more > 0 ? Localization.Instance.GetText("RewardPopup.ClaimMoreButton", more) : Localization.Instance.GetText("RewardPopup.Dismiss");
        foreach (var card in _cards)
        {
            card.Reveal();
            yield return Wait.Seconds(SecondsBetweenReveals);
        }

        yield return Wait.Seconds(1);
        CloseButton.Owner.Active = _detailsAvailable = true;
        yield return Wait.Seconds(1.25f);
        foreach (var card in _cards)
        {
            card.SetDetailsButtonVisibility();
            card.SuggestUpgrade();
        }

        StoryManager.Instance.Event(GameEvent.GachaOpenAnimationCompleted, null);
    }
}
