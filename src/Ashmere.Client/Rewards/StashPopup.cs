namespace Ashmere.UX.Popup;

using Ashmere.States;
using Ashmere.UX.ViewModel;

/// <summary>
/// What the player has just got, without a chest: cards spring out of a place on the screen, and everything flies to where
/// it is counted. It stays until the last card has arrived.
/// </summary>
public sealed class StashPopup : PopupBase, IGachaCardManager
{
    private const float SecondsOfRest = 1, HintSeconds = 0.25f, SmallScale = 0.5f, SmallRise = 40, SmallStep = 190;

    private static readonly Vector2 s_defaultTarget = new(0.5f, 0.12f);

    private List<GachaCardBehaviour> _cards = [];
    private bool _contentDisplayed, _interactive, _holdsFocus;

    public MviController Controller { get; set; } = null!;
    public SceneObject GachaCardContainer { get; set; } = null!;

    /// <summary>Holds the cards that fly.</summary>
    public SceneObject DismissedAnimationRoot { get; set; } = null!;

    /// <summary>Where it all comes from.</summary>
    public UiRect Source { get; set; } = null!;

    /// <summary>Dims what lies behind, and takes the taps for which the cards wait.</summary>
    public UiGroup Veil { get; set; } = null!;

    /// <summary>Says that the cards wait for a tap.</summary>
    public UiGroup Hint { get; set; } = null!;

    /// <summary>Names the perk that has doubled something.</summary>
    public SceneObject BonusOverlay { get; set; } = null!;

    public UiImage BonusIcon { get; set; } = null!;

    public float StashFirstCardSpawnSec { get; set; }
    public float StashNextCardSpawnSec { get; set; } = 0.1f;
    public float DismissStepSec { get; set; } = 0.1f;

    /// <summary>Where the cards lie, by their number.</summary>
    public Func<int, CardPlace[]> GetPlaces { get; set; } = null!;

    public List<ItemParticleBurstDefinition> Bursts { get; set; } = [];

    /// <summary>They lie over the map, and wait for a tap.</summary>
    public bool HasCardsToTake => _contentDisplayed && _interactive;

    private bool HaveCardsArrived => _cards.TrueForAll(static card => card.Phase > CardPhase.SpawnCards);

    /// <param name="stashViewportPos">Where the cards come from, in shares of the screen from its lower left.</param>
    /// <param name="doubledItemIndices">The items that a perk has doubled.</param>
    /// <param name="interactive">Off: nothing waits for a tap.</param>
    /// <param name="rewardProvider">Null for what the player has won.</param>
    public void Initialize(
        CommandPipeline pipeline,
        PlayerModel playerModel,
        PlayerInfoController? playerInfoController,
        Vector2 stashViewportPos,
        ICollection<int> doubledItemIndices,
        bool interactive,
        IRewardProvider? rewardProvider) =>
        Show(pipeline, playerModel, playerInfoController, stashViewportPos, null, doubledItemIndices, interactive, rewardProvider);

    /// <param name="predefinedSinkViewPortPositions">Where each item flies to.</param>
    public void InitializeWithPredifinedParticleSinks(
        CommandPipeline pipeline,
        PlayerModel playerModel,
        PlayerInfoController? playerInfoController,
        Vector2 stashViewportPos,
        IReadOnlyDictionary<string, Vector2> predefinedSinkViewPortPositions,
        ICollection<int> doubledItemIndices,
        bool interactive,
        IRewardProvider? rewardProvider) =>
        Show(pipeline, playerModel, playerInfoController, stashViewportPos, predefinedSinkViewPortPositions, doubledItemIndices, interactive, rewardProvider);

    /// <summary>Sends everything off, unless cards are still on their way.</summary>
    /// <param name="force">Even then.</param>
    public void AdvanceSequence(bool force)
    {
        if (_contentDisplayed && (force || HaveCardsArrived))
            DismissAll();
    }

    public void OnBackgroundClick() => AdvanceSequence(false);

    public override void OnOpen()
    {
        base.OnOpen();
        // The counters lie above the flying things.
        Transform.SetAsFirstSibling();
        StoryManager.Instance.AlwaysSendGameEventListeners += OnGameEvent;
        PopupManager.Instance.PopupOpened += OnOtherPopup;
        if (!_holdsFocus)
            MapViewState.FocusedView++;
        _holdsFocus = true;
        if (!_interactive)
            DismissAll();
    }

    public override void OnClose()
    {
        base.OnClose();
        StoryManager.Instance.AlwaysSendGameEventListeners -= OnGameEvent;
        PopupManager.Instance.PopupOpened -= OnOtherPopup;
        if (_holdsFocus)
            MapViewState.FocusedView--;
        _holdsFocus = false;
        if (!_contentDisplayed)
            return;
        // Somebody else wants it gone, so nothing flies.
        (_contentDisplayed, _cards) = (false, []);
        Controller.Bind(new RewardViewModel());
    }

    public override IEnumerator TransitionOut()
    {
        while (_contentDisplayed || DismissedAnimationRoot.Transform.ChildCount > 0)
            yield return null;
        yield return base.TransitionOut();
    }

