namespace Korvane.Sdk.Client.Tests.Analytics;

using Korvane.Sdk.Analytics.Client;

public sealed class TelemetryFilesTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("telemetry").FullName;
    private readonly List<ClientAnalyticsEvent> _recycled = [];
    private TelemetryFiles _files;
    private long _now;

    public TelemetryFilesTests() => _files = Start();

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Events_are_numbered_sent_and_deleted_when_they_arrived()
    {
        File.WriteAllText(Path.Combine(_folder, "PrevAnalyticsEventId.txt"), "41");
        Send(ClientAnalyticsEventType.BootSequence, "one");
        Send(ClientAnalyticsEventType.BootSequence, "two");
        Pass(500);
        Assert.Equal(2, _recycled.Count);
        Assert.Empty(Offered());

        var block = Assert.Single(PassUntilOffered());
        Assert.Equal(["42 one", "43 two"], Describe(block));
        Assert.Equal("43", File.ReadAllText(Path.Combine(_folder, "PrevAnalyticsEventId.txt")));
        Assert.Empty(PassUntilOffered());

        _files.ReturnedFiles.Enqueue(block.FileName);
        Assert.Equal(block.FileName, Assert.Single(PassUntilOffered()).FileName);
        _files.SentFiles.Enqueue(block.FileName);
        Pass(500);
        Assert.False(File.Exists(block.FileName));
    }

    [Fact]
    public void What_was_not_sent_is_there_after_a_restart_even_if_the_end_is_cut_off()
    {
        Send(ClientAnalyticsEventType.BootSequence, "kept");
        Send(ClientAnalyticsEventType.BootSequence, "half");
        Pass(500);
        var path = Assert.Single(Directory.GetFiles(_folder, "*.analytics"));
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..^5]);
        File.WriteAllBytes(Path.Combine(_folder, "1999.analytics"), [2, 0, 0, 0, 1, 0, 0, 0, 7]);

        _files = Start();
        Assert.Equal(["1 kept"], Describe(Assert.Single(PassUntilOffered())));
        Assert.Single(Directory.GetFiles(_folder, "*.analytics"));
        Assert.Empty(_files.Errors);
    }

    [Fact]
    public void A_folder_that_somebody_cleans_begins_anew()
    {
        Send(ClientAnalyticsEventType.BootSequence, "gone");
        Pass(500);
        Directory.Delete(_folder, recursive: true);
        Send(ClientAnalyticsEventType.BootSequence, "kept");
        Pass(500);
        Assert.Equal(["2 kept"], Describe(Assert.Single(PassUntilOffered())));
        Assert.Empty(_files.Errors);
    }

    [Fact]
    public void Unwanted_events_and_floods_of_errors_are_dropped()
    {
        _files.BlackList = "ErrorState|LogEntry=Timeout|LogEntryCap=3|NoSuchType=1|";
        Send(ClientAnalyticsEventType.ErrorState, "blocked");
        Send(ClientAnalyticsEventType.LogEntry, "A Timeout");
        for (var i = 0; i < 5; i++)
            Send(ClientAnalyticsEventType.LogEntry, $"{i}");

        Pass(500);
        Pass(60000);
        Send(ClientAnalyticsEventType.LogEntry, "next minute");
        Pass(500);

        var events = PassUntilOffered().SelectMany(Describe).Concat(PassUntilOffered().SelectMany(Describe));
        Assert.Equal(["1 0", "2 1", "3 2 capped", "4 next minute"], events);
    }

    [Fact]
    public void Only_the_newest_files_that_fit_are_sent()
    {
        foreach (var (name, size) in ((string, int)[])[("1", 100000), ("2", 150000), ("3", 100000), ("4", 50000)])
            File.WriteAllBytes(Path.Combine(_folder, $"{name}.analytics"), [1, 0, 0, 0, .. BitConverter.GetBytes(size - 8), .. new byte[size - 8]]);

        Assert.Equal(["2", "3", "4"], PassUntilOffered().Select(block => Path.GetFileNameWithoutExtension(block.FileName)));
        Assert.False(File.Exists(Path.Combine(_folder, "1.analytics")));
    }

    private static List<string> Describe(SendEventBlock block) => [.. block.ContentsToSend.Select(package =>
    {
        var properties = package.UnwrapClientAnalyticsPayload().Properties;
        var capped = properties.ContainsKey(ClientAnalyticsProperty.FollowingEntriesCapped) ? " capped" : "";
        return $"{properties[ClientAnalyticsProperty.ClientCounter]} {properties[ClientAnalyticsProperty.Message]}{capped}";
    })];

    private TelemetryFiles Start()
    {
        var files = new TelemetryFiles(_folder, _recycled.Add);
        files.Start(_now);
        return files;
    }

    private void Send(ClientAnalyticsEventType type, string message)
    {
        var sent = new ClientAnalyticsEvent();
        sent.Init(type, DateTime.UtcNow, _files.EventsToWrite, 1, null);
        sent.AddProperty(ClientAnalyticsProperty.Message, message).Send();
    }

    private void Pass(long milliseconds) => _files.Pass(_now += milliseconds, flush: false);

    /// <summary>Long enough for the current file to be closed and for a round of sending.</summary>
    private List<SendEventBlock> PassUntilOffered()
    {
        for (var i = 0; i < 5; i++)
            Pass(10000);

        return Offered();
    }

    private List<SendEventBlock> Offered()
    {
        var blocks = new List<SendEventBlock>();
        while (_files.BlocksToSend.TryDequeue(out var block))
            blocks.Add(block);

        return blocks;
    }
}
