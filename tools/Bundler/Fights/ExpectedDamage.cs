namespace Bundler.Fights;

using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>How fast a weapon brings down those whom the player is about to meet, and so which one wins.</summary>
internal static class ExpectedDamage
{
    /// <summary>Seconds from one pull of the trigger to the next.</summary>
    private static readonly FixedPoint s_pull = 0.5;

    /// <summary>The share of bullets that hit when many fly at once.</summary>
    private static readonly FixedPoint s_sprayed = 0.6;

    /// <param name="card">A weapon.</param>
    /// <param name="enemies">The kinds of rotlings by their numbers. Null for anybody.</param>
    /// <param name="ged">Says what all of them are like.</param>
    public static FixedPoint Get(ItemModel card, List<MissionFlavor_RotlingType>? enemies, Ged ged)
    {
        var (item, weapon) = (ged.Get<Item>(card.Id), ged.Get<Weapon>(card.Id));
        return PowerCurveHelpers.GetStat(card.Level, item.Rarity, ged, item.CustomStartPower, item.CustomStartPowerNormalizationLevel)
            * GetPerSecond(weapon) * GetExtra(enemies, weapon, ged);
    }

    private static FixedPoint GetPerSecond(Weapon weapon)
    {
        // A bow is drawn before each shot.
        var damage = FixedPoint.Max(weapon.BulletDamageMultiplier, weapon.ChargedDamageMultiplier) * weapon.BulletsPerShot;
        var pull = FixedPoint.Max(s_pull, FixedPoint.Max(weapon.RateOfFire, weapon.WeaponChargeDelay + weapon.WeaponChargeTime));
        var seconds = weapon.FireMode switch
        {
            FireMode.Auto => weapon.RateOfFire,
            FireMode.Burst => (pull + weapon.RateOfFire * (weapon.BurstSize - 1)) / weapon.BurstSize,
            _ => pull,
        };
        return damage * (weapon.FireMode == FireMode.Auto || weapon.BulletsPerShot > 1 ? s_sprayed : 1) / (seconds + weapon.ReloadTime / weapon.ClipSize);
    }

    /// <summary>Whoever takes many hits takes most of the time, so there extra damage saves most.</summary>
    private static FixedPoint GetExtra(List<MissionFlavor_RotlingType>? enemies, Weapon weapon, Ged ged)
    {
        FixedPoint usual = 0, needed = 0;
        foreach (var enemy in enemies ?? [])
        {
            var time = enemy.Weight * PowerCurveHelpers.GetRotlingStats(enemy.Type, 1, ged)!.MissionSpawnCost;
            usual += time;
            needed += time / (weapon.RotlingModifier.Find(row => row.RotlingType == enemy.Type)?.DamageMultiplier ?? 1);
        }

        return needed > 0 ? usual / needed : 1;
    }
}
