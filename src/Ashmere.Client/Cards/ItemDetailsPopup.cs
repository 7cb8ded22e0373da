namespace Ashmere.UX.Popup;

using Ashmere.Combat;
using Ashmere.States;
using Ashmere.UX.ViewModel;
using Korvane.Sdk.Audio;

/// <summary>Shows one card in full, lets the player raise it and leaf through the others.</summary>
public sealed class ItemDetailsPopup : PopupBase
{
    public const float SecondsOfCelebration = 3.5f;

    private PlayerModel _player = null!;
    private CommandPipeline _pipeline = null!;
    private ItemModel _item = null!;
    private List<ItemModel> _viewableItems = [];
    private ItemDetailsViewModel? _viewModel;
    private bool _chooseItemForEquip, _isPlayerInventory, _left;
    private Action? _onCloseClick;
    private SceneObject? _hero;
    private FrameRoutine? _celebration;

    public MviController Controller { get; set; } = null!;
    public ShelfBehaviour Shelf { get; set; } = null!;
    public UiButton UpgradeButton { get; set; } = null!;

    /// <summary>Leads to the photobooth.</summary>
    public UiButton PhotoboothButton { get; set; } = null!;

    /// <summary>Where a hero stands.</summary>
    public SceneObject HeroPlace { get; set; } = null!;

    /// <summary>Shows everything else.</summary>
    public Turntable Turntable { get; set; } = null!;

    /// <summary>Plays whenever it becomes active.</summary>
    public SceneObject UpgradeEffect { get; set; } = null!;

    /// <summary>The card that the player looks at, if any.</summary>
    public string? ShownId => State == PopupState.Open ? _item.Id : null;

    /// <summary>The new level shows where words would stand.</summary>
    public bool IsCelebrating => _celebration is { Done: false };

    public void BindItem(
        ItemModel item, PlayerModel player, CommandPipeline pipeline, List<ItemModel> containingList, bool chooseItemForEquip, bool showARButton, bool isPlayerInventory,
        Action? onCloseClick)
    {
        (_item, _player, _pipeline, _viewableItems) = (item, player, pipeline, containingList);
        (_chooseItemForEquip, _isPlayerInventory, _onCloseClick) = (chooseItemForEquip, isPlayerInventory, onCloseClick);
        // It lies over the page that asks for it, whichever asked first.
        if (PopupManager.Instance.FindTopmostPopup() is { } below && below != this)
            SortOnTopDepth = below.SortOnTopDepth;
        PhotoboothButton.Owner.Active = false;
        if (showARButton && GameFeatureManager.Instance.IsEnabled(GameFeature.PhotoBooth, true))
            DeviceHelpers.IsARSupported(isSupported => PhotoboothButton.Owner.Active = isSupported);
        ShowItem();
    }

    public bool CanUpgrade()
    {
        UpgradeItemHelpers.CanUpgrade(Ged.Instance, _player, _item.Id, _item.Amount, _item.Level, out var enoughCards, out var canUpgrade);
        return enoughCards && canUpgrade;
    }

    public bool HasEnoughCardsForUpdate()
    {
        UpgradeItemHelpers.CanUpgrade(Ged.Instance, _player, _item.Id, _item.Amount, _item.Level, out var enoughCards, out _);
        return enoughCards;
    }

    public Camera? GetTooltipCamera() => GetCanvasCameraWithHint(0);

    public override Dictionary<string, string> GetPopupInfo()
    {
        var info = base.GetPopupInfo();
        info["item_id"] = _item?.Id ?? "";
        return info;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        _left = false;
        Shelf.AllowDismiss = !StoryManager.Instance.IsRigged(RiggedFeature.PreventItemDetailsExit);
        Shelf.CloseListener = () =>
        {
            Leave();
            PopupManager.Instance.Close(this);
        };
        PopupManager.Instance.GetFromCache<MainHUD>()?.ToggleTopHUD(true, false, false);
        StoryManager.Instance.Event(GameEvent.EnterItemInspector, null);
    }

    public override void OnClose()
    {
        base.OnClose();
        EndCelebration();
        PopupManager.Instance.GetFromCache<MainHUD>()?.ToggleTopHUD(true, true, false);
        StoryManager.Instance.Event(GameEvent.ItemInspectorClosed, null);
    }

    public override void OnFocus() => _viewModel?.Item.UpdateState(null, inInventory: true, allowOpenDetails: true);

    public void OnUpgradeClick()
    {
        if (!HasEnoughCardsForUpdate() || HurriesLesson())
            return;
        if (!CanUpgrade())
        {
            ShopUtil.OpenOutOfCurrencyPopup(CurrencyHelpers.SoftCurrency, withGoShop: true);
            return;
        }

        SendExperience();
        _pipeline.ExecuteCommand(new UpgradeItemCommand(_player, _item.Id));
        if (_viewModel!.Item.Rarity > ItemRarity.Rare)
            ExternalAnalytics.Current.RatingEvent("epic_or_legendary_card_upgraded");
        StoryManager.Instance.Event(GameEvent.UpgradeWeapon, null);
        AudioEventManager.Instance.PlayEvent("UI/UpgradeItem");
        EndCelebration();
        Refresh(_viewModel);
        _celebration = StartRoutine(Celebrate());
    }

    public void OnCloseClick()
    {
        // A sheet that hides and may not close would stay, and answer no more.
        if (StoryManager.Instance.IsRigged(RiggedFeature.PreventItemDetailsExit))
        {
            if (!HurriesLesson())
                LessonGuide.Refuse();
            else if (StoryManager.Instance.FindTrackable(HighlightTarget.ExitButton) is { } exit)
                // It may open at once now, and nobody wants to tap twice.
                StoryManager.Instance.Highlight?.RememberTap(exit.GetViewportPos() * Owner.GetBelow<Canvas>()!.PixelSize);
            return;
        }

        Leave();
        Shelf.AllowDismiss = true;
        Shelf.HideDownwards();
    }

