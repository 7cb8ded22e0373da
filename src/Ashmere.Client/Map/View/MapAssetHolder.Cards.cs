namespace Ashmere.Map;

public partial class MapAssetHolder
{
    /// <summary>How cards look, by the number of their rarity.</summary>
    public List<CardVisuals> CollectableCardVisuals { get; set; } = [];

    public CardVisuals CurrencyCardVisuals { get; set; } = new();
    public CardVisuals ConsumableCardVisuals { get; set; } = new();

    /// <summary>A card that can be raised, and one that can't.</summary>
    public Color UpgradeColor { get; set; }

    public Color UnavailableColor { get; set; }

    /// <summary>What a card is good or bad against.</summary>
    public Func<RotlingType, Sprite?> GetRotlingModifierSprite { get; set; } = _ => null;

    /// <summary>What lessons point with.</summary>
    public List<TutorialHighlight> TutorialHighlights { get; set; } = [];

    /// <summary>From a mission far below the player's power to one far above it.</summary>
    public List<Color> DifficultyColors { get; set; } = [];

    /// <summary>Of missions that nobody reaches from the flare being placed, and the rim of those that somebody does.</summary>
    public Color InactivityColor { get; set; }

    public Color ReachColor { get; set; }

    public CardVisuals GetCardVisuals(ItemCategory category, ItemRarity rarity) => category switch
    {
        ItemCategory.Consumable => ConsumableCardVisuals,
        ItemCategory.Currency => CurrencyCardVisuals,
        _ => GetCollectableCardVisuals(rarity),
    };

    public CardVisuals GetCollectableCardVisuals(ItemRarity rarity) => CollectableCardVisuals[(int)rarity];

    public SceneObject? GetTutorialHighlight(HighlightTarget targetType) => TutorialHighlights.Find(entry => entry.TargetType == targetType)?.Highlight;

    public sealed record TutorialHighlight(HighlightTarget TargetType, SceneObject Highlight);

    public sealed class CardVisuals
    {
        public Sprite? Border { get; set; }
        public Color RarityColor { get; set; }
        public SceneObject? CardBack { get; set; }
        public SceneObject? CardFront { get; set; }

        /// <summary>Turns a reward's card round.</summary>
        public string RewardAnimationFlipTriggerName { get; set; } = "";
    }
}
