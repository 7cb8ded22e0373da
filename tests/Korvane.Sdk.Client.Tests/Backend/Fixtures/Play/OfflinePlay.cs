namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using System.Text;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

/// <summary>A game without a backend, which ends in every way that a game can end.</summary>
public sealed class OfflinePlay : IPlay
{
    private readonly IGameEntryPoint2 _game;
    private readonly string _folder = Directory.CreateTempSubdirectory("play").FullName;
    private readonly Random _random;
    private readonly List<string> _errors = [];
    private OfflineSession? _session;

    /// <param name="game">The game to play.</param>
    /// <param name="seed">Decides how it ends.</param>
    public OfflinePlay(IGameEntryPoint2 game, int seed = 1)
    {
        _game = game;
        _random = new Random(seed);
        DeviceClock.Source = Clock;
    }

    public TestClock Clock { get; } = new();

    public CommandPipeline Pipeline => Session.Pipeline;

    public IPrimaryModel Model => Session.Model!;

    public IReadOnlyDictionary<Guid, SharedModel?> SharedModels => Session.SharedModels;

    public IReadOnlyList<string> Errors => [.. _errors, .. Session.Errors];

    private OfflineSession Session => _session ??= new OfflineSession(_folder, _game);

    public void Dispose()
    {
        _session?.Dispose();
        DeviceClock.Source = TimeProvider.System;
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>An answer may bring the next, so the last of three is one after which nothing else was under way.</summary>
    public void Settle()
    {
        for (var i = 0; i < 3; i++)
        {
            var isAnswered = false;
            Pipeline.ExecuteCommand(new SubscribeInboxCommand(), () => isAnswered = true);
            while (!isAnswered)
                Session.Run(1);
        }
    }

    public void Kill()
    {
        switch (_random.Next(4))
        {
            case 0:
                Session.World.Quit();
                break;
            case 1:
                Session.World.SetFocused(false);
                break;
            case 2:
                EndWhileSaving();
                break;
        }

        _errors.AddRange(Session.Errors);
        Session.Dispose();
        _session = null;
    }

    /// <summary>
    /// Plays the save step by step, and stops at one of them: first all files beside their places, then their list, then
    /// each to its place.
    /// </summary>
    private void EndWhileSaving()
    {
        ((ClientStorageService)Session.Context.StorageService).Finish();
        var before = ReadFiles();
        Pipeline.SaveModels();
        var changed = ReadFiles().Where(file => file.Key.EndsWith(".txt") && !before.GetValueOrDefault(file.Key, []).SequenceEqual(file.Value)).ToList();
        foreach (var name in ReadFiles().Keys)
            File.Delete(Path.Combine(_folder, name));
        foreach (var (name, content) in before)
            Write(name, content);

        var steps = _random.Next(changed.Count * 2 + 2);
        foreach (var (name, content) in changed)
            if (steps-- > 0)
                Write(name + ".new", steps == 0 ? content[..(content.Length / 2)] : content);

        if (steps-- <= 0)
            return;

        Write("Model.finished", Encoding.UTF8.GetBytes(string.Join('\n', changed.Select(file => file.Key))));
        foreach (var (name, _) in changed)
        {
            if (steps-- <= 0)
                return;

            var path = Path.Combine(_folder, name);
            if (File.Exists(path))
                File.Move(path, path + ".old", overwrite: true);
            if (steps > 0)
                File.Move(path + ".new", path);
        }
    }

    private Dictionary<string, byte[]> ReadFiles() => ((string[])["", "Discovery"]).Select(name => Path.Combine(_folder, name))
        .Where(Directory.Exists).SelectMany(Directory.GetFiles).ToDictionary(path => Path.GetRelativePath(_folder, path), File.ReadAllBytes);

    private void Write(string name, byte[] content)
    {
        var path = Path.Combine(_folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, content);
    }
}
