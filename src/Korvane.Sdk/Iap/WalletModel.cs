namespace Vexo.Sdk.Iap;

/// <summary>The backend's record of one player's purchases.</summary>
public sealed class WalletModel : SharedModel, IWalletModel
{
    public List<Purchase> Purchases { get; set; } = [];

    public override bool Authorize(Guid playerId) => true;

    public Purchase? GetPurchase(Guid id) => Purchases.Find(purchase => purchase.TransactionId == id);
}
