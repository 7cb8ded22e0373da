namespace Ashmere.States;

/// <summary>Invitations to guilds, which outlive a restart until they have been shown.</summary>
public sealed partial class DeepLinkController
{
    private const string InviteKey = "GuildInvite";

    private GuildInviteInfo? _pendingGuildInvite;

    /// <summary>Whether one may open now. Otherwise it waits until it may.</summary>
    public bool ShowGuildInvites
    {
        get;
        set
        {
            field = value;
            if (value && HasPendingGuildInvite)
                OpenPendingGuildInvite();
        }
    }

    public bool HasPendingGuildInvite => _pendingGuildInvite != null;

    private static Preferences Preferences => World.Current.Use<Preferences>();

    public void OpenPendingGuildInvite()
    {
        var invite = _pendingGuildInvite!;
        _pendingGuildInvite = null;
        Preferences.Delete(InviteKey);
        PopupManager.Instance.Open<GroupInvitePopup>(
            PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Init(invite, _guilds, _playerInfos));
    }

    private void RecoverGuildInvite()
    {
        var url = Preferences.GetText(InviteKey);
        if (url.Length == 0)
            return;
        s_log.Trace(() => $"Recovering guild invite {url}");
        DeepLinkReceived(url);
    }

    private void ReceiveGuildInvite(string url, Guid guildId, Guid inviterId)
    {
        s_log.Trace(() => $"Storing guild invite {url}");
        Preferences.Set(InviteKey, url);
        if (guildId == _guilds.GuildId || _guilds.GetPendingRequestStatus(guildId) != null)
            return;
        _guilds.GetGuildInfoById(guildId, (guild, isFound) =>
        {
            if (!isFound)
            {
                s_log.Warn(() => $"Could not load guild info {guildId}");
                return;
            }

            if (!guild!.CanSendInvites)
                return;
            _playerInfos.GetPlayerInfos([inviterId], (portraits, infos) =>
            {
                // Nobody knows him, so what came back is a stand-in.
                if (infos[0].PlayerId != inviterId)
                {
                    s_log.Warn(() => $"Could not load player discovery info {inviterId}");
                    return;
                }

                _pendingGuildInvite = new GuildInviteInfo
                {
                    GuildDiscovery = guild,
                    PlayerInfoDiscovery = infos[0],
                    PlayerPortraitInfo = portraits[0],
                    IsNewPlayer = !_player.Checkpoints.AreVirtualMissionsCompleted,
                };
                if (ShowGuildInvites)
                    OpenPendingGuildInvite();
            });
        });
    }
}
