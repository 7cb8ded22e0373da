namespace Ashmere.UX.Popup;

using System.Globalization;
using Ashmere.Map;
using Ashmere.Model.Map;
using Ashmere.UX.ViewModel;
using Korvane.Sdk.Logging;
using Korvane.Sdk.UX.Globalization;

/// <summary>What a bait is worth to the player, and what the next try at it takes.</summary>
public sealed partial class BaitViewModel : ViewModelBase
{
    private static readonly ILog s_log = LogManager.GetLogger<BaitViewModel>();

    private readonly BaitPopup _popup;
    private readonly BaitModel _bait;
    private readonly MissionPoint _missionPoint;
    private readonly PlayerController _playerController;
    private readonly MapController? _controller;
    private readonly GuildController? _guilds;
    private readonly PlayerInfoController? _playerInfos;
    private readonly ICardQuests? _guildQuests, _quests;
    private readonly CommandPipeline _pipeline;
    private readonly PlayerBaitInfo? _info;
    private readonly MissionSubtype _subtype;
    private readonly string _baitType;
    private BaitByScore _rewards = new();

    public BaitViewModel(
        BaitPopup popup, BaitModel bait, MissionPoint missionPoint, Guid regionId, PlayerController playerController, MapController? controller, GuildController? guilds,
        PlayerInfoController? playerInfos, ICardQuests? guildQuests, ICardQuests? quests, CommandPipeline pipeline)
    {
        (_popup, _bait, _missionPoint, _playerController, _controller, _guilds) = (popup, bait, missionPoint, playerController, controller, guilds);
        (_playerInfos, _guildQuests, _quests, _pipeline) = (playerInfos, guildQuests, quests, pipeline);
        _subtype = missionPoint.GetEffectiveMissionSubtype(Ged.Instance, Player, pipeline.Time);
        _baitType = BaitHelpers.GetBaitTypeFromFlavorId(Ged.Instance, missionPoint.GetEffectiveMissionFlavor(Ged.Instance, Player, pipeline.Time)?.Id);
        _info = Player.GetBaitInfoById(bait.Id!, bait.DifficultyLevel, regionId, addIfNotFound: false);
        BaitHelpers.FindBaitByScore(Ged.Instance, _info?.BestScore ?? 0, _baitType, found => _rewards = found, error => s_log.Error(() => error));
        UpdateLoadout();
        RefreshBaitPlayerData();
    }

    public string BaitItemId => _bait.ItemId;
    public string Location => string.IsNullOrEmpty(_bait.Location) ? "" : GetText("Bait.AtTheLocation", _bait.Location);
    public string Description => GetText("Bait.EndlessMode");
    public string InfoDescription => GetText("MapEncounterPopup.Description.Subtype." + _subtype.LocalizationId);
    public string Expires => $"{GetText("Bait.Expires")} {DateTimeHelpers.PrettyDateTime(TimeSpan.FromMilliseconds(Math.Max(0, TimeLeft)), 0)}";
    public bool IsBaiting => TimeLeft > 0;
    public Sprite? RewardIcon => SpriteDefinitions.Instance.Get(_bait.ItemId + "_Icon");

    /// <summary>The chest that the player gets.</summary>
    public Sprite? PackIcon => BaitHelpers.GetValidBaitList(Ged.Instance, _baitType).FirstOrDefault() is { } row
        && Ged.Instance.FindGacha(row.RewardGacha, row.RewardLevel) is { } reward
        ? SpriteDefinitions.Instance.Get(reward.ChestObject) : null;

    public int MaxAttempts => _subtype.TierCount;
    public int CurrentTier => Tries + 1;
    public bool HasTries => Tries < MaxAttempts;
    public bool IsBaitPlayedThrough() => MaxAttempts < CurrentTier;

    /// <summary>One for each try: done, the next one, and those to come.</summary>
    public List<MapEncounterPopup.MissionViewModel.Stage> Stages =>
        [.. Enumerable.Range(1, MaxAttempts).Select(tier => new MapEncounterPopup.MissionViewModel.Stage(tier < CurrentTier, tier == CurrentTier))];

