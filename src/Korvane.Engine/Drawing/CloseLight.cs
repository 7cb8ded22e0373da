namespace Korvane.Engine;

/// <summary>What light does near the eye, where shapes matter more than the air between them.</summary>
/// <param name="Wrap">How far the sun's light creeps around a shape, from 0 to 1.</param>
/// <param name="Rim">Light on the edges of whatever stands before the sun.</param>
/// <param name="Lantern">The light that the player carries; it fades until <paramref name="LanternReach"/>.</param>
/// <param name="Ground">What the colours of the ground are multiplied by at the feet; nothing is left of that at <paramref name="GroundReach"/>.</param>
/// <param name="FigureFog">How much of the air hides figures, compared with what stands still.</param>
public readonly record struct CloseLight(
    float Wrap, Color Rim, Color Lantern, float LanternReach, Color Ground, float GroundReach, float FigureFog)
{
    /// <summary>Plain light, as it is on the map.</summary>
    public static readonly CloseLight None = new(0, Color.Clear, Color.Clear, 10, Color.White, 10, 1);

    /// <summary>From 0 to 1, how much figures keep their own colours in any light.</summary>
    public float FigureGlow { get; init; }

    /// <summary>Draws the outline of figures, from whatever side one looks.</summary>
    public Color FigureRim { get; init; }
}
