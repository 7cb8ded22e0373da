namespace Ashmere.UX.Popup;

/// <summary>Sits on a card that a new level has opened. A tap tells more about it.</summary>
public sealed class UnlockedCard : UiComponent, IPointerClick
{
    public PlayerLevelUpPopup Popup { get; set; } = null!;
    public string ItemId { get; set; } = "";

    void IPointerClick.OnPointerClick(Pointer pointer) => Popup.ShowCardDetails(ItemId);
}
