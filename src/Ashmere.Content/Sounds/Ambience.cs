namespace Ashmere.Content.Sounds;

using static Ashmere.Content.Sounds.Shapes;

/// <summary>
/// What is heard of a place by itself: wind over the water, gulls by day, frogs by night, and a town that nobody looks after.
/// </summary>
public static class Ambience
{
    public static readonly SoundDesign Wind = new("Place/Wind", _ => new SoundSketch(21, 11)
        .Noise(0, 1, time => 0.62f + 0.22f * MathF.Sin(time * 0.61f) + 0.1f * MathF.Sin(time * 1.7f), time => 420 + 190 * MathF.Sin(time * 0.61f + 0.4f), 0.5f)
        .Noise(0, 0.5f, time => 0.5f + 0.5f * MathF.Sin(time * 0.43f + 2), time => 1100 + 350 * MathF.Sin(time * 0.37f), 0.3f)
        .Muffle(2600))
    { Loops = true, HasTime = true, Volume = 0.17f, PitchSpread = 0 };

    /// <summary>Small waves against a quay.</summary>
    public static readonly SoundDesign Water = new("Place/Waves", _ =>
    {
        var sketch = new SoundSketch(17, 21);
        var random = new Random(4);
        for (float time = 0; time < 16.5f; time += 0.9f + 0.9f * random.NextSingle())
        {
            var size = 0.5f + 0.5f * random.NextSingle();
            sketch.Noise(time, size, Breath(1.3f, 0.25f), Glide(1700 * size, 480, 1.1f), 0.7f).Bubbles(time + 0.15f, 0.7f, 5, 0.16f * size, 380, 1300, (int)(time * 10));
        }

        return sketch;
    })
    { Loops = true, HasTime = true, Volume = 0.22f, PitchSpread = 0 };

    /// <summary>It takes all other sounds along and whistles in the wires.</summary>
    public static readonly SoundDesign Snow = new("Place/Snowfall", _ => new SoundSketch(19, 31)
        .Noise(0, 1, time => 0.5f + 0.35f * MathF.Sin(time * 0.7f) + 0.15f * MathF.Sin(time * 1.9f), time => 640 + 210 * MathF.Sin(time * 0.7f + 0.3f), 0.07f)
        .Noise(0, 0.7f, time => 0.5f + 0.3f * MathF.Sin(time * 0.5f + 1), _ => 3100, 0.6f))
    { Loops = true, HasTime = true, Volume = 0.13f, PitchSpread = 0 };

    private static readonly Mode[] s_far = [new(0.5f, 0.4f, 4), new(1, 1, 3.4f), new(1.19f, 0.5f, 2.6f), new(2, 0.4f, 2), new(2.51f, 0.15f, 1.4f)];

    private static readonly SoundDesign s_bells = new("Place/Bells", take => new SoundSketch(7, take)
        .Strike(0, 0.6f, 293.66f, s_far).Strike(1.7f + 0.2f * take, 0.4f, take == 1 ? 220 : 369.99f, s_far)
        .Muffle(1500).Room(0.9f, 3))
    { Takes = 3, Loops = true, HasTime = true, Pause = (14, 45), Volume = 0.22f, PitchSpread = 0 };

    private static readonly SoundDesign s_gulls = new("Place/Gulls", take =>
    {
        var sketch = new SoundSketch(3.4f, take + 40);
        for (var i = 0; i < 3 + take; i++)
        {
            float at = 0.42f * i, high = 1500 - 60 * i + 90 * take;
            sketch.Tone(at, 0.7f, Breath(0.34f, 0.3f), Line((0, high * 0.75f), (0.09f, high), (0.34f, high * 0.62f)), 0.35f).Noise(at, 0.25f, Breath(0.3f), _ => high * 1.6f, 0.3f);
        }

        return sketch.Muffle(3600).Room(0.5f, 3);
    })
    { Takes = 3, Loops = true, HasTime = true, Pause = (7, 24), Volume = 0.24f, PitchSpread = 0.08f };

