/*
 * Adds a started purchase to the wallet and returns it for the analytics event.
 */
namespace Vexo.Sdk.Iap;

public sealed class StartPurchaseSharedCommand : WalletSharedCommand
{
    public Purchase Purchase = null!;

    public StartPurchaseSharedCommand()
    {
    }

    public StartPurchaseSharedCommand(Purchase purchase) => Purchase = purchase;

    protected override Purchase? Execute(WalletModel wallet, ICommandExecutionContext2 context)
    {
        // Throws on a duplicate transaction id or an existing receipt.
        wallet.AddPurchase(Purchase);
        return Purchase;
    }
}
