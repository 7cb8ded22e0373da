namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using Korvane.Sdk.ModelFramework;

/// <summary>
/// A line between a player's game and the backend that delivers late, twice or in the wrong order, and sometimes breaks
/// with all that is under way. Nobody is told: the game has to notice the silence.
/// </summary>
/// <param name="player">The backend's end.</param>
/// <param name="random">Decides when something happens.</param>
/// <param name="accidents">Of a thousand messages, how many meet an accident.</param>
public sealed class BadLine(BackendPlayer player, Random random, int accidents) : ICommandPipelineTransport
{
    private readonly List<byte[]> _toBackend = [];
    private readonly List<byte[]> _toPlayer = [];
    private PipelineTransportDataDelegate? _onData;
    private bool _isBroken = true;
    private int _connection;

    public long BytesSent => 0;

    public long BytesReceived => 0;

    /// <summary>Whether the line holds and nothing is under way.</summary>
    public bool IsQuiet => !_isBroken && _toBackend.Count + _toPlayer.Count == 0;

    public void Setup(PipelineTransportDataDelegate onData, PipelineTransportErrorDelegate onError) => _onData = onData;

    public void Open(string host, uint port, string serverLocalPath, string authToken)
    {
        Close();
        _isBroken = false;
        var connection = ++_connection;
        player.Open(Convert.FromBase64String(authToken), message =>
        {
            // What the backend still sends over an earlier connection arrives nowhere.
            if (connection == _connection && !_isBroken)
                Put(_toPlayer, message);
        });
    }

    public void Close()
    {
        _isBroken = true;
        _toBackend.Clear();
        _toPlayer.Clear();
    }

    public void Send(byte[] data)
    {
        if (!_isBroken)
            Put(_toBackend, data);
    }

    /// <summary>Whatever is under way arrives, unless it meets an accident.</summary>
    public void Step()
    {
        Deliver(_toBackend, player.Receive);
        Deliver(_toPlayer, message => _onData!(message));
    }

    private void Put(List<byte[]> messages, byte[] message) =>
        messages.Insert(HasAccident() ? random.Next(messages.Count + 1) : messages.Count, message);

    private void Deliver(List<byte[]> messages, Action<byte[]> receive)
    {
        for (var count = messages.Count; count > 0 && messages.Count > 0; count--)
        {
            var message = messages[0];
            if (HasAccident())
            {
                switch (random.Next(10))
                {
                    case 0:
                        Close();
                        return;
                    case < 5:
                        return;
                }

                receive(message);
                if (messages.Count == 0)
                    return;
            }

            messages.RemoveAt(0);
            receive(message);
        }
    }

    private bool HasAccident() => random.Next(1000) < accidents;
}
