namespace Ashmere.UX.Popup;

using System.Globalization;
using Ashmere.Map;
using Ashmere.Model.Combat;
using Ashmere.Model.Map;
using Ashmere.UX.ViewModel;

public sealed partial class MapRaiderEncounterPopup
{
    /// <summary>One of the other side.</summary>
    public sealed class RaiderViewModel(string heroId) : ViewModelBase
    {
        public Sprite? Picture => SpriteDefinitions.Instance.Get(heroId);
    }

    public sealed class RaiderEncounterViewModel : ViewModelBase
    {
        private readonly MapRaiderEncounterPopup _popup;
        private readonly PlayerModel _player;
        private readonly MapController? _mapController;
        private readonly MapMarker _mapMarker;
        private readonly CommandPipeline _pipeline;
        private readonly ICardQuests? _guildQuestController, _questsAndBattlePassController;
        private readonly MapEncounterPopup.MissionViewModel _mission;
        private readonly int _raiderPowerMean;
        private bool _isConfirmingHeal;

        public RaiderEncounterViewModel(
            MapRaiderEncounterPopup popup, PlayerModel player, MapController? mapController, MapMarker mapMarker, CommandPipeline pipeline,
            ICardQuests? guildQuestController, ICardQuests? questsAndBattlePassController)
        {
            (_popup, _player, _mapController, _mapMarker, _pipeline) = (popup, player, mapController, mapMarker, pipeline);
            (_guildQuestController, _questsAndBattlePassController) = (guildQuestController, questsAndBattlePassController);
            _mission = new MapEncounterPopup.MissionViewModel(
                mapMarker, player, pipeline, new LeanItemViewModel(new ItemModel { Id = CurrencyHelpers.Ammo, Amount = 1 }, false, null, null, 1));
            Throwables = CountOf(player.GetCurrentThrowableItem());
            Food = CountOf(player.GetFood(Ged.Instance));
            var raiders = Point.GetEffectiveHumanEnemyLayout(Ged.Instance, player, Now)?.OpposingTeam ?? [];
            Raiders = raiders.ConvertAll(raider => new RaiderViewModel(raider.Hero.Id));
            _raiderPowerMean = raiders.Count == 0 ? 0 : (int)Math.Round(raiders.Average(GetPower));
            UpdateTeamAndWeapon();
        }

        public string Heading => _mission.Heading;
        public string Subheading => _mission.Subheading;
        public string InfoSubtitle => _mission.InfoSubtitle;
        public Sprite? Badge => _mission.Badge;
        public string Level => _mission.InfoLevel;
        public bool ShouldShowTierSlider => _mission.MaxTierCount > 1;
        public List<MapEncounterPopup.MissionViewModel.Stage> Stages => _mission.Stages;
        public object[] StageNumbers => _mission.StageNumbers;
        public bool CanReport => _mission.CanReport;
        public bool IsStoryline => _mission.IsStoryline;
        public bool IsTimerVisible => _mission.IsTimerVisible;
        public string Timer => _mission.Timer;
        public Color TimerBackgroundColor => _mission.TimerBackgroundColor;

        public Color MarkerBGColor => MapAssetHolder.Instance.GetDifficultyColor(DifficultyDelta);
        public string DifficultyText => _mission.GetDifficultyText(DifficultyDelta);

        public List<RaiderViewModel> Raiders { get; }
        public string OpponentTeamPowerValue => Text(_raiderPowerMean);

        /// <summary>Of the heroes alone, as that of the raiders is.</summary>
        public string TeamPowerValue => Companions.Count == 0 ? "" : Text(PlayerModelHelpers.GetTeamPowerDisplayValue(Ged.Instance, Companions.ConvertAll(card => card.Item)));

        public List<ItemViewModel> Companions { get; private set; } = [];
        public ItemViewModel? CurrentWeapon { get; private set; }

        /// <summary>What the player takes along beside that, as it was when the sheet opened.</summary>
        public Supply Throwables { get; private set; }

        public Supply Food { get; }

        /// <summary>Nobody ever has as much as he could carry.</summary>
        public string HealAmount => Text(_player.GetItemAmount(CurrencyHelpers.MedPack));

        public bool IsConfirmingHeal => _isConfirmingHeal && IsSomeoneInjured;
        public bool IsSomeoneInjured => Companions.Exists(card => card.IsFatigued);
        public string ConfirmHealContents => GetText("MapRaiderEncounterPopup.HealPopup", HealCost);
        public string AmmoCost => IsConfirmingHeal || !CanFight ? "" : Text(_mission.Subtype.AmmoCost + (CurrentWeapon?.AmmoCost ?? 0));
        public bool ShowsCost => AmmoCost.Length > 0;
        public bool CanFight => LockedText.Length == 0;

