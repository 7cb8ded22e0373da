namespace Ashmere.Map;

/// <summary>One fix of a device: degrees, metres, metres per second. What a device doesn't tell is 0.</summary>
public readonly struct LocationInfo(
    double altitude, float horizontalAccuracy, double latitude, double longitude, long timestamp, float verticalAccuracy,
    float speed, float speedAccuracy, float bearing)
{
    public readonly double altitude = altitude;
    public readonly float verticalAccuracy = verticalAccuracy;
    public readonly double latitude = latitude;
    public readonly double longitude = longitude;
    public readonly float horizontalAccuracy = horizontalAccuracy;

    /// <summary>Unix milliseconds.</summary>
    public readonly long timestamp = timestamp;

    public readonly float speed = speed;
    public readonly float speedAccuracy = speedAccuracy;
    public readonly float bearing = bearing;

    public bool IsValid() => longitude != 0 || latitude != 0;
}
