namespace Korvane.Sdk.Client.Tests.Analytics;

using Korvane.Sdk.Analytics.Client;
using Vexo.Sdk;

public sealed class ClientAnalyticsEventTests
{
    [Fact]
    public void An_event_travels_with_its_newer_name_and_reads_under_the_older()
    {
        var sent = new ClientAnalyticsEvent("ClubOnboardingStart");
        sent.AddProperty(ClientAnalyticsProperty.Time, 1).AddProperty(ClientAnalyticsProperty.Wifi, true).AddProperty(ClientAnalyticsProperty.Time, 2);
        var reader = new VexoMessageReader(sent.Finish());
        Assert.Equal((1, "Integrations"), (reader.ReadInt32(), reader.ReadString()));

        var received = sent.Finish().UnwrapClientAnalyticsPayload();
        Assert.Equal(ClientAnalyticsEventType.Integrations, received.EventType);
        Assert.Equal(["[Time, 2]", "[Wifi, True]"], received.Properties.Select(property => property.ToString()));
    }

    [Fact]
    public void A_package_of_a_later_version_is_refused()
    {
        var package = VexoMessageBuilder.Package(100).Write(2).Write("LogEntry").Write((ushort)0).BuildCopy();
        var error = Assert.Throws<InvalidOperationException>(() => package.UnwrapClientAnalyticsPayload());
        Assert.Equal("Unsupported client analytics payload version", error.Message);
    }

    [Fact]
    public void Some_events_are_always_sent() => Assert.Equal(
        "ReconnectStart ReconnectComplete MissedMessage MissedMessageReceived AnomalyDetection DeviceFullData AnalyticsCallBack IdfaPopup",
        string.Join(' ', Enum.GetValues<ClientAnalyticsEventType>().Distinct().Where(type => type.SendAlways())));

    [Theory]
    [InlineData("123401000000000000000200000003000000", "1234-0000000000000001-0000000200000003")]
    [InlineData("ffff010000000000000002000000ffffffff", "ffff-0000000000000001-00000001ffffffff")]
    [InlineData("1234", "")]
    public void A_session_is_named_by_three_numbers(string token, string expected) =>
        Assert.Equal(expected, ClientAnalyticsEvent.FormatSessionToken(Convert.FromHexString(token)));

    [Fact]
    public void Stack_traces_lose_what_lies_between_an_awaited_call_and_its_caller()
    {
        var trace = "A.Run () (at <00000000000000000000000000000000>:0)\nSystem.Threading.Tasks.Task.X\nSystem.Runtime.CompilerServices.Y\n"
            + "System.Action.Invoke ()\nB.Run ()\nKorvane.Engine.MainThread.RunPosted()\nC.Run ()\nSystem.Action.Invoke ()\ncut off";
        Assert.Equal("A.Run ()\n3 lines cut\nB.Run ()\n1 line cut\nC.Run ()\n", StackTraceCleaner.RemoveAsyncLines(trace));
    }

    [Theory]
    [InlineData(9000, 8000, "\n(Stack trace cut to 8000 characters)")]
    [InlineData(9000, 50, "x")]
    [InlineData(40, 50, "x")]
    public void Long_stack_traces_are_cut(int length, int maxSize, string end)
    {
        var trace = StackTraceCleaner.CutToSize(new string('x', length), maxSize);
        Assert.Equal(int.Min(length, maxSize), trace.Length);
        Assert.EndsWith(end, trace);
    }
}
