namespace Korvane.Engine.Tests;

public sealed class CanvasTests
{
    private readonly UiWorld _ui = new();

    [Theory]
    [InlineData(1080, 1920, 1, 0, 1920)]
    [InlineData(1920, 1080, 0.5625f, 656.25f, 1920)]
    [InlineData(720, 1600, 0.6667f, 0, 2400)]
    public void The_canvas_is_as_large_as_fits_the_screen_and_stands_centred(float width, float height, float scale, float left, float units)
    {
        var screen = _ui.World.Use<Screen>();
        screen.Size = new Vector2(width, height);
        screen.Borders = new Vector4(0, 48, 0, 96);
        _ui.Frame();
        Assert.Equal(scale, _ui.Canvas.ScaleFactor, 0.001);
        Assert.Equal(new Vector2(1080, units), _ui.Canvas.Rect.Size);
        Assert.Equal(new Vector4(0, 48 / scale, 0, 96 / scale), _ui.Canvas.Borders, Near);
        Assert.Equal(new Vector4(left, 0, 1080 * _ui.Canvas.ScaleFactor, height), _ui.Place(_ui.Canvas.Owner), Near);
        Assert.Equal(new Vector2(-540, -units / 2), _ui.Canvas.ScreenToCanvas(new Vector2(left, 0)), Near);
    }

    [Fact]
    public void What_is_to_reach_the_edges_of_the_window_follows_its_size()
    {
        var bar = _ui.Show(new UiNode { new WindowFitter(), new UiNode { new UiShape() }.Size(100, 50).Anchor(At.Right).Out(out var last) }.Top(50, 0, 24));
        Assert.Equal(new Vector4(24, 1870, 1032, 50), _ui.Place(bar));
        _ui.World.Use<Screen>().Size = new Vector2(3840, 1920);
        _ui.Frame();
        Assert.Equal(new Vector4(24, 1870, 3792, 50), _ui.Place(bar), Near);
        Assert.Equal(new Vector4(3716, 1870, 100, 50), _ui.Place(last), Near);
    }

    [Fact]
    public void A_wide_window_makes_room_for_what_is_docked()
    {
        var top = _ui.Show(new UiNode { new WindowFitter { Yields = Yielding.AtTop } }.Top(50));
        var foot = _ui.Show(new UiNode { new WindowFitter { Yields = Yielding.AtFoot } }.Bottom(50));
        var tools = _ui.Show(new UiNode { new WindowFitter { Yields = Yielding.AtFoot }, new UiNode().Size(100, 100).Anchor(At.LowerRight).Out(out var tool) }.Fill());
        var screen = new UiNode("Screen") { new Canvas(), new UiNode { new Standing { Docked = true } }.Fill().Out(out var sheet) };
        var popups = new SceneObject("Popups");
        _ui.World.ActiveScene.Add(popups);
        popups.AddChild(new SceneObject("First")).AddChild(_ui.Canvas.Owner);
        popups.AddChild(new SceneObject("Second")).AddChild(screen);

        _ui.World.Use<Screen>().Size = new Vector2(3840, 1920);
        _ui.Frame(60);
        Assert.Equal(new Vector4(3840 - 1080 - 32, 0, 1080, 1920), _ui.Place(sheet), Near);
        Assert.Equal(new Vector4(0, 0, 3840 - 1080 - 64, 50), _ui.Place(foot), Near);
        Assert.Equal(new Vector4(0, 1870, 3840, 50), _ui.Place(top), Near);
        Assert.Equal(new Vector4(0, 0, 3840 - 1080 - 64, 1920), _ui.Place(tools), Near);
        Assert.Equal(new Vector4(3840 - 1080 - 64 - 100, 0, 100, 100), _ui.Place(tool), Near);

        var cover = new UiNode("Cover") { new Canvas { SortingOrder = 1 }, new Standing() };
        popups.AddChild(new SceneObject("Third")).AddChild(cover);
        _ui.Frame();
        Assert.Equal(new Vector4(1380, 0, 1080, 1920), _ui.Place(cover), Near);

        _ui.World.Use<Screen>().Size = new Vector2(2080, 1920);
        _ui.Frame(60);
        Assert.Equal(new Vector4(500, 0, 1080, 1920), _ui.Place(sheet), Near);
        Assert.Equal(new Vector4(0, 0, 2080, 50), _ui.Place(foot), Near);
    }

