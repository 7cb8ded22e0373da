namespace Ashmere.UX.Popup;

/// <summary>
/// Who is introduced. The first tap hurries, the second goes on. A finger that still fires does neither: it has to rest
/// first, or to go on for as long as it takes to read.
/// </summary>
public sealed class RotlingIntroductionView(Rotling rotling, Animator animator, Clock clock, Action onClose) : ViewModelBase
{
    private const float AlmostDone = 0.9f, RestSeconds = 0.7f, LeastSeconds = 2, ReadSeconds = 5;

    private readonly double _shown = clock.RealTime;
    private double _lastTap = clock.RealTime;

    public string RotlingName => TextHelpers.Capitalize(Localization.Instance.GetText(rotling.Id + ".Name"));

    public Sprite? RotlingIcon => SpriteDefinitions.Instance.Get(rotling.Id);

    public bool StartAnimationDone { get; set; }

    /// <summary>Nobody has read it before that: a tap was meant as a shot.</summary>
    public bool CanGoOn => StartAnimationDone && clock.RealTime - _shown > LeastSeconds;

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action != "Close")
            return;
        double now = clock.RealTime, rested = now - _lastTap;
        _lastTap = now;
        if (rested < RestSeconds && now - _shown < ReadSeconds)
            return;
        if (StartAnimationDone)
        {
            if (CanGoOn)
                onClose();
            return;
        }

        animator.Play(animator.Current().Name, time: AlmostDone);
        StartAnimationDone = true;
    }
}
