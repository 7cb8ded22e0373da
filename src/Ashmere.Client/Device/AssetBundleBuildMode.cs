namespace Ashmere.States;

/// <summary>Where the large assets come from.</summary>
public enum AssetBundleBuildMode
{
    Online = 0,
    Local = 1,
    Disabled = 2,
}
