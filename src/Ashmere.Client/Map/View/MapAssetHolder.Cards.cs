using Korvane.Engine;

namespace Ashmere.Map;

public partial class MapAssetHolder
{
    /// <summary>How cards look, by the number of their rarity.</summary>
    public List<CardVisuals> CollectableCardVisuals { get; set; } = [];

    /// <summary>From a mission far below the player's power to one far above it.</summary>
    public List<Color> DifficultyColors { get; set; } = [];

    public sealed class CardVisuals
    {
        public Color RarityColor { get; set; }
    }
}
