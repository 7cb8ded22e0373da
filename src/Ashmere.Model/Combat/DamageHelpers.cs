namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

// The SDK's mathematics has a generator of the same name.
using RandomModel = Ashmere.Model.RandomModel;

/// <summary>
/// How much everybody in a fight can take, and how much they deal: a value of the power curve for their level, times
/// what the game data say of their kind. Fixed-point products lose their last digits, so the order of each one counts.
/// </summary>
public static class DamageHelpers
{
    public static FixedPoint GetRotlingHealth(RotlingType type, ItemRarity rarity, int level, Ged ged) =>
        PowerCurveHelpers.GetStat(level, rarity, ged) * GetRotling(type, ged).HealthMultiplier;

    public static FixedPoint GetRotlingDamage(RotlingType type, ItemRarity rarity, int level, Ged ged) =>
        PowerCurveHelpers.GetStat(level, rarity, ged) * GetRotling(type, ged).DamageMultiplier;

    /// <summary>The first row that describes the type.</summary>
    public static Rotling GetRotling(RotlingType type, Ged ged) => ged.Rotling!.Find(row => row.RotlingType == type)!;

    /// <summary>The share of damage that armour lets through where it isn't the head that is hit.</summary>
    public static FixedPoint GetRotlingBodyshotMultiplier(RotlingModel rotling, Ged ged) =>
        PowerCurveHelpers.GetRotlingStats(rotling.RotlingType, rotling.Level, ged)!.Armor;

    public static FixedPoint GetRescueeHealth(Rescuee rescuee, int level, Ged ged) =>
        PowerCurveHelpers.GetStat(level, ItemRarity.Common, ged) * rescuee.HealthMultiplier;

    /// <summary>0 for a prop that nothing destroys.</summary>
    public static FixedPoint GetPropHealth(Prop prop, int level, ItemRarity rarity, Ged ged) =>
        prop.HealthMultiplier == 0 ? 0 : PowerCurveHelpers.GetStat(level, rarity, ged) * prop.HealthMultiplier;

    public static FixedPoint GetHeroHealth(ItemModel item, Ged ged, int additionalLevels) =>
        GetStat(item, ged, additionalLevels) * GetHero(item.Id, ged).HealthMultiplier;

    public static FixedPoint GetHeroAgainstHeroHealth(ItemModel item, Ged ged, int additionalLevels) =>
        GetStat(item, ged, additionalLevels) * GetHero(item.Id, ged).HumanHealthMultiplier;

    public static FixedPoint GetHeroDamage(ItemModel item, Ged ged, int additionalLevels) =>
        GetStat(item, ged, additionalLevels) * GetHero(item.Id, ged).DamageMultiplier;

    public static FixedPoint GetHeroDamage(CombatHeroModel hero, Ged ged) =>
        GetStat(hero.Id, hero.Level, hero.Rarity, ged) * GetHero(hero.Id, ged).DamageMultiplier;

    public static FixedPoint GetHeroAgainstHeroDamage(CombatHeroModel hero, Ged ged) =>
        GetStat(hero.Id, hero.Level, hero.Rarity, ged) * GetHero(hero.Id, ged).HumanDamageMultiplier;

    public static FixedPoint GetUnvariedWeaponDamage(WeaponModel weapon, Ged ged) =>
        ged.Get<Weapon>(weapon.Id).BulletDamageMultiplier * GetStat(weapon.Id, weapon.Level, weapon.Rarity, ged);

    public static FixedPoint GetWeaponDamage(WeaponModel weapon, RandomModel random, Ged ged) =>
        Vary(ged.Get<Weapon>(weapon.Id).DamageVariation, random) * GetUnvariedWeaponDamage(weapon, ged);

    /// <summary>How far the weapon is charged, from 0 to 1. Times are milliseconds.</summary>
    public static FixedPoint GetWeaponCharge(Weapon weapon, FixedPoint weaponChargeStartedTime, FixedPoint currentTime)
    {
        var full = weapon.WeaponChargeTime * 1000;
        // The time since 1970, from which a weapon counts that nobody began to charge, can't be divided.
        return FixedPoint.Clamp(currentTime - weaponChargeStartedTime - weapon.WeaponChargeDelay * 1000, 0, full) / full;
    }

    /// <inheritdoc cref="GetWeaponCharge"/>
    public static FixedPoint GetChargedWeaponDamage(
        WeaponModel weapon, FixedPoint weaponChargeStartedTime, FixedPoint currentTime, RandomModel random, Ged ged)
    {
        var definition = ged.Get<Weapon>(weapon.Id);
        if (currentTime - weaponChargeStartedTime < definition.WeaponChargeDelay * 1000)
            return GetWeaponDamage(weapon, random, ged);

        var charged = definition.ChargedDamageMultiplier * GetStat(weapon.Id, weapon.Level, weapon.Rarity, ged);
        var damage = GetUnvariedWeaponDamage(weapon, ged);
        damage += (charged - damage) * GetWeaponCharge(definition, weaponChargeStartedTime, currentTime);
        return Vary(definition.DamageVariation, random) * damage;
    }

    public static FixedPoint GetThrowableBaseDamage(string throwableId, int level, ItemRarity rarity, Ged ged) =>
        ged.Get<Throwable>(throwableId).DamageMultiplier * GetStat(throwableId, level, rarity, ged);

    public static FixedPoint GetThrowableDamage(ThrowableModel throwable, RandomModel random, Ged ged) =>
        Vary(ged.Get<Throwable>(throwable.Id).DamageVariation, random)
        * GetThrowableBaseDamage(throwable.Id, throwable.Level, throwable.Rarity, ged);

    /// <param name="id">What explodes is described like a throwable.</param>
    public static FixedPoint GetDestructibleBaseDamage(string id, int level, ItemRarity rarity, Ged ged) =>
        ged.Get<Throwable>(id).DamageMultiplier * PowerCurveHelpers.GetStat(level, rarity, ged);

    public static FixedPoint GetDestructibleDamage(string id, RandomModel random, Ged ged) =>
        Vary(ged.Get<Throwable>(id).DamageVariation, random) * GetDestructibleBaseDamage(id, 1, ItemRarity.Common, ged);

    private static Hero GetHero(string id, Ged ged) =>
        ged.Find<Hero>(id) ?? throw new InvalidOperationException($"Hero definition required but not found for {id}");

    private static FixedPoint GetStat(ItemModel item, Ged ged, int additionalLevels) =>
        GetStat(item.Id, item.Level + additionalLevels, ged.Get<Item>(item.Id).Rarity, ged);

    private static FixedPoint GetStat(string cardId, int level, ItemRarity rarity, Ged ged)
    {
        var card = ged.Get<Item>(cardId);
        return PowerCurveHelpers.GetStat(
            level, rarity, ged, card.CustomStartPower, card.CustomStartPowerNormalizationLevel);
    }

    /// <summary>Draws a factor around 1, at most so far away from it.</summary>
    private static FixedPoint Vary(FixedPoint variation, RandomModel random) =>
        1 - variation + variation * 2 * random.Next();
}
