using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvane.Engine.Host;

/// <summary>The window in which a world runs: it listens, draws and keeps the time.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    /// <summary>What the drawing library says reaches the log of the world that runs.</summary>
    private static GameWindow? s_current;

    private readonly World _world;
    private readonly Screen _screen;
    private readonly InputListener _input;
    private readonly FrameRenderer _renderer;
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private double _lastFrame;
    private bool _quit;

    public GameWindow(World world, WindowSettings settings)
    {
        if (Obstacle is { } obstacle)
            throw new InvalidOperationException(obstacle);
        s_current = this;
        _world = world;
        _screen = world.Use<Screen>();
        Raylib.SetTraceLogCallback(&TakeMessage);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.VSyncHint
            | (settings.SmoothEdges ? ConfigFlags.Msaa4xHint : 0));
        Raylib.InitWindow(settings.Width, settings.Height, settings.Title);
        if (!Raylib.IsWindowReady())
            throw new InvalidOperationException("The window can't be opened: the graphics driver offers no OpenGL 3.3.");
        Raylib.SetExitKey(KeyboardKey.Null);
        FitMonitor(settings);

        _input = new InputListener(world);
        _renderer = new FrameRenderer(world) { SceneScale = settings.SceneScale > 0 ? settings.SceneScale : DrawsInSoftware ? 0.7f : 1 };
        world.QuitRequested += () => _quit = true;
        MeasureScreen();
    }

    /// <summary>Why no window can open on this machine, in words for the player; null when one can.</summary>
    public static string? Obstacle =>
        OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"))
            ? "There is no display to open a window on. Set DISPLAY, or run the game under xvfb-run."
            : null;

    /// <summary>The graphics card's name as its driver gives it.</summary>
    public static string GraphicsDevice { get; private set; } = "";

    public static bool DrawsInSoftware => GraphicsDevice.Contains("llvmpipe") || GraphicsDevice.Contains("softpipe") || GraphicsDevice.Contains("SwiftShader");

    /// <summary>How many frames a second at most; 0 draws as many as it can.</summary>
    public int FrameRate { get; set; } = 60;

    /// <summary>
    /// Above 0, each frame advances the world by this many seconds, however long it took: for films and comparisons.
    /// </summary>
    public float FixedStep { get; set; }

    /// <summary>How long the last frame took to compute and draw, without waiting, in seconds.</summary>
    public double WorkTime { get; private set; }

    public float SceneScale
    {
        get => _renderer.SceneScale;
        set => _renderer.SceneScale = value;
    }

    /// <summary>Runs until the player closes the window or the world asks to quit.</summary>
    public void Run()
    {
        while (Frame())
        {
        }

        _world.Quit();
    }

    /// <summary>Runs one frame. False when it was the last.</summary>
    public bool Frame()
    {
        double start = _clock.Elapsed.TotalSeconds;
        float passed = FixedStep > 0 ? FixedStep : (float)(start - _lastFrame);
        _lastFrame = start;

        MeasureScreen();
        _world.SetFocused(Raylib.IsWindowFocused());
        _world.SetPaused(Raylib.IsWindowMinimized());
        _input.Listen();
        _world.Frame(passed);
        _input.Listen();
        Raylib.SwapScreenBuffer();
        WorkTime = _clock.Elapsed.TotalSeconds - start;
        Wait(start);
        return !_quit && !Raylib.WindowShouldClose();
    }

    /// <summary>What the last frame showed.</summary>
    public Picture Capture() => _renderer.Capture();

    public void Dispose()
    {
        s_current = null;
        Raylib.CloseWindow();
    }

    private static void FitMonitor(WindowSettings settings)
    {
        int monitor = Raylib.GetCurrentMonitor();
        int room = Raylib.GetMonitorHeight(monitor) * 9 / 10;
        if (room <= 0 || settings.Height <= room)
            return;
        int width = settings.Width * room / settings.Height;
        Raylib.SetWindowSize(width, room);
        Vector2 corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowPosition((int)corner.X + (Raylib.GetMonitorWidth(monitor) - width) / 2, (int)corner.Y + room / 20);
    }

    private void MeasureScreen()
    {
        // A minimised window has no pixels.
        _screen.Size = Vector2.Max(new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight()), Vector2.One);
        int monitor = Raylib.GetCurrentMonitor();
        int millimetres = Raylib.GetMonitorPhysicalWidth(monitor);
        if (millimetres > 0)
            _screen.DotsPerInch = Raylib.GetMonitorWidth(monitor) * Raylib.GetWindowScaleDPI().X * 25.4f / millimetres;
    }

    /// <summary>Rests until the next frame is due, and listens meanwhile: a press can be shorter than a frame.</summary>
    private void Wait(double start)
    {
        if (FrameRate <= 0 || FixedStep > 0)
            return;
        double end = start + 1.0 / FrameRate;
        while (end - _clock.Elapsed.TotalSeconds is > 0.0005 and var left)
        {
            Thread.Sleep(TimeSpan.FromSeconds(Math.Min(left, 0.004)));
            _input.Listen();
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void TakeMessage(int level, sbyte* text, sbyte* arguments)
    {
        string message = Logging.GetLogMessage((nint)text, (nint)arguments);
        int device = message.IndexOf("Renderer:", StringComparison.Ordinal);
        if (device >= 0)
            GraphicsDevice = message[(device + 9)..].Trim();
        if (s_current is not { } window)
            return;
        if (level >= (int)TraceLogLevel.Error)
            window._world.Log.Error(message, window);
        else if (level == (int)TraceLogLevel.Warning)
            window._world.Log.Warning(message);
    }
}
