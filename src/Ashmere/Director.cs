namespace Ashmere;

using System.Collections;
using Ashmere.Content;
using Korvane.Engine;
using Korvane.Engine.Host;

/// <summary>Takes the pictures and plays the scripts that the command line asks for, and then ends the game.</summary>
internal sealed class Director
{
    private const int StripFrames = 12;
    private readonly World _world;
    private readonly GameWindow _window;
    private readonly ConsoleReport _report;
    private readonly LaunchOptions _options;
    private readonly DeveloperScene? _scene;

    public Director(World world, GameWindow window, ConsoleReport report, LaunchOptions options, DeveloperScene? scene)
    {
        (_world, _window, _report, _options, _scene) = (world, window, report, options, scene);
        if (options.Judges)
            world.Routines.Start(null, DirectAndQuit());
    }

    public bool Failed { get; private set; }

    private IEnumerator DirectAndQuit()
    {
        try
        {
            yield return Direct();
        }
        finally
        {
            // Also after an error, which the log has told: nobody is there to close the window.
            _world.RequestQuit();
        }
    }

    private IEnumerator Direct()
    {
        while (_scene is { IsReady: false })
            yield return null;
        if (_options.Script != null)
        {
            var rehearsal = new Rehearsal(_world, _window, _options.Time ?? DateTimeOffset.UtcNow, _options.Scene == null);
            var player = new ScriptPlayer(_world, rehearsal, _report, Save, Measure);
            yield return player.Play(_options.Script, _options.Line);
            rehearsal.End();
            if (player.Problem != null)
            {
                Console.Error.WriteLine(player.Problem);
                Failed = true;
            }
        }

        if (_options.Measure > 0)
        {
            yield return Wait.RealSeconds(_options.After);
            yield return Measure(_options.Measure);
        }

        if (_options.Strip != null)
        {
            yield return Wait.RealSeconds(_options.After);
            yield return TakeStrip(_options.Strip);
        }

        if (_options.Screenshot != null)
        {
            if (_options.Strip == null)
                yield return Wait.RealSeconds(_options.After);
            yield return Save(_options.Screenshot);
        }
    }

    private IEnumerator Measure(double seconds) => new FrameMeter(_world, _window).Measure(seconds);

    private IEnumerator TakeStrip(string file)
    {
        var frames = new List<Picture>();
        // A frame takes as long as it takes to draw and save, but on the strip all are equally far apart.
        _window.FixedStep = _options.Every / 1000f;
        for (var i = 0; i < StripFrames; i++)
        {
            yield return Wait.EndOfFrame;
            frames.Add(_window.Capture());
        }

        _window.FixedStep = 0;
        var strip = new Picture(frames.Sum(f => f.Width), frames[0].Height);
        var x = 0;
        foreach (var frame in frames)
        {
            for (var y = 0; y < frame.Height; y++)
                frame.Pixels.AsSpan(y * frame.Width * 4, frame.Width * 4).CopyTo(strip.Pixels.AsSpan((y * strip.Width + x) * 4));
            x += frame.Width;
        }

        Png.Save(strip, file);
    }

    private IEnumerator Save(string file)
    {
        // With a fixed step the next frame is drawn as finely as the machine can.
        _window.FixedStep = 1 / 60f;
        // The first frame finds out which portraits are missing, and the second takes them.
        for (var i = 0; i < 3; i++)
            yield return null;
        yield return Wait.EndOfFrame;
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder)
            Directory.CreateDirectory(folder);
        var picture = _window.Capture();
        _window.FixedStep = 0;
        Png.Save(picture, file);
        // One colour from edge to edge is no picture of the game.
        if (picture.Pixels.AsSpan(4).SequenceEqual(picture.Pixels.AsSpan(0, picture.Pixels.Length - 4)))
        {
            Console.Error.WriteLine($"{file} is empty: the game drew nothing.");
            Failed = true;
        }
    }
}
