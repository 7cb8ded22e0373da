namespace Ashmere.Model;

/// <summary>A shop section that opens for each player at a time of its own.</summary>
public sealed partial class UserRelativeCampaignModel
{
    /// <summary>The id of the shop section.</summary>
    public string Id = null!;

    public CampaignState State;
    public long ValidityStartDateTime;
    public long ValidityEndDateTime;

    /// <summary>Seconds that the section stays open.</summary>
    public long Duration;

    /// <summary>Seconds until it may open again.</summary>
    public long Cooldown;

    public long LastStartDateTime;
    public string? SectionId;
    public int MinLevel;
    public int MaxLevel;
}
