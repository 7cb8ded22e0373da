namespace Ashmere.Model;

public enum GuildJoinReason : byte
{
    Unknown = 0,
    AutomaticRejoin = 1,
}
