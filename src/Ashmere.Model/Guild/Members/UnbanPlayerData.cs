namespace Ashmere.Model;

public struct UnbanPlayerData
{
    public Guid PlayerId;
    public Guid PlayerInboxId;

    /// <summary>What the members read in the chat.</summary>
    public string? UnbanMessage;
}
