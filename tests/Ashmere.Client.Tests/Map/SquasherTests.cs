namespace Ashmere.Client.Tests.Map;

using System.Numerics;
using Ashmere.Client.Services;
using Ashmere.Map;
using Ashmere.Model;

public sealed class SquasherTests
{
    private readonly World _world = new();

    public SquasherTests()
    {
        Tunables.Set();
        GameFeatureManager.Instance.Init(new PlayerModel());
        Squasher.Configure(farDistance: 300, nearDistance: 100, squashedHeight: 2);
        var eye = _world.ActiveScene.Add("Camera");
        eye.Transform.Position = new(0, 0, -20);
        eye.Add<Camera>();
    }

    [Theory]
    [InlineData(20, 350, 1)]
    [InlineData(20, 200, 0.6f)] // halfway between full and squashed: 2 m for half of its height
    [InlineData(20, 60, 0.2f)]
    [InlineData(20, 0, 0.01f)]
    [InlineData(3, 60, 1)] // a shed is lower than that anyway
    public void The_nearer_the_player_the_lower_a_house(float height, float distance, float scale)
    {
        var house = Build(height);
        Run(30, new(distance, 0, 0));
        Assert.Equal(scale, house.LocalScale.Y, 0.001f);
    }

    [Fact]
    public void Houses_rise_before_the_player_s_eyes_and_lie_down_softly()
    {
        Transform seen = Build(20), behind = Build(20);
        behind.Position = new(0, 0, -500);
        Vector3 far = new(1000, 0, 0), inside = default;
        Run(3, far);
        Assert.InRange(seen.LocalScale.Y, 0.2f, 0.9f);
        Assert.Equal(1, behind.LocalScale.Y);
        Run(30, far);
        Assert.Equal(1, seen.LocalScale.Y);
        Run(2, inside);
        Assert.InRange(seen.LocalScale.Y, 0.2f, 0.9f);
        Run(30, inside);
        Assert.Equal(0.01f, seen.LocalScale.Y, 0.001f);
    }

    [Fact]
    public void Houses_lie_flat_where_something_of_the_players_stands()
    {
        var house = Build(20);
        var safehouse = _world.ActiveScene.Add("Safehouse");
        safehouse.Transform.Position = new(8, 0, 0);
        safehouse.Add(new FreeGround { Radius = 10 });
        Run(30, new(60, 0, 0));
        Assert.Equal(0.01f, house.LocalScale.Y, 0.001f);
        safehouse.Active = false;
        Run(30, new(60, 0, 0));
        Assert.Equal(0.2f, house.LocalScale.Y, 0.001f);
    }

    private Transform Build(float height)
    {
        var house = new SceneObject("House");
        var corners = new MeshVertex[3];
        (corners[1].Position, corners[2].Position) = (new(1, height, 0), new(0, 0, 1));
        house.Add(new MeshView { Mesh = new Mesh("House", corners) });
        house.Add<Squasher>();
        return _world.ActiveScene.Add(house).Transform;
    }

    private void Run(int frames, Vector3 player)
    {
        for (var i = 0; i < frames; i++)
        {
            Squasher.OnMapViewUpdate(player);
            _world.Frame(0.04f);
        }
    }
}
