/*
 * Runs one player's client pipeline against a shared BackendTown, in simulated time. Start builds
 * a new line, context and pipeline and asks for a session; the pipeline's events then fill Model,
 * SharedModels and Errors. The town moves time on through Step and can tell from IsQuiet whether
 * this player has anything left to do. Restart stands for an app that was closed and opened again,
 * and builds the client side anew through Start.
 */
namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using Korvane.Sdk.Analytics.Client;
using Korvane.Sdk.Iap;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>One player's game on a backend that others play on too, over a line as bad as the test wants.</summary>
public sealed class BackendPlay : IPlay
{
    private readonly BackendTown _town;
    private readonly IGameEntryPoint2 _game;
    /// <summary>
    /// Holds what the pipeline last reported for each id; the value may be null.
    /// </summary>
    private readonly Dictionary<Guid, SharedModel?> _sharedModels = [];
    private readonly List<string> _errors = [];
    private BadLine _line = null!;

    internal BackendPlay(BackendTown town, IGameEntryPoint2 game, BackendPlayer player)
    {
        _town = town;
        _game = game;
        // Must be set before Start, which connects the new line to it.
        Backend = player;
        Start();
    }

    /// <summary>The player's side of the backend.</summary>
    public BackendPlayer Backend { get; }

    public CommandPipeline Pipeline { get; private set; } = null!;

    /// <summary>
    /// Null from each start until the pipeline reports that the session is created.
    /// </summary>
    public IPrimaryModel Model { get; private set; } = null!;

    public IReadOnlyDictionary<Guid, SharedModel?> SharedModels => _sharedModels;

    public TestClock Clock => _town.Clock;

    public IReadOnlyList<string> Errors => _errors;

    /// <summary>
    /// A connected pipeline isn't enough: messages may still be on the line, requests may wait for
    /// answers, or the model may not have arrived.
    /// </summary>
    internal bool IsQuiet => _line.IsQuiet && Pipeline is { WaitingRequests: 0, State: ConnectionState.Connected } && Model != null;

    public void Settle() => _town.Settle();

    public void Kill()
    {
        Restart();
        Settle();
    }

    public void Dispose()
    {
    }

    internal void Restart()
    {
        // The backend restarts first, because Start sends a new session request at once.
        Backend.Restart();
        Start();
    }

    /// <summary>A tenth of a second passes.</summary>
    internal void Step(bool isSecondOver)
    {
        // The line moves at each step but the pipeline just once a second, so ten steps make ten
        // moves of the line and one update.
        _line.Step();
        if (isSecondOver)
            Pipeline.Update();
    }

    private void Start()
    {
        // What the client knew is dropped, as when an app is killed. Errors are kept, so a test
        // still sees those from before the restart.
        Model = null!;
        _sharedModels.Clear();
        _line = new BadLine(Backend, _town.Random, _town.Accidents);
        var log = new ClientLoggingService(nameof(BackendPlay));
        var storage = new NoStorage(log);
        var context = new ClientCommandExecutionContext
        {
            AnalyticService = new ClientAnalyticService(),
            ContentService = ClientContentService.Instance,
            LoggingService = log,
            IapService = new ClientIapService(),
            InboxService = new ClientInboxService(),
            WalletService = new ClientWalletService(),
            StorageService = storage,
            SharedModelService = new ClientSharedModelService(storage),
            BrokerService = new ClientBrokerService(storage),
            DiscoveryService = new ClientDiscoveryService(null),
            CommunicationService = new ClientCommunicationService(),
            LeaderboardService = new ClientLeaderboardService(),
            ModerationService = new ClientModerationService(),
            ClientAnalyticsManager = null!,
        };
        Pipeline = new CommandPipeline(_game, "Test", context, storage, _line, log);
        // The handlers come before Setup and CreateSession, so that no early event is missed.
        Pipeline.OnError += (kind, text) => _errors.Add($"{kind}: {text}");
        Pipeline.OnSharedModel += (id, model) => _sharedModels[id] = model;
        Pipeline.OnSessionCreated += (model, _) =>
        {
            Model = model;
            // Runs for each created session, since a restarted pipeline has to subscribe to the
            // inbox again.
            Pipeline.ExecuteCommand(new SubscribeInboxCommand());
        };
        Pipeline.Setup(new ClientPipelineOptions("game", "1", "localhost", 443, "play", new JsonSerializer()));
        Pipeline.CreateSession([1]);
    }

    /// <summary>Online the backend has all that matters.</summary>
    private sealed class NoStorage(ILoggingService log) : IStorageService, ISaveContext
    {
        public ILoggingService LoggingService => log;

        /// <summary>
        /// Loads come back empty and saves are dropped, so after a restart the state can come just
        /// from the backend.
        /// </summary>
        public byte[] LoadModel(string id) => [];

        public byte[]? GetModelChecksum(string id) => null;

        public void SaveModel(byte[] data)
        {
        }

        public void SaveModel(string id, byte[] data)
        {
        }
    }
}
