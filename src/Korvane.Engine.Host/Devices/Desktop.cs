namespace Korvane.Engine.Host;

using System.Diagnostics;
using System.Globalization;
using System.Net.Sockets;

/// <summary>
/// What the desktop offers. On Linux the libraries below crash without a display and fill the terminal without a sound
/// card, so both are looked for first.
/// </summary>
internal static class Desktop
{
    /// <summary>Why no window can open on this machine, in words for the player; null when one can.</summary>
    public static string? FindObstacle()
    {
        if (!OperatingSystem.IsLinux())
            return null;
        var display = Environment.GetEnvironmentVariable("DISPLAY") ?? "";
        if (display == "")
            return "There is no display to open a window on. Set DISPLAY, or run the game under xvfb-run.";
        return X11.Admits(display) ? null
            : AnswersAt(display) ? $"The display '{display}' doesn't let this user open a window. Start the game as the user who is logged in there."
            : $"Nothing answers at the display '{display}'. Set DISPLAY, or run the game under xvfb-run.";
    }

    public static bool HasSound()
    {
        if (!OperatingSystem.IsLinux())
            return true;
        var runtime = Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "/run/user/0";
        return Environment.GetEnvironmentVariable("PULSE_SERVER") != null
            || Environment.GetEnvironmentVariable("ALSA_CONFIG_PATH") != null
            || File.Exists(Path.Combine(runtime, "pulse", "native"))
            || (Directory.Exists("/dev/snd") && Directory.EnumerateFiles("/dev/snd", "pcm*p").Any());
    }

    public static void Open(Uri address, EngineLog log)
    {
        try
        {
            using var _ = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or PlatformNotSupportedException)
        {
            log.Warning($"No program opens '{address.Scheme}' addresses here.");
        }
    }

    private static bool AnswersAt(string display)
    {
        var colon = display.LastIndexOf(':');
        // A display on another machine is for the window library to find.
        if (colon > 0 && !display.StartsWith("unix:", StringComparison.Ordinal))
            return true;
        if (!int.TryParse(display[(colon + 1)..].Split('.')[0], CultureInfo.InvariantCulture, out var number))
            return false;
        var path = $"/tmp/.X11-unix/X{number}";
        return CanConnect(path) || CanConnect('\0' + path);
    }

    private static bool CanConnect(string path)
    {
        try
        {
            using var socket = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
            socket.Connect(new UnixDomainSocketEndPoint(path));
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }
}
