namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using Korvane.Engine;
using Korvane.Sdk.Analytics.Client;
using Korvane.Sdk.Logging;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>The game without a backend, from its start to whatever ends it, on files that outlive it.</summary>
public sealed class OfflineSession : IDisposable
{
    private const float FrameTime = 1f / 30;

    public OfflineSession(string folder, IGameEntryPoint2 game)
    {
        LogManager.ConsoleWriter = (_, _) => { };
        World.Use<Folders>().Persistent = folder;
        World.Use<Folders>().Packaged = Path.Combine(folder, "packaged");
        ClientContentService.Instance = null!;
        Context = ClientCommandExecutionContext.CreateDefault(World.ActiveScene.Add("Execution Context"), offline: true, enableModelCaching: false);
        Pipeline = ClientCommandPipeline.Create(game, Context);
        Pipeline.OnError += (kind, text) => Errors.Add($"{kind}: {text}");
        Pipeline.OnDeviceTokenCreated += token => Token = token;
        Pipeline.OnSessionCreated += (model, version) => (Model, Version) = (model, version);
        Pipeline.OnSharedModel += (id, model) => SharedModels[id] = model;
        Pipeline.Setup(new ClientPipelineOptions("diary", "1", "localhost", 1, "", new JsonSerializer()));
        Pipeline.CreateSession(null);
        Run(5);
    }

    public World World { get; } = new();

    public ClientCommandExecutionContext Context { get; }

    public CommandPipeline Pipeline { get; }

    public IPrimaryModel? Model { get; private set; }

    public string? Version { get; private set; }

    public byte[]? Token { get; private set; }

    public Dictionary<Guid, SharedModel?> SharedModels { get; } = [];

    public List<string> Errors { get; } = [];

    /// <summary>What is left when the process is gone: nothing runs, and nobody was asked to save. What the disk has begun it ends.</summary>
    public void Dispose()
    {
        ((ClientStorageService)Context.StorageService).Finish();
        World.Use<Preferences>().Save();
        ((ClientAnalyticsManager)Context.ClientAnalyticsManager).Owner.Destroy();
    }

    public void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
            World.Frame(FrameTime);
    }

    public void RunSeconds(int seconds) => Run((int)(seconds / FrameTime));

    /// <summary>Frames go on until the condition holds, or the test's patience ends.</summary>
    public void RunUntil(Func<bool> condition)
    {
        for (var i = 0; i < 2000 && !condition(); i++)
        {
            Run(1);
            Thread.Sleep(1);
        }
    }
}
