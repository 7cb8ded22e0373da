namespace Korvane.Sdk.Iap;

using Vexo.Sdk;
using Vexo.Sdk.Iap;

/// <summary>Holds the player's wallet. The backend alone changes it, when it executes the same commands.</summary>
public sealed class ClientWalletService : IWalletService, IClientWalletService
{
    private IWalletModel? _wallet;

    /// <summary>A shared command for the wallet. Online nobody listens, because the backend runs the same command.</summary>
    public event Action<byte[]>? OnSend;

    /// <summary>Never empty, so that the client always asks to load a wallet and never to create one.</summary>
    public Guid WalletId { get; private set; } = new("77a11e70-0000-4000-8000-000000000001");

    public void SetWalletModel(Guid walletId, IWalletModel walletModel)
    {
        if (_wallet != null)
            throw new InvalidOperationException("Wallet model already loaded");

        WalletId = walletId;
        _wallet = walletModel;
    }

    public List<Purchase> GetPendingPurchases() =>
        _wallet?.Purchases.FindAll(purchase => purchase.IsUndelivered)
        ?? throw new InvalidOperationException("SetWalletModel must be called first");

    public void Create(byte[] data)
    {
    }

    public void Send(byte[] payload) => OnSend?.Invoke(payload);
}