    /// <summary>With what the weapon takes, as the fight does.</summary>
    public int Cost => IAmFounder ? Ged.Instance.GetConfig<int>("Bait.FounderEnergyCost") : _subtype.AmmoCost + (CurrentWeapon?.AmmoCost ?? 0);

    public bool ShowsCost => ShowCombatInfo && Cost > 0;
    public Color AmmoLabelColor => Player.GetItemAmount(CurrencyHelpers.Ammo) < Cost ? _popup.NotEnoughAmmoLabelColor : _popup.HasEnoughAmmoLabelColor;
    public bool HasCompanion => !string.IsNullOrEmpty(Player.CurrentCompanionId);
    public bool HasWeapon => !string.IsNullOrEmpty(Player.CurrentWeaponId);
    public ItemViewModel? CurrentCompanion { get; private set; }
    public ItemViewModel? CurrentWeapon { get; private set; }
    public ItemViewModel? CurrentThrowable { get; private set; }
    public Sprite? ThrowableIcon => CurrentThrowable?.Icon;
    public bool ShowHeal => CurrentCompanion is { IsFatigued: true } && HasTries && !ShowBaitPopupAsFull;
    public string InfoHeal => GetText("MapEncounterPopup.UnableToEnterMission.FatiguedHero.Description");
    public Sprite? MedkitsIcon => SpriteDefinitions.Instance.Get(Food?.Id ?? CurrencyHelpers.MedPack);
    public string MedkitsAmount => Carried(Food);

    /// <summary>As on every other sheet.</summary>
    public string ConsumableAmount => Carried(CurrentThrowable?.Item);

    public float ConsumableAmountProgress => CurrentThrowable?.ConsumableAmountProgress ?? 0;

    /// <summary>The first wave above the player's power, as far as there are words for it.</summary>
    public int DifficultyLevel => Math.Clamp(MissionLevel - Player.GetCurrentPowerLevel(Ged.Instance), -3, 4);

    public int MissionLevel => BaitHelpers.GetFirstLevel(_subtype);
    public string DifficultyTextValue =>
        GetText("MapEncounterPopup.MissionDifficultyIndicator" + DifficultyLevel.ToString("+#;-#;0", CultureInfo.InvariantCulture), DifficultyLevel);
    public Color DifficultyColor => MapAssetHolder.Instance.GetDifficultyColor(DifficultyLevel);

    public string Score => TextHelpers.Prettify(_info?.BestScore ?? 0);
    public string ScoreLabel => HasTries ? GetText("BaitPopup.YourScore") : GetText("BaitPopup.YourFinalScore");
    public int RewardLevel => _rewards.CurrentRewardLevel;
    public string RewardLevelLabel => GetText("BaitPopup.RewardLevel", RewardLevel);
    public int NextLevel => _rewards.NextRewardLevel;
    public int ScoreForNextLevel => _rewards.NextScoreRequirement;
    public string NextLevelLabel => _rewards.IsMaxLevel ? "" : GetText("BaitPopup.NextLevel", TextHelpers.Prettify(ScoreForNextLevel), NextLevel);

    /// <summary>How much of the way to the next reward is done.</summary>
    public float NextLevelUnit => _info == null ? 0 : _rewards.GetNextLevelUnit(Ged.Instance, _info.BestScore);

    public bool IAmFounder => _bait.OwnerId == _pipeline.PublicId.ToString();

    /// <summary>Who has fought here before may go on.</summary>
    public bool ShowBaitPopupAsFull =>
        _bait.IsFull(Ged.Instance.GetConfig<int>("Bait.MaxPlayerAmount")) && (!_bait.HasParticipated(_pipeline.PublicId) || CurrentTier > MaxAttempts);

    public string FightButtonText => ShowBaitPopupAsFull ? GetText("BaitPopup.BaitFull") : HasTries ? GetText("BaitPopup.Fight") : GetText("BaitPopup.NoMoreTries");
    public bool ActiveFightButton => IsBaiting && HasTries && !ShowBaitPopupAsFull && CurrentCompanion is { IsFatigued: false };
    public bool ShowCombatInfo => HasTries && !ShowBaitPopupAsFull;

