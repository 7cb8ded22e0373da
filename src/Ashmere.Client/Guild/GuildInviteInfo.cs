namespace Ashmere.UX.Popup;

/// <summary>Who invites the player, and where to.</summary>
public sealed class GuildInviteInfo
{
    /// <summary>Hasn't been through the first hour yet.</summary>
    public bool IsNewPlayer { get; init; }

    public required PlayerInfoDiscovery PlayerInfoDiscovery { get; init; }

    public required PortraitInfo PlayerPortraitInfo { get; init; }

    public required GuildDiscovery GuildDiscovery { get; init; }
}
