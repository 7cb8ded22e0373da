namespace Korvane.Engine;

/// <summary>
/// What a routine can wait for, besides `null` (the next frame), another <see cref="FrameRoutine"/>, an
/// <see cref="EngineOperation"/> and an inner `IEnumerator`.
/// </summary>
public abstract class Wait
{
    /// <summary>After the frame was drawn.</summary>
    public static readonly Wait EndOfFrame = new FrameEnd();

    /// <summary>Seconds of scaled time: it stands still while the game is paused by its time scale.</summary>
    public static Wait Seconds(double seconds) => new ForTime(seconds, real: false);

    public static Wait RealSeconds(double seconds) => new ForTime(seconds, real: true);

    public static Wait Until(Func<bool> condition) => new ForCondition(condition);

    /// <summary>Called once when a routine begins to wait, so that one instance can be used again.</summary>
    protected internal virtual void Begin(Clock clock)
    {
    }

    protected internal abstract bool IsOver(Clock clock);

    private sealed class FrameEnd : Wait
    {
        protected internal override bool IsOver(Clock clock) => true;
    }

    private sealed class ForTime(double seconds, bool real) : Wait
    {
        private double _end;

        protected internal override void Begin(Clock clock) => _end = Now(clock) + seconds;

        // Half a microsecond spares a wait of 0.1 s a frame that rounding alone would cost it.
        protected internal override bool IsOver(Clock clock) => Now(clock) >= _end - 5e-7;

        private double Now(Clock clock) => real ? clock.RealTime : clock.Time;
    }

    private sealed class ForCondition(Func<bool> condition) : Wait
    {
        protected internal override bool IsOver(Clock clock) => condition();
    }
}
