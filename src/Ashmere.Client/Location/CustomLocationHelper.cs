using Ashmere.Model;
using Korvane.Engine;

namespace Ashmere.Map;

/// <summary>The place that a developer chose to play at instead of the device's own. Only builds with the debug menu use it.</summary>
public static class CustomLocationHelper
{
    private const string c_wasUsingKey = "CustomLocationHelper_WasUsingCustomLocation";
    private const string c_latitudeKey = "CustomLocationHelper_CustomLocationLat";
    private const string c_longitudeKey = "CustomLocationHelper_CustomLocationLon";

    public static bool WasUsingCustomLocation { get; set; }

    public static GeoCoordinates LastCustomLocation { get; set; } = new(24.94792, 60.17816);

    public static void Load()
    {
        var preferences = World.Current.Use<Preferences>();
        WasUsingCustomLocation = preferences.GetInt(c_wasUsingKey) == 1;
        LastCustomLocation = new GeoCoordinates(preferences.GetFloat(c_longitudeKey), preferences.GetFloat(c_latitudeKey));
    }

    public static void Save()
    {
        var preferences = World.Current.Use<Preferences>();
        preferences.Set(c_wasUsingKey, WasUsingCustomLocation ? 1 : 0);
        preferences.Set(c_latitudeKey, (float)LastCustomLocation.Latitude);
        preferences.Set(c_longitudeKey, (float)LastCustomLocation.Longitude);
    }
}
