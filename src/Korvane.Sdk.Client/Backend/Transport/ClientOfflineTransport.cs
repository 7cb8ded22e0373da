namespace Korvane.Sdk.ModelFramework;

using System.Collections;
using Korvane.Engine;
using Korvane.Sdk.Logging;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>
/// Plays the backend inside the client, from what the device holds, so that the whole game runs without one. Answers
/// arrive one a frame, never inside the call that asked for them, as they would from a real connection.
/// </summary>
public sealed class ClientOfflineTransport : ICommandPipelineTransport
{
    private const int SessionIdLength = 18;

    private static readonly ILog s_log = LogManager.GetLogger<ClientOfflineTransport>();
    private static readonly Guid s_publicId = new("00ff00ff-00ff-00ff-00ff-00ff00ff00ff");

    private readonly ClientStorageService _storageService;
    private readonly string _contentFolder;
    private readonly Queue<byte[]> _queue = [];
    private PipelineTransportDataDelegate? _onData;

    /// <summary>The last number given to a message, and the highest that a request had; each session begins anew.</summary>
    private long _sequence;
    private long _lastRequest;

    public ClientOfflineTransport(ClientBrokerService broker, ClientSharedModelService sharedModels, ClientInboxService inbox,
        ClientStorageService storage, SceneComponent host)
    {
        _storageService = storage;
        _contentFolder = host.World.Use<Folders>().Packaged;
        foreach (var pushes in (SharedModelPushes[])[broker, sharedModels])
        {
            pushes.OnPublish += PushToSubscribers;
            pushes.OnSubscribe += (id, requestId) =>
                Answer(PlatformCommand.SubscribeBroker, message => message.Write(id).Write(0L).Write(requestId));
            pushes.OnUnsubscribe += id => Answer(PlatformCommand.UnsubscribeBroker, message => message.Write(id));
            pushes.OnLoadSharedModel += (id, data) =>
                Answer(PlatformCommand.LoadSharedModel, message => message.Write(id).Write(data), data.Length);
        }

        inbox.OnSend += data => Answer(PlatformCommand.InboxMessage, message => message.Write(data), data.Length);
        host.StartRoutine(Deliver());
    }

    public long BytesSent => 0;

    public long BytesReceived => 0;

    /// <summary>There is no connection to lose, so no error is ever reported.</summary>
    public void Setup(PipelineTransportDataDelegate onData, PipelineTransportErrorDelegate onError) => _onData = onData;

    public void Open(string host, uint port, string serverLocalPath, string authToken)
    {
        switch ((PlatformCommand)new VexoMessageReader(Convert.FromBase64String(authToken)).ReadByte())
        {
            case PlatformCommand.CreateSession:
                BeginSession();
                break;
            case PlatformCommand.ResumeSession:
                Answer(PlatformCommand.ResumeSession, message => message.Write((byte)ResumeSessionStatus.OK).Write(_lastRequest));
                break;
        }
    }

    public void Close()
    {
    }

    public void Send(byte[] data)
    {
        var request = new VexoMessageReader(data);
        var kind = (PlatformCommand)request.ReadByte();
        switch (kind)
        {
            case PlatformCommand.Heartbeat:
                _queue.Enqueue(VexoMessageBuilder.CommandResponse(0).Write(PlatformCommand.Heartbeat).BuildCopy());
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

    private IEnumerator Deliver()
    {
        while (true)
        {
            if (_queue.TryDequeue(out var message))
                _onData?.Invoke(message);

            yield return null;
        }
    }

    private void BeginSession()
    {
        _queue.Clear();
        _sequence = 0;
        _lastRequest = 0;
        _queue.Enqueue(VexoMessageBuilder.CommandResponse(0)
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
                    var records = LoadDiscoverables(request);
                    Acknowledge(message => records.ForEach(record => message.Write(record)), records.Sum(record => record.Length + sizeof(int)));
                    break;
                case PlatformCommand.DiscoverV3:
                    var (transactionId, type) = (request.ReadGuid(), request.ReadString());
                    s_log.Info(() => $"DiscoverV3 {type} [{transactionId}]");
                    Acknowledge(_ => { });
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

        void Acknowledge(Action<VexoMessageBuilder> writeResult, int size = 0) => Answer(PlatformCommand.CommandAcknowledgement, message =>
        {
            message.Write(sequence).Write(time);
            writeResult(message);
        }, size);
    }

    private void Answer(PlatformCommand kind, Action<VexoMessageBuilder> writeFields, int size = 0)
    {
        var message = VexoMessageBuilder.Package(size + VexoMessageBuilder.DefaultBufferSize).Write(_sequence + 1).Write(kind);
        writeFields(message);
        _queue.Enqueue(message.BuildCopy());
        _sequence++;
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
        var model = _storageService.LoadModel(id);
        s_log.Info(() => $"LoadModel {id} length {model.Length}");
        return model;
    }

    private static List<byte[]> LoadDiscoverables(VexoMessageReader request)
    {
        var transactionId = request.ReadGuid();
        var type = request.ReadString();
        s_log.Info(() => $"GetDiscoverableV3 {type} [{transactionId}]");
        return [.. request.ReadStringArray().Select(id => ClientDiscoveryService.LoadDiscoverable(type, id)).OfType<byte[]>()];
    }

    /// <summary>The player is the only subscriber: what is published comes back, and is executed then.</summary>
    private void PushToSubscribers(Guid id, byte[] clientMessage)
    {
        var published = new VexoMessageReader(clientMessage);
        var kind = (PlatformCommand)published.ReadByte();
        published.ReadGuid();
        var senderId = published.ReadGuid();
        var payload = published.ReadBytesCopy();
        Answer(kind, message => message.Write(0L).Write(DeviceClock.NowMs).Write(id).Write(senderId).Write(payload), payload.Length);
    }
}
