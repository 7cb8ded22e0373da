namespace Ashmere;

using System.Globalization;
using Ashmere.Map.Features;

/// <summary>What the command line asks for.</summary>
internal sealed record LaunchOptions
{
    private const string ForPlayers = """
        ./play [options] [ADDRESS]
          ADDRESS               an invitation to a guild, or another link of the game, which opens on the map
          --data FOLDER         where the game writes; by default the folder of your own data
          --map FILE            an OpenStreetMap extract (.osm or .osm.gz) to walk in
          --size WIDTHxHEIGHT   the size of the window; pictures and scripts have 720x1280
          --floor simulated     a home to play in with augmented reality, which no desk can see by itself
        """;

    private const string ForDevelopers = """

          --screenshot FILE     draws, saves a picture and quits, after --after SECONDS (2)
          --strip FILE          saves twelve frames side by side, one every --every MS (80)
          --script FILE         plays by script and quits; see docs/testing.md
          --line NUMBER         the script's first line to play; by default 1
          --time "DAY HOUR"     when a script begins, in UTC; by default now
          --record FOLDER       writes down all that is heard meanwhile; see docs/sounds.md
          --measure SECONDS     draws as fast as it can and tells how long frames take
          --build developer     plays with the debug menu: F1, or three fingers, opens it
          --scene NAME          opens a developers' scene; an unknown name lists them
        """;

    /// <summary>Whoever was handed a folder has neither the script that builds the game nor the developers' papers.</summary>
#if PLAYED
    public static string Help => Environment.ProcessPath is { } program && Path.GetFileNameWithoutExtension(program) != "dotnet"
        ? ForPlayers.Replace("./play", Path.GetFileName(program)) : ForPlayers;
#else
    public static string Help => ForPlayers + ForDevelopers;
#endif

    /// <summary>As the system hands it over when somebody opens a link of the game.</summary>
    public string? Link { get; private init; }

    public string? Data { get; private init; }
    public string? Map { get; private init; }

    /// <summary>Null for what suits the monitor.</summary>
    public (int Width, int Height)? Size { get; private init; }

    public string? Screenshot { get; private init; }
    public double After { get; private init; } = 2;
    public string? Strip { get; private init; }
    public int Every { get; private init; } = 80;
    public string? Script { get; private init; }
    public int Line { get; private init; } = 1;
    public DateTimeOffset? Time { get; private init; }
    public string? Record { get; private init; }
    public double Measure { get; private init; }
    public string? Build { get; private init; }
    public bool SimulatesFloor { get; private init; }
    public string? Scene { get; private init; }

    /// <summary>Whether nobody plays: then every logged error counts as a failure.</summary>
    public bool Judges => Screenshot != null || Strip != null || Script != null || Measure > 0;

    /// <summary>Throws a <see cref="FormatException"/> that names the option at fault.</summary>
    public static LaunchOptions Parse(string[] args)
    {
        var options = new LaunchOptions();
        for (var i = 0; i < args.Length; i += 2)
        {
            var name = args[i];
            if (name.Contains("://"))
            {
                options = options with { Link = name };
                i--;
                continue;
            }

            if (!(ForPlayers + ForDevelopers).Contains($" {name} "))
                throw new FormatException($"There is no option {name}; --help lists them.");
            var value = i + 1 < args.Length && args[i + 1].Length > 0 ? args[i + 1] : throw new FormatException($"{name} needs a value.");
            options = name switch
            {
                "--data" => options with { Data = Path.GetFullPath(value) },
                "--map" => options with { Map = MapExtract.FindPath(value) },
                "--size" when value.Split('x') is [var width, var height] => options with { Size = (Number(name, width), Number(name, height)) },
                "--screenshot" => options with { Screenshot = value },
                "--after" => options with { After = Seconds(name, value) },
                "--strip" => options with { Strip = value },
                "--every" => options with { Every = Number(name, value) },
                "--script" => options with { Script = value },
                "--line" => options with { Line = Number(name, value) },
                "--time" when DateTimeOffset.TryParse(value, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time) =>
                    options with { Time = time },
                "--record" => options with { Record = value },
                "--measure" => options with { Measure = Seconds(name, value) },
                "--build" => options with { Build = value },
                "--floor" when value == "simulated" => options with { SimulatesFloor = true },
                "--scene" => options with { Scene = value },
                _ => throw new FormatException($"{name}: '{value}' is not understood."),
            };
        }

        return options;
    }

    /// <summary>The present game's own words, to go on with its script from another line.</summary>
    public static string[] Continue(int line, DateTimeOffset time) =>
        [.. Environment.GetCommandLineArgs()[1..], "--line", $"{line}", "--time", time.ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture)];

    private static int Number(string name, string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var value) && value is > 0 and < 100_000
            ? value
            : throw new FormatException($"{name}: '{text}' is not a whole number from 1 to 99999.");

    private static double Seconds(string name, string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && value is >= 0 and < 100_000
            ? value
            : throw new FormatException($"{name}: '{text}' is not a number of seconds below 100000.");
}
