namespace Korvane.Engine.Host.Tests;

public sealed class SceneQualityTests
{
    [Fact]
    public void Pixels_follow_the_time_that_frames_take()
    {
        var quality = new SceneQuality();
        Assert.Equal(1, quality.Scale);
        Run(0.008);
        Assert.Equal(1.5f, quality.Scale);
        Run(0.016); // neither slow nor fast: stay
        Assert.Equal(1.5f, quality.Scale);
        quality.Forget();
        Assert.Equal(1, quality.Scale);
        Run(0.040);
        Run(0.040);
        quality.Forget();
        Assert.Equal(0.7f, quality.Scale);

        void Run(double seconds)
        {
            for (var i = 0; i < 30; i++)
                quality.Learn(i == 7 ? 0.5 : seconds);
        }
    }
}
