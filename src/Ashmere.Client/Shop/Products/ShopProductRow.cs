namespace Ashmere.UX;

/// <summary>Products side by side.</summary>
public sealed class ShopProductRow
{
    public List<ShopProductDataItem> ProductList { get; } = [];

    public int UniqueCollectibleCardsInRowAmount => ProductList.Sum(item => item.CollectibleCardAmount);
    public int UniqueLevelUpOffersInRowAmount => ProductList.Count(item => item.ShopProduct.IsLevelUpOffer);
    public int UniqueDiscountsInRowAmount => ProductList.Count(item => ShopHelpers.HasDiscount(item.ShopProduct));
}
