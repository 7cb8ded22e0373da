namespace Ashmere.UX;

/// <summary>A tab of the shop: the usual one, or that of an event.</summary>
public sealed class ShopTabItem(string tabId, long eventHookEndDate, long eventShopEndDate)
{
    /// <summary>It still has to scroll to its first section when it next shows.</summary>
    public bool ScrollOnOpen { get; set; }

    /// <summary>Whether nothing of it is on offer any more.</summary>
    public bool CanBeRemoved { get; set; }

    public string TabId { get; } = tabId;
    public bool IsActive { get; set; }

    /// <summary>Until then tokens are earned; 0 for the usual tab.</summary>
    public long EventHookEndDate { get; } = eventHookEndDate;

    /// <summary>Until then they can be spent; 0 for the usual tab.</summary>
    public long EventShopEndDate { get; } = eventShopEndDate;

    public List<ShopSectionViewModel> Sections { get; private set; } = [];

    public void SortSections() => Sections = [.. Sections.OrderBy(section => section.ProductSectionData.Order)];

    /// <summary>Without headers and the like.</summary>
    public int GetProductAmount() => Sections.SelectMany(section => section.Rows).SelectMany(row => row.Products)
        .Count(product => product.Definition.Style is ShopSectionButtonStyle.Basic or ShopSectionButtonStyle.Featured);
}
