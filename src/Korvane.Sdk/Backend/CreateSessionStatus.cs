namespace Vexo.Sdk.Communication;

/// <summary>How the backend answered a request for a new session.</summary>
public enum CreateSessionStatus : byte
{
    OK = 0,
    PlayerNotFound = 1,
    BadRequest = 2,
    InternalServerError = 3,
    DeviceTokenCreated = 4,
    UpgradeRequired = 5,
    ReconnectRequired = 6,
    PlayerBanned = 7,
    Maintenance = 255,
}
