namespace Korvane.Sdk.Client.Tests.Analytics;

using Korvane.Engine;
using Korvane.Sdk.Analytics.Callback;
using Korvane.Sdk.Analytics.Client;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

public sealed class ClientAnalyticsManagerTests
{
    [Fact]
    public void Telemetry_goes_from_the_log_to_the_backend()
    {
        using var session = new OnlineSession().Begin();
        var telemetry = (ClientAnalyticsManager)session.Context.ClientAnalyticsManager;
        telemetry.SetCommandPipeline(session.Pipeline, 0, 1_000_000);
        telemetry.EnableAnalyticsEvents = false;
        var captured = session.World.ActiveScene.Add("Capture").Add<CapturingAnalyticsService>();
        captured.RegisterClientEvents(session.Pipeline);
        for (var i = 0; i < 12; i++)
            session.World.Log.Write("Broken", "   at A.B()", LogKind.Error);

        telemetry.SendClientAnalytics(ClientAnalyticsEventType.ConnectStart, "optional");
        telemetry.SendClientAnalytics(ClientAnalyticsEventType.ReconnectStart, "always");
        var flushed = 0;
        for (var pass = 1; pass <= 3; pass++)
        {
            session.Clock.NowMs += 10000;
            telemetry.FlushCache(() => flushed++);
            telemetry.FlushCache(() => flushed++);
            for (var i = 0; i < 5000 && flushed < 2 * pass; i++)
            {
                session.World.Frame(0.01f);
                Thread.Sleep(1);
            }
        }

        session.World.Frame(0.01f);
        Assert.Equal(6, flushed);
        Assert.Equal(["[Client] ReconnectStart", .. Enumerable.Repeat("[Client] LogEntry", 10)], captured.GetCapturedEvents().Select(e => e.EventType));
        Assert.Equal("A.B()\n", captured.GetCapturedEvents().Last().Properties!["StackTrace"]);

        var file = Directory.GetFiles(Path.Combine(session.World.Use<Folders>().Persistent, "Analytics"), "*_0.analytics").Min()!;
        session.Line.Deliver(1, PlatformCommand.ClientAnalytics, message => message.Write(2L).Write(0L));
        for (var i = 0; i < 5000 && File.Exists(file); i++)
            Thread.Sleep(1);
        Assert.False(File.Exists(file));
    }

    [Fact]
    public void The_latest_events_are_kept_the_newest_first()
    {
        var captured = new World().ActiveScene.Add("Capture").Add<CapturingAnalyticsService>();
        for (var i = 0; i <= 100; i++)
            captured.SendEvent($"{i}", []);

        Assert.Equal((100, "100"), (captured.GetCapturedEventCount(), captured.GetCapturedEvents().First().EventType));
        captured.SetCaptureEventCount(2);
        Assert.Equal(["100", "99"], captured.GetCapturedEvents().Select(e => e.EventType));
    }

    [Fact]
    public void Values_are_asked_for_on_the_first_day_only()
    {
        using var session = new OnlineSession();
        var manager = ClientAnalyticsValueManager.CreateDefault();
        Assert.False(manager.ShouldQuery());
        session.Clock.NowMs += 15 * 60000;
        Assert.True(manager.ShouldQuery());
        Assert.False(manager.ShouldQuery());

        Assert.True(manager.ScheduleQuery());
        session.Clock.NowMs += 10000;
        Assert.True(manager.ShouldQuery());

        session.Clock.NowMs += 1440 * 60000;
        manager = ClientAnalyticsValueManager.CreateDefault();
        Assert.False(manager.ScheduleQuery());
        Assert.False(manager.ShouldQuery());
    }

    [Fact]
    public void The_question_for_a_value_is_a_command_that_can_be_read_back()
    {
        var serializer = new Serializers.JsonSerializer();
        var data = serializer.SerializeWithType(new UpdateAnalyticsValueCommand(AnalyticsValueType.Pltv));
        Assert.Equal(AnalyticsValueType.Pltv, serializer.DeserializeWithType<UpdateAnalyticsValueCommand>(data)!.ValueType);
    }
}
