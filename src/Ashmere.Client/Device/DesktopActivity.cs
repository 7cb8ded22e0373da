namespace Ashmere.Client.Services;

/// <summary>Stands in for the app's activity where the game runs in a window.</summary>
public sealed class DesktopActivity(World world) : IAndroidObject
{
    private const string InstallationKey = "DesktopInstallation";

    /// <summary>Registers everything that a desktop needs in place of Android.</summary>
    public static void Install(World world)
    {
        var bridge = world.Use<AndroidBridge>();
        bridge.Activity = new DesktopActivity(world);
        bridge.Register(GooglePlayServicesUtility.AvailabilityClass, _ => new AvailableServices());
        bridge.Register(KorvActivity.DeepLinkHandlerClass, _ => new NoLinks());
        bridge.Register(Map.AndroidLocationProvider.PluginClass, _ => new Map.DesktopLocationPlugin(world));
    }

    public object? Call(string method, params object?[] arguments) => method switch
    {
        "getCountryCode" => world.Use<Device>().Country,
        "isOnWifi" or "checkPermissions" => true,
        "getAndroidId" => GetInstallation(),
        "getDeviceId" => world.Use<Device>().Model,
        "getAdvertisingID" => "",
        "wasMusicPlayingBeforeClientStart" => false,
        _ => null,
    };

    /// <summary>A number of its own for each installation says nothing about the machine or its owner.</summary>
    private string GetInstallation()
    {
        var preferences = world.Use<Preferences>();
        if (!preferences.Has(InstallationKey))
            preferences.Set(InstallationKey, Guid.NewGuid().ToString("N"));
        return preferences.GetText(InstallationKey);
    }

    /// <summary>A link starts the game, and can't reach one that runs.</summary>
    private sealed class NoLinks : IAndroidObject
    {
        public object? Call(string method, params object?[] arguments) => null;
    }

    private sealed class AvailableServices : IAndroidObject
    {
        public object? Call(string method, params object?[] arguments) => method == "isGooglePlayServicesAvailable" ? 0 : null;
    }
}
