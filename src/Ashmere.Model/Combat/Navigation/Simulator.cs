namespace Ashmere.RVO;

using Korvane.Sdk.Math;

/// <summary>
/// Leads a crowd without collisions: each agent takes the velocity nearest to the one it prefers that keeps it clear of
/// its neighbours, who do half of the evading (optimal reciprocal collision avoidance, van den Berg and others, 2011).
/// </summary>
public sealed partial class Simulator
{
    public FixedPoint timeStep_;
    public FixedPoint _globalTime;

    internal readonly List<Agent> agents_ = [];
    internal readonly List<Obstacle> obstacles_ = [];
    internal readonly KdTree kdTree_;

    /// <summary>Room for one agent's choice at a time.</summary>
    internal readonly List<Line> projections_ = [];

    private readonly bool _skipIdenticalPoints;
    private Agent? _defaultAgent;
    private int _autoIncrement;

    public Simulator(bool skipIdenticalPoints, bool divByZeroFixEnabled)
    {
        _skipIdenticalPoints = skipIdenticalPoints;
        DivByZeroFixEnabled = divByZeroFixEnabled;
        kdTree_ = new KdTree(this);
        Clear();
    }

    public bool DivByZeroFixEnabled { get; }

    public void Clear()
    {
        agents_.Clear();
        obstacles_.Clear();
        kdTree_.Clear();
        _defaultAgent = null;
        _globalTime = 0;
        timeStep_ = (double)0.1f;
    }

    /// <summary>What the agents added from now on start with.</summary>
    public void setAgentDefaults(
        FixedPoint neighborDist,
        int maxNeighbors,
        FixedPoint timeHorizon,
        FixedPoint timeHorizonObst,
        FixedPoint radius,
        FixedPoint maxSpeed,
        FixedVec2 velocity) =>
        _defaultAgent = new Agent(this)
        {
            neighborDist_ = neighborDist,
            maxNeighbors_ = maxNeighbors,
            timeHorizon_ = timeHorizon,
            timeHorizonObst_ = timeHorizonObst,
            radius_ = radius,
            maxSpeed_ = maxSpeed,
            velocity_ = velocity,
        };

    /// <summary>Without defaults there is no agent.</summary>
    public Agent? addAgent(FixedVec2 position) => _defaultAgent is not { } defaults ? null : Add(
        agents_.Count,
        position,
        defaults.neighborDist_,
        defaults.maxNeighbors_,
        defaults.timeHorizon_,
        defaults.timeHorizonObst_,
        defaults.radius_,
        defaults.maxSpeed_,
        defaults.velocity_);

    public Agent addAgent(
        FixedVec2 position,
        FixedPoint neighborDist,
        int maxNeighbors,
        FixedPoint timeHorizon,
        FixedPoint timeHorizonObst,
        FixedPoint radius,
        FixedPoint maxSpeed,
        FixedVec2 velocity) =>
        Add(_autoIncrement++, position, neighborDist, maxNeighbors, timeHorizon, timeHorizonObst, radius, maxSpeed, velocity);

    public void removeAgent(int agentNo)
    {
        agents_.RemoveAt(agentNo);
        kdTree_.Clear(agentsOnly: true); // One that is added at once would leave the number as it was.
    }

    /// <summary>
    /// Adds a polygon, counter-clockwise, or a wall of two points, which count from the next <see cref="processObstacles"/>
    /// on. Returns the number of the first corner, or -1 for a single point.
    /// </summary>
    public int addObstacle(IReadOnlyList<FixedVec2> vertices)
    {
        if (vertices.Count < 2)
            return -1;

        var first = obstacles_.Count;
        for (var i = 0; i < vertices.Count; i++)
        {
            if (_skipIdenticalPoints && i > 0 && vertices[i] == obstacles_[^1].point_)
                continue;

            var next = vertices[(i + 1) % vertices.Count];
            var previous = vertices[(i + vertices.Count - 1) % vertices.Count];
            var corner = new Obstacle
            {
                id_ = obstacles_.Count,
                point_ = vertices[i],
                direction_ = RVOMath.normalize(next - vertices[i]),
                convex_ = vertices.Count == 2 || RVOMath.leftOf(previous, vertices[i], next) >= 0,
            };
            obstacles_.Add(corner);
            if (i > 0)
                Link(obstacles_[^2], corner);
        }
        Link(obstacles_[^1], obstacles_[first]);
        return first;
    }

    public void processObstacles() => kdTree_.buildObstacleTree();

    /// <summary>Leads all agents on by <see cref="timeStep_"/> and returns the new time.</summary>
    public FixedPoint doStep()
    {
        kdTree_.buildAgentTree();
        foreach (var agent in agents_)
        {
            agent.computeNeighbors();
            agent.computeNewVelocity();
        }
        foreach (var agent in agents_)
            agent.update();
        return _globalTime += timeStep_;
    }

    private static void Link(Obstacle corner, Obstacle next)
    {
        corner.next_ = next;
        next.previous_ = corner;
    }

    private Agent Add(
        int id,
        FixedVec2 position,
        FixedPoint neighborDist,
        int maxNeighbors,
        FixedPoint timeHorizon,
        FixedPoint timeHorizonObst,
        FixedPoint radius,
        FixedPoint maxSpeed,
        FixedVec2 velocity)
    {
        var agent = new Agent(this)
        {
            id_ = id,
            position_ = position,
            neighborDist_ = neighborDist,
            maxNeighbors_ = maxNeighbors,
            timeHorizon_ = timeHorizon,
            timeHorizonObst_ = timeHorizonObst,
            radius_ = radius,
            maxSpeed_ = maxSpeed,
            velocity_ = velocity,
        };
        agents_.Add(agent);
        return agent;
    }
}
