namespace Ashmere.UX.Popup;

/// <summary>What a card of a reward shows. Its design writes the numbers where they belong.</summary>
public abstract class GachaCardVariant : SceneComponent
{
    /// <summary>The side with the lantern.</summary>
    public SceneObject Back { get; set; } = null!;

    public SceneObject Front { get; set; } = null!;

    /// <summary>How many there are, such as "x4", on a tag above the card.</summary>
    public UiText CardsGotText { get; set; } = null!;

    /// <summary>Takes the tag's place on a card that the player never had.</summary>
    public SceneObject NewCardFX { get; set; } = null!;

    /// <summary>The player has enough of the card to raise it.</summary>
    public SceneObject UpgradeableCardFX { get; set; } = null!;

    /// <summary>Leads to all that is known of a card.</summary>
    public UiButton CardDetailsButton { get; set; } = null!;

    /// <summary>Above the tag, so that the number stays in sight.</summary>
    public SceneObject TooltipAnchor { get; set; } = null!;

    /// <summary>A perk has doubled what is on the card, or not.</summary>
    public abstract void ShowDoubled(bool doubled);

    /// <param name="text">Such as "9 / 20".</param>
    /// <param name="share">Of what the next level takes; below 0 for things without levels, and where no way leads to it.</param>
    /// <param name="countsCards">Other things are told by their pictures.</param>
    public abstract void ShowProgress(string text, float share, bool countsCards);

    /// <summary>The number grew; from 1 down to 0 within a few frames.</summary>
    public abstract void EmphasizeCount(float strength);

    /// <summary>The card can be raised from now on; swells from 0 to 1 and back.</summary>
    public abstract void EmphasizeBar(float strength);
}
