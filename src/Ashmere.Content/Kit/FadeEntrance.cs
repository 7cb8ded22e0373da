namespace Ashmere.Content;

/// <summary>For whole pages, and for what dims the scene behind a popup.</summary>
public sealed class FadeEntrance : Entrance
{
    /// <summary>What stands on a page has gone before the page lets the next one through.</summary>
    public bool LeavesFirst { get; set; }

    protected override (float Seconds, Func<float, float> Easing) Way(bool shown) =>
        (LeavesFirst && !shown ? Motion.Fade / 3 : Motion.Fade, shown ? Motion.OutCubic : static t => t);

    protected override void Show(float share) => Owner.GetOrAdd<UiGroup>().Alpha = share;
}