    [Theory]
    [InlineData(false, 100)]
    [InlineData(false, 50)]
    [InlineData(true, 100)]
    public void A_canvas_before_a_camera_fills_its_view_at_any_distance(bool orthographic, float distance)
    {
        var camera = new SceneObject("Camera") { Transform = { LocalPosition = new Vector3(3, 2, 1), LocalAngles = new Vector3(10, 70, 0) } }
            .Add(new Camera { Orthographic = orthographic, FieldOfView = 54 });
        _ui.World.ActiveScene.Add(camera.Owner);
        _ui.Canvas.Camera = camera;
        _ui.Canvas.Mode = CanvasMode.Camera;
        _ui.Canvas.PlaneDistance = distance;
        var item = _ui.Show(new UiNode().Size(100, 50).Anchor(At.LowerLeft));

        Assert.Equal(new Vector4(0, 0, 100, 50), _ui.Place(item), Near);
        var seen = camera.WorldToViewport(item.Transform.Position);
        Assert.Equal(new Vector3(0, 0, distance), seen, (a, b) => (a - b).Length() < 0.01f);
        Assert.Equal(item.Transform.Position, camera.ViewportToWorld(seen), (a, b) => (a - b).Length() < 0.01f);

        // Nearer to the camera things look larger, but only with perspective.
        item.Transform.LocalPosition += new Vector3(0, 0, -_ui.Canvas.Rect.Height / 4);
        Assert.Equal(orthographic, _ui.Place(item).Z < 100.5f);
    }

    [Fact]
    public void A_canvas_in_the_world_goes_along_with_what_bears_it()
    {
        var camera = _ui.World.ActiveScene.Add(new SceneObject("Camera")).Add(new Camera { Orthographic = true });
        (_ui.Canvas.Camera, _ui.Canvas.Mode) = (camera, CanvasMode.World);
        var bearer = _ui.World.ActiveScene.Add(new SceneObject("Bearer"));
        _ui.Canvas.Transform.SetParent(bearer.Transform, keepWorld: false);
        bearer.Transform.Position = new Vector3(0, 0, 10);
        _ui.Show(new UiNode { new UiShape() }.Size(1, 1));
        var before = Assert.Single(Drawn()).Origin;
        bearer.Transform.Position += camera.Transform.Right;
        _ui.Frame();
        Assert.True(Assert.Single(Drawn()).Origin.X > before.X + 1);
    }

    [Fact]
    public void Canvases_draw_by_camera_order_distance_and_place()
    {
        Camera low = Add(new Camera { Depth = 1 }), high = Add(new Camera { Depth = 2 });
        Add(new Canvas { Mode = CanvasMode.Camera, Camera = high, SortingOrder = -5 }, "5");
        Add(new Canvas { Mode = CanvasMode.Camera, Camera = low, SortingOrder = 3, PlaneDistance = 60 }, "4");
        Add(new Canvas { Mode = CanvasMode.Camera, Camera = low, SortingOrder = 3, PlaneDistance = 70 }, "3");
        Add(new Canvas { Mode = CanvasMode.Camera, Camera = low, SortingOrder = 2 }, "1");
        Add(new Canvas { Mode = CanvasMode.Camera, Camera = low, SortingOrder = 2 }, "2");
        _ui.Frame();
        Assert.Equal("1 2 3 4 5 Canvas", string.Join(' ', _ui.World.Use<CanvasService>().Canvases.Select(c => c.Owner.Name)));

        T Add<T>(T component, string name = "") where T : SceneComponent =>
            _ui.World.ActiveScene.Add(new UiNode(name)).Add(component);
    }

    [Fact]
    public void Shapes_draw_shadow_footing_and_face()
    {
        var shadow = new Shadow(4, 10, Color.Black);
        _ui.Show(new UiNode
        {
            new UiShape { Color = Color.White, Corners = new Corners(90, 18), Footing = 8, FootingColor = Color.Black, Shadow = shadow }.Out(out var shape),
        }.Size(100, 112).Anchor(At.LowerLeft, 200, 100));

        var drawn = Drawn();
        Assert.Equal([new Vector2(200, 96), new Vector2(200, 100), new Vector2(200, 108)], drawn.Select(e => e.Origin), (a, b) => Near(a, b));
        Assert.Equal([112f, 104f, 104f], drawn.Select(e => e.Size.Y));
        // Round tops that would meet shrink with the foot.
        Assert.Equal(new Vector4(50, 50, 10, 10), drawn[2].Radii, Near);

        shape.Sink = 6;
        _ui.Frame();
        Assert.Equal([106f, 104f, 104f], Drawn().Select(e => e.Size.Y));
    }

