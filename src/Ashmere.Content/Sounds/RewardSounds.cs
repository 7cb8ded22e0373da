namespace Ashmere.Content.Sounds;

using static Ashmere.Content.Sounds.Shapes;

/// <summary>What was won or lost: coins, cards, houses, and the short pieces that end a fight or a level. All of them are in D.</summary>
public static class RewardSounds
{
    private const float D2 = 73.42f, D3 = 2 * D2, F3 = 174.61f, A3 = 220, D4 = 2 * D3, FSharp4 = 369.99f, A4 = 440, D5 = 2 * D4, FSharp5 = 2 * FSharp4, A5 = 880, D6 = 2 * D5;

    /// <summary>Steps of the tally, a semitone each.</summary>
    private const int TallySteps = 13;

    private static readonly Mode[] s_coin = [new(1, 1, 0.35f), new(1.53f, 0.7f, 0.26f), new(2.41f, 0.5f, 0.18f), new(3.6f, 0.25f, 0.1f)];

    public static IEnumerable<SoundDesign> All =>
    [
        Coins("UI/CoinsFew", 3), Coins("UI/Coins", 5), Coins("UI/CoinsMany", 8),
        .. Enumerable.Range(0, TallySteps).Select(Tally),
        // It begins with the fall, of which nothing is heard.
        new("UI/ChestOpen", _ => new SoundSketch(2, 6)
            .Strike(0.9f, 1.3f, 84, Body.Hollow).Strike(0.9f, 0.6f, 250, Body.Wood).Noise(0.9f, 1, Hit(0.1f), Glide(1200, 200, 0.08f))
            .Strike(0.93f, 0.4f, 900, Body.Iron).Pieces(0.95f, 0.2f, 6, 0.2f, 2300, Body.Bell, 2).Room(0.12f)) { Volume = 0.5f },
        new("UI/ChestShake", take => new SoundSketch(0.9f, take + 2)
            .Strike(0, 0.7f, 330, Body.Wood).Strike(0.09f, 0.6f, 290, Body.Wood).Strike(0.19f, 0.7f, 340, Body.Wood).Strike(0.28f, 0.5f, 300, Body.Wood)
            .Pieces(0.02f, 0.34f, 9, 0.22f, 2200, Body.Bell, take + 4)) { Takes = 2, Volume = 0.5f },
        new("UI/CardNew", _ => new SoundSketch(1.8f, 12).Chime(0, 0.3f, A5, D6, 2 * FSharp5, 2 * A5).Pieces(0.1f, 0.7f, 12, 0.08f, 3600, Body.Bell, 8)
            .Room(0.2f)) { Volume = 0.6f, PitchSpread = 0 },
        new("UI/CardReady", _ => new SoundSketch(1.4f, 13).Strike(0, 0.5f, 760, Body.Iron).Chime(0.09f, 0.3f, D5, A5).Room(0.14f)) { Volume = 0.5f, PitchSpread = 0 },
        new("UI/Build", _ => new SoundSketch(2.2f, 14)
            .Strike(0, 0.9f, 420, Body.Wood).Strike(0, 0.5f, 1500, Body.Iron).Strike(0.24f, 1, 440, Body.Wood).Strike(0.24f, 0.5f, 1560, Body.Iron)
            .Strike(0.48f, 1.1f, 400, Body.Wood).Strike(0.48f, 0.5f, 1480, Body.Iron)
            .Creak(0.75f, 0.4f, 0.25f, 24, 60, 520).Strike(1.2f, 1.2f, 110, Body.Hollow).Strike(1.2f, 0.5f, 620, Body.Iron).Room(0.14f)) { Volume = 0.85f, PitchSpread = 0 },
        // A door, and people who are glad to be behind it.
        new("UI/MoveIn", _ => new SoundSketch(2.2f, 15)
            .Creak(0, 0.35f, 0.3f, 24, 50, 480).Strike(0.4f, 0.9f, 120, Body.Hollow)
            .Voice(0.45f, 0.3f, 0.6f, 150).Voice(0.62f, 0.24f, 0.5f, 215).Voice(0.85f, 0.34f, 0.6f, 128).Voice(1.1f, 0.3f, 0.5f, 240)
            .Voice(1.2f, 0.4f, 0.5f, 165).Room(0.2f)) { Volume = 0.7f, PitchSpread = 0 },
        // Horns go up, and the bells of the town answer.
        new("UI/Victory", _ => new SoundSketch(3.2f, 16)
            .Horn(0, 0.16f, 0.7f, D4).Horn(0.19f, 0.16f, 0.75f, FSharp4).Horn(0.38f, 1.3f, 0.9f, A4).Horn(0.38f, 1.3f, 0.6f, D4).Horn(0.38f, 1.3f, 0.5f, D3)
            .Strike(0.38f, 0.8f, D2, Body.Skin).Noise(0.38f, 0.5f, Hit(0.2f), Glide(2600, 500, 0.2f))
            .Chime(0.62f, 0.34f, D5, FSharp5, A5, D6).Room(0.22f, 1.6f)) { Volume = 1.05f, PitchSpread = 0, Priority = 40, IsFanfare = true },
        // It sinks, and the water closes over it.
        new("UI/Defeat", _ => new SoundSketch(3.2f, 17)
            .Bow(0, 0.9f, 0.8f, F3).Bow(0, 0.9f, 0.6f, D3).Bow(0.75f, 1.5f, 0.8f, D3 * 1.0595f).Bow(0.75f, 1.5f, 0.7f, D2 * 1.4983f)
            .Strike(0, 0.8f, D2, Body.Skin).Strike(0.75f, 0.9f, 62, Body.Skin)
            .Noise(1.2f, 0.5f, Breath(1.2f, 0.5f), Glide(900, 220, 1.2f), 0.5f).Bubbles(1.9f, 0.5f, 6, 0.4f, 180, 420, 5)
            .Room(0.22f, 1.8f)) { Volume = 1, PitchSpread = 0, Priority = 40, IsFanfare = true },
        // The largest of all: drums, horns in three voices, every bell.
        new("UI/LevelUp", _ => new SoundSketch(4, 18)
            .Strike(0, 0.8f, D2, Body.Skin).Strike(0.15f, 0.7f, D2, Body.Skin).Strike(0.3f, 0.9f, D2, Body.Skin).Strike(0.6f, 1.2f, D2, Body.Skin)
            .Horn(0, 0.13f, 0.6f, A3).Horn(0.15f, 0.13f, 0.65f, A3).Horn(0.3f, 0.28f, 0.8f, D4)
            .Horn(0.6f, 0.28f, 0.8f, FSharp4).Horn(0.6f, 0.28f, 0.6f, A3).Horn(0.9f, 1.7f, 0.95f, A4).Horn(0.9f, 1.7f, 0.7f, FSharp4).Horn(0.9f, 1.7f, 0.7f, D4)
            .Horn(0.9f, 1.7f, 0.5f, D3)
            .Strike(0.9f, 1.4f, D2, Body.Skin).Noise(0.9f, 0.7f, Hit(0.5f), Glide(5200, 1800, 0.4f))
            .Chime(1.1f, 0.3f, D5, A5, D6, FSharp5, A5, D6).Pieces(1.2f, 1.2f, 16, 0.1f, 3000, Body.Bell, 9)
            .Room(0.24f, 1.8f)) { Volume = 1.1f, PitchSpread = 0, Priority = 40, IsFanfare = true },
    ];

