namespace Ashmere.Content.Tests;

using System.Numerics;
using Ashmere.Content.Environments;

public sealed class ShoreTests
{
    private readonly World _world = new();
    private readonly SceneObject _shore;
    private readonly ShoreView _view;

    public ShoreTests()
    {
        _world.Use<Screen>().Size = new Vector2(720, 1280);
        _shore = Shore.Build();
        _world.ActiveScene.Add(_shore);
        _view = _shore.Get<ShoreView>()!;
        Run();
    }

    [Fact]
    public void The_water_is_mirrored_once_for_each_size_of_the_window()
    {
        var tall = _view.Water.Mirror!;
        Assert.Equal((720, 1280, false), (tall.Width, tall.Height, _view.Mirror.Enabled));
        _world.Use<Screen>().Size = new Vector2(1600, 900);
        _world.Frame(0.02f);
        Assert.True(_view.Mirror.Enabled);
        Run();
        var wide = _view.Water.Mirror!;
        Assert.Equal((1600, 900, false, true), (wide.Width, wide.Height, _view.Mirror.Enabled, tall.Released));
    }

    [Fact]
    public void Narrow_windows_show_as_much_from_side_to_side()
    {
        Vector3 stone = new(1.3f, 1, 4.6f);
        var before = _view.Front.WorldToViewport(stone).X;
        _world.Use<Screen>().Size = new Vector2(540, 1280);
        Run();
        Assert.Equal(before, _view.Front.WorldToViewport(stone).X, 3);
    }

    [Fact]
    public void Nothing_stays_in_the_graphics_memory()
    {
        var mirror = _view.Water.Mirror!;
        var views = _shore.GetAllBelow<MeshView>();
        _shore.Destroy();
        _world.Frame(0.02f);
        Assert.True(mirror.Released);
        Assert.All(views, view => Assert.True(view.Mesh!.Released));
        Assert.Empty(_world.Use<DrawingService>().Cameras);
    }

    private void Run()
    {
        for (var i = 0; i < 5; i++)
            _world.Frame(0.02f);
    }
}
