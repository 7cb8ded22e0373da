namespace Ashmere.UX;

/// <summary>One section of the shop.</summary>
public class ShopSectionViewModel
{
    /// <summary>The section belongs to an event that runs now.</summary>
    public bool IsEventSection { get; set; }

    public string EventId { get; set; } = "";
}
