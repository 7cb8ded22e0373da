/*
 * Steps the walking simulation with a few actors and obstacles and checks where the actors get to.
 * A test builds a `NavigationModel`, adds obstacles, calls `Start` and lets `Walk` step it; before
 * `Start` a step moves nobody. The shared `_walker` heads from y -5 to y 5, just beside x 0. The
 * simulation's y is the scene's z, so props and fences are laid flat from above.
 */
namespace Ashmere.Client.Tests.Combat.Navigation;

using System.Numerics;
using Ashmere.Client.Tests.Map;
using Ashmere.Combat;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed class NavigationModelTests : IDisposable
{
    private readonly ActorNavigationModel _walker = Actor(0.1, -5, targetX: 0.1, targetY: 5);

    /// <summary>
    /// Raises the least radius of an obstacle above the 0.3 that `Actor` gives, so the first test
    /// can tell which of the two was used.
    /// </summary>
    public NavigationModelTests() => Tunables.Set(("NavigationModel.MinRadiusConfig", 0.5f));

    /// <summary>
    /// The instance is static and would otherwise live on into other tests.
    /// </summary>
    public void Dispose() => Ged.Instance = null;

    [Fact]
    public void Who_stands_is_walked_round_and_walks_on_as_the_last()
    {
        var stands = Actor(0, 0, targetX: 0, targetY: 0);
        var navigation = new NavigationModel([stands, _walker], levelBounds: null, xCenter: 0);
        navigation.Start();
        stands.IsFullStop = true;
        // Stopping twice must still leave a single obstacle, which the next assertion checks.
        stands.IsFullStop = true;

        var circle = Assert.Single(navigation.Obstacles);
        Assert.Equal((8, (FixedPoint)0.5), (circle.Vertices.Count, circle.Radius));
        var nearest = Walk(navigation, steps: 80, from: stands.Position);
        // Two radii of 0.3 make 0.6, so anything nearer means the bodies overlapped.
        Assert.True(nearest > 0.6, $"Walks through the one who stands, at {nearest}.");
        Assert.True(_walker.Position.Y > 4, $"Got stuck at {_walker.Position}.");

        stands.IsFullStop = false;
        stands.Target = new(3, 0);
        Walk(navigation, steps: 20);
        Assert.Empty(navigation.Obstacles);
        Assert.True(stands.Position.X > 2);

        // Removing an actor who stands takes its obstacle along, and a later change of its flag
        // must not bring one back.
        stands.IsFullStop = true;
        navigation.RemoveActor(stands);
        stands.IsFullStop = false;
        Assert.Empty(navigation.Obstacles);
    }

    [Fact]
    public void A_cover_turns_who_comes_straight_at_it_towards_the_middle()
    {
        var cover = new CoverModel();
        // The middle lies at x 4, to the right of the cover, so the walker is expected to sidestep
        // to the right.
        var navigation = new NavigationModel([_walker], levelBounds: null, xCenter: 4);
        _walker.Radius = 0.15;
        navigation.AddCoverObstacle(cover, new(0, -4), 0.5);
        navigation.Start();
        Walk(navigation, steps: 10);
        Assert.True(_walker.Position.X > 0.5 && _walker.Position.Y < -4, $"Doesn't sidestep at {_walker.Position}.");

        navigation.RemoveCoverObstacle(cover);
        // The target is moved straight ahead of where the walker now stands, so only a cover that
        // is still there could hold it up.
        _walker.Target = new(_walker.Position.X, 5);
        Walk(navigation, steps: 10);
        Assert.True(_walker.Position.Y > -3.5);
    }

    [Fact]
    public void A_crowd_that_walks_allocates_nothing()
    {
        // Targets are mirrored in x, so the columns have to cross on their way through the covers.
        ActorNavigationModel[] crowd = [.. Enumerable.Range(0, 100).Select(i => Actor(i % 10, i / 10, targetX: 9 - i % 10, targetY: 30))];
        var navigation = new NavigationModel(crowd, levelBounds: null, xCenter: 0);
        for (var i = 0; i < 20; i++)
            navigation.AddCoverObstacle(new CoverModel(), new(i % 5 * 3, 12 + i / 5 * 3), 0.5);
        navigation.Start();
        // Lists grow to their size first.
        Walk(navigation, steps: 40);

        // Counts this thread only, so the simulation must do its work on the calling thread for
        // the check to mean anything. The steps are called directly here, after the warm-up.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 20; i++)
            navigation.StepSimulation(100);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    /// <summary>
    /// The car is 1.9 wide and reaches 0.95 to each side, so all three starts run into its rear
    /// rather than past it.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-0.6f)]
    [InlineData(0.9f)]
    public void Nobody_stays_behind_a_car(float x)
    {
        var world = new World();
        var car = world.ActiveScene.Add("Car");
        car.Add(new BoxCollider { Size = new(1.9f, 1.5f, 4.4f), Center = new(0, 0.75f, 0) });
        car.Add(new NavMeshColliderIdentifier());
        var walker = Actor(x, -5, targetX: 0, targetY: 5);
        var navigation = new NavigationModel([walker], levelBounds: null, xCenter: 0);
        navigation.AddPropObstacle(car, "4_3");
        navigation.Start();
        Walk(navigation, steps: 160);
        Assert.True(walker.Position.Y > 4, $"Got stuck at {walker.Position}.");
    }

    [Fact]
    public void Slowed_actors_walk_slower_and_a_stopped_simulation_stands()
    {
        var navigation = new NavigationModel([_walker], levelBounds: null, xCenter: 0);
        // Not started yet, so ten steps leave the walker at -5.
        Walk(navigation, steps: 10);
        Assert.Equal(-5, _walker.Position.Y);

        navigation.Start();
        // The modifiers multiply: 2 × 0.5 × 0.5 = 0.5. Ten steps of 100 milliseconds make one
        // second, which takes the walker from -5 to -4.5.
        _walker.SpeedModifiers = new(Herd: 0.5, CripplingShot: 0.5);
        Walk(navigation, steps: 10);
        Assert.Equal(0.5, (double)_walker.CurrentSpeed, 0.01);
        Assert.Equal(-4.5, (double)_walker.Position.Y, 0.01);
    }

    [Fact]
    public void Props_and_fences_cover_the_ground_they_stand_on()
    {
        var navigation = new NavigationModel([], levelBounds: null, xCenter: 0);
        var prop = new SceneObject("Car");
        prop.Transform.Position = new(10, 0, 20);
        prop.Transform.LocalAngles = new(0, 90, 0);
        prop.AddChild(Box(new(2, 1, 4)));
        navigation.AddPropObstacle(prop, "3_1");
        // The box is 2 by 4, and the quarter turn swaps its sides: around (10, 20) it covers x 8
        // to 12 and y 19 to 21. Its part is inactive and counts all the same.
        Assert.Equal(["8 21", "8 19", "12 19", "12 21"], Corners(navigation.Obstacles[0]));

        var fence = new CombatFenceView { BreakingCollider = new SceneObject(), NavColliders = [new SceneObject()] };
        fence.BreakingCollider.Transform.LocalScale = new(4, 1, 2);
        fence.BreakingCollider.Transform.LocalAngles = new(0, 90, 0);
        navigation.AddFenceObstacle(fence, 7);
        // The fence is found at index 2, behind the prop and another obstacle the fence brought.
        // Its scale of 4 by 2, turned by 90 degrees, reaches 1 in x and 2 in y.
        Assert.Equal(["1 2", "-1 2", "-1 -2", "1 -2"], Corners(navigation.Obstacles[2]));

        navigation.RemoveFenceObstacle(7);
        // Removing the same fence again must neither fail nor take the obstacle that is expected
        // to remain.
        navigation.RemoveFenceObstacle(7);
        navigation.RemovePropObstacle("3_1");
        Assert.Single(navigation.Obstacles);
    }

    private static ActorNavigationModel Actor(FixedPoint x, FixedPoint y, FixedPoint targetX, FixedPoint targetY) =>
        new(new(x, y), speed: 2, new(targetX, targetY), radius: 0.3);

    private static SceneObject Box(Vector3 size)
    {
        var part = new SceneObject("Body") { Active = false };
        part.Add(new BoxCollider { Size = size });
        part.Add<NavMeshColliderIdentifier>();
        return part;
    }

    /// <summary>
    /// Rounds to whole numbers, so small errors of the turn don't matter, but the order of the
    /// corners does.
    /// </summary>
    private static IEnumerable<string> Corners(NavigationObstacle obstacle) =>
        obstacle.Vertices.Select(corner => $"{(double)corner.X:0} {(double)corner.Y:0}");

    /// <summary>
    /// Returns how near `_walker` came to `from`, whoever else is walking. Tests without `_walker`
    /// in their navigation ignore the result.
    /// </summary>
    private FixedPoint Walk(NavigationModel navigation, int steps, FixedVec2 from = default)
    {
        var nearest = FixedPoint.MaxValue;
        for (var step = 0; step < steps; step++)
        {
            navigation.StepSimulation(100);
            nearest = FixedPoint.Min(nearest, FixedVec2.Distance(_walker.Position, from));
        }

        return nearest;
    }
}
