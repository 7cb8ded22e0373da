namespace Ashmere.Content.Sounds;

/// <summary>How a value goes over the seconds of a sound.</summary>
public delegate float Shape(float time);

public static class Shapes
{
    /// <summary>Up within the attack, then fading: after <paramref name="fade"/> seconds a thousandth is left.</summary>
    public static Shape Hit(float fade, float attack = 0.001f) =>
        time => time < attack ? time / attack : MathF.Exp(-6.9f * (time - attack) / fade);

    /// <summary>From one value to another in equal steps to the ear, and no further.</summary>
    public static Shape Glide(float from, float to, float seconds) =>
        time => from * MathF.Pow(to / from, MathF.Min(time / seconds, 1));

    /// <summary>Through points in straight lines.</summary>
    public static Shape Line(params (float Time, float Value)[] points) => time =>
    {
        var next = Array.FindIndex(points, point => point.Time > time);
        if (next <= 0)
            return next == 0 ? points[0].Value : points[^1].Value;
        ((var t0, var v0), (var t1, var v1)) = (points[next - 1], points[next]);
        return v0 + (v1 - v0) * (time - t0) / (t1 - t0);
    };

    /// <summary>Rises and falls like a breath.</summary>
    public static Shape Breath(float seconds, float peak = 0.4f) => time =>
    {
        var share = time / seconds;
        return share >= 1 ? 0 : MathF.Sin(MathF.PI / 2 * (share < peak ? share / peak : (1 - share) / (1 - peak)));
    };

    /// <summary>Flutters around the shape, as leaves, cloth and wet throats do.</summary>
    public static Shape Flutter(this Shape shape, float rate, float depth) =>
        time => shape(time) * (1 - depth * (0.5f + 0.5f * MathF.Sin(time * rate * MathF.Tau + 2 * MathF.Sin(time * rate * 2.3f))));
}
