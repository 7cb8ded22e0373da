namespace Ashmere.Client.Services;

/// <summary>Which lists of the catalogue are searched.</summary>
public enum SpriteCategory
{
    All = 0,
    Items = 1,
    Downloaded = 2,
    UserDefined = 3,
    NonDownloaded = 4,
}
