namespace Korvane.Engine.Host;

using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

/// <summary>The window in which a world runs: it listens, draws and keeps the time.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    /// <summary>In a smaller window nobody could read anything.</summary>
    private const int LeastWidth = 324, LeastHeight = 576;

    /// <summary>It takes the first scene so long to be there, whole: nobody needs to look at a black window.</summary>
    private const int HiddenFrames = 3;

    /// <summary>What the drawing library says reaches the log of the world that runs.</summary>
    private static GameWindow? s_current;

    /// <summary>While the player waits for the game, its steps come as fast as they can, and pictures now and then, in seconds.</summary>
    private const double HurriedStep = 0.002, HurriedPicture = 0.05;

    private const string NoOpenGL = "The window can't be opened: the graphics driver offers no OpenGL 3.3.";
    private const string DriverFailed = "The graphics driver has failed. Everything is saved: start the game again.";

    /// <summary>A driver that fails on Windows.</summary>
    private const string DriverError = "GLFW: Error: 65544 Description: WGL";

    /// <summary>No interface, no such version, no such format of pixels. Once the window stands, the last means a clipboard without text.</summary>
    private static readonly string[] s_noOpenGL = ["GLFW: Error: 65542", "GLFW: Error: 65543", "GLFW: Error: 65545", DriverError];

    private static string s_graphicsName = "", s_graphicsMaker = "", s_graphicsVersion = "";

    private readonly World _world;
    private readonly Screen _screen;
    private readonly InputListener _input;
    private readonly FrameRenderer _renderer;
    private readonly SoundStream _sound;
    private readonly Device _device;
    private readonly Action<string> _refuse;
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private readonly ManualResetEventSlim _saved = new();
    private SceneQuality? _quality;
    private Vector2 _size;
    private double _lastFrame, _lastPicture, _drawingStart;
    private bool _wasCovered, _stands, _driverFailed;
    private int _hiddenFrames;
    private volatile bool _quit;

    public GameWindow(World world, WindowSettings settings)
    {
        if (Obstacle is { } obstacle)
            throw new InvalidOperationException(obstacle);
        s_current = this;
        (_world, _refuse) = (world, settings.Refuse);
        _screen = world.Use<Screen>();
        Raylib.SetTraceLogCallback(&TakeMessage);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.VSyncHint | ConfigFlags.HiddenWindow);
        Raylib.InitWindow(settings.Width, settings.Height, settings.Title);
        if (!Raylib.IsWindowReady())
            throw new InvalidOperationException(NoOpenGL);
        _stands = true;
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(Math.Min(LeastWidth, settings.Width), Math.Min(LeastHeight, settings.Height));
        FitMonitor(settings);
        if (File.Exists(settings.Icon))
        {
            var icon = Raylib.LoadImage(settings.Icon);
            Raylib.SetWindowIcon(icon);
            Raylib.UnloadImage(icon);
        }


        _input = new InputListener(world);
        _input.ScreenToggled += Raylib.ToggleBorderlessWindowed;
        world.Use<DrawingService>();
        world.Every(FramePhase.Drawing, () => _drawingStart = _clock.Elapsed.TotalSeconds);
        _renderer = new FrameRenderer(world) { SceneScale = settings.SceneScale > 0 ? settings.SceneScale : 2 };
        if (DrawsInSoftware && settings.SceneScale <= 0)
            _quality = new SceneQuality();
        _screen.Capture = () => _renderer.Shows ? _renderer.Keep() : null;
        _sound = new SoundStream(world);
        _device = world.Use<Device>();
        _device.GraphicsShaderLevel = 33;
        (_device.GraphicsName, _device.GraphicsMaker, _device.GraphicsVersion) = (s_graphicsName, s_graphicsMaker, s_graphicsVersion);
        world.Use<PictureReader>().Decoder = PictureDecoder.Decode;
        _device.Opener = address => Desktop.Open(address, world.Log);
        world.QuitRequested += () => _quit = true;
        // Also in the middle of a frame, which may take longer than a press.
        foreach (var phase in (ReadOnlySpan<FramePhase>)[FramePhase.Components, FramePhase.Animation, FramePhase.Layout])
            world.Every(phase, _input.Listen);
        MeasureScreen();
        SynchronizationContext.SetSynchronizationContext(world.Use<MainThread>().Context);
    }

    /// <summary>Why no window can open on this machine, in words for the player; null when one can.</summary>
    public static string? Obstacle => Desktop.FindObstacle();

    /// <summary>Whether the processor draws, because there is no graphics card.</summary>
    public static bool DrawsInSoftware => s_graphicsName.Contains("llvmpipe") || s_graphicsName.Contains("softpipe") || s_graphicsName.Contains("SwiftShader");

    /// <summary>How many frames a second at most, unless the game asks for fewer; 0 draws as many as it can.</summary>
    public int FrameRate { get; set; } = 60;

    /// <summary>
    /// Above 0, each frame advances the world by this many seconds, however long it took: for films and comparisons.
    /// </summary>
    public float FixedStep { get; set; }

    /// <summary>Whether the player sees anything. Without it only pictures within the world are drawn: for scripts in a hurry.</summary>
    public bool Shows { get; set; } = true;

    /// <summary>How long the last frame took to compute and draw, without waiting, in seconds.</summary>
    public double WorkTime { get; private set; }

    /// <summary>How much of <see cref="WorkTime"/> went into the picture, in seconds.</summary>
    public double DrawTime { get; private set; }

    /// <summary>Whether the world hears when the player turns to another window. Nobody looks at films and scripts.</summary>
    public bool FollowsFocus { get; set; } = true;

    /// <summary>See <see cref="WindowSettings.SceneScale"/>. Once set, it stays.</summary>
    public float SceneScale
    {
        get => _renderer.SceneScale;
        set
        {
            _quality = null;
            _renderer.SceneScale = value;
        }
    }

    private bool Hurries => FixedStep <= 0 && _hiddenFrames == HiddenFrames && (_screen.Loading || _screen.Covered);

    /// <summary>Runs until the player closes the window, the world asks to quit or the system ends the game.</summary>
    public void Run()
    {
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInPeace);
        using var end = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInPeace);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, QuitInPeace);
        while (Frame())
        {
        }

        _world.Quit();
        _saved.Set();
        if (_driverFailed)
            _refuse(DriverFailed);
    }

    /// <summary>Runs one frame. False when it was the last.</summary>
    public bool Frame()
    {
        var start = _clock.Elapsed.TotalSeconds;
        var passed = FixedStep > 0 ? FixedStep : (float)(start - _lastFrame);
        _lastFrame = start;

        MeasureScreen();
        // Films and comparisons have all the time they want.
        if (_quality != null)
            _renderer.SceneScale = FixedStep > 0 ? 2 : _quality.Scale;
        _world.SetFocused(!FollowsFocus || Raylib.IsWindowFocused());
        _world.SetPaused(Raylib.IsWindowMinimized());
        _input.Listen();
        _renderer.Shows = Shows && (!Hurries || start - _lastPicture >= HurriedPicture);
        _renderer.Live = FixedStep <= 0;
        _world.Frame(passed);
        _input.Listen();
        // Nobody feels it there.
        if (_screen.Covered && !_wasCovered)
        {
            NativeMemory.ReturnFree();
            _quality?.Forget();
        }

        _wasCovered = _screen.Covered;
        if (_renderer.Shows)
        {
            Raylib.SwapScreenBuffer();
            _lastPicture = start;
            if (_hiddenFrames < HiddenFrames && ++_hiddenFrames == HiddenFrames)
                Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        }

        var end = _clock.Elapsed.TotalSeconds;
        (WorkTime, DrawTime) = (end - start, end - _drawingStart);
        if (!Hurries && _renderer.ShowsWorld)
            _quality?.Learn(WorkTime);
        Wait(start);
        return !_quit && !_input.CloseAsked;
    }

    /// <summary>What the last frame showed.</summary>
    public Picture Capture() => _renderer.Capture();

    public void Dispose()
    {
        _sound.Dispose();
        s_current = null;
        Raylib.CloseWindow();
    }

    private static void FitMonitor(WindowSettings settings)
    {
        var monitor = Raylib.GetCurrentMonitor();
        int across = Raylib.GetMonitorWidth(monitor), room = Raylib.GetMonitorHeight(monitor) * 9 / 10;
        var widens = settings.Widens && across > room;
        if (room <= 0 || (settings.Height <= room && !widens))
            return;
        var width = widens ? across * 9 / 10 : settings.Width * room / settings.Height;
        Raylib.SetWindowSize(width, room);
        var corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowPosition((int)corner.X + (across - width) / 2, (int)corner.Y + room / 20);
    }

    /// <summary>Lets the last frame end, so that everything is saved.</summary>
    private void QuitInPeace(PosixSignalContext signal)
    {
        signal.Cancel = true;
        _quit = true;
        // Windows ends a game whose terminal somebody closed as soon as this returns.
        if (signal.Signal == PosixSignal.SIGHUP)
            _saved.Wait();
    }

    private void MeasureScreen()
    {
        var size = new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        // On Windows a minimised window has no pixels. What it showed stays as it is until it comes back.
        if (size == _size || size.X * size.Y == 0)
            return;
        _screen.Size = _size = size;
        // To ask for the monitor is to wait until the last frame is on it.
        var monitor = Raylib.GetCurrentMonitor();
        var millimetres = Raylib.GetMonitorPhysicalWidth(monitor);
        // Only macOS measures monitors in points of the desktop.
        var scale = OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI().X : 1;
        if (millimetres > 0)
            _screen.DotsPerInch = Raylib.GetMonitorWidth(monitor) * scale * 25.4f / millimetres;
    }

    /// <summary>Rests until the next frame is due, and listens meanwhile: a press can be shorter than a frame.</summary>
    private void Wait(double start)
    {
        if (FrameRate <= 0 || FixedStep > 0)
            return;
        var rate = _device.FrameRate > 0 ? Math.Min(FrameRate, _device.FrameRate) : FrameRate;
        var end = start + (Hurries ? HurriedStep : 1.0 / rate);
        while (end - _clock.Elapsed.TotalSeconds is > 0.0005 and var left)
        {
            Thread.Sleep(TimeSpan.FromSeconds(Math.Min(left, 0.002)));
            _input.Listen();
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void TakeMessage(int level, sbyte* text, sbyte* arguments) => TakeMessage(level, Logging.GetLogMessage((nint)text, (nint)arguments).Trim());

    internal static void TakeMessage(int level, string message)
    {
        if (Takes("> Renderer:", ref s_graphicsName) || Takes("> Vendor:", ref s_graphicsMaker) || Takes("> Version:", ref s_graphicsVersion))
            return;
        // Without a window the library would go on, and crash.
        if (s_current is { _stands: false } opening && s_noOpenGL.Any(message.StartsWith))
        {
            opening._refuse(NoOpenGL);
            Environment.Exit(1);
        }

        // As after a driver's reset: nothing can be drawn any more, but all be saved.
        if (s_current is { } standing && message.StartsWith(DriverError, StringComparison.Ordinal))
            standing._driverFailed = standing._quit = true;
        // The sound stream says in its own words that there is no device.
        if (s_current is not { } window || level < (int)TraceLogLevel.Warning || message.StartsWith("AUDIO", StringComparison.Ordinal))
            return;
        if (level == (int)TraceLogLevel.Warning)
            window._world.Log.Warning(message);
        else
            window._world.Log.Error(message, window);

        bool Takes(string name, ref string value)
        {
            if (!message.StartsWith(name, StringComparison.Ordinal))
                return false;
            value = message[name.Length..].Trim();
            return true;
        }
    }
}
