namespace Ashmere.Model.Content;

/// <summary>One entry of a loot list; the entries sharing a Name form one list.</summary>
public sealed class LootList : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The list this entry belongs to.</summary>
    public string Name { get; set; } = null!;

    /// <summary>The entry's weight in the roll.</summary>
    public int Weight { get; set; }

    /// <summary>
    /// When not empty: the roll continues once on the list of this name, whose picked entry gives the result.
    /// </summary>
    public string ResultList { get; set; } = null!;

    /// <summary>The item the entry gives.</summary>
    public Item? ResultItem { get; set; }

    public int Count { get; set; }

    /// <summary>Carried for tools; no rule reads it.</summary>
    public bool IsSuper { get; set; }

    /// <summary>The player level from which the entry no longer applies; 0 means never.</summary>
    public int LockLevel { get; set; }

    /// <summary>The player level from which the entry applies.</summary>
    public int UnlockLevel { get; set; }
}
