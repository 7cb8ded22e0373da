/*
 * Carries a BackendPlayer's messages over real WebSockets and spoils some of them by chance. Serve
 * runs once per connection: it makes the new line current, opens the player's session, then reads
 * whole messages until the line closes. The lock guards the current line, the stall flag and the
 * held message, because an older connection's loop may still be running.
 */
namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using System.Net.WebSockets;

/// <summary>
/// A player's real connections to the backend. They can be as bad as a test wants: messages come twice or in the wrong
/// order, both ways, and connections stall or break.
/// </summary>
public sealed class BadSocket(BackendPlayer player)
{
    private readonly Lock _lock = new();
    /// <summary>
    /// The fixed seed gives the same series of draws in each run.
    /// </summary>
    private readonly Random _random = new(5);
    private byte[]? _overtaken;
    private WebSocket? _line;
    private bool _isStalled;

    /// <summary>Of a thousand messages, how many meet an accident.</summary>
    public int Accidents { get; set; }

    public async Task Serve(byte[] sessionRequest, WebSocket line)
    {
        lock (_lock)
        {
            _line = line;
            _isStalled = false;
            _overtaken = null;
            player.Open(sessionRequest, TransmitOverBadLine);
        }

        // Fragments are gathered here until the message ends, so a whole message has to fit into 1
        // MiB.
        var buffer = new byte[1 << 20];
        while (line.State == WebSocketState.Open)
        {
            var length = 0;
            ValueWebSocketReceiveResult part;
            do
            {
                part = await line.ReceiveAsync(buffer.AsMemory(length), CancellationToken.None);
                length += part.Count;
            }
            while (!part.EndOfMessage);

            if (part.MessageType == WebSocketMessageType.Close)
                return;

            // What still arrives on a line that has been replaced is dropped.
            lock (_lock)
                if (_line == line && !_isStalled)
                    ReceiveOverBadLine(buffer[..length], line);
        }
    }

    private void ReceiveOverBadLine(byte[] message, WebSocket line)
    {
        switch (Accident())
        {
            case 1:
                line.Abort();
                return;
            case 2:
                // The socket stays open, but nothing passes either way until the next connection
                // clears the flag.
                _isStalled = true;
                return;
            case 3:
                player.Receive(message);
                break;
        }

        player.Receive(message);
    }

    /// <summary>
    /// Accident 2 holds a message back until the next one has gone: A is held, B is sent, then A.
    /// If one is held already, the message goes out normally, as it does for accident 3.
    /// </summary>
    private void TransmitOverBadLine(byte[] message)
    {
        switch (Accident())
        {
            case 1:
                Transmit(message);
                break;
            case 2 when _overtaken == null:
                _overtaken = message;
                return;
        }

        Transmit(message);
        if (_overtaken == null)
            return;

        Transmit(_overtaken);
        _overtaken = null;
    }

    /// <summary>
    /// With Accidents at 30, draws 0 to 29 of 1000 hit, and each of the kinds 1 to 3 then comes
    /// about ten times in a thousand.
    /// </summary>
    private int Accident() => _random.Next(1000) < Accidents ? _random.Next(1, 4) : 0;

    /// <summary>
    /// Waiting keeps the sends in order, and the empty continuation swallows the failure of a line
    /// that breaks meanwhile.
    /// </summary>
    private void Transmit(byte[] message)
    {
        if (!_isStalled && _line!.State == WebSocketState.Open)
            _line.SendAsync(message, WebSocketMessageType.Binary, true, CancellationToken.None).ContinueWith(_ => { }, TaskScheduler.Default).Wait();
    }
}
