/*
 * Brings a set of bundles down, a limited number at a time, and answers with one success, one
 * error or a merged progress. The constructor claims each handler in a static count, listens to
 * its events and starts the first ones; from then on the handlers' events drive it. A success
 * fills the free slots until all are downloaded, and the first error stops the rest. Both ways out
 * go through End, which gives back the claims and the events.
 */
namespace Korvane.Sdk.AssetBundleManager;

/// <summary>Downloads several bundles and reports once for all of them. The first failure ends it.</summary>
internal sealed class MultiAssetBundleDownloader
{
    /// <summary>How many running downloads want a bundle: only what nobody else wants is cancelled after a failure.</summary>
    private static readonly Dictionary<AssetBundleHandler, int> s_downloaders = [];

    private readonly AssetBundleHandler[] _handlers;
    private readonly Dictionary<AssetBundleHandler, float> _progressDict = [];
    private readonly Action? _success;
    private readonly Action<string>? _error;
    private readonly Action<float>? _progress;
    private readonly float _timeoutDuration;
    private readonly int _maxConcurrentDownloads;

    /// <param name="cap">How many may download at once; −1 is all.</param>
    public MultiAssetBundleDownloader(AssetBundleHandler[] handlers, Action? success, Action<string>? error, Action<float>? progress, int cap, float timeoutDuration)
    {
        (_handlers, _success, _error, _progress, _timeoutDuration) = (handlers, success, error, progress, timeoutDuration);
        _maxConcurrentDownloads = cap == -1 ? handlers.Length : cap;
        foreach (var handler in handlers)
        {
            s_downloaders[handler] = s_downloaders.GetValueOrDefault(handler) + 1;
            handler.Success += OnSuccess;
            handler.Error += OnError;
            if (progress != null)
                handler.Progress += OnProgress;
        }

        StartNext();
    }

    private void StartNext()
    {
        // Goes by the handler's state, so a download that somebody else began takes a slot too.
        // With a cap of 2 and one such download, only one more starts.
        var running = _handlers.Count(IsDownloading);
        foreach (var handler in _handlers)
        {
            if (running >= _maxConcurrentDownloads)
                break;
            if (IsDownloading(handler) || IsDownloaded(handler))
                continue;
            handler.SetTimeoutDuration(_timeoutDuration);
            handler.LoadAssetBundle();
            running++;
        }
    }

    private void OnSuccess(AssetBundleHandler loaded)
    {
        if (!Array.TrueForAll(_handlers, IsDownloaded))
        {
            StartNext();
            return;
        }

        End();
        _success?.Invoke();
    }

    private void OnError(AssetBundleHandler failed, string message)
    {
        // End has to come first: it takes back this downloader's own claims, so what is left in
        // the count belongs to others. A bundle with a count of 2 drops to 1 and goes on; one with
        // 1 leaves the dictionary and is cancelled.
        End();
        foreach (var handler in _handlers)
        {
            if (!s_downloaders.ContainsKey(handler))
                handler.CancelLoadAssetBundle();
        }

        _error?.Invoke(message);
    }

    private void OnProgress(AssetBundleHandler reporting, float fraction)
    {
        _progressDict[reporting] = fraction;
        // Once a frame, not once for each bundle.
        if (reporting != (Array.FindLast(_handlers, IsDownloading) ?? _handlers[^1]))
            return;
        double done = 0, all = 0;
        foreach (var handler in _handlers)
        {
            // Weighs each bundle by its size: 30 at 0.5 and 10 at 1 make 25 of 40, so 0.625. One
            // that hasn't reported yet counts as 0.
            done += _progressDict.GetValueOrDefault(handler) * handler.AssetBundleSize;
            all += handler.AssetBundleSize;
        }

        // With no sizes known, the division would give NaN. The callback is set here, as the
        // constructor subscribes this method only then.
        _progress!(all == 0 ? 0 : (float)(done / all));
    }

    private void End()
    {
        foreach (var handler in _handlers)
        {
            if (--s_downloaders[handler] == 0)
                s_downloaders.Remove(handler);
            handler.Success -= OnSuccess;
            handler.Error -= OnError;
            handler.Progress -= OnProgress;
        }
    }

    private static bool IsDownloading(AssetBundleHandler handler) => handler.AssetBundleState == AssetBundleState.Downloading;

    private static bool IsDownloaded(AssetBundleHandler handler) => handler.AssetBundleState == AssetBundleState.Downloaded;
}
