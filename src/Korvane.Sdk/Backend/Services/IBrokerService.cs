namespace Vexo.Sdk;

public interface IBrokerService
{
    void Subscribe(Guid id);

    /// <param name="id">What the new broker is to be called, so that whoever asks for it can tell it from those of others.</param>
    /// <param name="requestId">Comes back with the subscription.</param>
    void CreateAndSubscribe(Guid id, long requestId);

    void Unsubscribe(Guid id);

    void Publish(Guid id, Guid senderId, byte[] payload);

    /// <summary>Asks for the broker's messages with these sequence numbers again.</summary>
    void Sync(Guid id, long from, long to);

    void Publish(Guid id, Guid senderId, byte commandType, byte[] payload);

    void CreateSharedModel(byte[] data);

    void LoadSharedModel(Guid id);

    void UnloadSharedModel(Guid id);
}
