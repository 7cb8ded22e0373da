namespace Ashmere.Client.Services;

using Ashmere.Model.Map;
using Ashmere.States;
using Korvane.Sdk.Logging;

/// <summary>Pictures that the web publishes under the names of the game's own, to be shown in their place.</summary>
public static class DownloadableImageHelper
{
    public const string DownloadableImageContentTypePath = "DownloadableImage";

    private static readonly ILog s_log = LogManager.GetLogger(nameof(DownloadableImageHelper));

    /// <summary>A game without a backend has none, and tells nothing.</summary>
    public static void LoadIcons(CommandPipeline pipeline, Action? onDownloadableImageLoad)
    {
        if (!BuildConfiguration.Active.OfflineMode)
            pipeline.LoadContent<DownloadableImage[]?>(DownloadableImageContentTypePath, images => OnImagesLoaded(images, pipeline, onDownloadableImageLoad));
    }

    private static void OnImagesLoaded(DownloadableImage[]? images, CommandPipeline pipeline, Action? onDownloadableImageLoad)
    {
        if (images == null)
            return;
        foreach (var image in images)
        {
            if (string.IsNullOrEmpty(image.ImageName) || (string.IsNullOrEmpty(image.ImageUrl) && string.IsNullOrEmpty(image.SmallImageUrl)))
            {
                s_log.Error(() => $"Downloadable icon {image.Id} has empty url's");
                continue;
            }

            Add(image.ImageUrl, IconType.Icon);
            Add(image.SmallImageUrl, IconType.SmallIcon);

            void Add(string? url, IconType type) => SpriteDefinitions.Instance.AddDownloadableSprite(
                image.ImageName, pipeline.ResolveCdnUrl(url) ?? "", type, image.Category ?? "", image.PlaceholderIcon ?? "", image.LoadOnStartup);
        }

        SpriteDefinitions.Instance.LinkDownloadableContent();
        SpriteDefinitions.Instance.LoadOnStartup();
        onDownloadableImageLoad?.Invoke();
    }
}
