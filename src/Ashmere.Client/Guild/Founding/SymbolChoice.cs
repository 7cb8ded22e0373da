namespace Ashmere.UX;

/// <summary>One sign, or one ink, of those that an emblem can have.</summary>
public sealed class SymbolChoice(SymbolChoice.SymbolPart part, int index)
{
    public enum SymbolPart
    {
        Icon,
        Color1,
        Color2,
    }

    public SymbolPart Part { get; } = part;

    /// <summary>Guilds keep it.</summary>
    public int Index { get; } = index;

    /// <summary>The emblem with this sign, or nothing for an ink.</summary>
    public GuildDiscovery? Emblem { get; init; }

    public Color Ink { get; init; }

    public bool IsChosen { get; set; }
}
