namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Forgets purchases that failed or expired.</summary>
public sealed class ClearPendingPurchaseCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public List<Guid> TransactionIds = null!;

    public ClearPendingPurchaseCommand() { }

    public ClearPendingPurchaseCommand(PlayerModel player, List<Guid> transactionIds)
    {
        Player = new ModelRef<PlayerModel>(player);
        TransactionIds = transactionIds;
    }

    public override void Execute(ModelCommandContext context)
    {
        var log = context.VexoContext.LoggingService;
        var pending = Player.Ref.PendingIAPList;
        foreach (var id in TransactionIds)
        {
            if (pending.Find(item => item.TransactionId == id) is { } item)
            {
                log.Info(() => $"Removing pending IAP with TransactionId: {id}");
                pending.Remove(item);
            }
            else
            {
                log.Error(() => $"Removing pending IAP failed due to Item with transactionId {id} not found.");
            }
        }
    }
}
