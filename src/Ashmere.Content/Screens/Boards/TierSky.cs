namespace Ashmere.Content.Screens;

/// <summary>Lets the land of the tiers scroll once some stand higher than the sun, and begins at the guild's own.</summary>
public sealed class TierSky : UiComponent
{
    public ScrollView Scroll { get; set; } = null!;

    /// <summary>Keeps the guild's name readable over what passes below it.</summary>
    public UiNode Shade { get; set; } = null!;

    public List<QuestTierView> Tiers
    {
        set
        {
            var sky = value.Select(tier => TierHills.Sky(tier.Step)).DefaultIfEmpty().Max();
            Scroll.Vertical = Shade.Active = sky > 0;
            var land = Scroll.Content!;
            land.SizeDelta = land.SizeDelta with { Y = TierHills.Height + sky };
            land.AnchoredPosition = new(0, sky - value.Where(tier => tier.IsCurrent).Select(tier => TierHills.Sky(tier.Step)).FirstOrDefault());
        }
    }
}
