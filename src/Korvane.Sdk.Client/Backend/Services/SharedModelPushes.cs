namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Logging;
using Vexo.Sdk;

/// <summary>
/// What the client's shared-model and broker services have in common. Online they do nothing, because the backend runs
/// the same command and answers with pushes; offline somebody listens here and makes those pushes.
/// </summary>
public abstract class SharedModelPushes
{
    private readonly IStorageService _storageService;

    private protected SharedModelPushes(IStorageService storageService)
    {
        _storageService = storageService;
        Log = LogManager.GetLogger(GetType().FullName!);
    }

    /// <summary>The id of a shared model or broker, and a whole client message for it.</summary>
    public event Action<Guid, byte[]>? OnPublish;

    /// <summary>The id of a shared model and its data; none when it was never saved.</summary>
    public event Action<Guid, byte[]>? OnLoadSharedModel;

    /// <summary>The id of a broker and the id of the request.</summary>
    public event Action<Guid, long>? OnSubscribe;

    public event Action<Guid>? OnUnsubscribe;

    private protected ILog Log { get; }

    public void CreateSharedModel(byte[] data)
    {
        Log.Trace(() => "CreateSharedModel");
        OnLoadSharedModel?.Invoke(Guid.NewGuid(), data);
    }

    public void LoadSharedModel(Guid id)
    {
        Log.Trace(() => $"LoadSharedModel {id}");
        OnLoadSharedModel?.Invoke(id, _storageService.LoadModel(id.ToString()));
    }

    public void UnloadSharedModel(Guid id)
    {
        Log.Trace(() => $"UnloadSharedModel {id}");
        OnUnsubscribe?.Invoke(id);
    }

    private protected void Publish(byte kind, Guid id, Guid senderId, byte[] payload)
    {
        Log.Trace(() => $"Publish {id}");
        OnPublish?.Invoke(id, VexoMessageBuilder.Command().Write(kind).Write(id).Write(senderId).Write(payload).BuildCopy());
    }

    private protected void RaiseSubscribe(Guid id, long requestId) => OnSubscribe?.Invoke(id, requestId);

    private protected void RaiseUnsubscribe(Guid id) => OnUnsubscribe?.Invoke(id);
}
