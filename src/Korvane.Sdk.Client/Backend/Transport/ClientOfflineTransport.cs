namespace Korvane.Sdk.ModelFramework;

using System.Collections;
using Korvane.Engine;
using Korvane.Sdk.Iap;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;
using Vexo.Sdk.Communication;
using Vexo.Sdk.Iap;

/// <summary>
/// Plays the backend inside the client, from what the device holds, so that the whole game runs without one. Answers
/// arrive one a frame, never inside the call that asked for them, as they would from a real connection.
/// </summary>
public sealed class ClientOfflineTransport : ICommandPipelineTransport
{
    private const int SessionIdLength = 18;

    /// <summary>So many answers at once mean that each asks for the next, which would never end.</summary>
    private const int MaxAnswersAtOnce = 10_000;

    private static readonly ILog s_log = LogManager.GetLogger<ClientOfflineTransport>();
    private static readonly Guid s_publicId = new("00ff00ff-00ff-00ff-00ff-00ff00ff00ff");
    private static readonly Guid s_leaderboardsId = new("1eade4b0-0000-4000-8000-000000000001");

    private readonly ClientStorageService _storageService;
    private readonly ClientDiscoveryService _discovery;
    private readonly Guid _walletId;
    private readonly JsonSerializer _serializer = new();
    private readonly string _contentFolder;
    private readonly OfflineLine _line;

    /// <summary>Those to which the player listens in this session.</summary>
    private readonly HashSet<Guid> _brokers = [];

    /// <summary>The answers under way. Each is written when it leaves, so that it tells how things stand then.</summary>
    private readonly Queue<Func<byte[]>> _queue = [];
    private PipelineTransportDataDelegate? _onData;

    /// <summary>The last number given to a message, and the highest that a request had; each session begins anew.</summary>
    private long _sequence;
    private long _lastRequest;

    public ClientOfflineTransport(ClientCommandExecutionContext context, SceneComponent host)
    {
        _storageService = (ClientStorageService)context.StorageService;
        _discovery = (ClientDiscoveryService)context.DiscoveryService;
        _contentFolder = host.World.Use<Folders>().Packaged;
        _line = host.World.Use<OfflineLine>();
        foreach (var pushes in (SharedModelPushes[])[(ClientBrokerService)context.BrokerService, (ClientSharedModelService)context.SharedModelService])
        {
            pushes.OnPublish += PushToSubscribers;
            pushes.OnSubscribe += Subscribe;
            pushes.OnUnsubscribe += Unsubscribe;
            pushes.OnLoadSharedModel += PushSharedModel;
        }

        ((ClientBrokerService)context.BrokerService).OnSync += RepeatMessages;
        var wallet = (ClientWalletService)context.WalletService;
        _walletId = wallet.WalletId;
        wallet.OnSend += command => context.SharedModelService.Execute(_walletId, s_publicId, command);
        context.LeaderboardService = new DeviceLeaderboardService(LoadLeaderboards, SaveLeaderboards, (kind, writeFields) => Answer(kind, writeFields));
        context.ModerationService = new DeviceModerationService((kind, writeFields) => Answer(kind, writeFields));
        ((ClientInboxService)context.InboxService).OnSend += data => Answer(PlatformCommand.InboxMessage, message => message.Write(data), data.Length);
        host.StartRoutine(Deliver());
    }

    public long BytesSent => 0;

    public long BytesReceived => 0;

    /// <summary>A device that sleeps in the middle of something goes on with it.</summary>
    public bool HasBackend => false;

    /// <summary>A line that is cut shows by its silence alone, so no error is ever reported.</summary>
    public void Setup(PipelineTransportDataDelegate onData, PipelineTransportErrorDelegate onError) => _onData = onData;

    public void Open(string host, uint port, string serverLocalPath, string authToken)
    {
        if (_line.IsCut)
            return;

        switch ((PlatformCommand)new VexoMessageReader(Convert.FromBase64String(authToken)).ReadByte())
        {
            case PlatformCommand.CreateSession:
                BeginSession();
                break;
            case PlatformCommand.ResumeSession:
                var lastRequest = _lastRequest;
                Answer(PlatformCommand.ResumeSession, message => message.Write((byte)ResumeSessionStatus.OK).Write(lastRequest));
                break;
        }
    }

    public void Close()
    {
    }

