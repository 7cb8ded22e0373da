/*
 * Colours a card and lights its stars whenever the bound rarity changes.
 */
namespace Ashmere.UX;

using System.Globalization;
using Ashmere.Map;

/// <summary>Stars and colours of a rarity.</summary>
public sealed class MviItemRarity : ValueBinding
{
    /// <summary>The first one belongs to the lowest rarity.</summary>
    public SceneObject[] Stars { get; set; } = [];

    public UiGraphic? Background { get; set; }
    public UiGraphic[] AdditionalColorChanges { get; set; } = [];

    public override void Changed(object? oldValue, object? newValue)
    {
        // Takes an enum value or a number, and throws on null. The result is also the index into
        // the card visuals, so each rarity needs an entry there.
        var rarity = Convert.ToInt32(newValue ?? throw new ArgumentNullException(nameof(newValue)), CultureInfo.InvariantCulture);
        var color = MapAssetHolder.Instance.CollectableCardVisuals[rarity].RarityColor;
        if (Background != null)
            Background.Color = color;
        foreach (var graphic in AdditionalColorChanges)
            graphic.Color = color;
        // Rarity 0 lights one star and rarity 2 lights three. The others are switched off, which
        // matters when a view shows another card.
        for (var i = 0; i < Stars.Length; i++)
            Stars[i].Active = rarity >= i;
    }
}
