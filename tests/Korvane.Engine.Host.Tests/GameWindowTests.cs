namespace Korvane.Engine.Host.Tests;

using System.Numerics;

/// <summary>Draws small scenes in a real window and looks at their pixels. `./test` provides a display.</summary>
public sealed class GameWindowTests
{
    private static readonly Color s_red = new(1, 0, 0), s_green = new(0, 1, 0), s_blue = new(0, 0, 1);

    [Fact]
    public void A_frame_shows_the_world_and_the_canvases_before_it()
    {
        Assert.SkipWhen(GameWindow.Obstacle != null, GameWindow.Obstacle ?? "");
        var world = new World();
        var errors = new List<string>();
        world.Log.Written += (text, trace, kind) => errors.AddRange(kind is LogKind.Error or LogKind.Exception ? [text + trace] : []);
        using var window = new GameWindow(world, new WindowSettings { Title = "Test", Width = 270, Height = 480, SceneScale = 1 });
        var light = world.Use<WorldLight>();
        light.FogMost = 0;
        light.Turn(light.Palette with { ToSun = new Vector3(1, 1, 0), Shadow = new Color(0.5f, 0.5f, 0.5f) });

        var eye = new SceneObject("Eye");
        eye.Transform.Position = new Vector3(0, 4, 0);
        var camera = new Camera { Background = CameraBackground.Color, BackgroundColor = s_blue };
        eye.Add(camera);
        world.ActiveScene.Add(eye);
        // x is right: the red square stands there, the green one left and farther away, behind a nearer white one.
        Show(world, Square(s_red), new Vector3(2, 5, 10));
        Show(world, Square(s_green), new Vector3(-2, 5, 12));
        Show(world, Square(Color.White), new Vector3(-2, 7, 11));
        var ground = Show(world, Floor(Color.White), Vector3.Zero);
        ground.GroundOrder = 1;
        Show(world, Square(s_red), new Vector3(0, 1.5f, 9), yaw: 90);

        // Chips that fly into the eye would hide all of it.
        var chips = new SceneObject("Chips");
        chips.Transform.Position = new Vector3(0, 4, 0.6f);
        chips.Add(new ParticleEffect { Mesh = Square(s_blue), EndColor = Color.White, Burst = 40, StartSpeed = Vector2.Zero, StartSize = Vector2.One, Lifetime = new(5, 9) });
        world.ActiveScene.Add(chips);

        var stripes = new Picture(2, 1, [255, 0, 0, 255, 0, 255, 0, 255]) { WrapX = PictureWrap.Repeat };
        var canvas = new UiNode("Canvas")
        {
            new Canvas { Camera = camera, Mode = CanvasMode.Camera },
            new UiNode("Bar") { new UiShape { Color = s_green } }.Top(100),
            new UiNode("Twice") { new UiImage { Sprite = new Sprite(stripes) { Source = new(0, 0, 2, 1) } } }.Top(60, 120),
            new UiNode("Once") { new UiImage { Sprite = stripes } }.Top(60, 200),
            new UiNode("Clipped") { new UiMask(), new UiNode("Large") { new UiShape { Color = s_red } }.Anchor(At.Middle).Size(1000, 90) }.Bottom(100, 0, 490),
        };
        world.ActiveScene.Add(canvas);
        window.FrameRate = 0;
        for (var i = 0; i < 3; i++)
            window.Frame();
        var picture = window.Capture();

        Assert.Empty(errors);
        Assert.Equal((270, 480), (picture.Width, picture.Height));
        Color At3D(float x, float y, float z)
        {
            var pixel = camera.WorldToScreen(new Vector3(x, y, z));
            return Pixel(picture, pixel.X, pixel.Y);
        }

        AssertHue(s_red, At3D(2, 5, 10));
        AssertHue(s_green, At3D(-2, 4.5f, 12));
        AssertHue(Color.White, At3D(-2, 6.5f, 11));
        Assert.Equal(s_blue, At3D(0, 8.4f, 12));
        // The sun stands to the right, so the shadow of the upright square lies to the left of it.
        Color lit = At3D(2.5f, 0, 9), dark = At3D(-1.5f, 0, 9);
        Assert.Equal(lit.R / 2, dark.R, 0.02f);

        Assert.Equal(s_green, Pixel(picture, 135, 470));
        Assert.Equal(s_red, Pixel(picture, 135, 12));
        Assert.NotEqual(s_red, Pixel(picture, 100, 12));
        Assert.Equal([0, 1, 0, 1], new[] { 34, 101, 169, 236 }.Select(x => MathF.Round(Pixel(picture, x, 442).G)));
        // Drawn once, its left edge takes in nothing of the right one.
        Assert.Equal(0, Pixel(picture, 1, 422).G, 0.05f);

        // What a frame shows can be kept, and laid over what comes. Chips turn as they fly.
        chips.Destroy();
        window.Frame();
        picture = window.Capture();
        Picture? kept = null;
        world.Every(FramePhase.EndOfFrame, () => kept ??= world.Use<Screen>().Capture());
        window.Frame();
        world.ActiveScene.Add(new UiNode("Over") { new Canvas(), new UiNode("Kept") { new UiImage { Sprite = kept } }.Fill() });
        window.Frame();
        Assert.Equal(picture.Pixels, window.Capture().Pixels);
    }

