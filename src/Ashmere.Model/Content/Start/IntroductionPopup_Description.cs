namespace Ashmere.Model.Content;

/// <summary>One bullet of an enemy's introduction.</summary>
public sealed class IntroductionPopup_Description : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>Text id of one bullet.</summary>
    public string LocalizationId { get; set; } = null!;
}
