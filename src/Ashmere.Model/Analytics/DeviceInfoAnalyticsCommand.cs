namespace Ashmere.Model;

using Ashmere.Model.Analytics;
using Korvane.Sdk.ModelFramework;

/// <summary>Reports the device that the game runs on, once a session.</summary>
public sealed class DeviceInfoAnalyticsCommand : ModelCommand, IReadOnlyModelCommand
{
    public DeviceInfo Device = null!;

    /// <summary>The app's own version.</summary>
    public string ClientVersion = "";

    public DeviceInfoAnalyticsCommand() { }

    public DeviceInfoAnalyticsCommand(DeviceInfo device, string clientVersion)
    {
        Device = device;
        ClientVersion = clientVersion;
    }

    public override void Execute(ModelCommandContext context)
    {
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("game_version_client", ClientVersion);
        analytics.RecordField(nameof(DeviceInfo.CountryCode), Device.CountryCode);
        analytics.RecordField(nameof(DeviceInfo.AdvertisingIdentifier), Device.AdvertisingIdentifier);
        analytics.RecordField(nameof(DeviceInfo.DeviceId), Device.DeviceId);
        analytics.RecordField(nameof(DeviceInfo.DeviceModelId), Device.DeviceModelId);
        analytics.RecordField(nameof(DeviceInfo.SystemMemory), Device.SystemMemory);
        analytics.RecordField(nameof(DeviceInfo.GraphicsMemory), Device.GraphicsMemory);
        analytics.RecordField(nameof(DeviceInfo.Wifi), Device.Wifi);
        analytics.RecordField(nameof(DeviceInfo.BatteryLevel), Device.BatteryLevel);
        analytics.RecordField(nameof(DeviceInfo.GraphicsDeviceName), Device.GraphicsDeviceName);
        analytics.RecordField(nameof(DeviceInfo.ScreenWidth), Device.ScreenWidth);
        analytics.RecordField(nameof(DeviceInfo.ScreenHeight), Device.ScreenHeight);
    }
}
