namespace Ashmere.UX.Popup;

/// <summary>A tray of navigation in which only the way to the collection is open.</summary>
public sealed class ButtonTray : PopupBase
{
    public UiButton Inventory { get; set; } = null!;
    public UiButton Events { get; set; } = null!;
    public UiButton Map { get; set; } = null!;
    public UiButton Collection { get; set; } = null!;
    public UiButton Shop { get; set; } = null!;

    public override void OnOpen()
    {
        base.OnOpen();
        Collection.Clicked.Clear();
        Inventory.Interactable = Events.Interactable = Map.Interactable = Shop.Interactable = false;
    }
}
