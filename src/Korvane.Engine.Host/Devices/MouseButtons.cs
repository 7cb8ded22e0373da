namespace Korvane.Engine.Host;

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
    private const int WindowProcedure = -4, LeftDown = 0x201, LeftUp = 0x202, RightDown = 0x204, RightUp = 0x205;

    private static readonly Queue<Change> s_changes = new();
    private static delegate* unmanaged[Cdecl]<nint, nint, byte*, int> s_readEvent;
    private static nint s_takeMessage;

    /// <summary>Begins to listen at the window that is open. Where that isn't possible, nothing ever changes here.</summary>
    public static void Follow()
    {
        s_changes.Clear();
        if (OperatingSystem.IsWindows())
            s_takeMessage = SetWindowLongPtr((nint)Raylib.GetWindowHandle(), WindowProcedure, (nint)(delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint>)&TakeMessage);
        else if (OperatingSystem.IsLinux())
            FollowX11();
    }

    public static bool Take(out Change change) => s_changes.TryDequeue(out change);

    private static void FollowX11()
    {
        try
        {
            var display = GetDisplay();
            if (display == 0)
                return;
            s_readEvent = SetReader(display, ButtonPress, &ReadEvent);
            SetReader(display, ButtonRelease, &ReadEvent);
        }
        catch (DllNotFoundException)
        {
        }
    }

    /// <summary>Sees each event as the display sent it.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int ReadEvent(nint display, nint read, byte* sent)
    {
        if (sent[1] is LeftOfX11 or RightOfX11)
            s_changes.Enqueue(new Change(sent[1] == LeftOfX11 ? MouseButton.Left : MouseButton.Right, (sent[0] & 0x7f) == ButtonPress, ((short*)sent)[12], ((short*)sent)[13]));
        return s_readEvent(display, read, sent);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static nint TakeMessage(nint window, uint message, nint keys, nint place)
    {
        if (message is LeftDown or LeftUp or RightDown or RightUp)
            s_changes.Enqueue(new Change(message < RightDown ? MouseButton.Left : MouseButton.Right, message is LeftDown or RightDown, (short)place, (short)(place >> 16)));
        return CallWindowProcedure(s_takeMessage, window, message, keys, place);
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static partial nint GetDisplay();

    [LibraryImport("libX11.so.6", EntryPoint = "XESetWireToEvent")]
    private static partial delegate* unmanaged[Cdecl]<nint, nint, byte*, int> SetReader(nint display, int kind, delegate* unmanaged[Cdecl]<nint, nint, byte*, int> reader);

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLongPtr(nint window, int what, nint value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProcedure(nint procedure, nint window, uint message, nint keys, nint place);

    /// <summary>The place is in pixels from the window's upper left.</summary>
    public readonly record struct Change(MouseButton Button, bool IsDown, int X, int Y);
}
