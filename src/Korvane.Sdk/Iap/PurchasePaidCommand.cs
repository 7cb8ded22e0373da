namespace Korvane.Sdk.Iap;

using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;
using Vexo.Sdk.Iap;

/// <summary>Hands the store's completion of a purchase to the wallet.</summary>
public sealed class PurchasePaidCommand : ModelCommand
{
    public Guid TransactionId;

    /// <summary>Whether the transaction id is that of a purchase which the running session started.</summary>
    public bool IsFromThisSession;

    public PurchaseProduct Product = null!;

    public PurchaseReceipt Receipt = null!;

    public PurchasePaidCommand()
    {
    }

    public PurchasePaidCommand(
        Guid transactionId, bool isFromThisSession, PurchaseProduct product, PurchaseReceipt receipt)
    {
        TransactionId = transactionId;
        IsFromThisSession = isFromThisSession;
        Product = product;
        Receipt = receipt;
    }

    public override void Execute(ModelCommandContext context) =>
        context.SendWalletCommand(new PurchasePaidSharedCommand(TransactionId, IsFromThisSession, Product, Receipt));
}
