namespace Ashmere.RVO;

using Korvane.Sdk.Math;

/// <summary>A border among velocities: those to its left lead to no collision with one neighbour.</summary>
public struct Line
{
    public FixedVec2 direction;
    public FixedVec2 point;
}
