namespace Korvane.Engine;

/// <summary>
/// Chance for what players see and hear. The model's own streams are never drawn from for it, nor this one by the model.
/// </summary>
public static class Chance
{
    /// <summary>From 0 to 1, both included.</summary>
    public static float Value => Range(0f, 1f);

    /// <summary>Both ends included.</summary>
    public static float Range(float from, float to) => from + (to - from) * (Random.Shared.Next(1 << 24) / (float)((1 << 24) - 1));

    /// <summary>The upper end is never reached, except when nothing lies between.</summary>
    public static int Range(int from, int to) => to <= from ? from : Random.Shared.Next(from, to);
}
