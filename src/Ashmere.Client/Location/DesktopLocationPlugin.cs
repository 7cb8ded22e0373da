namespace Ashmere.Map;

/// <summary>
/// Stands in for the location plug-in where nobody carries the game through the streets: the player walks with the arrow
/// keys or W, A, S and D, and runs with Shift. It answers the plug-in's calls and reports as a real device does.
/// </summary>
public sealed class DesktopLocationPlugin : IAndroidObject
{
    /// <summary>Metres a second. Nobody wants to wait for his legs at a desk, so he runs like the wind.</summary>
    public const float RunningSpeed = 8;

    private const float WalkingSpeed = 1.8f;

    /// <summary>Seconds between two times that the place of a walker is saved: the game can be killed at any step.</summary>
    private const double Remembering = 3;

    /// <summary>
    /// Seconds. The map follows one fix behind and takes as long for a way as lay between its ends, at rest too: steps on
    /// a keyboard would be seen late if fixes came as seldom as a phone's.
    /// </summary>
    private const double Interval = 0.1;

    private const int NothingNew = 0;
    private const int LocationUpdated = 1;
    private const int NoPermission = 2;
    private const int NothingFound = -1;
    private const int UserRefused = 31;
    private const int PermissionsValid = 33;
    private const int SettingsValid = 36;
    private const int HeadingUpdated = 9;

    private static readonly object s_nothing = NothingNew;
    private static readonly string[] s_noLines = [];

    private readonly World _world;
    private readonly DesktopPlace _desk;
    private readonly Queue<object> _events = new([HeadingUpdated]);
    private float _speed;
    private float _bearing;
    private bool _paused;
    private int _lastFrame;
    private double _nextFix, _nextSave;

    /// <summary>
    /// Unix milliseconds. They stand still while the window is hidden or the machine hangs: the map would stay behind by as
    /// much from then on.
    /// </summary>
    private double _time = DeviceClock.NowMs;

    private int _trouble;

    public DesktopLocationPlugin(World world)
    {
        _world = world;
        _lastFrame = world.Clock.Frame;
        _desk = world.Use<DesktopPlace>();
    }

    public object? Call(string method, params object?[] arguments)
    {
        switch (method)
        {
            case "ProcessLocationEvents":
                Advance();
                return _events.TryDequeue(out var next) ? next : s_nothing;
            case "GetLocation":
                return new Fix(_desk.Place, (long)_time, _speed, _bearing);
            case "GetHeading":
                // Nobody turns a desk: its compass points north.
                return 0.0;
            case "OnPause":
                _paused = arguments[0] is true;
                // A device tells each time that it starts whether it may.
                if (!_paused)
                    Answer();
                return null;
            case "GetInfoMessages" or "GetErrorMessages":
                return s_noLines;
            case "RequestLocationPermission":
                Answer();
                return null;
            case "HasLocationPermissions":
                return !_desk.Refused;
            case "AreLocationSettingsValid":
                return true;
            case "IsLocationSettingsChangeAvailable":
                return false;
            case "GetLocationPermissionStatus":
                return _desk.Refused ? "LocationPermissionStatus.DENIED" : "LocationPermissionStatus.ALLOWED";
            case "GetLocationMode":
                return "LocationMode.LOCATION_MODE_HIGH_ACCURACY";
            case "GetWifiMode":
                return "WifiMode.UNKNOWN";
            case "GetWifiScanMode":
                return "WifiScanMode.UNKNOWN";
            default:
                return null;
        }
    }

    private void Answer()
    {
        if (_desk.Refused)
        {
            _events.Enqueue(UserRefused);
            return;
        }

        _events.Enqueue(PermissionsValid);
        _events.Enqueue(SettingsValid);
    }

    /// <summary>Once a frame, however often the game asks.</summary>
    private void Advance()
    {
        var clock = _world.Clock;
        if (_paused || clock.Frame == _lastFrame)
            return;

        _lastFrame = clock.Frame;
        _time += clock.Delta * 1000;
        Walk(clock.UnscaledDelta);
        if (clock.RealTime < _nextFix)
            return;

        _nextFix = clock.RealTime + Interval;
        // A device tells once what is wrong, and then again and again where it is.
        var trouble = _desk.Refused ? NoPermission : _desk.Lost ? NothingFound : 0;
        if (trouble == 0)
            _events.Enqueue(LocationUpdated);
        else if (trouble != _trouble)
            _events.Enqueue(trouble);
        _trouble = trouble;
    }

    private void Walk(float seconds)
    {
        var step = _desk.RidingSpeed > 0 ? Vector2.UnitY : _desk.Step;
        if (step == Vector2.Zero)
        {
            if (_speed > 0)
                Save();
            _speed = 0;
            return;
        }

        _speed = _desk.RidingSpeed > 0 ? _desk.RidingSpeed : _world.Use<InputService>().IsDown(Key.Shift) ? RunningSpeed : WalkingSpeed;
        _bearing = (float.RadiansToDegrees(float.Atan2(step.X, step.Y)) + _desk.LookDirection() + 360) % 360;
        var (east, north) = float.SinCos(float.DegreesToRadians(_bearing));
        _desk.Walk(east * _speed * seconds, north * _speed * seconds);
        if (_world.Clock.RealTime >= _nextSave)
            Save();
    }

    private void Save()
    {
        _nextSave = _world.Clock.RealTime + Remembering;
        _desk.Remember();
    }

    private sealed class Fix(GeoCoordinates place, long time, float speed, float bearing) : IAndroidObject
    {
        private const float AccuracyMeters = 5;

        public object? Call(string method, params object?[] arguments) => method switch
        {
            "getAltitude" => 10.0,
            "getAccuracy" => AccuracyMeters,
            "getLatitude" => place.Latitude,
            "getLongitude" => place.Longitude,
            "getTime" => time,
            "getSpeed" => speed,
            "getBearing" => bearing,
            _ => null,
        };
    }
}
