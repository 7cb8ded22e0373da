namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>
/// A player's copies of the shared models. The same command may be applied again after a reload; its effects on the
/// player happen once, because the primary model records per shared model how far they were carried out.
/// </summary>
/// <param name="serializer">Reads the models and their commands.</param>
/// <param name="publicId">The player's public id.</param>
/// <param name="highestExecutedSequences">The primary model's own record, which is changed in place.</param>
public sealed class SharedModelManager(
    ISerializer serializer,
    Guid publicId,
    OrderedDictionary<Guid, long> highestExecutedSequences) : IClientSharedModelManager
{
    private readonly Dictionary<Guid, SharedCommandContext> _contexts = [];
    private readonly Dictionary<SharedModel, SharedCommandExecutedDelegate?> _onExecuted =
        new(ReferenceEqualityComparer.Instance);

    public void RegisterOnSharedCommandExecuted(SharedModel sharedModel, SharedCommandExecutedDelegate onExecuted) =>
        _onExecuted[sharedModel] = _onExecuted.GetValueOrDefault(sharedModel) + onExecuted;

    public void UnregisterOnSharedCommandExecuted(SharedModel sharedModel, SharedCommandExecutedDelegate onExecuted)
    {
        if (_onExecuted.TryGetValue(sharedModel, out var listeners))
            _onExecuted[sharedModel] = listeners - onExecuted;
    }

    public bool IsLoaded(Guid id) => _contexts.ContainsKey(id);

    /// <summary>Loads a snapshot. A model that is already loaded stays as it is.</summary>
    public ILoadSharedModelResult LoadModel(ILoadSharedModelDescription description)
    {
        if (!Guid.TryParse(description.Id, out var id))
            throw new SdkException("Unable to support shared model not using GUID as id");

        if (!IsLoaded(id))
        {
            var model = ReadModel(description.Data.AsSpan().ToArray());
            AddContext(id, model, StartTracking(id, description.Sequence));
        }

        return new LoadSharedModelResult(description.Data);
    }

    /// <summary>Loads a model whose sequence is unknown, so it goes on from the recorded one.</summary>
    public void LoadModel(Guid id, byte[] data)
    {
        var model = ReadModel(data);
        if (IsLoaded(id))
            throw new SdkException($"Already loaded {id} {model.GetType()}");
        AddContext(id, model, highestExecutedSequences.GetValueOrDefault(id));
    }

    public bool Authorize(Guid id, ICommandExecutionContext context)
    {
        if (_contexts[id].SharedModel.Authorize(publicId))
            return true;
        UnloadModel(id);
        return false;
    }

    /// <summary>Applies a shared command. A failure is logged, and the model keeps what the command changed before it.</summary>
    public void ExecuteCommand(Guid id, Guid senderId, byte[] data, ICommandExecutionContext context)
    {
        ISharedCommand? command = null;
        try
        {
            command = serializer.DeserializeWithType<ISharedCommand>(data)!;
            if (!_contexts.TryGetValue(id, out var modelContext))
                throw new SdkException($"SharedModel {id} not loaded for executing {command.GetType()}");

            Execute(command, modelContext, senderId, (ICommandExecutionContext2)context);
            _onExecuted.GetValueOrDefault(modelContext.SharedModel)?.Invoke(senderId, command);
        }
        catch (Exception e)
        {
            context.LoggingService.Error(
                () => $"Uncaught exception while executing shared command type "
                    + $"{command?.GetType().FullName ?? "<unknown>"} id={id} senderId={senderId}: {e}");
        }
    }

    public byte[] GetData(Guid id) => serializer.SerializeWithType(_contexts[id].SharedModel);

    public T GetModel<T>(Guid id) => (T)(object)_contexts[id].SharedModel;

    public void UnloadModel(Guid id)
    {
        if (_contexts.Remove(id, out var context))
            _onExecuted.Remove(context.SharedModel);
    }

    private SharedModel ReadModel(byte[] data) =>
        serializer.DeserializeWithType<SharedModel>(data)
        ?? throw new SdkException("The data of the shared model holds no model");

    private void AddContext(Guid id, SharedModel model, long highestExecutedSequence) =>
        _contexts.Add(id, new SharedCommandContext(publicId, id, model, highestExecutedSequence, serializer));

    /// <summary>A snapshot that already contains the recorded command makes the record needless.</summary>
    private long StartTracking(Guid id, long sequence)
    {
        if (!highestExecutedSequences.TryGetValue(id, out var recorded))
            return 0;
        if (recorded <= sequence)
            highestExecutedSequences.Remove(id);
        return recorded;
    }

    private void Execute(
        ISharedCommand command, SharedCommandContext modelContext, Guid senderId, ICommandExecutionContext2 context)
    {
        modelContext.VexoContext = context;
        modelContext.SenderId = senderId;
        try
        {
            command.Execute(modelContext);
        }
        finally
        {
            // An effect that went out counts, even if the command failed after it.
            modelContext.PostExecute();
            var id = modelContext.SharedModelId;
            if (modelContext.HighestExecutedSequence > highestExecutedSequences.GetValueOrDefault(id))
                highestExecutedSequences[id] = modelContext.HighestExecutedSequence;
        }
    }

    private sealed record LoadSharedModelResult(ArraySegment<byte> Data) : ILoadSharedModelResult;
}
