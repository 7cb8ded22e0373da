/*
 * Holds the ids by which code refers to items, maps building materials and talent tokens to their
 * tutorial counterparts and back, and works out what a safehouse pays for survivors. The soft
 * currency and card methods differ just in the multiplier and the rate per survivor that they hand
 * to GetDropAmount. Their Precise forms return its result, while the Real forms ask Precise about
 * a single survivor, round that and multiply. Nothing here keeps state.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>The items that rules know by name, and what safehouses pay in them.</summary>
public static class CurrencyHelpers
{
    /// <summary>
    /// The values are ids that are looked up in inventories and game data, so changing a text cuts
    /// the code off from the items known by it. The name of a constant can differ from its id, as
    /// with Bait and MedPack.
    /// </summary>
    public const string HardCurrency = "HardCurrency";
    public const string SoftCurrency = "SoftCurrency";

    /// <summary>The energy that missions cost.</summary>
    public const string Ammo = "Ammo";

    public const string Rescuee = "Rescuee";
    public const string XP = "XP";
    public const string PvpTicket = "PvpTicket";
    public const string RallyFlag = "RallyFlag";
    public const string Bait = "BaitEasy";
    /// <summary>
    /// The four building materials. Each has a tutorial counterpart below, and the two switches tie
    /// them together.
    /// </summary>
    public const string SafehouseGunToken = "SafehouseGunToken";
    public const string SafehouseHeroToken = "SafehouseHeroToken";
    public const string SafehouseSoftCurrencyToken = "SafehouseSoftCurrencyToken";
    public const string SafehousePerkToken = "SafehousePerkToken";
    public const string TutorialCompletionToken = "TutorialCompletionToken";
    public const string TutorialSafehouseGun = "TutorialSafehouseGun";
    public const string TutorialSafehouseHero = "TutorialSafehouseHero";
    public const string TutorialSafehouseSoftCurrency = "TutorialSafehouseSoftCurrency";
    public const string TutorialSafehousePerk = "TutorialSafehousePerk";
    public const string TutorialTalentWeapon = "TutorialTalentWeapon";
    public const string LevelUpHeroToken = "LevelUpHeroToken";
    public const string LevelUpWeaponToken = "LevelUpWeaponToken";
    public const string MedPack = "ConsumableStaminaRegainSingle";
    public const string InfestedFinalGacha = "InfestedSiteFinalGacha";

    /// <summary>The price of a product that the store sells for real money; no item.</summary>
    public const string Iap = "Iap";

    /// <summary>The price of a gift; no item.</summary>
    public const string Free = "Free";

    /// <summary>
    /// SavePlayerInfoCommand uses up one for a new name while the token feature is open, and
    /// RefreshPlayerCommand adds the item for players who have no entry for it.
    /// </summary>
    public const string ChangeNameToken = "ChangeNameToken";

    /// <summary>
    /// True for the four ordinary materials. Their tutorial counterparts give false, because the
    /// lookup goes from ordinary to tutorial.
    /// </summary>
    public static bool IsBuildingMaterial(string itemId) => GetTutorialSafehouseIdForSafehouseId(itemId) != "";

    /// <summary>The building material that the tutorial's one stands for, or the empty text.</summary>
    public static string GetSafehouseIdForTutorialSafehouseId(string id) => id switch
    {
        TutorialSafehouseGun => SafehouseGunToken,
        TutorialSafehouseHero => SafehouseHeroToken,
        TutorialSafehouseSoftCurrency => SafehouseSoftCurrencyToken,
        TutorialSafehousePerk => SafehousePerkToken,
        _ => "",
    };

    /// <summary>
    /// The reverse of the switch above, so a new pair has to go into both. IsBuildingMaterial
    /// relies on this one and would miss a material left out here.
    /// </summary>
    public static string GetTutorialSafehouseIdForSafehouseId(string id) => id switch
    {
        SafehouseGunToken => TutorialSafehouseGun,
        SafehouseHeroToken => TutorialSafehouseHero,
        SafehouseSoftCurrencyToken => TutorialSafehouseSoftCurrency,
        SafehousePerkToken => TutorialSafehousePerk,
        _ => "",
    };

    /// <summary>
    /// Weapons have the one pair; another id, LevelUpHeroToken included, gives the empty text in
    /// both directions.
    /// </summary>
    public static string GetTalentIdForTutorialTalentId(string id) => id == TutorialTalentWeapon ? LevelUpWeaponToken : "";

    public static string GetTutorialTalentIdForTalentId(string id) => id == LevelUpWeaponToken ? TutorialTalentWeapon : "";

    /// <summary>What a safehouse pays for survivors. The exact amount; <c>Real</c> is what the player gets.</summary>
    public static double GetSafehouseSoftCurrencyDropAmountPrecise(
        Ged ged, SafehouseUpgrade safehouseUpgradeDefinition, int rescueeAmount, bool isFounder, bool isGovernor, int playerLevel) =>
        GetDropAmount(
            safehouseUpgradeDefinition,
            safehouseUpgradeDefinition.SCMultiplier,
            ged.GetPlayerLevel(playerLevel).SCAmountPerRescuee,
            rescueeAmount,
            isFounder,
            isGovernor);

    /// <summary>
    /// Rounds the pay for one survivor before multiplying, so each survivor is worth the same whole
    /// amount. At 10.4 each, 3 survivors pay 30 here and 31.2 in the precise form. Math.Round takes
    /// a half to the even neighbour, so 2.5 becomes 2 and 3.5 becomes 4.
    /// </summary>
    public static int GetSafehouseSoftCurrencyDropAmountReal(
        Ged ged, SafehouseUpgrade safehouseUpgradeDefinition, int rescueeAmount, bool isFounder, bool isGovernor, int playerLevel) =>
        rescueeAmount * (int)Math.Round(GetSafehouseSoftCurrencyDropAmountPrecise(
            ged, safehouseUpgradeDefinition, 1, isFounder, isGovernor, playerLevel));

    /// <summary>The same for cards.</summary>
    public static double GetSafehouseCardDropAmountPrecise(
        Ged ged, SafehouseUpgrade safehouseUpgradeDefinition, int rescueeAmount, bool isFounder, bool isGovernor, int playerLevel) =>
        GetDropAmount(
            safehouseUpgradeDefinition,
            safehouseUpgradeDefinition.CardMultiplier,
            ged.GetPlayerLevel(playerLevel).CardAmountPerRescuee,
            rescueeAmount,
            isFounder,
            isGovernor);

    /// <summary>
    /// Rounded per survivor as well, which can also raise the total: at 1.5 cards each, 4 survivors
    /// pay 8 here and 6 in the precise form.
    /// </summary>
    public static int GetSafehouseCardDropAmountReal(
        Ged ged, SafehouseUpgrade safehouseUpgradeDefinition, int rescueeAmount, bool isFounder, bool isGovernor, int playerLevel) =>
        rescueeAmount * (int)Math.Round(GetSafehouseCardDropAmountPrecise(
            ged, safehouseUpgradeDefinition, 1, isFounder, isGovernor, playerLevel));

    /// <summary>
    /// The bonuses are added to the multiplier, not multiplied with it. With a multiplier of 1.5, a
    /// founder bonus of 0.25, no governor, 4 survivors and a rate of 10, the result is 1.75 * 4 *
    /// 10 = 70.
    /// </summary>
    private static double GetDropAmount(
        SafehouseUpgrade upgrade, FixedPoint multiplier, FixedPoint perRescuee, int rescueeAmount, bool isFounder, bool isGovernor)
    {
        var founderBonus = isFounder ? (double)upgrade.FounderBonus : 0;
        var governorBonus = isGovernor ? (double)upgrade.GovernorBonus : 0;
        // A rate below 1 counts as 1, so a low one in the game data can't shrink the pay any
        // further. No survivors still pay 0.
        return ((double)multiplier + founderBonus + governorBonus) * rescueeAmount * Math.Max(1, (double)perRescuee);
    }
}
