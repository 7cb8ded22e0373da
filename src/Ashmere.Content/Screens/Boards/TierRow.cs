namespace Ashmere.Content.Screens;

/// <summary>Puts a tier on its hill.</summary>
public sealed class TierRow : UiComponent
{
    /// <summary>Of the light: how wide it is, where it stands, and how deep; then how high the words are over the ridge.</summary>
    private static readonly (float Width, float Left, float Depth, float Words)[] s_places =
    [
        (244, 62, 26, 230), (254, 52, 60, 214), (246, 52, 26, 222), (304, 24, 62, 256), (0, 0, 0, 206)
    ];

    private const float Apart = 0.12f;

    private int _tier;
    private float _untilLit = float.PositiveInfinity;

    public UiImage Light { get; set; } = null!;
    public UiRect Glow { get; set; } = null!;
    public UiRect Words { get; set; } = null!;
    public UiText Name { get; set; } = null!;

    public QuestTierView? Tier
    {
        set
        {
            if (value == null)
                return;
            var tier = _tier = value.Step;
            (var width, var left, var depth, var words) = s_places[Math.Clamp(tier, 1, 5) - 1];
            Rect.AnchoredPosition = new(0, -TierHills.Ground(tier));
            Words.AnchoredPosition = Words.AnchoredPosition with { Y = words };
            Name.FontSize = value.IsCurrent ? 100 : 76;
            // The fifth is the sun behind all hills, and whatever is higher a sign in the sky.
            Light.Owner.Active = tier != 5;
            Glow.Owner.Active = false;
            if (tier >= 5)
            {
                Light.Sprite = value.Emblem;
                Light.Rect.SizeDelta = new(156, 180);
                Light.Rect.AnchoredPosition = new(96, 26);
                return;
            }

            var picture = TierLights.Picture(tier, lit: false);
            Light.Sprite = picture;
            // The lowest first.
            _untilLit = value.IsLocked ? float.PositiveInfinity : tier * Apart;
            Light.Rect.SizeDelta = new(width, width * picture.Height / picture.Width);
            Light.Rect.AnchoredPosition = new(left, -depth);
        }
    }

    protected override void OnFrame()
    {
        if (float.IsPositiveInfinity(_untilLit) || (_untilLit -= World.Clock.UnscaledDelta) > 0)
            return;
        _untilLit = float.PositiveInfinity;
        Light.Sprite = TierLights.Picture(_tier);
        Glow.Owner.Active = true;
    }
}
