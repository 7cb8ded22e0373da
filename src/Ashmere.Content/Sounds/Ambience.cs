using static Ashmere.Content.Sounds.Shapes;

namespace Ashmere.Content.Sounds;

/// <summary>What is heard on the map beneath the music: wind over the water, bells that nobody rings, and steps.</summary>
public static class Ambience
{
    public static readonly SoundDesign Wind = new("Map/Wind", _ => new SoundSketch(21, 11)
        .Noise(0, 1, time => 0.55f + 0.3f * MathF.Sin(time * 0.61f) + 0.15f * MathF.Sin(time * 1.7f), time => 420 + 190 * MathF.Sin(time * 0.61f + 0.4f), 0.5f)
        .Noise(0, 0.5f, time => 0.5f + 0.5f * MathF.Sin(time * 0.43f + 2), time => 1100 + 350 * MathF.Sin(time * 0.37f), 0.3f)
        .Muffle(2600))
    { Loops = true, Volume = 0.1f, PitchSpread = 0 };

    public static readonly SoundDesign Bells = new("Map/Bells", take => new SoundSketch(7, take)
        .Strike(0, 0.6f, 293.66f, Far).Strike(1.7f + 0.2f * take, 0.4f, take == 1 ? 220 : 369.99f, Far)
        .Muffle(1500).Room(0.9f, 3))
    { Takes = 3, Loops = true, Pause = (14, 45), Volume = 0.07f, PitchSpread = 0 };

    /// <summary>A boot on a road that nobody sweeps.</summary>
    public static readonly SoundDesign Step = new("Map/Step", take => new SoundSketch(0.3f, take + 80)
        .Noise(0, 1, Hit(0.06f, 0.004f), Glide(1500 + 200 * take, 500, 0.05f))
        .Noise(0.035f, 0.6f, Hit(0.09f, 0.01f), _ => 2600, 0.6f)
        .Strike(0, 0.35f, 120 + 10 * take, Body.Hollow))
    { Takes = 4, Volume = 0.09f, PitchSpread = 0.08f };

    private static readonly Mode[] Far = [new(0.5f, 0.4f, 4), new(1, 1, 3.4f), new(1.19f, 0.5f, 2.6f), new(2, 0.4f, 2), new(2.51f, 0.15f, 1.4f)];
}
