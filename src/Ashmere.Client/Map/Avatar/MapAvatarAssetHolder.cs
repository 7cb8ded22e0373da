namespace Ashmere.Map;

using Korvane.Sdk.Core;

/// <summary>How the avatar's steps follow its way over the map.</summary>
public class MapAvatarAssetHolder : AssetHolder<MapAvatarAssetHolder>
{
    /// <summary>How fast the animation may quicken, each second.</summary>
    public float AnimationSpeedAcceleration { get; set; }

    /// <summary>From the avatar's speed to that of its animation, ascending.</summary>
    public SpeedConversionKeyPair[] AnimationSpeedConversion { get; set; } = [];

    public readonly record struct SpeedConversionKeyPair(float AvatarSpeed, float AnimationSpeed);
}
