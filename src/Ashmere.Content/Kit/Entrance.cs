namespace Ashmere.Content;

using Korvane.Sdk.UX.Popup;

/// <summary>How a part of a popup comes and goes. On a page that the popup shows later it comes with that page.</summary>
public abstract class Entrance : UiComponent, IPopupMotion
{
    /// <summary>The frame that builds a popup takes long, and must not swallow half of the way.</summary>
    private const float LongestStep = 0.05f;

    private readonly Move _way = new(1);

    public virtual bool Moves => IsOnWay;

    protected bool IsOnWay => AtWork && _way.Value != _way.Goal;

    public void SetOff(bool shown)
    {
        if (shown && _way.Value == 1)
            _way.Jump(0);
        (var seconds, var easing) = Way(shown);
        _way.To(shown ? 1 : 0, seconds, easing);
        Show(_way.Value);
    }

    protected abstract (float Seconds, Func<float, float> Easing) Way(bool shown);

    /// <summary>From 0, out of sight, to 1.</summary>
    protected abstract void Show(float share);

    protected override void OnFrame()
    {
        if (!IsOnWay)
            return;
        _way.Advance(float.Min(World.Clock.UnscaledDelta, LongestStep));
        Show(_way.Value);
    }
}
