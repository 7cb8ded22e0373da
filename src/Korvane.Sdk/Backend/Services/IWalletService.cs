namespace Vexo.Sdk;

public interface IWalletService
{
    /// <summary>The empty id while the player has no wallet.</summary>
    Guid WalletId { get; }

    void Create(byte[] data);

    /// <summary>Sends a shared command to the player's wallet.</summary>
    void Send(byte[] payload);

    /// <summary>The purchases that are paid and wait to be delivered, in the wallet's order.</summary>
    List<Purchase> GetPendingPurchases();
}
