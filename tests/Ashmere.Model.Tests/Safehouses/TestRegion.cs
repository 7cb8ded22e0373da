namespace Ashmere.Model.Tests;

using System.Text;
using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>A region of the map, its players, and a backend that carries their commands to the models that they share.</summary>
public sealed class TestRegion
{
    private static readonly JsonSerializer s_serializer = new();

    private readonly Dictionary<Guid, SharedModel> _models = [];
    private readonly List<(Guid Sender, byte[] Command)> _regionCommands = [];
    private readonly Queue<Action> _deliveries = [];
    private readonly Ged _ged = TestData.Create();
    private long _sequence;

    public TestRegion() => _models.Add(Id, Model);

    public Guid Id { get; } = new(1, 0, 0, new byte[8]);

    public SharedRegionModel Model { get; } = new() { Region = "r" };

    /// <summary>Hears of each shared command before it runs.</summary>
    public Action<ISharedCommand>? Executing { get; set; }

    public TestGame Join(int number)
    {
        var id = new Guid(number, 2, 0, new byte[8]);
        var game = TestGame.Start(new TestGame(_ged, publicId: id));
        var inbox = new InboxModel { OwnerId = id };
        game.Player.InboxId = new Guid(number, 3, 0, new byte[8]);
        _models.Add(game.Player.InboxId, inbox);
        var backend = new Backend(this, game, id);
        game.Platform.Answers["CommandExecutionContext.SharedModelService"] = backend;
        game.Platform.Answers["CommandExecutionContext.InboxService"] = backend;
        return game;
    }

    /// <summary>Runs the command and all that follows from it.</summary>
    public void Run(TestGame game, ModelCommand command)
    {
        game.Run(command);
        while (_deliveries.TryDequeue(out var delivery))
            delivery();
    }

    public InboxModel GetInbox(TestGame game) => (InboxModel)_models[game.Player.InboxId];

    /// <summary>What somebody sees who only looks on.</summary>
    public string Replay()
    {
        var onlooker = new TestGame(_ged);
        var copy = new SharedRegionModel { Region = "r" };
        var context = new SharedCommandContext(TestGame.PublicId, Id, copy, 0, s_serializer) { VexoContext = onlooker.Platform.Context };
        foreach (var (sender, command) in _regionCommands)
        {
            context.SenderId = sender;
            s_serializer.DeserializeWithType<ISharedCommand>(command)!.Execute(context);
        }
        Assert.DoesNotContain(onlooker.Platform.Calls, call => call.StartsWith("InboxService"));
        return GetState(copy);
    }

    public static string GetState(SharedModel model) => Encoding.UTF8.GetString(s_serializer.Serialize(model));

    private void Execute(TestGame game, Guid senderId, Guid modelId, byte[] data)
    {
        var command = s_serializer.DeserializeWithType<ISharedCommand>(data)!;
        Executing?.Invoke(command);
        if (modelId == Id)
            _regionCommands.Add((senderId, data));
        game.Platform.Sequence = ++_sequence;
        command.Execute(new SharedCommandContext(senderId, modelId, _models[modelId], 0, s_serializer)
        {
            SenderId = senderId, VexoContext = game.Platform.Context,
        });
    }

    private sealed class Backend(TestRegion region, TestGame game, Guid playerId) : ISharedModelService, IInboxService
    {
        public void Execute(Guid id, Guid senderId, byte[] payload) =>
            region._deliveries.Enqueue(() => region.Execute(game, playerId, id, payload));

        public void Send(byte type, byte[] payload) => region._deliveries.Enqueue(
            () => game.Models.ExecuteCommand(game.Platform.Context, payload, allowTrusted: true));

        public void CreateSharedModel(byte[] data) => throw new NotSupportedException();

        public void LoadSharedModel(Guid id) => throw new NotSupportedException();

        public void UnloadSharedModel(Guid id) => throw new NotSupportedException();

        public void Subscribe() => throw new NotSupportedException();

        public byte[] GetPayload() => throw new NotSupportedException();

        public void Send(byte[] payload) => throw new NotSupportedException();
    }
}
