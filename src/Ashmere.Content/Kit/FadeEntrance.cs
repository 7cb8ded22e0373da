namespace Ashmere.Content;

/// <summary>For whole pages, and for what dims the scene behind a popup.</summary>
public sealed class FadeEntrance : Entrance
{
    protected override (float Seconds, Func<float, float> Easing) Way(bool shown) => (Motion.Fade, shown ? Motion.OutCubic : static t => t);

    protected override void Show(float share) => Owner.GetOrAdd<UiGroup>().Alpha = share;
}
