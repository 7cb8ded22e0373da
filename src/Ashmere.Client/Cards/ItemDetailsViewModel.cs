namespace Ashmere.UX.Popup;

using Ashmere.UX.ViewModel;

/// <summary>One card in full: what it can do, what it could, and what that costs.</summary>
public sealed class ItemDetailsViewModel : ViewModelBase
{
    private readonly PlayerModel _player;
    private readonly CommandPipeline _pipeline;
    private readonly ItemDetailsPopup _popup;
    private bool _hasLearned;

    public ItemDetailsViewModel(CommandPipeline pipeline, PlayerModel player, ItemModel item, bool isPlayerInventory, bool canUpgrade, ItemDetailsPopup popup)
    {
        (_pipeline, _player, _popup, IsPlayerInventory) = (pipeline, player, popup, isPlayerInventory);
        (ShowUpgradeButton, ShowUpgradeUnavailableButton) = (isPlayerInventory && canUpgrade, isPlayerInventory && !canUpgrade);
        Item = new ItemViewModel(pipeline, item, player, null, null, false, false, false);
        Item.UpdateState(null, inInventory: true, allowOpenDetails: true);
    }

    public ItemViewModel Item { get; }
    public bool IsPlayerInventory { get; }
    public bool ShowUpgradeButton { get; }
    public bool ShowUpgradeUnavailableButton { get; }

    /// <summary>Saves the way over the collection to whoever has many to raise.</summary>
    public bool ShowNextUpgrade => ShowUpgradeUnavailableButton && GameFeatureManager.Instance.IsEnabled(GameFeature.ItemDetailsNextPrev, true)
        && UpgradeItemHelpers.FindBest(Ged.Instance, _player) != null;

    /// <summary>Over a chest no other screen tells them.</summary>
    public string Coins => TextHelpers.Prettify(_player.GetItemAmount(CurrencyHelpers.SoftCurrency));

    /// <summary>Against whom the card is better than usual.</summary>
    public List<EnemyView> StrongAgainst =>
    [
        .. (Item.WeaponDef?.RotlingModifier?.Select(row => new EnemyView(row.RotlingType, (float)row.DamageMultiplier))
            ?? Item.HeroDef?.RotlingModifier?.Select(row => new EnemyView(row.RotlingType, (float)row.DamageMultiplier)) ?? []).Where(enemy => enemy.Multiplier > 1),
    ];

    public List<ModifierView> Talents => [.. TalentRows.Select((talent, i) => new ModifierView(talent?.Id, i < Unlocked, _hasLearned && i == Unlocked - 1))];
    public bool HasTalents => TalentRows.Count > 0;
    public bool IsFullyLeveledUp => HasTalents && Unlocked == TalentRows.Count;
    public bool HasReachedLevelCapForLevelingUp => _player.Level >= RequiredLevel;
    public bool IsAllowedToLevelUp => HasTalents && HasReachedLevelCapForLevelingUp && !IsFullyLeveledUp && IsPlayerInventory;
    public int LevelUpCost => IsLesson ? 1 : TalentLevelUpHelper.GetLevelUpCost(Ged.Instance, Item.Rarity);
    public bool CanAffordLevelUp => IsLesson || (HasTalents && _player.GetItemAmount(TokenId) >= LevelUpCost);
    public Sprite? TalentLevelUpToken => HasTalents ? SpriteDefinitions.Instance.GetSmallIcon(TokenId) : null;
    public string YouHaveCurrency => GetText("ItemDetails.Talents.YouHaveCurrency", _player.GetItemAmount(TokenId) + (IsLesson ? 1 : 0), GetText($"{TokenId}.Name"));
    public string TalentTitle => IsHero ? GetText("ItemDetails.Talents.HeroTitle") : GetText("ItemDetails.Talents.WeaponTitle");

    public string ReachLevelTitle => !HasTalents ? "" : IsHero
        ? GetText("ItemDetails.Talents.ReachLevelToUnlockHeroTalents", RequiredLevel)
        : GetText("ItemDetails.Talents.ReachLevelToUnlockWeaponMods", RequiredLevel);

