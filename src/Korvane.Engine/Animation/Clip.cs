namespace Korvane.Engine;

/// <summary>Writes the pose at a time from 0 to 1 of the clip. The animator's values let one clip lean, turn or hurry.</summary>
public delegate void PoseFunction(Pose pose, float time, IAnimationValues values);

/// <summary>A movement as a function of time. It is shared by all who play it and keeps no state.</summary>
public sealed class Clip(string name, float seconds, PoseFunction function, bool loops = false)
{
    public string Name { get; } = name;
    public float Seconds { get; } = seconds;
    public bool Loops { get; } = loops;
    public PoseFunction Function { get; } = function;

    /// <summary>Ordered by time.</summary>
    public ClipEvent[] Events { get; init; } = [];

    /// <summary>Multiplies the speed, so that steps keep up with the ground; none plays at the clip's own.</summary>
    public Func<IAnimationValues, float>? Pace { get; init; }
}

/// <summary>At a time from 0 to 1, calls the named operation on a component beside the animator.</summary>
public sealed record ClipEvent(float Time, string Operation, object? Argument = null)
{
    /// <summary>Calls what lies between two times, counted in rounds of the clip.</summary>
    internal static void Raise(Clip clip, float before, float after, SceneObject target)
    {
        if (after <= before)
            return;
        // The very start counts too.
        var from = before == 0 ? -1e-6f : before;
        foreach (var happening in clip.Events)
        {
            var next = happening.Time + (clip.Loops ? MathF.Floor(from - happening.Time) + 1 : 0);
            if (next > from && next <= after)
                NamedOperation.Call(target, happening.Operation, happening.Argument);
        }
    }
}

/// <summary>The parameters of an animator as its clips read them.</summary>
public interface IAnimationValues
{
    float GetFloat(string name);
    bool GetBool(string name);
    int GetInteger(string name);
}
