namespace Korvane.Sdk.AssetBundleManager;

using Korvane.Engine;
using Korvane.Sdk.Core;

/// <summary>
/// Finds, downloads and opens the packages of art that don't come with the game. Bundles and assets go by their names;
/// an unknown one throws a <see cref="KeyNotFoundException"/>.
/// </summary>
public sealed class AssetBundleManager : SingletonComponent<AssetBundleManager>
{
    private readonly Dictionary<string, AssetBundleHandler> _currentHandlers = [];
    private readonly Dictionary<(string Name, string Variant), AssetBundleHandler> _availableVariants = [];
    private readonly Dictionary<string, string> _assetLocations = [];
    private readonly Dictionary<AssetBundleHandler, string[]> _dependencies = [];

    /// <summary>Every bundle of a collection that is loaded from now on came with the game.</summary>
    public bool LoadAllAssetBundlesFromStreamingAssets { get; set; }

    /// <summary>Seconds without a new byte, after which a transfer counts as stalled.</summary>
    public float TimeoutDuration { get; set; } = 10;

    public bool HasActiveHandlers => _currentHandlers.Values.Any(handler =>
        handler.AssetBundleState is AssetBundleState.Downloading or AssetBundleState.Aborting or AssetBundleState.Unloading);

    /// <summary>The one before must have been unloaded. Of several variants the first counts, and so does the first bundle with an asset.</summary>
    public void LoadCollection(AssetBundleCollection collection)
    {
        foreach (var description in collection.Descriptions)
        {
            description.InStreamingAssets |= LoadAllAssetBundlesFromStreamingAssets;
            var handler = new AssetBundleHandler(description, this);
            _availableVariants.Add((description.Name, description.Variant), handler);
            _dependencies.Add(handler, description.Dependencies);
            _currentHandlers.TryAdd(description.Name, handler);
            foreach (var asset in description.AssetNames)
                _assetLocations.TryAdd(asset, description.Name);
        }
    }

    public void UnloadCollection()
    {
        if (_currentHandlers.Values.Any(handler => handler.AssetBundleState is not (AssetBundleState.Empty or AssetBundleState.Error)))
            throw new InvalidOperationException("Cannot unload collection, make sure that all AssetBundles has been unloaded and no active downloads or unloads "
                + "are going on when calling this method");
        _currentHandlers.Clear();
        _availableVariants.Clear();
        _assetLocations.Clear();
        _dependencies.Clear();
    }

    public bool HasAsset(string assetName) => _assetLocations.ContainsKey(assetName);

    public string GetBundleName(string assetName) => _assetLocations[assetName];

    public bool IsAssetDownloading(string assetName) => IsAssetBundleDownloading(GetBundleName(assetName));

    public bool IsAssetBundleDownloading(string bundleName) =>
        _currentHandlers.GetValueOrDefault(bundleName)?.AssetBundleState == AssetBundleState.Downloading;

    /// <summary>Whether the asset can be loaded right now.</summary>
    public bool HasAssetBundlesForAsset(string assetName) => WithDependencies(HandlerOf(assetName)).All(IsDownloaded);

    /// <summary>Whether the asset can be had without a transfer.</summary>
    public bool HasCachedAssetBundlesForAsset(string assetName) => WithDependencies(HandlerOf(assetName)).All(handler => handler.Cached);

    public bool HasCachedAssetBundlesWhere(Predicate<AssetBundleHandler> filter) =>
        Where(filter) is { Length: > 0 } found && WithDependencies(found).All(handler => handler.Cached);

    /// <summary>In bytes, of what isn't on the device yet; so with the next ones.</summary>
    public long GetDownloadSizeForAsset(string assetName) => SizeOf(WithDependencies(HandlerOf(assetName)));

    public long GetDownloadSizeForAssets(params string[] assetNames) => SizeOf(WithDependencies([.. assetNames.Select(HandlerOf)]));

    public long GetDownloadSizeForAllAssets() => SizeOf(_currentHandlers.Values);

    /// <summary>Without what the bundles depend on.</summary>
    public long GetDownloadSizeWhere(Predicate<AssetBundleHandler> filter) => SizeOf(_currentHandlers.Values.Where(handler => filter(handler)));

    public void SetAssetBundleVariant(string bundleName, string variant) => _currentHandlers[bundleName] = _availableVariants[(bundleName, variant)];

    /// <summary>Downloads and opens a bundle with all that it needs.</summary>
    /// <param name="progress">From 0 to 1, by size.</param>
    public void DownloadAssetBundle(string bundleName, Action? success, Action<string>? error = null, Action<float>? progress = null) =>
        Download(WithDependencies(_currentHandlers[bundleName]), success, error, progress, -1);

    /// <param name="cap">How many bundles may download at once; −1 is all.</param>
    public void DownloadAssetBundlesForAsset(string assetName, Action? success, Action<string>? error = null, Action<float>? progress = null, int cap = -1) =>
        DownloadAssetBundlesForAssets([assetName], success, error, progress, cap);

