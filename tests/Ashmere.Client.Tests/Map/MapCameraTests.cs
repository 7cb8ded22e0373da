namespace Ashmere.Client.Tests.Map;

using System.Numerics;
using Ashmere.Client.Services;
using Ashmere.Map;
using Ashmere.Model;
using Ashmere.StoryEngine;
using Ashmere.UX;

public sealed class MapCameraTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;
    private readonly World _world = new();
    private readonly MapCamera _camera;

    public MapCameraTests()
    {
        _world.Use<Folders>().Persistent = _folder;
        Tunables.Set();
        GameFeatureManager.Instance.Init(new PlayerModel());
        SceneObject pivot = _world.ActiveScene.Add("Pivot"), eye = new("Camera");
        eye.Add<Camera>();
        MapCamera.Zoom = 1;
        _camera = eye.Add(new MapCamera
        {
            UXConfig = new UXConfig(),
            MaxZoom = { Distance = 100, Pitch = 30, FOV = 50 },
            MinZoom = { Distance = 300, Pitch = 60, FOV = 40 },
        });
        pivot.AddChild(eye);
        _camera.SetHeadingMode(MapHeadingMode.LookAround);
        _camera.SetTargetHeading(0, animate: false);
        Run(1);
    }

    private Transform Eye => _camera.Transform;

    public void Dispose() => Leftovers.Clear(_folder);

    [Fact]
    public void Wheel_and_fingers_zoom_between_two_views()
    {
        Assert.Equal(0, Vector3.Distance(new(0, 50, -86.6f), Eye.Position), 0.1f);
        _camera.TurnWheel(-3);
        var last = MapCamera.Zoom;
        for (var i = 0; i < 20; i++)
        {
            Run(1);
            Assert.InRange(last - MapCamera.Zoom, 0, 0.1f); // smoothly
            last = MapCamera.Zoom;
        }

        Assert.Equal(0.75f, last, 0.01f);
        _camera.ZoomPan(-2, 0);
        Run(1);
        Assert.Equal(0, Vector3.Distance(new(0, 259.8f, -150), Eye.Position), 0.1f);
        Assert.Equal(40, _camera.GetCamera().FieldOfView);
    }

    [Fact]
    public void A_fast_spin_goes_on_and_a_slow_one_stops()
    {
        _camera.ZoomPan(0, 8);
        Run(1);
        _camera.EndZoomPan();
        Run(60);
        Assert.InRange(_camera.GetHeading(), 20, 140);
        var rest = _camera.GetHeading();
        _camera.ZoomPan(0, 0.001f);
        _camera.EndZoomPan();
        Run(10);
        Assert.Equal(rest, _camera.GetHeading(), 0.1f);
        Assert.Equal(rest, Eye.Parent!.LocalAngles.Y, 0.1f);
    }

    [Fact]
    public void It_flies_to_a_marker_and_comes_back()
    {
        var home = Eye.Position;
        var marker = _world.ActiveScene.Add("Marker");
        marker.Transform.Position = new(60, 0, 40);
        _camera.MoveToTarget(marker.Transform);
        Run(60);
        Assert.Equal(40, Eye.Position.Y, 0.1f);
        // The lower half belongs to a sheet.
        var seen = _camera.GetCamera().WorldToViewport(marker.Transform.Position);
        Assert.Equal(0.5f, seen.X, 0.01f);
        Assert.InRange(seen.Y, 0.55f, 0.8f);
        _camera.ResetMove();
        var last = Eye.Position;
        for (var i = 0; i < 40; i++)
        {
            // The player doesn't wait: he walks on and turns the map.
            Eye.Parent!.Position = new(Math.Min(i, 20), 0, 0);
            _camera.ZoomPan(0, i < 20 ? 4.5f : 0);
            Run(1);
            Assert.InRange(Vector3.Distance(last, Eye.Position), 0, 12);
            last = Eye.Position;
        }

        Assert.Equal(0, Vector3.Distance(new(home.Z + 20, home.Y, 0), last), 0.1f);
        Assert.Equal(1, Vector3.Dot(Eye.Forward, Vector3.Normalize(Eye.Parent!.Position - last)), 0.001f);
    }

    [Theory]
    [InlineData(720, 1280)]
    [InlineData(1920, 1080)]
    [InlineData(2560, 1080)]
    public void The_player_and_what_a_sheet_tells_of_stay_in_the_picture_that_it_leaves(int width, int height)
    {
        _world.Use<Screen>().Size = new(width, height);
        var home = Eye.Position;
        var sheet = new UiNode("Sheet") { new Standing { Docked = true } }.Bottom(1000);
        _world.ActiveScene.Add("Screen").AddChild(new UiNode("Canvas") { new Canvas().Out(out var canvas), sheet });
        var marker = _world.ActiveScene.Add("Marker").Transform;
        // From the left edge of the picture to the right one, near and far.
        foreach (var (x, z) in ((float, float)[])[(-0.5f, -50), (0.5f, -50), (-0.5f, 20), (0.5f, 20), (0, 90)])
        {
            var place = marker.Position = new(x * (z + 107) * 0.85f * width / height, 0, z);
            _camera.Details = (sheet.Rect(), marker);
            Run(60);
            var corner = canvas.WorldToScreen(sheet.Rect().ToWorld(new(sheet.Rect().Corner + new Vector2(0, 1000), 0))) / new Vector2(width, height);
            foreach (var feet in (Vector3[])[place, Eye.Parent!.Position])
            {
                var seen = _camera.GetCamera().WorldToViewport(feet);
                Assert.InRange(seen.X, 0.02f, width > height ? corner.X - 0.02f : 0.98f);
                Assert.InRange(seen.Y, width > height ? 0.1f : corner.Y, 0.9f);
            }
        }

        // Nor does the map leap when the window becomes upright.
        var before = Eye.Position;
        _world.Use<Screen>().Size = new(720, 1280);
        Run(1);
        Assert.InRange(Vector3.Distance(before, Eye.Position), 0, 4);
        sheet.Active = false;
        _camera.Details = null;
        Run(60);
        Assert.Equal(0, Vector3.Distance(home, Eye.Position), 0.1f);
    }

    [Fact]
    public void A_sheet_beside_the_map_leaves_a_far_marker_in_the_middle_of_the_rest()
    {
        _world.Use<Screen>().Size = new(1920, 1080);
        _world.ActiveScene.Add("Sheet").Add(new Standing { Docked = true });
        var marker = _world.ActiveScene.Add("Marker");
        marker.Transform.Position = new(0, 0, 250);
        _camera.MoveToTarget(marker.Transform);
        Run(60);
        Assert.InRange(_camera.GetCamera().WorldToViewport(marker.Transform.Position).X, 0.3f, 0.37f);
        var before = Eye.Position;
        _camera.ResetMove();
        Run(1);
        Assert.InRange(Vector3.Distance(before, Eye.Position), 0, 4);
    }

    [Fact]
    public void A_forced_view_from_afar_ends_where_it_began()
    {
        _camera.ZoomPan(-0.4f, 0);
        _camera.ForceZoomOut();
        _camera.ZoomPan(0.2f, 0); // ignored
        Run(20);
        Assert.Equal(0, MapCamera.Zoom);
        _camera.ResetToBeforeForceZoom();
        Run(20);
        Assert.Equal(0.6f, MapCamera.Zoom, 0.001f);
    }

    [Fact]
    public void A_pinch_that_goes_on_is_told_and_the_zoom_is_there_at_the_next_start()
    {
        List<GameEvent> events = [];
        StoryManager.Instance.Init(null!, null!, null!);
        StoryManager.Instance.AlwaysSendGameEventListeners += (e, _) => events.Add(e);
        foreach (var pinch in new[] { -0.05f, -0.05f, 0.05f, -0.05f, -0.05f })
        {
            _camera.ZoomPan(pinch, 0);
            Run(1);
        }

        Assert.Equal([GameEvent.CameraPinchZoomedOut, GameEvent.CameraPinchZoomedOut], events);
        _world.Quit();
        Assert.Equal(0.85f, _world.Use<Preferences>().GetFloat("MapCamera.Zoom"), 0.001f);
    }

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
            _world.Frame(1 / 30f);
    }
}
