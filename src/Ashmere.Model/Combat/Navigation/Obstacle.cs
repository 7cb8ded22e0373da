namespace Ashmere.RVO;

using Korvane.Sdk.Math;

/// <summary>A corner of an obstacle, with the edge that leads to the next one.</summary>
public sealed class Obstacle
{
    public Obstacle next_ = null!;
    public Obstacle previous_ = null!;
    public FixedVec2 direction_;
    public FixedVec2 point_;
    public int id_;
    public bool convex_;
}
