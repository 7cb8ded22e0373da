namespace Ashmere.Model.Content;

/// <summary>The look of a whole section in the designers' data.</summary>
public enum ShopSectionStyle
{
    Configurable = 0,
}
