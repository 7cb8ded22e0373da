namespace Ashmere.Model.Content;

using Korvane.Sdk.ModelFramework.Content.Annotations;

/// <summary>One section of a shop tab. Read from JSON, so the names of its fields are part of the content.</summary>
[ContentType("Shop sections", "Shop", null, true)]
public sealed class ShopSection
{
    [Required]
    public string Id = null!;

    /// <summary>The section can open.</summary>
    public bool Active;

    /// <summary>Carried for tools; no rule reads it.</summary>
    [MemberPresentation(PresentationType = MemberPresentationType.DateTime)]
    public long _validFrom;

    /// <summary>Unix milliseconds from which the section is closed.</summary>
    [MemberPresentation(PresentationType = MemberPresentationType.DateTime)]
    public long _validTo;

    /// <summary>The countdown shows once at most this many seconds are left.</summary>
    [NumberRange(0, long.MaxValue)]
    public long TimerVisibilityLimit;

    /// <summary>The section opens only while the player's own campaign for it runs.</summary>
    public bool IsUserRelativeCampaign;

    /// <summary>Unix milliseconds from which a player's campaign can start.</summary>
    [MemberPresentation(PresentationType = MemberPresentationType.DateTime)]
    public long CampaignStartDate;

    /// <summary>Unix milliseconds by which every campaign has run its whole duration.</summary>
    [MemberPresentation(PresentationType = MemberPresentationType.DateTime)]
    public long CampaignEndDate;

    /// <summary>Seconds that a player's campaign lasts.</summary>
    [NumberRange(0, long.MaxValue)]
    public long CampaignDuration;

    /// <summary>Seconds after a campaign's end before it can start again.</summary>
    [NumberRange(0, long.MaxValue)]
    public long CampaignCooldown;

    /// <summary>The shop tab that the section belongs to.</summary>
    [Required]
    public string SectionId = null!;

    /// <summary>The calendar event during which the section is open; empty for none.</summary>
    public string EventId = null!;

    [NumberRange(0, long.MaxValue)]
    public int MinPlayerLevel;

    [NumberRange(0, long.MaxValue)]
    public int MaxPlayerLevel;

    /// <summary>The section sells store products.</summary>
    public bool IsIAPSection;

    /// <summary>The names of the section's products, collected by <see cref="PrepareShopItemNames"/>.</summary>
    public List<string> ShopItemNames = null!;

    /// <summary>The section's place in its tab.</summary>
    public int Order;

    public string ShopItemName1 = null!;

    public string ShopItemName2 = null!;

    public string ShopItemName3 = null!;

    public string ShopItemName4 = null!;

    public string ShopItemName5 = null!;

    public string ShopItemName6 = null!;

    public void PrepareShopItemNames()
    {
        string[] names = [ShopItemName1, ShopItemName2, ShopItemName3, ShopItemName4, ShopItemName5, ShopItemName6];
        ShopItemNames = [.. names.Where(name => !string.IsNullOrEmpty(name))];
    }
}
