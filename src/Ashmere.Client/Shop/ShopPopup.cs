namespace Ashmere.UX.Popup;

/// <summary>The trader's shop.</summary>
public sealed class ShopPopup : PopupBase, INavigatedPage
{
    private const float AnimationTime = 0.55f;
    private const int UpdateMs = 100, MostTries = 30;

    private CommandPipeline _pipeline = null!;
    private ShopViewModel? _viewModel;
    private long _nextUnlockDate;
    private string? _tabToOpen;
    private string? _sectionToScrollTo;
    private int _tries;
    private UiRect? _content, _section;
    private Vector2 _from;
    private float _passed;

    public string Transition => "shop";
    public MviController Controller { get; set; } = null!;
    public ButtonGroup TabButtons { get; set; } = null!;
    public SceneObject TabButtonTemplate { get; set; } = null!;

    public void Initialize(CommandPipeline pipeline, ShopViewModel shopViewModel, bool ignoreAutoScroll)
    {
        _pipeline = pipeline;
        var isKnown = _viewModel == shopViewModel;
        _viewModel = shopViewModel;
        shopViewModel.UpdateShopTabsCallback = UpdateShopTabButtons;
        shopViewModel.RefreshSections();
        if (!isKnown)
            Controller.Bind(new ShelvesViewModel(shopViewModel)).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, UpdateMs);

        UpdateNextRefresh();
        shopViewModel.InitializeScrollers();
        if (!ignoreAutoScroll)
            ScrollIfRequired();
    }

    public void SetTabAutoOpen(string shopTabIdToOpen) => _tabToOpen = shopTabIdToOpen;

    public void SetShopSectionToAutoScroll(string shopTabIdToOpen, string shopSectionIdToScroll) =>
        (_tabToOpen, _sectionToScrollTo) = (shopTabIdToOpen, shopSectionIdToScroll);

    public void ResetShopSectionToAutoScroll() => (_tabToOpen, _sectionToScrollTo) = (null, null);

    public ShopProductSection? FindSection(string sectionId) => _viewModel?.GetShopProductController().SectionList.Find(section => section.Id == sectionId);

    public ShopTabItem? GetActiveShopTab() => _viewModel?.ShopTabItems.Find(tab => tab.IsActive);

    public string? GetScrollableSectionName() => GetActiveShopTab() is { ScrollOnOpen: true } tab ? tab.Sections.FirstOrDefault()?.Id : null;

    public void ShowRewards(IRewardProvider rewardProvider) => _viewModel!.ShowRewards(rewardProvider);

    public void ChangeTab(string tabId)
    {
        _viewModel!.ChangeShopTab(tabId);
        if (TabButtons.Buttons.Find(button => button.Owner.Name == tabId) is { } chosen)
            TabButtons.ToggleButton(chosen);
        ScrollIfRequired();
    }

    /// <summary>Each tab begins at its first section when it first shows after the shop has opened.</summary>
    public void ScrollIfRequired()
    {
        if (_tabToOpen != null || _sectionToScrollTo != null || GetActiveShopTab() is not { ScrollOnOpen: true } tab)
            return;
        (_tabToOpen, _sectionToScrollTo) = (tab.TabId, GetScrollableSectionName());
        tab.ScrollOnOpen = false;
    }

    /// <summary>What is open changes by its own dates, with the end of an event, and with the day, which brings new limits.</summary>
    public void UpdateNextRefresh()
    {
        long now = _pipeline.Time, midnight = (now / TimeSpan.MillisecondsPerDay + 1) * TimeSpan.MillisecondsPerDay;
        _nextUnlockDate = _viewModel!.ShopTabItems.Select(tab => tab.EventShopEndDate).Append(_viewModel.GetNextModelChangeTime()).Where(time => time > 0).Append(midnight).Min();
    }

    public void UpdateShopTabButtons(List<ShopTabItem> shopTabs)
    {
        foreach (var button in TabButtons.Buttons)
            button.Owner.Destroy();
        TabButtons.Buttons.Clear();
        TabButtons.Owner.Active = shopTabs.Count > 1;
        if (shopTabs.Count < 2)
            return;
        foreach (var tab in shopTabs)
        {
            var copy = World.Copy(TabButtonTemplate, TabButtons.Transform);
            copy.Active = true;
            copy.Get<ShopTabButton>()!.Init(
                _pipeline, tab.TabId, tab.TabId == ShopViewModel.ShopTabName ? 0 : tab.GetProductAmount(), tab.EventHookEndDate, tab.EventShopEndDate, ChangeTab);
            TabButtons.Buttons.Add(copy.Get<UiButton>()!);
        }

        if (TabButtons.Buttons.Find(button => button.Owner.Name == _viewModel!.ActiveShopTabId) is { } active)
            TabButtons.ToggleButton(active);
    }

    /// <summary>Answers false while the section doesn't show yet.</summary>
    public bool ScrollToShopSection(string? shopTabId, string? shopSectionId)
    {
        if (!string.IsNullOrEmpty(shopTabId) && shopTabId != GetActiveShopTab()?.TabId)
            ChangeTab(shopTabId);
        if (string.IsNullOrEmpty(shopSectionId))
            return true;
        if (Owner.GetAllBelow<MviShopSectionIdentifier>().Find(marker => marker.Id == shopSectionId && marker.EventId == shopTabId) is not { } marker
            || marker.Owner.GetAbove<ScrollView>()?.Content is not { } content)
            return false;
        content.RebuildLayout();
        (_content, _section, _from, _passed) = (content, marker.Owner.Rect(), content.AnchoredPosition, 0);
        return true;
    }

    protected override void OnFrame()
    {
        if (_viewModel == null || State != PopupState.Open)
            return;
        if (_nextUnlockDate > 0 && _nextUnlockDate < _pipeline.Time)
        {
            _viewModel.RefreshSections();
            UpdateNextRefresh();
        }

        if (_content == null)
            return;
        _passed += World.Clock.Delta;
        var way = MathF.Min(_passed / AnimationTime, 1);
        _content.AnchoredPosition = Vector2.Lerp(_from, _from with { Y = FindTop(_content, _section!) }, MathF.Sin(way * MathF.PI / 2));
        if (way >= 1)
            _content = null;
    }

    protected override void OnLateFrame()
    {
        if (_tabToOpen == null && _sectionToScrollTo == null)
            return;
        // A tab that has just been chosen shows its sections some frames later.
        if (ScrollToShopSection(_tabToOpen, _sectionToScrollTo) || ++_tries == MostTries)
        {
            ResetShopSectionToAutoScroll();
            _tries = 0;
        }
    }

    protected override void OnDestroy()
    {
        _viewModel?.UpdateShopTabsCallback = null;
        base.OnDestroy();
    }

    /// <summary>How far the shelves have to move up. A wide window deals the sections out anew while the page opens.</summary>
    private static float FindTop(UiRect content, UiRect section)
    {
        Span<Vector3> part = stackalloc Vector3[4], all = stackalloc Vector3[4];
        section.WorldCorners(part);
        content.WorldCorners(all);
        return MathF.Max(0, (all[1].Y - part[1].Y) / content.WorldScale.Y - (content.Owner.Get<UiLine>()?.Padding.Top ?? 0));
    }

    /// <summary>What the page shows of the shop, which outlives it.</summary>
    public sealed class ShelvesViewModel(ShopViewModel shop) : ViewModelBase
    {
        public List<ShopSectionViewModel> Sections => shop.Sections;

        public override void Event(string action, object? item, MviBindingBase? sender) => shop.Event(action, item, sender);
    }
}
