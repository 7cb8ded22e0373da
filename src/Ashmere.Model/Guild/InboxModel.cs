namespace Ashmere.Model;

using System.Globalization;
using Vexo.Sdk;

/// <summary>What others leave for a player.</summary>
public sealed partial class InboxModel : SharedModel
{
    public Guid OwnerId;
    public List<GuildRewardNotification>? GuildRewardNotifications = [];

    /// <summary>Thanks from safehouses, to be taken.</summary>
    public List<ItemReward> SafehouseRewards = [];

    /// <summary>The last id that a safehouse reward got.</summary>
    public long RollingSafehouseRewardId;

    public override bool Authorize(Guid playerId) => playerId == OwnerId;

    public string GetNextSafehouseRewardId() => (++RollingSafehouseRewardId).ToString(CultureInfo.InvariantCulture);

    public void AddSafehouseReward(ItemReward reward)
    {
        reward.Id = GetNextSafehouseRewardId();
        SafehouseRewards.Add(reward);
    }

    /// <summary>Returns what the reward brings, without its origin; null when it was taken before.</summary>
    public ItemReward? RemoveSafehouseReward(string id)
    {
        if (SafehouseRewards.Find(reward => reward.Id == id) is not { } reward)
            return null;
        SafehouseRewards.Remove(reward);
        return new ItemReward { Amount = reward.Amount, ItemId = reward.ItemId, Time = reward.Time };
    }

    public sealed class ItemReward
    {
        public string? Id;
        public long Time;
        public string ItemId = null!;
        public int Amount;
        public Guid SenderId;
        public string? SenderLocation;
        public string? SafehouseId;
        public Guid SafehouseRegionId;
    }
}
