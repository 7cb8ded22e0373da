namespace Ashmere.Model;

/// <summary>That a member wrote something, not what.</summary>
public struct GuildChatMessage : IGuildTimestampedData
{
    public Guid MemberId;
    public long Time;

    public readonly long Timestamp => Time;
}
