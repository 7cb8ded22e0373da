namespace Korvane.Engine.Host;

using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

/// <summary>
/// Each press and release of a mouse button in the window. The drawing library only tells how a button stands after all that
/// came since the last look, and a quick click leaves no trace there.
/// </summary>
internal static unsafe partial class MouseButtons
{
    private const int ButtonPress = 4, ButtonRelease = 5, LeftOfX11 = 1, RightOfX11 = 3;
    private const int WindowProcedure = -4, FirstOfKeys = 0x100, LastOfKeys = 0x109, LeftDown = 0x201, LeftUp = 0x202, RightDown = 0x204, RightUp = 0x205;

    private static Action? s_listen;
    private static Change? s_turn;
    private static nint s_takeMessage;

    /// <param name="at">In pixels from the window's upper left.</param>
    public delegate void Change(MouseButton button, bool isDown, Vector2 at);

    /// <summary>Begins to listen at the window that is open. Where that isn't possible, nobody is ever told.</summary>
    /// <param name="listen">Called before each change, while the library knows of all that came earlier and of nothing later.</param>
    public static void Follow(Action listen, Change turn)
    {
        (s_listen, s_turn) = (listen, turn);
        if (OperatingSystem.IsWindows())
            s_takeMessage = SetWindowLongPtr((nint)Raylib.GetWindowHandle(), WindowProcedure, (nint)(delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint>)&TakeMessage);
        else if (OperatingSystem.IsLinux())
            FollowX11();
    }

    private static void FollowX11()
    {
        try
        {
            var display = GetDisplay();
            if (display == 0 || XQueryTree(display, XDefaultRootWindow(display), out _, out _, out var windows, out var count) == 0)
                return;
            // The library doesn't tell its window's number. Until it shows, it is one of these, and the others never send anything here.
            for (var i = 0; i < count; i++)
                AddFilter(display, windows[i], ButtonPress, ButtonRelease, &TakeEvent, 0);
            _ = XFree(windows);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
        }
    }

    /// <summary>Sees an event before the library does, as an input method would, and leaves it to it.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int TakeEvent(nint display, nuint window, int* sent, nint unused)
    {
        (var kind, var x, var y, var button) = (sent[0], sent[16], sent[17], sent[21]);
        if (button is LeftOfX11 or RightOfX11)
            Tell(button == LeftOfX11 ? MouseButton.Left : MouseButton.Right, kind == ButtonPress, x, y);
        return 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static nint TakeMessage(nint window, uint message, nint keys, nint place)
    {
        // An input method brings a whole sentence at once, and the library keeps 16 characters.
        if (message is >= FirstOfKeys and <= LastOfKeys)
            s_listen!();
        else if (message is LeftDown or LeftUp or RightDown or RightUp)
            Tell(message < RightDown ? MouseButton.Left : MouseButton.Right, message is LeftDown or RightDown, (short)place, (short)(place >> 16));
        return CallWindowProcedure(s_takeMessage, window, message, keys, place);
    }

    private static void Tell(MouseButton button, bool isDown, int x, int y)
    {
        s_listen!();
        s_turn!(button, isDown, new Vector2(x, y));
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static partial nint GetDisplay();

    [LibraryImport("libX11.so.6")]
    private static partial nuint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XQueryTree(nint display, nuint window, out nuint root, out nuint parent, out nuint* children, out uint count);

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(void* data);

    [LibraryImport("libX11.so.6", EntryPoint = "_XRegisterFilterByType")]
    private static partial void AddFilter(nint display, nuint window, int first, int last, delegate* unmanaged[Cdecl]<nint, nuint, int*, nint, int> filter, nint data);

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLongPtr(nint window, int what, nint value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProcedure(nint procedure, nint window, uint message, nint keys, nint place);
}
