namespace Korvane.Engine.Tests.Drawing;

public sealed class SightTests
{
    private readonly World _world = new();
    private readonly Camera _camera = new() { Far = 100 };

    public SightTests()
    {
        var eye = new SceneObject("Eye");
        eye.Transform.Position = new Vector3(0, 1, 0);
        eye.Add(_camera);
        _world.ActiveScene.Add(eye);
    }

    [Theory]
    [InlineData(0, 10, true)]
    [InlineData(0, -10, false)]
    [InlineData(20, 10, false)]
    [InlineData(3.7f, 10, true)] // the edge of the view is at 3.2
    [InlineData(0, 150, false)]
    public void A_camera_sees_what_lies_before_it(float x, float z, bool seen)
    {
        var cube = Add(new Vector3(x, 1, z));
        _world.Frame(0.02f);
        Assert.Equal(seen, cube.Seen);
        Assert.Equal(seen ? 1 : 0, _camera.Sight.Solid.Count);
    }

    [Fact]
    public void Layers_hide_and_end_at_their_own_distance()
    {
        MeshView near = Add(new Vector3(0, 1, 10)), far = Add(new Vector3(0, 1, 30.1f)), hidden = Add(new Vector3(0, 1, 10));
        near.Owner.Layer = far.Owner.Layer = Layers.Number("MapDecor");
        hidden.Owner.Layer = Layers.Number("Ragdoll");
        _camera.LayerDistances[near.Owner.Layer] = 30;
        _camera.CullingMask = ~Layers.Mask("Ragdoll");
        _world.Frame(0.02f);
        Assert.Equal((true, false, false), (near.Seen, far.Seen, hidden.Seen));
        Assert.Equal([near], _camera.Sight.Shadows.Select(e => e.Drawable));
    }

    [Fact]
    public void Things_draw_in_an_order_that_looks_right()
    {
        MeshView far = Add(new Vector3(0, 1, 20)), near = Add(new Vector3(0, 1, 5));
        MeshView farGlass = Add(new Vector3(0, 1, 18)), nearGlass = Add(new Vector3(0, 1, 6));
        farGlass.Color = nearGlass.Color = Color.White.WithAlpha(0.5f);
        MeshView road = Add(new Vector3(0, 0, 8)), ground = Add(new Vector3(0, 0, 9));
        (road.GroundOrder, ground.GroundOrder) = (2, 1);
        var name = _world.ActiveScene.Add("Name").Add(new PictureView { Picture = new Picture(1, 1), ShowsOver = 3 });
        name.Transform.Position = new(0, 1, 10);
        _world.Frame(0.02f);
        Assert.Equal([near, far], _camera.Sight.Solid.Select(e => e.Drawable));
        Assert.Equal([farGlass, nearGlass], _camera.Sight.SeeThrough.Select(e => e.Drawable));
        Assert.Equal([ground, road], _camera.Sight.Ground.Select(e => e.Drawable));
        Assert.Equal([name], _camera.Sight.Words.Select(e => e.Drawable));
    }

    [Fact]
    public void A_shadow_falls_into_the_view_from_outside()
    {
        _world.Use<WorldLight>().Turn(_world.Use<WorldLight>().Palette with { ToSun = new Vector3(1, 1, 0) });
        var tower = Add(new Vector3(15, 15, 10));
        _world.Frame(0.02f);
        Assert.False(tower.Seen);
        Assert.Equal([tower], _camera.Sight.Shadows.Select(e => e.Drawable));
    }

    [Fact]
    public void Becoming_visible_is_told_once_each_time()
    {
        var cube = Add(new Vector3(0, 1, 10));
        var witness = new Witness();
        cube.Owner.Add(witness);
        _world.Frame(0.02f);
        _world.Frame(0.02f);
        Assert.Equal(1, witness.Count);
        cube.Transform.Position = new Vector3(0, 1, -10);
        _world.Frame(0.02f);
        cube.Transform.Position = new Vector3(0, 1, 10);
        _world.Frame(0.02f);
        Assert.Equal(2, witness.Count);
        cube.Owner.Active = false;
        cube.Owner.Active = true;
        _world.Frame(0.02f);
        Assert.Equal(3, witness.Count);
    }

    private MeshView Add(Vector3 at)
    {
        MeshVertex[] corners = [new() { Position = new Vector3(-0.5f) }, new() { Position = new Vector3(0.5f) }, new() { Position = new Vector3(0.5f, -0.5f, 0) }];
        var view = new MeshView { Mesh = new Mesh("corner", corners) };
        var owner = new SceneObject("Thing");
        owner.Transform.Position = at;
        owner.Add(view);
        _world.ActiveScene.Add(owner);
        return view;
    }

    private sealed class Witness : SceneComponent
    {
        public int Count { get; private set; }

        protected internal override void OnBecameVisible() => Count++;
    }
}