    private static SoundDesign Coins(string name, int count) => new(name, take =>
    {
        var sketch = new SoundSketch(0.5f + 0.06f * count, take + count);
        var random = new Random(take + count);
        for (var i = 0; i < count; i++)
        {
            float at = 0.055f * i + 0.012f * random.NextSingle(), pitch = 2500 + 900 * random.NextSingle() + 60 * i;
            sketch.Strike(at, 0.6f + 0.4f * random.NextSingle(), pitch, s_coin).Noise(at, 0.3f, Hit(0.006f, 0.0003f), _ => 5200);
        }

        return sketch;
    })
    { Takes = 3, Volume = 0.5f, Apart = 0.12f };

    private static SoundDesign Tally(int step) => new($"UI/Tally{step}", _ => new SoundSketch(0.3f, step)
        .Strike(0, 1, 523.25f * MathF.Pow(2, step / 12f), Body.Bar).Noise(0, 0.5f, Hit(0.01f, 0.0005f), _ => 2600))
    { Volume = 0.28f, PitchSpread = 0, MostAtOnce = 1, Apart = 0.06f };

    /// <summary>Brass that opens as it is blown.</summary>
    private static SoundSketch Horn(this SoundSketch sketch, float at, float seconds, float gain, float frequency)
    {
        Shape blow = time => MathF.Min(time / 0.03f, 1) * MathF.Min(MathF.Max(seconds + 0.12f - time, 0) / 0.12f, 1) * (0.8f + 0.2f * MathF.Exp(-4 * time));
        Shape pitch = time => frequency * (1 - 0.015f * MathF.Exp(-time * 40));
        for (var tone = 1; tone <= 6; tone++)
        {
            var n = tone;
            sketch.Tone(at, 0.5f * gain / n, time => MathF.Pow(blow(time), 0.7f + 0.5f * n), time => n * pitch(time));
        }

        return sketch;
    }

    private static SoundSketch Bow(this SoundSketch sketch, float at, float seconds, float gain, float frequency)
    {
        var stroke = Breath(seconds, 0.25f);
        for (var tone = 1; tone <= 7; tone++)
        {
            var n = tone;
            sketch.Tone(at, 0.45f * gain / n, stroke, time => n * frequency * (1 + 0.004f * MathF.Sin(time * 31)) * (1 - 0.03f * MathF.Max(time / seconds - 0.6f, 0)));
        }

        return sketch.Noise(at, 0.1f * gain, stroke, _ => 2100);
    }
}
