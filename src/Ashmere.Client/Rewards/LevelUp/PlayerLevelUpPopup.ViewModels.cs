namespace Ashmere.UX.Popup;

using Ashmere.UX.ViewModel;

public sealed partial class PlayerLevelUpPopup
{
    /// <summary>What a level opens.</summary>
    public sealed class PlayerLevelUpViewModel : ViewModelBase, IAnnouncedChest
    {
        private readonly Gacha? _reward;

        public PlayerLevelUpViewModel(PlayerModel player, CommandPipeline pipeline, int level)
        {
            PlayerLevel = level;
            Items =
            [
                .. Ged.Instance.Where<Item>(item => item.UnlockLevel == level).Select(item => new ItemViewModel(
                    pipeline, new ItemModel { Id = item.Id, Amount = 1 }, player, null, null, false, false, false) { ShowCollectedAmounts = false }),
            ];
            Features = [.. FindFeatures(player, level).Select(feature => new FeatureViewModel(feature))];
            var opensPlaces = Items.Count == 0 && Features.Count == 0 && !LessonGuide.IsBeforeTown;
            FeaturesTitleId = opensPlaces ? "PlayerLevelUp.Places" : "PlayerLevelUp.Features";
            if (opensPlaces)
                Features.AddRange(Ged.Instance.Where<MissionSubtype>(IsNewPlace).Select(row => new FeatureViewModel(row)));
            if (player.AwardedRewards.FindLast(reward => reward.Source == GachaSource.ClaimLevelUpReward) is { } won)
                _reward = Ged.Instance.FindGacha(won.ID, won.Level);
            ChestExtras = ChestExtra.Of(_reward, player);
        }

        /// <summary>The player rose before he came to his own town, and hasn't heard yet what that has opened there.</summary>
        public static bool IsNewsInTown(PlayerModel player) =>
            IsTownUntold(player) && FindFeatures(player, player.Level).Any(LessonGuide.IsOnlyInTown);

        internal static bool IsTownUntold(PlayerModel player) => !LessonGuide.IsBeforeTown
            && player.Checkpoints.IsPassed(Checkpoint.LevelReachedBeforeTown) && !player.Checkpoints.IsPassed(Checkpoint.LevelToldInTown);

        /// <summary>What exists where the player is. In his own town that is also, once, what he couldn't use before.</summary>
        private static IEnumerable<GameFeature> FindFeatures(PlayerModel player, int level)
        {
            var earlier = IsTownUntold(player) ? Enumerable.Range(2, level - 2).SelectMany(Open).Where(LessonGuide.IsOnlyInTown) : [];
            return Open(level).Where(feature => !LessonGuide.IsBeforeTown || !LessonGuide.IsOnlyInTown(feature)).Concat(earlier);

            static IEnumerable<GameFeature> Open(int level) => FeatureUnlock.GetFeatureUnlocksByCheckpoints(Ged.Instance, [Checkpoint.PlayerLevel(level)])
                .Where(row => row.IsAccomplishment).Select(row => FeatureUnlock.GetGameFeatureByName(row.Id));
        }

        /// <summary>Later levels open no part of the game any more, but places on the map.</summary>
        private bool IsNewPlace(MissionSubtype row) =>
            row.MinPlayerXPLevel == PlayerLevel && row.MissionType == MissionType.Encounter && string.IsNullOrEmpty(row.EventID);

        public int PlayerLevel { get; }
        public List<ItemViewModel> Items { get; }
        public List<FeatureViewModel> Features { get; }
        public string FeaturesTitleId { get; }

        /// <summary>Said over the cards already: not everybody waits for the next page.</summary>
        public string OpenFeatures => Localization.Instance.GetText("PlayerLevelUp.AlsoNew", TextHelpers.Enumerate(Features.Select(feature => feature.FeatureName)));

        /// <summary>What to do with it, where one thing alone opens.</summary>
        public string FeatureUse => Features is [{ Feature: { } only }] ? Localization.Instance.GetText($"Feature.{only}.Use") : "";

        /// <summary>Where nothing opens, there is room to show what the level brings.</summary>
        public bool HasOnlyReward => Items.Count == 0 && Features.Count == 0 && _reward != null;

        public Sprite? RewardPackImage => string.IsNullOrEmpty(_reward?.ChestObject) ? null : SpriteDefinitions.Instance.Get(_reward.ChestObject);
        public string LocalizedGachaPackName => string.IsNullOrEmpty(_reward?.DisplayName) ? "" : Localization.Instance.GetText(_reward.DisplayName);
        public bool HasGachaCard => _reward?.Amount > 0;
        public string GachaCardAmount => "x" + _reward?.Amount;
        public List<ChestExtra> ChestExtras { get; }
        public bool ShowGachaLootIcon => HasGachaCard && _reward?.Loot is { Count: > 0 };

        public override void Event(string action, object? item, MviBindingBase? sender)
        {
            if (action == "Surprise" && sender != null)
                IAnnouncedChest.ExplainSurprise(sender);
        }
    }

    /// <summary>A part of the game that opens, or a place.</summary>
    public sealed class FeatureViewModel(string name, Func<Sprite?> icon) : ViewModelBase
    {
        public FeatureViewModel(GameFeature feature)
            : this(GameFeatureManager.GetFeatureNameText(feature), () => SpriteDefinitions.Instance.Get(GameFeatureManager.GetFeatureSpriteDefinitionId(feature))) =>
            Feature = feature;

        /// <summary>Shows who waits there.</summary>
        public FeatureViewModel(MissionSubtype place)
            : this(Localization.Instance.GetText($"MissionSubtype.{place.LocalizationId}"), () => FindCompany(place))
        {
        }

        public string FeatureName => name;

        /// <summary>Null for a place.</summary>
        public GameFeature? Feature { get; }

        public Sprite? FeatureIcon => icon();

        private static Sprite? FindCompany(MissionSubtype place) =>
            Ged.Instance.Where<MissionFlavor>(row => row.FlavorType == place.UseMissionFlavor) is [{ RotlingType: [var first, ..] }, ..]
                ? SpriteDefinitions.Instance.Get($"Rotling{first.Type}") : null;
    }
}
