namespace Ashmere.States;

/// <summary>Why the game can't go on. Players read the number to support.</summary>
public enum ClientStatus
{
    OK = 0,
    UnknownError = 1,

    NoInternet = 100,
    ConnectionError = 101,
    LoadTimeoutModel = 102,
    LoadTimeoutAssetBundle = 103,
    LoadTimeoutPlayerInfo = 104,
    LoadTimeoutGed = 105,
    LoadTimeoutLocalization = 106,
    LoadTimeoutShopSections = 107,
    LoadTimeoutGameDataParts = 108,
    LoadFailedAssetBundle = 109,

    /// <summary>There is a save, but another program or the device's rights keep the game out.</summary>
    SaveLocked = 110,

    /// <summary>A newer game has saved here. This one would lose what it doesn't know.</summary>
    SaveNewer = 111,

    LocationFailure = 200,
    LocationRetrievalFailure = 201,
    NoLocationPermission = 202,
    NeedLocationSettingsChange = 203,
    LocationNotAuthorized = 204,

    ContentDownloadRequired = 300,
    ContentDownloadFailed = 301,

    GooglePlayServicesUnavailable = 400,

    /// <summary>An error ended a transition in the middle.</summary>
    SoftLockDetected = 401,

    PhotoboothFileOperation = 500,
    DummyErrorForDevelopment = 9999,
}
