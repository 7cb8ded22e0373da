/*
 * Fixes a byte for each status topic; zero, the default of an unset field, means Session rather
 * than an unknown kind.
 */
namespace Vexo.Sdk.Communication;

/// <summary>What a server status is about.</summary>
public enum ServerStatusKind : byte
{
    Session = 0,
    Maintenance = 1,
    UpgradeVersion = 2,
    VersionBlocked = 3,
    DeviceBlocked = 4,
    GeoBlocked = 5,
    PlayerBlocked = 6,
    AccountRestore = 7,
    AnotherConnection = 8,
    HostMaintenance = 9,
}