        public string FightButtonLabel => !CanFight ? LockedText
            : IsConfirmingHeal ? GetText("MapRaiderEncounterPopup.ConfirmHeal")
            : IsSomeoneInjured ? GetText("MapRaiderEncounterPopup.HealAndFight") : GetText("MapRaiderEncounterPopup.Fight");

        public string RewardLabel => GetText("MapRaiderEncounterPopup.Reward", _mission.MissionLevel);
        public string RewardDetails => $"{GetText("MapRaiderEncounterPopup.RewardMayContain")} {GetText("MapRaiderEncounterPopup.RewardDetails")}";

        public Sprite? RewardPackIcon => _mission.RewardPackIcon;

        /// <summary>Why the player can't go; empty when he can.</summary>
        public string LockedText
        {
            get
            {
                var missing = Ged.Instance.GetConfig<int>("RequiredAttackTeamSize") - _player.FilterItemsWith(Ged.Instance, ItemType.Hero).Count;
                if (missing > 0)
                    return GetText("MapRaiderEncounterPopup.NotEnoughHeroes", missing);
                var locked = Point.GetLockType(_player, Now);
                return locked switch
                {
                    LockType.MissingRareHero or LockType.MissingRareGun => GetText("MapRaiderEncounterPopup.EquipmentLocked.Rare"),
                    LockType.MissingEpicHero or LockType.MissingEpicGun => GetText("MapRaiderEncounterPopup.EquipmentLocked.Epic"),
                    LockType.MissingLegendaryHero or LockType.MissingLegendaryGun => GetText("MapRaiderEncounterPopup.EquipmentLocked.Legendary"),
                    LockType.TooLowRaiderBattleLevelWon => GetText("MapRaiderEncounterPopup.LevelLocked", _mission.MissionLevel - 1),
                    LockType.TooLowRaiderBaseBattleLevelWon => GetText("MapRaiderEncounterPopup.RaiderBase.LevelLocked", _mission.MissionLevel - 1),
                    _ when locked != LockType.Unlocked => _mission.LockedText,
                    _ when Companions.Append(CurrentWeapon).FirstOrDefault(card => card is { IsRarityTooLow: true }) is { } card => card.RarityTooLowText,
                    _ => "",
                };
            }
        }

        private static int HealCost => Ged.Instance.GetConfig<int>("Healing.TeamCost");

        /// <summary>The difficulty above the team's power.</summary>
        private int DifficultyDelta => _mission.MissionDifficulty - _player.GetCurrentTeamPowerLevel(Ged.Instance, GetCurrentCompanionsIds(), CurrentWeapon?.Id);

        private MissionPoint Point => _mapMarker.MissionPoint!;

        private long Now => _pipeline.Time;

        public List<string> GetCurrentCompanionsIds() => Companions.ConvertAll(card => card.Id);

        /// <summary>Shows those who would go now, with whoever the story lends.</summary>
        public void UpdateTeamAndWeapon()
        {
            var lent = string.IsNullOrEmpty(Point.ForcedWeaponId) ? null : _player.GetItem(Point.ForcedWeaponId);
            CurrentWeapon = (lent ?? _player.GetCurrentWeaponItem()) is { } weapon ? MakeCard(weapon, lent != null) : null;
            Companions =
            [
                .. _player.GetAttackTeamInInventory(Point.ForcedCompanionsIds).Select(id => _player.GetItem(id)).OfType<ItemModel>()
                    .Select((item, i) => MakeCard(item, Point.ForcedCompanionsIds?.Contains(item.Id) == true, !CreateCombatActorsCommand.IsDisplayedOnCombatStart(i))),
            ];
            MarkDirty();
        }

