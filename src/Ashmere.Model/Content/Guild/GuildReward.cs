namespace Ashmere.Model.Content;

/// <summary>
/// A reward item that a member sends to the whole guild. The Id is the id of the reward item; the localisation keys of
/// its name and tooltip are the Id followed by ".Name" and ".TooltipText".
/// </summary>
public sealed class GuildReward : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The sender may claim the reward as well.</summary>
    public bool CanSenderClaim { get; set; }

    /// <summary>
    /// Milliseconds, from the sending, during which the members can claim it; a negative value counts as 0.
    /// </summary>
    public long ClaimDuration { get; set; }

    /// <summary>The Name of the gacha each claimant receives, at level 1.</summary>
    public string GachaName { get; set; } = null!;

    /// <summary>
    /// The localisation key of the guild chat's system message about the reward, formatted with the reward's name, the
    /// sender and the tooltip text.
    /// </summary>
    public string MessageId { get; set; } = null!;
}
