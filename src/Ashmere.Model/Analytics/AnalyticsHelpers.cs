/*
 * Flattens lists into single strings joined by semicolons. Ids and power levels keep the order of
 * the list, so the same place in both strings means the same hero.
 */
namespace Ashmere.Model.Analytics;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;

/// <summary>How events of analytics name a team.</summary>
public static class AnalyticsHelpers
{
    /// <summary>
    /// A null list gives an empty string, just as an empty one does.
    /// </summary>
    public static string JoinStringsForAnalytics(IEnumerable<string>? strings) => string.Join(';', strings ?? []);

    public static string JoinHeroIds(List<CombatHeroModel> heroes) => JoinStringsForAnalytics(heroes.Select(hero => hero.Id));

    public static string JoinPowerLevels(List<CombatHeroModel> heroes, Ged ged) =>
        JoinStringsForAnalytics(heroes.Select(hero => PowerCurveHelpers.GetPower(hero.Level, hero.Rarity, ged).ToString()));

    /// <summary>
    /// Rarity comes from the item's entry in ged, looked up by id.
    /// </summary>
    public static string JoinPowerLevels(List<ItemModel> team, Ged ged) =>
        JoinStringsForAnalytics(
            team.Select(item => PowerCurveHelpers.GetPower(item.Level, ged.Get<Item>(item.Id).Rarity, ged).ToString()));
}
