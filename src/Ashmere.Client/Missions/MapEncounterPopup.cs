namespace Ashmere.UX.Popup;

using Ashmere.Combat;
using Ashmere.Map;
using Ashmere.Model.Map;
using Ashmere.UX.ViewModel;
using Korvane.Sdk.DebugMenu;

/// <summary>The sheet before a fight against rotlings: what waits there, whom and what to take along, and what it costs.</summary>
public sealed partial class MapEncounterPopup : PopupBase, ISelectorPopup
{
    private const double RefreshSeconds = 1;

    private static bool s_showsPower;

    private MapMarker _mapMarker = null!;

    /// <summary>What waited there when the sheet opened.</summary>
    private (MissionSubtype, MissionFlavor?, HumanEnemyMissionLayout?) _offer;

    private MapController? _mapController;
    private PlayerController _playerController = null!;
    private ICardQuests? _guildQuestController, _questsAndBattlePassController;
    private CommandPipeline _pipeline = null!;
    private MissionViewModel? _mission;
    private ItemViewModel? _hero, _weapon;
    private double _nextRefresh, _heroNoteUntil, _weaponNoteUntil;

    public ShelfBehaviour BottomShelf { get; set; } = null!;

    /// <summary>Shows the mission.</summary>
    public MviController MissionController { get; set; } = null!;

    public MviController CurrentCompanionCard { get; set; } = null!;

    /// <summary>What he is here for, or whom he stands in for.</summary>
    public UiText CompanionNote { get; set; } = null!;

    public MviController CurrentWeaponCard { get; set; } = null!;
    public MviController CurrentThrowableCard { get; set; } = null!;

    /// <summary>The heroes or weapons to choose from, while the player chooses.</summary>
    public MviController Selector { get; set; } = null!;

    public UiButton FightButton { get; set; } = null!;
    public UiText MissionTotalCostLabel { get; set; } = null!;
    public Color HasEnoughAmmoLabelColor { get; set; } = Color.White;
    public Color NotEnoughAmmoLabelColor { get; set; }

    /// <summary>Why the player can't go.</summary>
    public UiText Obstacle { get; set; } = null!;

    /// <summary>In place of the way to the fight while the hero is tired.</summary>
    public SceneObject HealInfo { get; set; } = null!;

    /// <summary>What helps him.</summary>
    public UiText HealAdvice { get; set; } = null!;

    public UiButton HealButton { get; set; } = null!;
    public UiText HealTotalCostLabel { get; set; } = null!;
    public UiText FoodLabel { get; set; } = null!;

    /// <summary>Takes the place of <see cref="FightButton"/> while only the hero's tiredness keeps the player here.</summary>
    public SceneObject HealAndFight { get; set; } = null!;

    public UiText HealAndFightCostLabel { get; set; } = null!;

    /// <summary>Tells for how long that a card can't be changed here.</summary>
    public float ForceEquippedDisplayInfoDuration { get; set; } = 3;

    /// <summary>What the point really is, also within the storyline.</summary>
    public MissionType MissionType { get; private set; }

    /// <summary>The stage of a site; 0 elsewhere.</summary>
    public int MissionTier => MissionType == MissionType.InfestedSite ? _mission?.Tier ?? 1 : 0;

    /// <summary>A lesson keeps the sheet of the mission that comes next. Whoever looks at another one may leave it.</summary>
    public bool IsKeptByLesson => StoryManager.Instance.GetRigParameter(RiggedFeature.FTUESuggestSpecificTypeOfMission) is not string { Length: > 0 } next
        || (_mapMarker as MapMissionMarker)?.MissionSubtype?.Id == next;

    private PlayerModel Player => _playerController.Player;

    private MissionPoint Point => _mapMarker.MissionPoint!;

    private MissionFlavor? Enemies => Point.GetEffectiveMissionFlavor(Ged.Instance, Player, _pipeline.Time);

    /// <summary>Adds the player's power and the mission's to what the sheet says of them.</summary>
    [DebugMenuInput(500, "Debug/Toggle Encounter Power Debug")]
    public static void ToggleDebugControls() => s_showsPower = !s_showsPower;

