namespace Vexo.Sdk;

/// <summary>The product as it was recorded with a purchase.</summary>
public sealed class PurchaseProduct
{
    public PurchaseProduct()
    {
    }

    public PurchaseProduct(StoreProduct product, string? contentEntityId = null)
    {
        ProductId = product.ProductId;
        Store = product.Store;
        StoreProductId = product.StoreProductId;
        UsdPrice = product.UsdPrice;
        ContentEntityId = contentEntityId;
    }

    public Guid ProductId { get; set; }

    public StoreType Store { get; set; }

    public string? StoreProductId { get; set; }

    public double UsdPrice { get; set; }

    /// <summary>The game's own item that the purchase is for, when it was started from one.</summary>
    public string? ContentEntityId { get; set; }
}
