/*
 * Runs ClientWebSocketTransport against a local BackendServer, first alone and then beneath a
 * whole command pipeline whose line keeps breaking. The constructor gives the transport the
 * world's MainThread and two callbacks that fill lists, so a test has to run frames before it
 * looks for results, which WaitUntil does. Trust must come before a connection opens, or the
 * server's certificate is refused.
 */
namespace Korvane.Sdk.Client.Tests.Backend;

using System.Diagnostics;
using System.Net.WebSockets;
using Korvane.Engine;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.ModelFramework;

public sealed class ClientWebSocketTransportTests : IDisposable
{
    /// <summary>
    /// Milliseconds the test clock gains per loop turn. A turn asks for just 1 ms of sleep, so
    /// waits measured on the device clock pass much faster than in real time.
    /// </summary>
    private const int FrameMs = 50;

    private readonly World _world = new();
    private readonly ClientWebSocketTransport _transport;
    private readonly List<byte[]> _received = [];
    private readonly List<string> _errors = [];

    public ClientWebSocketTransportTests()
    {
        _transport = new ClientWebSocketTransport(_world.Use<MainThread>());
        _transport.Setup(_received.Add, _errors.Add);
    }

    public void Dispose() => _transport.Close();

    [Fact]
    public void Whole_binary_messages_come_through_and_others_do_not()
    {
        using var server = new BackendServer(async (_, line) =>
        {
            var data = new byte[100];
            // Only the third fragment carries the end flag, so the three must arrive as one
            // message of 4 bytes.
            await line.SendAsync(new byte[] { 1, 2 }, WebSocketMessageType.Binary, false, CancellationToken.None);
            await line.SendAsync(new byte[] { 3 }, WebSocketMessageType.Binary, false, CancellationToken.None);
            await line.SendAsync(new byte[] { 4 }, WebSocketMessageType.Binary, true, CancellationToken.None);
            await line.SendAsync("text"u8.ToArray(), WebSocketMessageType.Text, true, CancellationToken.None);
            await line.SendAsync(new byte[100_000], WebSocketMessageType.Binary, true, CancellationToken.None);
            var part = await line.ReceiveAsync(data, CancellationToken.None);
            await line.SendAsync(data.AsMemory(0, part.Count), WebSocketMessageType.Binary, true, CancellationToken.None);
            // Holds the handler until the client closes, so the server does not end the connection
            // first.
            await line.ReceiveAsync(data, CancellationToken.None);
        });
        _transport.MaxMessageSize = 50_000;
        // 5000 bytes give 6668 Base64 characters, which checks that a long cookie header gets
        // through whole.
        var token = Convert.ToBase64String([.. Enumerable.Range(0, 5000).Select(i => (byte)(i * 7))]);
        Open(server, token);
        // Nothing waits for the connection here, so the transport has to keep the message until
        // the line is open.
        _transport.Send([9, 9]);

        WaitUntil(() => _received.Count == 3);
        Assert.Equal([1, 2, 3, 4], _received[0]);
        // The 100,000-byte message is cut at one byte over the limit, which still shows the
        // receiver that it was too long.
        Assert.Equal(50_001, _received[1].Length);
        Assert.Equal([9, 9], _received[2]);
        // Received bytes are 4 + 4 + 100,000 + 2: the text message and the part cut off count too,
        // although neither is delivered.
        Assert.Equal((2, 100_010), (_transport.BytesSent, _transport.BytesReceived));
        Assert.Contains($"Cookie: edge_auth={token}\r\n", server.LastRequest);
        Assert.Contains("Sec-WebSocket-Protocol: v2.vexo.binary\r\n", server.LastRequest);
        Assert.StartsWith("GET /play HTTP/1.1", server.LastRequest);
        Assert.True(NetworkTransportStatistics.BytesReceived > 100_000);

        _transport.Close();
        _transport.Close();
        // This condition never holds, so 50 frames run and an error caused by closing twice has
        // time to show up.
        WaitUntil(() => false, 50);
        Assert.Empty(_errors);
    }

    [Fact]
    public void A_stranger_s_certificate_is_refused()
    {
        using var server = new BackendServer((_, _) => Task.CompletedTask);
        // Trust is left out on purpose: the default validation must refuse the certificate, with
        // exactly one error and no message.
        _transport.Open("localhost", server.Port, "play", "");
        WaitUntil(() => _errors.Count > 0);
        Assert.Empty(_received);
        Assert.Single(_errors);
    }

