namespace Ashmere.Model.Tests.Combat.Navigation;

using Ashmere.RVO;
using Korvane.Sdk.Math;

public sealed class SimulatorTests
{
    private static readonly FixedPoint s_radius = 0.4;

    /// <summary>In the thick of it they may brush past each other.</summary>
    private static readonly FixedPoint s_touch = 0.04;

    private readonly Simulator _simulator = new(skipIdenticalPoints: true, divByZeroFixEnabled: true);

    [Fact]
    public void Everybody_crosses_the_square_and_nobody_runs_into_another()
    {
        // Not quite opposite each other: two who meet exactly head-on would wait for ever.
        FixedVec2[] starts = [.. Enumerable.Range(0, 24).Select(i => Around(i * 0.26, 8))];
        FixedVec2[] goals = [.. Enumerable.Range(0, 24).Select(i => Around(i * 0.26 + 3.2, 8))];
        Populate(starts);

        for (var step = 0; step < 400; step++)
        {
            Walk(goals);
            for (var i = 0; i < starts.Length; i++)
                for (var j = 0; j < i; j++)
                    Assert.True(FixedVec2.Distance(At(i), At(j)) > s_radius * 2 - s_touch, $"{i} walks through {j} in step {step}.");
        }

        Assert.All(goals, (goal, i) => Assert.True(FixedVec2.Distance(goal, At(i)) < 0.5, $"{i} got stuck at {At(i)}."));
    }

    [Fact]
    public void A_wall_in_the_way_is_walked_round()
    {
        _simulator.addObstacle([new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)]);
        _simulator.processObstacles();
        FixedVec2[] goals = [new(0.3, 5), new(5, 0.3)];
        Populate([new(0.3, -5), new(-5, 0.3)]);

        for (var step = 0; step < 400; step++)
        {
            Walk(goals, sidestep: 0.4);
            for (var i = 0; i < goals.Length; i++)
            {
                var outside = FixedVec2.Abs(At(i)) - new FixedVec2(1, 1);
                Assert.True(FixedPoint.Max(outside.X, outside.Y) > s_radius / 2, $"{i} is in the wall in step {step}.");
            }
        }

        Assert.All(goals, (goal, i) => Assert.True(FixedVec2.Distance(goal, At(i)) < 0.5, $"{i} got stuck at {At(i)}."));
        Assert.False(_simulator.queryVisibility(new(0, -5), new(0, 5), s_radius));
        Assert.True(_simulator.queryVisibility(new(2, -5), new(2, 5), s_radius));
    }

    [Fact]
    public void Points_that_repeat_make_one_corner_and_the_polygon_stays_closed()
    {
        Assert.Equal(-1, _simulator.addObstacle([new(0, 0)]));
        Assert.Equal(0, _simulator.addObstacle([new(0, 0), new(1, 0), new(1, 0), new(1, 1), new(1, 1)]));
        Assert.Equal(3, _simulator.getNumObstacleVertices());
        Assert.Equal([1, 2, 0], Enumerable.Range(0, 3).Select(_simulator.getNextObstacleVertexNo));
        Assert.Equal([2, 0, 1], Enumerable.Range(0, 3).Select(_simulator.getPrevObstacleVertexNo));
    }

    [Fact]
    public void An_agent_needs_defaults_and_without_foresight_it_stands()
    {
        Assert.Null(_simulator.addAgent(default));

        Populate([default, new(1, 0)]);
        _simulator.setAgentTimeHorizonObst(0, 0);
        Walk([new(5, 5), new(5, 5)]);
        Assert.Equal(default, At(0));
        Assert.NotEqual(new(1, 0), At(1));
    }

    [Fact]
    public void A_heap_of_agents_on_one_spot_still_ends()
    {
        var heap = new FixedVec2[1000];
        Populate(heap);
        Walk(heap);
        _simulator.removeAgent(0);
        _simulator.addAgent(new(9, 9));
        Walk(heap);
        Assert.Equal(1000, _simulator.getNumAgents());
    }

    [Fact]
    public void Lengths_of_nothing_divide_nothing()
    {
        Assert.Equal(default, RVOMath.normalize(default));
        Assert.Equal(25, RVOMath.distSqPointLineSegment(default, default, new(3, 4)));
        Assert.Equal(4, RVOMath.distSqPointLineSegment(new(0, 0), new(4, 0), new(1, 2)));
    }

    private static FixedVec2 Around(double angle, int distance) => new FixedVec2(FixedPoint.Cos(angle), FixedPoint.Sin(angle)) * distance;

    private FixedVec2 At(int agent) => _simulator.getAgentPosition(agent);

    private void Populate(FixedVec2[] places)
    {
        _simulator.setAgentDefaults(3, 8, 1, 0.5, s_radius, 2, default);
        foreach (var place in places)
            _simulator.addAgent(place);
    }

    private void Walk(FixedVec2[] goals, double sidestep = 0)
    {
        for (var i = 0; i < goals.Length; i++)
        {
            var way = goals[i] - At(i);
            var direction = FixedVec2.Normalize(way) + FixedVec2.Normalize(FixedVec2.Cross(way)) * sidestep;
            _simulator.setAgentPrefVelocity(i, way.Magnitude < 0.2 ? default : direction * 2);
        }
        _simulator.doStep();
    }
}
