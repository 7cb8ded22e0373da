namespace Ashmere.Client.Services;

public enum SpriteDataDownloadState
{
    Initial = 0,
    Downloading = 1,
    PendingRetry = 2,
    Complete = 3,
    Failure = 4,

    /// <summary>Arrived, but other pictures of its category are still on their way.</summary>
    WaitingForDependency = 5,
}
