namespace Ashmere.Model.Content;

/// <summary>One roll on a loot list.</summary>
public sealed class Gacha_Loot : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The Name of the loot list to roll.</summary>
    public string ListId { get; set; } = null!;
}
