namespace Ashmere.Model;

/// <summary>Somebody who doesn't come any more, and what the guild should do about it.</summary>
public struct InactiveGuildMember
{
    public Guid Id;
    public Guid InboxId;
    public InactiveGuildMemberHandling Handling;

    public readonly bool IsValid => Id != Guid.Empty && InboxId != Guid.Empty;
}
