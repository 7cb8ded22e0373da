/*
 * Judges a device once, in its constructor, from its processors, memory, graphics version and chip
 * name. FindFluentLines picks a family by a word in the name and a line count by model number, and
 * the constructor turns that count into a smaller picture size if the screen has clearly more
 * lines. The overrides then answer from the stored fields alone. Without OpenGL ES the chip is not
 * looked up, so no size limit is set and the chip's slow marks stay false.
 */
namespace Ashmere.Client.Services;

using System.Text.RegularExpressions;
using Korvane.Sdk.Logging;

/// <summary>
/// Knows the graphics chips of phones by name, and how many lines each can draw fluently. Graphics cards of desktops are
/// none of them and draw everything.
/// </summary>
public sealed partial class PlatformInfoAndroid : PlatformInfoBase
{
    private const int LowMemory = 769;
    private const int SmallPicture = 1024 * 768;

    private static readonly ILog s_log = LogManager.GetLogger<PlatformInfoAndroid>();

    /// <summary>For each family: up to which model number how many lines are fluent. 0 stands for all of them.</summary>
    private static readonly (int Model, int Lines)[] s_mali =
        [(0, 0), (603, 640), (624, 800), (720, 1080), (760, 1600), (880, 1080), (int.MaxValue, 0)];

    /// <summary>
    /// Rows must ascend by model, as the first one that reaches the model counts.
    /// </summary>
    private static readonly (int Model, int Lines)[] s_adreno =
        [(0, 0), (219, 320), (220, 540), (304, 640), (309, 720), (320, 900), (330, 1024), (420, 1080), (int.MaxValue, 1440)];

    private readonly Vector2 _screen;
    private readonly int _processors;
    private readonly int _memory;
    private readonly bool _es2;
    private readonly bool _slowEs3;
    private readonly bool _tegra4;
    /// <summary>
    /// Both limits stay 0 when the picture needs no shrinking.
    /// </summary>
    private readonly int _limitedWidth;
    private readonly int _limitedHeight;

    public PlatformInfoAndroid(Device device, Vector2 screen)
    {
        _screen = screen;
        _processors = device.Processors;
        _memory = device.SystemMemory + device.GraphicsMemory;
        _es2 = device.GraphicsVersion.Contains("ES 2");
        s_log.Info(() => $"{device.GraphicsName}\n{device.GraphicsMaker}\n{device.GraphicsVersion}\n{device.GraphicsMemory}\n{device.GraphicsShaderLevel}");

        // A chip may have the name of a phone's and sit in a laptop, which speaks the whole of OpenGL.
        if (!device.GraphicsVersion.Contains("OpenGL ES"))
            return;

        // Lines are counted along the short side, so portrait and landscape give the same verdict.
        var (width, height) = ((int)float.Max(screen.X, screen.Y), (int)float.Min(screen.X, screen.Y));
        var target = FindFluentLines(device.GraphicsName.ToLowerInvariant(), height, out _slowEs3, out _tegra4);
        // An ES 2 chip without a limit of its own still gets one.
        if (target == 0 && _es2)
            target = 720;

        // A target of 0 means no limit, and a small gain isn't worth a blurrier picture: 1080
        // lines count as 1004.4 here, so a target of 1024 changes nothing while 900 does.
        if (target < 1 || height * 0.93f <= target)
            return;

        // Keeps the screen's shape, with the long side rounded up to a multiple of 16. For
        // 2340x1080 and a target of 720 it is 1560, or 97.5 sixteenths, which becomes 98 * 16 =
        // 1568.
        var longSide = (int)MathF.Ceiling((float)target / height * width * 0.0625f) * 16;
        (_limitedWidth, _limitedHeight) = screen.X < screen.Y ? (target, longSide) : (longSide, target);
        s_log.Info(() => $"PlatformInfo/Limiting screen resolution to {_limitedWidth}x{_limitedHeight}");
    }

