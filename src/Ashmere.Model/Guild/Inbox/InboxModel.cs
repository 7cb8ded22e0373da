namespace Ashmere.Model;

using System.Globalization;
using Vexo.Sdk;

/// <summary>
/// What others leave for a player, also while the player is away. The player's own game takes it out. Saves carry the
/// fields in this order, so new ones go to the end.
/// </summary>
public sealed partial class InboxModel : SharedModel
{
    public Guid OwnerId;
    public List<GuildResponse> GuildResponses = [];
    public List<GuildInvitation> GuildInvitations = [];
    public List<KickNotification> GuildKickNotifications = [];
    public List<BanNotification> GuildBanNotifications = [];
    public List<UnbanNotification> GuildUnbanNotifications = [];

    /// <summary>Unbans that the player's own list doesn't know yet.</summary>
    public List<GuildUnban> GuildUnbans = [];

    /// <summary>To be shown.</summary>
    public GuildInactivityNotification InactivityNotification;

    /// <summary>Kicks that the player's own game has not taken note of yet.</summary>
    public List<GuildKick> GuildKicks = [];

    /// <summary>Becomes a notification when the player's game takes note of it.</summary>
    public GuildInactivity Inactivity;

    public List<GuildRewardNotification>? GuildRewardNotifications = [];

    /// <summary>Thanks from safehouses, to be taken.</summary>
    public List<ItemReward> SafehouseRewards = [];

    /// <summary>With the next two fields: kept for old saves.</summary>
    public List<GachaReward> PatronageGachas = [];

    public List<PvpAttackResult> DefenseLog = [];
    public Guid PendingAutomaticRejoinGuildId;

    /// <summary>The last id that a safehouse reward got.</summary>
    public long RollingSafehouseRewardId;

    public long RollingPatronageGachaId;

    /// <summary>Others put things in without seeing what is there.</summary>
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

    public string GetNextPatronageGachaId() => (++RollingPatronageGachaId).ToString(CultureInfo.InvariantCulture);

    public void AddPatronageGacha(GachaReward reward)
    {
        reward.Id = GetNextPatronageGachaId();
        PatronageGachas.Add(reward);
    }

    public void RemoveGuildUnbanNotification(Guid guildId)
    {
        var index = GuildUnbanNotifications.FindIndex(notification => notification.GuildId == guildId);
        if (index >= 0)
            GuildUnbanNotifications.RemoveAt(index);
    }
}
