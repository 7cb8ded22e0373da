using System.Reflection;
using System.Runtime.InteropServices;

namespace Korvane.Engine;

/// <summary>What is known about the machine and the game's build. The host fills in what only it can know.</summary>
public sealed class Device : WorldService
{
    public string AppVersion { get; set; } = Assembly.GetEntryAssembly()?.GetName().Version?.ToString(3) ?? "0.0.0";

    public string Model { get; set; } = $"{RuntimeInformation.OSArchitecture} desktop";

    /// <summary>Two letters: the language that the player's system speaks.</summary>
    public string Language { get; set; } = SystemLanguage();

    public string OperatingSystem { get; set; } = RuntimeInformation.OSDescription;

    public string GraphicsName { get; set; } = "";

    /// <summary>In megabytes, like <see cref="SystemMemory"/>.</summary>
    public int GraphicsMemory { get; set; }

    public int GraphicsShaderLevel { get; set; }

    public int SystemMemory { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    private static string SystemLanguage()
    {
        foreach (string name in (string[])["LC_ALL", "LC_MESSAGES", "LANG"])
        {
            string? value = Environment.GetEnvironmentVariable(name);
            if (value is { Length: >= 2 } && char.IsAsciiLetterLower(value[0]) && char.IsAsciiLetterLower(value[1]))
                return value[..2];
        }

        return "en";
    }
}
