namespace Vexo.Sdk;

public interface IBrokerService
{
    void Subscribe(Guid id);

    void CreateAndSubscribe(long requestId);

    void Unsubscribe(Guid id);

    void Publish(Guid id, Guid senderId, byte[] payload);

    /// <summary>Asks for the broker's messages with these sequence numbers again.</summary>
    void Sync(Guid id, long from, long to);

    void Publish(Guid id, Guid senderId, byte commandType, byte[] payload);

    void CreateSharedModel(byte[] data);

    void LoadSharedModel(Guid id);

    void UnloadSharedModel(Guid id);
}
