namespace Korvane.Sdk.Iap;

using Vexo.Sdk;

/// <summary>The backend keeps the purchases' status when it executes the same commands.</summary>
public sealed class ClientIapService : IIapService
{
    public void UpdatePurchaseStatus(Guid transactionId, PurchaseStatus status)
    {
    }

    public void UpdatePurchaseStatus(Guid transactionId, PurchaseStatus status, string message)
    {
    }
}
