namespace Ashmere.UX.Popup;

public sealed class BackpackViewModel : ViewModelBase
{
    private readonly MviController _controller;
    private readonly Action<ItemModel>? _itemUsed;

    public BackpackViewModel(PlayerController playerController, CommandPipeline pipeline, MviController controller, Action<ItemModel>? onItemUsed)
    {
        (_controller, _itemUsed) = (controller, onItemUsed);
        var ged = Ged.Instance;
        var player = playerController.Player;
        var levelCap = ged.GetConfig<int>("PlayerLevelCap");
        var running = ged.Where<EventCalendar>(fair => fair.StartTime < pipeline.Time && pipeline.Time < ConsumableViewModel.GetEnd(fair));
        var owned = playerController.FilterItemsWith(ged, ItemCategory.Consumable);
        owned.AddRange(running.Select(fair => playerController.FilterItemsWith(ged, ItemCategory.Currency).Find(item => item.Id == fair.RewardItem)).OfType<ItemModel>());
        var others = ged.Where<Item>(row => row.Category == ItemCategory.Consumable && (row.UnlockLevel <= player.Level || row.UnlockLevel < levelCap))
            .Select(row => new ItemModel { Id = row.Id });
        Items =
        [
            .. owned.Concat(others).DistinctBy(item => item.Id)
                .Select(item => (Item: item, Row: ged.Get<Item>(item.Id)))
                .Where(entry => entry.Row.Type is not (ItemType.TutorialSafehouse or ItemType.TutorialTalent))
                .OrderBy(entry => entry.Row.UnlockLevel)
                .Select(entry => new ConsumableViewModel(
                    player, pipeline, entry.Item, running.Find(fair => fair.RewardItem == entry.Item.Id), entry.Item.Amount > 0 || entry.Row.UnlockLevel <= player.Level)),
        ];
        SelectedItem = Items.FirstOrDefault();
    }

    public List<ConsumableViewModel> Items { get; }

    public ConsumableViewModel? SelectedItem { get; private set; }

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            case "Select":
                SelectedItem = (ConsumableViewModel)item!;
                _controller.Bind(this);
                break;
            case "Use":
                _itemUsed?.Invoke(SelectedItem!.Item);
                break;
            default:
                throw new NotImplementedException($"Action {action} not implemented.");
        }
    }
}
