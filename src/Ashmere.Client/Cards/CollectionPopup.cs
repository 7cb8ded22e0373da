namespace Ashmere.UX.Popup;

using Ashmere.States;
using Ashmere.UX.MVI;
using Ashmere.UX.ViewModel;
using Korvane.Sdk.Logging;

/// <summary>All cards of the game: the player's own, those that can be found, and those of higher levels.</summary>
public sealed class CollectionPopup : PopupBase, INavigatedPage
{
    private const int ByRarity = 0, ByLevel = 1, ByPower = 2;

    private static readonly ILog s_log = LogManager.GetLogger<CollectionPopup>();
    private static readonly string[] s_sortingCriteria = ["CollectionPopup.Rarity", "CollectionPopup.Level", "CollectionPopup.Power"];

    private CommandPipeline _pipeline = null!;
    private PlayerController _playerController = null!;
    private CollectionViewModel? _viewModel;
    private UiButton? _selectedButton;
    private int _selectedSorting;
    private ushort _previousPlayerLevel;
    private int _previousItemCount;

    public MviController Controller { get; set; } = null!;
    public MviController TabController { get; set; } = null!;
    public ScrollView CardScroll { get; set; } = null!;
    public UiButton SortingButton { get; set; } = null!;
    public UiText SortingButtonText { get; set; } = null!;

    /// <summary>WeaponsTab, HeroesTab, ItemsTab and AllTab; the first one is open at first.</summary>
    public ButtonGroup TabButtons { get; set; } = null!;

    /// <summary>On the tab with all cards. It answers lessons about one that the open tab doesn't show.</summary>
    public CardLessonTarget WayToCard { get; set; } = null!;

    public string Transition => "inventory";

    private PlayerModel Player => _playerController.Player;

    private int LastSorting => _selectedButton?.Owner.Name == "ItemsTab" ? ByLevel : ByPower;

    public void Initialize(CommandPipeline pipeline, PlayerController playerController, PlayerInfoController? playerInfoController)
    {
        (_pipeline, _playerController) = (pipeline, playerController);
        TabController.Bind(new CollectionTabsViewModel(playerController)).WithUpdatesAfterCommands(pipeline);
        if (NeedsUpdating())
            Regenerate(_selectedButton);
    }

    public override void OnFocus()
    {
        base.OnFocus();
        FollowExperience(true);
        Refresh();
    }

    public override void OnClose()
    {
        FollowExperience(false);
        base.OnClose();
    }

    public override void OnLanguageChanged() => ShowSorting();

    /// <summary>Shows the collection again after something covered it.</summary>
    public void EnableCanvases() => Owner.GetAllBelow<Canvas>().ForEach(canvas => canvas.Enabled = true);

    /// <summary>Turns to the page of the card to upgrade next.</summary>
    public void ShowUpgrades()
    {
        if (UpgradeItemHelpers.FindBest(Ged.Instance, Player) is not { } card || TabButtons.Buttons.Find(tab => TypeOf(tab) == Ged.Instance.Get<Item>(card.Id).Type) is not { } tab)
            return;
        TabButtons.ToggleButton(tab);
        ShowFromTop(tab);
    }

    protected override void OnStart()
    {
        SortingButton.Clicked.Listen(() =>
        {
            _selectedSorting = _selectedSorting >= LastSorting ? ByRarity : _selectedSorting + 1;
            ShowFromTop(_selectedButton);
        });
        TabButtons.ToggleButton(_selectedButton ?? TabButtons.Buttons[0]);
        foreach (var tab in TabButtons.Buttons)
            tab.Clicked.Listen(() => ShowFromTop(tab));
    }

    private void ShowFromTop(UiButton? tab)
    {
        Regenerate(tab);
        CardScroll.Position = Vector2.UnitY;
    }

    private void Refresh()
    {
        if (_viewModel == null)
            return;
        _viewModel.Items.ForEach(card => card.UpdateState(null, inInventory: true, allowOpenDetails: true));
        foreach (var card in _viewModel.AvailableItems.Concat(_viewModel.UnavailableItems))
            card.UpdateState(null, inInventory: false, allowOpenDetails: false);
        if (StoryManager.Instance.GetRigParameter(RiggedFeature.CollectionTabOpened)?.ToString() is { } wanted && wanted != _selectedButton?.Owner.Name
            && TabButtons.Buttons.Find(button => button.Owner.Name == wanted) is { } tab)
        {
            _selectedButton = tab;
            TabButtons.ToggleButton(tab);
        }

        if (NeedsUpdating())
            Regenerate(_selectedButton);
        StoryManager.Instance.Event(GameEvent.EnterCollection, null);
    }

    /// <summary>More copies of a card change nothing here: the cards show them by themselves.</summary>
    private bool NeedsUpdating()
    {
        var changed = Player.Level != _previousPlayerLevel || Player.Inventory.Count != _previousItemCount
            || StoryManager.Instance.IsRigged(RiggedFeature.CollectionTabOpened);
        if (!changed)
            s_log.Info(() => "Player Inventory not changed, skipping regenerating the View model for Collection");
        (_previousPlayerLevel, _previousItemCount) = (Player.Level, Player.Inventory.Count);
        return changed;
    }

