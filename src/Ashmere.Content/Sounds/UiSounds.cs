namespace Ashmere.Content.Sounds;

using static Ashmere.Content.Sounds.Shapes;

/// <summary>Wood for what is touched, cloth for what slides, a small brass bell for what is won. All bells ring in D.</summary>
public static class UiSounds
{
    private const float D5 = 587.33f, FSharp5 = 739.99f, A5 = 880, D6 = 1174.66f, D2 = 73.42f;

    public static readonly SoundDesign[] All =
    [
        new("UI/Click", take => new SoundSketch(0.3f, take)
            .Strike(0, 1, 410 + 18 * take, Body.Wood)
            .Strike(0.001f, 0.5f, 205 + 9 * take, Body.Hollow)
            .Noise(0, 0.5f, Hit(0.012f, 0.0005f), _ => 2600)
            .Muffle(5200)) { Takes = 3, Volume = 0.55f },
        new("UI/Confirm", take => new SoundSketch(0.8f, take + 7)
            .Strike(0, 1, 165 + 5 * take, Body.Hollow).Strike(0, 0.7f, 330, Body.Wood).Strike(0.012f, 0.16f, D5, Body.Bell)
            .Noise(0, 0.6f, Hit(0.05f, 0.001f), Glide(1800, 500, 0.04f))) { Takes = 2, Volume = 0.55f },
        new("UI/Back", take => new SoundSketch(0.3f, take + 8)
            .Strike(0, 0.8f, 360 + 12 * take, Body.Wood).Strike(0.045f, 0.6f, 270 + 12 * take, Body.Wood).Muffle(3200)) { Takes = 2, Volume = 0.42f },
        // A lid that stays shut.
        new("UI/Refused", take => new SoundSketch(0.6f, take + 9)
            .Strike(0, 1, 420, Body.Wood).Strike(0, 0.6f, 196, Body.Hollow).Strike(0.13f, 1, 310, Body.Wood).Strike(0.13f, 0.6f, 147, Body.Hollow)
            .Noise(0.13f, 0.5f, Hit(0.04f), Glide(900, 300, 0.04f))) { Takes = 2, Volume = 0.6f },
        // A slip of paper under the door.
        new("UI/Note", take => new SoundSketch(0.8f, take + 10)
            .Noise(0, 0.8f, Breath(0.12f, 0.3f), Glide(1400, 2600, 0.12f), 0.6f)
            .Strike(0.1f, 0.6f, 520 + 20 * take, Body.Wood).Strike(0.1f, 0.25f, A5, Body.Bell)) { Takes = 2, Volume = 0.4f, Apart = 0.2f },
        new("UI/Switch", take => new SoundSketch(0.2f, take + 3)
            .Strike(0, 1, 980 + 40 * take, Body.Wood)
            .Strike(0.022f, 0.6f, 1450 + 40 * take, Body.Wood)
            .Noise(0, 0.5f, Hit(0.008f, 0.0005f), _ => 3600)) { Takes = 2, Volume = 0.45f },
        // By what waits there: a skin, a purse, a door.
        new("UI/MarkerThreat", take => new SoundSketch(0.7f, take + 4)
            .Strike(0, 1, 125, Body.Skin).Strike(0, 0.5f, 390, Body.Wood).Reed(0.03f, 0.3f, 0.6f, 0.9f)) { Takes = 2, Volume = 0.5f },
        new("UI/MarkerLoot", take => new SoundSketch(0.6f, take + 5)
            .Strike(0, 0.7f, 360, Body.Wood).Pieces(0.01f, 0.2f, 6, 0.5f, 2500, Body.Bell, take + 2)) { Takes = 2, Volume = 0.45f },
        new("UI/MarkerPlace", take => new SoundSketch(0.6f, take + 6)
            .Strike(0, 0.9f, 230, Body.Hollow).Strike(0, 0.6f, 520, Body.Wood).Strike(0.13f, 1, 235, Body.Hollow).Strike(0.13f, 0.6f, 530, Body.Wood)) { Takes = 2, Volume = 0.5f },
        new("UI/Sheet", take => new SoundSketch(0.6f, take)
            .Noise(0, 1, Breath(0.34f, 0.35f).Flutter(23, 0.45f), Line((0, 420), (0.15f, 1500), (0.34f, 700)), 0.9f)
            .Noise(0.2f, 1.4f, Hit(0.09f, 0.012f), Glide(900, 180, 0.06f))
            .Muffle(4200)) { Takes = 2, Volume = 0.35f },
        new("UI/Error", _ => new SoundSketch(1)
            .Noise(0, 1, Hit(0.75f, 0.015f).Flutter(31, 0.4f), Glide(6200, 3400, 0.7f), 0.5f)
            .Noise(0, 0.7f, Hit(0.09f, 0.004f), Glide(900, 300, 0.08f))
            .Strike(0, 0.35f, 190, Body.Hollow)) { Volume = 0.45f },
        new("UI/CardTap", take => new SoundSketch(0.4f, take)
            .Noise(0, 1.4f, Hit(0.035f, 0.001f), Glide(3600, 1500, 0.03f))
            .Strike(0.012f, 0.6f, 620 + 25 * take, Body.Wood)
            .Noise(0.03f, 0.5f, Hit(0.1f, 0.02f), Glide(2500, 900, 0.1f))) { Takes = 3, Volume = 0.55f },
        new("UI/CardRare", _ => Pips(2)) { Volume = 0.75f, PitchSpread = 0, IsFanfare = true },
        new("UI/CardEpic", _ => Pips(3)) { Volume = 0.75f, PitchSpread = 0, IsFanfare = true },
        new("UI/CardLegendary", _ => Pips(4)) { Volume = 0.8f, PitchSpread = 0, IsFanfare = true },
        new("UI/ChestLid", _ => new SoundSketch(2.8f)
            .Strike(0, 0.8f, 900, Body.Iron)
            .Strike(0.07f, 0.5f, 640, Body.Iron)
            .Creak(0.16f, 0.3f, 0.16f, 28, 60, 480)
            .Strike(0.5f, 1.5f, 92, Body.Hollow)
            .Noise(0.5f, 0.8f, Hit(0.12f), Glide(700, 160, 0.1f))
            .Chime(0.62f, 0.36f, D5, FSharp5, A5)
            .Room(0.16f)) { Volume = 0.85f, PitchSpread = 0 },
        new("UI/CollectStash", _ => new SoundSketch(2, 4)
            .Noise(0, 0.7f, Breath(0.2f), Glide(600, 1500, 0.2f))
            .Strike(0.05f, 0.9f, 150, Body.Hollow)
            .Pieces(0.09f, 0.4f, 9, 0.16f, 2300, Body.Bell, 3)
            .Chime(0.3f, 0.3f, A5, D6)
            .Room(0.12f)) { Volume = 0.75f, PitchSpread = 0 },
        new("UI/CollectTask", _ => new SoundSketch(2)
            .Strike(0, 0.5f, 480, Body.Wood)
            .Chime(0.02f, 0.5f, D5, FSharp5, A5)
            .Room(0.14f)) { Volume = 0.75f, PitchSpread = 0 },
        new("UI/UpgradeItem", _ => new SoundSketch(2.6f, 2)
            .Hammer(0, 0.7f).Hammer(0.21f, 0.85f).Hammer(0.42f, 1)
            .LakeNote(0.6f, 0.7f, D2 * 2)
            .Chime(0.62f, 0.3f, D5, A5, D6)
            .Room(0.14f)) { Volume = 0.85f, PitchSpread = 0 },
        new("UI/Heal", _ => new SoundSketch(2, 5)
            .Bubbles(0, 0.7f, 22, 0.16f, 420, 1500, 6)
            .Noise(0, 0.3f, Breath(0.7f), Glide(700, 1300, 0.6f))
            .Strike(0.15f, 0.5f, D5 / 2, Body.Bar).Strike(0.29f, 0.5f, FSharp5 / 2, Body.Bar).Strike(0.43f, 0.6f, A5 / 2, Body.Bar)
            .Room(0.2f)) { Volume = 0.7f, PitchSpread = 0 },
        new("UI/FarhavenMap", _ => new SoundSketch(2.4f, 7)
            .Paper(0, 0.22f, 0.8f).Paper(0.2f, 0.18f, 1).Paper(0.4f, 0.3f, 0.7f)
            .LakeNote(0.5f, 0.55f, D2 * 1.5f)
            .Room(0.1f)) { Volume = 0.75f, PitchSpread = 0 },
        new("UI/RotlingIntroRotlingPop", _ => new SoundSketch(1.8f, 8)
            .Strike(0, 1.6f, 62, Body.Skin)
            .Noise(0, 1, Hit(0.12f), Glide(800, 120, 0.1f))
            .Reed(0.08f, 0.8f, 0.5f, 0.8f)
            .Room(0.2f)) { Volume = 0.85f },
        new("UI/RotlingIntroTextPop", _ => new SoundSketch(0.6f)
            .Strike(0, 1, 170, Body.Hollow)
            .Strike(0.002f, 0.6f, 340, Body.Wood)
            .Noise(0, 0.6f, Hit(0.03f), _ => 1600)) { Volume = 0.7f },
        new("UI/RotlingIntroTextSlide", _ => new SoundSketch(0.6f, 9)
            .Noise(0, 1, Breath(0.3f, 0.7f).Flutter(27, 0.4f), Glide(500, 2400, 0.3f), 0.7f)
            .Noise(0.28f, 0.9f, Hit(0.07f), Glide(1200, 300, 0.06f))) { Volume = 0.5f },
    ];

