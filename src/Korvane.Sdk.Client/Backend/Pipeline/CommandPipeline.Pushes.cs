/*
 * Turns what the backend sends into events, and for shared models also into changes in
 * _sharedModelManager. A shared model arrives whole in OnLoadSharedModel, changes through
 * OnSharedCommand and leaves in OnUnsubscribe. The readers take the fields by position, so the
 * order of the reads is the message format, and a value that nobody uses still has to be read to
 * reach the next one. OnSharedCommand reports a failing command itself, while a malformed
 * moderation or leaderboard answer throws to the caller.
 */
namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Iap;
using Korvane.Sdk.ModelFramework.Moderation;
using Vexo.Sdk;
using Vexo.Sdk.Communication;
using Vexo.Sdk.Iap;

/// <summary>What the backend sends of its own accord or as a late answer to a command.</summary>
public sealed partial class CommandPipeline
{
    /// <summary>
    /// A model that isn't in memory is loaded from storage for this one command and unloaded
    /// afterwards. Offline, a model whose last recorded command is 7 runs this one as 8, and a
    /// model without a record runs it as 1.
    /// </summary>
    private void OnSharedCommand(VexoMessageReader reader)
    {
        // Neither number is used, but both stand before the model's id.
        reader.ReadInt64();
        reader.ReadInt64();
        var modelId = reader.ReadGuid();
        var senderId = reader.ReadGuid();
        try
        {
            // Has to be asked before TryLoadStored, which loads the model and so would make the
            // answer true. The unload below depends on it.
            var wasLoaded = _sharedModelManager!.IsLoaded(modelId);
            if (!wasLoaded && !TryLoadStored(modelId))
            {
                _log.Warn(() => $"Dropped a command for the unknown shared model {modelId}");
                return;
            }

            // A shared command's effects run once for each number, and the player's model records the last one. Without a
            // backend nobody gives the numbers, and no command comes twice, so each takes the one after the record.
            if (_context.Offline)
                _context.Sequence = _gameManager!.Primary.HighestExecutedSharedCommand.GetValueOrDefault(modelId) + 1;

            _sharedModelManager.ExecuteCommand(modelId, senderId, reader.ReadBytesCopy(), _context);
            // Comes before the unload, while the manager still holds the model's data.
            OnSharedModelChanged?.Invoke(modelId.ToString(), _sharedModelManager.GetData(modelId));
            if (!wasLoaded)
                _sharedModelManager.UnloadModel(modelId);

            OnSharedCommandExecuted?.Invoke(modelId, null!);
        }
        catch (Exception error)
        {
            // The command was run here, so its failure is told without a logout, and the session
            // goes on.
            Report(SdkTransportError.Unknown, $"ExecuteCommand SharedCommand {error.Message}");
        }
    }

    /// <summary>Without a backend, guilds and inboxes that nobody looks at are only here.</summary>
    private bool TryLoadStored(Guid id)
    {
        // An empty result means that nothing is stored under this id, and the manager is left
        // alone.
        var stored = _storageService.LoadModel(id.ToString());
        if (stored.Length == 0)
            return false;

        _sharedModelManager!.LoadModel(id, stored);
        return true;
    }

    private void OnSharedMessageReceived(VexoMessageReader reader)
    {
        var brokerSequence = reader.ReadInt64();
        // Dropped, but the broker's id comes after it.
        reader.ReadInt64();
        var brokerId = reader.ReadGuid();
        var senderId = reader.ReadGuid();
        var message = _options.Serializer.DeserializeWithType<ISharedMessage>(reader.ReadBytesCopy());
        OnSharedMessage?.Invoke(brokerId, brokerSequence, senderId, message!);
    }

    private void OnLoadSharedModel(VexoMessageReader reader)
    {
        var wrapper = new ModelWrapper(reader.ReadGuid(), reader.ReadBytesCopy());
        foreach (var filter in _filters)
            filter.FilterIncomingSharedModel(wrapper);

        // Tested after the filters, because what they leave in the wrapper counts. With an empty
        // payload the listeners get null for this id, and the manager isn't touched.
        if (wrapper.Payload.Length == 0)
        {
            OnSharedModel?.Invoke(wrapper.Id, null);
            return;
        }

        _sharedModelManager!.LoadModel(new LoadSharedModelDescription(wrapper.Id.ToString(), 0, wrapper.Payload));
        var model = _sharedModelManager.GetModel<SharedModel>(wrapper.Id);
        // The wallet service gets its model before the events, so a listener that asks it for the
        // wallet finds the new one.
        if (model is IWalletModel wallet && _context.WalletService is IClientWalletService walletService)
            walletService.SetWalletModel(wrapper.Id, wallet);

        OnSharedModelChanged?.Invoke(wrapper.Id.ToString(), _sharedModelManager.GetData(wrapper.Id));
        OnSharedModel?.Invoke(wrapper.Id, model);
    }

