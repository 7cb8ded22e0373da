namespace Ashmere.UX;

using Ashmere.Model.SupportCommands;
using Ashmere.States;
using Korvane.Sdk.Iap;

/// <summary>Decides what is new: it fills the column of news while that is at rest, and notes what the player has looked at.</summary>
public sealed class AshCarouselFeedController : SceneComponent
{
    private const string SupportInboxId = "PlayerSupport";

    private PromoItemController? _promoItemController;
    private NewsItemController? _newsController;
    private IPurchaseManager? _purchaseManager;
    private QuestsAndBattlePassController _questsAndBattlePassController = null!;
    private CommandPipeline _pipeline = null!;
    private PlayerModel _player = null!;
    private CarouselFeedViewModel _viewModel = null!;
    private bool _pendingRefresh, _shown;
    private long _refreshedHour;

    public CarouselFeedController Controller { get; set; } = null!;

    /// <summary>Fades the whole column.</summary>
    public UiGroup RootCanvasGroup { get; set; } = null!;

    /// <summary>One for each kind.</summary>
    public List<AshCarouselFeedItemTemplate> ItemTemplates { get; set; } = [];

    /// <summary>The next time that the player sees the column, an offer may open by itself.</summary>
    public bool ShowUnseenPromotionOnReveal { get; set; }

    public void Initialize(
        CommandPipeline pipeline, PlayerModel player, PromoItemController promoItemController, IPurchaseManager? purchaseManager,
        QuestsAndBattlePassController questsAndBattlePassController, NewsItemController newsController)
    {
        Leave();
        // An offer may have been about to open when the player left the map. Its row is gone, and would never be done.
        Controller.CloseAllImmediate();
        (_pipeline, _player, _promoItemController, _purchaseManager) = (pipeline, player, promoItemController, purchaseManager);
        (_questsAndBattlePassController, _newsController) = (questsAndBattlePassController, newsController);
        _viewModel = new CarouselFeedViewModel();
        AddCategory(AshFeedCategoryType.News);
        AddCategory(AshFeedCategoryType.Promos, Ged.Instance.GetConfig<int>("CarouselFeed.ShopPromos.RotationDelay"));
        AddCategory(AshFeedCategoryType.Quests);
        AddCategory(AshFeedCategoryType.Support);
        OpenStoryline();
        Controller.BindViewModel(_viewModel);
        // At rest it costs nothing: whatever it shows changes by commands, or by a refresh.
        Controller.MviControl.WithUpdatesAfterCommands(pipeline);
        Controller.ItemOpened += OnItemOpen;
        promoItemController.PromoItemsLoaded += Reveal;
        newsController.NewsItemsLoaded += OnNewsItemsLoaded;
        Localization.Instance.OnLanguageChanged += OnLanguageChanged;
        HelpshiftManager.Instance.InboxMessageReceived += Refresh;
        OnNewsItemsLoaded(newsController.NewsItems);
    }

    /// <summary>Asks for what has changed. It shows as soon as nothing is open or moves.</summary>
    public void Refresh() => _pendingRefresh = true;

    public void OnPurchase(ShopProduct product)
    {
        Controller.CloseCategories();
        ShopHelpers.ShopProductController.OnPurchase(product);
        Refresh();
    }

    public void OnQuestButtonClicked()
    {
        Controller.CloseCategories();
        if (_questsAndBattlePassController.HaveQuestsOrBattlePassContentToShow())
            StateManager.Instance.ApplyStateTransition("questsandbattlepass");
    }

    public void OnStorylineButtonClicked()
    {
        Controller.CloseCategories();
        StateManager.Instance.ApplyStateTransition("storyline");
    }

    /// <summary>Opens a piece of news by its place or its id.</summary>
    public void OpenNews(Predicate<CarouselFeedItemViewModel> isWanted) =>
        Owner.GetAllBelow<CarouselFeedItem>().Find(item => item.FeedItemViewModel.News != null && isWanted(item.FeedItemViewModel))?.OpenItem();

    protected override void OnFrame()
    {
        if (_promoItemController == null)
            return;
        // News come and go on the hour.
        var hour = _pipeline.Time / TimeSpan.MillisecondsPerHour;
        _pendingRefresh |= hour != _refreshedHour;
        _refreshedHour = hour;
        if (_pendingRefresh && Controller.IsAtRest)
            DoRefresh();
        CheckReveal();
    }

    protected override void OnDestroy() => Leave();

