namespace Ashmere.Model.Content;

/// <summary>The guild the tutorial creates for the player; only the first row of the table is used.</summary>
public sealed class TutorialGuildDetails : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The guild's name and description.</summary>
    public string Name { get; set; } = null!;
    public string Description { get; set; } = null!;

    /// <summary>The guild symbol's two icons.</summary>
    public int SymbolIcon1Id { get; set; }
    public int SymbolIcon2Id { get; set; }

    /// <summary>The guild symbol's two colours.</summary>
    public int SymbolColor1Id { get; set; }
    public int SymbolColor2Id { get; set; }

    /// <summary>Tier of the tutorial quest board.</summary>
    public int ActiveTutorialBoardTier { get; set; }

    /// <summary>Index of the tutorial board in that tier's stack.</summary>
    public int ActiveTutorialBoardStack { get; set; }
}
