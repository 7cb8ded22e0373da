namespace Korvane.Engine.Tests.Drawing;

public sealed class StillMeshesTests
{
    private readonly World _world = new();
    private readonly Camera _camera = new() { Far = 1000 };
    private readonly List<MeshView> _houses = [];

    public StillMeshesTests()
    {
        var eye = new SceneObject("Eye");
        eye.Transform.Position = new Vector3(50, 10, -100);
        eye.Add(_camera);
        _world.ActiveScene.Add(eye);
        for (var i = 0; i < 20; i++)
            _houses.Add(Add(new Vector3(5 + i * 4, 0, 50)));
    }

    private int Drawn => _camera.Sight.Solid.Count;

    [Fact]
    public void Neighbours_of_one_kind_are_drawn_as_one_once_they_rest()
    {
        Run(1);
        Assert.Equal(20, Drawn);
        Run(20);
        Assert.Equal(1, Drawn);
        var all = Assert.IsType<MeshView>(_camera.Sight.Solid[0].Drawable).Mesh!;
        Assert.Equal(60, all.Vertices.Length);
        Assert.Equal(76, all.Max.X - all.Min.X, 3f);

        Add(new Vector3(50, 0, 50)).Material = new Material("Brick");
        Add(new Vector3(50, 0, 150));
        Run(20);
        Assert.Equal(3, Drawn); // another material, another cell
    }

    [Fact]
    public void Who_changes_is_drawn_alone_until_it_rests_again()
    {
        Run(20);
        _houses[3].Transform.LocalScale = new Vector3(1, 0.4f, 1);
        Run(4);
        Assert.Equal(2, Drawn);
        Run(20);
        Assert.Equal(2, Drawn); // who moved once may move again
        Run(30);
        Assert.Equal(1, Drawn);

        _houses[3].Owner.Destroy();
        _houses[4].Owner.Active = false;
        Run(1);
        Assert.Equal(54, ((MeshView)_camera.Sight.Solid[0].Drawable).Mesh!.Vertices.Length);
        _houses[4].Owner.Active = true;
        Run(20);
        Assert.Equal(1, Drawn);
    }

    [Fact]
    public void A_map_that_moves_as_a_whole_stays_merged()
    {
        Run(20);
        var before = Middle();
        foreach (var house in _houses)
            house.Transform.Position += new Vector3(0, 0, 500);
        Run(1);
        Assert.Equal(1, Drawn);
        Assert.Equal(500, Middle().Z - before.Z, 0.1f);

        Vector3 Middle()
        {
            var all = (MeshView)_camera.Sight.Solid[0].Drawable;
            return all.Transform.ToWorld((all.Mesh!.Min + all.Mesh.Max) / 2);
        }
    }

    [Fact]
    public void Who_is_switched_off_with_all_neighbours_comes_back_with_them()
    {
        Run(20);
        Switch(false);
        Assert.Equal(0, Drawn);
        _houses[0].Color = new Color(1, 0, 0);
        _houses[1].Owner.Destroy();
        Assert.Null(_houses[1].Member);
        _houses.RemoveAt(1);
        Run(1);
        Switch(true);
        Assert.Equal(2, Drawn); // who changed meanwhile is alone

        Switch(false);
        _houses[5].Owner.Active = true;
        Run(1);
        Assert.Equal(3, Assert.IsType<MeshView>(_camera.Sight.Solid[0].Drawable).Mesh!.Vertices.Length);

        void Switch(bool on)
        {
            _houses.ForEach(house => house.Owner.Active = on);
            Run(1);
        }
    }

    [Fact]
    public void A_mirrored_face_keeps_its_outside()
    {
        _houses[0].Transform.LocalScale = new Vector3(-1, 1, 1);
        Run(20);
        var merged = ((MeshView)_camera.Sight.Solid[0].Drawable).Mesh!.Vertices;
        for (var i = 0; i < merged.Length; i += 3)
        {
            var outside = Vector3.Cross(merged[i + 1].Position - merged[i].Position, merged[i + 2].Position - merged[i].Position);
            Assert.True(Vector3.Dot(outside, merged[i].Normal) > 0);
        }
    }

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
            _world.Frame(0.02f);
    }

    private MeshView Add(Vector3 at)
    {
        var normal = -Vector3.UnitZ;
        MeshVertex[] corners =
        [
            new() { Position = new Vector3(0, 0, 0), Normal = normal, Color = uint.MaxValue },
            new() { Position = new Vector3(0, 3, 0), Normal = normal, Color = uint.MaxValue },
            new() { Position = new Vector3(3, 3, 0), Normal = normal, Color = uint.MaxValue },
        ];
        var view = new MeshView { Mesh = new Mesh("House", corners), Still = true };
        var owner = new SceneObject("House");
        owner.Transform.Position = at;
        owner.Add(view);
        _world.ActiveScene.Add(owner);
        return view;
    }
}
