namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using Korvane.Engine;
using Korvane.Sdk.Logging;
using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

/// <summary>Many players of one game, each with a game and a line of his own, on one backend and one clock.</summary>
public sealed class BackendTown : IDisposable
{
    private const int StepMs = 100;
    private const int Patience = 20_000;

    private readonly IGameEntryPoint2 _game;
    private readonly List<BackendPlay> _plays = [];
    private int _steps;

    /// <param name="game">The game that all play.</param>
    /// <param name="seed">Decides what happens on the lines.</param>
    public BackendTown(IGameEntryPoint2 game, int seed = 1)
    {
        _game = game;
        Random = new Random(seed);
        Backend = new SmallBackend(game);
        DeviceClock.Source = Clock;
        NetworkTransportStatistics.NotifySend(0);
        NetworkTransportStatistics.NotifyReceive(0);
        LogManager.ConsoleWriter = (_, _) => { };
        World.Use<Folders>().Persistent = Path.GetTempPath();
        ClientContentService.Instance = null!;
    }

    public World World { get; } = new();

    public SmallBackend Backend { get; }

    public TestClock Clock { get; } = new();

    /// <summary>Of a thousand messages, how many come late, twice or not at all. For the lines of games yet to start.</summary>
    public int Accidents { get; init; }

    internal Random Random { get; }

    public BackendPlay Join(Guid playerId)
    {
        var play = new BackendPlay(this, _game, Backend.GetPlayer(playerId));
        _plays.Add(play);
        Settle();
        return play;
    }

    public void Dispose() => DeviceClock.Source = TimeProvider.System;

    /// <summary>Everybody ends the game, and starts it again much later.</summary>
    public void Sleep(TimeSpan duration)
    {
        Clock.NowMs += (long)duration.TotalMilliseconds;
        _plays.ForEach(play => play.Restart());
        Settle();
    }

    /// <summary>Time passes while messages are under way.</summary>
    public void Run(int milliseconds)
    {
        for (var passed = 0; passed < milliseconds; passed += StepMs)
        {
            Clock.NowMs += StepMs;
            var isSecondOver = ++_steps % (1000 / StepMs) == 0;
            foreach (var play in _plays)
                play.Step(isSecondOver);
        }
    }

    /// <summary>Time passes until every command has had its answers.</summary>
    public void Settle()
    {
        for (var i = 0; i < Patience; i++)
        {
            Run(StepMs);
            if (_plays.TrueForAll(play => play.IsQuiet))
                return;
        }

        Assert.Fail("The players never came to rest");
    }
}
