namespace Korvane.Engine;

/// <summary>The frame's times in seconds. Scaled time stands still while the scale is 0; real time never does.</summary>
public sealed class Clock
{
    /// <summary>The length of a physics step in scaled seconds.</summary>
    public const float PhysicsStep = 0.02f;

    /// <summary>The longest time that one frame may cover, so that a hang doesn't make the world jump.</summary>
    public const float LongestFrame = 1f / 3;

    public float Scale { get; set; } = 1;
    public float Delta { get; private set; }
    public float UnscaledDelta { get; private set; }
    public double Time { get; private set; }
    public double UnscaledTime { get; private set; }

    /// <summary>Time since the start as the machine counts it, hangs included.</summary>
    public double RealTime { get; private set; }

    public int Frame { get; private set; }

    internal void Advance(float seconds)
    {
        Frame++;
        RealTime += seconds;
        UnscaledDelta = Math.Clamp(seconds, 0, LongestFrame);
        UnscaledTime += UnscaledDelta;
        Delta = UnscaledDelta * Scale;
        Time += Delta;
    }
}
