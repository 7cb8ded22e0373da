namespace Vexo.Sdk;

/// <summary>A product as one store sells it.</summary>
public sealed class StoreProduct
{
    /// <summary>The same in every store.</summary>
    public Guid ProductId { get; set; }

    public StoreType Store { get; set; }

    public string? StoreProductId { get; set; }

    public double UsdPrice { get; set; }
}

public enum StoreType
{
    TestStore = 0,
    AppleAppStore = 1,
    GooglePlayStore = 2,
}
