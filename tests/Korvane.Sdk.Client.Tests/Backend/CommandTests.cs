/*
 * Checks how the pipeline numbers, sends and settles requests, using an OnlineSession whose line
 * the tests answer by hand. After Begin the next request number is 2. TakeEvents and TakeSent
 * empty what they return, so each check sees only what happened since the last one.
 */
namespace Korvane.Sdk.Client.Tests.Backend;

using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.ModelFramework;
using Vexo.Sdk.Communication;

public sealed class CommandTests : IDisposable
{
    private readonly OnlineSession _session = new OnlineSession().Begin();

    public void Dispose() => _session.Dispose();

    [Fact]
    public void A_command_runs_at_once_and_waits_for_its_receipt()
    {
        var receipts = 0;
        _session.Pipeline.ExecuteCommand(new WriteLine { Text = "a" }, () => receipts++);
        Assert.Equal(["a"], _session.Diary.Lines);
        Assert.Equal("executed WriteLine", _session.TakeEvents());
        Assert.Equal("ModelCommand 2", _session.TakeSent());

        Acknowledge(1, 2);
        // The repeated answer for 2 must not call the receipt again, and the unknown number 99
        // must be ignored.
        Acknowledge(2, 2);
        Acknowledge(3, 99);
        Assert.Equal(1, receipts);
        Assert.Equal(0, _session.Pipeline.WaitingRequests);
    }

    [Fact]
    public void A_command_that_fails_here_is_never_sent_and_takes_no_number()
    {
        _session.Pipeline.ExecuteCommand(new TearPage());
        Assert.Equal($"ExecuteCommand: ExecuteCommand {typeof(TearPage)} The page holds", _session.TakeEvents());

        _session.Write("a");
        // The failed command did not use up 2, so the backend sees no gap in the numbers.
        Assert.Equal("ModelCommand 2", _session.TakeSent());
    }

    [Fact]
    public void A_message_that_cannot_be_built_leaves_no_gap()
    {
        // About 21 million characters are too many for a message, so the failure comes while it is
        // being built. Number 2 must be free again afterwards.
        _session.Write(new string('x', 20 * 1024 * 1024));
        Assert.StartsWith("ExecuteCommand: ", _session.TakeEvents());

        _session.Write("a");
        Assert.Equal("ModelCommand 2", _session.TakeSent());
    }

    [Fact]
    public void A_command_that_fails_on_the_backend_stays_for_the_next_session()
    {
        _session.Write("a");
        // Discards the event of the successful local run, leaving only the backend's failure for
        // the next check.
        _session.TakeEvents();
        _session.Line.Deliver(1, PlatformCommand.CommandFailed, message => message.Write(2L).Write(0L).Write("no ink"));
        Assert.Equal("ExecuteCommand: Command sequence 2 failed: no ink", _session.TakeEvents());
        // Unlike an acknowledgement, a failure does not remove the request.
        Assert.Equal(1, _session.Pipeline.WaitingRequests);
    }

    [Fact]
    public void A_clock_that_goes_back_is_told_and_stops_nothing()
    {
        long? difference = null;
        _session.Pipeline.OnDeviceTimeEarlierThanPreviousCommand += (milliseconds, _) => difference = milliseconds;
        _session.Write("a");
        Assert.Null(difference);

        _session.Clock.NowMs -= 60000;
        _session.Write("b");
        // The difference is new time minus previous time, so a clock set back by a minute gives
        // -60000, and the second command still runs.
        Assert.Equal(-60000, difference);
        Assert.Equal(["a", "b"], _session.Diary.Lines);
    }

    [Fact]
    public async Task A_command_that_waits_gets_its_number_when_it_is_done()
    {
        var later = _session.Pipeline.ExecuteCommandAsync(new WriteLineLater { Text = "later" });
        // The command has to finish before the next write; it then holds 2 and the write gets 3.
        await later;
        _session.Write("after");

        Assert.Equal(["later", "after"], _session.Diary.Lines);
        Assert.Equal("executed WriteLineLater; executed WriteLine", _session.TakeEvents());
        Assert.Equal("ModelCommand 2, ModelCommand 3", _session.TakeSent());
    }

    [Fact]
    public void Telemetry_and_the_phone_s_handle_are_numbered_too()
    {
        _session.Pipeline.RegisterPnsHandle("phone");
        _session.Pipeline.SendClientAnalytics([[1], [2]], null);
        _session.Pipeline.AccountRestore(Guid.Empty);

        // Only the beginning is compared, which leaves open what follows the name AccountRestore.
        Assert.StartsWith("NotificationRegister 2, ClientAnalytics 3, AccountRestore ", _session.TakeSent());
        // The answer comes under the request's own command type and still settles by number, here
        // 3.
        _session.Line.Deliver(1, PlatformCommand.ClientAnalytics, message => message.Write(3L).Write(0L));
        Assert.Equal(1, _session.Pipeline.WaitingRequests);
    }

    [Fact]
    public void One_request_serves_all_who_wait_for_a_model_and_the_stored_copy_answers_it()
    {
        // The purchase takes number 2. The new session's 3 is acknowledged below, so the shelf's
        // request becomes 4.
        _session.Pipeline.ExecuteCommand(new BuyBook { Title = "Maps" });
        _session.Pipeline.Logout();
        _session.Pipeline.CreateSession([1, 2]);
        _session.AnswerSession(CreateSessionStatus.OK);
        _session.Line.Deliver(1, PlatformCommand.CommandAcknowledgement, message => message.Write(3L).Write(0L));
        _session.TakeSent();

        var books = new List<string>();
        _session.Pipeline.LoadDynamicModel(_session.Diary.Shelf!, shelf => books.Add("1 " + shelf.Books[0]));
        _session.Pipeline.LoadDynamicModel(_session.Diary.Shelf!, shelf => books.Add("2 " + shelf.Books[0]));
        // Two calls send a single request, as the second joins the one already under way.
        Assert.Equal("LoadModel 4", _session.TakeSent());
        // The acknowledgement carries no model data, so the title must come from the copy kept on
        // the client. Both callbacks run, in the order they were registered.
        Acknowledge(2, 4);
        Assert.Equal(["1 Maps", "2 Maps"], books);
    }

    /// <summary>
    /// The two numbers are separate counts: messageSequence numbers the backend's messages from 1
    /// in each session, while request names the client request being answered.
    /// </summary>
    private void Acknowledge(long messageSequence, long request) => _session.Line.Deliver(
        messageSequence, PlatformCommand.CommandAcknowledgement, message => message.Write(request).Write(0L));
}