    [Fact]
    public void Groups_fade_and_masks_cut_what_lies_below_them()
    {
        _ui.Show(new UiNode
        {
            new UiGroup { Alpha = 0.5f }.Out(out var outer),
            new UiMask(),
            new UiNode { new UiShape(), new UiGroup { Alpha = 0.5f }.Out(out var inner) }.Size(400, 40).Anchor(At.LowerLeft, 50),
            new UiNode { new UiShape() }.Size(40, 40).Anchor(At.LowerLeft, 150),
        }.Size(100, 100).Anchor(At.LowerLeft));

        var only = Assert.Single(Drawn());
        Assert.Equal(new Vector4(0, 0, 100, 100), only.Clip, Near);
        Assert.Equal(0.25f, only.Top.A);
        inner.IgnoreParents = true;
        _ui.Frame();
        Assert.Equal(0.5f, Assert.Single(Drawn()).Top.A);
        inner.IgnoreParents = false;
        outer.Alpha = 0;
        _ui.Frame();
        Assert.Empty(Drawn());
    }

    [Fact]
    public void A_canvas_that_is_off_draws_nothing_and_lives_on()
    {
        _ui.Show(new UiNode { new UiShape() }.Size(10, 10));
        _ui.Canvas.Draws = false;
        _ui.Frame();
        Assert.Empty(Drawn());
        Assert.True(_ui.Canvas.AtWork);
        _ui.Canvas.Draws = true;
        _ui.Frame();
        Assert.Single(Drawn());
    }

    [Fact]
    public void Images_fill_partly_keep_proportions_and_stretch_between_their_slices()
    {
        var picture = new Picture(20, 10);
        _ui.Show(new UiNode { new UiImage { Sprite = picture, FillAmount = 0.25f }.Out(out var image) }.Size(100, 100).Anchor(At.LowerLeft));
        Assert.Equal(new Vector4(0, 0, 25, 100), Assert.Single(Drawn()).Clip, Near);

        image.FillFrom = FillFrom.Clockwise;
        _ui.Frame();
        Assert.Equal(0.25f, Assert.Single(Drawn()).Sweep);
        image.FillAmount = 0;
        _ui.Frame();
        Assert.Empty(Drawn());

        image.FillAmount = 1;
        image.KeepProportions = true;
        _ui.Frame();
        Assert.Equal(new Vector2(100, 50), Assert.Single(Drawn()).Size);

        image.KeepProportions = false;
        image.Sprite = new Sprite(picture) { Slices = new Vector4(4, 2, 6, 3) };
        _ui.Frame();
        var pieces = Drawn();
        Assert.Equal(9, pieces.Length);
        Assert.Equal(new Vector2(90, 95), pieces[4].Size);
        Assert.Equal(new Vector4(0.2f, 0.2f, 0.7f, 0.7f), pieces[4].Source, Near);
    }

    [Fact]
    public void A_broken_graphic_is_told_once_and_the_rest_still_shows()
    {
        var log = new List<string>();
        _ui.World.Log.Written += (text, _, _) => log.Add(text);
        _ui.Show(new UiNode { new Broken(), new UiShape() }.Size(10, 10).Out(out SceneObject item));
        item.Rect().Width = 20;
        _ui.Frame();
        Assert.Single(Drawn());
        Assert.Contains("Broken", Assert.Single(log));
    }

    private UiElement[] Drawn() => _ui.Canvas.DrawList.Elements.ToArray();
    private static bool Near(Vector4 a, Vector4 b) => (a - b).Length() < 0.05f;
    private static bool Near(Vector2 a, Vector2 b) => (a - b).Length() < 0.05f;

    private sealed class Broken : UiGraphic
    {
        protected internal override void Paint(UiPainter painter) => throw new InvalidOperationException("no ink");
    }
}
