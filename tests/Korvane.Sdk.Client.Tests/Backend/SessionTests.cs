/*
 * Drives the client pipeline through the opening, refusal, resumption and end of a session, with
 * the test playing the backend. Replies are fed in through Line.Deliver or AnswerSession, and the
 * outcome is read from the bytes in Line.Opened and from the texts of TakeEvents and TakeSent,
 * which hand over what has gathered since the last call. The number given to Deliver is the
 * message's place in the incoming sequence, and replies about the session itself use 0.
 */
namespace Korvane.Sdk.Client.Tests.Backend;

using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

public sealed class SessionTests : IDisposable
{
    private readonly OnlineSession _session = new();

    public void Dispose() => _session.Dispose();

    [Fact]
    public void A_new_device_describes_itself_and_a_known_one_shows_its_token()
    {
        _session.Pipeline.CreateSession(null);
        _session.Pipeline.CreateSession([7, 8]);

        // The reader moves on with each read, so values that are not compared, such as the Guid,
        // still have to be read to reach the next one.
        var first = new VexoMessageReader(_session.Line.Opened[0]);
        Assert.Equal(PlatformCommand.CreateSession, (PlatformCommand)first.ReadByte());
        Assert.Equal(["diary", "1"], [first.ReadString(), first.ReadString()]);
        Assert.Empty(first.ReadBytesCopy());
        first.ReadGuid();
        Assert.Equal("Unknown", first.ReadDictionary()["DeviceOSFamily"]);
        Assert.Empty(first.ReadStringArray());

        // With a token the device dictionary is left out: the string array follows the Guid
        // directly, and nothing may remain after it.
        var second = new VexoMessageReader(_session.Line.Opened[1]);
        second.ReadByte();
        Assert.Equal(["diary", "1"], [second.ReadString(), second.ReadString()]);
        Assert.Equal([7, 8], second.ReadBytesCopy());
        second.ReadGuid();
        Assert.Empty(second.ReadStringArray());
        Assert.False(second.HasMoreData);
    }

    [Fact]
    public void A_session_comes_up_in_order()
    {
        _session.Pipeline.CreateSession(null);
        _session.AnswerSession(CreateSessionStatus.DeviceTokenCreated);
        Assert.Equal("token AB; services [Adjust, x]", _session.TakeEvents());
        Assert.Equal("LoadModel 1", _session.TakeSent());
        // Session time comes from the backend's answer and not from the device clock, which is
        // 5000 ms ahead here.
        Assert.Equal(_session.Clock.NowMs - 5000, _session.Pipeline.Time);
        Assert.Equal("https://content/a.png", _session.Pipeline.ResolveCdnUrl("a.png"));
        // An address with a scheme is kept as it is, in capitals too; only a bare name gets the
        // content address in front.
        Assert.Equal("HTTPS://b/a.png", _session.Pipeline.ResolveCdnUrl("HTTPS://b/a.png"));
        Assert.Null(_session.Pipeline.ResolveCdnUrl(""));

        // The session counts as created only when the model has arrived. The first number in the
        // body names the request that is answered, here LoadModel 1.
        _session.Line.Deliver(1, PlatformCommand.CommandAcknowledgement, message => message.Write(1L).Write(0L).Write(Array.Empty<byte>()));
        Assert.Equal("created 0 1.2.3", _session.TakeEvents());
        Assert.Equal(OnlineSession.PlayerId, _session.Pipeline.PublicId);
    }

    /// <summary>
    /// The value 99 has no name in the enum, so it shows that an unknown status is refused like a
    /// known one and printed as a number.
    /// </summary>
    [Theory]
    [InlineData(CreateSessionStatus.InternalServerError, false, "CreateSession: CreateSession internal server error: sorry")]
    [InlineData(CreateSessionStatus.Maintenance, true, "CreateSession: CreateSession unable to create session. Status=Maintenance. sorry")]
    [InlineData((CreateSessionStatus)99, true, "CreateSession: CreateSession unable to create session. Status=99. sorry")]
    public void A_refused_session_is_closed_and_reported(CreateSessionStatus status, bool hasSessionId, string expected)
    {
        _session.Pipeline.CreateSession(null);
        // An internal server error carries no session id, so its text follows the status at once;
        // the other two put 18 bytes in between.
        _session.Line.Deliver(0, PlatformCommand.CreateSession, message =>
            message.Write((byte)status).WriteRaw(OnlineSession.SessionId, 0, hasSessionId ? 18 : 0).Write("sorry"));

        Assert.Equal(expected, _session.TakeEvents());
        Assert.Equal(ConnectionState.Disconnected, _session.Pipeline.State);
        Assert.False(_session.Line.IsOpen);
    }

    [Fact]
    public void A_banned_player_hears_why()
    {
        _session.Pipeline.CreateSession(null);
        _session.Line.Deliver(0, PlatformCommand.CreateSession, message =>
            message.Write((byte)CreateSessionStatus.PlayerBanned).Write(60L).Write("cheating"));

        Assert.Equal("status Error PlayerBlocked 60 cheating", _session.TakeEvents());
        // Unlike the refusals above, a ban arrives as a status event and leaves the state at
        // Connecting.
        Assert.Equal(ConnectionState.Connecting, _session.Pipeline.State);
    }

    [Fact]
    public void The_backend_may_send_the_client_elsewhere()
    {
        _session.Pipeline.CreateSession([5]);
        _session.Line.Deliver(0, PlatformCommand.CreateSession, message =>
            message.Write((byte)CreateSessionStatus.ReconnectRequired).WriteRaw(OnlineSession.SessionId, 0, 18));

        // The pipeline opened the second line by itself, and the answer below belongs to that one.
        Assert.Equal(2, _session.Line.Opened.Count);
        _session.AnswerSession(CreateSessionStatus.OK);
        Assert.Equal(ConnectionState.Connected, _session.Pipeline.State);
    }

