/*
 * Runs the Android location provider against a fake Java side. One Plugin object is registered in
 * the bridge for both classes the provider asks for and answers calls by method name. Tests queue
 * event codes, let the provider update, and read back its status, events and location. The
 * registration has to come before Start, which already asks whether the play services are
 * available.
 */
namespace Ashmere.Client.Tests.Map.Location;

using Ashmere.Client.Services;
using Ashmere.Map;

public sealed class AndroidLocationProviderTests
{
    /// <summary>
    /// This code brings a fix: it turns the status from Initializing to Running and is told as
    /// LOCATION_UPDATED.
    /// </summary>
    private const int LocationUpdated = 1;

    private readonly AndroidLocationProvider _provider = new();
    private readonly Plugin _plugin = new();

    public AndroidLocationProviderTests()
    {
        var bridge = new World().Use<AndroidBridge>();
        bridge.Register(GooglePlayServicesUtility.AvailabilityClass, _ => _plugin);
        bridge.Register(AndroidLocationProvider.PluginClass, _ => _plugin);
    }

    /// <summary>
    /// The last column says whether the fix survives the code. A code without a meaning of its own,
    /// here 77, is told as ERROR_UNKNOWN and loses the fix, while -3 tells nothing and keeps it.
    /// </summary>
    [Theory]
    [InlineData(-1, LocationEvent.ERROR_RETRIEVAL, false)]
    [InlineData(4, LocationEvent.LOCATION_PERMISSION_PERMANENTLY_DECLINED, false)]
    [InlineData(6, LocationEvent.FALLBACK_TO_SYSTEM_SETTINGS, true)]
    [InlineData(21, LocationEvent.LOCATION_DISABLED, false)]
    [InlineData(33, LocationEvent.USER_LOCATION_PERMISSIONS_VALID, true)]
    [InlineData(77, LocationEvent.ERROR_UNKNOWN, false)]
    [InlineData(-3, LocationEvent.NO_EVENTS, true)]
    public void An_error_of_the_device_forgets_where_it_was(int code, LocationEvent told, bool keepsFix)
    {
        _provider.Start(1000, true, false);
        Assert.Equal(LocationStatus.Initializing, _provider.GetStatus());
        // The fix goes first, so that the error has something to forget; one update handles both
        // codes.
        Update(LocationUpdated, code);
        Assert.Equal(LocationStatus.Running, _provider.GetStatus());
        // Events come out in the order of their codes, one at each call, and NO_EVENTS once there
        // are none left.
        Assert.Equal([LocationEvent.LOCATION_UPDATED, told], [_provider.GetLocationEvent(), _provider.GetLocationEvent()]);
        Assert.Equal(keepsFix, _provider.GetLocation() is { latitude: 60, longitude: 25, timestamp: 7 });
    }

    [Fact]
    public void Without_play_services_there_is_no_start()
    {
        // Availability is 0 otherwise, with which Start succeeds in the other test.
        _plugin.Availability = (int)GooglePlayServicesUtility.ConnectionResult.SERVICE_MISSING;
        var error = Assert.Throws<GooglePlayServicesUnavailableException>(() => _provider.Start(1000, true, false));
        Assert.Equal(GooglePlayServicesUtility.ConnectionResult.SERVICE_MISSING, error.Status);
    }

    private void Update(params int[] codes)
    {
        foreach (var code in codes)
            _plugin.Events.Enqueue(code);

        _provider.Update();
    }

    /// <summary>Everything that stands behind the bridge.</summary>
    private sealed class Plugin : IAndroidObject
    {
        public Queue<int> Events { get; } = [];

        public int Availability { get; set; }

        /// <summary>
        /// GetLocation returns the plugin itself, so the getters of the location are answered here
        /// too. The values are boxed as double, long or float, and a cast to another type would
        /// fail. A method that is not listed gives null.
        /// </summary>
        public object? Call(string method, params object?[] arguments) => method switch
        {
            "isGooglePlayServicesAvailable" => Availability,
            "ProcessLocationEvents" => Events.TryDequeue(out var code) ? code : 0,
            "GetErrorMessages" => Array.Empty<string>(),
            "GetLocation" => this,
            "getLatitude" => 60.0,
            "getLongitude" => 25.0,
            "getAltitude" => 10.0,
            "getTime" => 7L,
            "getAccuracy" or "getSpeed" or "getBearing" => 5f,
            _ => null,
        };
    }
}
