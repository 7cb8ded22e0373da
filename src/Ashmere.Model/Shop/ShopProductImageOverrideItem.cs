namespace Ashmere.Model;

/// <summary>Pictures that replace those of all shop products with one name.</summary>
public sealed class ShopProductImageOverrideItem
{
    public string ShopProductName = null!;
    public string? ProductImage;
    public string? ProductConfirmationImage;
    public string? MapImage;
    public string? ProductBackgroundImage;
    public string? ConfirmationBackgroundImage;
}
