namespace Vexo.Sdk;

/// <summary>The backend's purchase service, which hears how each purchase ended.</summary>
public interface IIapService
{
    void UpdatePurchaseStatus(Guid transactionId, PurchaseStatus status);

    void UpdatePurchaseStatus(Guid transactionId, PurchaseStatus status, string message);
}
