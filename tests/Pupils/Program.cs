/*
 * Plays many scripted games in parallel, one for each seed, and reports those that fail or don't
 * end. Each game gets a folder with its own script.txt and moves.txt, which goes away when the
 * game exits with 0 and stays for study otherwise. The exit code is 0 when all went through, 1
 * when any got stuck and 2 for bad arguments.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;

// dotnet run -c Release --project tests/Pupils -- GAMES [SEED [SCRIPT …]]
const int LastMoves = 24, MostMinutes = 20;
if (!int.TryParse(args.ElementAtOrDefault(0), out var games) || !int.TryParse(args.ElementAtOrDefault(1) ?? "1", out var first))
{
    Console.Error.WriteLine("How many GAMES shall be played? After it may stand the first SEED (1), and the SCRIPTs to play in turns (all of tests/lessons).");
    return 2;
}

// Starts from this source file's own path, so three steps up, over the file name, Pupils and
// tests, lead to the root from any working directory.
var root = Path.GetFullPath("../../..", Here());
var scripts = args.Length > 2 ? args[2..] : [.. Directory.GetFiles(Path.Combine(root, "tests/lessons")).Order()];
var home = Directory.CreateTempSubdirectory("pupils").FullName;
var stuck = 0;
// The first start builds the game for all.
Play(home, "--help").WaitForExit();
await Parallel.ForEachAsync(Enumerable.Range(first, games), async (seed, _) =>
{
    // Seeds take turns: with three scripts, seed 4 plays the one at index 1.
    string script = scripts[seed % scripts.Length], folder = Directory.CreateDirectory(Path.Combine(home, $"{seed}")).FullName;
    // A bare "learn" becomes, for seed 7, "learn chance 7". Other lines stay as they are.
    await File.WriteAllLinesAsync(Path.Combine(folder, "script.txt"), File.ReadLines(script).Select(line => line == "learn" ? $"learn chance {seed}" : line), default);
    using var game = Play(folder, "--data . --script script.txt");
    var isOver = game.WaitForExit(TimeSpan.FromMinutes(MostMinutes));
    // The game runs below bash, so killing bash alone would leave it running.
    if (!isOver)
        game.Kill(entireProcessTree: true);
    if (isOver && game.ExitCode == 0)
    {
        Directory.Delete(folder, recursive: true);
        return;
    }

    // Games end on several threads at once, so a plain increment could lose counts.
    Interlocked.Increment(ref stuck);
    // A logged error may have come long before the end.
    var moves = File.ReadLines(Path.Combine(folder, "moves.txt")).Where(line => !line.StartsWith("Warning")).ToList();
    // Keeps each error wherever it stands, and the last 24 lines.
    var told = moves.Where((line, i) => line.StartsWith("Error") || i >= moves.Count - LastMoves);
    Console.WriteLine($"Seed {seed} of {script} {(isOver ? "got stuck" : "hangs")}, in {folder}:\n{string.Join('\n', told)}\n");
});
if (stuck == 0)
    Directory.Delete(home, recursive: true);
Console.WriteLine($"{games} games, {stuck} stuck.");
return stuck > 0 ? 1 : 0;

// The shell writes moves.txt into the working directory, so games at the same time need different
// folders.
Process Play(string folder, string options) =>
    Process.Start(new ProcessStartInfo("bash", ["-c", $"'{root}/play' {options} >moves.txt 2>&1"]) { WorkingDirectory = folder })!;

static string Here([CallerFilePath] string path = "") => path;
