namespace Korvane.Sdk.ModelFramework;

using System.Globalization;
using System.Text;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.ModelFramework.Migration;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>
/// Holds one player's models by reference id and runs commands on them. Client and backend run the same commands on
/// their own copies, so everything here has to give the same result on a live model and on a reloaded one.
/// </summary>
public sealed class ModelManager(
    ISerializer serializer,
    Func<IPrimaryModel> createPrimaryModel,
    ContentManager contentManager,
    ModelAnalyticsManager analyticsManager,
    IModelMigrationService? modelMigrationService) : IModelManager
{
    /// <summary>Sorted by id, because the order of registration differs between a live model and a reloaded one.</summary>
    private readonly SortedDictionary<long, IModel> _models = [];

    private readonly OrderedDictionary<long, ModelRef> _dynamicRefs = [];
    private readonly List<IModelManagerFilter> _filters = [];
    private readonly HashSet<IModel> _deleteModelAfterCommand = new(ReferenceEqualityComparer.Instance);
    private ModelCommandContext _commandContext = null!;
    private byte[]? _pendingInboxCommand;
    private bool _modelsDirty;

    /// <summary>Raised after each command that succeeded.</summary>
    public event CommandExecutedDelegate? OnCommandExecuted;

    /// <summary>The player's root model; null until it is loaded.</summary>
    public IPrimaryModel Primary { get; private set; } = null!;

    /// <summary>Has to be called before any command runs.</summary>
    public void SetPublicId(Guid publicId)
    {
        _commandContext = new ModelCommandContext(publicId, contentManager, analyticsManager, this, serializer);
        analyticsManager.Context = _commandContext;
    }

    public void AddFilter(IModelManagerFilter filter) => _filters.Add(filter);

    /// <summary>Takes the model in under its id, or under a new one when it has none yet.</summary>
    public void RegisterModel(IModel model)
    {
        if (model.RefId == 0)
            model.RefId = ++Primary.RunningRefId;
        if (_models.TryGetValue(model.RefId, out var existing))
            throw new SdkException(
                $"Trying to register model with duplicate key {model.RefId} (RunningRef is {Primary.RunningRefId}). "
                + $"Existing model is {existing.GetType().FullName}, attempted to add {model.GetType().FullName}.");

        _models.Add(model.RefId, model);
        if (model is IAnalyzable analyzable)
            analyticsManager.RegisterAnalyzable(analyzable, null);
    }

    public void UnregisterModel(IModel model)
    {
        if (model is IPrimaryModel)
            throw new InvalidOperationException("Tried to unregister primary model");
        if (_models.Remove(model.RefId) && model is IAnalyzable analyzable)
        {
            analyticsManager.UnregisterAnalyzable(analyzable);
            analyzable.DeleteAnalyticsView();
        }
    }

    public T Create<T>()
        where T : class, IModel, new()
    {
        var model = new T();
        RegisterModel(model);
        return model;
    }

    public DynamicModelRef<T> CreateDynamicModel<T>()
        where T : class, IModel, new()
    {
        var reference = new DynamicModelRef<T>(Create<T>());
        _dynamicRefs.Add(reference.RefId, reference);
        return reference;
    }

    public void Delete(IModel model) => _deleteModelAfterCommand.Add(model);

    public void DeleteImmediate(IModel model) => UnregisterModel(model);

    public T GetObject<T>(long refId)
        where T : IModel =>
        _models.TryGetValue(refId, out var model)
            ? (T)model
            : throw new InvalidOperationException(
                $"Model with id {refId} is unknown. Make sure you create models with IModelManager.Create<T>()");

    public IReadOnlyDictionary<long, IModel> GetAllModels() => _models;

    /// <summary>Runs a command and returns it as typed JSON, which is what the backend gets.</summary>
    public byte[] ExecuteCommand(ICommandExecutionContext2 context, IModelCommand command)
    {
        try
        {
            command = Prepare(context, command);
            command.Execute(_commandContext);
        }
        catch (Exception e)
        {
            analyticsManager.RecordCommandFailure(e.Message);
            throw;
        }
        finally
        {
            EndCommand();
        }

        return Complete(context, command);
    }

    /// <inheritdoc cref="ExecuteCommand(ICommandExecutionContext2, IModelCommand)"/>
    public async Task<byte[]> ExecuteCommandAsync(ICommandExecutionContext2 context, IModelCommand command)
    {
        try
        {
            command = Prepare(context, command);
            await command.ExecuteAsync(_commandContext);
        }
        catch (Exception e)
        {
            analyticsManager.RecordCommandFailure(e.Message);
            throw;
        }
        finally
        {
            EndCommand();
        }

        return Complete(context, command);
    }

    /// <summary>Runs a command that arrived as typed JSON.</summary>
    /// <param name="context">The platform's services for this command.</param>
    /// <param name="data">The command.</param>
    /// <param name="allowTrusted">Whether the data comes from the backend, which alone may issue trusted commands.</param>
    public void ExecuteCommand(ICommandExecutionContext2 context, ArraySegment<byte> data, bool allowTrusted)
    {
        var captured = serializer.DeserializeAndCapture(data.AsSpan().ToArray());
        var command = (IModelCommand)(captured.Result ?? throw new SdkException("The data holds no command"));
        if (!allowTrusted && command is TrustedCommand)
            throw new InvalidOperationException(
                $"Client trying to execute TrustedCommand {command.GetType().FullName}");

        ProcessCapturedModels(captured, allowModels: false);
        try
        {
            command = Prepare(context, command);
            command.Execute(_commandContext);
            OnCommandExecuted?.Invoke(command);
        }
        catch (Exception e)
        {
            analyticsManager.RecordCommandFailure(e.Message);
            throw new SdkException($"ExecuteCommand failed. commandType: {command.GetType().FullName}", e);
        }
        finally
        {
            EndCommand();
        }

        ExecutePendingInboxCommand(context);
    }

    public void SubscribeInbox() => _commandContext.VexoContext.InboxService.Subscribe();

    public void ExecuteInboxCommand()
    {
        if (_pendingInboxCommand != null)
            _commandContext.VexoContext.LoggingService.Error(
                () => "ExecuteInboxCommand requested while command already pending!");
        else
            _pendingInboxCommand = _commandContext.VexoContext.InboxService.GetPayload();
    }

    /// <summary>
    /// Loads the player's root model, or creates it when there is no data.
    /// Returns the bytes to store when they are new or were migrated, otherwise null.
    /// </summary>
    public byte[]? LoadPrimaryModel<T>(byte[]? data)
        where T : IPrimaryModel
    {
        if (data is null or [])
        {
            Primary = createPrimaryModel();
            RegisterModel(Primary);
            return ToEnvelope(Primary);
        }

        var envelope = LoadEnvelope(data, typeof(T), out var migrated);
        var captured = serializer.DeserializeAndCapture(envelope.Payload);
        Primary = (T)(captured.Result ?? throw new SdkException("The data of the primary model holds no model"));
        foreach (var filter in _filters)
            Primary = filter.FilterPrimaryModelLoad(Primary);
        ProcessCapturedModels(captured, allowModels: true);
        return SaveMigrated(envelope, migrated);
    }

    public ILoadModelResult LoadPrimaryModel(ILoadModelDescription description) =>
        Load(description, LoadPrimaryModel<IPrimaryModel>);

    /// <summary>
    /// Loads a model that is stored apart. The primary model, which refers to it, has to be there first.
    /// Returns the bytes to store when they were migrated, otherwise null.
    /// </summary>
    public byte[]? LoadModel(byte[]? data)
    {
        var envelope = LoadEnvelope(data, null, out var migrated);
        var captured = serializer.DeserializeAndCapture(envelope.Payload);
        var model = (IModel)(captured.Result ?? throw new SdkException("The data of the model holds no model"));
        var reference = _dynamicRefs[model.RefId];
        if (captured.CapturedModels.FirstOrDefault(part => _models.ContainsKey(part.RefId)) is { } known)
            throw new SdkException($"Model {known.RefId} is there already: the data belongs to another player");

        ProcessCapturedModels(captured, allowModels: true);
        reference.Attach(model);
        return SaveMigrated(envelope, migrated);
    }

    /// <summary>Puts a new model in the place of one that was stored apart and is lost.</summary>
    public void BeginModel(string id)
    {
        var reference = _dynamicRefs[long.Parse(id, CultureInfo.InvariantCulture)];
        var model = (IModel)Activator.CreateInstance(reference.GetType().GenericTypeArguments[0])!;
        model.RefId = reference.RefId;
        RegisterModel(model);
        reference.Attach(model);
        _modelsDirty = true;
    }

    public ILoadModelResult LoadPrivateModel(ILoadModelDescription description) => Load(description, LoadModel);

    /// <summary>Loads the primary model when <paramref name="id"/> is null, otherwise a model that is stored apart.</summary>
    public byte[]? LoadModel(string? id, byte[]? data) =>
        id == null ? LoadPrimaryModel<IPrimaryModel>(data) : LoadModel(data);

    /// <summary>Data from before envelopes existed names its type only in its typed JSON.</summary>
    public void EnsureEnvelopeHasModelType(ModelEnvelope envelope)
    {
        if (envelope.IsLegacyData && (envelope.ModelType == null || envelope.ModelType == typeof(IPrimaryModel)))
            envelope.ModelType = serializer.ExtractType(envelope.Payload);
    }

    /// <summary>The data version in which models of the type are stored.</summary>
    public string GetCurrentDataVersion(Type modelType) =>
        ModelMigrationService.GetCurrentModelVersion(modelType, null).ToString();

    /// <summary>
    /// Stores the primary model and every loaded model that is stored apart, if anything changed since the last save.
    /// When storing fails the error passes on, and the next save writes everything again.
    /// </summary>
    public void SaveModels(ISaveContext context)
    {
        var log = context.LoggingService;
        if (!_modelsDirty && !context.HasMore)
        {
            log.Trace(() => "Models not marked dirty, save skipped");
            return;
        }

        List<IModel> models = [Primary, .. _dynamicRefs.Values.Select(reference => reference.GetObject()).OfType<IModel>()];
        context.SaveModels(
            [.. models.Select(model => new KeyValuePair<string, byte[]>(StorageId(model), ToEnvelope(model)))]);
        _modelsDirty = false;
        foreach (var model in models)
            log.Trace(() => $"Saved {(model == Primary ? "primary model" : $"dynamic model {model.RefId}")} "
                + $"of type {model.GetType().FullName}, data version {GetCurrentDataVersion(model.GetType())}");
        log.Trace(() => "SaveModels completed");
    }

    /// <summary>Registers the models that were read and gives references their targets.</summary>
    private void ProcessCapturedModels(DeserializationCaptureResult captured, bool allowModels)
    {
        foreach (var model in captured.CapturedModels)
            if (allowModels)
                RegisterModel(model);
            else
                throw new InvalidOperationException(
                    $"Models are not allowed in this data (nested in {captured.Result!.GetType().FullName})");

        foreach (var reference in captured.CapturedModelRefs)
            if (reference.RefId == 0)
                continue;
            else if (reference.IsDynamic())
                _dynamicRefs.Add(reference.RefId, reference);
            else
                reference.Attach(_models[reference.RefId]);
    }

    private IModelCommand Prepare(ICommandExecutionContext2 context, IModelCommand command)
    {
        // A command that fails half-way has changed models too.
        _modelsDirty |= command is not IReadOnlyModelCommand;
        analyticsManager.RecordCommandInfo(command.GetType());
        _commandContext.VexoContext = context;
        _commandContext.Time = context.Time;
        foreach (var filter in _filters)
            command = filter.FilterModelCommand(command, _commandContext, Primary);
        return command;
    }

    private void EndCommand()
    {
        try
        {
            if (_deleteModelAfterCommand.Count > 0)
            {
                IModel[] deleted = [.. _deleteModelAfterCommand];
                _deleteModelAfterCommand.Clear();
                foreach (var model in deleted)
                    UnregisterModel(model);
            }
        }
        finally
        {
            analyticsManager.SendEvents();
        }
    }

    private byte[] Complete(ICommandExecutionContext2 context, IModelCommand command)
    {
        OnCommandExecuted?.Invoke(command);
        ExecutePendingInboxCommand(context);
        return serializer.SerializeWithType(command);
    }

    /// <summary>A broken inbox command must not fail the command that fetched it.</summary>
    private void ExecutePendingInboxCommand(ICommandExecutionContext2 context)
    {
        if (_pendingInboxCommand is not { } payload)
            return;

        _pendingInboxCommand = null;
        try
        {
            var reader = new VexoMessageReader(payload);
            var type = (InboxMessageType)reader.ReadByte();
            var data = type switch
            {
                InboxMessageType.TrustedCommand => reader.ReadBytes(),
                InboxMessageType.SupportCommand => ReadSupportCommand(reader),
                _ => throw new SdkException($"Unknown InboxMessageType {(byte)type}"),
            };
            ExecuteCommand(context, data, allowTrusted: true);
        }
        catch (Exception e)
        {
            context.LoggingService.Error(() => $"Uncaught exception while executing inbox command: {e}");
        }
    }

    private byte[] ReadSupportCommand(VexoMessageReader reader)
    {
        var actionId = reader.ReadGuid();
        var typeName = reader.ReadString();
        var type = SdkTypeResolver.Resolve<SupportCommand>(typeName, ignoreAbstracts: true)
            ?? throw new SdkException($"Unknown support command type {typeName}");
        var json = Encoding.UTF8.GetBytes(reader.ReadString());
        var command = (SupportCommand)serializer.DeserializeWithType(new JsonSerializer().Pack(type, json))!;
        command.SetModelRefs(this);
        command.Id = actionId;
        return serializer.SerializeWithType(command);
    }

    private ModelEnvelope LoadEnvelope(byte[]? data, Type? defaultType, out bool migrated)
    {
        var envelope = ModelEnvelope.Load(data, defaultType);
        migrated = false;
        if (modelMigrationService != null)
        {
            EnsureEnvelopeHasModelType(envelope);
            migrated = modelMigrationService.MigrateIfNeeded(envelope);
        }

        return envelope;
    }

    private byte[]? SaveMigrated(ModelEnvelope envelope, bool migrated)
    {
        _modelsDirty |= migrated;
        return migrated ? envelope.Save() : null;
    }

    private string StorageId(IModel model) =>
        model == Primary ? "" : model.RefId.ToString(CultureInfo.InvariantCulture);

    private byte[] ToEnvelope(IModel model) =>
        ModelEnvelope.Save(
            model.GetType(), GetCurrentDataVersion(model.GetType()), serializer.SerializeWithType(model));

    private static LoadModelResult Load(ILoadModelDescription description, Func<byte[], byte[]?> load) =>
        new(load(description.Data.AsSpan().ToArray()) ?? description.Data);

    private sealed record LoadModelResult(ArraySegment<byte> Data) : ILoadModelResult;
}