    /// <param name="mapController">Null where designers look at the sheet without a map.</param>
    /// <param name="cameraTarget">What the camera looks at while the sheet of a site is open.</param>
    public void BindItem(
        MapMarker mapMarker, MapController? mapController, PlayerController playerController, ICardQuests? guildQuestController, ICardQuests? questsAndBattlePassController,
        Transform? cameraTarget, CommandPipeline pipeline, bool animateProgress, MapCamera? controlCamera)
    {
        (_mapMarker, _mapController, _playerController, _pipeline) = (mapMarker, mapController, playerController, pipeline);
        (_guildQuestController, _questsAndBattlePassController) = (guildQuestController, questsAndBattlePassController);
        _offer = Point.GetOffer(Ged.Instance, Player, pipeline.Time);
        MissionType = Point.GetEffectiveUnwrappedMissionType(Ged.Instance, Player, pipeline.Time);
        var reward = Point.GetEffectiveMissionSubtype(Ged.Instance, Player, pipeline.Time).CustomRewardId;
        _mission = new MissionViewModel(
            mapMarker, Player, pipeline,
            new LeanItemViewModel(new ItemModel { Id = string.IsNullOrEmpty(reward) ? CurrencyHelpers.Ammo : reward, Amount = 1 }, false, null, null, 1));
        Selector.Owner.Active = false;
        BottomShelf.StaysForLessons = IsKeptByLesson;
        if (MissionType == MissionType.InfestedSite && mapController is { GoesOnBehindSheets: false })
            controlCamera!.MoveToTarget(cameraTarget!);
    }

    /// <summary>The marker of that mission has gone.</summary>
    public void CloseIfMissionPoint(MissionPoint? missionPoint)
    {
        if (_mission == null || (missionPoint != null && missionPoint.Id == Point.Id))
            ClosePopup();
    }

    public void ClosePopup() => PopupManager.Instance.Close(this);

    public override void OnOpen()
    {
        base.OnOpen();
        if (_mission == null)
            return;
        PopupManager.Instance.GetFromCache<MainHUD>()?.OnEncounterOpened(Point);
        StoryManager.Instance.Event(GameEvent.MapEncounterPopupOpened, Point);
        if (!_mission.IsLocked && _mission.Rarity < ItemRarity.Rare && StoryManager.Instance.IsHeroChangeTutorialAvailable())
            StoryManager.Instance.Event(GameEvent.HeroChangeTutorialConditionsMet, null);
    }

    public override void OnClose()
    {
        base.OnClose();
        _mapController?.OnDetailsViewClosed();
    }

    /// <summary>Shows what the player has in hand, which may have changed since.</summary>
    public override void OnFocus()
    {
        if (_mission == null)
            return;
        _mapController?.FillLoadout(_mission.Subtype.CardRarityRequirement, Enemies);
        foreach (var _ in Fill())
        {
        }
    }

