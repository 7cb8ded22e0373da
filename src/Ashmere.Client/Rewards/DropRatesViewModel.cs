namespace Ashmere.UX;

/// <summary>How likely a reward holds at least one card of each rarity.</summary>
public sealed class DropRatesViewModel
{
    public bool ShowRates { get; set; }
    public string CommonChanceText { get; set; } = "";
    public string RareChanceText { get; set; } = "";
    public string EpicChanceText { get; set; } = "";
    public string LegendaryChanceText { get; set; } = "";

    public void Init(string gachaName, int gachaLevel, PlayerModel player)
    {
        ShowRates = false;
        var rates = GetRates(gachaName, gachaLevel, player);
        ShowRates = true;
        CommonChanceText = GetDropRateText(rates, ItemRarity.Common);
        RareChanceText = GetDropRateText(rates, ItemRarity.Rare);
        EpicChanceText = GetDropRateText(rates, ItemRarity.Epic);
        LegendaryChanceText = GetDropRateText(rates, ItemRarity.Legendary);
    }

    public static string GetDropRateText(Dictionary<ItemRarity, double> rates, ItemRarity rarity) => GetText(rates[rarity]);

    /// <summary>Small chances aren't rounded away.</summary>
    internal static string GetText(double chance)
    {
        var percent = chance * 100;
        return TextHelpers.Percent(percent.ToString(percent is > 0 and < 1 ? "f1" : "f0", Localization.Instance.Culture));
    }

    internal static Dictionary<ItemRarity, double> GetRates(string gachaName, int gachaLevel, PlayerModel player) =>
        new GachaGenerator(Ged.Instance, gachaName, gachaLevel, player, 0, 0, GachaSource.DropRates, 1, 1, 1, 1, null, 0).GetRarityProbabilities();
}
