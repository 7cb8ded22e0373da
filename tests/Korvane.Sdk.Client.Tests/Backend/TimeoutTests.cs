/*
 * Checks what the pipeline does as time goes by, with Pass moving the clock of a session that has
 * already begun. Limits are tried at their last millisecond and one beyond: 5000 for a heartbeat
 * or a gap, 10000 for a quiet line. The clock of the device can be turned apart from the time that
 * really passes, which separates the timeouts from the session's time.
 */
namespace Korvane.Sdk.Client.Tests.Backend;

using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.ModelFramework;
using Vexo.Sdk.Communication;

public sealed class TimeoutTests : IDisposable
{
    private readonly OnlineSession _session = new OnlineSession().Begin();

    public void Dispose() => _session.Dispose();

    [Fact]
    public void A_quiet_line_hears_a_heartbeat()
    {
        _session.Pass(5000);
        Assert.Equal("", _session.TakeSent());
        _session.Pass(1);
        Assert.Equal("Heartbeat", _session.TakeSent());
        // By now 9001 ms have passed without a message, still short of the 10000 at which the line
        // counts as lost.
        _session.Pass(4000);
        Assert.Equal("", _session.TakeSent());
    }

    [Fact]
    public void A_lost_line_is_opened_twice_and_then_given_up()
    {
        _session.Pass(10000);
        Assert.Equal(ConnectionState.Connected, _session.Pipeline.State);
        _session.Pass(1);
        Assert.Equal((ConnectionState.Reconnecting, 2), (_session.Pipeline.State, _session.Line.Opened.Count));
        // Each try gets its own 10001 ms, and the message at the end counts all the silence: 10000
        // + 1 + 10001 + 10001 = 30003.
        _session.Pass(10001);
        Assert.Equal((ConnectionState.Reconnecting, 3), (_session.Pipeline.State, _session.Line.Opened.Count));
        _session.Pass(10001);
        Assert.Equal(ConnectionState.Disconnected, _session.Pipeline.State);
        Assert.Equal("Connection: Connection timeout, no message received for 30003ms", _session.TakeEvents());
    }

    [Theory]
    [InlineData(600_000)]
    [InlineData(-3_600_000)]
    public void Whoever_turns_the_clock_plays_on_and_a_lost_line_still_shows(long turnedMs)
    {
        _session.Clock.TurnedMs = turnedMs;
        _session.Pass(1000);
        Assert.Equal((ConnectionState.Connected, ""), (_session.Pipeline.State, _session.TakeEvents()));
        // The silence is 1000 + 3 × 10001 = 31003 ms, whichever way the clock was turned.
        for (var i = 0; i < 3; i++)
            _session.Pass(10001);
        Assert.Equal("Connection: Connection timeout, no message received for 31003ms", _session.TakeEvents());
    }

    /// <summary>Each step says how far the device's clock is turned, how long the game runs or sleeps, and what has passed for the session.</summary>
    [Theory]
    [InlineData(false, "0 1000 1000, 3600000 1000 3602000, 0 1000 3603000, -86400000 2000 3605000, 7200000 1000 7206000")]
    [InlineData(true, "0 1000 1000, 3600000 1000 2000, 0 1000 3000, -86400000 2000 5000, 0 320000 325000")]
    public void The_session_s_time_never_goes_back_and_in_a_fight_it_runs_evenly(bool fights, string steps)
    {
        // Outside a fight a clock turned forward carries the time along: after 2000 ms, an hour
        // ahead gives 3602000. Turned back, the time goes on from where it was, so the next 1000
        // ms give 3603000. In a fight only the time that passes counts, and the same steps give
        // 2000 and 3000.
        var start = _session.Pipeline.Time;
        _session.Pipeline.IgnoresDeviceClock = fights;
        foreach (var step in steps.Split(", ").Select(step => step.Split(' ').Select(long.Parse).ToArray()))
        {
            _session.Clock.TurnedMs = step[0];
            _session.Pass(step[1]);
            Assert.Equal(step[2], _session.Pipeline.Time - start);
        }

        // The end of a fight must not make the time leap to the device's clock.
        _session.Pipeline.IgnoresDeviceClock = false;
        Assert.Equal(fights ? 325_000 : 7_206_000, _session.Pipeline.Time - start);
        _session.Clock.TurnedMs = -60_000;
        // The lead is session time less what the device's clock shows. After the fight 325000 ms
        // have passed and the clock stands at 265000, which leaves 60000.
        Assert.Equal(fights ? 60_000 : 7_260_000, _session.Pipeline.ClockLead);
    }

    [Fact]
    public void A_resumed_line_has_both_tries_again()
    {
        // Five losses take 50005 ms, more than the 30003 that end a session when no resume
        // succeeds in between.
        for (var i = 0; i < 5; i++)
        {
            _session.Pass(10001);
            _session.Line.Deliver(0, PlatformCommand.ResumeSession, message => message.Write((byte)0).Write(1L));
        }

        Assert.Equal(ConnectionState.Connected, _session.Pipeline.State);
        Assert.Equal("", _session.TakeEvents());
    }

    [Fact]
    public void A_gap_that_stays_open_renews_the_line()
    {
        // Message 1 is missing, so the gap opens here. Neither the command sent nor message 3
        // restarts its 5000 ms, and message 3 also rules out a quiet line as the cause.
        _session.Line.Deliver(2, PlatformCommand.Heartbeat);
        _session.Pass(4000);
        _session.Write("a");
        _session.Line.Deliver(3, PlatformCommand.Heartbeat);
        _session.Pass(1000);
        Assert.Equal(ConnectionState.Connected, _session.Pipeline.State);
        _session.Pass(1);
        Assert.Equal(ConnectionState.Reconnecting, _session.Pipeline.State);
    }

    [Fact]
    public void A_message_that_comes_slowly_is_a_sign_of_life()
    {
        // No message is completed in 400 seconds; the growing byte count alone keeps the line
        // alive.
        for (var i = 0; i < 400; i++)
        {
            _session.Line.BytesReceived += 10;
            _session.Pass(1000);
        }

        Assert.Equal(ConnectionState.Connected, _session.Pipeline.State);
        Assert.Equal("", _session.TakeEvents());
    }

    [Fact]
    public void A_game_that_slept_for_minutes_starts_anew()
    {
        _session.Pass(300001);
        Assert.Equal("ForcedDisconnect: Idle Timeout", _session.TakeEvents());
        // The session has already ended, so a second sleep reports nothing.
        _session.Pass(300001);
        Assert.Equal("", _session.TakeEvents());
    }
}