    /// <summary>Shows the mission and what the player takes along, a part in each step.</summary>
    public IEnumerable<object?> Fill()
    {
        _hero = ShowCard(CurrentCompanionCard, Player.GetItem(_mission!.ForcedCompanionId), Player.GetCurrentCompanionItem());
        CompanionNote.Text = Loadout.FindMissed(Player, _pipeline, Enemies) is { } missed
            ? Localization.Instance.GetText("MapEncounterPopup.Resting", Localization.Instance.GetText($"{missed}.Name"))
            : Localization.Instance.GetText("MapEncounterPopup.Companion");
        yield return null;
        _weapon = ShowCard(CurrentWeaponCard, Player.GetItem(_mission.ForcedWeaponId), Player.GetCurrentWeaponItem());
        yield return null;
        // Before a lesson has handed them out, nobody can throw any.
        ShowCard(CurrentThrowableCard, null, HasThrowables ? Player.GetItem(Player.CurrentThrowableId) : null);
        yield return null;
        _mission.Enemies = GetEnemies();
        MissionController.Bind(_mission).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 1000);
        MissionTotalCostLabel.Text = HealAndFightCostLabel.Text = $"{TotalCost}";
        MissionTotalCostLabel.Color = HealAndFightCostLabel.Color = Player.GetItemAmount(CurrencyHelpers.Ammo) < TotalCost ? NotEnoughAmmoLabelColor : HasEnoughAmmoLabelColor;
        // Nobody else can go where he is needed.
        HealAdvice.Text = Player.GetItem(_mission.ForcedCompanionId) == null
            ? Localization.Instance.GetText("MapEncounterPopup.UnableToEnterMission.FatiguedHero.Description")
            : Localization.Instance.GetText("MapEncounterPopup.UnableToEnterMission.NeededHero.Description");
        HealTotalCostLabel.Text = $"{HealCost}";
        FoodLabel.Text = Localization.Instance.GetText("MapEncounterPopup.YouHave", _mission.FoodAmount);
        RefreshFightHealButton();
    }

    public void OnChoose(string itemId, ItemType itemType)
    {
        StoryManager.Instance.Event(GameEvent.WeaponHeroChange, itemId);
        var lesson = StoryManager.Instance.IsRigged(RiggedFeature.OnlyAllowHeroChoiceWithId) ? RiggedFeature.OnlyAllowHeroChoiceWithId : RiggedFeature.OnlyAllowItemWithId;
        if (StoryManager.Instance.IsRigged(lesson) && StoryManager.Instance.GetRigParameter(lesson) as string != itemId)
            return;
        Selector.Owner.Active = false;
        OnFocus();
    }

    public void OnCloseButtonClicked() => BottomShelf.HideDownwards();

    public void OnChooseCompanionButtonClicked() => Choose(_hero, CurrentCompanionCard, SelectorType.Hero, ref _heroNoteUntil);

    public void OnChooseWeaponButtonClicked() => Choose(_weapon, CurrentWeaponCard, SelectorType.Weapon, ref _weaponNoteUntil);

    public void OnChooseThrowableButtonClicked()
    {
        var before = Player.CurrentThrowableId;
        PlayerModelClientHelpers.ChooseNextThrowable(Player, _pipeline);
        // Whoever has only one kind wants to know what it does.
        if (Player.CurrentThrowableId == before)
            Tooltip.ExplainAbove(CurrentThrowableCard.Owner, Localization.Instance.GetText($"{before}.Description"));
        else
            OnFocus();
    }

    public void OnCompanionDetailsButtonClicked() => Inspect(_hero, ItemType.Hero, CurrentCompanionCard);

    public void OnWeaponDetailsButtonClicked() => Inspect(_weapon, ItemType.Weapon, CurrentWeaponCard);

    public void OnHealClicked()
    {
        if (_hero == null || !ShopUtil.CheckFood(Player, HealCost, out var food))
            return;
        _mapController!.ChooseHeal(food.Id, _hero.Id);
        OnFocus();
    }

    public void OnHealAndFightClicked()
    {
        // Nobody pays for healing before a fight that can't begin.
        if (IsHeldBack || !_mapController!.CheckEnergy(Point))
            return;
        OnHealClicked();
        if (_hero is { IsFatigued: false })
            OnFightButtonClicked();
    }

    public void OnFightButtonClicked()
    {
        StoryManager.Instance.Event(GameEvent.OnFightButtonClick, null);
        // Once: whoever declines has been asked.
        if (World.Use<AugmentedReality>().FloorFinder != null && !StoryManager.Instance.IsCheckpointPassed(Checkpoint.ARTutorialStarted))
            StoryManager.Instance.Event(GameEvent.ARTutorialConditionsMet, null);
        if (IsHeldBack)
        {
            LessonGuide.Refuse();
            return;
        }

        if (MissionType == MissionType.InfestedSite)
            _mapController!.OpenInfested(_mapMarker);
        else
            _mapController!.OpenEncounter(_mapMarker);
    }

    public void ReportBadPoint()
    {
        if (Player.Mission == null)
            PopupManager.Instance.Open<MapReportPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Initialize(Player, _pipeline, Point.Id, Point.Position, Point.PoiType));
    }

    protected override void OnFrame()
    {
        if (_mission == null || State != PopupState.Open)
            return;
        if (_mapController != null && IsOver())
        {
            ClosePopup();
            _mapController.ClearSelection();
            return;
        }

        EndNote(_hero, ref _heroNoteUntil);
        EndNote(_weapon, ref _weaponNoteUntil);
        if (World.Clock.Time < _nextRefresh)
            return;
        _nextRefresh = World.Clock.Time + RefreshSeconds;
        RefreshFightHealButton();
    }

    private static int HealCost => Ged.Instance.GetConfig<int>("Healing.SingleCharacterCost");

    private static bool IsHeldBack => PopupManager.Instance.IsOpen<MapReportPopup>() || StoryManager.Instance.IsRigged(RiggedFeature.DisableCombatEntry);

    private static bool HasThrowables => !StoryManager.Instance.HasOngoingFTUE() || StoryManager.Instance.IsCheckpointPassed(Checkpoint.GrenadeTutorialGachaClaimed);

    private int TotalCost => _mission!.Subtype.AmmoCost + (_weapon?.AmmoCost ?? 0);

    /// <summary>Out of reach, or gone.</summary>
    private bool IsOver() => !_mapMarker.Owner.ActiveInHierarchy || !_mapMarker.IsInRange || !Point.StillOffers(_offer, Ged.Instance, Player, _pipeline.Time);

    private ItemViewModel? ShowCard(MviController card, ItemModel? forced, ItemModel? chosen)
    {
        card.Owner.Active = (forced ?? chosen) != null;
        if ((forced ?? chosen) is not { } item)
            return null;
        var shown = MakeCard(item, forced != null, _mission!.IsLocked);
        card.Bind(shown).WithForcedUpdates();
        return shown;
    }

    private ItemViewModel MakeCard(ItemModel item, bool forced, bool locked)
    {
        var card = new ItemViewModel(_pipeline, item, Player, _guildQuestController, _questsAndBattlePassController, forced, locked, false) { ShowMissionInfo = true };
        card.UpdateState(Point, inInventory: true, allowOpenDetails: true);
        card.ShowUseCost = card.UseCost.Length > 0;
        return card;
    }

    private List<RotlingEncounterViewModel> GetEnemies() => MissionFlavorHelper.GetExpectedTypes(Enemies).ConvertAll(type => new RotlingEncounterViewModel
    {
        RotlingType = type,
        HeroIsEffective = _hero?.IsEffectiveAgainst(type, useEffectiveFlavor: true) == true,
        WeaponIsEffective = _weapon?.IsEffectiveAgainst(type, useEffectiveFlavor: true) == true,
    });

    private void RefreshFightHealButton()
    {
        var tired = _hero is { IsFatigued: true };
        var obstacle = GetObstacle();
        var ready = obstacle.Length == 0 && _mission!.MissionModel?.IsCompleted() != true && Point.Type != MissionType.Stash;
        HealInfo.Active = tired;
        Obstacle.Text = obstacle;
        Obstacle.Owner.Active = obstacle.Length > 0;
        HealAndFight.Active = tired && ready;
        FightButton.Owner.Active = !HealAndFight.Active;
        FightButton.Interactable = !tired && ready;
    }

    private string GetObstacle() => _mission!.IsLocked ? _mission.LockedText
        : _hero is { IsRarityTooLow: true } ? _hero.RarityTooLowText
        : _weapon is { IsRarityTooLow: true } ? _weapon.RarityTooLowText : "";

    /// <summary>Offers the others. A card that the mission lends can't be changed, and says so for a moment.</summary>
    private void Choose(ItemViewModel? current, MviController card, SelectorType type, ref double noteUntil)
    {
        var heroes = type == SelectorType.Hero;
        if (current is { ChangeIsBlocked: true })
        {
            noteUntil = World.Clock.Time + ForceEquippedDisplayInfoDuration;
            current.UpdateForcedItemInfoDisplayStatus(true);
            return;
        }

        if (StoryManager.Instance.IsRigged(heroes ? RiggedFeature.DisableHeroSelect : RiggedFeature.DisableWeaponSelect))
        {
            LessonGuide.Refuse(heroes ? "Tutorial.HeroLater" : "Tutorial.WeaponLater");
            return;
        }

        var closes = Selector.Owner.Active && Selector.ViewModel is SelectorViewModel shown && shown.Selector == type;
        Selector.Owner.Active = !closes;
        if (closes)
            return;

        var cards = DesignedSort(
            _playerController.FilterItemsWith(Ged.Instance, heroes ? ItemType.Hero : ItemType.Weapon).ConvertAll(item => MakeCard(item, forced: false, locked: false)));
        if (StoryManager.Instance.GetRigParameter(RiggedFeature.SortCompanionOnTop) is string first)
            cards = [.. cards.OrderByDescending(card => card.Id == first)];
        cards = [.. cards.OrderBy(card => card.IsRarityTooLow)];
        var choice = new SelectorViewModel(_mapController!, this, heroes ? Player.CurrentCompanionId : Player.CurrentWeaponId) { Selector = type, List = cards };
        // They say so themselves.
        choice.Order.HasGood = false;
        Selector.Bind(choice).WithForcedUpdates();
        // The best come first, and whoever a lesson wants.
        Selector.Owner.GetAllBelow<ScrollView>(includeInactive: true).ForEach(list => list.Position = Vector2.Zero);
        StoryManager.Instance.Event(heroes ? GameEvent.EnterHeroSelection : GameEvent.EnterWeaponSelection, null);
    }

    private void Inspect(ItemViewModel? card, ItemType type, MviController place)
    {
        if (card == null)
            return;
        if (!GameFeatureManager.Instance.IsEnabled(GameFeature.AllowInspectorEnter, true))
        {
            // Lessons keep the details closed, but not who or what that is.
            Tooltip.ExplainAbove(place.Owner, $"{Localization.Instance.GetText($"{card.Id}.Description")}\n{ItemViewModel.PowerExplanation}");
            return;
        }

        var all = _playerController.FilterItemsWith(Ged.Instance, type);
        PopupManager.Instance.Open<ItemDetailsPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.BindItem(card.Item, Player, _pipeline, all, false, false, true, null));
    }

    private void EndNote(ItemViewModel? card, ref double until)
    {
        if (until == 0 || World.Clock.Time < until)
            return;
        until = 0;
        card?.UpdateForcedItemInfoDisplayStatus(false);
    }
}
