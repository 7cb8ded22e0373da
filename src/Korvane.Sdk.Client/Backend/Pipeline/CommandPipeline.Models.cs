/*
 * Brings the player's models from the backend or from this device into the game. LoadDynamicModel
 * calls back at once for a loaded model, joins a load that is under way, or sends a request with
 * the checksum of the stored copy. OnModelLoaded takes the data from the reply or from storage,
 * gives it to StartGame for the primary model or to LoadOrBegin for any other, and then runs all
 * callbacks waiting in _ongoingModelLoads. The primary model has to come first, since LoadOrBegin
 * needs the game that StartGame creates.
 */
namespace Korvane.Sdk.ModelFramework;

using System.Globalization;
using Korvane.Sdk.Analytics.Client;
using Vexo.Sdk;

/// <summary>Loading the player's models.</summary>
public sealed partial class CommandPipeline
{
    /// <summary>Who waits for each model that is on its way, by the model's id.</summary>
    private readonly Dictionary<string, List<Action>> _ongoingModelLoads = [];

    /// <summary>Loads a model that is stored apart, or the primary model without a reference.</summary>
    public void LoadDynamicModel(ModelRef? modelRef, Action callback, string? modelName)
    {
        _log.Trace(() => "LoadDynamicModel()");
        // The empty id means the primary model, here, in storage and in OnModelLoaded. A reference
        // with RefId 42 gets "42", whatever the culture of the device.
        var id = modelRef == null ? "" : modelRef.RefId.ToString(CultureInfo.InvariantCulture);
        // Without a reference this is never true, so the primary model can be requested again for
        // a new session.
        if (modelRef?.GetObject() != null)
        {
            _log.Trace(() => $"Model id={id} already loaded");
            callback();
            return;
        }

        // Later callers join the request that is under way instead of sending another.
        if (_ongoingModelLoads.TryGetValue(id, out var waiting))
        {
            waiting.Add(callback);
            return;
        }

        _ongoingModelLoads[id] = [callback];
        var load = new ModelLoad(id, modelRef == null ? "PrimaryModel" : "DynamicModel", modelName, modelRef?.RefId ?? -1);
        Raise(ClientAnalyticsEventType.LoadModelStart, load.DataType, modelName: modelName, modelRefId: load.RefId);
        Send(new ModelLoadBuilder(_sequence + 1, Time, id, _storageService.GetModelChecksum(id)),
            (filter, builder) => filter.FilterModelLoad(builder), reader => OnModelLoaded(load, reader));
    }

    public void LoadDynamicModel<T>(DynamicModelRef<T> modelRef, Action<T> callback)
        where T : class, IModel
    {
        // The reference is read again in the callback below, because it has no model until the
        // load is done.
        if (modelRef.Ref is { } model)
            callback(model);
        else
            LoadDynamicModel(modelRef, () => callback(modelRef.Ref!), typeof(T).FullName);
    }

    public Task<T> LoadDynamicModelAsync<T>(DynamicModelRef<T> modelRef)
        where T : class, IModel
    {
        var loaded = new TaskCompletionSource<T>();
        LoadDynamicModel(modelRef, loaded.SetResult);
        return loaded.Task;
    }

    private void OnModelLoaded(ModelLoad load, VexoMessageReader reader)
    {
        byte[] data;
        if (reader.HasMoreData)
        {
            data = reader.ReadBytesCopy();
            _log.Trace(() => $"LoadDynamicModel({load.Id}): Load from server {data.Length} bytes");
        }
        else
        {
            // No data means that the copy on this device is current.
            data = _storageService.LoadModel(load.Id);
            _log.Trace(() => $"LoadDynamicModel({load.Id}): Get from cache {data.Length} bytes");
            if (data.Length == 0)
            {
                // Lets a later call send a new request; with the entry in place it would only join
                // this ended load.
                _ongoingModelLoads.Remove(load.Id);
                Report(SdkTransportError.Unknown, $"LoadDynamicModel unable to load cached model id {load.Id}");
                return;
            }
        }

        Raise(ClientAnalyticsEventType.LoadModelComplete, load.DataType, data.Length, load.ModelName, load.RefId);
        if (load.Id.Length == 0)
        {
            _log.Debug(() => "Primary model data received");
            StartGame(data);
        }
        else
        {
            _log.Debug(() => $"Model data received ID: {load.Id}");
            LoadOrBegin(load.Id, data);
        }

        Raise(ClientAnalyticsEventType.DeserializeModelComplete, load.DataType, data.Length, load.ModelName, load.RefId);
        var waiting = _ongoingModelLoads[load.Id];
        // Counts by index because a callback may ask for the same model and so add to this very
        // list. A foreach would throw then, while this loop reaches the newcomer as well.
        for (var i = 0; i < waiting.Count; i++)
            waiting[i]();

        _ongoingModelLoads.Remove(load.Id);
    }

    private void LoadOrBegin(string id, byte[] data)
    {
        var models = _gameManager!.ModelManager;
        try
        {
            // Without a listener for lost models the exception isn't caught here. It passes
            // through OnModelLoaded to Guard, and no new model replaces the old.
            models.LoadModel(id, data);
        }
        catch (Exception error) when (OnModelLost != null)
        {
            _log.Warn(() => $"Model {id} is lost or belongs to another player, and begins anew. {error.Message}");
            OnModelLost(id);
            models.BeginModel(id);
        }
    }

    /// <summary>Each session plays on a fresh game. The old one stays until the new one has its model.</summary>
    private void StartGame(byte[] primaryModel)
    {
        var game = (GameManager)_game.CreateSession(new CommandPipelineCreateSessionContext());
        game.SetPublicId(PublicId);
        // Attached before the model is loaded, so commands executed from then on are queued.
        // AnnounceExecutedCommands tells listeners of them later.
        game.ModelManager.OnCommandExecuted += _executedCommands.Enqueue;
        game.ModelManager.LoadPrimaryModel<IPrimaryModel>(primaryModel);
        _sharedModelManager = (IClientSharedModelManager)game.CreateSharedModelManager();
        // Comes last: if the primary model can't be loaded, the exception leaves the previous game
        // in place.
        _gameManager = game;
    }

    /// <summary>
    /// What the reply handler must know of its request, since the reply doesn't name the model.
    /// RefId is -1 for the primary model.
    /// </summary>
    private sealed record ModelLoad(string Id, string DataType, string? ModelName, long RefId);
}
