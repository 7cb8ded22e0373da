namespace Ashmere.Content.Screens;

/// <summary>A page that goes only after everybody on it has taken leave.</summary>
public sealed class LastToLeave : Entrance
{
    public const float Farewell = 0.8f;

    protected override (float Seconds, Func<float, float> Easing) Way(bool shown) => (shown ? Motion.Fade : Farewell, static t => t);

    protected override void Show(float share) => Owner.GetOrAdd<UiGroup>().Alpha = float.Min(1, share * Farewell / Motion.Fade);
}