    [Fact]
    public void A_second_answer_is_ignored_and_another_session_is_an_error()
    {
        _session.Begin();
        // An answer with the session id already in use is a harmless repeat; one with a different
        // id is reported, yet the running session stays connected.
        _session.AnswerSession(CreateSessionStatus.OK);
        Assert.Equal("", _session.TakeEvents());

        _session.AnswerSession(CreateSessionStatus.OK, new byte[18]);
        Assert.Equal("CreateSession: CreateSession session already created", _session.TakeEvents());
        Assert.Equal(ConnectionState.Connected, _session.Pipeline.State);
    }

    [Fact]
    public void A_connection_that_cannot_be_opened_is_reported()
    {
        _session.Line.OpenError = new UriFormatException("no such place");
        _session.Pipeline.CreateSession(null);

        Assert.Equal("CreateSession: CreateSession no such place", _session.TakeEvents());
        Assert.Equal(ConnectionState.Disconnected, _session.Pipeline.State);
    }

    [Fact]
    public void A_resumed_session_repeats_only_what_did_not_arrive()
    {
        _session.Begin();
        for (var i = 2; i <= 6; i++)
            _session.Write($"{i}");

        _session.Line.Deliver(1, PlatformCommand.Heartbeat);
        var sent = _session.Line.Sent.ToList();
        _session.Line.Sent.Clear();
        _session.Pipeline.ForceReconnect();
        _session.Write("7");
        // While the line is down a command is only queued, so nothing may go out before the
        // backend has answered the resume request.
        Assert.Empty(_session.Line.Sent);

        var resume = new VexoMessageReader(_session.Line.Opened[^1]);
        Assert.Equal(PlatformCommand.ResumeSession, (PlatformCommand)resume.ReadByte());
        Assert.Equal(OnlineSession.SessionId, resume.ReadBytesCopy(18));
        // This is the last message received from the backend, the heartbeat delivered above, so
        // that the backend knows where to go on.
        Assert.Equal(1, resume.ReadInt64());
        Assert.Equal("diary", resume.ReadString());
        Assert.Equal([1, 2], resume.ReadBytesCopy());

        _session.Line.Deliver(0, PlatformCommand.ResumeSession, message => message.Write((byte)ResumeSessionStatus.OK).Write(4L));
        // The backend has everything up to 4. The list starts with command 2, so the range picks 5
        // and 6, which are sent again unchanged before 7 goes out for the first time. Having
        // arrived is not the same as being answered: 2 to 7 still wait, which makes six.
        Assert.Equal(sent[3..5], _session.Line.Sent[..2]);
        Assert.Equal("ModelCommand 5, ModelCommand 6, ModelCommand 7", _session.TakeSent());
        Assert.Equal(6, _session.Pipeline.WaitingRequests);
    }

    [Fact]
    public void A_session_that_is_gone_ends_and_the_next_one_counts_anew()
    {
        _session.Begin();
        _session.Line.Deliver(1, PlatformCommand.Heartbeat);
        // Number 3 after 1 leaves a gap at 2, which the next session must not inherit.
        _session.Line.Deliver(3, PlatformCommand.Heartbeat);
        _session.Write("kept");
        _session.Pipeline.ForceReconnect();
        _session.Line.Deliver(0, PlatformCommand.ResumeSession, message => message.Write((byte)ResumeSessionStatus.NotFound).Write("too late"));
        Assert.Equal("executed WriteLine; ForcedDisconnect: ResumeSession unable to resume session: NotFound too late", _session.TakeEvents());
        Assert.Equal(ConnectionState.Disconnected, _session.Pipeline.State);

        _session.Line.Sent.Clear();
        _session.Pipeline.CreateSession([1, 2]);
        _session.AnswerSession(CreateSessionStatus.OK);
        // Outgoing numbers run on across sessions: the command that was kept is sent again as 2,
        // and the new load request becomes 3.
        Assert.Equal("ModelCommand 2, LoadModel 3", _session.TakeSent());
        // Incoming numbers start over. If the old count were kept, this message 1 would pass for a
        // repeat, and two requests would still wait.
        _session.Line.Deliver(1, PlatformCommand.CommandAcknowledgement, message => message.Write(2L).Write(0L));
        Assert.Equal(1, _session.Pipeline.WaitingRequests);
    }

    [Fact]
    public void Options_change_only_between_sessions()
    {
        var options = new ClientPipelineOptions("diary", "2", "localhost", 443, "play", new JsonSerializer());
        _session.Begin();
        var error = Assert.Throws<InvalidOperationException>(() => _session.Pipeline.Setup(options));
        Assert.Equal("Cannot perform Setup when pipeline is initialized.\nPlease call Logout first!", error.Message);

        _session.Pipeline.Logout();
        Assert.Same(_session.Pipeline, _session.Pipeline.Setup(options));
    }

    [Fact]
    public void A_save_that_fails_does_not_keep_the_session_open()
    {
        _session.Begin();
        _session.Write("unsaved");
        // A directory in the place of a file that the save has to write makes the save fail.
        var blocked = Directory.CreateDirectory(ClientStorageService.GetModelPath("") + ".new.new");
        _session.Pipeline.Logout();
        Assert.Equal(ConnectionState.Disconnected, _session.Pipeline.State);
        Assert.False(File.Exists(ClientStorageService.GetModelPath("")));

        // Delete works only on an empty directory. The models are still in memory after Logout, so
        // saving them now succeeds.
        blocked.Delete();
        _session.Pipeline.SaveModels();
        Assert.True(File.Exists(ClientStorageService.GetModelPath("")));
    }
}
