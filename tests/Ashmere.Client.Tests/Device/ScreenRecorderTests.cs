/*
 * Checks the film size and the enlarged cut-out of `ScreenRecorderBase` through a bare subclass
 * that may film 1280 by 720 at most.
 */
namespace Ashmere.Client.Tests.Services;

using System.Drawing;
using System.Numerics;
using Ashmere.Combat;
using Screen = Korvane.Engine.Screen;

public sealed class ScreenRecorderTests
{
    private readonly World _world = new();

    /// <summary>
    /// One factor shrinks both sides: 1280 / 2400 gives 576 in height, and 720 / 1920 gives 405 in
    /// width. A smaller screen isn't enlarged.
    /// </summary>
    [Theory]
    [InlineData(2400, 1080, 1280, 576)]
    [InlineData(1200, 700, 1200, 700)]
    [InlineData(1080, 1920, 405, 720)]
    public void A_film_is_as_large_as_the_screen_if_it_may_be(int width, int height, float filmWidth, float filmHeight)
    {
        _world.Use<Screen>().Size = new(width, height);
        Assert.Equal(new Vector2(filmWidth, filmHeight), CreateRecorder().VideoCaptureSize);
    }

    /// <summary>
    /// Zoom 2 leaves 640 of 1280 pixels, and a square of that is 640 / 720 = 0.889 high. The height
    /// is negative because the part runs downwards from `top`: from 1 to 0.111, or from 0.889 to 0.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.5f, 0.25f, 0.944f)]
    [InlineData(0, 0, 0, 1)]
    [InlineData(1, 1, 0.5f, 0.889f)]
    public void The_best_moment_is_enlarged_without_leaving_the_film(float right, float up, float left, float top)
    {
        _world.Use<Screen>().Size = new(1280, 720);
        var part = CreateRecorder().GetScreenShotUvRect(new(right, up), zoom: 2, aspect: 1);
        Assert.Equal((left, top, 0.5f, -0.889f), (part.X, MathF.Round(part.Y, 3), part.Width, MathF.Round(part.Height, 3)));
    }

    private Recorder CreateRecorder() => _world.ActiveScene.Add("Recorder").Add(new Recorder { CaptureMaxWidth = 1280, CaptureMaxHeight = 720 });

    private sealed class Recorder : ScreenRecorderBase<Recorder>;
}
