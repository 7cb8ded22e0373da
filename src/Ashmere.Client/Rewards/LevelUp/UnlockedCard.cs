namespace Ashmere.UX.Popup;

using Ashmere.UX.ViewModel;

/// <summary>Sits on a card that a new level has opened, and tells the popup when somebody taps it.</summary>
public sealed class UnlockedCard : UiComponent, IPointerClick
{
    // The page that shows is a copy, which takes over what is public.
    public PlayerLevelUpPopup? Popup { get; set; }
    public ItemViewModel? ItemViewModel { get; set; }

    public void Init(PlayerLevelUpPopup popup, ItemViewModel itemViewModel) => (Popup, ItemViewModel) = (popup, itemViewModel);

    public void OnClick() => Popup?.ShowCardDetails(ItemViewModel!);

    void IPointerClick.OnPointerClick(Pointer pointer) => OnClick();
}