    [Fact]
    public void Ten_thousand_commands_arrive_once_and_in_order_over_a_terrible_line()
    {
        const int Commands = 10_000;
        var clock = new TestClock();
        using var session = new OnlineSession(_transport);
        // Set after the session is built, so that this clock is the one the loop below moves.
        DeviceClock.Source = clock;
        var player = new SmallBackend(new DiaryGame()).GetPlayer(OnlineSession.PlayerId);
        using var server = new BackendServer(new BadSocket(player) { Accidents = 5 }.Serve);
        Trust(server);
        var pipeline = session.Pipeline;
        pipeline.Setup(new ClientPipelineOptions("diary", "1", "localhost", server.Port, "play", new Serializers.JsonSerializer()));
        var isPlaying = false;
        pipeline.OnSessionCreated += (_, _) => isPlaying = true;
        pipeline.CreateSession([1]);

        var written = 0;
        long lostAt = 0, nextTick = 0;
        var recoveries = new List<long>();
        var patience = Stopwatch.StartNew();
        // Ends when all commands are written and none waits for an answer. The real-time limit
        // stops a hung run, and the assertions below then fail.
        while ((written < Commands || pipeline.WaitingRequests > 0) && patience.Elapsed < TimeSpan.FromMinutes(2))
        {
            // Writing goes on while a broken line is being resumed, since only the Disconnected
            // state clears isPlaying.
            for (var i = 0; i < 10 && isPlaying && written < Commands; i++)
                session.Write($"{written++}");

            session.World.Frame(0.01f);
            // The transport belongs to this second world, so both worlds need their frame.
            _world.Frame(0.01f);
            // With 50 ms per turn, the pipeline is updated on every 20th turn.
            if (DeviceClock.NowMs >= nextTick)
            {
                nextTick = DeviceClock.NowMs + 1000;
                pipeline.Update();
            }

            // The old session is gone, so a new one is requested, and writing pauses until
            // OnSessionCreated fires again.
            if (pipeline.State == ConnectionState.Disconnected)
            {
                isPlaying = false;
                pipeline.CreateSession([1]);
            }

            // An outage counts from the last message received, not from the moment it was noticed.
            // Zero means no outage is open, so later turns keep the first value. The initial
            // connect is measured as well.
            if (pipeline.State != ConnectionState.Connected && lostAt == 0)
                lostAt = pipeline.Time - pipeline.TimeSinceLastMessage;
            if (pipeline.State == ConnectionState.Connected && lostAt != 0)
            {
                recoveries.Add(pipeline.Time - lostAt);
                lostAt = 0;
            }

            clock.NowMs += FrameMs;
            Thread.Sleep(1);
        }

        recoveries.Sort();
        TestContext.Current.TestOutputHelper!.WriteLine($"{player.Sessions} sessions, {player.Resumed} resumed, {patience.Elapsed.TotalSeconds:0.0} s; "
            + $"back after {recoveries[recoveries.Count / 2]} ms in the middle, {recoveries[^1]} ms at most");
        // Comparing the whole sequence catches a lost, repeated or swapped command alike.
        Assert.Equal(Enumerable.Range(0, Commands).Select(i => $"{i}"), ((Diary)player.Model).Lines);
        Assert.Equal(((Diary)player.Model).Lines, session.Diary.Lines);
        Assert.Equal(0, pipeline.WaitingRequests);
        // Without enough resumed sessions the line was not bad enough for the result to mean
        // anything.
        Assert.True(player.Resumed > 5, $"{player.Resumed} times resumed");
        pipeline.Logout();
    }

    /// <summary>
    /// Accepts the one certificate whose hash equals the server's and ignores chain and policy
    /// errors.
    /// </summary>
    private void Trust(BackendServer server) => _transport.SslOptions.RemoteCertificateValidationCallback =
        (_, certificate, _, _) => certificate!.GetCertHashString() == server.Certificate.GetCertHashString();

    private void Open(BackendServer server, string token)
    {
        Trust(server);
        _transport.Open("localhost", server.Port, "play", token);
    }

    /// <summary>
    /// Runs frames until the condition holds or the tries run out. It returns silently in both
    /// cases, so the caller's assertions have to detect a timeout.
    /// </summary>
    private void WaitUntil(Func<bool> condition, int tries = 5000)
    {
        for (var i = 0; i < tries && !condition(); i++)
        {
            _world.Frame(0.01f);
            Thread.Sleep(1);
        }
    }
}
