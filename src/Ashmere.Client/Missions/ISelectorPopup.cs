namespace Ashmere.UX.Popup;

/// <summary>Hears which card was chosen from a list, when the player already has it in hand.</summary>
public interface ISelectorPopup
{
    void OnChoose(string itemId, ItemType itemType);
}