    public void Send(byte[] data)
    {
        if (_line.IsCut)
            return;

        var request = new VexoMessageReader(data);
        var kind = (PlatformCommand)request.ReadByte();
        switch (kind)
        {
            case PlatformCommand.Heartbeat:
                _queue.Enqueue(() => VexoMessageBuilder.CommandResponse(0).Write(PlatformCommand.Heartbeat).BuildCopy());
                break;
            case PlatformCommand.AccountEnableV3:
                Answer(PlatformCommand.AccountEnableV3, message => message.Write(true));
                break;
            case PlatformCommand.ModelCommand or PlatformCommand.ClientAnalytics or PlatformCommand.NotificationRegister
                or PlatformCommand.LoadContent or PlatformCommand.LoadContentClientOnly or PlatformCommand.LoadModel
                or PlatformCommand.GetDiscoverableV3 or PlatformCommand.DiscoverV3:
                AnswerRequest(kind, request);
                break;
        }
    }

    /// <summary>
    /// Hands over all that is under way. What a command asked for and what it paid are saved together then, and a game
    /// that goes on from there neither misses nor repeats anything.
    /// </summary>
    public void DeliverAll()
    {
        for (var i = 0; DeliverNext(); i++)
        {
            if (i < MaxAnswersAtOnce)
                continue;

            s_log.Error(() => $"{_queue.Count} answers are still under way after {i}");
            return;
        }
    }

    private IEnumerator Deliver()
    {
        while (true)
        {
            if (!_line.IsCut)
                DeliverNext();

            yield return null;
        }
    }

    private bool DeliverNext()
    {
        if (!_queue.TryDequeue(out var write))
            return false;

        _onData?.Invoke(write());
        return true;
    }

    private void BeginSession()
    {
        _queue.Clear();
        _brokers.Clear();
        _sequence = 0;
        _lastRequest = 0;
        _queue.Enqueue(() => VexoMessageBuilder.CommandResponse(0)
            .Write(PlatformCommand.CreateSession).Write((byte)CreateSessionStatus.DeviceTokenCreated)
            .WriteRaw(new byte[SessionIdLength], 0, SessionIdLength)
            .Write(DeviceClock.NowMs).Write(s_publicId).Write([0]).Write("0.0.0-offline").Write(_contentFolder + "/")
            .Write(new Dictionary<string, string>()).BuildCopy());
    }

    private void AnswerRequest(PlatformCommand kind, VexoMessageReader request)
    {
        var sequence = request.ReadInt64();
        var time = request.ReadInt64();
        _lastRequest = long.Max(_lastRequest, sequence);
        try
        {
            switch (kind)
            {
                case PlatformCommand.LoadContent or PlatformCommand.LoadContentClientOnly:
                    var path = FindContent(request);
                    Acknowledge(message => message.Write(1).Write(true).Write(0).Write(path));
                    break;
                case PlatformCommand.LoadModel:
                    var model = LoadModel(request.ReadString());
                    Acknowledge(message => message.Write(model), model.Length);
                    break;
                case PlatformCommand.GetDiscoverableV3:
                    AcknowledgeRecords(LoadDiscoverables(request));
                    break;
                case PlatformCommand.DiscoverV3:
                    AcknowledgeRecords(Discover(request));
                    break;
                default:
                    Acknowledge(_ => { });
                    break;
            }
        }
        catch (Exception error)
        {
            Answer(PlatformCommand.CommandFailed, message => message.Write(sequence).Write(time).Write(error.Message));
        }

        void AcknowledgeRecords(List<byte[]> records) =>
            Acknowledge(message => records.ForEach(record => message.Write(record)), records.Sum(record => record.Length + sizeof(int)));

        void Acknowledge(Action<VexoMessageBuilder> writeResult, int size = 0) => Answer(PlatformCommand.CommandAcknowledgement, message =>
        {
            message.Write(sequence).Write(time);
            writeResult(message);
        }, size);
    }

    private void Answer(PlatformCommand kind, Action<VexoMessageBuilder> writeFields, int size = 0) =>
        _queue.Enqueue(() => Write(kind, writeFields, size));

    private byte[] Write(PlatformCommand kind, Action<VexoMessageBuilder> writeFields, int size)
    {
        var message = VexoMessageBuilder.Package(size + VexoMessageBuilder.DefaultBufferSize).Write(++_sequence).Write(kind);
        writeFields(message);
        return message.BuildCopy();
    }

    private string FindContent(VexoMessageReader request)
    {
        var transactionId = request.ReadGuid();
        var type = request.ReadString();
        var path = request.ReadString();
        s_log.Info(() => $"LoadContent {type} from {path} [{transactionId}]");
        return Folders.IsBelow(_contentFolder, path) ? path : throw new UnauthorizedAccessException($"'{path}' is no content of the game");
    }

    private byte[] LoadModel(string id)
    {
        var model = DeviceMigrations.Apply(_storageService.LoadModel(id));
        s_log.Info(() => $"LoadModel {id} length {model.Length}");
        return model;
    }

