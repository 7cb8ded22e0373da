namespace Ashmere.UX.Popup;

using Ashmere.Map;

/// <summary>What a house gains with its next level, and who has earned something by it.</summary>
public sealed class SafehouseLevelUpViewModel : ViewModelBase
{
    private readonly MapSessionState? _mapSessionState;
    private readonly string _safehouseItemId;
    private readonly SafehouseUpgrade _current, _next;
    private readonly int _hcAmount;
    private SafehouseViewModel.Contributor? _topContributor;
    private int _contributorAmount;

    public SafehouseLevelUpViewModel(
        MapSessionState? mapSessionState, string safehouseItemId, SafehouseUpgrade current, SafehouseUpgrade next, bool withGold, int upgradeCost, int hcAmount)
    {
        (_mapSessionState, _safehouseItemId, _current, _next, _hcAmount) = (mapSessionState, safehouseItemId, current, next, hcAmount);
        (UpgradeWithGold, UpgradeCost) = (withGold, TextHelpers.Prettify(upgradeCost));
        // The bonus is paid when the house grows again.
        var isLast = next.Id == Ged.Instance.SafehouseUpgrade![^1].Id;
        if (isLast)
            LevelUpItems.Add(new(GetText("Level.Highest"), "", next.Id, GetSprite("SafehouseReward")));
        else
            AddIncrease("SafehouseLevelUp.RescueeRewardIncrease", "CoinIncrease", current.MessageRewardPerRescuee, next.MessageRewardPerRescuee);
        LevelUpItems.Add(new(GetText("SafehouseLevelUp.EvacuationDecrease"), ToTime(current), ToTime(next), GetSprite("EvacuationTimer")));
        if (!isLast)
            AddIncrease("SafehouseLevelUp.UpgradeEvacueesCountIncrease", "Survivor", current.UpgradeCostRescuees, next.UpgradeCostRescuees);
        if (safehouseItemId != CurrencyHelpers.SafehouseSoftCurrencyToken && FindReward(current) is { } reward && FindReward(next) is { } better)
            AddCards(reward, better);
    }

    /// <summary>Only what changes for the better, and the time, which always begins anew.</summary>
    public List<SafehouseLevelUpItem> LevelUpItems { get; } = [];

    public string SafehouseType => GetText(_safehouseItemId + ".House");
    public string CurrentLevel => _current.Id;
    public string NextLevel => _next.Id;
    public bool UpgradeWithGold { get; }
    public string UpgradeCost { get; }
    public string YourTokens => GetText("SafehouseLevelUp.YouHave", _hcAmount);
    public PortraitInfo? Portrait => _topContributor?.Portrait;
    public bool TopContributorAvailable => _topContributor != null;

    public string ContributorsRewarded => (_topContributor, _contributorAmount) switch
    {
        (null, _) => "",
        (_, 1) => Tell("SafehouseLevelUp.ContributorTokensForSurvivors", _topContributor.Name, _current.MessageRewardPerRescuee),
        (_, 2) => Tell("SafehouseLevelUp.ContributorAndContributorTokensForSurvivors", _topContributor.Name, _current.MessageRewardPerRescuee),
        _ => Tell("SafehouseLevelUp.ContributorAndOthersTokensForSurvivors", _topContributor.Name, _contributorAmount - 1, _current.MessageRewardPerRescuee),
    };

    public bool AllowLevelUp => _mapSessionState is not { UpgradeSafehouseExecutePending: true };

    public void SetContributors(SafehouseViewModel.Contributor? topContributor, int contributorAmount)
    {
        (_topContributor, _contributorAmount) = (topContributor, contributorAmount);
        MarkDirty();
    }

    private string Tell(string id, params object[] values) => TextHelpers.Tell(id, _topContributor!.IsSelf, values);

    private static string GetText(string id, params object[] values) => Localization.Instance.GetText(id, values);

    private static Sprite? GetSprite(string id) => SpriteDefinitions.Instance.Get(id);

    private static string ToTime(SafehouseUpgrade level) => DateTimeHelpers.LocalizeTime(level.EvacuationMinutes * TimeSpan.MillisecondsPerMinute);

    private Gacha? FindReward(SafehouseUpgrade level) => Ged.Instance.FindGacha(_safehouseItemId, level.GachaLevel);

    private void AddIncrease(string label, string spriteId, int current, int next)
    {
        if (next > current)
            LevelUpItems.Add(new(GetText(label), $"{current}", $"{next}", GetSprite(spriteId)));
    }

    private void AddCards(Gacha reward, Gacha better)
    {
        AddIncrease("SafehouseLevelUp.CardAmountIncrease", "CardIncrease", reward.Amount, better.Amount);
        var rarity = reward.WeightRare == 0 && better.WeightRare >= 1 ? GetText("Items.Rarity.Rare")
            : reward.WeightEpic == 0 && better.WeightEpic >= 1 ? GetText("Items.Rarity.Epic")
            : reward.WeightLegendary == 0 && better.WeightLegendary >= 1 ? GetText("Items.Rarity.Legendary") : null;
        if (rarity != null)
            LevelUpItems.Add(new(GetText("SafehouseLevelUp.RarityUnlocked"), "", rarity, GetSprite("CardIncrease")));
    }
}
