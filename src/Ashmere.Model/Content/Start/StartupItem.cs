namespace Ashmere.Model.Content;

/// <summary>An item every new player receives.</summary>
public sealed class StartupItem : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public int Amount { get; set; }

    /// <summary>Alternative item ids; when the list is not empty, one of them is given instead of Id.</summary>
    public List<StartupItem_Variant> Variant { get; set; } = null!;
}
