namespace Ashmere.Model;

using Korvane.Sdk.Math;

/// <summary>More of some items in the reward of a mission. An item grows by one talent only.</summary>
public abstract class RewardTalent : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnMissionEndGacha.Subscribe(this, reward =>
        {
            if (!IsTriggered(reward.Random))
                return;
            // Two stacks of an item are the same item.
            HashSet<string> boosted = [.. reward.TalentBoostedGachaItems];
            foreach (var item in reward.Gacha.Items.Where(item => IsRaised(item.Id) && !boosted.Contains(item.Id)))
            {
                Raise(item, GetPayload());
                reward.TalentBoostedGachaItems.Add(item.Id);
            }
        });

    protected abstract bool IsRaised(string itemId);

    internal static void Raise(ItemModel item, FixedPoint payload)
    {
        if (item.Amount * (int)payload is > 0 and var amount)
            item.AddAmount(amount);
    }
}
