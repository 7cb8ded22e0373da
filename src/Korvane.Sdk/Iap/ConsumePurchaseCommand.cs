namespace Korvane.Sdk.Iap;

using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

/// <summary>Delivers a paid purchase to the player. The game says in <see cref="GiveProduct"/> what the player gets.</summary>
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

    protected abstract void GiveProduct(ModelCommandContext context, Purchase purchase);
}
