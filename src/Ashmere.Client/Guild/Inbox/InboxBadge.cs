using System.Globalization;
using Ashmere.Client.Services;
using Ashmere.Model;
using Korvane.Engine;

namespace Ashmere.UX;

/// <summary>Counts, on the closed tab of the inbox, what waits behind it.</summary>
public sealed class InboxBadge : SceneComponent
{
    private GuildController? _guilds;
    private PlayerController _player = null!;
    private InboxController _inbox = null!;
    private int _count = -1;

    public SceneObject Indicator { get; set; } = null!;

    public UiText Label { get; set; } = null!;

    public void Init(GuildController guilds, PlayerController player, InboxController inbox) => (_guilds, _player, _inbox) = (guilds, player, inbox);

    protected override void OnFrame()
    {
        int count = _guilds == null || !Get<UiButton>()!.Interactable ? 0 : Count(_guilds);
        if (count == _count)
            return;
        _count = count;
        Indicator.Active = count > 0;
        Label.Text = count.ToString(CultureInfo.InvariantCulture);
    }

    private int Count(GuildController guilds)
    {
        int count = guilds.Guild == null ? 0 : guilds.Guild.PendingRequestCount + _player.InventoryLookup.ConsumableGuildRewardItems.Count;
        return _inbox.Inbox is not { } inbox ? count
            : count + inbox.GuildKickNotifications.Count + inbox.GuildBanNotifications.Count + inbox.GuildUnbanNotifications.Count + (inbox.InactivityNotification.IsValid ? 1 : 0)
                + inbox.SafehouseRewards.Count + (inbox.GuildRewardNotifications?.Count ?? 0);
    }
}
