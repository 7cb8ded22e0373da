namespace Korvane.Engine.Host.Tests;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>What somebody does between two looks at mouse and keyboard. `./test` provides a display.</summary>
public sealed unsafe partial class InputListenerTests : IDisposable
{
    private const string X11 = "libX11.so.6", Title = "Listens";
    private const int KeyPress = 2, KeyRelease = 3, ButtonPress = 4, ButtonRelease = 5, FocusOut = 10;

    private readonly World _world = new();
    private readonly GameWindow _window;
    private readonly nint _display;
    private readonly nuint _target;

    public InputListenerTests()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux() && GameWindow.Obstacle == null, GameWindow.Obstacle ?? "Only X11 lets a test click.");
        _window = new GameWindow(_world, new WindowSettings { Title = Title, Width = 324, Height = 576 }) { FrameRate = 0 };
        _window.Frame();
        _display = XOpenDisplay(0);
        _target = Find(XDefaultRootWindow(_display));
    }

    public void Dispose()
    {
        if (_display != 0)
            _ = XCloseDisplay(_display);
        _window?.Dispose();
    }

    [Fact]
    public void A_click_counts_where_it_was_however_short()
    {
        List<Vector2> clicks = [];
        _world.Use<InputService>().Touched += finger => clicks.Add(finger.Position);
        for (var x = 10; x <= 30; x += 10)
        {
            Send(ButtonPress, 1, x);
            Send(ButtonRelease, 1, x);
        }

        _window.Frame();
        Assert.Equal([new(10, 566), new(20, 566), new(30, 566)], clicks);
    }

    [Fact]
    public void A_click_counts_once_whenever_it_comes()
    {
        var heard = 0;
        _window.Shows = false;
        _world.Use<InputService>().Touched += _ => heard++;
        var clicking = Task.Run(() =>
        {
            for (var i = 0; i < 1000; i++)
            {
                Send(ButtonPress, 1, 10);
                Send(ButtonRelease, 1, 10);
            }
        }, TestContext.Current.CancellationToken);
        // On a busy machine the last ones are still on their way when all are sent.
        SpinWait.SpinUntil(
            () =>
            {
                _window.Frame();
                return clicking.IsCompleted && heard >= 1000;
            },
            TimeSpan.FromMinutes(2));
        _window.Frame();
        Assert.Equal(1000, heard);
    }

    [Fact]
    public void A_press_ends_where_the_player_goes_to_another_window()
    {
        Send(ButtonPress, 1, 10);
        _window.Frame();
        Assert.True(_world.Use<InputService>().Pointers[0].IsDown);
        Send(FocusOut, 0);
        _window.Frame();
        Assert.False(_world.Use<InputService>().Pointers[0].IsDown);
    }

    [Fact]
    public void Whoever_types_and_goes_on_to_the_next_field_has_typed_in_both()
    {
        TextInput first = new(), second = new();
        _world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), new UiNode("First") { first }, new UiNode("Second") { second } });
        _window.Frame();
        first.Focus();
        foreach (var key in (int[])[38, 56, 23, 54]) // A, B, Tab and C of an American keyboard
        {
            Send(KeyPress, key);
            Send(KeyRelease, key);
        }

        _window.Frame();
        Assert.Equal(("ab", "c"), (first.Text, second.Text));
    }

    [Fact]
    public void Whoever_types_and_clicks_elsewhere_has_typed()
    {
        TextInput field = new();
        _world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), new UiNode("Field") { field } });
        _window.Frame();
        field.Focus();
        Send(KeyPress, 38);
        Send(KeyRelease, 38);
        Send(ButtonPress, 1, 10);
        Send(ButtonRelease, 1, 10);
        _window.Frame();
        Assert.Equal("a", field.Text);
    }

    [LibraryImport(X11)]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport(X11)]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport(X11)]
    private static partial nuint XDefaultRootWindow(nint display);

    [LibraryImport(X11)]
    private static partial int XQueryTree(nint display, nuint window, out nuint root, out nuint parent, out nuint* children, out uint count);

    [LibraryImport(X11)]
    private static partial int XFetchName(nint display, nuint window, out nint name);

    [LibraryImport(X11)]
    private static partial int XSendEvent(nint display, nuint window, int propagates, nint mask, void* sent);

    [LibraryImport(X11)]
    private static partial int XSync(nint display, int discards);

    /// <summary>The game's window, here or inside: a window manager lays a frame around it.</summary>
    private nuint Find(nuint window)
    {
        if (XFetchName(_display, window, out var name) != 0 && Marshal.PtrToStringUTF8(name) == Title)
            return window;
        _ = XQueryTree(_display, window, out _, out _, out var children, out var count);
        nuint found = 0;
        for (var i = 0; i < count && found == 0; i++)
            found = Find(children[i]);
        return found;
    }

    private void Send(int kind, int detail, int x = 0)
    {
        var sent = new InputEvent { Kind = kind, Window = _target, X = x, Y = 10, Detail = detail };
        // Without a mask it goes to whoever made the window.
        _ = XSendEvent(_display, _target, 0, 0, &sent);
        _ = XSync(_display, 0);
    }

    /// <summary>Of a key or a button.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct InputEvent
    {
        [FieldOffset(0)] public int Kind;
        [FieldOffset(32)] public nuint Window;
        [FieldOffset(64)] public int X;
        [FieldOffset(68)] public int Y;
        [FieldOffset(84)] public int Detail;
    }
}
