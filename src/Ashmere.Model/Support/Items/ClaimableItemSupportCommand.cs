namespace Ashmere.Model.SupportCommands;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Lets the player claim an item. A negative amount takes items, or days of a subscription, away at once.</summary>
public sealed class ClaimableItemSupportCommand : PlayerSupportCommand
{
    public string ItemId = null!;
    public int Amount;
    public string CustomMessage = "";

    public override void Execute(ModelCommandContext context)
    {
        try
        {
            if (context.GetGed().Find<Item>(ItemId) is not { } item)
                SupportItems.LogClaimError(context, ItemId, Amount, ". Item not existing.");
            else if (Amount >= 0)
                Player.Ref.GiveItemSupportMessages.Add(new GiveItemSupportMessageModel(Id, ItemId, Amount, CustomMessage));
            else if (item.Type == ItemType.Subscription)
                Player.Ref.ProductSubscriptions.Find(subscription => subscription.Id == ItemId)
                    ?.ReduceProductSubscriptionTime(context.Time, (int)Math.Min(int.MaxValue, -(long)Amount));
            else
                SupportItems.Take(Player.Ref, ItemId, Amount);
        }
        catch (Exception e)
        {
            SupportItems.LogClaimError(context, ItemId, Amount, $" ex={e}");
        }
    }
}
