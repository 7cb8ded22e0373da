namespace Ashmere.Model;

public struct GuildMemberRemoval : IGuildTimestampedData
{
    public Guid MemberId;
    public GuildMemberRemovalReason Reason;
    public long Time;

    public readonly long Timestamp => Time;

    /// <summary>False for the empty entry that a search without result gives.</summary>
    public readonly bool IsValid => Time != 0;
}