    public void DownloadAssetBundlesForAssets(string[] assetNames, Action? success, Action<string>? error = null, Action<float>? progress = null, int cap = -1) =>
        Download(WithDependencies([.. assetNames.Select(HandlerOf)]), success, error, progress, cap);

    /// <summary>Calls nobody back when no bundle passes the filter.</summary>
    public void DownloadAssetBundlesWhere(Predicate<AssetBundleHandler> filter, Action? success, Action<string>? error = null, Action<float>? progress = null, int cap = -1)
    {
        if (Where(filter) is { Length: > 0 } found)
            Download(WithDependencies(found), success, error, progress, cap);
    }

    public void DownloadAllAssetBundles(Action? success, Action<string>? error = null, Action<float>? progress = null, int cap = -1) =>
        Download(_currentHandlers.Values.Where(handler => !handler.Cached), success, error, progress, cap);

    public void CancelAllAssetBundleDownloads()
    {
        foreach (var handler in _currentHandlers.Values)
            handler.CancelLoadAssetBundle();
    }

    /// <param name="unloadAllAssets">Also lets go of what was loaded from it.</param>
    public void UnloadAssetBundle(string bundleName, bool unloadAllAssets, Action? unloaded = null) =>
        _currentHandlers[bundleName].UnloadAssetBundle(unloadAllAssets, unloaded);

    public void UnloadAllAssetBundles(bool unloadAllAssets, Action? unloaded = null)
    {
        AssetBundleHandler[] handlers = [.. _currentHandlers.Values.Where(IsDownloaded)];
        var left = handlers.Length;
        if (left == 0)
            unloaded?.Invoke();
        foreach (var handler in handlers)
        {
            handler.UnloadAssetBundle(unloadAllAssets, () =>
            {
                if (--left == 0)
                    unloaded?.Invoke();
            });
        }
    }

    /// <summary>The bundles must be there: ask <see cref="HasAssetBundlesForAsset"/>.</summary>
    public object? LoadAsset(string assetName) => HandlerOf(assetName).AssetBundle.Load(assetName);

    public T? LoadAsset<T>(string assetName) where T : class => LoadAsset(assetName) as T;

    public AssetRequest LoadAssetAsync(string assetName) => AssetRequest.Start(this, () => LoadAsset(assetName) is { } asset ? [asset] : []);

    public AssetRequest LoadAssetAsync<T>(string assetName) where T : class =>
        AssetRequest.Start(this, () => LoadAsset<T>(assetName) is { } asset ? [asset] : []);

    public object[] LoadAllAssets(string bundleName)
    {
        var bundle = _currentHandlers[bundleName].AssetBundle;
        return [.. bundle.Names.Select(bundle.Load).OfType<object>()];
    }

    public T[] LoadAllAssets<T>(string bundleName) where T : class => [.. LoadAllAssets(bundleName).OfType<T>()];

    public AssetRequest LoadAllAssetsAsync(string bundleName) => AssetRequest.Start(this, () => LoadAllAssets(bundleName));

    public AssetRequest LoadAllAssetsAsync<T>(string bundleName) where T : class => AssetRequest.Start(this, () => LoadAllAssets<T>(bundleName));

    /// <summary>The bundle with the scene must be there.</summary>
    public SceneLoading LoadScene(string sceneName, bool additive = false) => World.LoadScene(sceneName, additive);

    private static bool IsDownloaded(AssetBundleHandler handler) => handler.AssetBundleState == AssetBundleState.Downloaded;

    private static long SizeOf(IEnumerable<AssetBundleHandler> handlers) =>
        handlers.Where(handler => !IsDownloaded(handler) && !handler.Cached).Sum(handler => handler.AssetBundleSize);

    private AssetBundleHandler HandlerOf(string assetName) => _currentHandlers[_assetLocations[assetName]];

    private AssetBundleHandler[] Where(Predicate<AssetBundleHandler> filter)
    {
        AssetBundleHandler[] found = [.. _currentHandlers.Values.Where(handler => filter(handler))];
        if (found.Length == 0)
            World.Log.Warning("Couldn't find any AssetBundle matching search function!");
        return found;
    }

    /// <summary>What others need comes first.</summary>
    private IEnumerable<AssetBundleHandler> WithDependencies(params AssetBundleHandler[] handlers) =>
        handlers.SelectMany(handler => _dependencies[handler]).Select(name => _currentHandlers[name]).Concat(handlers).Distinct();

    private void Download(IEnumerable<AssetBundleHandler> handlers, Action? success, Action<string>? error, Action<float>? progress, int cap)
    {
        AssetBundleHandler[] missing = [.. handlers.Where(handler => !IsDownloaded(handler))];
        if (missing.Length == 0)
            success?.Invoke();
        else
            _ = new MultiAssetBundleDownloader(missing, success, error, progress, cap, TimeoutDuration);
    }
}
