namespace Ashmere.Map;

/// <summary>The place that a developer chose to play at instead of the device's own. Only builds with the debug menu use it.</summary>
public static class CustomLocationHelper
{
    private const string WasUsingKey = "CustomLocationHelper_WasUsingCustomLocation";
    private const string LatitudeKey = "CustomLocationHelper_CustomLocationLat";
    private const string LongitudeKey = "CustomLocationHelper_CustomLocationLon";

    public static bool WasUsingCustomLocation { get; set; }

    public static GeoCoordinates LastCustomLocation { get; set; } = new(24.94792, 60.17816);

    public static void Load()
    {
        var preferences = World.Current.Use<Preferences>();
        WasUsingCustomLocation = preferences.GetInt(WasUsingKey) == 1;
        LastCustomLocation = new GeoCoordinates(preferences.GetFloat(LongitudeKey), preferences.GetFloat(LatitudeKey));
    }

    public static void Save()
    {
        var preferences = World.Current.Use<Preferences>();
        preferences.Set(WasUsingKey, WasUsingCustomLocation ? 1 : 0);
        preferences.Set(LatitudeKey, (float)LastCustomLocation.Latitude);
        preferences.Set(LongitudeKey, (float)LastCustomLocation.Longitude);
    }
}
