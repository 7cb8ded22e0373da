namespace Ashmere.Content.Assets;

using Korvane.Sdk.Cache;

public static class ContentCaches
{
    /// <summary>What the game asks for before it knows anything else, with room for a few versions of each.</summary>
    public static ContentCacheConfiguration Create() => new()
    {
        ContentTypes =
        [
            .. new[]
            {
                "FeatureAccessibilityConfig[]", "MapDatasetManifest[]", "MissionPointBlacklist[]", "ShopSection", "BinaryLocalizationData",
                "BinaryMultipartGameDataMain", "BinaryMultipartGameDataShop", "BinaryMultipartGameDataQuests", "BinaryMultipartGameDataTutorial",
            }.Select(type => new ContentTypeConfiguration { ContentType = type, MaxCacheItems = 4 }),
            new ContentTypeConfiguration { ContentType = "AssetBundleManifest", MaxCacheItems = 4 },
            // Pictures are small, and there are many of them.
            .. new[] { "DownloadableIcons", "MissionSubtypeIcons", "PromoImages" }.Select(type => new ContentTypeConfiguration { ContentType = type, MaxCacheItems = 200 }),
        ],
    };
}
