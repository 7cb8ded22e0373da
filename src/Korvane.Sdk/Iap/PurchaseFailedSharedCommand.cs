/*
 * Closes a purchase as Canceled or Failed, depending on the fault, unless it was already consumed.
 * GetPurchaseStatus throws when the id is unknown.
 */
namespace Vexo.Sdk.Iap;

using Korvane.Sdk.Iap;

/// <summary>The store did not complete the purchase, so its record goes.</summary>
public sealed class PurchaseFailedSharedCommand : WalletSharedCommand
{
    public Guid PurchaseId;

    public PurchaseFault FailureStatus;

    public string? Message;

    public PurchaseFailedSharedCommand()
    {
    }

    public PurchaseFailedSharedCommand(Guid purchaseId, PurchaseFault failureStatus, string? message)
    {
        PurchaseId = purchaseId;
        FailureStatus = failureStatus;
        Message = message;
    }

    protected override Purchase? Execute(WalletModel wallet, ICommandExecutionContext2 context)
    {
        if (wallet.GetPurchaseStatus(PurchaseId) == PurchaseStatus.Consumed)
        {
            context.LoggingService.Error(() => "Setting a consumed purchase to failed, ignored");
            return null;
        }

        // Fetched before the status is set, because SetPurchaseStatus also cleans up: it removes
        // canceled records, and failed ones without a receipt. A lookup afterwards could give
        // null, and no analytics event would be sent.
        var purchase = wallet.GetPurchase(PurchaseId);
        wallet.SetPurchaseStatus(
            PurchaseId, FailureStatus == PurchaseFault.Canceled ? PurchaseStatus.Canceled : PurchaseStatus.Failed);
        return purchase;
    }
}
