/*
 * Plays the game in a chain of child processes that share one folder, so each life goes on from
 * what the last one saved. Run draws the length of each life and whether it is killed, and Live
 * starts the process, reads its output line by line and kills it when its time is up. Saved
 * progress is compared across lives, since _saved outlives the process. Every fault goes through
 * Tell, and the count decides the result and whether the folder is kept.
 */
namespace Monkeys;

using System.Diagnostics;
using System.Globalization;

/// <summary>Lets one player live again and again, with a power cut in most lives, and counts what went wrong.</summary>
internal sealed class Evening(int level, int seed)
{
    private const int LongestLife = 300, MostSilence = 120;

    private readonly Random _chance = new(seed);
    private readonly string _folder = Directory.CreateTempSubdirectory("monkey").FullName;
    private readonly HashSet<string> _places = [];
    private long _saved;
    private int _faults;

    /// <summary>Answers whether all was well. What wasn't stands in the output, with what had been done before.</summary>
    public bool Run(TimeSpan time)
    {
        double played = 0;
        int lives = 0, kills = 0;
        for (; played < time.TotalSeconds; lives++)
        {
            // Two lives in three are killed, after 10 to 299 seconds. The others get an end that
            // is never reached.
            var isKilled = _chance.Next(3) > 0;
            var most = Math.Min(LongestLife, time.TotalSeconds - played);
            // Life takes its seed modulo 1000 as hours on its clock, so counting up by one moves
            // each life an hour on.
            played += Live(seed * 1000 + lives, (int)Math.Ceiling(most), isKilled ? _chance.Next(10, LongestLife) : double.PositiveInfinity);
            kills += isKilled ? 1 : 0;
        }

        Console.WriteLine($"Level {level}, seed {seed}: {played / 60:0} minutes of the game in {lives} lives and {_places.Count} places, {kills} power cuts, {_faults} faults.");
        Console.WriteLine(string.Join(", ", _places.Order()));
        if (_faults == 0)
            Directory.Delete(_folder, recursive: true);
        else
            Console.WriteLine($"The player is in {_folder}.");
        return _faults == 0;
    }

    /// <summary>Answers how many seconds of the game the life lasted.</summary>
    private double Live(int lifeSeed, int seconds, double end)
    {
        string host = Environment.ProcessPath!, program = typeof(Evening).Assembly.Location;
        string[] words = [nameof(Life), _folder, $"{level}", $"{lifeSeed}", $"{seconds}"];
        // Under the dotnet host the program's path must come before the words. An executable of
        // its own takes the words alone.
        using var life = Process.Start(new ProcessStartInfo(host, Path.GetFileNameWithoutExtension(host) == "dotnet" ? [program, .. words] : words)
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        // It says why it ends.
        life.ErrorDataReceived += (_, line) => Console.Error.Write(line.Data is { Length: > 0 } said ? said + Environment.NewLine : "");
        life.BeginErrorReadLine();
        double played = 0;
        while (true)
        {
            var next = life.StandardOutput.ReadLineAsync();
            // Silence is measured in real time, whereas the seconds in the lines are those of the
            // game.
            if (!next.Wait(TimeSpan.FromSeconds(MostSilence)))
            {
                Tell(lifeSeed, $"The game hangs after {played:0} s.");
                break;
            }

            if (next.Result is not { } line)
                break;
            // At most four parts, so a place with a space stays whole: "saved 42 7 MapViewState X"
            // gives the place "MapViewState X". Any line of another shape counts as a fault.
            if (line.Split(' ', 4) is not [Life.Mark, var second, var progress, var place])
            {
                Tell(lifeSeed, line);
                continue;
            }

            _places.Add(place);
            played = double.Parse(second, CultureInfo.InvariantCulture);
            var now = long.Parse(progress, CultureInfo.InvariantCulture);
            if (now < _saved)
                Tell(lifeSeed, $"The player has lost what he had saved: {now} after {_saved}.");
            // Taken over even when it is lower, so one loss isn't told again with each later line.
            _saved = now;
            if (played > end)
                break;
        }

        // The output can close shortly before the process is gone, and the exit code can be read
        // only afterwards. A life that is to be killed isn't waited for.
        if (!life.HasExited && played < end && played < seconds)
            life.WaitForExit(TimeSpan.FromSeconds(10));
        // Must come before Kill, which would leave an exit code of its own.
        if (life.HasExited && life.ExitCode != 0)
            Tell(lifeSeed, $"The game broke off after {played:0} s.");
        life.Kill();
        life.WaitForExit();
        // At least one second, or a game that dies at once would keep Run in its loop for ever.
        return Math.Max(played, 1);
    }

    private void Tell(int lifeSeed, string fault)
    {
        _faults++;
        Console.WriteLine($"[{lifeSeed}] {fault}");
    }
}
