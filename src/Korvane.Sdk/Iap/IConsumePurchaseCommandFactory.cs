/*
 * Creates the ConsumePurchaseCommand that delivers one purchase of a product.
 */
namespace Korvane.Sdk.Iap;

using Korvane.Sdk.ModelFramework;

public interface IConsumePurchaseCommandFactory
{
    ConsumePurchaseCommand CreatePurchaseCommand(Guid transactionId, Guid productId, IPrimaryModel primary);
}