    private void OnUnsubscribe(Guid id)
    {
        // Comparing with true also covers a manager that doesn't exist yet. The event below goes
        // out even if the model wasn't loaded.
        if (_sharedModelManager?.IsLoaded(id) == true)
            _sharedModelManager.UnloadModel(id);

        OnUnsubscribeBroker?.Invoke(id);
    }

    private void OnLeaderboardPage(VexoMessageReader reader)
    {
        var id = reader.ReadString();
        var count = reader.ReadInt32();
        var skip = reader.ReadInt32();
        var entries = new List<LeaderboardEntry>();
        // The entries run to the end of the message; count is passed on but doesn't limit the
        // loop. Without entries the listeners get an empty list, not null. Initializers run in
        // written order, so the id is read before the score.
        while (reader.HasMoreData)
            entries.Add(new LeaderboardEntry { Id = reader.ReadString(), Score = reader.ReadInt32() });

        OnGetLeaderboard?.Invoke(id, count, skip, entries);
    }

    private void OnModerationVerdict(VexoMessageReader reader)
    {
        var requestId = reader.ReadInt64();
        var type = (ModerationValueType)reader.ReadByte();
        // A cast from a byte to an enum accepts undefined numbers, so both values are checked
        // before a listener can see them.
        if (!Enum.IsDefined(type))
            throw new FormatException($"Unknown moderation value type '{(byte)type}'");

        var status = (ModerationStatus)reader.ReadByte();
        if (!Enum.IsDefined(status))
            throw new FormatException($"Unknown moderation status '{(byte)status}'");

        // Only a verdict on a text carries a string, so nothing more is read for a name.
        ModerationResponse response = type == ModerationValueType.Text
            ? new TextModerationResponse { ModeratedText = reader.ReadString() }
            : new NameModerationResponse();
        response.RequestId = requestId;
        response.Status = status;
        response.Type = type;
        OnModerationResponse?.Invoke(response);
    }

    private void OnPlatformCallback(VexoMessageReader reader)
    {
        // The first byte picks the reader for the rest, since the two kinds of answer have
        // different fields.
        var callback = (PlatformCallback)reader.ReadByte();
        switch (callback)
        {
            case PlatformCallback.Analytics:
                OnAnalyticsValue(reader);
                break;
            case PlatformCallback.Leaderboard:
                OnLeaderboardPosition(reader);
                break;
            default:
                throw new InvalidOperationException($"Received unknown platform callback {callback}");
        }
    }

    private void OnAnalyticsValue(VexoMessageReader reader)
    {
        reader.ReadInt64();
        var status = (AnalyticsResponseStatus)reader.ReadByte();
        var type = AnalyticsValueType.Unknown;
        var value = 0;
        // Type and value follow only after OK. For another status the listeners get Unknown and 0,
        // so a 0 means something only together with the status.
        if (status == AnalyticsResponseStatus.OK)
        {
            type = (AnalyticsValueType)reader.ReadByte();
            value = reader.ReadInt32();
        }

        OnAnalyticsValueResponse?.Invoke(status, type, value);
    }

    private void OnLeaderboardPosition(VexoMessageReader reader)
    {
        var requestId = reader.ReadInt64();
        var status = (LeaderboardResponseStatus)reader.ReadByte();
        if (!Enum.IsDefined(status))
            throw new FormatException($"Unknown leaderboard response status '{(byte)status}'");

        var type = (LeaderboardValueType)reader.ReadByte();
        var leaderboardId = reader.ReadString();
        var entryId = reader.ReadString();
        if (type != LeaderboardValueType.Position)
            throw new FormatException($"Unexpected leaderboard value type '{(byte)type}'");

        // The index is in the message only after OK. Otherwise -1 stands for no answer, since 0
        // can be a real index.
        var index = status == LeaderboardResponseStatus.OK ? (int)reader.ReadUInt32() : -1;
        OnLeaderboardGetEntryIndex?.Invoke(requestId, status, leaderboardId, entryId, index);
    }

    private sealed record LoadSharedModelDescription(string Id, long Sequence, ArraySegment<byte> Data) : ILoadSharedModelDescription;
}
