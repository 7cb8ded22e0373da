namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework.Content.Annotations;

/// <summary>An article of the news.</summary>
[ContentType("News", "News", null, true)]
public sealed class NewsItem
{
    [Required]
    public string Id { get; set; } = null!;

    public string? Path { get; set; }

    [MemberPresentation(PresentationType = MemberPresentationType.DateTime)]
    public long startUnixTime { get; set; }

    [MemberPresentation(PresentationType = MemberPresentationType.DateTime)]
    public long endUnixTime { get; set; }

    public int OrderNumber { get; set; }

    [Required, Localizable]
    public string? Title { get; set; }

    [Localizable]
    public string? Abstract { get; set; }

    public string? Category { get; set; }

    public string? LanguageCode { get; set; }

    [Localizable]
    public string? Content { get; set; }

    public string? ImageUrl { get; set; }

    public string? ThumbnailUrl { get; set; }

    public string? NavigationLink { get; set; }

    public string? SenderName { get; set; }

    public string? SenderImageUrl { get; set; }

    [MemberPresentation(PresentationType = MemberPresentationType.DateTime)]
    public long DisplayDate { get; set; }

    public string? Prominence { get; set; }

    public string? Interactibility { get; set; }

    public string? Visibility { get; set; }

    public int SortingPriority { get; set; }

    public string? EventId { get; set; }

    public string? FeatureUnlockId { get; set; }

    public string? FeatureLockId { get; set; }

    public ProminenceEnum GetProminence() => DisplayTexts.Parse(Prominence, ProminenceEnum.Passive);

    public InteractibilityEnum GetInteractibility() => DisplayTexts.Parse(Interactibility, InteractibilityEnum.OneTime);

    public VisibilityEnum GetVisibility() => DisplayTexts.Parse(Visibility, VisibilityEnum.Queueable);
}
