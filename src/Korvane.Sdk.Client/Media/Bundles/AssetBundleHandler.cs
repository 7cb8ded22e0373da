/*
 * AssetBundleState decides what each call may do, and the routines Load and Unload, run by the
 * host, move it on. LoadAssetBundle starts Load, which tries up to four transfers and ends in
 * Take, with Success, or in Fail, with Error. A cancel only marks the state; Load notices it while
 * it waits for a transfer, goes back to Empty and raises neither event. Unload frees the archive
 * and, if a load was asked for meanwhile, starts it afterwards. The archive is held only while the
 * state is Downloaded.
 */
namespace Korvane.Sdk.AssetBundleManager;

using System.Collections;
using System.Text;
using Korvane.Engine;

/// <summary>Fetches one bundle, holds it and lets go of it again. The wording of its messages is fixed, slips included.</summary>
/// <param name="routineHost">Runs the downloads.</param>
public sealed class AssetBundleHandler(AssetBundleDescription description, SceneComponent routineHost)
{
    /// <summary>
    /// On top of the first try: retry runs from 0 to 3, four transfers in all.
    /// </summary>
    private const int MaxRetryCount = 3;

    private AssetArchive? _assetBundle;
    private float _timeoutDuration;
    /// <summary>
    /// Set by a load asked for during an unload; Unload carries it out once the state is Empty.
    /// </summary>
    private bool _loadsAgain;

    public event Action<AssetBundleHandler>? Success;

    /// <summary>The load failed for good, for these reasons.</summary>
    public event Action<AssetBundleHandler, string>? Error;

    /// <summary>From 0 to 1, every frame while a transfer runs.</summary>
    public event Action<AssetBundleHandler, float>? Progress;

    public AssetBundleState AssetBundleState { get; private set; }
    public string AssetBundleName => description.Name;
    public long AssetBundleSize => description.Size;
    public int AssetBundlePriority => description.Priority;

    public AssetArchive AssetBundle => _assetBundle
        ?? throw new NullReferenceException($"Assetbundle {description.Name} is not yet available. AssetBundle state: {AssetBundleState}");

    /// <summary>Whether the bundle can be had without a transfer.</summary>
    public bool Cached
    {
        get
        {
            if (description.InStreamingAssets)
                return true;
            if (!HasAddress)
                throw new InvalidOperationException($"Non-local assetbundle {description.FullName}must have valid url.");
            // The address and hash are those Load fetches with, so both mean the same file.
            return World.Current.Use<Downloads>().IsCached(CreateUri(), description.VersionHash);
        }
    }

    private bool HasAddress => description.InStreamingAssets || Uri.TryCreate(description.Url, UriKind.Absolute, out _);

    private static double Now => World.Current.Clock.RealTime;

    /// <param name="seconds">Without a new byte, after which a transfer counts as stalled.</param>
    public void SetTimeoutDuration(float seconds)
    {
        // In any other state the old limit stays, so set it before LoadAssetBundle.
        if (AssetBundleState == AssetBundleState.Empty)
            _timeoutDuration = seconds;
    }

    /// <summary>
    /// Throws on a malformed address, so Load and Cached ask HasAddress first.
    /// </summary>
    public Uri CreateUri() => description.InStreamingAssets
        ? new Uri(Folders.PathBelow(World.Current.Use<Folders>().Packaged, $"AssetBundles/{description.FullName}"))
        : new Uri(description.Url);

    public void LoadAssetBundle()
    {
        switch (AssetBundleState)
        {
            case AssetBundleState.Empty or AssetBundleState.Error:
                AssetBundleState = AssetBundleState.Downloading;
                routineHost.StartRoutine(Load());
                break;
            // Load is still running and hasn't seen the cancel, so putting the state back lets the
            // same transfer go on; a second routine would double it.
            case AssetBundleState.Aborting:
                AssetBundleState = AssetBundleState.Downloading;
                break;
            case AssetBundleState.Downloaded:
                routineHost.World.Log.Warning($"Requested loading of AssetBundle '{description.Name}' butit was alread loaded");
                break;
            case AssetBundleState.Unloading:
                routineHost.World.Log.Warning($"Starting to download AssetBundle '{description.Name}' immediately after it has been unloaded");
                _loadsAgain = true;
                break;
        }
    }

