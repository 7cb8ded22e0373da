namespace Ashmere.Model;

public sealed class ShopItemModel : IIdentifiable
{
    /// <summary>The id of the shop product.</summary>
    public string Id { get; set; } = null!;

    public int PurchaseTotalCount;
    public int PurchaseTodayCount;

    /// <summary>0 when it was never bought.</summary>
    public long LastBoughtDate;

    /// <summary>0 when a purchase created the record.</summary>
    public long UnlockTime;
}
