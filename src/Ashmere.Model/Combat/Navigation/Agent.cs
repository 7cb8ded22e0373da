namespace Ashmere.RVO;

using Korvane.Sdk.Math;

/// <summary>One that walks in the crowd, as a disc.</summary>
public sealed partial class Agent
{
    public int id_;
    public FixedVec2 position_;
    public FixedVec2 prefVelocity_;
    public FixedVec2 velocity_;
    public FixedPoint radius_;
    public FixedPoint maxSpeed_;
    public int maxNeighbors_;
    public FixedPoint neighborDist_;

    /// <summary>For how many seconds from now a velocity must keep clear of other agents.</summary>
    public FixedPoint timeHorizon_;

    /// <summary>For how many seconds from now a velocity must keep clear of obstacles.</summary>
    public FixedPoint timeHorizonObst_;

    // With room for a dense crowd, so that steps allocate nothing.
    internal readonly List<(FixedPoint DistSq, Agent Item)> agentNeighbors_ = new(8);
    internal readonly List<(FixedPoint DistSq, Obstacle Item)> obstacleNeighbors_ = new(16);
    internal readonly List<Line> orcaLines_ = new(24);

    private readonly Simulator _simulator;
    private FixedVec2 _newVelocity;

    internal Agent(Simulator simulator) => _simulator = simulator;

    public void SetRadius(FixedPoint radius) => radius_ = radius;

    public void SetMaxSpeed(FixedPoint maxSpeed) => maxSpeed_ = maxSpeed;

    internal void computeNeighbors()
    {
        obstacleNeighbors_.Clear();
        _simulator.kdTree_.computeObstacleNeighbors(this, RVOMath.sqr(timeHorizonObst_ * maxSpeed_ + radius_));

        agentNeighbors_.Clear();
        if (maxNeighbors_ < 1)
            return;

        var rangeSq = RVOMath.sqr(neighborDist_);
        _simulator.kdTree_.computeAgentNeighbors(this, ref rangeSq);
    }

    /// <summary>Chooses the next velocity. The current one stays until <see cref="update"/>, because the others look at it.</summary>
    internal void computeNewVelocity()
    {
        _newVelocity = default;
        orcaLines_.Clear();
        if (_simulator.DivByZeroFixEnabled && timeHorizonObst_ == 0)
            return;

        foreach (var (_, edge) in obstacleNeighbors_)
            AvoidEdge(edge, edge.next_);
        var obstacleLines = orcaLines_.Count;
        foreach (var (_, other) in agentNeighbors_)
            AvoidAgent(other);

        var failed = linearProgram2(orcaLines_, maxSpeed_, prefVelocity_, directionOpt: false, ref _newVelocity);
        if (failed < orcaLines_.Count)
            linearProgram3(obstacleLines, failed);
    }

    internal void update()
    {
        velocity_ = _newVelocity;
        position_ += velocity_ * _simulator.timeStep_;
    }

    internal void insertAgentNeighbor(Agent other, ref FixedPoint rangeSq)
    {
        if (other == this)
            return;

        var distSq = RVOMath.absSq(position_ - other.position_);
        if (distSq >= rangeSq)
            return;

        if (agentNeighbors_.Count == maxNeighbors_)
            agentNeighbors_.RemoveAt(maxNeighbors_ - 1);
        Insert(agentNeighbors_, distSq, other);
        if (agentNeighbors_.Count == maxNeighbors_)
            rangeSq = agentNeighbors_[^1].DistSq;
    }

    internal void insertObstacleNeighbor(Obstacle edge, FixedPoint rangeSq)
    {
        var distSq = RVOMath.distSqPointLineSegment(edge.point_, edge.next_.point_, position_);
        if (distSq < rangeSq)
            Insert(obstacleNeighbors_, distSq, edge);
    }

    /// <summary>Nearest first; those at the same distance stay in the order in which they came.</summary>
    private static void Insert<T>(List<(FixedPoint DistSq, T Item)> neighbors, FixedPoint distSq, T item)
    {
        var i = neighbors.Count;
        while (i > 0 && distSq < neighbors[i - 1].DistSq)
            i--;
        neighbors.Insert(i, (distSq, item));
    }
}
