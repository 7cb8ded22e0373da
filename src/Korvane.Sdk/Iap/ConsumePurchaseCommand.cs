namespace Korvane.Sdk.Iap;

using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;
using Vexo.Sdk.Iap;

/// <summary>
/// Delivers a paid purchase to the player. The game says in <see cref="GiveProduct"/> what the player gets. When that
/// fails the wallet hears why, and the command itself ends well.
/// </summary>
public abstract class ConsumePurchaseCommand : ModelCommand
{
    public Guid TransactionId;

    public Guid ProductId;

    protected ConsumePurchaseCommand()
    {
    }

    protected ConsumePurchaseCommand(Guid transactionId, Guid productId)
    {
        TransactionId = transactionId;
        ProductId = productId;
    }

    public sealed override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.Analytics.RecordField(PurchaseAnalytics.TransactionIdKey, TransactionId);
        try
        {
            context.ValidatePurchase(TransactionId, ProductId);
            var purchase = context.VexoContext.WalletService.GetPendingPurchases()
                .First(pending => pending.TransactionId == TransactionId);
            GiveProduct(context, purchase);
            context.SendWalletCommand(new PurchaseConsumedSharedCommand(TransactionId, ProductId));
        }
        catch (Exception e)
        {
            context.VexoContext.LoggingService.Error(() => $"Consume Purchase failed: {e.Message}");
            context.SendWalletCommand(new PurchaseFaultedSharedCommand(TransactionId, $"{e.Message} {e.StackTrace}"));
        }
    }

    protected abstract void GiveProduct(ModelCommandContext context, Purchase purchase);
}
