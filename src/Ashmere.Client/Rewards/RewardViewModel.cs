namespace Ashmere.UX.ViewModel;

/// <summary>One reward with all that is in it, and what that will make of what the player has.</summary>
public sealed class RewardViewModel : ViewModelBase
{
    private PlayerModel _player = null!;

    public GachaModel CurrentGacha { get; private set; } = null!;

    public List<ItemViewModel> Items { get; } = [];

    /// <summary>One for each of the items.</summary>
    public List<RewardInfo> RewardInfos { get; } = [];

    /// <summary>The row of the game data; null for a reward that a screen put together.</summary>
    public Gacha? Definition { get; private set; }

    public string Title => Definition?.DisplayName is { Length: > 0 } title ? Localization.Instance.GetText(title) : "";

    /// <summary>What lies behind the cards.</summary>
    public SpriteData? GachaBackground => Definition == null ? null
        : SpriteDefinitions.Instance.GetData(Definition.BackgroundName, SpriteCategory.All)
            ?? SpriteDefinitions.Instance.GetData("GachaBackground", SpriteCategory.UserDefined);

    private static Ged Ged => Ged.Instance;

    /// <summary>Called before the reward is claimed.</summary>
    public void Initialize(CommandPipeline pipeline, GachaModel gacha, PlayerModel playerModel)
    {
        (CurrentGacha, _player) = (gacha, playerModel);
        Definition = Ged.FindGacha(gacha.ID, gacha.Level);
        var time = pipeline.Time;
        foreach (var item in gacha.Items)
        {
            if (IsExpired(item, time))
                continue;
            var stack = _player.GetItem(item.Id) ?? new ItemModel { Id = item.Id, Level = item.Level };
            var card = new ItemViewModel(pipeline, stack, _player, null, null, isForcedEquippedItem: false, isDisplayedInLockedMission: false, isSmallCard: false)
            {
                ShowFatigue = false,
            };
            Items.Add(card);
            RewardInfos.Add(Describe(card, item.Amount));
        }
    }

    private RewardInfo Describe(ItemViewModel card, int amount)
    {
        var info = new RewardInfo { AmountInitialInventory = _player.GetItemAmount(card.Id), AmountReward = amount, AmountRewardObtained = amount };
        if (card.IsCollectable)
        {
            info.AmountNextUpgrade = ItemViewModel.FindUpgrade(card.Rarity, card.Item.Level)?.CardGachaToUpgrade ?? 0;
            info.IsNew = info.AmountInitialInventory == 0 && card.Item.Level == 1;
            return info;
        }

        info.IsUseless = !_player.HasUseFor(card.Id);
        if (!CurrentGacha.AllowOverflow)
            info.AmountHardCap = _player.GetItemCap(card.Id, Ged, CurrentGacha.Source, bypassAmountOverflowAllowance: false);
        if (info.AmountHardCap > 0)
            info.AmountRewardObtained = Math.Min(info.AmountReward, info.AmountHardCap - info.AmountInitialInventory);
        return info;
    }

    private bool IsExpired(ItemModel item, long time)
    {
        var lifespan = Ged.Get<Item>(item.Id).Lifespan;
        return lifespan > 0 && time >= lifespan + CurrentGacha.IntendedGivenTime && FeatureUnlock.IsEnabled(_player, Ged, GameFeature.ItemExpiration);
    }

    public sealed class RewardInfo
    {
        /// <summary>What the player had before.</summary>
        public int AmountInitialInventory { get; set; }

        public int AmountReward { get; set; }

        /// <summary>What the caps leave of it; below 0 for somebody who had too much.</summary>
        public int AmountRewardObtained { get; set; }

        /// <summary>How many cards the next level takes; 0 for other things.</summary>
        public int AmountNextUpgrade { get; set; }

        /// <summary>0 where there is none.</summary>
        public int AmountHardCap { get; set; }

        /// <summary>The player can't get any further with it.</summary>
        public bool IsUseless { get; set; }

        public bool DoubledByCat { get; set; }

        /// <summary>The player never had the card.</summary>
        public bool IsNew { get; set; }
    }
}
