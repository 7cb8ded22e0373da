/*
 * Turns the broker calls of commands into notifications for whoever listens. Subscriptions and
 * messages go through methods inherited from SharedModelPushes, while Sync raises an event
 * declared here. No method returns a result or waits for one.
 */
namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;
using Vexo.Sdk.Communication;

public sealed class ClientBrokerService(IStorageService storageService) : SharedModelPushes(storageService), IBrokerService
{
    /// <summary>The id of a broker, and the numbers of its messages that somebody asks for again.</summary>
    public event Action<Guid, long, long>? OnSync;

    public void Subscribe(Guid id)
    {
        Log.Trace(() => $"Subscribe {id}");
        RaiseSubscribe(id, 0);
    }

    /// <summary>
    /// Differs from Subscribe only in the request id that it passes on, where Subscribe passes 0.
    /// </summary>
    public void CreateAndSubscribe(Guid id, long requestId)
    {
        Log.Trace(() => $"CreateAndSubscribe {id}");
        RaiseSubscribe(id, requestId);
    }

    public void Unsubscribe(Guid id)
    {
        Log.Trace(() => $"Unsubscribe {id}");
        RaiseUnsubscribe(id);
    }

    /// <summary>
    /// Both overloads end in the inherited Publish, which takes the command type first; that
    /// argument order keeps them from calling themselves.
    /// </summary>
    public void Publish(Guid id, Guid senderId, byte[] payload) => Publish((byte)PlatformCommand.SharedMessage, id, senderId, payload);

    public void Publish(Guid id, Guid senderId, byte commandType, byte[] payload) => Publish(commandType, id, senderId, payload);

    public void Sync(Guid id, long from, long to)
    {
        Log.Trace(() => $"Sync {id} {from} {to}");
        // Without a listener the request is only traced.
        OnSync?.Invoke(id, from, to);
    }
}
