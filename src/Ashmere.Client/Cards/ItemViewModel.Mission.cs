namespace Ashmere.UX.ViewModel;

using System.Globalization;
using Ashmere.Map;
using Ashmere.Model.Map;

/// <summary>How the card fits a mission that the player considers it for.</summary>
public partial class ItemViewModel
{
    private List<RotlingTypeModifier>? _rotlingTypes;

    public bool HasMissionPoint => MissionPoint != null;

    /// <summary>Quests are only asked about where a fight is prepared.</summary>
    public bool ShowMissionInfo { get; set; }

    public bool ShowUseCost { get; set; }

    /// <summary>What the whole fight costs with this weapon, as on the button that begins it.</summary>
    public string FightCost => MissionPoint == null ? UseCost
        : (MissionPoint.GetEffectiveMissionSubtype(Ged, _player, GetTime()).AmmoCost + AmmoCost).ToString(CultureInfo.InvariantCulture);

    public bool IsRarityTooLow { get; set; }

    /// <summary>For which of the mission's enemies the card is better or worse than usual. Found out once.</summary>
    public List<RotlingTypeModifier> RotlingModifiers => _rotlingTypes ??=
        [.. Modifiers.SelectMany(modifier => Enumerable.Repeat(new RotlingTypeModifier(modifier.Type, modifier.Multiplier), CountEnemies(modifier.Type)))];

    public Sprite? SecondRotlingModifierBetter => GetRotlingModifierSpriteWithIndex(1, better: true);
    public Sprite? SecondRotlingModifierWorse => GetRotlingModifierSpriteWithIndex(1, better: false);
    public float PowerModifier => ItemDef.Type == ItemType.Hero ? HeroModifier() : WeaponModifier();
    public bool IsGoodForTheFight => ModifierCounts && PowerModifier > 1;

    public bool IsBadForTheFight => ModifierCounts && PowerModifier < 1;
    public bool ShowActiveQuestIcon => CanAdvance(_guildQuestController);
    public bool ShowActiveSinglePlayerQuestIcon => CanAdvance(_questsAndBattlePassController);

    /// <summary>An event that runs now rewards this card on this mission.</summary>
    public bool ShowActiveTokenIcon => MissionPoint != null && (Ged.EventCalendar ?? [])
        .Where(row => row.StartTime < GetTime() && GetTime() < row.StartTime + row.HookDuration * 1000)
        .SelectMany(row => row.Hook ?? [])
        .Any(entry => Fits(Ged.Get<EventHook>(entry.HookId), MissionPoint));

    protected MissionPoint? MissionPoint { get; private set; }

    private bool ModifierCounts => MissionPoint?.GetEffectiveUnwrappedMissionType(Ged, _player, GetTime())
        is not (null or MissionType.HumanRaiders or MissionType.Bait or MissionType.RaiderBase);

    private IEnumerable<(RotlingType Type, float Multiplier)> Modifiers => WeaponDef == null ? HeroModifiers : WeaponModifiers;
    private IEnumerable<(RotlingType Type, float Multiplier)> WeaponModifiers => WeaponDef?.RotlingModifier?.Select(row => (row.RotlingType, (float)row.DamageMultiplier)) ?? [];
    private IEnumerable<(RotlingType Type, float Multiplier)> HeroModifiers => HeroDef?.RotlingModifier?.Select(row => (row.RotlingType, (float)row.DamageMultiplier)) ?? [];

    /// <summary>Makes a mission of a tournament one whose enemies are known.</summary>
    public void ForceMissionPointAsRevealed() => MissionPoint?.SetAsFake();

    public ItemRarity GetRequiredRarity() => MissionPoint?.GetEffectiveMissionSubtype(Ged, _player, GetTime()).CardRarityRequirement ?? ItemRarity.Common;

    public float HeroModifier() => Sum(HeroModifiers);
    public float WeaponModifier() => Sum(WeaponModifiers);

    /// <param name="rotlingType">Against whom.</param>
    /// <param name="useEffectiveFlavor">Only if the mission has such enemies.</param>
    public bool IsEffectiveAgainst(RotlingType rotlingType, bool useEffectiveFlavor) => useEffectiveFlavor
        ? RotlingModifiers.Find(modifier => modifier.RotlingType == rotlingType) is { Multiplier: > 1 }
        : Modifiers.Any(modifier => modifier.Type == rotlingType && modifier.Multiplier > 1);

    public Sprite? GetRotlingModifierSpriteWithIndex(int index, bool better)
    {
        var modifier = RotlingModifiers.ElementAtOrDefault(index);
        var fits = better ? modifier is { Multiplier: > 1 } : modifier is { Multiplier: < 1 };
        return MapAssetHolder.Instance.GetRotlingModifierSprite(fits ? modifier!.RotlingType : RotlingType.None);
    }

    private float Sum(IEnumerable<(RotlingType Type, float Multiplier)> modifiers) =>
        MissionPoint is { Type: MissionType.Bait } ? 1 : 1 + modifiers.Sum(modifier => (modifier.Multiplier - 1) * CountEnemies(modifier.Type));

    /// <summary>How many entries of the mission's enemies are of that type. Hushlings count also where they may only lurk.</summary>
    private int CountEnemies(RotlingType type)
    {
        if (MissionPoint?.GetEffectiveMissionFlavor(Ged, _player, GetTime()) is not { } flavor)
            return 0;
        var lurks = type == RotlingType.Hushling
            && MissionFlavorHelper.GetRotlingTypeComprisal(flavor, type) == MissionFlavorRotlingTypeComprisal.Unknown;
        return (flavor.RotlingType?.Count(entry => entry.Type == type) ?? 0) + (lurks ? 1 : 0);
    }

    private bool CanAdvance(ICardQuests? quests) =>
        ShowMissionInfo && MissionPoint != null && quests?.CanCardAdvanceCurrentQuest(ItemDef.Tags, MissionPoint) == true;

    private bool Fits(EventHook hook, MissionPoint missionPoint) => TagHelpers.FitsTag(hook.CardTag, ItemDef.Tags)
        && (string.IsNullOrEmpty(hook.MissionTag) || TagHelpers.FitsTag(hook.MissionTag, missionPoint.MissionSubtype.Tags))
        && (string.IsNullOrEmpty(hook.EnemyTag) || missionPoint.Flavor == null || missionPoint.Flavor.RotlingType.Exists(
            entry => TagHelpers.FitsTag(hook.EnemyTag, Ged.Rotling?.Find(row => row.RotlingType == entry.Type)?.Tags)));

    public sealed class RotlingTypeModifier(RotlingType rotlingType, float multiplier)
    {
        public RotlingType RotlingType { get; } = rotlingType;
        public float Multiplier { get; } = multiplier;
    }
}
