namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework.Content.Annotations;

/// <summary>An advertised shop product.</summary>
[ContentType("Advertised offers", "Shop", null, true)]
public sealed class PromoItem
{
    [Required]
    public string Id { get; set; } = null!;

    [Required]
    public string? ShopProductId { get; set; }

    public string? OfferTitle { get; set; }

    public string? OfferDetails { get; set; }

    [NumberRange(0, long.MaxValue)]
    public int PlayerMinLevel { get; set; }

    [NumberRange(0, long.MaxValue)]
    public int PlayerMaxLevel { get; set; }

    /// <summary>Hours until a seen promotion may show again.</summary>
    [NumberRange(0, long.MaxValue)]
    public int AppearanceInterval { get; set; }

    public string? Prominence { get; set; }

    public string? Interactibility { get; set; }

    public string? Visibility { get; set; }

    public int SortingPriority { get; set; }

    public string? DeepLink { get; set; }

    public string? PromoImageUrl { get; set; }

    public string? PromoIconUrl { get; set; }

    [MemberPresentation(PresentationType = MemberPresentationType.DateTime)]
    public long StartUnixTime { get; set; }

    [MemberPresentation(PresentationType = MemberPresentationType.DateTime)]
    public long EndUnixTime { get; set; }

    public ProminenceEnum GetProminence() => DisplayTexts.Parse(Prominence, ProminenceEnum.Passive);

    public InteractibilityEnum GetInteractibility() => DisplayTexts.Parse(Interactibility, InteractibilityEnum.OneTime);

    public VisibilityEnum GetVisibility() => DisplayTexts.Parse(Visibility, VisibilityEnum.Queueable);
}
