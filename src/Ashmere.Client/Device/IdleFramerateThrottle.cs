/*
 * Lowers the device's frame rate in steps while input is absent. OnCreate loads the rows whose ids
 * begin with ConfigName, shortest idle time first, so the name must be set before then. Each frame
 * either restarts the count on input or adds to it, and moves to the next row once the current
 * one's time is over. Enabled throttles stand in a list shared through the world; all of them
 * count, but only the last one sets the rate.
 */
namespace Ashmere.Client.Services;

/// <summary>
/// Saves the battery: the longer nobody touches the game, the fewer frames it draws. Of several throttles the one that
/// was enabled last decides.
/// </summary>
public sealed class IdleFramerateThrottle : SceneComponent
{
    private List<IdleFramerateThrottleConfig> _config = [];
    private float _timeSinceLastInput;
    private int _framesSinceLastInput;
    private int _currentConfig;
    /// <summary>
    /// Measured when the first row is left, or on the first read before that.
    /// </summary>
    private float _averageFramerateAtInput;

    /// <summary>No throttle acts while it is set.</summary>
    public static bool Disabled { get; set; }

    public static int DefaultTargetFramerate { get; private set; } = 30;

    /// <summary>What the ids of this throttle's rows begin with.</summary>
    public string ConfigName { get; set; } = "";

    /// <summary>How fast the device drew before it was slowed down.</summary>
    public float AverageFramerateAtInput
    {
        get
        {
            if (_averageFramerateAtInput <= 0 && _framesSinceLastInput > 0 && _timeSinceLastInput > 0)
                _averageFramerateAtInput = _framesSinceLastInput / _timeSinceLastInput;

            return _averageFramerateAtInput;
        }
    }

    public static IdleFramerateThrottle? GetActiveScheme() => World.Current.Use<Schemes>().Enabled is [.., var last] ? last : null;

    protected override void OnCreate()
    {
        DefaultTargetFramerate = Ged.Instance.Get<IdleFramerateThrottleConfig>("Default").TargetFramerate;
        if (ConfigName.Length > 0)
            _config = [.. Ged.Instance.Where<IdleFramerateThrottleConfig>(row => row.Id.StartsWith(ConfigName, StringComparison.Ordinal))
                .OrderBy(row => row.MaxIdleTimeSeconds)];

        // OnFrame indexes the rows without a check, so a throttle without rows must not live on.
        if (_config.Count == 0)
            Destroy();
    }

    protected override void OnEnable()
    {
        // A throttle that OnCreate destroyed must not enter the list, where it could become the
        // deciding one.
        if (Destroyed)
            return;

        World.Use<Schemes>().Enabled.Add(this);
        _framesSinceLastInput = 0;
        StartAnew();
    }

    protected override void OnDisable()
    {
        var schemes = World.Use<Schemes>().Enabled;
        schemes.Remove(this);
        // While others remain, the last of them sets its own rate in its next OnFrame.
        if (schemes.Count == 0)
            World.Use<Device>().FrameRate = DefaultTargetFramerate;
    }

    protected override void OnPause(bool paused) => StartAnew();

    protected override void OnFrame()
    {
        if (Disabled)
            return;

        if (World.Use<InputService>().IsBusy)
        {
            _framesSinceLastInput = 0;
            StartAnew();
        }
        else
        {
            _timeSinceLastInput += World.Clock.UnscaledDelta;
            _framesSinceLastInput++;
        }

        // Moves one row per frame at most, and the last row has no end. With rows of 10 and 60
        // seconds, the second applies once 10 seconds are exceeded and then stays until there is
        // input.
        if (_timeSinceLastInput > _config[_currentConfig].MaxIdleTimeSeconds && _currentConfig < _config.Count - 1)
        {
            // Taken before the first slowdown, since later frames would pull the average down: 600
            // frames in 10 seconds give 60.
            if (_currentConfig == 0)
                _averageFramerateAtInput = _framesSinceLastInput / _timeSinceLastInput;

            _currentConfig++;
        }

        var device = World.Use<Device>();
        if (GetActiveScheme() == this && device.FrameRate != _config[_currentConfig].TargetFramerate)
            device.FrameRate = _config[_currentConfig].TargetFramerate;
    }

    private void StartAnew()
    {
        _timeSinceLastInput = 0;
        _currentConfig = 0;
    }

    private sealed class Schemes : WorldService
    {
        /// <summary>In the order in which they were enabled.</summary>
        public List<IdleFramerateThrottle> Enabled { get; } = [];
    }
}
