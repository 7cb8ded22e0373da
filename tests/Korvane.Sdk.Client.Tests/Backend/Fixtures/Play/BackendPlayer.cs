namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using Korvane.Sdk.Analytics.Client;
using Korvane.Sdk.Iap;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;
using Vexo.Sdk.Communication;
using Vexo.Sdk.Iap;

/// <summary>One player as a backend holds him: his models, his inbox, and the messages that he has not confirmed.</summary>
public sealed class BackendPlayer
    : ISharedModelService, IBrokerService, IInboxService, IDiscoveryService, IWalletService, ISaveContext, ILoggingService
{
    private readonly SmallBackend _backend;
    private readonly JsonSerializer _serializer = new();
    private readonly GameManager _game;
    private readonly ClientCommandExecutionContext _context;
    private readonly Dictionary<string, byte[]> _models = [];
    private readonly Queue<byte[]> _inbox = [];
    private readonly HashSet<Guid> _brokers = [];
    private readonly SortedDictionary<long, byte[]> _early = [];
    private readonly SortedDictionary<long, byte[]> _unconfirmed = [];
    private SharedModelManager _copies;
    private Action<byte[]>? _transmit;
    private byte[] _sessionId = [];
    private bool _hearsInbox;
    private long _lastRequest;
    private long _lastMessage;

    internal BackendPlayer(SmallBackend backend, IGameEntryPoint2 game, Guid id)
    {
        _backend = backend;
        Id = id;
        _context = CreateContext(isHost: false);
        _game = (GameManager)game.CreateSession(new CommandPipelineCreateSessionContext());
        _game.SetPublicId(id);
        _models[""] = _game.ModelManager.LoadPrimaryModel<IPrimaryModel>([])!;
        _copies = (SharedModelManager)_game.CreateSharedModelManager();
    }

    public Guid Id { get; }

    public IPrimaryModel Model => _game.Primary;

    public int Sessions { get; private set; }

    public int Resumed { get; private set; }

    public ILoggingService LoggingService => this;

    public Guid WalletId { get; private set; }

    /// <summary>The player's game was started anew, and numbers its requests from the beginning.</summary>
    public void Restart() => _lastRequest = 0;

    /// <param name="sessionRequest">What the player's game opens the line with.</param>
    /// <param name="transmit">Sends a message over this line.</param>
    public void Open(byte[] sessionRequest, Action<byte[]> transmit)
    {
        var request = new VexoMessageReader(sessionRequest);
        _transmit = transmit;
        _early.Clear();
        if ((PlatformCommand)request.ReadByte() == PlatformCommand.CreateSession)
        {
            Sessions++;
            BeginSession();
            return;
        }

        Resumed++;
        Assert.Equal(_sessionId, request.ReadBytesCopy(_sessionId.Length));
        var handled = request.ReadInt64();
        Transmit(0, PlatformCommand.ResumeSession, message => message.Write((byte)ResumeSessionStatus.OK).Write(_lastRequest));
        foreach (var (sequence, message) in _unconfirmed)
            if (sequence > handled)
                transmit(message);
    }

    public void Receive(byte[] message)
    {
        var reader = new VexoMessageReader(message);
        var kind = (PlatformCommand)reader.ReadByte();
        if (kind == PlatformCommand.Heartbeat)
        {
            Transmit(0, PlatformCommand.Heartbeat, _ => { });
            return;
        }

        var sequence = reader.ReadInt64();
        if (kind == PlatformCommand.LastReceivedMessageSequence)
        {
            foreach (var confirmed in _unconfirmed.Keys.TakeWhile(key => key <= sequence).ToList())
                _unconfirmed.Remove(confirmed);
            return;
        }

        if (sequence > _lastRequest)
            _early[sequence] = message;

        while (_early.Remove(_lastRequest + 1, out var next))
        {
            _lastRequest++;
            Answer(new VexoMessageReader(next));
            _backend.ExecutePublished();
        }
    }

    /// <summary>Executes a command that came from a game which somebody has changed. Whether it fails doesn't matter.</summary>
    public void ExecuteForged(IModelCommand command)
    {
        try
        {
            _context.Time = DeviceClock.NowMs;
            _game.ModelManager.ExecuteCommand(_context, _serializer.SerializeWithType(command), allowTrusted: false);
        }
        catch (Exception error)
        {
            _backend.Problems.Add($"{Id} {command.GetType().Name} {error.Message}");
        }

        _backend.ExecutePublished();
    }

    void ISharedModelService.Execute(Guid id, Guid senderId, byte[] payload) => _backend.Publish(id, Id, payload);

    public void CreateSharedModel(byte[] data) => LoadSharedModel(_backend.Found(data));

    public void LoadSharedModel(Guid id)
    {
        if (_backend.TryGet(id, out var data, out var sequence))
        {
            _copies.LoadModel(new Snapshot(id.ToString(), sequence, data));
            if (!_copies.Authorize(id, _context))
                data = [];
        }

        Push(PlatformCommand.LoadSharedModel, message => message.Write(id).Write(data));
    }

    public void UnloadSharedModel(Guid id)
    {
        _copies.UnloadModel(id);
        Push(PlatformCommand.UnsubscribeBroker, message => message.Write(id));
    }

    public void Subscribe(Guid id) => Subscribe(id, 0);

    public void CreateAndSubscribe(Guid id, long requestId) => Subscribe(id, requestId);

    public void Unsubscribe(Guid id)
    {
        _brokers.Remove(id);
        Push(PlatformCommand.UnsubscribeBroker, message => message.Write(id));
    }

    void IBrokerService.Publish(Guid id, Guid senderId, byte[] payload) => _backend.PublishMessage(id, Id, payload);

    void IBrokerService.Publish(Guid id, Guid senderId, byte commandType, byte[] payload) => _backend.PublishMessage(id, Id, payload);

    public void Sync(Guid id, long from, long to)
    {
        foreach (var entry in _backend.GetBroker(id).Find(from, to))
            Tell(id, entry.SenderId, entry.GetPayload(), entry.Sequence);
    }

    /// <summary>Everything that waits comes with the first look into the inbox, and the rest as it arrives.</summary>
    public void Subscribe()
    {
        _hearsInbox = true;
        foreach (var payload in _inbox)
            Push(PlatformCommand.InboxMessage, message => message.Write(payload));
    }

    public byte[] GetPayload() => _inbox.Dequeue();

    public void Send(byte type, byte[] payload)
    {
        var package = VexoMessageBuilder.Package(VexoMessageBuilder.DefaultBufferSize).Write(type).Write(payload).BuildCopy();
        _inbox.Enqueue(package);
        if (_hearsInbox)
            Push(PlatformCommand.InboxMessage, message => message.Write(package));
    }

    void IInboxService.Send(byte[] payload) => throw new NotSupportedException();

    void IWalletService.Create(byte[] data)
    {
        WalletId = _backend.Found(data);
        LoadSharedModel(WalletId);
    }

    void IWalletService.Send(byte[] payload) => _backend.Publish(WalletId, Id, payload);

    public List<Purchase> GetPendingPurchases() =>
        _backend.GetModel<WalletModel>(WalletId).Purchases.FindAll(purchase => purchase.IsUndelivered);

    public void SaveDiscoverable(Guid id, IDiscoverable discoverable) => SaveDiscoverable(id.ToString(), discoverable);

    public void SaveDiscoverable(string id, IDiscoverable discoverable) => _backend.SaveRecord(id, discoverable);

    public bool TryCreateDiscoverable(DiscoverySink sink, Guid id, IDiscoverable discoverable) => throw new NotSupportedException();

    public bool TryCreateDiscoverable(DiscoverySink sink, string id, IDiscoverable discoverable) => throw new NotSupportedException();

    public void SaveDiscoverable(DiscoverySink sink, Guid id, IDiscoverable discoverable) => throw new NotSupportedException();

    public void SaveDiscoverable(DiscoverySink sink, string id, IDiscoverable discoverable) => throw new NotSupportedException();

    public void CreateIfNotExist(Guid id, IDiscoverable discoverable) => throw new NotSupportedException();

    public void CreateIfNotExist(string id, IDiscoverable discoverable) => throw new NotSupportedException();

    public void SaveModel(byte[] data) => SaveModel("", data);

    public void SaveModel(string id, byte[] data) => _models[id] = data;

    void ILoggingService.Trace(Func<string> message)
    {
    }

    void ILoggingService.Debug(Func<string> message)
    {
    }

    void ILoggingService.Info(Func<string> message)
    {
    }

    void ILoggingService.Warn(Func<string> message)
    {
    }

    void ILoggingService.Error(Func<string> message) => _backend.Problems.Add(message());

    void ILoggingService.Fatal(Func<string> message) => _backend.Problems.Add(message());

    /// <summary>
    /// The services of a running command. On the host's copy of a shared model nobody is at home, so a command's effects
    /// go nowhere there.
    /// </summary>
    internal ClientCommandExecutionContext CreateContext(bool isHost) => new()
    {
        AnalyticService = new ClientAnalyticService(),
        ContentService = ClientContentService.Instance,
        LoggingService = this,
        IapService = new ClientIapService(),
        CommunicationService = new ClientCommunicationService(),
        StorageService = null!,
        ClientAnalyticsManager = null!,
        InboxService = isHost ? new ClientInboxService() : this,
        WalletService = isHost ? new ClientWalletService() : this,
        SharedModelService = isHost ? new ClientSharedModelService(null!) : this,
        BrokerService = isHost ? new ClientBrokerService(null!) : this,
        DiscoveryService = isHost ? new ClientDiscoveryService(null) : this,
        LeaderboardService = isHost
            ? new ClientLeaderboardService()
            : new DeviceLeaderboardService(() => _backend.Leaderboards, _ => { }, Push),
        ModerationService = isHost ? new ClientModerationService() : new DeviceModerationService(Push),
    };

    /// <summary>A command of the player himself has its effects even on a model that he doesn't hold.</summary>
    internal void ApplyOwn(Guid id, byte[] command, long sequence)
    {
        if (_copies.IsLoaded(id))
        {
            Apply(id, Id, command, sequence);
            return;
        }

        _copies.LoadModel(id, _backend.GetData(id));
        Execute(id, Id, command, sequence);
        _copies.UnloadModel(id);
    }

    internal void Apply(Guid id, Guid senderId, byte[] command, long sequence)
    {
        if (!_copies.IsLoaded(id))
            return;

        Execute(id, senderId, command, sequence);
        Push(PlatformCommand.SharedCommand, message =>
            message.Write(sequence).Write(_context.Time).Write(id).Write(senderId).Write(command));
    }

    internal void Tell(Guid id, Guid senderId, byte[] payload, long sequence)
    {
        if (_brokers.Contains(id) || _copies.IsLoaded(id))
            Push(PlatformCommand.SharedMessage, message =>
                message.Write(sequence).Write(_context.Time).Write(id).Write(senderId).Write(payload));
    }

    private void BeginSession()
    {
        _sessionId = [.. Guid.NewGuid().ToByteArray(), 0, 0];
        _lastMessage = 0;
        _hearsInbox = false;
        _unconfirmed.Clear();
        _brokers.Clear();
        _copies = (SharedModelManager)_game.CreateSharedModelManager();
        Transmit(0, PlatformCommand.CreateSession, message => message
            .Write((byte)CreateSessionStatus.OK).WriteRaw(_sessionId, 0, _sessionId.Length).Write(DeviceClock.NowMs).Write(Id)
            .Write("1").Write("").Write(new Dictionary<string, string>()));
    }

    private void Execute(Guid id, Guid senderId, byte[] command, long sequence)
    {
        _context.Sequence = sequence;
        _copies.ExecuteCommand(id, senderId, command, _context);
    }

    private void Subscribe(Guid id, long requestId)
    {
        _brokers.Add(id);
        var sequence = _backend.GetBroker(id).Sequence;
        Push(PlatformCommand.SubscribeBroker, message => message.Write(id).Write(sequence).Write(requestId));
    }

    private void Answer(VexoMessageReader request)
    {
        var kind = (PlatformCommand)request.ReadByte();
        var sequence = request.ReadInt64();
        var time = request.ReadInt64();
        try
        {
            var results = Execute(kind, request, sequence, time);
            Push(PlatformCommand.CommandAcknowledgement, message =>
            {
                message.Write(sequence).Write(time);
                foreach (var result in results)
                    message.Write(result);
            });
        }
        catch (Exception error)
        {
            _backend.Problems.Add($"{Id} {kind} {error}");
            Push(PlatformCommand.CommandFailed, message => message.Write(sequence).Write(time).Write(error.Message));
        }
    }

    private List<byte[]> Execute(PlatformCommand kind, VexoMessageReader request, long sequence, long time)
    {
        switch (kind)
        {
            case PlatformCommand.ModelCommand:
                (_context.Sequence, _context.Time) = (sequence, time);
                _game.ModelManager.ExecuteCommand(_context, request.ReadBytesCopy(), allowTrusted: false);
                return [];
            case PlatformCommand.LoadModel:
                _game.Save(this);
                return [_models[request.ReadString()]];
            case PlatformCommand.GetDiscoverableV3:
                request.ReadGuid();
                var type = request.ReadString();
                return ToJson(request.ReadStringArray().Select(id => _backend.FindRecord(type, id)).OfType<IDiscoverable>());
            case PlatformCommand.DiscoverV3:
                request.ReadGuid();
                return ToJson(_backend.Search(request.ReadString(), request.ReadString(), request.ReadStringArray()));
            default:
                return [];
        }
    }

    private List<byte[]> ToJson(IEnumerable<IDiscoverable> records) => [.. records.Select(record => _serializer.Serialize(record))];

    private void Push(PlatformCommand kind, Action<VexoMessageBuilder> writeFields)
    {
        if (_transmit != null)
            _unconfirmed.Add(++_lastMessage, Transmit(_lastMessage, kind, writeFields));
    }

    private byte[] Transmit(long sequence, PlatformCommand kind, Action<VexoMessageBuilder> writeFields)
    {
        var builder = VexoMessageBuilder.CommandResponse(sequence).Write(kind);
        writeFields(builder);
        var message = builder.BuildCopy();
        _transmit?.Invoke(message);
        return message;
    }

    private sealed record Snapshot(string Id, long Sequence, ArraySegment<byte> Data) : ILoadSharedModelDescription;
}
