namespace Ashmere.UX.Popup;

using System.Globalization;
using Ashmere.Model.Analytics;
using Ashmere.States;
using Korvane.Sdk.AssetBundleManager;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;

/// <summary>Brings in large assets while the player watches. What needed them goes on once all are there, and not at all when the line breaks.</summary>
public sealed class ContentLoaderPopup : PopupBase
{
    private const int Batch = 4;
    private const float Megabyte = 1 << 20;
    private const float SecondsToSeeTheEnd = 1;

    private static readonly ILog s_log = LogManager.GetLogger<ContentLoaderPopup>();

    private string[] _assetBundles = [];
    private CommandPipeline _pipeline = null!;
    private Action? _onContentDownloaded;
    private long _downloadSize;

    /// <summary>Asks the player.</summary>
    public SceneObject NewContentPanel { get; set; } = null!;

    public UiText MessageText { get; set; } = null!;

    public UiButton ContinueButton { get; set; } = null!;

    public SceneObject DownloadPanel { get; set; } = null!;

    public UiText SizeText { get; set; } = null!;

    public UiText PercentageText { get; set; } = null!;

    /// <summary>Hears how far the download is, from 0 to 1.</summary>
    public event Action<float>? ProgressChanged;

    public void RequestAssetBundleDownloads(string cause, string[] assetBundles, CommandPipeline pipeline, Action? onContentDownloaded, bool downloadImmediately)
    {
        (_assetBundles, _pipeline, _onContentDownloaded) = (assetBundles, pipeline, onContentDownloaded);
        _downloadSize = AssetBundleManager.Instance.GetDownloadSizeWhere(handler => assetBundles.Contains(handler.AssetBundleName));
        MessageText.Text = GetText("ContentLoader.NewContentAvailable.MessageWithMB", (long)MathF.Ceiling(_downloadSize / Megabyte));
        s_log.Info(() => $"Assetbundle download triggered by {cause} Requested for {string.Join(',', assetBundles)}: {_downloadSize} bytes");
        Show(isDownloading: false);
        Refresh(0, 0);
        ContinueButton.Interactable = true;
        if (downloadImmediately || _downloadSize < 1)
            StartRoutine(Download());
    }

    public void OnContinueClicked()
    {
        ContinueButton.Interactable = false;
        StartRoutine(Download());
    }

    private static string GetText(string id, params object[] arguments) => Localization.Instance.GetText(id, arguments);

    private IEnumerator Download()
    {
        if (_downloadSize < 1)
        {
            s_log.Error(() => $"Assetbundle downloads requested for {string.Join(',', _assetBundles)} even though there is no bytes needed to load. Skipping..");
            yield return null;
            Finish();
            yield break;
        }

        var screen = World.Use<Screen>();
        var neverSlept = screen.NeverSleeps;
        screen.NeverSleeps = true;
        Show(isDownloading: true);
        Report(new() { ["stage"] = "start" });
        var start = World.Clock.RealTime;
        long done = 0;
        for (var first = 0; first < _assetBundles.Length; first += Batch)
        {
            string[] batch = [.. _assetBundles.Skip(first).Take(Batch)];
            var size = AssetBundleManager.Instance.GetDownloadSizeWhere(IsInBatch);
            bool? arrived = size == 0 ? true : null;
            float begun = first, before = done;
            Refresh(begun / _assetBundles.Length, done);
            if (arrived == null)
            {
                AssetBundleManager.Instance.DownloadAssetBundlesWhere(IsInBatch, () => arrived = true, error =>
                {
                    arrived = false;
                    ErrorState.PushDebugMessageFormat("AssetBundle download failed: {0}", error);
                }, progress => Refresh((begun + progress * batch.Length) / _assetBundles.Length, before + progress * size));
            }

            while (arrived == null)
                yield return null;
            if (arrived == false)
            {
                screen.NeverSleeps = neverSlept;
                PopupManager.Instance.Close(this);
                ErrorState.ClientStatus = ClientStatus.ContentDownloadFailed;
                StateManager.Instance.ApplyStateTransition("error");
                yield break;
            }

            done += size;

            bool IsInBatch(AssetBundleHandler handler) => batch.Contains(handler.AssetBundleName);
        }

        Refresh(1, _downloadSize);
        yield return Wait.RealSeconds(SecondsToSeeTheEnd);
        if (SpriteDefinitions.Instance.GetAssetBundleDownloads() is { Count: > 0 } missing)
            s_log.Warn(() => $"Incomplete downloads! These assetbundles could not be loaded: {string.Join(',', missing)}");
        Report(new() { ["stage"] = "end", ["download_duration"] = Math.Round(World.Clock.RealTime - start).ToString(CultureInfo.InvariantCulture) });
        screen.NeverSleeps = neverSlept;
        Finish();
    }

    private void Finish()
    {
        PopupManager.Instance.Close(this);
        _onContentDownloaded?.Invoke();
    }

    private void Report(Dictionary<string, string> content) => _pipeline.ExecuteCommand(new UniversalAnalyticsCommand("assetbundle_event", content));

    private void Show(bool isDownloading)
    {
        NewContentPanel.Active = !isDownloading;
        DownloadPanel.Active = isDownloading;
    }

    private void Refresh(float progress, float bytes)
    {
        SizeText.Text = GetText("ContentLoader.DownloadProgressMB", bytes / Megabyte, _downloadSize / Megabyte);
        PercentageText.Text = progress is > 0 and < 1 ? GetText("ContentLoader.DownloadProgressPercentage", progress) : "";
        ProgressChanged?.Invoke(Math.Clamp(progress, 0, 1));
    }
}
