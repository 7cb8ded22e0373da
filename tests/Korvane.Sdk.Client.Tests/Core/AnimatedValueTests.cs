/*
 * Moves animated values through frames of a test world and checks the interpolation, which
 * advances on reading rather than by itself.
 */
namespace Korvane.Sdk.Client.Tests.Core;

using System.Numerics;
using Korvane.Engine;
using Korvane.Sdk.Math;

public sealed class AnimatedValueTests
{
    private readonly World _world = new();

    [Fact]
    public void The_clock_moves_once_per_frame_and_only_when_read()
    {
        var value = new AnimatedFloat(10, 20, 0.4f);
        _world.Frame(0.1f);
        _world.Frame(0.1f);
        value.Movement = value.Exponential;

        // Two frames went by before this first read but count as one: 0.1 of 0.4 s is a quarter,
        // squared 0.0625, hence 10.625. A second read in the same frame changes nothing.
        Assert.Equal(10.625f, value.GetValue(), 1e-4f);
        Assert.Equal(10.625f, value.GetValue(), 1e-4f);
        _world.Frame(0.1f);
        Assert.Equal(12.5f, value.GetValue(), 1e-4f);
        Assert.False(value.IsFinished);

        _world.Frame(0.3f);
        Assert.Equal(20, value.GetValue(), 1e-4f);
        Assert.True(value.IsFinished);
    }

    [Fact]
    public void Without_a_duration_it_is_finished_at_the_start()
    {
        var value = new AnimatedFloat(1, 2, 0);
        Assert.True(value.IsFinished);
        Assert.Equal(1, value.GetValue());

        value.ResetPositions(3, 4, 0.2f);
        // A negative duration keeps the one before, 0.2 s, so one frame leads halfway from 5 to 6.
        value.ResetPositions(5, 6, -1);
        _world.Frame(0.1f);
        Assert.Equal(5.5f, value.GetValue(), 1e-4f);
    }

    [Fact]
    public void Every_curve_ends_at_the_end()
    {
        var value = new AnimatedVector3(Vector3.Zero, Vector3.One, 0.1f);
        _world.Frame(0.2f);
        // The curves use the progress as last read, so it has to be read first.
        value.GetValue();

        Assert.All([value.EaseIn, value.EaseOut, value.Exponential, value.SmoothStep, value.SmoothStep2],
            curve => Assert.Equal(1, curve(), 1e-6f));
    }
}