    /// <summary>Rising notes on a small brass bell.</summary>
    public static SoundSketch Chime(this SoundSketch sketch, float at, float gain, params ReadOnlySpan<float> notes)
    {
        for (var i = 0; i < notes.Length; i++)
            sketch.Strike(at + 0.12f * i, gain * (0.8f + 0.1f * i), notes[i], Body.Bell).Noise(at + 0.12f * i, gain * 0.25f, Hit(0.008f, 0.0005f), _ => 4200);
        return sketch;
    }

    /// <summary>One note of the lake for each pip on the card, each deeper in the chord and all ringing on.</summary>
    private static SoundSketch Pips(int count)
    {
        var sketch = new SoundSketch(2.2f + 0.2f * count);
        ReadOnlySpan<float> chord = [D2 * 3, D2 * 4, D2 * 5.04f, D2 * 6];
        for (var i = 0; i < count; i++)
            sketch.LakeNote(0.17f * i, 0.5f, chord[i]).Strike(0.17f * i, 0.25f, chord[i] * 4, Body.Bell);
        return sketch.Chime(0.17f * count, 0.3f, A5, D6).Room(0.16f);
    }

    private static SoundSketch Hammer(this SoundSketch sketch, float at, float gain) => sketch
        .Strike(at, 0.3f * gain, 1320, Body.Bell)
        .Strike(at, 0.7f * gain, 760, Body.Iron)
        .Strike(at, 0.6f * gain, 140, Body.Hollow)
        .Noise(at, 0.5f * gain, Hit(0.02f, 0.0005f), _ => 3000);

    private static SoundSketch Paper(this SoundSketch sketch, float at, float seconds, float gain) => sketch
        .Noise(at, gain, Breath(seconds, 0.2f).Flutter(61, 0.8f), Line((0, 1800), (seconds / 2, 3800), (seconds, 2200)), 0.8f)
        .Noise(at + seconds * 0.8f, gain * 1.2f, Hit(0.03f, 0.002f), _ => 1500);
}
