/*
 * Passes a purchase that the store did not complete on to the wallet. It changes nothing itself:
 * PurchaseFailedSharedCommand chooses the final status from the fault.
 */
namespace Korvane.Sdk.Iap;

using Korvane.Sdk.ModelFramework;
using Vexo.Sdk.Iap;

public sealed class PurchaseFailedCommand : ModelCommand
{
    public Guid PurchaseId;

    public PurchaseFault Fault;

    public string? Message;

    public PurchaseFailedCommand()
    {
    }

    public PurchaseFailedCommand(Guid purchaseId, PurchaseFault fault, string? message)
    {
        PurchaseId = purchaseId;
        Fault = fault;
        Message = message;
    }

    public override void Execute(ModelCommandContext context) =>
        context.SendWalletCommand(new PurchaseFailedSharedCommand(PurchaseId, Fault, Message));
}
