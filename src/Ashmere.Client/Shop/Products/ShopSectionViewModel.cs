namespace Ashmere.UX;

using Korvane.Sdk.UX.Globalization;

/// <summary>One section of the shop.</summary>
public sealed class ShopSectionViewModel(ShopProductSection section, CommandPipeline pipeline)
{
    /// <summary>Whether nothing of it is on offer any more.</summary>
    public bool CanBeRemoved { get; set; }

    public ShopProductSection ProductSectionData { get; set; } = section;
    public List<ShopProductRowViewModel> Rows { get; } = [];

    public string Id => ProductSectionData.Id;

    /// <summary>The section belongs to an event that runs now.</summary>
    public bool IsEventSection => ProductSectionData.IsActiveEventSection;

    public string EventId => ProductSectionData.EventId ?? "";
    public long EventHookEndDate => ProductSectionData.EventHookEndDate;
    public long EventShopEndDate => ProductSectionData.EventShopEndDate;
    public bool ShowTitle => Rows.Exists(row => row.Products.Count > 0);

    public SceneObject SectionTemplate =>
        ShopAssetHolder.Instance.SectionTemplates.First(entry => entry.ShopSectionStyle == ShopSectionStyle.Configurable).Template;

    public string Title => Localization.Instance.GetText($"Shop.{Id}.Title");

    public bool ShowSectionTimer => ProductSectionData.TimerVisibilityLimit * 1000 >= ProductSectionData.ValidTo - pipeline.Time;

    public string RemainingTimeText
    {
        get
        {
            var left = ProductSectionData.ValidTo - pipeline.Time;
            return left >= 1000
                ? Localization.Instance.GetText("Shop.OfferEndsIn", DateTimeHelpers.PrettyDateTime(TimeSpan.FromMilliseconds(left), 0))
                : Localization.Instance.GetText("Shop.ItemExpired");
        }
    }
}
