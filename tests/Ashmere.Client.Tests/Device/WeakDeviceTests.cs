/*
 * Checks two ways of sparing a device: a smaller picture for weak graphics chips, and fewer frames
 * while nobody touches anything. The first reads limits from `PlatformInfoAndroid` for a described
 * device. The second plays frames with `PlayFor` and reads the frame rate that
 * `IdleFramerateThrottle` has set on the device.
 */
namespace Ashmere.Client.Tests.Services;

using Ashmere.Client.Services;
using Ashmere.Model.Content;

public sealed class WeakDeviceTests
{
    private readonly World _world = new();

    /// <summary>
    /// The shorter side drops to the chip's limit, and the longer one follows, rounded to a
    /// multiple of 8: 2960 × 0.75 = 2220 becomes 2224, and 1920 × 800 / 1080 = 1422.2 becomes 1424.
    /// Zeros mean no limit. A slow chip can go without one, as the 720 by 1280 row shows.
    /// </summary>
    [Theory]
    [InlineData("Mali-G72", "OpenGL ES 3.2", 1440, 2960, 1080, 2224, false)]
    [InlineData("Adreno (TM) 640", "OpenGL ES 3.2", 1080, 2340, 0, 0, false)]
    [InlineData("Adreno (TM) 306", "OpenGL ES 3.0", 720, 1280, 0, 0, true)]
    [InlineData("Mali-604", "OpenGL ES 3.0", 1600, 2560, 800, 1280, true)]
    [InlineData("PowerVR Rogue Han", "OpenGL ES 3.0", 1920, 1080, 1424, 800, false)]
    [InlineData("Somebody's", "OpenGL ES 2.0", 1080, 1920, 720, 1280, true)]
    [InlineData("GeForce RTX 4090", "4.6", 3840, 2160, 0, 0, false)]
    [InlineData("D3D12 (Qualcomm(R) Adreno(TM) X1-85 GPU)", "4.6 (Core Profile) Mesa 24.2.2", 2880, 1800, 0, 0, false)]
    public void Weak_graphics_chips_draw_a_smaller_picture(string chip, string version, int width, int height, int limitedWidth, int limitedHeight, bool isSlow)
    {
        var device = _world.Use<Device>();
        (device.GraphicsName, device.GraphicsVersion, device.SystemMemory) = (chip, version, 4096);
        var info = new PlatformInfoAndroid(device, new(width, height));
        Assert.Equal(limitedWidth > 0, info.GetLimitedScreenSize(out var w, out var h));
        Assert.Equal((limitedWidth, limitedHeight, isSlow), (w, h, info.IsSlowGPUDevice()));
    }

    [Fact]
    public void Who_does_nothing_gets_fewer_frames_until_the_next_touch()
    {
        Ged.Instance = new Ged
        {
            IdleFramerateThrottleConfig =
            [
                new() { Id = "Default", TargetFramerate = 30 },
                new() { Id = "Map.Idle", TargetFramerate = 15, MaxIdleTimeSeconds = 60 },
                new() { Id = "Map.Active", TargetFramerate = 60, MaxIdleTimeSeconds = 10 },
            ],
        };
        Ged.Instance.Initialize();
        IdleFramerateThrottle.Disabled = false;
        var map = _world.ActiveScene.Add(new SceneObject("Map"));
        // The name picks the entries `Map.Active` and `Map.Idle` from the config.
        var throttle = map.Add(new IdleFramerateThrottle { ConfigName = "Map" });

        Assert.Equal(60, PlayFor(9));
        // Eleven seconds without input are past the 10 that the active entry allows.
        Assert.Equal(15, PlayFor(2));
        // Frames of 0.1 seconds make ten a second, whatever rate was asked of the device.
        Assert.Equal(10, throttle.AverageFramerateAtInput, 1);
        Assert.Equal(15, PlayFor(100));
        _world.Use<InputService>().KeyDown(Key.W);
        Assert.Equal(60, PlayFor(0.1f));
        map.Active = false;
        // With the map hidden the default applies at once, without another frame.
        Assert.Equal(30, _world.Use<Device>().FrameRate);
    }

    private int PlayFor(float seconds)
    {
        for (; seconds > 0; seconds -= 0.1f)
            _world.Frame(0.1f);

        return _world.Use<Device>().FrameRate;
    }
}
