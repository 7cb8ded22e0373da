namespace Ashmere.Content;

/// <summary>How a rarity looks on cards: frame, the fade behind the art, its sun, and its name on light ground.</summary>
public sealed record RarityColors(Color Frame, Color Top, Color Bottom, Color Sun, Color Text)
{
    private static readonly RarityColors[] s_all =
    [
        new(Color.Hex("#8C9487"), Color.Hex("#6F7F7A"), Color.Hex("#C2C6B2"), Color.Hex("#DDDCC6"), Colors.Ash),
        new(Color.Hex("#2F8F96"), Color.Hex("#1D5F6C"), Color.Hex("#7CC3B8"), Color.Hex("#C5E6D6"), Color.Hex("#1F7079")),
        new(Color.Hex("#8A63B0"), Color.Hex("#553D7C"), Color.Hex("#D58FB4"), Color.Hex("#F5C7D0"), Color.Hex("#6A4790")),
        new(Color.Hex("#EF8A2B"), Color.Hex("#B23E34"), Color.Hex("#FFB95A"), Color.Hex("#FFE8AE"), Color.Hex("#A34A10")),
    ];

    /// <summary>By rank: 0 common, 1 rare, 2 epic, 3 legendary. A card shows one pip more than that.</summary>
    public static RarityColors Of(int rank) => s_all[Math.Clamp(rank, 0, 3)];
}