    private List<byte[]> LoadDiscoverables(VexoMessageReader request)
    {
        var transactionId = request.ReadGuid();
        var type = request.ReadString();
        s_log.Info(() => $"GetDiscoverableV3 {type} [{transactionId}]");
        return [.. request.ReadStringArray().Select(id => _discovery.LoadDiscoverable(type, id) ?? RestoreRecord(type, id)).OfType<byte[]>()];
    }

    /// <summary>A record that is damaged or gone is made anew from its model, or nobody would find that any more.</summary>
    private byte[]? RestoreRecord(string type, string id)
    {
        foreach (var modelId in _storageService.FindSharedModels(id))
        {
            if (_serializer.DeserializeWithType(_storageService.LoadModel(modelId.ToString())) is not IDiscoverableModel model)
                continue;
            var (key, record) = model.Announce(modelId);
            if (key != id || record.GetType().Name != type)
                continue;
            _discovery.SaveDiscoverable(key, record);
            return _discovery.LoadDiscoverable(type, id);
        }

        return null;
    }

    private List<byte[]> Discover(VexoMessageReader request)
    {
        var transactionId = request.ReadGuid();
        var type = request.ReadString();
        s_log.Info(() => $"DiscoverV3 {type} [{transactionId}]");
        return _discovery.Search(type, request.ReadString(), request.ReadStringArray());
    }

    private LeaderboardsModel LoadLeaderboards() =>
        _storageService.LoadModel(s_leaderboardsId.ToString()) is { Length: > 0 } stored
            ? _serializer.DeserializeWithType<LeaderboardsModel>(stored)!
            : new LeaderboardsModel();

    private void SaveLeaderboards(LeaderboardsModel leaderboards) =>
        _storageService.SaveWithNext(s_leaderboardsId.ToString(), _serializer.SerializeWithType(leaderboards));

    /// <summary>A model that isn't stored yet has just been founded.</summary>
    private void PushSharedModel(Guid id, byte[] data)
    {
        if (data.Length > 0 && _storageService.LoadModel(id.ToString()).Length == 0)
        {
            _storageService.SaveWithNext(id.ToString(), data);
            if (_serializer.DeserializeWithType<SharedModel>(data) is IDiscoverableModel model)
            {
                var (key, record) = model.Announce(id);
                _discovery.SaveDiscoverable(key, record);
            }
        }

        _queue.Enqueue(() =>
        {
            var current = LoadSharedModel(id);
            return Write(PlatformCommand.LoadSharedModel, message => message.Write(id).Write(current), current.Length);
        });
    }

    /// <summary>None when it was never founded.</summary>
    private byte[] LoadSharedModel(Guid id)
    {
        var stored = _storageService.LoadModel(id.ToString());
        return stored.Length == 0 && id == _walletId ? _serializer.SerializeWithType(new WalletModel()) : stored;
    }

    private void Subscribe(Guid id, long requestId)
    {
        _brokers.Add(id);
        var sequence = LoadBroker(id).Sequence;
        Answer(PlatformCommand.SubscribeBroker, message => message.Write(id).Write(sequence).Write(requestId));
    }

    private void Unsubscribe(Guid id)
    {
        _brokers.Remove(id);
        Answer(PlatformCommand.UnsubscribeBroker, message => message.Write(id));
    }

    private void RepeatMessages(Guid id, long from, long to)
    {
        foreach (var entry in LoadBroker(id).Find(from, to))
            Push(PlatformCommand.SharedMessage, entry.Sequence, id, entry.SenderId, entry.GetPayload());
    }

    private BrokerModel LoadBroker(Guid id) =>
        _storageService.LoadModel(id.ToString()) is { Length: > 0 } stored ? _serializer.DeserializeWithType<BrokerModel>(stored)! : new BrokerModel();

    /// <summary>The player is the only subscriber: what is published comes back, and is executed then.</summary>
    private void PushToSubscribers(Guid id, byte[] clientMessage)
    {
        var published = new VexoMessageReader(clientMessage);
        var kind = (PlatformCommand)published.ReadByte();
        published.ReadGuid();
        var senderId = published.ReadGuid();
        var payload = published.ReadBytesCopy();
        if (kind != PlatformCommand.SharedMessage)
        {
            Push(kind, 0, id, senderId, payload);
            return;
        }

        var broker = LoadBroker(id);
        var sequence = broker.Add(senderId, payload);
        _storageService.SaveWithNext(id.ToString(), _serializer.SerializeWithType(broker));
        if (_brokers.Contains(id))
            Push(kind, sequence, id, senderId, payload);
    }

    private void Push(PlatformCommand kind, long sequence, Guid id, Guid senderId, byte[] payload) =>
        Answer(kind, message => message.Write(sequence).Write(DeviceClock.NowMs).Write(id).Write(senderId).Write(payload), payload.Length);
}
