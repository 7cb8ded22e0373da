/*
 * Moves a displayed number towards a target, frame by frame. A subclass calls Begin to set the
 * range and the delay, then Advance once a frame; Advance waits, steps, and sends
 * "AnimationCompleted" with the id on arrival. AnimationComplete guards the end, so the event goes
 * out once for each Begin.
 */
namespace Ashmere.UX;

/// <summary>Counts from one number to another within half a second, whatever the distance, and tells the view model when it has arrived.</summary>
public abstract class CountingBinding : ValueBinding
{
    /// <summary>Distances in a second.</summary>
    protected const float Speed = 2;

    private object? _id;
    private float _wait;

    public object? CurrentValue { get; private set; }
    protected float DisplayValue { get; set; }
    protected float TargetValue { get; set; }

    /// <summary>In units a second.</summary>
    protected float ActualSpeed { get; set; }

    protected bool AnimationComplete { get; private set; } = true;

    public override void Changed(object? oldValue, object? newValue) => CurrentValue = newValue;

    protected void Begin(object id, float start, float target, float wait)
    {
        (_id, DisplayValue, TargetValue, _wait, AnimationComplete) = (id, start, target, wait, false);
        // From 100 to 300 this gives 400 units a second, so the way takes half a second.
        ActualSpeed = MathF.Abs(start - target) * Speed;
    }

    protected static bool Approximately(float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);

    protected void Advance()
    {
        if (AnimationComplete)
            return;
        var time = World.Clock.Delta;
        _wait -= time;
        if (_wait >= 0)
            return;
        float way = TargetValue - DisplayValue, step = time * ActualSpeed;
        // The last step lands on the target instead of passing it; equal start and target arrive
        // at once.
        DisplayValue = MathF.Abs(way) <= step ? TargetValue : DisplayValue + step * MathF.Sign(way);
        if (!Approximately(DisplayValue, TargetValue))
            return;
        DisplayValue = TargetValue;
        // Set before the event, so a handler that calls Begin isn't undone afterwards.
        AnimationComplete = true;
        ViewModel?.Event("AnimationCompleted", _id, this);
    }
}
