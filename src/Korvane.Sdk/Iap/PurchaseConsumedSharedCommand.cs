/*
 * Marks a delivered purchase as Consumed, first in the wallet and then with the IAP service.
 */
namespace Vexo.Sdk.Iap;

/// <summary>The product was delivered.</summary>
public sealed class PurchaseConsumedSharedCommand : WalletSharedCommand
{
    public Guid PurchaseId;

    public Guid ProductId;

    public PurchaseConsumedSharedCommand()
    {
    }

    public PurchaseConsumedSharedCommand(Guid purchaseId, Guid productId)
    {
        PurchaseId = purchaseId;
        ProductId = productId;
    }

    protected override Purchase? Execute(WalletModel wallet, ICommandExecutionContext2 context)
    {
        // Throws for an unknown id, so the service is not told. Cleanup keeps consumed records, so
        // the lookup below still finds this one.
        wallet.SetPurchaseStatus(PurchaseId, PurchaseStatus.Consumed);
        context.IapService.UpdatePurchaseStatus(PurchaseId, PurchaseStatus.Consumed, "- No message provided -");
        return wallet.GetPurchase(PurchaseId);
    }
}
