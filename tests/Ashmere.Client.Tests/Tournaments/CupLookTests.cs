/*
 * Checks that the look of a tournament page survives being written as one comma-separated line and
 * read back, and that a faulty line yields the preset instead.
 */
namespace Ashmere.Client.Tests.Tournaments;

using System.Numerics;
using Ashmere.UX;

public sealed class CupLookTests
{
    private static readonly TournamentLandingPageEnvironmentSettings Preset = new();

    [Fact]
    public void A_look_comes_back_from_its_line()
    {
        var look = new TournamentLandingPageEnvironmentSettings
        {
            SunScaleOffset = new Vector4(1, -2.5f, 0.12345f, 9), SkylineCutoff = 0.5f, SunGlowColor = new Color(1, 0, 0.2f, 0.4f), FogColor = new Color(0, 0.2f, 1, 0.3f),
            SunGlowIsEnabled = false, FirstParticleEffect = 3, ThirdParticleEffect = -12,
        };
        Assert.Equal(81, look.ToCSV().Split(',').Length);
        Assert.True(TournamentLandingPageEnvironmentSettings.TryParse("  " + look.ToCSV(), Preset, out var read));
        // Numbers are written with four decimals, so 0.12345 comes back as 0.1235.
        Assert.Equal(new Vector4(1, -2.5f, 0.1235f, 9), read.SunScaleOffset);
        // Only the glow of the sun may be see-through.
        Assert.Equal((0.5f, look.SunGlowColor, look.FogColor.WithAlpha(1)), (read.SkylineCutoff, read.SunGlowColor, read.FogColor));
        // The effect that was never set reads as 0, and -12 loses its sign.
        Assert.Equal((false, 3, 0, 12), (read.SunGlowIsEnabled, read.FirstParticleEffect, read.SecondParticleEffect, read.ThirdParticleEffect));
        // The rotations are compared by where they turn the Z axis, because a quaternion and its
        // negative differ in numbers but turn alike.
        Assert.True(Vector3.Distance(
            Vector3.Transform(Vector3.UnitZ, look.DirectionalLightQuaternion), Vector3.Transform(Vector3.UnitZ, read.DirectionalLightQuaternion)) < 0.001f);
    }

    [Theory]
    [InlineData("")]
    [InlineData("a number less")]
    [InlineData("a digit more")]
    [InlineData("something behind it")]
    public void A_line_with_a_fault_gives_the_preset(string fault)
    {
        // A valid line is the starting point, so each case fails for its one fault; even a single
        // space at the end counts, though spaces in front are accepted.
        var line = Preset.ToCSV();
        line = fault switch
        {
            "a number less" => line[(line.IndexOf(',') + 1)..],
            "a digit more" => line.Replace(Preset.FogColor.ToRgbHexString(), Preset.FogColor.ToRgbHexString() + "0"),
            "something behind it" => line + " ",
            _ => "",
        };
        Assert.False(TournamentLandingPageEnvironmentSettings.TryParse(line, Preset, out var read));
        // The caller gets the preset object itself, not an equal copy.
        Assert.Same(Preset, read);
    }
}
