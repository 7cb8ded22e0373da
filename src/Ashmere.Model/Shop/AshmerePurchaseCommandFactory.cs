namespace Ashmere.Model;

using Korvane.Sdk.Iap;
using Korvane.Sdk.ModelFramework;

public sealed class AshmerePurchaseCommandFactory : IConsumePurchaseCommandFactory
{
    public ConsumePurchaseCommand CreatePurchaseCommand(Guid transactionId, Guid productId, IPrimaryModel primary) =>
        new ConsumeAshmerePurchaseCommand(transactionId, productId, (PlayerModel)primary);
}
