/*
 * Checks `EditorARController`, which gathers the scene under a root at the player's feet, lets
 * keys move the eye and puts the scene back in the end. The order is `Init`, some frames until the
 * root is reported, `Reposition` as often as wanted, then `Terminate`. The second test needs only
 * `Init` and asks `HitTest` what lies under the middle of the screen.
 */
namespace Ashmere.Client.Tests.Combat;

using System.Numerics;
using Ashmere.Combat;

public sealed class SimulatedFloorTests
{
    private readonly World _world = new();
    private readonly Camera _eye;

    public SimulatedFloorTests()
    {
        var eye = _world.ActiveScene.Add("Eye");
        eye.Transform.Position = new(1, 1.6f, 2);
        _eye = eye.Add(new Camera());
        // Stands for what keeps an eye out of the scene that moves.
        eye.Add(new Canvas());
    }

    [Fact]
    public void The_scene_gathers_follows_the_player_and_is_where_it_was_in_the_end()
    {
        SceneObject chair = _world.ActiveScene.Add("Chair"), lamp = _world.ActiveScene.Add("Lamp");
        (chair.Transform.Position, chair.Transform.Rotation) = (new(4, 0, 4), Angles.ToRotation(0, 30));
        // Hidden beforehand, so the end can show that `Terminate` restores the former state
        // instead of switching everything on.
        lamp.Active = false;
        Transform? root = null;
        var floor = _world.ActiveScene.Add("Floor").Add<EditorARController>();
        // Subscribed before `Init`, so the report of the root can't be missed.
        floor.InitialisedHandler += found => root = found;
        floor.Init(_eye);
        Run(0.5f);
        Assert.False(chair.ActiveInHierarchy || _eye.Fog);
        Run(1);
        Assert.True(chair.ActiveInHierarchy);
        // The root lies below the eye, at its x and z but at height 0.
        Assert.Equal(new Vector3(1, 0, 2), root!.Position);

        _world.Use<InputService>().KeyDown(Key.W);
        Run(2);
        _world.Use<InputService>().KeyUp(Key.W);
        // Two seconds of walking lead from z 2 to 5.6, which is 1.8 a second, at an unchanged
        // height.
        Assert.Equal(0, Vector3.Distance(new(1, 1.6f, 5.6f), _eye.Transform.Position), 0.1f);
        _eye.Transform.Rotation = Angles.ToRotation(0, 90);
        floor.Reposition();
        Assert.Equal(0, Vector3.Distance(_eye.Transform.Position with { Y = 0 }, root.Position), 1e-3f);
        // The chair is carried along with the root, so it must have left its old place.
        Assert.NotEqual(0, Vector3.Distance(new(4, 0, 4), chair.Transform.Position), 0.5f);

        floor.Terminate();
        Assert.Equal(0, Vector3.Distance(new(4, 0, 4), chair.Transform.Position), 1e-3f);
        Assert.Equal(30, Angles.FromRotation(chair.Transform.Rotation).Y, 0.01f);
        // The roots are back in their first order, and neither the floor nor the gathering root is
        // left among them.
        Assert.Equal([_eye.Owner, chair, lamp], _world.ActiveScene.Roots);
        Assert.True(_eye.Fog && !lamp.Active);
    }

    [Fact]
    public void Only_the_floor_is_hit()
    {
        var floor = _world.ActiveScene.Add("Floor").Add<EditorARController>();
        floor.Init(_eye);
        _eye.Transform.Rotation = Angles.ToRotation(45, 0);
        var table = _world.ActiveScene.Add("Table");
        table.Transform.Position = new(1, 0.5f, 3);
        table.Add(new BoxCollider());
        // The table is in the way of the look, but it isn't on the floor's layer and doesn't
        // count.
        Assert.False(floor.HitTest(_eye.PixelSize / 2, out _));

        var plane = _world.ActiveScene.Add("Plane");
        plane.Layer = Layers.Number("Floor");
        // Two high and centred at -1, so its top is at height 0. Looking down by 45 degrees from
        // 1.6 up, the ray lands 1.6 ahead: 2 + 1.6 = 3.6.
        plane.Add(new BoxCollider { Center = new(0, -1, 0), Size = new(100, 2, 100) });
        Assert.True(floor.HitTest(_eye.PixelSize / 2, out var place));
        Assert.Equal(0, Vector3.Distance(new(1, 0, 3.6f), place), 0.01f);
    }

    private void Run(float seconds)
    {
        for (; seconds > 0; seconds -= 0.02f)
            _world.Frame(0.02f);
    }
}
