namespace Ashmere.Client.Tests.Services;

using Ashmere.Client.Services;
using Korvane.Sdk.Analytics.Client;

public sealed class ServiceTelemetryTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;
    private readonly List<string> _sent = [];

    public ServiceTelemetryTests()
    {
        var world = new World();
        world.Use<Folders>().Persistent = _folder;
        world.Use<ServiceTelemetry>().Sender =
            (_, properties) => _sent.Add(string.Join(' ', properties.OrderBy(property => property.Key).Select(property => $"{property.Key}={property.Value}")));
    }

    public void Dispose() => Leftovers.Clear(_folder);

    [Fact]
    public void The_makers_hear_what_became_of_events_and_sessions()
    {
        ServiceTelemetry.Report(MeasuringServices.Adjust, "h2kv9x", "");
        ServiceTelemetry.Report(MeasuringServices.Adjust, "", "no network");
        ServiceTelemetry.Report(MeasuringServices.Appsflyer, "shop_open", "500:busy");
        ServiceTelemetry.Report(MeasuringServices.Firebase, "shop_open", "");
        ServiceTelemetry.Send("Helpshift", "ShowFAQs");
        Assert.Equal(
            [
                "DataType=Adjust Subtype=Event Adjust_EventToken=h2kv9x Adjust_Status=Success",
                "DataType=Adjust Subtype=Session Adjust_Status=Failure",
                "DataType=Appsflyer Subtype=Event Appsflyer_Status=Failure Appsflyer_ErrorMessage=500:busy",
                "DataType=Helpshift Subtype=ShowFAQs",
            ],
            _sent);
    }

    [Fact]
    public void What_happens_at_the_help_desk_is_told_and_counted()
    {
        var desk = new Desk();
        var manager = HelpshiftManager.Instance;
        manager.Desk = desk;
        desk.Say("NewConversationStarted", 3);
        Assert.Equal(3, manager.NumberNotifications);
        manager.Desk = null;
        desk.Say("SessionEnded", 1);
        Assert.Equal(["DataType=Helpshift Subtype=NewConversationStarted", "DataType=Helpshift Subtype=DidReceiveUnreadMessagesCount"], _sent);
    }

    [Fact]
    public void The_help_desk_hears_what_it_is_about_and_each_line_of_the_log_once()
    {
        var desk = new Desk();
        HelpshiftManager.Instance.Desk = desk;
        World.Current.Log.Warning("The bridge is out");
        HelpshiftManager.Instance.ShowConversation(null, ("2", "7"));
        var fields = (Dictionary<string, (string Kind, string Value)>)desk.Shown["hs-custom-issue-field"];
        Assert.Equal((("n", "2"), ("n", "7")), (fields["conversation_type"], fields["feature"]));
        Assert.Equal(["Warning: The bridge is out"], (string[])desk.Shown["log"]);
        HelpshiftManager.Instance.ShowFAQSection("maps", hideContactUs: true, null);
        Assert.Empty((string[])desk.Shown["log"]);
        Assert.Equal("never", desk.Shown["enableContactUs"]);
        HelpshiftManager.Instance.Desk = null;
    }

    private sealed class Desk : IHelpDesk
    {
        public event Action<int>? UnreadCountChanged;

        public event Action? InboxMessageReceived;

        public event Action<string>? Happened;

        public IReadOnlyDictionary<string, object> Shown { get; private set; } = new Dictionary<string, object>();

        public void Say(string what, int unread)
        {
            Happened?.Invoke(what);
            UnreadCountChanged?.Invoke(unread);
        }

        public void Show(string page, IReadOnlyDictionary<string, object> playerData)
        {
            Shown = playerData;
            InboxMessageReceived?.Invoke();
        }
    }
}
