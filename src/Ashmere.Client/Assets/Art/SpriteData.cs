namespace Ashmere.Client.Services;

/// <summary>The art of one thing, or of all things whose ids begin alike.</summary>
public sealed class SpriteData
{
    public string Name { get; set; } = "NotSet";
    public SpriteNameMatchType NameMatchType { get; set; }

    /// <summary>For a downloaded entry this is what shows until the picture has arrived; so with the small one.</summary>
    public Sprite? Icon
    {
        get => field ??= DrawIcon?.Invoke();
        set;
    }

    public Sprite? SmallIcon
    {
        get => field ??= DrawSmallIcon?.Invoke();
        set;
    }

    public Sprite? PortraitIcon
    {
        get => field ??= DrawPortrait?.Invoke();
        set;
    }

    /// <summary>Lies behind the icon.</summary>
    public Sprite? Background { get; set; }

    /// <summary>For where a picture and no sprite is wanted.</summary>
    public Picture? IconTexture { get; set; }

    /// <summary>What the page of the thing shows.</summary>
    public SceneObject? InspectorTemplate
    {
        get => field ??= BuildInspector?.Invoke();
        set;
    }

    /// <summary>Null while it is still in its bundle.</summary>
    public SceneObject? Object3D
    {
        get => field ??= BuildObject3D?.Invoke();
        set;
    }

    // Art that is made by code is made when somebody first asks for it: all of it at once would hold up the start.
    public Func<Sprite?>? DrawIcon { get; init; }
    public Func<Sprite?>? DrawSmallIcon { get; init; }
    public Func<Sprite?>? DrawPortrait { get; init; }
    public Func<SceneObject>? BuildInspector { get; init; }
    public Func<SceneObject>? BuildObject3D { get; init; }

    /// <summary>The bundle that holds the 3D object; empty if the catalogue has it.</summary>
    public string AssetBundleTag { get; set; } = "";

    /// <summary>What the 3D object is called in its bundle.</summary>
    public string Object3dAssetBundleId { get; set; } = "";

    /// <summary>Downloads begin as soon as all pictures are registered, not when the first screen asks.</summary>
    public bool LoadOnStartup { get; set; }

    /// <summary>Downloaded pictures of one category show only when all of them have arrived.</summary>
    public string Category { get; set; } = "";

    public SpriteDownloader? DownloadedIcon { get; set; }
    public SpriteDownloader? SmallDownloadedIcon { get; set; }

    public bool IsDownloadComplete => DownloadedIcon is not { Icon: null } && SmallDownloadedIcon is not { Icon: null };

    public Sprite? GetIcon() => DownloadedIcon?.Icon ?? DownloadedIcon?.Parent.Icon ?? Icon;

    public Sprite? GetSmallIcon() => SmallDownloadedIcon?.Icon ?? SmallDownloadedIcon?.Parent.SmallIcon ?? SmallIcon;

    public Picture? GetIconTexture() => DownloadedIcon?.Icon?.Picture ?? IconTexture ?? Icon?.Picture;

    internal bool Matches(string id) => NameMatchType switch
    {
        SpriteNameMatchType.Default => id == Name,
        SpriteNameMatchType.Prefix => id != "" && id.StartsWith(Name, StringComparison.Ordinal),
        _ => throw new NotImplementedException($"{Name} matches names by {NameMatchType}."),
    };
}

public enum SpriteNameMatchType : byte
{
    /// <summary>The whole id.</summary>
    Default = 0,
    Prefix = 1,
}
