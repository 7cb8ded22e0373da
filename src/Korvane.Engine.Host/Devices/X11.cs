namespace Korvane.Engine.Host;

using System.Runtime.InteropServices;

/// <summary>What the drawing library doesn't tell of the display under Linux.</summary>
internal static partial class X11
{
    private const string Library = "libX11.so.6";
    private const uint CoreKeyboard = 0x100;

    /// <summary>
    /// Whether this user may open a window there. Where the library is missing, nobody can tell. The connection stays: a
    /// display that the last one leaves begins anew, and refuses whoever comes just then.
    /// </summary>
    public static bool Admits(string display)
    {
        try
        {
            return XOpenDisplay(display) != 0;
        }
        catch (DllNotFoundException)
        {
            return true;
        }
    }

    /// <summary>The character that a key makes in the layout of this moment; 0 when that is unknown.</summary>
    public static unsafe uint CharacterOf(int scanCode)
    {
        // A connection that stays would go on with the layout of its beginning.
        var connection = XOpenDisplay(null);
        if (connection == 0)
            return 0;
        var state = stackalloc byte[64];
        var group = XkbGetState(connection, CoreKeyboard, state) == 0 ? *state : (byte)0;
        var symbol = XkbKeycodeToKeysym(connection, (byte)(scanCode + 8), group, 0);
        _ = XCloseDisplay(connection);
        return (uint)symbol;
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport(Library)]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport(Library)]
    private static unsafe partial int XkbGetState(nint display, uint device, byte* state);

    [LibraryImport(Library)]
    private static partial nuint XkbKeycodeToKeysym(nint display, byte keyCode, int group, int level);
}
