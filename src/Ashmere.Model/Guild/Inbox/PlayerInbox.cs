namespace Ashmere.Model;

/// <summary>A player and where to leave something for that player.</summary>
public record struct PlayerInbox
{
    public Guid PlayerId;
    public Guid InboxId;

    public PlayerInbox(Guid playerId, Guid inboxId)
    {
        PlayerId = playerId;
        InboxId = inboxId;
    }
}
