namespace Ashmere.Model.Analytics;

/// <summary>The device that the game runs on.</summary>
public sealed class DeviceInfo
{
    public string? CountryCode;
    public string? AdvertisingIdentifier;
    public string? DeviceId;
    public string? DeviceModelId;
    public string? GraphicsDeviceName;

    /// <summary>Megabytes.</summary>
    public int SystemMemory;

    /// <summary>Megabytes.</summary>
    public int GraphicsMemory;

    public bool Wifi;
    public int BatteryLevel;
    public int ScreenWidth;
    public int ScreenHeight;

    /// <summary>Tells the installations of one player apart.</summary>
    public long InstallationId;
}
