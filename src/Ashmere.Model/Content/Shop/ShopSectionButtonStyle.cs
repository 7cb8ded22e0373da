namespace Ashmere.Model.Content;

/// <summary>The look of a product's button in its section.</summary>
public enum ShopSectionButtonStyle
{
    /// <summary>An ordinary product; up to three share a row.</summary>
    Basic = 0,
    /// <summary>A product that takes a row of its own.</summary>
    Featured = 1,
    /// <summary>A tile for which no purchase data is loaded.</summary>
    Info = 2,
    /// <summary>A tile for which no purchase data is loaded.</summary>
    Loading = 3,
    /// <summary>The header of an event section.</summary>
    Header = 4,
    Free = 5,
}
