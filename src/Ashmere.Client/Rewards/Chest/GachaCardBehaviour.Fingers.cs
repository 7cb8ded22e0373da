namespace Ashmere.UX.Popup;

/// <summary>A tap or a finger that slides across brings the card before the others.</summary>
public sealed partial class GachaCardBehaviour
{
    private bool _held;

    /// <summary>Lies before the others.</summary>
    public bool IsFocused { get; private set; }

    void IPointerPress.OnPointerDown(Pointer pointer) => _held = true;

    void IPointerPress.OnPointerUp(Pointer pointer) => _held = false;

    void IPointerClick.OnPointerClick(Pointer pointer)
    {
        if (Phase is CardPhase.Undefined or CardPhase.SpawnCards)
            return;
        PopupManager.Instance.Close<Tooltip>();
        if (Card.CardDetailsButton.Owner.Active)
        {
            ShowDetails();
            return;
        }

        if (IsFocused)
        {
            UnFocus();
            return;
        }

        if (_gachaManager.IsDetailsViewAvailable() && !IsUpgradeable)
            Explain();
        Focus();
    }

    void IPointerDrag.OnBeginDrag(Pointer pointer)
    {
        _held = true;
        if (IsFocused)
            UnFocus();
        else
            Focus();
    }

    void IPointerDrag.OnDrag(Pointer pointer) => HandToCard(pointer, this);

    void IPointerDrag.OnEndDrag(Pointer pointer)
    {
        _held = false;
        if (pointer.IsDown)
            return; // Another card has the finger now.
        _gachaManager.DragEndCallback();
    }

    /// <summary>Lets the card under the finger go on with the drag.</summary>
    internal static void HandToCard(Pointer pointer, GachaCardBehaviour? holder)
    {
        if (pointer.Under?.GetAbove<GachaCardBehaviour>() is { } card && card != holder)
            pointer.HandDrag(card.Owner);
    }

    private void ShowDetails()
    {
        _gachaManager.OnShowDetailsClick(this);
        UnFocus();
    }

    private void Explain() => PopupManager.Instance.Open<Tooltip>(
        PopupManager.OpenFlags.Additive | PopupManager.OpenFlags.SortOnTop,
        tooltip => tooltip.Init(PopupManager.Instance.PopupCameras[^1], Card.TooltipAnchor, Localization.Instance.GetText(ItemId + ".TooltipText"), 0));
}
