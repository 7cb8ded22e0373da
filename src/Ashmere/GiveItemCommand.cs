namespace Ashmere;

using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Makes sure of how much of an item the player has, which else depends on what chests held. It never travels.</summary>
internal sealed class GiveItemCommand : ModelCommand
{
    internal PlayerModel? Player { get; init; }

    internal string ItemId { get; init; } = "";

    internal int Amount { get; init; }

    internal int Level { get; init; }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player!;
        if (player.GetItem(ItemId) == null)
            player.AddItem(
                context.ModelService, new ItemModel { Id = ItemId, Level = Level }, context.GetGed(), context.AnalyticsManager, context.Time,
                ItemAdditionFlags.AllowOverflow, null, 0);
        var item = player.GetItem(ItemId)!;
        (item.Amount, item.Level) = (Amount, Level);
    }
}