    private void Leave()
    {
        if (_promoItemController == null)
            return;
        Controller.ItemOpened -= OnItemOpen;
        _promoItemController.PromoItemsLoaded -= Reveal;
        _newsController!.NewsItemsLoaded -= OnNewsItemsLoaded;
        Localization.Instance.OnLanguageChanged -= OnLanguageChanged;
        HelpshiftManager.Instance.InboxMessageReceived -= Refresh;
    }

    private void AddCategory(AshFeedCategoryType type, int rotateDelay = 0) => _viewModel.Categories.Add(new CarouselFeedCategoryViewModel(type.ToString(), rotateDelay));

    private CarouselFeedCategoryViewModel? GetCategory(AshFeedCategoryType type) => _viewModel.Categories.Find(category => category.Id == type.ToString());

    private AshCarouselFeedItemTemplate GetTemplate(AshFeedCategoryType type) => ItemTemplates.First(template => template.CategoryId == type);

    private void OnLanguageChanged(string language) => _newsController!.Initialize(_pipeline, _player);

    private void OnNewsItemsLoaded(NewsItem[] items)
    {
        foreach (var item in items)
        {
            foreach ((var name, var url) in (ReadOnlySpan<(string, string?)>)[
                ("SenderImageUrl", item.SenderImageUrl), ("ImageUrl", item.ImageUrl), ("ThumbnailUrl", item.ThumbnailUrl)
            ])
                SpriteDefinitions.Instance.AddDownloadableSprite($"{item.Title}-{name}", _pipeline.ResolveCdnUrl(url) ?? "");
        }

        Reveal();
    }

    /// <summary>What arrives while the player already sees the column counts as new, too.</summary>
    private void Reveal()
    {
        _shown = false;
        Refresh();
    }

    private void DoRefresh()
    {
        _pendingRefresh = false;
        RefreshPromos();
        RefreshQuests();
        RefreshStoryline();
        RefreshNews();
        RefreshSupport();
        _viewModel.Categories.ForEach(category => category.RefreshIndexes());
        // The buttons of new entries are made at once.
        _viewModel.Watcher.Check();
        Controller.Refresh();
    }

    private void RefreshPromos()
    {
        var entries = GetCategory(AshFeedCategoryType.Promos)!.Items;
        var current = _promoItemController!.GetCurrentPromos();
        entries.RemoveAll(entry => !current.Exists(promo => promo.Id == entry.Id));
        foreach (var promo in current)
        {
            AddOnce(AshFeedCategoryType.Promos, promo.Id, template => new CarouselFeedItemViewModel(promo.Id, template, _questsAndBattlePassController)
            {
                ShopPromo = new ShopProductViewModel(_pipeline, _player, _purchaseManager, ShopHelpers.GetShopProductById(promo.ShopProductId!)!, promo),
            });
        }
    }

    private void RefreshQuests()
    {
        if (_questsAndBattlePassController.HaveQuestsOrBattlePassContentToShow())
            AddOnce(AshFeedCategoryType.Quests, "Quests", template => new CarouselFeedItemViewModel("Quests", template, _questsAndBattlePassController)
            {
                CustomAction = OnQuestButtonClicked
            });
    }

    /// <summary>A level that is claimed on the map opens it at once.</summary>
    private void OpenStoryline()
    {
        if (GetCategory(AshFeedCategoryType.Storyline) == null && GameFeatureManager.Instance.IsEnabled(GameFeature.Storyline, true)
            && Ged.Instance.StorylineLookup.MissionCount > 0)
            _viewModel.Categories.Insert(_viewModel.Categories.Count - 1, new CarouselFeedCategoryViewModel(nameof(AshFeedCategoryType.Storyline), rotateDelay: 0));
    }

    private void RefreshStoryline()
    {
        OpenStoryline();
        if (GetCategory(AshFeedCategoryType.Storyline) != null)
        {
            AddOnce(AshFeedCategoryType.Storyline, "Storyline", template => new CarouselFeedItemViewModel("Storyline", template, _questsAndBattlePassController)
            {
                Storyline = new StorylineFeedViewModel(_player),
                CustomAction = OnStorylineButtonClicked,
            });
        }
    }

    private void RefreshNews()
    {
        var current = _newsController!.GetCurrentNews();
        GetCategory(AshFeedCategoryType.News)?.Items.RemoveAll(entry => !current.Contains(entry.News!.NewsItem));
        foreach (var news in current)
            AddOnce(AshFeedCategoryType.News, news.Id, template => new CarouselFeedItemViewModel(news.Id, template, _questsAndBattlePassController)
            {
                News = new NewsViewModel(news, _player)
            });
        // It takes its time to arrive, so it sets off before anybody opens the panel.
        GetCategory(AshFeedCategoryType.News)?.Items.ForEach(entry => entry.News!.TakeLargeImage());
    }

