namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;

// The talents that listen to the game's events now. They aren't saved, so what changes them builds them anew.
public sealed partial class PlayerModel
{
    /// <summary>False when there is no such hero or no talent left to unlock.</summary>
    public bool UnlockNextHeroTalent(Ged ged, string heroId) =>
        ged.Find<Hero>(heroId) is { } hero && UnlockNext(UnlockedHeroTalents, heroId, hero.Talents?.Count ?? 0);

    public bool UnlockNextWeaponTalent(Ged ged, string weaponId) =>
        ged.Find<Weapon>(weaponId) is { } weapon && UnlockNext(UnlockedWeaponTalents, weaponId, weapon.Talents?.Count ?? 0);

    public int GetHeroTalentUnlocks(string heroId) => UnlockedHeroTalents.GetValueOrDefault(heroId);

    public int GetWeaponTalentUnlocks(string weaponId) => UnlockedWeaponTalents.GetValueOrDefault(weaponId);

    /// <param name="specificWeaponId">Null for the equipped weapon.</param>
    public void InitWeaponTalents(Ged ged, string? specificWeaponId)
    {
        ClearTalents(CurrentWeaponTalents);
        var weapon = ged.Get<Weapon>(string.IsNullOrEmpty(specificWeaponId) ? CurrentWeaponId! : specificWeaponId);
        AddWeaponTalents(CurrentWeaponTalents, TalentEvents, weapon);
        WeaponTalentsInitialized?.Invoke();
    }

    /// <summary>The weapon as the talents that it has learnt make it. In a fight, those of heroes may change it, too.</summary>
    public WeaponModel CreateWeapon(Weapon definition)
    {
        var weapon = new WeaponModel();
        weapon.Init(definition, ItemRarity.Common, 1);
        var events = new TalentEventProxy();
        AddWeaponTalents([], events, definition);
        events.OnWeaponInit.Invoke(new(WeaponModel.DeepCopy(weapon), weapon), null);
        return weapon;
    }

    /// <param name="heroIds">Those of enemies end with <see cref="TalentBase.TalentEnemyTag"/>.</param>
    public void InitHeroTalents(Ged ged, List<string> heroIds)
    {
        ClearTalents(CurrentHeroTalents);
        foreach (var heroId in heroIds)
        {
            var hero = ged.Get<Hero>(heroId.Replace(TalentBase.TalentEnemyTag, ""));
            var isEnemy = heroId.Contains(TalentBase.TalentEnemyTag);
            // Nobody can own raiders and train them: they have what their row says.
            var isRaider = isEnemy && ged.Find<Item>(hero.Id) is { Type: ItemType.None };
            foreach (var talent in (hero.Talents ?? []).Take(isRaider ? int.MaxValue : GetHeroTalentUnlocks(heroId)))
                AddTalent(CurrentHeroTalents, TalentEvents, talent.TalentType, heroId, !isEnemy, TalentType.Hero);
        }
        HeroTalentsInitialized?.Invoke();
    }

    public void InitPerkTalents(Ged ged)
    {
        ClearTalents(CurrentPerkTalents);
        foreach (var data in GetPerkTalents(ged))
        {
            var talentId = ged.Get<Perk>(data.Id).AffectsValue;
            var power = PerkHelpers.GetPower(data.Id, data.Level, ged);
            var ownerId = data.IsEnemy ? TalentBase.TalentOwnerId_PvP_Enemy : TalentBase.TalentOwnerId_Player;
            var present = CurrentPerkTalents.Find(
                talent => talent.Definition.Id == talentId && talent.TalentOwnerId == ownerId);
            if (present != null)
                Stack(present, power);
            else
                AddPerkTalent(ged.Get<Content.Talent>(talentId), ownerId, !data.IsEnemy, data.Level, power);
            AddExplodingBarrelPerksToPool(ged);
        }
    }

    /// <summary>The player's perks that grant a talent.</summary>
    public List<PerkTalentData> GetPerkTalents(Ged ged) =>
    [
        .. Inventory
            .Where(item => ged.Find<Perk>(item.Id)?.PerkType == "Talent")
            .Select(item => new PerkTalentData { Id = item.Id, Level = item.Level }),
    ];

    /// <summary>Everyone with a perk may get more out of exploding barrels.</summary>
    public void AddExplodingBarrelPerksToPool(Ged ged)
    {
        foreach (var perkId in (ReadOnlySpan<string>)["PerkExplodingBarrelDamage", "PerkExplodingBarrelArea"])
            AddPerkTalent(
                ged.Get<Content.Talent>(ged.Get<Perk>(perkId).AffectsValue), TalentBase.TalentOwnerId_Player, true, 1, 1);
    }

    /// <summary>The id under which the hero's talents hear of the running fight.</summary>
    public string GetTalentHeroId(CombatHeroModel hero) =>
        Combat?.HumanEnemies?.Contains(hero) == true ? hero.Id + TalentBase.TalentEnemyTag : hero.Id;

    private static bool UnlockNext(OrderedDictionary<string, int> unlocks, string id, int talentCount)
    {
        var count = unlocks.GetValueOrDefault(id);
        if (count >= talentCount)
            return false;
        unlocks[id] = count + 1;
        return true;
    }

    private void ClearTalents<T>(List<T> talents) where T : TalentBase
    {
        foreach (var talent in talents)
            TalentEvents.Unsubscribe(talent);
        talents.Clear();
    }

    private void AddWeaponTalents(List<Talent> talents, TalentEventProxy events, Weapon weapon)
    {
        foreach (var talent in (weapon.Talents ?? []).Take(GetWeaponTalentUnlocks(weapon.Id)))
            AddTalent(talents, events, talent.TalentType, TalentBase.TalentOwnerId_Player, true, TalentType.Weapon);
    }

    private static void AddTalent(
        List<Talent> talents, TalentEventProxy events, Content.Talent definition, string ownerId, bool allowWithoutOwner, TalentType type)
    {
        var present = talents.Find(talent => talent.Definition.Id == definition.Id && talent.TalentOwnerId == ownerId);
        if (present != null)
        {
            Stack(present, 1);
            return;
        }

        var talent = (Talent)TalentBase.Create(definition.Id, events, ownerId, allowWithoutOwner);
        talent.Init(definition, type, 1, 1, 1, 1);
        talents.Add(talent);
    }

    private void AddPerkTalent(Content.Talent definition, string ownerId, bool allowWithoutOwner, int level, int power)
    {
        var talent = (PerkTalent)TalentBase.Create(definition.Id, TalentEvents, ownerId, allowWithoutOwner);
        talent.InitPerk(
            definition,
            level,
            definition.ChancePercentageStacks ? power : 1,
            definition.SecondaryChancePercentageStacks ? power : 1,
            definition.DurationStacks ? power : 1,
            definition.PayloadStacks ? power : 1);
        CurrentPerkTalents.Add(talent);
    }

    private static void Stack(TalentBase talent, int amount)
    {
        if (talent.Definition.ChancePercentageStacks)
            talent.ChancePercentageStackAmount += amount;
        if (talent.Definition.DurationStacks)
            talent.DurationStackAmount += amount;
        if (talent.Definition.PayloadStacks)
            talent.PayloadStackAmount += amount;
    }

    public struct PerkTalentData
    {
        public string Id;
        public int Level;
        public bool IsEnemy;
    }
}
