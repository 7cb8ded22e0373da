namespace Korvane.Engine;

using System.Numerics;

/// <summary>Points of a rectangle, for anchors, pivots and alignment.</summary>
public static class At
{
    public static readonly Vector2 UpperLeft = new(0, 1), Top = new(0.5f, 1), UpperRight = new(1, 1);
    public static readonly Vector2 Left = new(0, 0.5f), Middle = new(0.5f, 0.5f), Right = new(1, 0.5f);
    public static readonly Vector2 LowerLeft = new(0, 0), Bottom = new(0.5f, 0), LowerRight = new(1, 0);
}
