namespace Ashmere.UX;

/// <summary>A player's portrait, ready to be shown.</summary>
public sealed class PortraitInfo
{
    public const string DefaultHero = "HeroCommon01";

    public static PortraitInfo Default => new()
    {
        Icon = SpriteDefinitions.Instance.GetPortrait(DefaultHero),
        Bg = PortraitAssetHolder.Instance.PortraitBackgrounds[0].Icon,
        BGColor = PortraitAssetHolder.Instance.PortraitColors[0].Color,
        HeroId = DefaultHero,
    };

    public Sprite? Icon { get; set; }
    public Sprite? Bg { get; set; }
    public Color BGColor { get; set; }
    public string? HeroId { get; set; }

    public bool IsValid() => Icon != null;
}
