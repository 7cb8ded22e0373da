namespace Ashmere.Content.Screens;

using Korvane.Sdk.UX.Popup;

/// <summary>Rings a card for as long as a wide window shows its details beside it.</summary>
internal sealed class DetailsRing : SceneComponent
{
    public SceneObject Ring { get; set; } = null!;
    public string CardId { get; set; } = "";

    protected override void OnFrame() => Ring.Active = World.Use<WindowRoom>().IsWide && PopupManager.Instance.GetFromCache<ItemDetailsPopup>()?.ShownId == CardId;
}
