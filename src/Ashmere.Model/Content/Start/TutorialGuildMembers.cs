namespace Ashmere.Model.Content;

/// <summary>A member of the tutorial guild, in table order.</summary>
public sealed class TutorialGuildMembers : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The member's player id as GUID text.</summary>
    public string PlayerId { get; set; } = null!;

    /// <summary>The hero shown as the member's portrait.</summary>
    public string HeroId { get; set; } = null!;

    /// <summary>The portrait's background colour id.</summary>
    public string BGColorId { get; set; } = null!;

    /// <summary>Player level and experience shown.</summary>
    public int Level { get; set; }
    public int XP { get; set; }

    /// <summary>The member's guild rank, as the rank's name.</summary>
    public string MemberRank { get; set; } = null!;

    /// <summary>Text id of the member's name.</summary>
    public string TutorialLocalizationNameId { get; set; } = null!;
}
