using System.Globalization;
using System.Runtime.InteropServices;

namespace Korvane.Engine;

/// <summary>The machine that the game runs on. The host adds what only it knows; a test sets what it needs.</summary>
public sealed class Device : WorldService
{
    public string Name { get; set; } = Environment.MachineName;
    public string Model { get; set; } = $"{RuntimeInformation.OSDescription} {RuntimeInformation.ProcessArchitecture}";
    public string System { get; set; } = RuntimeInformation.OSDescription;

    /// <summary>Two letters of the country that the player has set, or none.</summary>
    public string Country { get; set; } = FromLocale(1);

    /// <summary>Two or three small letters of the player's language.</summary>
    public string Language { get; set; } = FromLocale(0);

    public int Processors { get; set; } = Environment.ProcessorCount;

    /// <summary>In megabytes.</summary>
    public int Memory { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>From 0 to 1, or -1 where there is no battery to ask.</summary>
    public float Battery { get; set; } = -1;

    public string GraphicsName { get; set; } = "";
    public string GraphicsMaker { get; set; } = "";
    public string GraphicsVersion { get; set; } = "";

    /// <summary>In megabytes; 0 where the driver doesn't tell.</summary>
    public int GraphicsMemory { get; set; }

    public int LargestTexture { get; set; } = 8192;

    /// <summary>How many frames a second the game wants at most; 0 leaves it to the screen.</summary>
    public int FrameRate { get; set; }

    /// <summary>Opens an address outside the game. The host sets it; without it nothing opens.</summary>
    public Action<Uri>? Opener { get; set; }

    /// <summary>
    /// Opens a web page or a new mail. Anything else is refused, because addresses come from messages and game data.
    /// </summary>
    public bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? place) || place.Scheme is not ("https" or "http" or "mailto"))
        {
            World.Log.Warning($"'{address}' is neither a web nor a mail address and stays closed.");
            return false;
        }

        Opener?.Invoke(place);
        return Opener != null;
    }

    /// <summary>The runtime knows no cultures here, so the desktop's own settings tell.</summary>
    private static string FromLocale(int part)
    {
        string locale = Environment.GetEnvironmentVariable("LC_ALL") ?? Environment.GetEnvironmentVariable("LANG") ?? CultureInfo.CurrentCulture.Name;
        string[] parts = locale.Split('.')[0].Split('_', '-');
        return parts.Length > part && parts[part].Length is 2 or 3 ? parts[part] : "";
    }
}
