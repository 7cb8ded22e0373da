namespace Ashmere.Map;

using Ashmere.Model.Analytics;
using Ashmere.Model.Map;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Spatial;
using Vexo.Sdk;

/// <summary>
/// Brings the shared models of the regions around the player, with the safehouses and baits that players built there, and
/// lets those go from which the player has gone.
/// </summary>
public sealed class SharedRegionController
{
    private static readonly ILog s_log = LogManager.GetLogger<SharedRegionController>();

    private readonly CommandPipeline _pipeline;
    private readonly SceneComponent _host;
    private readonly int _regionUnloadTimeoutSeconds;

    /// <summary>By the map's region id; an empty id while it is being looked up or founded.</summary>
    private readonly OrderedDictionary<string, Guid> _regionBrokerIds = [];

    /// <summary>By the map's region id; null while the model is on its way.</summary>
    private readonly Dictionary<string, SharedRegionModel?> _loadedRegions = [];

    /// <summary>For these the backend had no model when it was asked.</summary>
    private readonly HashSet<Guid> _unavailableBrokerIds = [];

    /// <summary>Until then, by the device's clock, a region isn't loaded again.</summary>
    private readonly Dictionary<Guid, RegionUnloadInfo> _unloadingRegions = [];

    private bool _allowLoad = true;

    public SharedRegionController(CommandPipeline pipeline)
    {
        _pipeline = pipeline;
        _host = ClientCommandPipeline.FindHost(pipeline) ?? throw new ArgumentException("The session has ended.", nameof(pipeline));
        _regionUnloadTimeoutSeconds = Ged.Instance.GetConfig<int>("Map.Region.UnsubscribeTimeoutSeconds");
        pipeline.OnSharedModel += OnSharedModel;
        pipeline.OnUnsubscribeBroker += OnUnsubscribeBroker;
    }

    /// <summary>Somebody built something in one of the regions, or somebody of the guild raised a rally flag.</summary>
    public event Action? BuildableBuilt;

    /// <param name="mapRegionId">The token of the region's cell.</param>
    /// <param name="player">The player.</param>
    /// <param name="onLoaded">Receives the model, or null when there is none now.</param>
    public void LoadSharedRegion(string mapRegionId, PlayerModel player, Action<SharedRegionModel?> onLoaded)
    {
        if (!_allowLoad)
        {
            onLoaded(null);
            return;
        }

        s_log.Trace(() => $"LoadSharedRegion {mapRegionId}");
        _host.StartRoutine(Load(mapRegionId, player, onLoaded));
    }

    public void UnloadSharedRegion(string mapRegionId, PlayerModel player)
    {
        s_log.Trace(() => $"UnloadSharedRegion {mapRegionId}");
        if (!_regionBrokerIds.TryGetValue(mapRegionId, out var brokerId))
            return;
        if (_unavailableBrokerIds.Remove(brokerId))
        {
            // Who comes back asks anew. Otherwise he would wait for ever.
            if (_loadedRegions.GetValueOrDefault(mapRegionId) == null)
                _loadedRegions.Remove(mapRegionId);
            ReportTraffic(false, brokerId);
        }

        if (_loadedRegions.GetValueOrDefault(mapRegionId) is not { } region || IsUnloading(brokerId))
            return;

        _unloadingRegions[brokerId] = new RegionUnloadInfo(mapRegionId, DateTime.UtcNow.AddSeconds(_regionUnloadTimeoutSeconds));
        s_log.Trace(() => $"Unloading SharedRegionModel {mapRegionId}");
        _pipeline.UnregisterOnSharedCommandExecuted(region, OnSharedCommand);
        _loadedRegions.Remove(mapRegionId);
        _pipeline.ExecuteCommand(new UnloadRegionCommand(player, brokerId));
    }

    /// <summary>Lets go of the regions that lie beyond a distance in metres.</summary>
    public void CleanupSharedRegions(GeoCoordinates playerLocation, int unloadDistance, PlayerModel player)
    {
        // A region's middle is up to half its diagonal further away than its edge.
        var most = (unloadDistance + 315) * 1.4142;
        foreach (var id in _loadedRegions.Keys.Where(id => Region.GetGeoCoordinates(S2CellId.FromToken(id)).DistanceTo(playerLocation) > most).ToList())
            UnloadSharedRegion(id, player);
    }

    /// <summary>For a region that was asked for before.</summary>
    public Guid GetSharedRegionBrokerId(string mapRegionId) => _regionBrokerIds[mapRegionId];

    public List<Guid> GetAllRegionBrokers() => [.. _regionBrokerIds.Values];

    public SharedRegionModel? GetSharedRegion(Guid brokerId) =>
        _regionBrokerIds.LastOrDefault(pair => pair.Value == brokerId).Key is { } id ? _loadedRegions.GetValueOrDefault(id) : null;

    public bool HasUnavailableRegionBrokers() => !_allowLoad || _unavailableBrokerIds.Count > 0;

