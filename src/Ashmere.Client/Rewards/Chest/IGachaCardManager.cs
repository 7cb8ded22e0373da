namespace Ashmere.UX.Popup;

/// <summary>The screen that deals cards and hears what the player does with them.</summary>
public interface IGachaCardManager
{
    /// <summary>Whether a tap may tell more about a card.</summary>
    bool IsDetailsViewAvailable();

    /// <summary>The player wants to know all about a card that can be raised.</summary>
    void OnShowDetailsClick(GachaCardBehaviour card);

    void DragEndCallback();

    /// <param name="focused">Whether the card comes before the others, or goes back to its place.</param>
    void FocusCallback(GachaCardBehaviour focusedCard, bool focused);

    /// <summary>The card lies face up now.</summary>
    void RevealCallback(GachaCardBehaviour card);
}
