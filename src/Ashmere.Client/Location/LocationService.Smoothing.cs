namespace Ashmere.Map;

/// <summary>
/// The smoothed place runs one fix behind the device: it travels from one fix to the next in the time that lay between
/// them.
/// </summary>
public sealed partial class LocationService
{
    private const double MaxLerpInterval = 5;
    private const double LongestGlideMeters = 100;
    private const double LongestGapSeconds = 60;

    // Seconds since 1970.
    private double _lerpEndTimestamp;
    private double _lerpNextTimestamp;

    /// <summary>How long the way from start to end takes, and how much of it has passed, in seconds.</summary>
    private double _lerpInterval;
    private double _lerpCurrentT;

    private GeoCoordinates _lerpStartCoord;
    private GeoCoordinates _lerpEndCoord;
    private GeoCoordinates _lerpNextCoord;
    private GeoCoordinates _lerpCurrentCoord;

    public void SetInterpolatedLocationTarget(double longitude, double latitude, long unixTimestamp)
    {
        _lerpNextCoord = new GeoCoordinates(longitude, latitude);
        _lerpNextTimestamp = unixTimestamp / 1000.0;
        var distance = _lerpCurrentCoord.DistanceTo(_lerpNextCoord);
        var gap = _lerpNextTimestamp - _lerpEndTimestamp;
        if (distance <= LongestGlideMeters && gap is >= 0 and <= LongestGapSeconds)
            return;

        LogJump(distance, gap);
        ResetInterpolatedLocationTarget(longitude, latitude, unixTimestamp);
    }

    public void ResetInterpolatedLocationTarget(double longitude, double latitude, long unixTimestamp)
    {
        _lerpStartCoord = _lerpEndCoord = _lerpNextCoord = new GeoCoordinates(longitude, latitude);
        _lerpEndTimestamp = _lerpNextTimestamp = unixTimestamp / 1000.0;
        _lerpInterval = 0;
        _lerpCurrentT = 0;
    }

    // On its own, so that fixes that glide allocate nothing.
    private static void LogJump(double distance, double gap) =>
        s_log.Debug(() => FormattableString.Invariant($"Interpolated location jumps: distance {distance:f1}, time {gap:f1}"));

    private IEnumerator UpdateInterpolatedLocation()
    {
        while (true)
        {
            yield return null;
            if (_source != LocationSource.Device)
                continue;

            var before = _lerpCurrentCoord;
            AdvanceInterpolation(World.Current.Clock.Delta);
            if (_lerpCurrentCoord != before)
                OnInterpolatedLocationChanged?.Invoke(_lastStatus, _lerpCurrentCoord);
        }
    }

    private GeoCoordinates Glide()
    {
        var end = _lerpEndCoord;
        // By rounding, who stands still would move a little in each frame.
        if (end == _lerpStartCoord)
            return end;
        // Over the date line, too, the short way.
        if (double.Abs(end.Longitude - _lerpStartCoord.Longitude) > 180)
            end.Longitude += end.Longitude < 0 ? 360 : -360;
        return GeoCoordinates.Lerp(_lerpStartCoord, end, _lerpCurrentT / _lerpInterval).OnMap();
    }

    private void AdvanceInterpolation(float seconds)
    {
        _lerpCurrentT += seconds;
        if (_lerpCurrentT < _lerpInterval)
        {
            _lerpCurrentCoord = Glide();
        }
        else if (_lerpCurrentT > _lerpInterval)
        {
            var nextInterval = _lerpNextTimestamp - _lerpEndTimestamp;
            if (nextInterval > 0)
            {
                _lerpCurrentT -= _lerpInterval;
                _lerpInterval = double.Min(nextInterval, MaxLerpInterval);
                _lerpStartCoord = _lerpEndCoord;
                _lerpEndCoord = _lerpNextCoord;
                _lerpEndTimestamp = _lerpNextTimestamp;
                _lerpCurrentCoord = Glide();
            }
            else
            {
                _lerpCurrentCoord = _lerpEndCoord;
                _lerpCurrentT = _lerpInterval;
            }
        }
    }
}
