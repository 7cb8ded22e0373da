/*
 * Requests the list of published pictures and registers their normal and small versions in
 * SpriteDefinitions. LoadIcons sends the request; OnImagesLoaded takes the answer, turns each
 * record's text fields into PictureSettings and adds up to two downloads per record. Once the
 * whole list is registered, it links the pictures to the game's own entries, starts those marked
 * for startup and then runs the caller's callback.
 */
namespace Ashmere.Client.Services;

using System.Globalization;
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

    public static PictureSettings GetSettings(DownloadableImage image) => new()
    {
        Format = GetTextureFormat(image),
        WrapU = GetTextureWrapModeU(image),
        WrapV = GetTextureWrapModeV(image),
        PixelsPerUnit = GetPixelsPerUnit(image),
    };

    /// <summary>
    /// Names must match exactly, case included: "rgb24", like null or any unknown name, gives
    /// RGBA32.
    /// </summary>
    public static TextureFormat GetTextureFormat(DownloadableImage image) => image.TextureFormat switch
    {
        "RGB24" => TextureFormat.RGB24,
        "ARGB32" => TextureFormat.ARGB32,
        "RGB565" => TextureFormat.RGB565,
        "Alpha8" => TextureFormat.Alpha8,
        _ => TextureFormat.RGBA32,
    };

    public static PictureWrap GetTextureWrapModeU(DownloadableImage image) => GetTextureWrapMode(image.WrapModeU);

    public static PictureWrap GetTextureWrapModeV(DownloadableImage image) => GetTextureWrapMode(image.WrapModeV);

    public static PictureWrap GetTextureWrapMode(string? name) => name switch
    {
        "Clamp" => PictureWrap.Clamp,
        "Mirror" => PictureWrap.Mirror,
        "MirrorOnce" => PictureWrap.MirrorOnce,
        _ => PictureWrap.Repeat,
    };

    public static int GetPixelsPerUnit(DownloadableImage image)
    {
        const int usual = 100;
        if (string.IsNullOrEmpty(image.PixelsPerUnit))
            return usual;
        try
        {
            // "50" gives 50. "1.5" fails to parse, "3000000000" overflows and "0" is refused by
            // the range check; each is logged and gives the usual 100, so one bad record does not
            // stop the others.
            var pixels = int.Parse(image.PixelsPerUnit, CultureInfo.InvariantCulture);
            ArgumentOutOfRangeException.ThrowIfNegativeOrZero(pixels, nameof(image.PixelsPerUnit));
            return pixels;
        }
        catch (Exception mistake) when (mistake is FormatException or OverflowException or ArgumentOutOfRangeException)
        {
            s_log.Warn(() => $"Illegal value in icon: {image.ImageName} -> {image.PixelsPerUnit} message: {mistake.Message}");
            return usual;
        }
    }

    private static void OnImagesLoaded(DownloadableImage[]? images, CommandPipeline pipeline, Action? onDownloadableImageLoad)
    {
        // A null list ends here without running the callback, while an empty list goes on and does
        // run it.
        if (images == null)
            return;
        foreach (var image in images)
        {
            if (string.IsNullOrEmpty(image.ImageName) || (string.IsNullOrEmpty(image.ImageUrl) && string.IsNullOrEmpty(image.SmallImageUrl)))
            {
                s_log.Error(() => $"Downloadable icon {image.Id} has empty url's");
                continue;
            }

            var settings = GetSettings(image);
            Add(image.ImageUrl, IconType.Icon);
            Add(image.SmallImageUrl, IconType.SmallIcon);

            // A record may carry just one of the two addresses; an address that resolves to null
            // becomes empty, and AddDownloadableSprite ignores it.
            void Add(string? url, IconType type) => SpriteDefinitions.Instance.AddDownloadableSprite(
                image.ImageName, pipeline.ResolveCdnUrl(url) ?? "", type, image.Category ?? "", image.PlaceholderIcon ?? "", image.LoadOnStartup, settings);
        }

        // Linking has to follow the loop, because it copies the downloaders that exist at that
        // moment to the entries of the same name.
        SpriteDefinitions.Instance.LinkDownloadableContent();
        SpriteDefinitions.Instance.LoadOnStartup();
        onDownloadableImageLoad?.Invoke();
    }
}
