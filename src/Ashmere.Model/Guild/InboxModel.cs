namespace Ashmere.Model;

using Vexo.Sdk;

/// <summary>What others leave for a player.</summary>
public sealed partial class InboxModel : SharedModel
{
    public List<GuildRewardNotification>? GuildRewardNotifications = [];
}
