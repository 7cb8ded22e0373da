namespace Korvane.Engine;

using System.Net.NetworkInformation;
using System.Reflection;
using System.Runtime.InteropServices;
using Microsoft.Win32;

/// <summary>What is known about the machine and the game's build. The host fills in what only it can know.</summary>
public sealed class Device : WorldService
{
    public string AppName { get; set; } = Assembly.GetEntryAssembly()?.GetName().Name ?? "";

    public string AppVersion { get; set; } = Assembly.GetEntryAssembly()?.GetName().Version?.ToString(3) ?? "0.0.0";

    public string Name { get; set; } = Environment.MachineName;

    public string Model { get; set; } = $"{RuntimeInformation.OSArchitecture} desktop";

    /// <summary>Two letters: the language that the player's system speaks. "zh-Hant" is Chinese in traditional characters.</summary>
    public string Language { get; set; } = SystemLanguage;

    /// <summary>Two letters of the country that the player's system is set to, or none.</summary>
    public string Country { get; set; } = SystemCountry();

    public string OperatingSystem { get; set; } = RuntimeInformation.OSDescription;

    public int Processors { get; set; } = Environment.ProcessorCount;

    /// <summary>From 0 to 1, or -1 where there is no battery to ask.</summary>
    public float Battery { get; set; } = -1;

    public string GraphicsName { get; set; } = "";
    public string GraphicsMaker { get; set; } = "";
    public string GraphicsVersion { get; set; } = "";

    /// <summary>In megabytes, like <see cref="SystemMemory"/>.</summary>
    public int GraphicsMemory { get; set; }

    public int GraphicsShaderLevel { get; set; }

    public int SystemMemory { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>Whether the machine has a way to any network. A test sets it.</summary>
    public bool HasNetwork
    {
        get => field && NetworkInterface.GetIsNetworkAvailable();
        set;
    } = true;

    /// <summary>How many frames a second the game wants at most; 0 leaves it to the host.</summary>
    public int FrameRate { get; set; }

    /// <summary>Opens an address outside the game. The host sets it; without it nothing opens.</summary>
    public Action<Uri>? Opener { get; set; }

    /// <summary>
    /// Opens a web page or a new mail. Anything else is refused, because addresses come from messages and game data.
    /// </summary>
    public bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var place) || place.Scheme is not ("https" or "http" or "mailto"))
        {
            World.Log.Warning($"'{address}' is neither a web nor a mail address and stays closed.");
            return false;
        }

        Opener?.Invoke(place);
        return Opener != null;
    }

    internal static string SystemLanguage => ToLanguage(SystemLocale());

    internal static string ToLanguage(string? locale) => locale switch
    {
        null => "en",
        _ when locale.StartsWith("zh_TW") || locale.StartsWith("zh_HK") || locale.StartsWith("zh_MO") || locale.StartsWith("zh_Hant") => "zh-Hant",
        _ => locale[..2],
    };

    private static string SystemCountry() => SystemLocale() is { Length: >= 5 } locale && locale[2] == '_' ? locale[3..5] : "";

    /// <summary>The first that names a language of two letters, such as "de_CH.UTF-8"; Windows writes "de-CH".</summary>
    internal static string? FindLocale(params ReadOnlySpan<string?> told)
    {
        foreach (var locale in told)
        {
            if (locale is { Length: >= 2 } && char.IsAsciiLetterLower(locale[0]) && char.IsAsciiLetterLower(locale[1])
                && (locale.Length == 2 || !char.IsAsciiLetter(locale[2])))
                return locale.Replace('-', '_');
        }

        return null;
    }

    private static string? SystemLocale() => FindLocale(
        Environment.GetEnvironmentVariable("LC_ALL"),
        Environment.GetEnvironmentVariable("LC_MESSAGES"),
        Environment.GetEnvironmentVariable("LANG"),
        System.OperatingSystem.IsWindows() ? Registry.GetValue(@"HKEY_CURRENT_USER\Control Panel\International", "LocaleName", null) as string : null);
}
