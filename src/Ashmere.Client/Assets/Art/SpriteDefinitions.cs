namespace Ashmere.Client.Services;

using System.Diagnostics.CodeAnalysis;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;

/// <summary>The catalogue of art: icons, portraits and 3D objects of everything, by its id.</summary>
public sealed partial class SpriteDefinitions : AssetHolder<SpriteDefinitions>
{
    private static readonly ILog s_log = LogManager.GetLogger<SpriteDefinitions>();

    /// <summary>What shows for an id without an icon.</summary>
    public Sprite? DefaultSprite { get; set; }

    public SceneObject? DefaultHeroInspector { get; set; }

    /// <summary>Shows in the place of a picture that is still on its way.</summary>
    public SceneObject? LoadingIndicator { get; set; }

    /// <summary>Items, cards and currencies of the game data.</summary>
    public List<SpriteData> ItemSprites { get; set; } = [];

    /// <summary>Everything else: chests, badges, card backs, art of the shop.</summary>
    public List<SpriteData> UserDefinedSprites { get; set; } = [];

    /// <summary>Pictures that the web publishes, added while the game runs.</summary>
    public List<SpriteData> DownloadedSprites { get; } = [];

    /// <param name="skipLoad">Leaves pictures that would have to be downloaded alone.</param>
    public SpriteData? GetData(string id, SpriteCategory category, bool skipLoad = false)
    {
        switch (category)
        {
            case SpriteCategory.All:
                return GetData(ItemSprites, id, skipLoad) ?? GetData(UserDefinedSprites, id, skipLoad) ?? GetData(DownloadedSprites, id, skipLoad);
            case SpriteCategory.Items:
                return GetData(ItemSprites, id, skipLoad);
            case SpriteCategory.Downloaded:
                return GetData(DownloadedSprites, id, skipLoad);
            case SpriteCategory.UserDefined:
                return GetData(UserDefinedSprites, id, skipLoad);
            case SpriteCategory.NonDownloaded:
                return GetData(ItemSprites, id, skipLoad) ?? GetData(UserDefinedSprites, id, skipLoad);
            default:
                s_log.Error(() => $"No sprite defined for id: {id} category: {(int)category}");
                return null;
        }
    }

    public SpriteData? GetData(List<SpriteData> list, string id, bool skipLoad = false)
    {
        foreach (var data in list)
        {
            if (!data.Matches(id))
                continue;
            if (!skipLoad)
                LoadDownloadableIcon(data);
            return data;
        }

        return null;
    }

    public Sprite? Get(string id, SpriteCategory category = SpriteCategory.All) => GetSpriteFromCategory(id, category) ?? DefaultSprite;

    public bool TryToGetSprite(string id, SpriteCategory category, [NotNullWhen(true)] out Sprite? sprite) =>
        (sprite = GetSpriteFromCategory(id, category)) != null;

    public Sprite? GetSpriteFromCategory(string id, SpriteCategory category) => GetData(id, category)?.GetIcon();

    public Sprite? GetIcon(string id) => GetSpriteFromCategory(id, SpriteCategory.All);

    public Sprite? GetSmallIcon(string id) => GetData(id, SpriteCategory.All)?.GetSmallIcon();

    public Sprite? GetIconBackground(string id) => GetData(id, SpriteCategory.All)?.Background;

    /// <summary>The picture of a face, for avatars and health bars.</summary>
    public Sprite? GetPortrait(string id)
    {
        if (GetData(id, SpriteCategory.All)?.PortraitIcon is { } portrait)
            return portrait;
        World.Current.Log.Warning($"Portrait icon for {id} does not exist. Add {id} to SpriteDefinitions");
        return DefaultSprite;
    }

    public SceneObject? GetInspector(string id) => GetData(id, SpriteCategory.All)?.InspectorTemplate ?? DefaultHeroInspector;

    /// <summary>A template of the thing. It must be there: ask <see cref="AssetsAvailableFor"/> before.</summary>
    public SceneObject GetObject3D(string id)
    {
        var data = GetData(id, SpriteCategory.All) ?? throw new ArgumentException($"Item with id \"{id}\" does not exist in SpriteDefinitions.");
        return data.Object3D ?? throw new ArgumentException($"Item with id \"{id}\" does not have a 3D object template available.");
    }

    public bool TryToGetObject3D(string id, [NotNullWhen(true)] out SceneObject? template, SpriteCategory category = SpriteCategory.All) =>
        (template = GetData(id, category)?.Object3D) != null;

    /// <summary>Brings the entries of items into line with the game data: for designers who added or removed items.</summary>
    public static void AutoCreateAndRemove(Ged ged)
    {
        var sprites = Instance.ItemSprites;
        var ids = (ged.Item ?? []).Select(item => item.Id).ToHashSet();
        foreach (var id in ids.Except(sprites.Select(data => data.Name)).ToList())
        {
            s_log.Warn(() => $"Adding icon for: {id}");
            sprites.Add(new SpriteData { Name = id });
        }

        foreach (var data in sprites.Where(data => !ids.Contains(data.Name)).ToList())
        {
            s_log.Warn(() => $"Removing extra item: {data.Name}");
            sprites.Remove(data);
        }
    }
}
