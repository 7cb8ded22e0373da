namespace Ashmere.Model.Content;

/// <summary>
/// The rights of one member rank. The Id is the name of a member rank of the guild model (Member, Officer, Elder,
/// CoLeader, Leader); a member's rights come from the row whose Id is the name of the member's rank, and a member whose
/// rank has no row has no right.
/// </summary>
public sealed class GuildRank : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>May promote members of lower rank.</summary>
    public bool Promote { get; set; }

    /// <summary>May demote members of lower rank.</summary>
    public bool Demote { get; set; }

    /// <summary>May remove members of lower rank.</summary>
    public bool Kick { get; set; }

    /// <summary>May ban members of lower rank.</summary>
    public bool Ban { get; set; }

    /// <summary>May edit the guild's details.</summary>
    public bool EditGuild { get; set; }

    /// <summary>May open or close the guild to free joining.</summary>
    public bool ToggleOpen { get; set; }

    /// <summary>May accept join requests.</summary>
    public bool Accept { get; set; }

    /// <summary>May set the guild's location.</summary>
    public bool SetLocation { get; set; }

    /// <summary>Carried for tools; no rule reads them.</summary>
    public bool SendInvitationClosed { get; set; }
    public bool SendInvitationOpen { get; set; }
    public int Importance { get; set; }

    /// <summary>May change the guild's language.</summary>
    public bool EditLanguage { get; set; }

    public bool Unban { get; set; }
}
