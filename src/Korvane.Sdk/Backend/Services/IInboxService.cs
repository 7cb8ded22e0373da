namespace Vexo.Sdk;

public interface IInboxService
{
    void Subscribe();

    /// <summary>Takes the oldest waiting payload.</summary>
    byte[] GetPayload();

    void Send(byte[] payload);

    void Send(byte type, byte[] payload);
}
