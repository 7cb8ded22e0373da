namespace Korvane.Sdk.Client.Tests.Backend;

using System.IO.Compression;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.ModelFramework.Moderation;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

public sealed class IncomingTests : IDisposable
{
    private readonly OnlineSession _session = new OnlineSession().Begin();
    private readonly List<string> _milestones = [];

    public IncomingTests() => _session.Pipeline.OnClientEvent += milestone =>
        _milestones.Add($"{milestone.ClientEventType} {milestone.DataType} {milestone.ModelRefId}");

    public void Dispose() => _session.Dispose();

    [Fact]
    public void Messages_are_handled_once_and_in_order()
    {
        foreach (var sequence in (long[])[1, 2, 4, 5, 4, 0, 2, 3, 3, 6])
            Status(sequence);

        Assert.Equal([1, 2, 0, 3, 4, 5, 6], _session.Events.Select(text => long.Parse(text.Split(' ')[3])));
        Assert.Equal(["MissedMessage  3", "MissedMessageReceived ServerStatus 3"], _milestones);
    }

    [Fact]
    public void Every_tenth_message_is_confirmed()
    {
        for (var sequence = 1; sequence <= 25; sequence++)
            Status(sequence);

        Assert.Equal("LastReceivedMessageSequence 10, LastReceivedMessageSequence 20", _session.TakeSent());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Messages_may_come_in_a_frame(bool packed)
    {
        _session.Line.Deliver(Frame(StatusMessage(1), packed));
        Assert.Single(_session.Events);
    }

    [Fact]
    public void A_packed_message_that_was_cut_off_is_no_message()
    {
        // 800 bytes, of which 400 arrive; the stream's end looks like one that holds them all, and like the start of more data.
        var message = ScriptedTransport.Message(1, PlatformCommand.ServerStatus, fields =>
            fields.Write((byte)0).Write((byte)0).Write(1L).Write(new string('x', 772)));
        Assert.Equal(800, message.Length);
        var frame = new MemoryStream();
        frame.Write([1, 1, 9, 9, 9, 9]);
        using var zip = new GZipStream(frame, CompressionLevel.Fastest, leaveOpen: true);
        zip.Write(message, 0, 400);
        zip.Flush();
        frame.Write(BitConverter.GetBytes(message.Length));
        _session.Line.Deliver(frame.ToArray());

        Assert.StartsWith("Unknown: Failed to handle incoming message. ", Assert.Single(_session.Events));
    }

    [Fact]
    public void An_error_of_the_backend_ends_the_session_before_it_is_told()
    {
        var state = ConnectionState.Connected;
        _session.Pipeline.OnServerStatus += _ => state = _session.Pipeline.State;
        _session.Line.Deliver(1, PlatformCommand.ServerStatus, message => message.Write((byte)2).Write((byte)1).Write(5L).Write("off"));
        Assert.Equal(ConnectionState.Disconnected, state);

        _session.Begin();
        _session.Line.Deliver(1, PlatformCommand.Disconnect);
        Assert.Equal("Connection: Server has closed the session", _session.TakeEvents());
    }

    [Fact]
    public void Pushes_reach_those_whom_they_concern()
    {
        var heard = new List<string>();
        var (club, ada) = (new Guid("00000000-0000-0000-0000-00000000000c"), new Guid("00000000-0000-0000-0000-00000000000a"));
        _session.Pipeline.OnSubscribeBroker += (id, sequence, request) => heard.Add($"subscribed {id == club} {sequence} {request}");
        _session.Pipeline.OnUnsubscribeBroker += id => heard.Add($"unsubscribed {id == club}");
        _session.Pipeline.OnSharedModel += (id, model) => heard.Add($"model {id == club} {((Club?)model)?.Members.Count}");
        _session.Pipeline.OnSharedCommandExecuted += (id, _) => heard.Add($"shared command {id == club}");
        _session.Pipeline.OnGetLeaderboard += (id, count, skip, entries) =>
            heard.Add($"board {id} {count} {skip} {string.Join(",", entries.Select(entry => $"{entry.Id}={entry.Score}"))}");
        _session.Pipeline.OnLeaderboardGetEntryIndex += (request, status, board, entry, index) =>
            heard.Add($"place {request} {status} {board} {entry} {index}");
        _session.Pipeline.OnModerationResponse += response =>
            heard.Add($"verdict {response.RequestId} {response.Status} {(response as TextModerationResponse)?.ModeratedText}");
        _session.Pipeline.OnAnalyticsValueResponse += (status, type, value) => heard.Add($"value {status} {type} {value}");
        _session.Pipeline.AccountEnable(AccountType.GooglePlay, "ada", (token, id) => heard.Add($"account {token == ada} {id == club}"));

        var serializer = new JsonSerializer();
        var member = serializer.SerializeWithType(new AddMember { Name = "Ada" });
        (PlatformCommand Kind, Action<VexoMessageBuilder> Fields, string Expected)[] pushes =
        [
            (PlatformCommand.SubscribeBroker, m => m.Write(club).Write(3L).Write(4L), "subscribed True 3 4"),
            (PlatformCommand.LoadSharedModel, m => m.Write(club).Write(serializer.SerializeWithType(new Club())), "model True 0"),
            (PlatformCommand.SharedCommand, m => m.Write(0L).Write(0L).Write(club).Write(ada).Write(member), "shared command True"),
            (PlatformCommand.LoadSharedModel, m => m.Write(ada).Write(Array.Empty<byte>()), "model False "),
            (PlatformCommand.UnsubscribeBroker, m => m.Write(club), "unsubscribed True"),
            (PlatformCommand.GetLeaderboard, m => m.Write("kills").Write(2).Write(1).Write("ada").Write(9).Write("bo").Write(8), "board kills 2 1 ada=9,bo=8"),
            (PlatformCommand.Callback, m => m.Write((byte)9), ""),
            (PlatformCommand.ModerationResponse, m => m.Write(6L).Write((byte)2).Write((byte)1).Write("nice"), "verdict 6 Pass nice"),
            (PlatformCommand.ModerationResponse, m => m.Write(7L).Write((byte)1).Write((byte)2), "verdict 7 Fail "),
            (PlatformCommand.AccountEnableV3, m => m.Write(false), ""),
            (PlatformCommand.AccountEnableV3, m => m.Write(true), "account False False"),
            (PlatformCommand.AccountEnableV3, m => m.Write(true).Write(ada).Write(club), "account True True"),
            (PlatformCommand.Callback, m => m.Write((byte)1).Write(5L).Write((byte)1).Write((byte)1).Write(42), "value OK Pltv 42"),
            (PlatformCommand.Callback, m => m.Write((byte)1).Write(5L).Write((byte)2), "value Timeout Unknown 0"),
            (PlatformCommand.Callback, m => m.Write((byte)2).Write(5L).Write((byte)1).Write((byte)1).Write("kills").Write("ada").Write(3u), "place 5 OK kills ada 3"),
            (PlatformCommand.Callback, m => m.Write((byte)2).Write(5L).Write((byte)6).Write((byte)1).Write("kills").Write("ada"), "place 5 NotFound kills ada -1"),
        ];
        for (var i = 0; i < pushes.Length; i++)
        {
            heard.Clear();
            _session.Line.Deliver(i + 1, pushes[i].Kind, pushes[i].Fields);
            Assert.Equal(pushes[i].Expected, string.Join(";", heard));
        }

        Assert.Equal("Unknown: Failed to handle incoming message. Received unknown platform callback 9", _session.TakeEvents());
    }

    [Fact]
    public void The_inbox_is_executed_by_a_command_that_the_backend_gets_too()
    {
        var thanks = new JsonSerializer().SerializeWithType(new ReceiveThanks { Name = "Ada" });
        var payload = VexoMessageBuilder.Package(1000).Write((byte)InboxMessageType.TrustedCommand).Write(thanks).BuildCopy();
        _session.Line.Deliver(1, PlatformCommand.InboxMessage, message => message.Write(payload));

        Assert.Equal(["thanks for Ada"], _session.Diary.Lines);
        Assert.Equal("ModelCommand 2", _session.TakeSent());
    }

    [Theory]
    [InlineData(3, 0, "Unknown moderation value type '3'")]
    [InlineData(1, 7, "Unknown moderation status '7'")]
    public void A_verdict_that_makes_no_sense_is_reported(byte type, byte status, string expected)
    {
        _session.Line.Deliver(1, PlatformCommand.ModerationResponse, message => message.Write(6L).Write(type).Write(status));
        Assert.Equal($"Unknown: Failed to handle incoming message. {expected}", _session.TakeEvents());
    }

    [Fact]
    public void A_hundred_thousand_bad_frames_end_in_clean_errors_and_the_session_goes_on()
    {
        const int Limit = 1 << 20;
        _session.Pipeline.MaxMessageSize = Limit;
        var random = new Random(1);
        var bomb = Frame(new byte[100 * Limit], packed: true);
        var errors = 0;
        _session.Pipeline.OnError += (_, _) => errors++;
        GC.Collect();
        var before = GC.GetTotalMemory(true);
        for (var i = 0; i < 100_000; i++)
        {
            _session.Events.Clear();
            var good = StatusMessage(random.Next(3));
            var frame = (i % 6) switch
            {
                0 => good[..random.Next(good.Length)],
                1 => Frame(good, packed: true)[..random.Next(6, 30)],
                2 => Mangle(good, 1 + random.Next(4), (byte)random.Next(1, 256)),
                3 => ScriptedTransport.Message(0, (PlatformCommand)random.Next(36, 255)),
                4 when i % 1000 == 4 => bomb,
                _ => RandomBytes(random),
            };
            _session.Line.Deliver(frame);
        }

        Assert.True(errors > 50_000, $"{errors} errors");
        Assert.InRange(GC.GetTotalMemory(true) - before, long.MinValue, 4 * Limit);
        Assert.Equal(ConnectionState.Connected, _session.Pipeline.State);

        _session.Pipeline.ForceReconnect();
        _session.Line.Deliver(0, PlatformCommand.ResumeSession, message => message.Write((byte)0).Write(1L));
        _session.Events.Clear();
        _session.Write("still here");
        Assert.Equal("executed WriteLine", _session.TakeEvents());
    }

    private static byte[] StatusMessage(long sequence) => ScriptedTransport.Message(
        sequence, PlatformCommand.ServerStatus, message => message.Write((byte)0).Write((byte)0).Write(sequence).Write("fine"));

    private static byte[] Frame(byte[] message, bool packed)
    {
        var frame = new MemoryStream();
        frame.Write([1, packed ? (byte)1 : (byte)0, 9, 9, 9, 9]);
        if (!packed)
            frame.Write(message);
        else
            using (var zip = new GZipStream(frame, CompressionLevel.Fastest, leaveOpen: true))
                zip.Write(message);

        return frame.ToArray();
    }

    private static byte[] Mangle(byte[] message, int position, byte difference)
    {
        message[position] ^= difference;
        return message;
    }

    private static byte[] RandomBytes(Random random)
    {
        var bytes = new byte[random.Next(200)];
        random.NextBytes(bytes);
        return bytes;
    }

    private void Status(long sequence) => _session.Line.Deliver(StatusMessage(sequence));
}
