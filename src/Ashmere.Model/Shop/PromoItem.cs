namespace Ashmere.Model;

/// <summary>An advertised shop product.</summary>
public sealed class PromoItem
{
    public string Id { get; set; } = null!;

    public string? ShopProductId { get; set; }

    public string? OfferTitle { get; set; }

    public string? OfferDetails { get; set; }

    public int PlayerMinLevel { get; set; }

    public int PlayerMaxLevel { get; set; }

    /// <summary>Hours until a seen promotion may show again.</summary>
    public int AppearanceInterval { get; set; }

    public string? Prominence { get; set; }

    public string? Interactibility { get; set; }

    public string? Visibility { get; set; }

    public int SortingPriority { get; set; }

    public string? DeepLink { get; set; }

    public string? PromoImageUrl { get; set; }

    public string? PromoIconUrl { get; set; }

    public long StartUnixTime { get; set; }

    public long EndUnixTime { get; set; }

    public ProminenceEnum GetProminence() => DisplayTexts.Parse(Prominence, ProminenceEnum.Passive);

    public InteractibilityEnum GetInteractibility() => DisplayTexts.Parse(Interactibility, InteractibilityEnum.OneTime);

    public VisibilityEnum GetVisibility() => DisplayTexts.Parse(Visibility, VisibilityEnum.Queueable);
}
