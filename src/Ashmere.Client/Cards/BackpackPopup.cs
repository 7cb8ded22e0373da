namespace Ashmere.UX.Popup;

using Ashmere.Map;

/// <summary>All that the player carries to use it up, and what he may find later.</summary>
public sealed class BackpackPopup : PopupBase
{
    private MapController? _mapController;

    public MviController Controller { get; set; } = null!;

    public ScrollView ScrollRect { get; set; } = null!;

    public void Initialize(PlayerController playerController, MapController? mapController, CommandPipeline pipeline)
    {
        _mapController = mapController;
        Controller.Bind(new BackpackViewModel(playerController, pipeline, Controller, OnItemUsed));
        ScrollRect.VerticalPosition = 1;
    }

    public override void OnClose()
    {
        base.OnClose();
        PopupManager.Instance.GetFromCache<MapHUD>()?.ContextMenu.Minimize();
    }

    public void OnClickClose() => PopupManager.Instance.Close(this);

    /// <summary>Plans lead to the map. Whoever thinks again finds his backpack open.</summary>
    private void OnItemUsed(ItemModel item)
    {
        if (Ged.Instance.Get<Item>(item.Id).Type != ItemType.Blueprint)
            return;
        _mapController?.ChooseBuildableForBuilding(item, () => PopupManager.Instance.Open<BackpackPopup>(PopupManager.OpenFlags.SortOnTop, null));
        PopupManager.Instance.Close(this);
    }
}
