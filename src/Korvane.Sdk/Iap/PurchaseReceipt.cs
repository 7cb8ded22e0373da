namespace Vexo.Sdk;

/// <summary>The store's completion of a purchase.</summary>
public sealed class PurchaseReceipt
{
    public string? StoreTransactionId { get; set; }

    /// <summary>What the player paid, in <see cref="ClientCurrency"/>.</summary>
    public double ClientPrice { get; set; }

    public string? ClientCurrency { get; set; }

    /// <summary>What the store has signed. The backend asks the store whether it is true before it believes in the payment.</summary>
    public string? Proof { get; set; }
}
