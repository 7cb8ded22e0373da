namespace Korvane.Sdk.Analytics.Client;

/// <summary>
/// What a telemetry event reports. Two values were renamed and answer to both names; texts carry the newer one, see
/// <see cref="ClientAnalyticsEventTypeExtensions.GetName"/>.
/// </summary>
public enum ClientAnalyticsEventType : byte
{
    ConnectStart = 1,
    [SendAlways] ReconnectStart = 2,
    ConnectComplete = 3,
    [SendAlways] ReconnectComplete = 4,
    LoadModelStart = 5,
    LoadModelComplete = 6,
    DeserializeModelComplete = 7,
    LoadContentStart = 8,
    LoadContentComplete = 9,
    DeserializeContentStart = 10,
    DeserializeContentComplete = 11,
    DiscoverStart = 12,
    DiscoverComplete = 13,
    [SendAlways] MissedMessage = 14,
    [SendAlways] MissedMessageReceived = 15,
    LogEntry = 16,
    ClientCommand = 17,
    TutorialStep = 18,
    GamePerformance = 19,
    DeviceInformation = 20,
    BootSequence = 21,
    CdnLoadStart = 22,
    CdnLoadComplete = 23,
    StateTransition = 24,
    TutorialComplete = 25,

    /// <summary>Never sent: the key under which the block list sets the number of log entries a minute.</summary>
    LogEntryCap = 26,
    MobileNotification = 27,
    Interactable = 28,
    AddressableDownloadStatus = 29,
    ClubOnboardingStart = 30,
    Integrations = 30,
    ClubOnboardingComplete = 31,
    SocialLogin = 31,
    ErrorState = 32,
    SoftLockDetected = 33,
    [SendAlways] AnomalyDetection = 34,
    [SendAlways] DeviceFullData = 35,
    [SendAlways] AnalyticsCallBack = 36,
    [SendAlways] IdfaPopup = 37,
}
