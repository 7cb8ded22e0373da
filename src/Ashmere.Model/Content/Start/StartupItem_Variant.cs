namespace Ashmere.Model.Content;

/// <summary>One of several items a new player may get instead of the parent row's own.</summary>
public sealed class StartupItem_Variant : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The item id given when this variant is picked.</summary>
    public string VariantId { get; set; } = null!;
}