    private static readonly SoundDesign s_birds = new("Place/Birds", take =>
    {
        var sketch = new SoundSketch(2.6f, take + 50);
        var random = new Random(take);
        for (float at = 0; at < 1.5f; at += 0.13f + 0.16f * random.NextSingle())
        {
            var pitch = 2300 + 1500 * random.NextSingle();
            sketch.Tone(at, 0.5f + 0.5f * random.NextSingle(), Breath(0.1f), Glide(pitch, pitch * (0.8f + 0.5f * random.NextSingle()), 0.1f));
        }

        return sketch.Room(0.4f, 2.4f);
    })
    { Takes = 5, Loops = true, HasTime = true, Pause = (3, 11), Volume = 0.27f, PitchSpread = 0.06f };

    private static readonly SoundDesign s_frogs = new("Place/Frogs", take =>
    {
        var sketch = new SoundSketch(3, take + 60);
        for (var i = 0; i < 4 + take; i++)
            sketch.Noise(0.34f * i, 1, Breath(0.22f, 0.4f).Flutter(34, 1), Glide(620 + 70 * take, 880 + 70 * take, 0.2f), 0.12f)
                .Noise(0.34f * i, 0.5f, Breath(0.22f, 0.4f).Flutter(34, 1), _ => 2100, 0.2f);
        return sketch.Room(0.35f, 2.4f);
    })
    { Takes = 4, Loops = true, HasTime = true, Pause = (1, 7), Volume = 0.25f, PitchSpread = 0.08f };

    /// <summary>A sign on rusty hinges, a shutter that nobody closes.</summary>
    private static readonly SoundDesign s_town = new("Place/Town", take => (take % 2 == 0
            ? new SoundSketch(3, take + 70).Creak(0, 0.9f, 0.5f, 14, 40, 560 + 60 * take, take).Creak(1.15f, 0.8f, 0.4f, 30, 12, 500 + 60 * take, take + 1)
            : new SoundSketch(3, take + 70).Strike(0, 1, 190, Body.Hollow).Strike(0.31f, 0.6f, 185, Body.Hollow).Strike(0.74f, 0.3f, 196, Body.Hollow)
            .Strike(0, 0.4f, 420, Body.Wood))
        .Muffle(2400).Room(0.6f, 3))
    { Takes = 4, Loops = true, HasTime = true, Pause = (9, 30), Volume = 0.25f, PitchSpread = 0.08f };

    /// <summary>By the time of day as the game calls it, or by the weather.</summary>
    public static readonly (string Event, SoundDesign[] Sounds)[] All =
    [
        ("Place/Day", [Wind, s_birds, s_gulls, s_town]), ("Place/DuskOrDawn", [Wind, s_birds, s_bells, s_town]), ("Place/Night", [Wind, s_frogs, s_bells, s_town]),
        ("Place/Water", [Water]), ("Place/Snow", [Snow]),
    ];

    /// <summary>A boot on a road that nobody sweeps, in grass, and in snow.</summary>
    public static readonly SoundDesign[] Steps =
    [
        new("Map/Step", take => new SoundSketch(0.3f, take + 80)
            .Noise(0, 1.2f, Hit(0.06f, 0.002f), Glide(1900 + 200 * take, 700, 0.05f)).Noise(0.035f, 0.9f, Hit(0.09f, 0.01f), _ => 2600, 0.6f)
            .Strike(0, 0.25f, 120 + 10 * take, Body.Hollow)) { Takes = 4, Volume = 0.2f, PitchSpread = 0.08f },
        new("Map/StepGrass", take => new SoundSketch(0.4f, take + 84)
            .Noise(0, 1, Breath(0.22f, 0.2f).Flutter(43, 0.7f), Glide(4200, 2600, 0.2f), 0.8f)
            .Strike(0, 0.4f, 95 + 8 * take, Body.Skin)) { Takes = 4, Volume = 0.18f, PitchSpread = 0.08f },
        new("Map/StepSnow", take => new SoundSketch(0.4f, take + 88)
            .Creak(0, 0.2f, 0.5f, 130, 190, 900 + 60 * take, take)
            .Noise(0, 0.9f, Breath(0.24f, 0.3f).Flutter(71, 0.9f), Glide(1300, 2300, 0.2f), 0.5f)) { Takes = 4, Volume = 0.18f, PitchSpread = 0.08f },
    ];
}
