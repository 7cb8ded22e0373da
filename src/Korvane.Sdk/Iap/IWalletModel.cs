namespace Vexo.Sdk.Iap;

public interface IWalletModel
{
    List<Purchase> Purchases { get; }

    /// <summary>The purchase with that transaction id, or null.</summary>
    Purchase? GetPurchase(Guid id);
}
