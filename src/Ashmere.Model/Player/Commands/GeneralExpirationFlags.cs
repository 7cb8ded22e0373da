namespace Ashmere.Model;

[Flags]
public enum GeneralExpirationFlags : byte
{
    None = 0,
    Item = 1,
    GuildReward = 2,
    TolvarsBike = 4,
}
