namespace Korvane.Sdk.Iap;

using Vexo.Sdk.Iap;

public interface IClientWalletService
{
    /// <summary>Takes the wallet that the backend sent. It comes once in a session.</summary>
    void SetWalletModel(Guid walletId, IWalletModel walletModel);
}
