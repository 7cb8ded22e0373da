using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.StoryEngine;
using Korvane.Engine;
using Korvane.Sdk.Audio;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Mvi;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX.Popup;

/// <summary>Shows one card in full, lets the player raise it and leaf through the others.</summary>
public sealed class ItemDetailsPopup : PopupBase
{
    private PlayerModel _player = null!;
    private CommandPipeline _pipeline = null!;
    private ItemModel _item = null!;
    private List<ItemModel> _viewableItems = [];
    private ItemDetailsViewModel? _viewModel;
    private bool _chooseItemForEquip, _isPlayerInventory;
    private Action? _onCloseClick;

    public MviController Controller { get; set; } = null!;
    public ShelfBehaviour Shelf { get; set; } = null!;
    public UiButton UpgradeButton { get; set; } = null!;

    public void BindItem(
        ItemModel item, PlayerModel player, CommandPipeline pipeline, List<ItemModel> containingList, bool chooseItemForEquip, bool showARButton, bool isPlayerInventory,
        Action? onCloseClick)
    {
        (_item, _player, _pipeline, _viewableItems) = (item, player, pipeline, containingList);
        (_chooseItemForEquip, _isPlayerInventory, _onCloseClick) = (chooseItemForEquip, isPlayerInventory, onCloseClick);
        Refresh();
    }

    public bool CanUpgrade()
    {
        UpgradeItemHelpers.CanUpgrade(Ged.Instance, _player, _item.Id, _item.Amount, _item.Level, out bool enoughCards, out bool canUpgrade);
        return enoughCards && canUpgrade;
    }

    public bool HasEnoughCardsForUpdate()
    {
        UpgradeItemHelpers.CanUpgrade(Ged.Instance, _player, _item.Id, _item.Amount, _item.Level, out bool enoughCards, out _);
        return enoughCards;
    }

    public Camera? GetTooltipCamera() => GetCanvasCameraWithHint(0);

    public override Dictionary<string, string> GetPopupInfo()
    {
        Dictionary<string, string> info = base.GetPopupInfo();
        info["item_id"] = _item?.Id ?? "";
        return info;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        Shelf.AllowDismiss = !StoryManager.Instance.IsRigged(RiggedFeature.PreventItemDetailsExit);
        Shelf.CloseListener = () => PopupManager.Instance.Close(this);
        StoryManager.Instance.Event(GameEvent.EnterItemInspector, null);
    }

    public override void OnClose()
    {
        base.OnClose();
        StoryManager.Instance.Event(GameEvent.ItemInspectorClosed, null);
    }

    public override void OnFocus() => _viewModel?.Item.UpdateState(null, inInventory: true, allowOpenDetails: true);

    public void OnUpgradeClick()
    {
        if (!HasEnoughCardsForUpdate())
            return;
        if (!CanUpgrade())
        {
            ShopUtil.OpenOutOfCurrencyPopup(CurrencyHelpers.SoftCurrency, withGoShop: true);
            return;
        }

        _pipeline.ExecuteCommand(new UpgradeItemCommand(_player, _item.Id));
        StoryManager.Instance.Event(GameEvent.UpgradeWeapon, null);
        AudioEventManager.Instance.PlayEvent("UI/UpgradeItem");
        Refresh();
    }

    public void OnCloseClick()
    {
        if (_chooseItemForEquip && Ged.Instance.Get<Item>(_item.Id).Type == ItemType.Hero)
            PlayerModelClientHelpers.ChooseCompanion(_player, _pipeline, _item.Id);
        else if (_chooseItemForEquip && Ged.Instance.Get<Item>(_item.Id).Type == ItemType.Weapon)
            PlayerModelClientHelpers.ChooseWeapon(_player, _pipeline, _item.Id);
        Shelf.AllowDismiss = !StoryManager.Instance.IsRigged(RiggedFeature.PreventItemDetailsExit);
        Shelf.HideDownwards();
        Action? onClose = _onCloseClick;
        _onCloseClick = null;
        onClose?.Invoke();
        StoryManager.Instance.Event(GameEvent.ExitItemInspector, null);
    }

    public void OnPreviousClicked() => Leaf(-1);

    public void OnNextClicked() => Leaf(1);

    /// <summary>The first card follows the last.</summary>
    private void Leaf(int step)
    {
        if (_viewableItems.Count == 0)
            return;
        int place = _viewableItems.IndexOf(_item) + step;
        _item = _viewableItems[place < 0 ? _viewableItems.Count - 1 : place % _viewableItems.Count];
        PopupManager.Instance.Close<Tooltip>();
        Refresh();
    }

    private void Refresh()
    {
        _viewModel = new ItemDetailsViewModel(_pipeline, _player, _item, _isPlayerInventory, HasEnoughCardsForUpdate(), this);
        Controller.Bind(_viewModel).WithUpdatesAfterCommands(_pipeline);
        UpgradeButton.Interactable = HasEnoughCardsForUpdate();
    }
}
