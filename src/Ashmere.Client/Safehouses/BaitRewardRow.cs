namespace Ashmere.UX.Popup;

/// <summary>What it takes to get a reward from a bait, and how much is in it.</summary>
public sealed class BaitRewardRow(Bait bait)
{
    public int Wave => bait.Wave;
    public int ScoreRequirement => bait.ScoreRequirement;
    public string ScoreText => TextHelpers.Prettify(ScoreRequirement);
    public string CardAmountText => Localization.Instance.GetText("BaitRewardsPopup.Cards", RewardGacha.Amount);
    public Gacha RewardGacha { get; } = Ged.Instance.Gacha!.First(row => row.Name == bait.RewardGacha && row.Level == bait.RewardLevel);

    /// <summary>What the player would get now.</summary>
    public bool IsReached { get; set; }
}
