/*
 * Requests the list of mission subtype icons, unless the game runs offline, and registers each one
 * in SpriteDefinitions under its icon name. Registering only records the address; the catalogue
 * fetches the picture later.
 */
namespace Ashmere.Client.Services;

using Ashmere.Model.Map;
using Ashmere.States;
using Korvane.Sdk.Logging;

/// <summary>Icons for kinds of missions that came after the game.</summary>
public static class MissionSubtypeIconHelper
{
    public const string MissionSubtypeIconContentTypePath = "MissionSubtypeIcon";

    private static readonly ILog s_log = LogManager.GetLogger(nameof(MissionSubtypeIconHelper));

    public static void LoadIcons(CommandPipeline pipeline)
    {
        if (!BuildConfiguration.Active.OfflineMode)
            pipeline.LoadContent<MissionSubtypeIcon[]?>(MissionSubtypeIconContentTypePath, icons => OnImagesLoaded(icons, pipeline));
    }

    private static void OnImagesLoaded(MissionSubtypeIcon[]? icons, CommandPipeline pipeline)
    {
        foreach (var icon in icons ?? [])
        {
            // An icon without a name or address is logged and skipped, and the rest are still
            // registered. These pictures use 50 pixels per unit instead of the default 100.
            if (string.IsNullOrEmpty(icon.IconName) || string.IsNullOrEmpty(icon.IconUrl))
                s_log.Error(() => $"Mission subtype icon item null in item id: {icon.Id}");
            else
                SpriteDefinitions.Instance.AddDownloadableSprite(icon.IconName, pipeline.ResolveCdnUrl(icon.IconUrl) ?? "", settings: new PictureSettings { PixelsPerUnit = 50 });
        }
    }
}
