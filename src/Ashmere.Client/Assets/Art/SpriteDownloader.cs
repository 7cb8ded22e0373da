namespace Ashmere.Client.Services;

using Korvane.Sdk.Logging;
using Korvane.Sdk.Math;

/// <summary>One picture that the catalogue fetches from the web.</summary>
public sealed class SpriteDownloader
{
    private static readonly ILog s_log = LogManager.GetLogger<SpriteDownloader>();

    public required string Id { get; init; }
    public required string Url { get; init; }

    public PictureSettings Settings { get; init; } = new();

    /// <summary>The entry that was registered with the picture; others of the same name may share it.</summary>
    public required SpriteData Parent { get; init; }

    /// <summary>Null until it has arrived.</summary>
    public Sprite? Icon { get; internal set; }

    public SpriteDataDownloadState State { get; private set; }

    /// <summary>Failed downloads so far.</summary>
    public int RetryTimes { get; internal set; }

    /// <summary>When the last download failed, or when the rest of the category was last looked at.</summary>
    public double DownloadFailTime { get; internal set; }

    public bool IsDownloadComplete => Icon != null;

    /// <summary>Under which the device keeps the file: another address is another file.</summary>
    public string GetHashID() => $"{Id}-{Url.GetFnv1aHashCode()}";

    public void ChangeDownloadState(SpriteDataDownloadState state)
    {
        if (State == SpriteDataDownloadState.Complete)
            s_log.Error(() => $"Tried to change download state from {State} to {state}");
        else
            State = state;
    }
}
