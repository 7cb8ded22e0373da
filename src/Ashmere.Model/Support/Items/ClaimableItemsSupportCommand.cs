namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Lets the player claim items. A negative amount takes items away at once.</summary>
public sealed class ClaimableItemsSupportCommand : PlayerSupportCommand
{
    /// <summary>Amounts by item id.</summary>
    public OrderedDictionary<string, int> Items = [];

    public override void Execute(ModelCommandContext context)
    {
        foreach (var (id, amount) in Items)
            try
            {
                if (amount < 0)
                    SupportItems.Take(Player.Ref, id, amount);
                else
                    Player.Ref.GiveItemSupportMessages.Add(new GiveItemSupportMessageModel(Id, id, amount, ""));
            }
            catch (Exception e)
            {
                SupportItems.LogClaimError(context, id, amount, $" ex={e}");
            }
    }
}
