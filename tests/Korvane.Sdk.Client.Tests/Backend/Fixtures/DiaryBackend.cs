/*
 * Plays the server for one client: it runs the client's numbered requests on its own DiaryGame
 * session and answers with numbered acknowledgements. Serve opens or resumes a session on each new
 * connection, then feeds messages through ReceiveOverBadLine to Receive, which puts them in order
 * for Execute. Answers leave through TransmitOverBadLine and are kept until the client confirms
 * them, so a resumed session can repeat what was lost. The connection loops and HangUp take the
 * lock before they touch this state.
 */
using System.Net.WebSockets;
using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

/// <summary>
/// A backend for one player. It executes the player's commands on a diary of its own, and its line can be as bad as a
/// test wants: messages come twice or in the wrong order, both ways, and connections stall or break.
/// </summary>
public sealed class DiaryBackend
{
    private readonly Lock _lock = new();
    private readonly Random _random = new(5);
    private readonly GameManager _game = (GameManager)new DiaryGame().CreateSession(new CommandPipelineCreateSessionContext());
    private readonly ClientCommandExecutionContext _context;
    /// <summary>
    /// Requests that came ahead of their turn, by sequence number.
    /// </summary>
    private readonly SortedDictionary<long, byte[]> _early = [];
    /// <summary>
    /// Answers the client hasn't confirmed yet, by message number, ready to be sent again on
    /// resuming.
    /// </summary>
    private readonly SortedDictionary<long, byte[]> _unconfirmed = [];
    private byte[] _sessionId = [];
    /// <summary>
    /// The number of the last request executed. Requests up to it count as duplicates.
    /// </summary>
    private long _lastRequest;
    private long _lastMessage;
    private byte[]? _overtaken;
    private WebSocket? _line;
    private bool _isStalled;

    public DiaryBackend(ClientCommandExecutionContext context)
    {
        _context = context;
        // Nothing is saved, so the primary model starts from no bytes. It has to be loaded before
        // a command runs or Diary is read.
        _game.ModelManager.LoadPrimaryModel<IPrimaryModel>([]);
    }

    /// <summary>Of a thousand messages, how many meet an accident.</summary>
    public int Accidents { get; set; }

    public int Sessions { get; private set; }

    public int Resumed { get; private set; }

    public Diary Diary => (Diary)_game.Primary;