    private PlayerModel Player => _playerController.Player;

    private int Tries => _info?.Tries ?? 0;

    private long TimeLeft => BaitHelpers.GetBaitDuration(Ged.Instance, _bait.DifficultyLevel) + _bait.BaitStartedTime - _pipeline.Time;

    private ItemModel? Food => Player.GetFood(Ged.Instance);

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            case "Close":
                _popup.BottomShelf.HideDownwards();
                break;
            case "Fight" when !ShowBaitPopupAsFull:
                _controller?.OpenBait(_missionPoint, IAmFounder);
                break;
            case "ChangeCompanion":
                Choose(MapEncounterPopup.SelectorType.Hero, ItemType.Hero);
                break;
            case "ChangeWeapon":
                Choose(MapEncounterPopup.SelectorType.Weapon, ItemType.Weapon);
                break;
            case "ChangeThrowable":
                PlayerModelClientHelpers.ChooseNextThrowable(Player, _pipeline);
                UpdateLoadout();
                break;
            case "CompanionDetails":
                Inspect(CurrentCompanion, ItemType.Hero);
                break;
            case "WeaponDetails":
                Inspect(CurrentWeapon, ItemType.Weapon);
                break;
            case "Heal":
                Heal();
                break;
            case "ShowRewards":
                PopupManager.Instance.Open<BaitRewardsPopup>(
                    PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Init(Player, _baitType, BaitItemId, _rewards.CurrentBait));
                break;
            case "ShowRulesAndInfo":
                Tooltip.ExplainAbove(sender!.Owner, InfoDescription, seconds: 0);
                break;
            case "LeaderboardEntryClick":
                ShowActions((BaitPlayer)item!);
                break;
        }
    }

    public void UpdateLoadout()
    {
        CurrentCompanion = MakeCard(Player.GetCurrentCompanionItem());
        CurrentWeapon = MakeCard(Player.GetCurrentWeaponItem());
        CurrentThrowable = MakeCard(Player.GetItem(Player.CurrentThrowableId));
        MarkDirty();
    }

    private static string GetText(string key, params object[] values) => Localization.Instance.GetText(key, values);

    private string Carried(ItemModel? item) => item == null ? "0/0" : $"{item.Amount}/{Player.GetItemSoftCap(item.Id, Ged.Instance)}";

    private ItemViewModel? MakeCard(ItemModel? item)
    {
        if (item == null)
            return null;
        var card = new ItemViewModel(_pipeline, item, Player, _guildQuests, _quests, false, false, false) { ShowMissionInfo = true };
        card.UpdateState(_missionPoint, inInventory: true, allowOpenDetails: true);
        // Whoever hung up the bait pays the same with every weapon.
        card.ShowUseCost = card.UseCost.Length > 0 && !IAmFounder;
        return card;
    }

    private void Choose(MapEncounterPopup.SelectorType selector, ItemType type)
    {
        if (_controller != null)
            _popup.OpenSelector(new MapEncounterPopup.SelectorViewModel(_controller, _popup, type == ItemType.Hero ? Player.CurrentCompanionId : Player.CurrentWeaponId)
            {
                Selector = selector,
                List = MapEncounterPopup.DesignedSort(_playerController.FilterItemsWith(Ged.Instance, type).ConvertAll(item => MakeCard(item)!)),
            });
    }

    private void Inspect(ItemViewModel? card, ItemType type)
    {
        if (card != null)
            PopupManager.Instance.Open<ItemDetailsPopup>(PopupManager.OpenFlags.SortOnTop, popup =>
                popup.BindItem(card.Item, Player, _pipeline, _playerController.FilterItemsWith(Ged.Instance, type), false, false, true, null));
    }

    private void Heal()
    {
        if (!ShopUtil.CheckFood(Player, Ged.Instance.GetConfig<int>("Healing.SingleCharacterCost"), out var food))
            return;
        _controller?.ChooseHeal(food.Id, Player.CurrentCompanionId!);
        UpdateLoadout();
    }
}
