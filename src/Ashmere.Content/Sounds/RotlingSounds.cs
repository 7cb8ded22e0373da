namespace Ashmere.Content.Sounds;

using Ashmere.Audio;
using static Ashmere.Content.Sounds.Shapes;

/// <summary>
/// The dead breathe like wet reeds, and each kind has something about it that never stops. Around the hushling nothing is
/// heard at all.
/// </summary>
public static class RotlingSounds
{
    private static readonly Voice[] s_voices =
    [
        new(RotlingType.Regular, Size: 1, Rough: 1, (sketch, _, _, _) => sketch),
        // Something large turns over in it.
        new(RotlingType.Tank, Size: 1.75f, Rough: 1.5f, (sketch, at, seconds, gain) => sketch
            .Tone(at, 0.8f * gain, Breath(seconds, 0.5f).Flutter(9, 0.8f), Glide(74, 52, seconds), 0.7f)
            .Bubbles(at, seconds, (int)(7 * seconds), 0.5f * gain, 90, 240, 3)),
        // Plates and chains.
        new(RotlingType.Armored, Size: 1.15f, Rough: 0.7f, (sketch, at, seconds, gain) =>
        {
            for (float step = 0; step < seconds; step += 0.4f)
                sketch.Strike(at + step, 0.34f * gain, 1150, Body.Plate).Pieces(at + step + 0.02f, 0.2f, 6, 0.34f * gain, 2100, Body.Iron, (int)(step * 10) + 5);
            return sketch;
        }),
        // Dry thorns that rattle.
        new(RotlingType.Spiked, Size: 0.92f, Rough: 0.5f, (sketch, at, seconds, gain) =>
        {
            for (float time = 0; time < seconds; time += 0.045f)
                sketch.Strike(at + time, 0.42f * gain * (0.4f + 0.6f * MathF.Abs(MathF.Sin(time * 5))), 1500 + 700 * MathF.Sin(time * 31), Body.Wood);
            return sketch;
        }),
        // It boils, and the pressure hisses out.
        new(RotlingType.Explosive, Size: 1.3f, Rough: 0.8f, (sketch, at, seconds, gain) => sketch
            .Bubbles(at, seconds, (int)(26 * seconds), 0.42f * gain, 150, 520, 7)
            .Noise(at, 0.5f * gain, Breath(seconds, 0.8f).Flutter(7, 0.6f), Glide(5200, 7000, seconds), 0.3f)),
        // Quick and thin: it pants.
        new(RotlingType.Slim, Size: 0.62f, Rough: 0.35f, (sketch, at, seconds, gain) =>
        {
            for (float time = 0; time < seconds; time += 0.19f)
                sketch.Noise(at + time, 0.8f * gain, Breath(0.13f, 0.3f), Glide(2600, 3700, 0.13f), 0.35f);
            return sketch;
        }),
        // What it is made of drips.
        new(RotlingType.Rotten, Size: 0.85f, Rough: 0.8f, (sketch, at, seconds, gain) =>
        {
            for (float time = 0; time < seconds; time += 0.13f)
                sketch.Tone(at + time, 0.6f * gain, Hit(0.07f, 0.002f), Glide(700 + 500 * MathF.Sin(time * 23), 1900, 0.05f))
                    .Noise(at + time, 0.6f * gain, Hit(0.03f), _ => 2100, 0.5f);
            return sketch;
        }),
    ];

    public static IEnumerable<SoundDesign> All => s_voices.SelectMany(SoundsOf).Concat(
    [
        new("Combat/RotlingHushlingHit", take => new SoundSketch(0.5f, take).Strike(0, 1, 88, Body.Skin).Strike(0, 0.7f, 560, Body.Hollow)
            .Noise(0, 1, Hit(0.06f, 0.0005f), Glide(1900, 300, 0.05f))) { Takes = 2, Volume = 1.6f, Apart = 0.03f },
        // The air that it held back.
        new("Combat/RotlingHushlingDie", _ => new SoundSketch(1.6f, 3)
            .Noise(0, 2.2f, Hit(0.05f, 0.0005f), Glide(3600, 500, 0.04f), 1.1f).Strike(0, 1.1f, 150, Body.Hollow)
            .Noise(0.04f, 1, Line((0, 0), (1, 1), (1.06f, 0)), Glide(300, 2400, 1), 0.4f)
            .Strike(1.08f, 0.8f, 60, Body.Skin)) { Volume = 2 },
        new("Combat/RotlingTankStep", take => new SoundSketch(0.5f, take)
            .Strike(0, 1, 58 + 4 * take, Body.Skin).Noise(0, 0.9f, Hit(0.1f, 0.003f), Glide(900, 160, 0.08f))
            .Pieces(0.02f, 0.2f, 5, 0.12f, 700, Body.Wood, take)) { Takes = 4, Volume = 1, PitchSpread = 0.08f },
        new("Combat/RotlingArmoredStep", take => new SoundSketch(0.6f, take + 6)
            .Strike(0, 0.5f, 1050 + 90 * take, Body.Plate).Pieces(0.01f, 0.18f, 5, 0.4f, 2100, Body.Iron, take + 5)
            .Noise(0, 0.7f, Hit(0.07f, 0.004f), Glide(900, 300, 0.06f))) { Takes = 4, Volume = 0.6f, PitchSpread = 0.08f },
        new("Combat/RotlingAttack", take => new SoundSketch(0.9f, take + 60)
            .Reed(0, 0.45f, 1, 0.8f)
            .Noise(0.1f, 0.8f, Breath(0.2f, 0.6f), Glide(400, 1300, 0.2f), 0.5f)) { Takes = 2, Volume = 0.8f, PitchSpread = 0.08f, Apart = 0.08f },
    ]);

