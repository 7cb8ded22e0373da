namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>
/// The power and the strength of cards by level and rarity. A card may start at a power of its own and join the
/// common curve at a later level.
/// </summary>
public static class PowerCurveHelpers
{
    public static FixedPoint GetPowerForRarity(PowerCurve curve, ItemRarity rarity) => rarity switch
    {
        ItemRarity.Rare => curve.RareEquivalent,
        ItemRarity.Epic => curve.EpicEquivalent,
        ItemRarity.Legendary => curve.LegendaryEquivalent,
        _ => curve.CommonEquivalent,
    };

    public static FixedPoint GetStatForRarity(PowerCurve curve, ItemRarity rarity) => rarity switch
    {
        ItemRarity.Rare => curve.RareStatCurve,
        ItemRarity.Epic => curve.EpicStatCurve,
        ItemRarity.Legendary => curve.LegendaryStatCurve,
        _ => curve.CommonStatCurve,
    };

    public static FixedPoint GetPower(int level, ItemRarity rarity, Ged ged) => GetPowerForRarity(GetRow(level, ged), rarity);

    public static FixedPoint GetPower(
        int level, ItemRarity rarity, Ged ged, FixedPoint customStartPower, FixedPoint customStartPowerNormalizationLevel)
    {
        if (HasCustomPower(level, customStartPower, customStartPowerNormalizationLevel))
        {
            var endPower = GetPower((int)customStartPowerNormalizationLevel, rarity, ged);
            if (customStartPower <= endPower)
                return customStartPower
                    + (FixedPoint)(level - 1) * (endPower - customStartPower) / (customStartPowerNormalizationLevel - 1);
        }
        return GetPower(level, rarity, ged);
    }

    /// <summary>The number that players see.</summary>
    public static int GetPowerDisplayValue(
        int level, ItemRarity rarity, Ged ged, FixedPoint customStartPower, FixedPoint customStartPowerNormalizationLevel) =>
        (int)(GetPower(level, rarity, ged, customStartPower, customStartPowerNormalizationLevel) * 10);

    public static int GetPowerDisplayValue(int itemLevel, Item itemDefinition, Ged ged) =>
        GetPowerDisplayValue(
            itemLevel,
            itemDefinition.Rarity,
            ged,
            itemDefinition.CustomStartPower,
            itemDefinition.CustomStartPowerNormalizationLevel);

    public static FixedPoint GetStat(int level, Ged ged) => GetStat(level, ItemRarity.Common, ged);

    public static FixedPoint GetStat(int level, ItemRarity rarity, Ged ged) => GetStatForRarity(GetRow(level, ged), rarity);

    public static FixedPoint GetStat(
        int level, ItemRarity rarity, Ged ged, FixedPoint customStartPower, FixedPoint customStartPowerNormalizationLevel)
    {
        if (!HasCustomPower(level, customStartPower, customStartPowerNormalizationLevel))
            return GetStat(level, rarity, ged);

        var power = GetPower(level, rarity, ged, customStartPower, customStartPowerNormalizationLevel);
        PowerCurve? lower = null, upper = null;
        foreach (var row in ged.PowerCurve ?? [])
            if (row.Level <= customStartPowerNormalizationLevel)
            {
                var rowPower = GetPowerForRarity(row, rarity);
                if (rowPower > power && (upper == null || rowPower < GetPowerForRarity(upper, rarity)))
                    upper = row;
                if (rowPower < power && (lower == null || rowPower > GetPowerForRarity(lower, rarity)))
                    lower = row;
            }
        if (lower == null || upper == null)
            throw new ArgumentException(
                $"The configured customStartPower {customStartPower} is too {(lower == null ? "small" : "large")} for rarity {rarity}!");

        var (lowerStat, upperStat) = (GetStatForRarity(lower, rarity), GetStatForRarity(upper, rarity));
        var (lowerPower, upperPower) = (GetPowerForRarity(lower, rarity), GetPowerForRarity(upper, rarity));
        return FixedPoint.Ceiling(
            lowerStat + (upperStat - lowerStat) * (power - lowerPower) / (upperPower - lowerPower));
    }

    /// <summary>Null for an enemy that has no values at that level.</summary>
    public static PowerCurve_Rotling? GetRotlingStats(RotlingType rotlingType, int level, Ged ged) =>
        GetRow(level, ged).Rotling?.Find(row => row.RotlingType == rotlingType);

    private static bool HasCustomPower(int level, FixedPoint startPower, FixedPoint normalizationLevel) =>
        startPower != 0 && normalizationLevel != 0 && level < normalizationLevel;

    private static PowerCurve GetRow(int level, Ged ged)
    {
        foreach (var row in ged.PowerCurve ?? [])
            if (row.Level == level)
                return row;
        throw new KeyNotFoundException($"The power curve has no level {level}");
    }
}
