namespace Ashmere.Model;

[Flags]
public enum GeneralExpirationFlags : byte
{
    None = 0,
    Item = 1,
    GuildReward = 2,

    /// <summary>The clock was set, or the device has slept.</summary>
    Clock = 8,
}
