namespace Ashmere.Model;

public sealed class PendingGuildJoinRequest
{
    public Guid RequestId;
    public long Time;
}
