/*
 * Creates the Java availability object through the Android bridge, asks it about the current
 * activity and returns its number as a ConnectionResult. Results other than SUCCESS are logged and
 * still returned, so the caller decides what follows.
 */
namespace Ashmere.Client.Services;

using Korvane.Sdk.Logging;

/// <summary>Asks whether the platform's own services, which find the device's place, are there.</summary>
public static class GooglePlayServicesUtility
{
    public const string AvailabilityClass = "com.google.android.gms.common.GoogleApiAvailability";

    private static readonly ILog s_log = LogManager.GetLogger(typeof(GooglePlayServicesUtility).FullName!);

    public enum ConnectionResult
    {
        SUCCESS = 0,
        SERVICE_MISSING = 1,
        SERVICE_VERSION_UPDATE_REQUIRED = 2,
        SERVICE_DISABLED = 3,
        SERVICE_INVALID = 9,
        SERVICE_UPDATING = 18,
    }

    public static ConnectionResult CheckGooglePlayServicesAvailability()
    {
        var bridge = World.Current.Use<AndroidBridge>();
        // A number without a name in the enum survives the cast and is logged as a number; a null
        // answer throws.
        var result = (ConnectionResult)(int)bridge.Create(AvailabilityClass).Call("isGooglePlayServicesAvailable", bridge.Activity)!;
        if (result != ConnectionResult.SUCCESS)
            s_log.Error(() => $"isGooglePlayServicesAvailable error result: {result}");

        return result;
    }
}
