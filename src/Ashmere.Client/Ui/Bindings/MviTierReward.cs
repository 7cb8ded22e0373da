/*
 * Fills a chest panel from a TierRewardViewModel. Without a view model or its Gacha the panel is
 * switched off and its content is left as it was.
 */
namespace Ashmere.UX;

/// <summary>What is in the chest of a tier.</summary>
public sealed class MviTierReward : ValueBinding
{
    public TierRewardInfo Target { get; set; } = null!;

    public override void Changed(object? oldValue, object? newValue)
    {
        var reward = (TierRewardViewModel?)newValue;
        Target.Owner.Active = reward?.Gacha != null;
        if (reward?.Gacha is { } gacha)
            Target.SetContent(TierRewardInfo.BuildCardContentForGacha(gacha), TierRewardInfo.BuildDropItemContentForGacha(gacha), reward.Title, reward.Icon);
    }
}
