namespace Korvane.Engine;

using System.Diagnostics;
using System.Runtime.InteropServices;

/// <summary>The program that reads and writes films, where the player has it.</summary>
public static class Ffmpeg
{
    private static readonly string? s_program = Find();
    private static int s_busy;

    public static bool Installed => s_program != null;

    /// <summary>Whether something is under way that the game should wait for before it runs ahead of real time.</summary>
    public static bool Busy => Volatile.Read(ref s_busy) > 0;

    /// <summary>Runs it to its end. Answers what went wrong, or null.</summary>
    public static Task<string?> Run(params IEnumerable<string> arguments) => Work(async () =>
    {
        using var process = Start(arguments);
        process.StandardInput.Close();
        return await End(process);
    });

    /// <summary>The sound of a stretch of a film: pairs of left and right, <see cref="SoundOutput.Rate"/> a second.</summary>
    public static Task<float[]> Hear(string film, float from, float seconds) => Work(async () =>
    {
        using var process = Start(["-ss", Seconds(from), "-t", Seconds(seconds), "-i", film, "-vn", "-f", "f32le", "-ar", $"{SoundOutput.Rate}", "-ac", "2", "pipe:1"]);
        process.StandardInput.Close();
        var end = End(process);
        using var sound = new MemoryStream();
        await process.StandardOutput.BaseStream.CopyToAsync(sound);
        await end;
        return MemoryMarshal.Cast<byte, float>(sound.GetBuffer().AsSpan(0, (int)sound.Length)).ToArray();
    });

    public static string Seconds(float seconds) => FormattableString.Invariant($"{seconds:0.000}");

    internal static Process Start(IEnumerable<string> arguments) => Process.Start(new ProcessStartInfo(s_program!, ["-v", "error", "-y", .. arguments])
    {
        RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true, UseShellExecute = false, CreateNoWindow = true,
    })!;

    /// <summary>Answers its last words if it failed, or null.</summary>
    internal static async Task<string?> End(Process process)
    {
        var complaint = (await process.StandardError.ReadToEndAsync()).Trim();
        await process.WaitForExitAsync();
        return process.ExitCode == 0 ? null : complaint.Length > 0 ? complaint.Split('\n')[^1] : $"ffmpeg ended with {process.ExitCode}";
    }

    internal static Task<T> Work<T>(Func<Task<T>> work) => Task.Run(async () =>
    {
        Interlocked.Increment(ref s_busy);
        try
        {
            return await work();
        }
        finally
        {
            Interlocked.Decrement(ref s_busy);
        }
    });

    private static string? Find() => (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator, StringSplitOptions.RemoveEmptyEntries)
        .Select(static folder => Path.Combine(folder, OperatingSystem.IsWindows() ? "ffmpeg.exe" : "ffmpeg")).FirstOrDefault(File.Exists);
}
