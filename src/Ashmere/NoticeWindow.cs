namespace Ashmere;

using System.Runtime.InteropServices;
using Ashmere.Content;
using Korvane.Engine;

/// <summary>
/// A sentence and a button to close it, on the display of Linux, which has nothing like the message boxes of Windows. It needs
/// no graphics driver, as that may be what the sentence is about.
/// </summary>
internal static unsafe partial class NoticeWindow
{
    private const string Library = "libX11.so.6";
    private const int KeyPress = 2, ButtonRelease = 5, ClientMessage = 33;
    private const nint KeyPressMask = 1, ButtonReleaseMask = 8;

    /// <summary>Enter, Escape, the space bar, and the number pad's Enter.</summary>
    private static readonly nuint[] s_closingKeys = [0xFF0D, 0xFF1B, 0x20, 0xFF8D];

    /// <summary>Returns once the player has closed it, and at once where there is no such display.</summary>
    public static void Show(string title, string text)
    {
        nint display;
        try
        {
            display = XOpenDisplay(null);
        }
        catch (DllNotFoundException)
        {
            return;
        }

        if (display == 0)
            return;
        var screen = XDefaultScreen(display);
        var depth = XDefaultDepth(display, screen);
        // All others are older than the game's own needs.
        if (depth is 24 or 32)
            Show(display, screen, depth, title, text);
        _ = XCloseDisplay(display);
    }

    private static void Show(nint display, int screen, int depth, string title, string text)
    {
        int across = XDisplayWidth(display, screen), high = XDisplayHeight(display, screen);
        var notice = new NoticePicture(text, Math.Clamp(high / 54, 16, 48));
        int width = notice.Width, height = notice.Height;
        var window = XCreateSimpleWindow(display, XRootWindow(display, screen), (across - width) / 2, (high - height) / 3, (uint)width, (uint)height, 0, 0, 0);

        // The display draws its ground by itself, whatever lay over it.
        var ground = XCreatePixmap(display, window, (uint)width, (uint)height, (uint)depth);
        fixed (uint* pixels = notice.Pixels)
        {
            const int wholePixels = 2;
            var image = XCreateImage(display, XDefaultVisual(display, screen), (uint)depth, wholePixels, 0, (nint)pixels, (uint)width, (uint)height, 32, 0);
            _ = XPutImage(display, ground, XDefaultGC(display, screen), image, 0, 0, 0, 0, (uint)width, (uint)height);
            _ = XFree(image);
        }

        _ = XSetWindowBackgroundPixmap(display, window, ground);
        _ = XStoreName(display, window, title);
        var size = new SizeHints { Flags = SizeHints.Placed | SizeHints.Fixed, LeastWidth = width, LeastHeight = height, MostWidth = width, MostHeight = height };
        XSetWMNormalHints(display, window, &size);
        var closed = XInternAtom(display, "WM_DELETE_WINDOW", 0);
        _ = XSetWMProtocols(display, window, &closed, 1);
        _ = XSelectInput(display, window, KeyPressMask | ButtonReleaseMask);
        _ = XMapRaised(display, window);

        Happening happening;
        do
            _ = XNextEvent(display, &happening);
        while (!(happening.Kind == ClientMessage
            || (happening.Kind == KeyPress && s_closingKeys.Contains(XLookupKeysym(&happening, 0)))
            || (happening.Kind == ButtonRelease && notice.IsOnButton(happening.X, happening.Y))));
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport(Library)]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport(Library)]
    private static partial int XDefaultScreen(nint display);

    [LibraryImport(Library)]
    private static partial int XDefaultDepth(nint display, int screen);

    [LibraryImport(Library)]
    private static partial nint XDefaultVisual(nint display, int screen);

    [LibraryImport(Library)]
    private static partial nint XDefaultGC(nint display, int screen);

    [LibraryImport(Library)]
    private static partial nint XRootWindow(nint display, int screen);

    [LibraryImport(Library)]
    private static partial int XDisplayWidth(nint display, int screen);

    [LibraryImport(Library)]
    private static partial int XDisplayHeight(nint display, int screen);

    [LibraryImport(Library)]
    private static partial nint XCreateSimpleWindow(nint display, nint parent, int x, int y, uint width, uint height, uint border, nuint borderColor, nuint color);

    [LibraryImport(Library)]
    private static partial nint XCreatePixmap(nint display, nint window, uint width, uint height, uint depth);

    [LibraryImport(Library)]
    private static partial nint XCreateImage(nint display, nint visual, uint depth, int format, int offset, nint data, uint width, uint height, int pad, int rowBytes);

    [LibraryImport(Library)]
    private static partial int XPutImage(nint display, nint target, nint context, nint image, int fromX, int fromY, int x, int y, uint width, uint height);

    [LibraryImport(Library)]
    private static partial int XFree(nint data);

    [LibraryImport(Library)]
    private static partial int XSetWindowBackgroundPixmap(nint display, nint window, nint pixmap);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XStoreName(nint display, nint window, string name);

    [LibraryImport(Library)]
    private static partial void XSetWMNormalHints(nint display, nint window, SizeHints* hints);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfExists);

    [LibraryImport(Library)]
    private static partial int XSetWMProtocols(nint display, nint window, nint* protocols, int count);

    [LibraryImport(Library)]
    private static partial int XSelectInput(nint display, nint window, nint mask);

    [LibraryImport(Library)]
    private static partial int XMapRaised(nint display, nint window);

    [LibraryImport(Library)]
    private static partial int XNextEvent(nint display, Happening* happening);

    [LibraryImport(Library)]
    private static partial nuint XLookupKeysym(Happening* key, int index);

    /// <summary>The part of all events that matters here.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Happening
    {
        [FieldOffset(0)]
        public int Kind;

        [FieldOffset(64)]
        public int X;

        [FieldOffset(68)]
        public int Y;
    }

    [StructLayout(LayoutKind.Explicit, Size = 80)]
    private struct SizeHints
    {
        /// <summary>The desktop puts it nowhere else, such as behind the game that is already running.</summary>
        public const nint Placed = 1;

        /// <summary>Both least and most are given.</summary>
        public const nint Fixed = 0x30;

        [FieldOffset(0)]
        public nint Flags;

        [FieldOffset(24)]
        public int LeastWidth;

        [FieldOffset(28)]
        public int LeastHeight;

        [FieldOffset(32)]
        public int MostWidth;

        [FieldOffset(36)]
        public int MostHeight;
    }
}