    public async Task Serve(byte[] sessionRequest, WebSocket line)
    {
        lock (_lock)
            Open(new VexoMessageReader(sessionRequest), line);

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

            // A message counts only if its line is still the current one; an older connection's
            // loop may wake up late.
            lock (_lock)
                if (_line == line && !_isStalled)
                    ReceiveOverBadLine(buffer[..length], line);
        }
    }

    /// <summary>Breaks the connection without a word.</summary>
    public void HangUp()
    {
        // The abort makes the pending receive in Serve fail, so that loop ends with an exception.
        lock (_lock)
            _line?.Abort();
    }

    private void Open(VexoMessageReader request, WebSocket line)
    {
        _line = line;
        _isStalled = false;
        _overtaken = null;
        // A new session gets a new id, and its answers are numbered from 1 again, so unconfirmed
        // answers of the old one must go.
        if ((PlatformCommand)request.ReadByte() == PlatformCommand.CreateSession)
        {
            Sessions++;
            // A Guid has 16 bytes; two zeros fill it up to the 18 that a session id takes in the
            // messages.
            _sessionId = Guid.NewGuid().ToByteArray().Concat(new byte[2]).ToArray();
            _lastMessage = 0;
            _unconfirmed.Clear();
            Transmit(ScriptedTransport.Message(0, PlatformCommand.CreateSession, message => message
                .Write((byte)CreateSessionStatus.OK).WriteRaw(_sessionId, 0, 18).Write(DeviceClock.NowMs).Write(OnlineSession.PlayerId)
                .Write("1").Write("").Write(new Dictionary<string, string>())));
            return;
        }

        Resumed++;
        Assert.Equal(_sessionId, request.ReadBytesCopy(18));
        // Each side tells the other how far it got. With answers 4, 5 and 6 unconfirmed and 4
        // handled by the client, 5 and 6 are sent again. They go through Transmit directly, so no
        // accident meets them here.
        var handled = request.ReadInt64();
        Transmit(ScriptedTransport.Message(0, PlatformCommand.ResumeSession, message => message.Write((byte)0).Write(_lastRequest)));
        foreach (var (sequence, message) in _unconfirmed)
            if (sequence > handled)
                Transmit(message);
    }

    private void ReceiveOverBadLine(byte[] message, WebSocket line)
    {
        switch (Accident())
        {
            case 1:
                line.Abort();
                return;
            case 2:
                _isStalled = true;
                return;
            case 3:
                Receive(message);
                break;
        }

        Receive(message);
    }

    private void Receive(byte[] message)
    {
        var reader = new VexoMessageReader(message);
        var kind = (PlatformCommand)reader.ReadByte();
        // Heartbeats carry no number, so they must be answered before the sequence is read.
        if (kind == PlatformCommand.Heartbeat)
        {
            Transmit(ScriptedTransport.Message(0, PlatformCommand.Heartbeat));
            return;
        }

        var sequence = reader.ReadInt64();
        if (kind == PlatformCommand.LastReceivedMessageSequence)
        {
            // One confirmation covers all answers up to its number: 5 removes 3, 4 and 5 but keeps
            // 6.
            while (_unconfirmed.Count > 0 && _unconfirmed.Keys.First() <= sequence)
                _unconfirmed.Remove(_unconfirmed.Keys.First());
            return;
        }

        // Makes each request run once and in order. After request 3, number 5 waits; when 4 comes,
        // both run, and a second 4 is ignored.
        if (sequence > _lastRequest)
            _early[sequence] = message;

        while (_early.Remove(_lastRequest + 1, out var next))
        {
            _lastRequest++;
            Execute(new VexoMessageReader(next));
        }
    }

    private void Execute(VexoMessageReader request)
    {
        var kind = (PlatformCommand)request.ReadByte();
        var sequence = request.ReadInt64();
        // The command runs at the time written in the request, so results that depend on time can
        // agree with the client's.
        _context.Time = request.ReadInt64();
        var model = Array.Empty<byte>();
        if (kind == PlatformCommand.ModelCommand)
            _game.ModelManager.ExecuteCommand(_context, request.ReadBytes(), false);
        else
            model = ModelEnvelope.Save(typeof(Diary), "0.0.0", new Serializers.JsonSerializer().SerializeWithType(Diary));

        // The answer is stored before it is sent, because the bad line may lose it. The model is
        // added just for LoadModel.
        var answer = ScriptedTransport.Message(++_lastMessage, PlatformCommand.CommandAcknowledgement, message =>
        {
            message.Write(sequence).Write(0L);
            if (kind == PlatformCommand.LoadModel)
                message.Write(model);
        });
        _unconfirmed.Add(_lastMessage, answer);
        TransmitOverBadLine(answer);
    }

    /// <summary>
    /// A held message leaves right after the next one, so if no other message follows, it stays
    /// here until the line is replaced and then comes from the unconfirmed answers.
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
    /// Zero means no accident. Otherwise the caller decides what 1, 2 and 3 do, and that differs by
    /// direction.
    /// </summary>
    private int Accident() => _random.Next(1000) < Accidents ? _random.Next(1, 4) : 0;

    private void Transmit(byte[] message)
    {
        // The failure of a breaking line is swallowed on purpose: the answer is still among the
        // unconfirmed ones.
        if (!_isStalled && _line!.State == WebSocketState.Open)
            _line.SendAsync(message, WebSocketMessageType.Binary, true, CancellationToken.None).ContinueWith(_ => { }, TaskScheduler.Default).Wait();
    }
}