    private void RefreshSupport()
    {
        // Of a gift of several things the button takes the first. The next one comes in its place, under its own name.
        var gifts = _player.GiveItemSupportMessages.DistinctBy(message => message.MessageId).ToDictionary(message => $"{message.MessageId} {message.ItemId}");
        foreach (var (id, message) in gifts)
        {
            AddSupport(id, NewsFeedPlayerSupportType.GiveItem, message, () =>
            {
                if (_player.GiveItemSupportMessages.Find(other => other.MessageId == message.MessageId) == message)
                    _pipeline.ExecuteCommand(new ClaimGivenItemCommand(_player, message.MessageId));
            });
        }

        foreach (var campaign in _player.SupportCampaigns)
        {
            AddSupport(campaign.Id.ToString(), NewsFeedPlayerSupportType.Campaign, campaign, () =>
            {
                if (_player.SupportCampaigns.Exists(other => other.Id == campaign.Id))
                    PopupManager.Instance.Open<SupportCampaignPopup>(popup => popup.Initialize(_pipeline, _player, campaign));
            });
        }

        var answered = HelpshiftManager.Instance.UnreadInboxMessagesCount > 0;
        if (answered)
            AddSupport(SupportInboxId, NewsFeedPlayerSupportType.Helpshift, null, HelpshiftManager.Instance.ShowInbox);
        GetCategory(AshFeedCategoryType.Support)!.Items.RemoveAll(entry => entry.Id == SupportInboxId ? !answered
            : !gifts.ContainsKey(entry.Id) && !_player.SupportCampaigns.Exists(campaign => campaign.Id.ToString() == entry.Id));
    }

    private void AddSupport(string id, NewsFeedPlayerSupportType type, object? message, Action answer) =>
        AddOnce(AshFeedCategoryType.Support, id, template => new CarouselFeedItemViewModel(id, template, _questsAndBattlePassController)
        {
            Support = new PlayerSupportViewModel(type, _player, message, () =>
            {
                answer();
                Controller.CloseCategories();
                Refresh();
            }),
        });

    /// <summary>What is there keeps its entry, so that nothing flickers.</summary>
    private void AddOnce(AshFeedCategoryType type, string id, Func<AshCarouselFeedItemTemplate, CarouselFeedItemViewModel> create)
    {
        var entries = GetCategory(type)!.Items;
        if (!entries.Exists(entry => entry.Id == id))
            entries.Add(create(GetTemplate(type)));
    }

    /// <summary>Whenever the player comes to see the column again.</summary>
    private void CheckReveal()
    {
        var visible = RootCanvasGroup.Alpha > 0.999f && Controller.IsAtRest;
        if (!visible || _pendingRefresh)
        {
            _shown &= visible;
            return;
        }

        if (_shown || PopupManager.Instance.GetOpenPopupCount() > 0)
            return;
        _shown = true;
        DoRefresh();
        if (ShowUnseenPromotionOnReveal && SelectUnseenPromotion() is { } promotion)
        {
            ShowUnseenPromotionOnReveal = false;
            promotion.OpenItem();
            return;
        }

        SwitchTo(AshFeedCategoryType.Promos, entry => !entry.ShopPromo!.IsSeen);
        SwitchTo(AshFeedCategoryType.News, entry => !entry.News!.IsSeen);
    }

    private CarouselFeedItem? SelectUnseenPromotion() => Owner.GetAllBelow<CarouselFeedItem>()
        .Find(item => item.FeedItemViewModel.ShopPromo?.GetPromoItem() is { } promo && _promoItemController!.IsAllowedToShow(promo));

    /// <summary>Turns a row to its first unread item.</summary>
    private void SwitchTo(AshFeedCategoryType type, Predicate<CarouselFeedItemViewModel> isUnread)
    {
        var category = GetCategory(type)!;
        var unread = category.Items.FindIndex(isUnread);
        if (unread >= 0 && Owner.GetAllBelow<CarouselFeedCategory>().Find(row => row.FeedCategoryViewModel == category)?.LoopScroll is { } scroll)
            scroll.AnimateTowards(scroll.LoopItems[unread]);
    }

    private void OnItemOpen(CarouselFeedItem item)
    {
        if (item.FeedItemViewModel.ShopPromo?.GetPromoItem() is { } promo)
            _promoItemController!.MarkAsSeen(promo.Id);
        if (item.FeedItemViewModel.News is { } news)
            _newsController!.MarkAsSeen(news.NewsItem.Id);
        StoryManager.Instance.Event(GameEvent.NewsFeedItemOpened, null);
    }
}
