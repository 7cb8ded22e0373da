/*
 * Records a failed delivery with its reason in the wallet, then reports it to the IAP service.
 */
namespace Vexo.Sdk.Iap;

/// <summary>The purchase was paid, but its product could not be delivered.</summary>
public sealed class PurchaseFaultedSharedCommand : WalletSharedCommand
{
    public Guid PurchaseId;

    public string? Exception;

    public PurchaseFaultedSharedCommand()
    {
    }

    public PurchaseFaultedSharedCommand(Guid purchaseId, string? exception)
    {
        PurchaseId = purchaseId;
        Exception = exception;
    }

    protected override Purchase? Execute(WalletModel wallet, ICommandExecutionContext2 context)
    {
        // A consumed purchase stays consumed, and null means no event. An unknown id passes this
        // check and throws in SetPurchaseFailed.
        if (wallet.GetPurchase(PurchaseId) is { Status: PurchaseStatus.Consumed })
            return null;

        wallet.SetPurchaseFailed(PurchaseId, Exception);
        context.IapService.UpdatePurchaseStatus(PurchaseId, PurchaseStatus.Failed, Exception ?? "");
        return wallet.GetPurchase(PurchaseId);
    }
}
