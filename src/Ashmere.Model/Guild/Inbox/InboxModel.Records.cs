namespace Ashmere.Model;

public sealed partial class InboxModel
{
    /// <summary>A guild's answer to the player's request to join.</summary>
    public sealed class GuildResponse
    {
        public long Time;
        public Guid GuildId;
        public PendingGuildJoinRequest? Request;
        public bool Accepted;

        /// <summary>Whether the player's game has acted on it.</summary>
        public bool Processed;
    }

    public sealed class GuildInvitation
    {
        public long Time;
        public Guid GuildId;
        public Guid SenderId;
    }

    public sealed class KickNotification
    {
        public Guid GuildId;
        public long Time;
    }

    public sealed class BanNotification
    {
        public long Time;
        public Guid GuildId;
    }

    public sealed class UnbanNotification
    {
        public long Time;
        public Guid GuildId;
    }

    public sealed class GuildUnban
    {
        public Guid GuildId;
    }

    public sealed class GuildKick
    {
        public Guid GuildId;

        /// <summary>Whether the player is banned too.</summary>
        public bool Permanent;
    }

    public struct GuildInactivityNotification
    {
        public Guid GuildId;
        public InactiveGuildMemberHandling Handling;
        public long Time;

        public readonly bool IsValid => GuildId != Guid.Empty && Handling != InactiveGuildMemberHandling.None && Time != 0;
    }

    public struct GuildInactivity
    {
        public Guid GuildId;
        public InactiveGuildMemberHandling Handling;

        public readonly bool IsValid => GuildId != Guid.Empty && Handling != InactiveGuildMemberHandling.None;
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

    public sealed class GachaReward
    {
        public string? Id;
        public long Time;
        public string? GachaId;
        public string? SenderId;
    }

    public sealed class PvpAttackResult
    {
        public Guid Id;
        public long Time;
        public int TrophyChange;
        public PvpOpponent? Opponent;
        public bool Revenged;
    }
}