    public void SetAllowLoad(bool allowLoad)
    {
        if (_allowLoad == allowLoad)
            return;
        _allowLoad = allowLoad;
        ReportTraffic(!allowLoad, Guid.Empty);
    }

    private IEnumerator Load(string mapRegionId, PlayerModel player, Action<SharedRegionModel?> onLoaded)
    {
        // Only the first one asks: two would found two models for a region where nobody was before.
        if (_regionBrokerIds.TryAdd(mapRegionId, Guid.Empty))
            _pipeline.GetDiscoverable<RegionDiscovery>([mapRegionId], records => OnDiscovered(mapRegionId, player, records));
        s_log.Trace(() => $"Waiting for brokerId for region {mapRegionId}");
        while (_regionBrokerIds[mapRegionId] == Guid.Empty)
            yield return null;

        var brokerId = _regionBrokerIds[mapRegionId];
        while (IsUnloading(brokerId))
            yield return null;
        _unloadingRegions.Remove(brokerId);

        s_log.Trace(() => $"Waiting for sharedModel for region {mapRegionId}");
        if (_loadedRegions.TryAdd(mapRegionId, null))
            _pipeline.ExecuteCommand(new LoadRegionCommand(player, brokerId));
        while (_loadedRegions.TryGetValue(mapRegionId, out var region) && region == null && !_unavailableBrokerIds.Contains(brokerId))
            yield return null;
        onLoaded(_loadedRegions.GetValueOrDefault(mapRegionId));
    }

    private void OnDiscovered(string mapRegionId, PlayerModel player, RegionDiscovery[] records)
    {
        if (records.Length == 0)
        {
            s_log.Warn(() => "No group found, creating");
            _pipeline.ExecuteCommand(new CreateSharedRegionCommand(player, mapRegionId));
            return;
        }

        var brokerId = _regionBrokerIds[mapRegionId] = records.Min(record => record.SafeHouseBrokerId);
        if (records.Length > 1)
            s_log.Warn(() => $"Multiple groups found, using {brokerId}");
    }

    private void OnSharedModel(Guid id, SharedModel? model)
    {
        if (model is SharedRegionModel region)
        {
            if (_unavailableBrokerIds.Remove(id))
                ReportTraffic(false, id);
            if (_loadedRegions.GetValueOrDefault(region.Region) == null)
                _pipeline.RegisterOnSharedCommandExecuted(region, OnSharedCommand);
            _loadedRegions[region.Region] = region;
            s_log.Debug(() => $"Loaded SharedRegionModel {region.Region}");
            var known = _regionBrokerIds.GetValueOrDefault(region.Region);
            if (known != Guid.Empty && known != id)
                _pipeline.ExecuteCommand(new UpdateRegionDiscoveryCommand { MapRegionId = region.Region, BrokerId = id });
            _regionBrokerIds[region.Region] = id;
        }
        else if (model is GuildModel)
        {
            // Rally flags stand in a region but belong to the guild. It may be delivered again.
            _pipeline.UnregisterOnSharedCommandExecuted(model, OnSharedCommand);
            _pipeline.RegisterOnSharedCommandExecuted(model, OnSharedCommand);
        }
        else if (model == null && _regionBrokerIds.ContainsValue(id) && _unavailableBrokerIds.Add(id))
        {
            ReportTraffic(true, id);
        }

        if (HasUnavailableRegionBrokers())
        {
            StoryManager.Instance.Event(GameEvent.HeavyNetworkTraffic, null);
            PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => popup.TopFeed.HeavyNetworkTrafficDetected());
        }
        else
        {
            PopupManager.Instance.GetFromCache<MessageFeedPopup>()?.TopFeed.Clear(MessageType.HeavyTraffic);
        }
    }

    private void OnSharedCommand(Guid senderId, ISharedCommand sharedCommand)
    {
        if (sharedCommand is BuildSafehouseToRegionSharedCommand or BuildBaitToRegionSharedCommand or BuildRallyFlagForGuildSharedCommand)
            BuildableBuilt?.Invoke();
    }

    private void OnUnsubscribeBroker(Guid brokerId)
    {
        if (_unloadingRegions.Remove(brokerId, out var region))
            s_log.Debug(() => $"Unloaded SharedRegionModel {region.MapRegionId}");
    }

    private bool IsUnloading(Guid brokerId) =>
        _unloadingRegions.TryGetValue(brokerId, out var region) && region.ExpiresUtc > DateTime.UtcNow;

    /// <summary>That all is well again is only said when it is so for every region.</summary>
    private void ReportTraffic(bool isHeavy, Guid brokerId)
    {
        if (!isHeavy && HasUnavailableRegionBrokers())
            return;
        var status = !isHeavy ? "normal_mode" : _allowLoad ? "heavy_traffic_mode" : "region_load_not_allowed_mode";
        _pipeline.ExecuteCommand(new UniversalAnalyticsCommand(
            "heavy_traffic", new() { ["heavy_traffic_status"] = status, ["broker_id"] = brokerId.ToString() }));
    }

    private sealed record RegionUnloadInfo(string MapRegionId, DateTime ExpiresUtc);
}