    public void CancelLoadAssetBundle()
    {
        if (AssetBundleState == AssetBundleState.Downloading)
            AssetBundleState = AssetBundleState.Aborting;
    }

    /// <param name="unloadAllAssets">Also lets go of what was loaded from it.</param>
    /// <param name="unloaded">Never called when no bundle is held.</param>
    public void UnloadAssetBundle(bool unloadAllAssets, Action? unloaded)
    {
        if (AssetBundleState == AssetBundleState.Downloaded)
            routineHost.StartRoutine(Unload(unloadAllAssets, unloaded));
    }

    private IEnumerator Load()
    {
        if (!HasAddress)
        {
            // Whoever asked for several bundles is still asking.
            yield return null;
            Fail($"Failed to download AssetBundle from '{description.Url}' with error(s) {description.FullName} has no valid url.");
            yield break;
        }

        var errors = new StringBuilder();
        for (var retry = 0; retry <= MaxRetryCount; retry++)
        {
            var request = World.Current.Use<Downloads>().Fetch(CreateUri(), description.VersionHash, description.BundleCrc);
            Progress?.Invoke(this, 0);
            var lastNews = Now;
            long received = 0;
            var stalled = false;
            while (!request.Done && !stalled)
            {
                yield return null;
                if (AssetBundleState == AssetBundleState.Aborting)
                {
                    request.Abort();
                    AssetBundleState = AssetBundleState.Empty;
                    yield break;
                }

                // New bytes restart the clock, so with a limit of 10 seconds a transfer may take
                // minutes if it never pauses longer than that.
                if (request.Received != received)
                    (received, lastNews) = (request.Received, Now);
                // A transfer that finished in this frame isn't stalled, however long the last wait
                // was.
                stalled = !request.Done && Now - lastNews > _timeoutDuration;
                Progress?.Invoke(this, request.Progress);
            }

            if (!stalled && request.Error == null)
            {
                Take(request);
                yield break;
            }

            // Ends a stalled transfer before another try begins beside it.
            request.Abort();
            errors.AppendLine($"retry {retry}, error: {(stalled ? $"nothing arrived for {_timeoutDuration} s" : request.Error)}");
            if (retry < MaxRetryCount)
                yield return null;
        }

        Fail($"Failed to download AssetBundle from '{CreateUri()}' with error(s) {errors}");
    }

    private void Take(Download request)
    {
        _assetBundle = AssetArchive.Open(request.Data!);
        // This is final: the file did arrive, so Load doesn't try again.
        if (_assetBundle == null)
        {
            Fail($"Failed to parse AssetBundle from download '{request.Address}'");
            return;
        }

        // Set before the event, so that a listener can already read AssetBundle.
        AssetBundleState = AssetBundleState.Downloaded;
        Success?.Invoke(this);
    }

    private void Fail(string message)
    {
        // Set before the event, so that a listener may call LoadAssetBundle again at once.
        AssetBundleState = AssetBundleState.Error;
        Error?.Invoke(this, message);
    }

    private IEnumerator Unload(bool unloadAllAssets, Action? unloaded)
    {
        AssetBundleState = AssetBundleState.Unloading;
        _assetBundle!.Unload(unloadAllAssets);
        _assetBundle = null;
        yield return null;
        // Must come before LoadAssetBundle, which while Unloading would only set _loadsAgain
        // again.
        AssetBundleState = AssetBundleState.Empty;
        if (_loadsAgain)
        {
            _loadsAgain = false;
            LoadAssetBundle();
        }

        // Comes after a load asked for meanwhile has been started, so the state may no longer be
        // Empty.
        unloaded?.Invoke();
    }
}