    /// <summary>What the figure of a rotling of this type plays.</summary>
    public static RotlingAudioProfile ProfileOf(RotlingType type) => new()
    {
        HitAudioEvent = $"Combat/Rotling{type}Hit",
        DieAudioEvent = $"Combat/Rotling{type}Die",
        IdleAudioEvent = type == RotlingType.Hushling ? "" : $"Combat/Rotling{type}Idle",
        AlertedAudioEvent = type == RotlingType.Hushling ? "" : $"Combat/Rotling{type}Alerted",
    };

    /// <summary>A breath through reeds that stand in water.</summary>
    /// <param name="size">1 is a grown person; larger is deeper.</param>
    /// <param name="rough">How much of a growl is in it.</param>
    public static SoundSketch Reed(this SoundSketch sketch, float at, float seconds, float rough, float size = 1)
    {
        var tube = 1 / size;
        var breath = Breath(seconds, 0.35f).Flutter(19 * tube, 0.75f);
        return sketch
            .Noise(at, 1.5f, breath, Line((0, 330 * tube), (seconds * 0.4f, 520 * tube), (seconds, 280 * tube)), 0.22f)
            .Noise(at, 0.8f, breath, Line((0, 900 * tube), (seconds * 0.4f, 1350 * tube), (seconds, 760 * tube)), 0.18f)
            .Noise(at, 0.25f, breath, _ => 2700 * tube, 0.4f)
            .Tone(at, 0.3f * rough, breath, Line((0, 66 * tube), (seconds * 0.4f, 92 * tube), (seconds, 54 * tube)), 0.8f)
            .Bubbles(at + seconds * 0.2f, seconds * 0.6f, 6, 0.05f, 350 * tube, 900 * tube, (int)(seconds * 100))
            .Muffle(5200);
    }

    private static IEnumerable<SoundDesign> SoundsOf(Voice voice)
    {
        (var type, var size, var rough, var trait) = voice;
        // Most of a herd has this voice.
        int takes = type == RotlingType.Regular ? 4 : 2, seed = 100 * (int)type;
        yield return new($"Combat/Rotling{type}Idle", take => trait(new SoundSketch(2, seed + take + 20).Reed(0, 1.1f + 0.2f * take, 0.25f * rough, size), 0, 1.7f, 0.7f))
        { Takes = 2, Volume = 0.8f, PitchSpread = 0.08f, MostAtOnce = 3 };
        yield return new($"Combat/Rotling{type}Alerted", take => trait(
            new SoundSketch(2, seed + take + 30).Reed(0, 0.4f, 0.9f * rough, size * 0.9f).Reed(0.32f, 0.7f + 0.1f * take, rough, size), 0, 1.7f, 1))
        { Takes = takes, Volume = 0.75f, PitchSpread = 0.08f, MostAtOnce = 3, Apart = 0.15f };
        yield return new($"Combat/Rotling{type}Hit", take => trait(new SoundSketch(0.8f, seed + take + 40)
            .Strike(0, 0.8f, 240 / size + 20 * take, Body.Wood)
            .Noise(0, 1.2f, Hit(0.07f), Glide(1500, 260, 0.05f))
            .Bubbles(0.01f, 0.08f, 4, 0.3f, 260, 700, seed + take)
            .Reed(0.02f, 0.36f, 0.8f * rough, size * 0.85f), 0.01f, 0.3f, 1))
        { Takes = takes, Volume = 1.7f, PitchSpread = 0.08f, MostAtOnce = 3, Apart = 0.03f };
        // It is dead from the first moment on; the fall comes after.
        yield return new($"Combat/Rotling{type}Die", take => trait(new SoundSketch(1.6f, seed + take + 50)
            .Noise(0, 2.6f, Hit(0.05f, 0.0005f), Glide(3600, 500, 0.04f), 1.1f)
            .Strike(0, 1.1f, 300 / size + 25 * take, Body.Wood)
            .Strike(0.012f, 0.9f, 130 / size, Body.Hollow)
            .Bubbles(0.02f, 0.14f, 6, 0.3f, 300, 900, seed + take + 2)
            .Reed(0.04f, 0.75f, 0.9f * rough, size * 0.95f)
            .Strike(0.62f, 0.6f, 88 / size, Body.Skin)
            .Noise(0.62f, 0.9f, Hit(0.2f), Glide(1400, 260, 0.12f))
            .Pieces(0.64f, 0.3f, 5, 0.25f, 330, Body.Wood, take + 3), 0.05f, 0.8f, 0.9f))
        { Takes = takes, Volume = 2.2f, PitchSpread = 0.08f, MostAtOnce = 3, Apart = 0.03f };
    }

    /// <summary>Adds what a kind is known by, for some seconds.</summary>
    private delegate SoundSketch Trait(SoundSketch sketch, float at, float seconds, float gain);

    /// <param name="Size">Of the throat: 1 is a grown person.</param>
    /// <param name="Rough">How much it growls.</param>
    private sealed record Voice(RotlingType Type, float Size, float Rough, Trait Trait);
}