    public void OnPreviousClicked() => Leaf(-1);

    public void OnNextClicked() => Leaf(1);

    public void OnNextUpgradeClicked()
    {
        if (UpgradeItemHelpers.FindBest(Ged.Instance, _player) is { } next)
            Show(next);
    }

    public void OnPhotoboothClicked() => DeviceHelpers.IsCameraAllowed(isAllowed =>
    {
        if (!isAllowed)
        {
            DeviceHelpers.OpenWarningPopup("Combat.ArPermissionDenied.Title", "Photobooth.NoCamera");
            return;
        }

        _pipeline.ExecuteCommand(new SetPhotoboothItemCommand(_player, _item.Id));
        PopupManager.Instance.OpenHud<TransitionHUD>(curtain => curtain.Init(0, 2, 0, 2.5f));
        StateManager.Instance.ApplyStateTransition("photobooth");
    });

    /// <summary>
    /// A lesson is silent while an upgrade is celebrated. Whoever taps on is told at once what comes next, and pays for nothing
    /// that he didn't mean.
    /// </summary>
    private bool HurriesLesson()
    {
        if (!IsCelebrating || !StoryManager.Instance.IsRigged(RiggedFeature.PreventItemDetailsExit))
            return false;
        EndCelebration();
        return true;
    }

    /// <summary>The first card follows the last.</summary>
    private void Leaf(int step)
    {
        if (_viewableItems.Count == 0)
            return;
        var place = _viewableItems.IndexOf(_item) + step;
        Show(_viewableItems[place < 0 ? _viewableItems.Count - 1 : place % _viewableItems.Count]);
    }

    private void Show(ItemModel item)
    {
        _item = item;
        PopupManager.Instance.Close<Tooltip>();
        ShowItem();
    }

    private void ShowItem()
    {
        EndCelebration();
        Refresh();
        if (SpriteDefinitions.Instance.AssetsAvailableFor(_item.Id))
            Place(_item.Id);
        else
            StartRoutine(LoadAndPlace(_item.Id));
    }

    /// <param name="former">From where the numbers count up.</param>
    private void Refresh(ItemDetailsViewModel? former = null)
    {
        _viewModel = new ItemDetailsViewModel(_pipeline, _player, _item, _isPlayerInventory, HasEnoughCardsForUpdate(), this);
        if (former != null)
            _viewModel.GrowFrom(former);
        Controller.Bind(_viewModel).WithUpdatesAfterCommands(_pipeline);
        UpgradeButton.Interactable = HasEnoughCardsForUpdate();
    }

    private IEnumerator LoadAndPlace(string id)
    {
        yield return AssetBundleHelpers.RequestAndLoadAssetBundlesFor(_pipeline, id);
        // The player may have leafed on.
        if (id == _item.Id)
            Place(id);
    }

    private void Place(string id)
    {
        ShownHero.Remove(_hero);
        _hero = null;
        Turntable.Clear();
        if (Ged.Instance.Get<Item>(id).Type == ItemType.Hero)
            _hero = ShownHero.Place(id, HeroPlace);
        else if (SpriteDefinitions.Instance.TryToGetObject3D(id, out var template))
            Turntable.Place(template);

        Turntable.Owner.MoveToLayer(HeroPlace.Layer);
    }

    /// <summary>What the upgrade brings flies from its button to the player.</summary>
    private void SendExperience()
    {
        var experience = ItemViewModel.FindUpgrade(_viewModel!.Item.Rarity, _item.Level)?.XPGainWhenUpgraded ?? 0;
        if (experience == 0 || !_player.HasUseFor(CurrencyHelpers.XP))
            return;
        var start = new CoordinateTransformations().GetViewportPoint(UpgradeButton.Owner.Rect(), Owner.GetBelow<Canvas>()!, 0.5f, 0.5f);
        var reward = new CustomRewardProvider(GachaSource.ItemUpgrade, _pipeline.Time);
        reward.AddRewardItem(CurrencyHelpers.XP, experience, 1);
        PopupManager.Instance.OpenHud<StashPopup>(stash => stash.Initialize(_pipeline, _player, null, start, [], false, reward));
    }

    private IEnumerator Celebrate()
    {
        var hero = _hero?.GetBelow<Animator>();
        UpgradeEffect.Active = true;
        hero?.SetBool("upgrade", true);
        Turntable.Whirl();
        yield return Wait.Seconds(SecondsOfCelebration);
        EndCelebration();
    }

    private void EndCelebration()
    {
        if (_celebration == null)
            return;
        _celebration.Stop();
        _celebration = null;
        _viewModel!.EndGrowth();
        UpgradeEffect.Active = false;
        _hero.Alive()?.GetBelow<Animator>()?.SetBool("upgrade", false);
        Turntable.Calm();
    }

    /// <summary>The same steps whether the player presses the button or draws the sheet away.</summary>
    private void Leave()
    {
        if (_left)
            return;
        _left = true;
        if (_chooseItemForEquip && Ged.Instance.Get<Item>(_item.Id).Type == ItemType.Hero)
            PlayerModelClientHelpers.ChooseCompanion(_player, _pipeline, _item.Id);
        else if (_chooseItemForEquip && Ged.Instance.Get<Item>(_item.Id).Type == ItemType.Weapon)
            PlayerModelClientHelpers.ChooseWeapon(_player, _pipeline, _item.Id);
        var onClose = _onCloseClick;
        _onCloseClick = null;
        onClose?.Invoke();
        StoryManager.Instance.Event(GameEvent.ExitItemInspector, null);
    }
}
