namespace Ashmere.Model;

public enum GuildMemberRemovalReason : byte
{
    Unknown = 0,
    Voluntary = 1,
    KickRequest = 2,
    BanRequest = 3,
    InactivityKick = 4,
}
