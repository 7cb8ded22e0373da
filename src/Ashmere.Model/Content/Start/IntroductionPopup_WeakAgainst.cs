namespace Ashmere.Model.Content;

/// <summary>One thing an enemy is weak against.</summary>
public sealed class IntroductionPopup_WeakAgainst : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>Name of the icon collection.</summary>
    public string IconAssetHolder { get; set; } = null!;

    public string Icon { get; set; } = null!;

    public string LocalizationId { get; set; } = null!;
}
