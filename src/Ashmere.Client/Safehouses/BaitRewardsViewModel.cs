namespace Ashmere.UX.Popup;

public sealed class BaitRewardsViewModel(PlayerModel player, string baitType, TooltipObject tooltip) : ViewModelBase
{
    public List<BaitRewardRow> Rows { get; } =
        [.. BaitHelpers.GetValidBaitList(Ged.Instance, baitType).OrderBy(bait => bait.Wave).Select(bait => new BaitRewardRow(bait))];

    public DropRatesViewModel DropRates { get; } = new();

    public string BaitItemId { get; init; } = "";

    public Bait? Reached
    {
        init
        {
            foreach (var row in Rows)
                row.IsReached = row.Wave == value?.Wave;
        }
    }

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "Close")
            PopupManager.Instance.Close<BaitRewardsPopup>();
        else if (action == "ShowDropRates")
            ShowDropRates((BaitRewardRow)item!, sender!.Owner);
    }

    public void ShowDropRates(BaitRewardRow row, SceneObject target)
    {
        DropRates.Init(row.RewardGacha.Name, row.RewardGacha.Level, player);
        tooltip.Init(target, null);
        MarkDirty();
    }
}
