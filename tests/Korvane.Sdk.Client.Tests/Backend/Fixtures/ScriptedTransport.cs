namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>A line at whose other end the test itself sits.</summary>
public sealed class ScriptedTransport : ICommandPipelineTransport
{
    private PipelineTransportDataDelegate? _onData;

    public long BytesSent => 0;

    public long BytesReceived { get; set; }

    public bool IsOpen { get; private set; }

    /// <summary>The session requests, decoded.</summary>
    public List<byte[]> Opened { get; } = [];

    public List<byte[]> Sent { get; } = [];

    public Exception? OpenError { get; set; }

    public void Setup(PipelineTransportDataDelegate onData, PipelineTransportErrorDelegate onError) => _onData = onData;

    public void Open(string host, uint port, string serverLocalPath, string authToken)
    {
        if (OpenError != null)
            throw OpenError;

        IsOpen = true;
        Opened.Add(Convert.FromBase64String(authToken));
    }

    public void Close() => IsOpen = false;

    public void Send(byte[] data) => Sent.Add(data);

    public void Deliver(byte[] data) => _onData!(data);

    public void Deliver(long sequence, PlatformCommand kind, Action<VexoMessageBuilder>? writeFields = null) =>
        Deliver(Message(sequence, kind, writeFields));

    public static byte[] Message(long sequence, PlatformCommand kind, Action<VexoMessageBuilder>? writeFields = null)
    {
        var message = VexoMessageBuilder.CommandResponse(sequence).Write(kind);
        writeFields?.Invoke(message);
        return message.BuildCopy();
    }
}