        public override void Event(string action, object? item, MviBindingBase? sender)
        {
            PopupManager.Instance.Close<Tooltip>();
            if (action == "Fight")
            {
                Fight();
                return;
            }

            _isConfirmingHeal = false;
            MarkDirty();
            switch (action)
            {
                case "ChangeWeapon":
                    Change(CurrentWeapon, TeamWeaponSelectionPopup.SelectionMode.Weapon);
                    break;
                case "ChangeTeam":
                    Change(item as ItemViewModel, TeamWeaponSelectionPopup.SelectionMode.Team);
                    break;
                case "ChangeThrowable":
                    PlayerModelClientHelpers.ChooseNextThrowable(_player, _pipeline);
                    Throwables = CountOf(_player.GetCurrentThrowableItem());
                    break;
                case "Timer":
                    _mission.Event(action, item, sender);
                    break;
                case "CardDetails" when item is ItemViewModel card:
                    var all = _player.FilterItemsWith(Ged.Instance, card.ItemDef.Type);
                    PopupManager.Instance.Open<ItemDetailsPopup>(
                        PopupManager.OpenFlags.SortOnTop, popup => popup.BindItem(card.Item, _player, _pipeline, all, false, false, true, null));
                    break;
                case "OnStorylineDetailsClick":
                    _mission.Event(action, item, sender);
                    break;
                case "ReportLocation":
                    PopupManager.Instance.Open<MapReportPopup>(
                        PopupManager.OpenFlags.SortOnTop, popup => popup.Initialize(_player, _pipeline, Point.Id, Point.Position, Point.PoiType));
                    break;
                case "Power" when sender != null:
                    // The numbers are those of fighters, and don't tell alone how hard it gets.
                    Tooltip.ExplainAbove(sender.Owner, $"{ItemViewModel.PowerExplanation}\n{GetText("MapRaiderEncounterPopup.Weapon")}");
                    break;
                case "GachaInfoTooltip" when sender != null:
                    var id = _mission.Subtype.LocalizationId;
                    var text = string.IsNullOrEmpty(id) ? GetText("MapRaiderEncounterPopup.RewardTooltip.FallBack") : GetText($"MapRaiderEncounterPopup.RewardTooltip.{id}");
                    Tooltip.Explain(sender.Owner, text);
                    break;
            }
        }

        private static string GetText(string key, params object[] values) => Localization.Instance.GetText(key, values);

        private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

        /// <summary>Who is tired is healed first, after a question.</summary>
        private void Fight()
        {
            // Nobody pays for healing before a fight that can't begin.
            if (!CanFight || _mapController?.CheckEnergy(Point) != true)
                return;
            if (IsSomeoneInjured)
            {
                if (!ShopUtil.CheckFood(_player, HealCost, out var food))
                    return;
                _isConfirmingHeal = !_isConfirmingHeal;
                MarkDirty();
                if (_isConfirmingHeal)
                    return;
                _mapController.HealTeam(food.Id, GetCurrentCompanionsIds());
            }

            _mapController.OpenHumanEnemies(_mapMarker);
        }

        private void Change(ItemViewModel? card, TeamWeaponSelectionPopup.SelectionMode mode)
        {
            if (card is { ChangeIsBlocked: true })
            {
                _popup.Explain(card);
                return;
            }

            PopupManager.Instance.Open<TeamWeaponSelectionPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Init(
                _player, _pipeline, _guildQuestController, _questsAndBattlePassController, CurrentWeapon?.Id ?? "", mode,
                mode == TeamWeaponSelectionPopup.SelectionMode.Team ? card?.Id : null, Point, Companions, CurrentWeapon));
        }

        private ItemViewModel MakeCard(ItemModel item, bool lent, bool inReserve = false)
        {
            var card = new ItemViewModel(_pipeline, item, _player, _guildQuestController, _questsAndBattlePassController, lent, false, isSmallCard: true)
            {
                DoNotShowProgressOverride = true,
                ShowMissionInfo = true,
                IsInReserve = inReserve,
            };
            card.UpdateState(Point, inInventory: true, allowOpenDetails: true);
            card.ShowUseCost = card.UseCost.Length > 0;
            return card;
        }

        private double GetPower(HumanEnemyMissionLayout_OpposingTeam raider) => PowerCurveHelpers.GetPowerDisplayValue(
            raider.HeroLevel < 1 ? Point.GetEffectiveCurrentMissionLevel(_player, Now) : raider.HeroLevel, ItemRarity.Common, Ged.Instance, 0, 0);

        private Supply CountOf(ItemModel? item)
        {
            var cap = item == null ? 0 : _player.GetItemSoftCap(item.Id, Ged.Instance);
            return new Supply(
                $"{item?.Amount ?? 0}/{cap}", cap == 0 ? 0 : Math.Clamp((float)item!.Amount / cap, 0, 1),
                item == null ? null : SpriteDefinitions.Instance.Get(item.Id));
        }

        public sealed record Supply(string Amount, float Progress, Sprite? Icon);
    }
}