    public override bool GetLimitedScreenSize(out int w, out int h)
    {
        (w, h) = (_limitedWidth, _limitedHeight);
        return w > 0 && h > 0;
    }

    /// <summary>
    /// ES 2 raises the bar: a memory of 1000 is low with it and enough without it.
    /// </summary>
    public override bool IsLowMemoryDevice() => _memory < LowMemory || (_es2 && _memory < 1025);

    public override bool IsSlowCPUDevice() => _processors < 3 || _memory < LowMemory;

    // All devices that the engine runs on have shadows and large textures.
    public override bool IsSlowGPUDevice() => (_es2 && !_tegra4) || _slowEs3 || _memory < LowMemory;

    public override bool IsSDResolutionDevice()
    {
        // Counts the pixels really drawn, so a large screen with a strong limit can be small here:
        // 960x540 is 518400, below the 786432 of SmallPicture.
        var pixels = _limitedWidth > 0 ? _limitedWidth * _limitedHeight : (int)(_screen.X * _screen.Y);
        var isSmall = pixels <= SmallPicture || _memory < LowMemory;
        s_log.Info(() => $"PlatformInfo/SD device: {isSmall}");
        return isSmall;
    }

    public override bool SupportsStencil() => !_tegra4;

    [GeneratedRegex(@"\d+")]
    private static partial Regex FirstNumber();

    /// <summary>
    /// Adreno 305 passes the row of 304, stops at 309 and gets 720. Model 0, a name without a
    /// number, stops at the first row and has no limit; the int.MaxValue row catches all newer
    /// models.
    /// </summary>
    private static int Look(int model, (int Model, int Lines)[] table) => Array.Find(table, row => model <= row.Model).Lines;

    private static void LogModel(string family, int model) => s_log.Info(() => $"PlatformInfo/{family} model: {model}");

    private int FindFluentLines(string chip, int height, out bool slowEs3, out bool tegra4)
    {
        slowEs3 = tegra4 = false;
        // Only the first run of digits counts, and one too long for an int gives 0, like none at
        // all.
        var model = FirstNumber().Match(chip) is { Success: true } digits && int.TryParse(digits.ValueSpan, out var number) ? number : 0;
        if (chip.Contains("vivante"))
        {
            // ES 2 is left out because IsSlowGPUDevice already counts it as slow.
            slowEs3 = model <= 7000 && !_es2;
            // Half the screen's lines but at least 540: 1440 gives 720, and 800 gives 540.
            return model <= 7000 ? int.Max(height / 2, 540) : 0;
        }

        if (chip.Contains("videocore"))
            return int.Max(height / 2, 540);

        if (chip.Contains("powervr"))
        {
            // These two names are given a model number, so that the switch below can treat them
            // like the numbered chips.
            model = chip.Contains("rogue han") ? 6200 : chip.Contains("rogue hood") ? 6400 : model;
            LogModel("PowerVR", model);
            return model switch
            {
                6100 => 720,
                6200 or 6230 => 800,
                6400 or 6430 => 1080,
                6630 => 1440,
                >= 535 and <= 544 => int.Max(height / 2, 480),
                _ => 0,
            };
        }

        if (chip.Contains("mali"))
        {
            LogModel("Mali", model);
            slowEs3 = model == 604;
            // The G series has small numbers that the table would take for old chips: 72 would
            // stop at the row of 603 and get 640.
            return chip.StartsWith("mali-g", StringComparison.Ordinal) && model >= 1 ? 1080 : Look(model, s_mali);
        }

        if (chip.Contains("adreno"))
        {
            LogModel("Adreno", model);
            slowEs3 = model is >= 226 and <= 309;
            return Look(model, s_adreno);
        }

        // The mark frees the chip from the ES 2 slowness rule but denies it the stencil. The 0
        // returned here becomes 720 in the constructor, as the mark requires ES 2.
        tegra4 = _es2 && chip.Contains("nvidia") && chip.Contains("tegra");
        return 0;
    }
}
