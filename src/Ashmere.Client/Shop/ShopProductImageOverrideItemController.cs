namespace Ashmere.UX;

using Ashmere.States;
using Korvane.Sdk.Logging;

/// <summary>Gives products the pictures that were published for them.</summary>
public sealed class ShopProductImageOverrideItemController
{
    public const string ProductImageName = "ProductImage";
    public const string ProductConfirmationImageName = "ProductConfirmationImage";
    public const string ProductBackgroundImageName = "ProductBackgroundImage";
    public const string ConfirmationBackgroundImageName = "ConfirmationBackgroundImage";

    private const string ShopContentTypePath = "ShopProductImageOverrideItem";

    private static readonly ILog s_log = LogManager.GetLogger<ShopProductImageOverrideItemController>();

    private readonly CommandPipeline _pipeline;

    public ShopProductImageOverrideItemController(CommandPipeline pipeline)
    {
        _pipeline = pipeline;
        if (!BuildConfiguration.Active.OfflineMode)
            pipeline.LoadContent<ShopProductImageOverrideItem[]?>(ShopContentTypePath, OnImagesLoaded);
    }

    public void OnImagesLoaded(ShopProductImageOverrideItem[]? items)
    {
        foreach (var item in items ?? [])
        {
            s_log.Debug(() => $"Loading ShopProductImageOverrideItem for shop product name: {item.ShopProductName}");
            if (string.IsNullOrEmpty(item.ShopProductName))
            {
                s_log.Error(() => "ShopProductImageOverrideItem ShopProductName is null");
                continue;
            }

            Register(item, ProductImageName, item.ProductImage);
            Register(item, ProductConfirmationImageName, item.ProductConfirmationImage);
            Register(item, ProductBackgroundImageName, item.ProductBackgroundImage);
            Register(item, ConfirmationBackgroundImageName, item.ConfirmationBackgroundImage);
        }
    }

    private void Register(ShopProductImageOverrideItem item, string name, string? address)
    {
        if (_pipeline.ResolveCdnUrl(address) is { Length: > 0 } url)
            SpriteDefinitions.Instance.AddDownloadableSprite($"{item.ShopProductName}_{name}", url);
    }
}
