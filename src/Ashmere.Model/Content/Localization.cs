namespace Ashmere.Model.Content;

/// <summary>One text; its Id is the key that screens ask for.</summary>
public sealed class Localization : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The English text.</summary>
    public string EnEn { get; set; } = null!;
}
