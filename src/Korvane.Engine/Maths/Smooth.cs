namespace Korvane.Engine;

using System.Numerics;

/// <summary>Movement towards a goal that may itself move.</summary>
public static class Smooth
{
    /// <summary>Goes the same share of what is left of the way in every 30th of a second, whatever the frame rate.</summary>
    public static float Approach(float now, float goal, float share, float delta) => goal + (now - goal) * MathF.Pow(1 - share, delta * 30);

    /// <summary>From 0 to 1, gently at both ends.</summary>
    public static float Ease(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }

    /// <summary>
    /// Follows the target like a spring that never swings past it and arrives in about the given time. The velocity is
    /// kept by the caller from frame to frame.
    /// </summary>
    public static float Damp(float now, float target, ref float velocity, float seconds, float delta)
    {
        if (delta <= 0)
            return now;
        seconds = MathF.Max(seconds, 1e-4f);
        var omega = 2 / seconds;
        var decay = MathF.Exp(-omega * delta);
        var change = now - target;
        var pull = (velocity + omega * change) * delta;
        velocity = (velocity - omega * pull) * decay;
        var result = target + (change + pull) * decay;
        if (target - now > 0 == result > target)
        {
            result = target;
            velocity = 0;
        }

        return result;
    }

    public static Vector3 Damp(Vector3 now, Vector3 target, ref Vector3 velocity, float seconds, float delta) => new(
        Damp(now.X, target.X, ref velocity.X, seconds, delta),
        Damp(now.Y, target.Y, ref velocity.Y, seconds, delta),
        Damp(now.Z, target.Z, ref velocity.Z, seconds, delta));
}
