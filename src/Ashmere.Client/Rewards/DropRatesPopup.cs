namespace Ashmere.UX.Popup;

/// <summary>What may be in a reward, before anybody pays for it.</summary>
public sealed class DropRatesPopup : PopupBase
{
    public UiText CommonChanceText { get; set; } = null!;
    public UiText RareChanceText { get; set; } = null!;
    public UiText EpicChanceText { get; set; } = null!;
    public UiText LegendaryChanceText { get; set; } = null!;

    /// <summary>Holds a <see cref="ChanceStone"/> for each rarity, in their order.</summary>
    public SceneObject RaritiesContainer { get; set; } = null!;

    public void DisplayRates(string gachaName, int gachaLevel, PlayerModel player)
    {
        HideRates();
        var rates = DropRatesViewModel.GetRates(gachaName, gachaLevel, player);
        DisplaySingleValue(CommonChanceText, rates, ItemRarity.Common);
        DisplaySingleValue(RareChanceText, rates, ItemRarity.Rare);
        DisplaySingleValue(EpicChanceText, rates, ItemRarity.Epic);
        DisplaySingleValue(LegendaryChanceText, rates, ItemRarity.Legendary);
        foreach (var stone in RaritiesContainer.GetAllBelow<ChanceStone>())
            stone.Rise(rates[stone.Rarity]);
    }

    public static void DisplaySingleValue(UiText target, Dictionary<ItemRarity, double> rates, ItemRarity rarity) =>
        target.Text = DropRatesViewModel.GetDropRateText(rates, rarity);

    public void HideRates()
    {
        CommonChanceText.Text = RareChanceText.Text = EpicChanceText.Text = LegendaryChanceText.Text = "";
        foreach (var stone in RaritiesContainer.GetAllBelow<ChanceStone>())
            stone.Sink();
    }

    public void OnClickClose() => PopupManager.Instance.Close(this);

    /// <summary>Escape closes it also where a lesson keeps the player: it leads nowhere else.</summary>
    public override void OnOpen()
    {
        base.OnOpen();
        World.Use<InputService>().Closers.Add(OnClickClose);
    }

    public override void OnClose()
    {
        base.OnClose();
        World.Use<InputService>().Closers.Remove(OnClickClose);
    }
}
