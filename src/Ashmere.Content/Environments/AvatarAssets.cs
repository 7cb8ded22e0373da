namespace Ashmere.Content.Environments;

using Ashmere.Map;

/// <summary>How the player's steps follow his way over the map, where figures are larger than life.</summary>
public static class AvatarAssets
{
    public static MapAvatarAssetHolder Create() => new()
    {
        AnimationSpeedAcceleration = 2.5f,
        AnimationSpeedConversion = [new(0, 0), new(0.4f, 0.25f), new(2, 0.4f), new(7, 0.7f), new(20, 1)],
    };
}
