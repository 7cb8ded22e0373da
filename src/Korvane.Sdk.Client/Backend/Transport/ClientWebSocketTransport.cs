namespace Korvane.Sdk.ModelFramework;

using System.Buffers;
using System.Net.Security;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Threading.Channels;
using Korvane.Engine;

/// <summary>
/// One secure WebSocket to the backend. The socket works on threads of its own; messages and errors come out on the main
/// thread, and nothing of a connection that was closed comes out at all.
/// </summary>
public sealed class ClientWebSocketTransport : ICommandPipelineTransport
{
    private const string SubProtocol = "v2.vexo.binary";
    private const int ReadSize = 16 * 1024;

    private readonly MainThread _mainThread;
    private readonly SocketsHttpHandler _handler = new() { ConnectCallback = Connect };
    private PipelineTransportDataDelegate? _onData;
    private PipelineTransportErrorDelegate? _onError;
    private Connection? _connection;
    private long _bytesSent;
    private long _bytesReceived;

    public ClientWebSocketTransport(MainThread mainThread) => _mainThread = mainThread;

    public long BytesSent => Interlocked.Read(ref _bytesSent);

    public long BytesReceived => Interlocked.Read(ref _bytesReceived);

    /// <summary>
    /// The most bytes that a message may have. A longer one is handed over cut off after one byte more, so that whoever
    /// reads it refuses it.
    /// </summary>
    public int MaxMessageSize { get; set; } = MessageFrame.DefaultMaxSize;

    internal SslClientAuthenticationOptions SslOptions => _handler.SslOptions;

    public void Setup(PipelineTransportDataDelegate onData, PipelineTransportErrorDelegate onError)
    {
        _onData = onData;
        _onError = onError;
    }

    public void Open(string host, uint port, string serverLocalPath, string authToken)
    {
        Close();
        var address = new Uri($"wss://{host}:{port}/{serverLocalPath}");
        var connection = _connection = new Connection();
        connection.Socket.Options.AddSubProtocol(SubProtocol);
        // A cookie container refuses values as long as this one can be.
        connection.Socket.Options.SetRequestHeader("Cookie", $"edge_auth={authToken}");
        // Its pongs would look as if the session were in use.
        connection.Socket.Options.KeepAliveInterval = TimeSpan.Zero;
        Task.Run(() => Run(connection, address));
    }

    public void Close()
    {
        _connection?.Closed.Cancel();
        _connection?.Socket.Abort();
        _connection = null;
    }

    public void Send(byte[] data)
    {
        Interlocked.Add(ref _bytesSent, data.Length);
        _connection?.Outgoing.Writer.TryWrite(data);
    }

    private static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken cancellation)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(context.DnsEndPoint, cancellation);
            return new ActivityTrackingNetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    private async Task Run(Connection connection, Uri address)
    {
        try
        {
            using var invoker = new HttpMessageInvoker(_handler, disposeHandler: false);
            await connection.Socket.ConnectAsync(address, invoker, connection.Closed.Token);
            await await Task.WhenAny(SendAll(connection), ReceiveAll(connection));
        }
        catch (Exception error)
        {
            Deliver(connection, () => _onError?.Invoke(error.Message));
        }
        finally
        {
            connection.Socket.Dispose();
        }
    }

    /// <summary>A WebSocket takes one message at a time.</summary>
    private static async Task SendAll(Connection connection)
    {
        await foreach (var message in connection.Outgoing.Reader.ReadAllAsync(connection.Closed.Token))
            await connection.Socket.SendAsync(message, WebSocketMessageType.Binary, endOfMessage: true, connection.Closed.Token);
    }

    private async Task ReceiveAll(Connection connection)
    {
        var message = new ArrayBufferWriter<byte>(ReadSize);
        while (true)
        {
            var part = await connection.Socket.ReceiveAsync(message.GetMemory(ReadSize), connection.Closed.Token);
            if (part.MessageType == WebSocketMessageType.Close)
                return;

            Interlocked.Add(ref _bytesReceived, part.Count);
            message.Advance(int.Min(part.Count, MaxMessageSize + 1 - message.WrittenCount));
            if (!part.EndOfMessage)
                continue;

            if (part.MessageType == WebSocketMessageType.Binary)
            {
                var data = message.WrittenSpan.ToArray();
                Deliver(connection, () => _onData?.Invoke(data));
            }

            message.ResetWrittenCount();
        }
    }

    private void Deliver(Connection connection, Action action) => _mainThread.Post(() =>
    {
        if (_connection == connection)
            action();
    });

    private sealed class Connection
    {
        public ClientWebSocket Socket { get; } = new();

        public CancellationTokenSource Closed { get; } = new();

        public Channel<byte[]> Outgoing { get; } = Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });
    }
}
