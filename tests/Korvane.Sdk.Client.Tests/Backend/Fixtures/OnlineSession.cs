/*
 * Drives a real CommandPipeline by hand, with no network and no passing time. The constructor
 * wires the pipeline to the scripted line and the still clock and records its events as texts. A
 * test usually calls Begin, acts, moves time with Pass and then reads TakeSent and TakeEvents,
 * which also empty their lists. The clock source, console writer and content service are static,
 * so two sessions alive at once would share them.
 */
namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using Korvane.Engine;
using Korvane.Sdk.Logging;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>A pipeline on a scripted line and a clock that stands still. What it does comes out as texts.</summary>
public sealed class OnlineSession : IDisposable
{
    /// <summary>
    /// Eighteen different bytes, so a shifted or shortened id doesn't compare equal.
    /// </summary>
    public static readonly byte[] SessionId = [.. Enumerable.Range(1, 18).Select(i => (byte)i)];
    public static readonly Guid PlayerId = new("00000000-0000-0000-0000-000000000007");

    private readonly string _folder = Directory.CreateTempSubdirectory("online").FullName;

    /// <summary>
    /// With another transport, Line stays unconnected, so Begin, AnswerSession and TakeSent are of
    /// no use.
    /// </summary>
    public OnlineSession(ICommandPipelineTransport? transport = null)
    {
        DeviceClock.Source = Clock;
        LogManager.ConsoleWriter = (_, _) => { };
        NetworkTransportStatistics.NotifySend(0);
        NetworkTransportStatistics.NotifyReceive(0);
        // The folder has to be set before the context is made, because the context brings the
        // storage service with it.
        World.Use<Folders>().Persistent = _folder;
        ClientContentService.Instance = null!;
        Context = ClientCommandExecutionContext.CreateDefault(World.ActiveScene.Add("Execution Context"), offline: false, enableModelCaching: true);
        Context.AnalyticsValueManager = null;
        Storage = (ClientStorageService)Context.StorageService;
        Pipeline = new CommandPipeline(new DiaryGame(), "Unknown", Context, Storage, transport ?? Line, new ClientLoggingService("Test"));
        // The handlers are attached before Setup, so events raised from then on are recorded.
        Pipeline.OnError += (kind, text) => Events.Add($"{kind}: {text}");
        Pipeline.OnServerStatus += status => Events.Add($"status {status.Severity} {status.Type} {status.RelativeTime} {status.Message}");
        Pipeline.OnDeviceTokenCreated += token => Events.Add($"token {Convert.ToHexString(token)}");
        Pipeline.OnServiceTokensCreated += tokens => Events.Add($"services {string.Join(",", tokens)}");
        Pipeline.OnSessionCreated += (model, version) => Events.Add($"created {((Diary)model).Lines.Count} {version}");
        Pipeline.OnCommandExecuted += command => Events.Add($"executed {command.GetType().Name}");
        Pipeline.Setup(new ClientPipelineOptions("diary", "1", "localhost", 443, "play", new JsonSerializer()));
    }

    public World World { get; } = new();

    public TestClock Clock { get; } = new();

    public ScriptedTransport Line { get; } = new();

    public ClientCommandExecutionContext Context { get; }

    public ClientStorageService Storage { get; }

    public CommandPipeline Pipeline { get; }

    public List<string> Events { get; } = [];

    public Diary Diary => (Diary)Pipeline.GetServices().ModelManager!.GetAllModels()[1];

    public void Dispose()
    {
        // The world quits while its folder and the test clock are still in place; only then are
        // they taken away.
        World.Quit();
        DeviceClock.Source = TimeProvider.System;
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Brings the session up with an empty diary. What happened on the way is forgotten.</summary>
    public OnlineSession Begin()
    {
        Pipeline.CreateSession([1, 2]);
        AnswerSession(CreateSessionStatus.OK);
        // Acknowledges request 1, which loads the model, with no bytes, so the diary starts empty.
        Line.Deliver(0, PlatformCommand.CommandAcknowledgement, message => message.Write(1L).Write(0L).Write(Array.Empty<byte>()));
        Assert.Equal(ConnectionState.Connected, Pipeline.State);
        Events.Clear();
        Line.Sent.Clear();
        return this;
    }

    /// <summary>
    /// The fields must come in the order the pipeline reads them. The server's time is five seconds
    /// behind the clock, which lets tests notice whose time is used. The token is written for
    /// DeviceTokenCreated alone, since an extra field would shift those after it.
    /// </summary>
    public void AnswerSession(CreateSessionStatus status, byte[]? sessionId = null) => Line.Deliver(0, PlatformCommand.CreateSession, message =>
    {
        message.Write((byte)status).WriteRaw(sessionId ?? SessionId, 0, 18).Write(Clock.NowMs - 5000).Write(PlayerId);
        if (status == CreateSessionStatus.DeviceTokenCreated)
            message.Write([0xAB]);

        message.Write("1.2.3").Write("https://content/").Write(new Dictionary<string, string> { ["Adjust"] = "x" });
    });

    public void Write(string text) => Pipeline.ExecuteCommand(new WriteLine { Text = text });

    /// <summary>The kinds and numbers of what was sent since the last look.</summary>
    public string TakeSent()
    {
        var sent = Line.Sent.Select(data =>
        {
            var reader = new VexoMessageReader(data);
            var kind = (PlatformCommand)reader.ReadByte();
            // A message of a single byte, such as a heartbeat, has no number. A result may read
            // "ModelCommand 2, Heartbeat".
            return reader.HasMoreData ? $"{kind} {reader.ReadInt64()}" : $"{kind}";
        }).ToList();
        Line.Sent.Clear();
        return string.Join(", ", sent);
    }

    public string TakeEvents()
    {
        var events = string.Join("; ", Events);
        Events.Clear();
        return events;
    }

    /// <summary>
    /// Time jumps in one go and the pipeline updates once, so Pass(60000) isn't the same as sixty
    /// calls of Pass(1000).
    /// </summary>
    public void Pass(long milliseconds)
    {
        Clock.NowMs += milliseconds;
        Pipeline.Update();
    }
}
