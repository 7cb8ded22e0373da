namespace Korvane.Sdk.ModelFramework;

/// <summary>
/// Carries whole messages between the pipeline and a backend. It keeps no queue: order, receipts and repeats are the
/// pipeline's business. Everything happens on the main thread.
/// </summary>
public interface ICommandPipelineTransport
{
    /// <summary>Bytes handed over since the transport was made.</summary>
    long BytesSent { get; }

    long BytesReceived { get; }

    /// <summary>Whether somebody is at the other end who closes sessions that are silent for long.</summary>
    bool HasBackend => true;

    void Setup(PipelineTransportDataDelegate onData, PipelineTransportErrorDelegate onError);

    /// <summary>Connects anew.</summary>
    /// <param name="host">The backend's host name.</param>
    /// <param name="port">The backend's port.</param>
    /// <param name="serverLocalPath">The path part of the address.</param>
    /// <param name="authToken">The session request in Base64. It holds the device token, so it is never logged.</param>
    void Open(string host, uint port, string serverLocalPath, string authToken);

    void Close();

    void Send(byte[] data);
}
