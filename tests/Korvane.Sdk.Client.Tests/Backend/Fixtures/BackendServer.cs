/*
 * Runs a TLS WebSocket endpoint on the loopback address, doing the HTTP upgrade by hand so that a
 * test sees the raw request. The constructor starts the accept loop, which gives each client its
 * own unawaited task. That task performs the TLS handshake, reads the request headers, answers the
 * upgrade and passes the session request from the cookie, with the open socket, to the delegate.
 * LastRequest is shared by the connections and holds the newest request read; Header looks values
 * up in it.
 */
namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

/// <summary>Takes secure WebSocket connections on this machine and hands them to a backend.</summary>
public sealed class BackendServer : IDisposable
{
    /// <summary>
    /// The WebSocket protocol fixes this value. The server hashes it together with the client's
    /// key, and a client refuses the upgrade if the hash differs.
    /// </summary>
    private const string HandshakeGuid = "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";

    /// <summary>
    /// Port 0 lets the system pick a free port, which Port reads back once the listener has
    /// started.
    /// </summary>
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly CancellationTokenSource _stopped = new();
    private readonly Func<byte[], WebSocket, Task> _serve;

    /// <param name="serve">Takes the session request and the open connection, and ends with it.</param>
    public BackendServer(Func<byte[], WebSocket, Task> serve)
    {
        // The delegate must be stored and the listener started before the loop runs, since a
        // client may connect at once.
        _serve = serve;
        _listener.Start();
        _ = AcceptAll();
    }

    public uint Port => (uint)((IPEndPoint)_listener.LocalEndpoint).Port;

    public X509Certificate2 Certificate { get; } = CreateCertificate();

    public string LastRequest { get; private set; } = "";

    public void Dispose()
    {
        _stopped.Cancel();
        _listener.Stop();
    }

    private static X509Certificate2 CreateCertificate()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256);
        using var certificate = request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        // Exporting and loading again yields a certificate that carries its own private key, so
        // the key and the first certificate can be disposed here.
        return X509CertificateLoader.LoadPkcs12(certificate.Export(X509ContentType.Pkcs12), null);
    }

    private async Task AcceptAll()
    {
        // Serve isn't awaited, so a long connection doesn't keep the next client waiting. Dispose
        // cancels the token, which also ends an accept that is still pending.
        while (!_stopped.IsCancellationRequested)
            _ = Serve(await _listener.AcceptTcpClientAsync(_stopped.Token));
    }

    private async Task Serve(TcpClient client)
    {
        try
        {
            using (client)
            await using (var stream = new SslStream(client.GetStream()))
            {
                client.NoDelay = true;
                await stream.AuthenticateAsServerAsync(Certificate);
                LastRequest = await ReadRequest(stream);
                var accept = Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(Header("Sec-WebSocket-Key") + HandshakeGuid)));
                await stream.WriteAsync(Encoding.ASCII.GetBytes("HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n"
                    + $"Sec-WebSocket-Accept: {accept}\r\nSec-WebSocket-Protocol: {Header("Sec-WebSocket-Protocol")}\r\n\r\n"));
                using var socket = WebSocket.CreateFromStream(stream, isServer: true, subProtocol: null, Timeout.InfiniteTimeSpan);
                // The session request travels as Base64 behind the cookie's name: "edge_auth=AQI="
                // becomes the bytes 1 and 2.
                await _serve(Convert.FromBase64String(Header("Cookie")["edge_auth=".Length..]), socket);
            }
        }
        catch (Exception error) when (error is IOException or WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            // The client hung up, as it may at any time.
        }
    }

    private static async Task<string> ReadRequest(SslStream stream)
    {
        var request = new StringBuilder();
        var letter = new byte[1];
        // Reading byte by byte stops exactly after the blank line. A larger read could swallow the
        // first WebSocket frame, which the socket made later would then miss.
        while (!request.ToString().EndsWith("\r\n\r\n", StringComparison.Ordinal))
        {
            await stream.ReadExactlyAsync(letter);
            request.Append((char)letter[0]);
        }

        return request.ToString();
    }

    /// <summary>
    /// Names match in any case, and a header that is absent throws.
    /// </summary>
    private string Header(string name) =>
        LastRequest.Split("\r\n").First(line => line.StartsWith(name + ":", StringComparison.OrdinalIgnoreCase))[(name.Length + 1)..].Trim();
}
