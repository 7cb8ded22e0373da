using Ashmere.Content.Environments;
using Ashmere.UX.Popup;
using Korvane.Engine;

namespace Ashmere.Content.Screens;

/// <summary>Puts a tier on its hill.</summary>
public sealed class TierRow : UiComponent
{
    /// <summary>Of the light: how wide it is, where it stands, and how deep; then how high the words are over the ridge.</summary>
    private static readonly (float Width, float Left, float Depth, float Words)[] s_places = [(244, 62, 26, 230), (254, 52, 60, 214), (246, 52, 26, 222), (304, 24, 62, 256), (0, 0, 0, 206)];

    public UiImage Light { get; set; } = null!;
    public UiRect Glow { get; set; } = null!;
    public UiRect Words { get; set; } = null!;

    public QuestTierView? Tier
    {
        set
        {
            if (value == null)
                return;
            // The tutorial's tier is none of the five.
            int tier = value.Tier is >= 1 and <= 5 ? value.Tier : 1;
            (float width, float left, float depth, float words) = s_places[tier - 1];
            Rect.AnchoredPosition = new(0, -TierHills.Ground(tier));
            Words.AnchoredPosition = Words.AnchoredPosition with { Y = words };
            // The last one is the sun behind all hills.
            Light.Owner.Active = Glow.Owner.Active = tier < 5;
            Glow.Owner.Active &= !value.IsLocked;
            if (tier == 5)
                return;
            Picture picture = TierLights.Picture(tier, !value.IsLocked);
            Light.Sprite = picture;
            Light.Rect.SizeDelta = new(width, width * picture.Height / picture.Width);
            Light.Rect.AnchoredPosition = new(left, -depth);
        }
    }
}
