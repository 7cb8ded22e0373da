namespace Ashmere.Map.Data;

using System.Text;
using Ashmere.Model.Map;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Spatial;
using Newtonsoft.Json;

/// <summary>Brings the regions of the map, and keeps them until the game ends or shows other streets.</summary>
public sealed class RegionProvider : WorldService
{
    private static readonly ILog s_log = LogManager.GetLogger<RegionProvider>();
    private readonly Dictionary<string, Region> _knownRegions = [];

    /// <summary>Who waits for which region, by the address of the file that holds it.</summary>
    private readonly Dictionary<string, List<Request>> _requests = [];

    private Cache<List<Region>> _cache = null!;

    /// <summary>How many files are on their way.</summary>
    public static int LoadingRequests => World.Current.Use<RegionProvider>()._requests.Count;

    /// <summary>Calls back once: now, if the region is known, and else when its file has come.</summary>
    /// <param name="host">Runs the request; when it is switched off, the region is refused.</param>
    /// <param name="errorCallback">The region can't be had now. Who asks again starts anew.</param>
    public static void GetRegion(
        S2CellId cellId, Ged ged, MapDatasetManifest manifest, MissionPointBlacklist? blacklist, SceneComponent? host,
        Action<Region> callback, Action? errorCallback) =>
        World.Current.Use<RegionProvider>().Get(Region.GetUrlFor(cellId, ged, manifest), blacklist, host, new Request(cellId.ToToken(), callback, errorCallback));

    protected override void OnAttach()
    {
        World.Use<StreetRegions>();
        World.Use<Features.MapExtract>().Changed += Forget;
        Forget();
    }

    /// <summary>Other streets have other regions.</summary>
    private void Forget()
    {
        _knownRegions.Clear();
        _cache = new Cache<List<Region>>(new DefaultMissionTileDataProvider());
    }

    private void Get(string address, MissionPointBlacklist? blacklist, SceneComponent? host, Request request)
    {
        if (host is not { Enabled: true, Owner.ActiveInHierarchy: true })
        {
            s_log.Warn(() => $"Ignoring the load of region {request.Token}: its host is missing or disabled");
            request.OnError?.Invoke();
            return;
        }

        if (_knownRegions.TryGetValue(request.Token, out var known))
        {
            s_log.Trace(() => $"Region {request.Token} already known");
            request.OnRegion(known);
            return;
        }

        if (_requests.TryGetValue(address, out var waiting))
        {
            waiting.Add(request);
            return;
        }

        _requests.Add(address, [request]);
        s_log.Trace(() => $"Loading from {address}");
        var cache = _cache;
        cache.Get(0, MapTile.Empty, data => Read(data, address, blacklist), (_, _, regions) => Deliver(address, cache == _cache ? regions : null), null, host, address);
    }

    /// <summary>Null for what can't be read, which is then asked for again.</summary>
    private static List<Region>? Read(byte[]? data, string address, MissionPointBlacklist? blacklist)
    {
        if (data is not { Length: > 0 })
            return null;
        try
        {
            var regions = JsonConvert.DeserializeObject<List<Region>>(Encoding.UTF8.GetString(data));
            if (blacklist?.HasItems() == true)
                regions?.ForEach(region => region.ApplyBlacklist(blacklist));
            return regions;
        }
        catch (JsonException error)
        {
            s_log.Error(() => $"The regions of {address} can't be read: {error.Message}");
            return null;
        }
    }

    /// <summary>Everybody who waits gets an answer, also those whose region isn't in the file.</summary>
    private void Deliver(string address, List<Region>? regions)
    {
        if (regions == null)
            s_log.Warn(() => $"Loading from {address} failed");
        else
            s_log.Trace(() => $"Got regions {string.Join(", ", regions.Select(region => region.Id))}");
        foreach (var region in regions ?? [])
            _knownRegions[region.Id] = region;
        _requests.Remove(address, out var waiting);
        foreach (var request in waiting ?? [])
        {
            if (_knownRegions.TryGetValue(request.Token, out var region))
                request.OnRegion(region);
            else
                request.OnError?.Invoke();
        }
    }

    private sealed record Request(string Token, Action<Region> OnRegion, Action? OnError);
}
