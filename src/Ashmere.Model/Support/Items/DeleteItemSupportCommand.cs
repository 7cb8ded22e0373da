namespace Ashmere.Model.SupportCommands;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Takes a card, a whole stack or the rest of a subscription away.</summary>
public sealed class DeleteItemSupportCommand : PlayerSupportCommand
{
    public string ItemId = null!;

    public override void Execute(ModelCommandContext context)
    {
        var (player, ged) = (Player.Ref, context.GetGed());
        if (ged.Find<Item>(ItemId) is not { } item)
            return;
        if (item.Type == ItemType.Subscription)
            player.ProductSubscriptions.Find(subscription => subscription.Id == ItemId)
                ?.ClearProductSubscriptionTime(context.Time);
        else if (player.GetItem(ItemId) is not { } stack)
            return;
        else if (item.Type is ItemType.Weapon or ItemType.Hero or ItemType.Perk)
        {
            player.RemoveItem(ged, ItemId);
            player.PurgeTournamentLoadouts(ItemId);
        }
        else
            player.ConsumeItem(stack);
    }
}