    /// <summary>What stands over the talents: how many more the player could pay, or when they open.</summary>
    public string TalentHint => HasReachedLevelCapForLevelingUp ? YouHaveCurrency : ReachLevelTitle;

    /// <summary>What the player would learn now.</summary>
    public string NextTalent => IsAllowedToLevelUp && TalentRows[Unlocked] is { } talent ? GetText("ItemDetails.Talents.Next", GetText($"Talent.{talent.Id}.Description")) : "";

    private static bool IsLesson => StoryManager.Instance.IsRigged(RiggedFeature.TutorialTalentAvailable);
    private static int RequiredLevel => Ged.Instance.GetConfig<int>("Talents.RequiredLevel");

    private bool IsHero => Item.ItemDef.Type == ItemType.Hero;
    private string TokenId => IsHero ? CurrencyHelpers.LevelUpHeroToken : CurrencyHelpers.LevelUpWeaponToken;
    private int Unlocked => IsHero ? _player.GetHeroTalentUnlocks(Item.Id) : _player.GetWeaponTalentUnlocks(Item.Id);
    private List<Model.Content.Talent?> TalentRows => [.. Item.HeroDef?.Talents?.Select(row => row.TalentType) ?? Item.WeaponDef?.Talents?.Select(row => row.TalentType) ?? []];

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            case "LevelUp" when HasTalents:
                PopupManager.Instance.Close<Tooltip>();
                _hasLearned = true;
                _pipeline.ExecuteCommand(new UnlockTalentCommand(_player, Item.Id, IsHero ? TalentType.Hero : TalentType.Weapon, IsLesson));
                Item.Refresh();
                StoryManager.Instance.Event(GameEvent.UpgradeTalent, null);
                break;
            case "TalentItem" when item is ModifierView { ModifierId: { } talent } && sender != null:
                Explain(GetText($"Talent.{talent}.Description"), sender);
                StoryManager.Instance.Event(GameEvent.ShowTalentTooltip, null);
                break;
            case "Power" when sender != null:
                Explain(ItemViewModel.PowerExplanation, sender);
                break;
            case "Enemy" when item is EnemyView enemy && sender != null:
                Explain(enemy.Description, sender);
                break;
        }
    }

    /// <summary>After an upgrade: the numbers count up from what they were, and say by how much.</summary>
    public void GrowFrom(ItemDetailsViewModel former)
    {
        foreach ((var stat, var before) in Item.StatsWithPower.Zip(former.Item.StatsWithPower))
            (stat.FormerValue, stat.Gained) = (before.Value, before.UpgradedValue);
    }

    public void EndGrowth()
    {
        Item.StatsWithPower.ForEach(stat => stat.Gained = null);
        MarkDirty();
    }

    private static string GetText(string key, params object[] values) => Localization.Instance.GetText(key, values);

    private void Explain(string text, MviBindingBase sender) =>
        PopupManager.Instance.Open<Tooltip>(PopupManager.OpenFlags.Additive, tooltip => tooltip.Init(_popup.GetTooltipCamera()!, sender.Owner, text, At.Top));

    public sealed record EnemyView(RotlingType Type, float Multiplier)
    {
        public Sprite? Picture => SpriteDefinitions.Instance.Get($"Rotling{Type}");
        public string Name => TextHelpers.Capitalize(GetText($"{Type}.Name"));
        public string Description => GetText("ItemDetails.StrongAgainst", MathF.Round((Multiplier - 1) * 100), GetText($"{Type}.Name"));
    }

    /// <param name="IsNew">The player has just learned it.</param>
    public sealed record ModifierView(string? ModifierId, bool IsUnlocked, bool IsNew)
    {
        public Sprite? Icon => IsUnlocked ? SpriteDefinitions.Instance.Get($"Perk{ModifierId}") : null;
    }
}