    [Theory]
    [InlineData("", "no display")]
    [InlineData(":4711", ":4711")]
    public void A_missing_display_is_told_and_not_tried(string display, string words)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux can lack a display.");
        var before = Environment.GetEnvironmentVariable("DISPLAY");
        try
        {
            Environment.SetEnvironmentVariable("DISPLAY", display);
            Assert.Contains(words, GameWindow.Obstacle);
            Assert.Throws<InvalidOperationException>(() => new GameWindow(new World(), new WindowSettings()));
        }
        finally
        {
            Environment.SetEnvironmentVariable("DISPLAY", before);
        }
    }

    [Fact]
    public void A_graphics_driver_that_fails_later_lets_the_game_save_before_the_player_hears_of_it()
    {
        Assert.SkipWhen(GameWindow.Obstacle != null, GameWindow.Obstacle ?? "");
        var world = new World();
        var saver = new Saver();
        world.ActiveScene.Add(new UiNode("Saver") { saver });
        var told = new List<bool>();
        using var window = new GameWindow(world, new WindowSettings { Width = 270, Height = 480, Refuse = _ => told.Add(saver.HasSaved) });
        // A clipboard without text says so with an error that also tells of drivers.
        Assert.Equal("", world.Use<InputService>().Clipboard.Text);
        Assert.True(window.Frame());
        const int warning = 4;
        GameWindow.TakeMessage(warning, "GLFW: Error: 65544 Description: WGL: Failed to make context current");
        window.Run();
        Assert.Equal([true], told);
    }

    private static MeshView Show(World world, Mesh mesh, Vector3 at, float yaw = 0)
    {
        var item = new SceneObject(mesh.Name);
        var view = new MeshView { Mesh = mesh };
        item.Transform.Position = at;
        item.Transform.LocalAngles = new Vector3(0, yaw, 0);
        item.Add(view);
        world.ActiveScene.Add(item);
        return view;
    }

    /// <summary>Two by two, upright, with a front towards -z and a back.</summary>
    private static Mesh Square(Color color)
    {
        Vector3 a = new(-1, -1, 0), b = new(-1, 1, 0), c = new(1, 1, 0), d = new(1, -1, 0);
        return new Mesh("Square", [.. Face(color, a, b, c, d), .. Face(color, d, c, b, a)]);
    }

    private static Mesh Floor(Color color) =>
        new("Floor", Face(color, new Vector3(-50, 0, -50), new Vector3(-50, 0, 50), new Vector3(50, 0, 50), new Vector3(50, 0, -50)));

    private static MeshVertex[] Face(Color color, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        return [.. new[] { a, b, c, a, c, d }.Select(place => new MeshVertex { Position = place, Normal = normal, Color = color.Packed })];
    }

    private static Color Pixel(Picture picture, float x, float fromBelow)
    {
        var at = ((picture.Height - 1 - (int)fromBelow) * picture.Width + (int)x) * 4;
        return new Color(picture.Pixels[at] / 255f, picture.Pixels[at + 1] / 255f, picture.Pixels[at + 2] / 255f);
    }

    /// <summary>The same mixture of red, green and blue, however bright.</summary>
    private static void AssertHue(Color expected, Color actual)
    {
        var brightness = MathF.Max(actual.R, MathF.Max(actual.G, actual.B));
        Assert.True(brightness > 0.2f, $"{actual} is dark.");
        Assert.Equal(expected.R, actual.R / brightness, 0.05f);
        Assert.Equal(expected.G, actual.G / brightness, 0.05f);
        Assert.Equal(expected.B, actual.B / brightness, 0.05f);
    }

    private sealed class Saver : SceneComponent
    {
        public bool HasSaved { get; private set; }
        protected override void OnQuit() => HasSaved = true;
    }
}
