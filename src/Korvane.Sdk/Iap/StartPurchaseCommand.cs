/*
 * Sends a new purchase to the wallet, where StartPurchaseSharedCommand adds the record; nothing is
 * changed here.
 */
namespace Korvane.Sdk.Iap;

using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;
using Vexo.Sdk.Iap;

public sealed class StartPurchaseCommand : ModelCommand
{
    public Purchase Purchase = null!;

    public StartPurchaseCommand()
    {
    }

    public StartPurchaseCommand(Purchase purchase) => Purchase = purchase;

    public override void Execute(ModelCommandContext context) =>
        context.SendWalletCommand(new StartPurchaseSharedCommand(Purchase));
}