    private void Regenerate(UiButton? tab)
    {
        _selectedButton = tab ?? TabButtons.Buttons[0];
        if (_selectedSorting > LastSorting)
            _selectedSorting = ByRarity;
        ShowSorting();

        var type = TypeOf(_selectedButton);
        var owned = type is { } filter
            ? _playerController.FilterItemsWith(Ged.Instance, filter)
            : _playerController.FilterItemsWith(Ged.Instance, ItemCategory.Collectible);
        var others = Ged.Instance.Where<Item>(row => row.Category == ItemCategory.Collectible && (type == null || row.Type == type)
            && !_playerController.InventoryLookup.HasItem(row.Id))
            .ToLookup(IsAvailable, row => (Item: new ItemModel { Id = row.Id }, Row: row));
        var cap = Ged.Instance.GetConfig<int>("PlayerLevelCap");
        var lesson = StoryManager.Instance.GetRigParameter(RiggedFeature.OnlyAllowItemWithId)?.ToString();
        WayToCard.ItemId = owned.Any(item => item.Id == lesson) ? "" : lesson ?? "";

        _viewModel = new CollectionViewModel(OpenDetails, EditTeam)
        {
            Tab = _selectedButton.Owner.Name,
            ShowsTeam = type == ItemType.Hero && HumanEnemiesHelpers.IsRaidersUnlocked() && owned.Count >= Ged.Instance.GetConfig<int>("RequiredAttackTeamSize"),
            // What a lesson is about can't lie below the screen's edge.
            Items = Cards(
                Sort(owned.Select(item => (item, Ged.Instance.Get<Item>(item.Id))), _selectedSorting).OrderByDescending(card => card.Item.Id == lesson), own: true),
            AvailableItems = Cards(
                Sort(others[true], _selectedSorting == ByPower ? ByRarity : _selectedSorting).OrderByDescending(card => card.Row.CustomUnlockLevel), own: false),
            UnavailableItems = Cards(
                others[false].Where(card => card.Row.UnlockLevel <= cap || card.Row.CustomUnlockLevel != 0)
                    .OrderBy(card => card.Row.CustomUnlockLevel != 0 ? card.Row.CustomUnlockLevel : card.Row.UnlockLevel),
                own: false),
        };
        Controller.Bind(_viewModel).WithUpdatesAfterCommands(_pipeline);
    }

    /// <summary>Null for the page with all cards.</summary>
    private static ItemType? TypeOf(UiButton tab) =>
        tab.Owner.Name switch { "WeaponsTab" => ItemType.Weapon, "HeroesTab" => ItemType.Hero, "ItemsTab" => ItemType.Perk, _ => null };

    private bool IsAvailable(Item row) => Player.Level >= row.UnlockLevel || (row.CustomUnlockLevel != 0 && Player.Level >= row.CustomUnlockLevel);

    private static IEnumerable<(ItemModel Item, Item Row)> Sort(IEnumerable<(ItemModel Item, Item Row)> cards, int sorting) => sorting switch
    {
        ByLevel => cards.OrderByDescending(card => card.Item.Level).ThenByDescending(card => card.Row.Rarity),
        ByPower => cards.OrderByDescending(card => Power(card.Item, card.Row)).ThenByDescending(card => card.Row.Rarity),
        _ => cards.OrderByDescending(card => card.Row.Rarity).ThenByDescending(card => card.Item.Level),
    };

    private static int Power(ItemModel item, Item row) =>
        row.Type is ItemType.Weapon or ItemType.Hero ? PowerCurveHelpers.GetPowerDisplayValue(item.Level, row, Ged.Instance) : item.Level;

    private List<ItemViewModel> Cards(IEnumerable<(ItemModel Item, Item Row)> cards, bool own) =>
    [
        .. cards.Select(card =>
        {
            var shown = new ItemViewModel(_pipeline, card.Item, Player, null, null, false, false, false);
            shown.UpdateState(null, inInventory: own, allowOpenDetails: own);
            return shown;
        }),
    ];

    private void OpenDetails(ItemViewModel card)
    {
        if (!card.AllowOpenDetails)
        {
            if (!card.AllowedByTutorial())
                LessonGuide.Refuse();
            return;
        }

        var cards = _viewModel!.Items.ConvertAll(own => own.Item);
        PopupManager.Instance.Open<ItemDetailsPopup>(popup => popup.BindItem(card.Item, Player, _pipeline, cards, false, true, true, null));
    }

    private void EditTeam()
    {
        // Details beside the collection would come back without it.
        PopupManager.Instance.Close<ItemDetailsPopup>();
        PopupManager.Instance.Open<TeamEditPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Init(_playerController, _pipeline));
    }

    private void ShowSorting() => SortingButtonText.Text = Localization.Instance.GetText(s_sortingCriteria[_selectedSorting]);

    private void FollowExperience(bool follow)
    {
        if (_playerController.InventoryLookup.GetItem(CurrencyHelpers.XP) is not { } experience)
            return;
        experience.AmountChanged -= OnXPReceived;
        if (follow)
            experience.AmountChanged += OnXPReceived;
    }

    private void OnXPReceived(ItemModel item, int amount)
    {
        if (Owner.ActiveInHierarchy)
            Refresh();
    }
}
