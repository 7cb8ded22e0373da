namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;

/// <summary>Holds what the backend delivered until the inbox command takes it.</summary>
public sealed class ClientInboxService : IClientInboxService, IInboxService
{
    private readonly Queue<byte[]> _payloads = [];

    /// <summary>What model code sends to an inbox. Online nobody listens, because the backend runs the same command.</summary>
    public event Action<byte[]>? OnSend;

    public void StorePayload(byte[] payload) => _payloads.Enqueue(payload);

    public byte[] GetPayload() => _payloads.Dequeue();

    public void Send(byte[] payload) => OnSend?.Invoke(payload);

    public void Send(byte type, byte[] payload) =>
        OnSend?.Invoke(VexoMessageBuilder.Package(VexoMessageBuilder.DefaultBufferSize).Write(type).Write(payload).BuildCopy());

    public void Subscribe()
    {
    }
}