    protected override void OnFrame()
    {
        var step = World.Clock.UnscaledDelta / HintSeconds;
        Hint.Alpha += Math.Clamp((_contentDisplayed && _interactive && HaveCardsArrived ? 1 : 0) - Hint.Alpha, -step, step);
    }

    bool IGachaCardManager.IsDetailsViewAvailable() => false;

    void IGachaCardManager.OnShowDetailsClick(GachaCardBehaviour card)
    {
    }

    void IGachaCardManager.DragEndCallback()
    {
    }

    void IGachaCardManager.FocusCallback(GachaCardBehaviour focusedCard, bool focused)
    {
        if (focused)
            AdvanceSequence(false);
    }

    void IGachaCardManager.RevealCallback(GachaCardBehaviour card)
    {
    }

    private void Show(
        CommandPipeline pipeline,
        PlayerModel player,
        PlayerInfoController? playerInfo,
        Vector2 source,
        IReadOnlyDictionary<string, Vector2>? sinks,
        ICollection<int> doubledItems,
        bool interactive,
        IRewardProvider? provider)
    {
        DismissAll();
        InitializeCanvas(); // Places on the screen are asked for before the display opens.
        // What nobody waits for comes out of a screen, and flies over it.
        SetSortingOrder(interactive ? 0 : PopupManager.Instance.GetOpenPopupCount());
        (_contentDisplayed, _interactive, Veil.Owner.Active, Veil.TakesInput) = (true, interactive, interactive, true);
        provider ??= new AwardedRewardsProvider(pipeline, player, playerInfo);
        PopupManager.Instance.GetFromCache<MainHUD>()?.PauseRefreshing(SecondsOfRest);
        PopupManager.Instance.GetFromCache<MessageFeedPopup>()?.TopFeed.PauseNewPosts(SecondsOfRest);

        var viewModel = new RewardViewModel();
        viewModel.Initialize(pipeline, provider.PeekNextGacha()!, player);
        provider.ClaimNextGacha();
        Controller.Bind(viewModel);

        _cards = GachaCardContainer.GetAllBelow<GachaCardBehaviour>();
        // What nobody waits for stays small, and near where it comes from.
        var places = interactive ? GetPlaces(_cards.Count) : [.. _cards.Select((_, i) => new CardPlace(ToCanvas(source) + new Vector2(SmallStep * i, SmallRise), SmallScale))];
        Source.AnchoredPosition = ToCanvas(source);
        for (var i = 0; i < _cards.Count; i++)
        {
            var item = viewModel.Items[i];
            viewModel.RewardInfos[i].DoubledByCat = doubledItems.Contains(i);
            CurrencyHUD? counter = null;
            var target = sinks?[item.Id] ?? FindTarget(item.Id, out counter);
            _cards[i].InitAsStashCard(
                this, item, viewModel.RewardInfos[i], places[i], new CardPlace(ToCanvas(source), 0.1f), ToCanvas(target), counter,
                Bursts.Find(burst => burst.ItemId == item.Id), interactive);
            _cards[i].PrerollTimer = StashFirstCardSpawnSec + StashNextCardSpawnSec * i;
        }

        BonusOverlay.Active = doubledItems.Count > 0;
        BonusIcon.Sprite = SpriteDefinitions.Instance.Get("PerkMoreStashRewards");
    }

    /// <summary>The counter of the item; cards and whatever else has none go to the player.</summary>
    private static Vector2 FindTarget(string itemId, out CurrencyHUD? counter)
    {
        counter = null;
        if (PopupManager.Instance.GetFromCache<MainHUD>() is not { Owner.Active: true } hud)
            return s_defaultTarget;
        counter = hud.GetHUD(itemId);
        return counter?.GetRewardHUDViewportPos() ?? hud.GetPlayerViewportPos();
    }

    private void DismissAll()
    {
        DismissedAnimationRoot.GetAllBelow<GachaCardBehaviour>().ForEach(card => card.Hasten());
        if (!_contentDisplayed)
            return;
        // Nobody has to wait for what flies.
        _contentDisplayed = Veil.TakesInput = false;
        for (var i = 0; i < _cards.Count; i++)
        {
            _cards[i].Transform.SetParent(DismissedAnimationRoot.Transform, keepWorld: true);
            _cards[i].Dismiss(DismissStepSec * i);
        }

        _cards = [];
        BonusOverlay.Active = false;
        PopupManager.Instance.CloseHud<StashPopup>(null);
        StoryManager.Instance.Event(GameEvent.StashCardsDismissed, null);
    }

    private void OnGameEvent(GameEvent e, object? parameters)
    {
        if (e == GameEvent.ShowMarkerDetails)
            DismissAll();
    }

    private void OnOtherPopup(PopupBase popup)
    {
        if (popup != this)
            DismissAll();
    }

    /// <summary>From a share of the screen to units from the middle of the canvas.</summary>
    private Vector2 ToCanvas(Vector2 viewport) => Owner.GetBelow<Canvas>()!.ScreenToCanvas(viewport * World.Use<Screen>().Size);
}
