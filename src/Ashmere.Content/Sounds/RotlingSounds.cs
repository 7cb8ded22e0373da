using Ashmere.Audio;
using Ashmere.Model.Content;
using static Ashmere.Content.Sounds.Shapes;

namespace Ashmere.Content.Sounds;

/// <summary>The dead breathe like wet reeds. The hushling doesn't: around it nothing is heard at all.</summary>
public static class RotlingSounds
{
    /// <summary>How big the throat is, and what else moves with the breath.</summary>
    private static readonly Dictionary<RotlingType, (float Size, Func<SoundSketch, float, SoundSketch> Extra)> s_voices = new()
    {
        [RotlingType.Regular] = (1, (sketch, _) => sketch),
        [RotlingType.Tank] = (1.6f, (sketch, at) => sketch.Strike(at, 0.5f, 55, Body.Skin)),
        [RotlingType.Armored] = (1.15f, (sketch, at) => sketch.Pieces(at, 0.4f, 5, 0.16f, 900, Body.Iron, 5)),
        [RotlingType.Spiked] = (0.95f, (sketch, at) => sketch.Pieces(at, 0.5f, 7, 0.16f, 780, Body.Wood, 6)),
        [RotlingType.Explosive] = (1.2f, (sketch, at) => sketch.Bubbles(at, 0.8f, 16, 0.22f, 130, 420, 7)),
        [RotlingType.Slim] = (0.7f, (sketch, _) => sketch),
        [RotlingType.Rotten] = (0.85f, (sketch, at) => sketch.Bubbles(at, 0.6f, 8, 0.12f, 300, 700, 8)),
    };

    public static IEnumerable<SoundDesign> All => s_voices.Keys.SelectMany(Voice).Concat(
    [
        new("Combat/RotlingHushlingHit", take => new SoundSketch(0.5f, take).Strike(0, 1, 88, Body.Skin).Noise(0, 0.5f, Hit(0.06f, 0.004f), Glide(500, 150, 0.05f))) { Takes = 2, Volume = 0.5f },
        new("Combat/RotlingHushlingDie", _ => new SoundSketch(1.6f, 3)
            .Noise(0, 1, Line((0, 0), (1.1f, 1), (1.16f, 0)), Glide(300, 2400, 1.1f), 0.4f)
            .Strike(1.14f, 0.8f, 60, Body.Skin)) { Volume = 0.7f },
    ]);

    /// <summary>What the figure of a rotling of this type plays.</summary>
    public static RotlingAudioProfile ProfileOf(RotlingType type) => new()
    {
        HitAudioEvent = $"Combat/Rotling{type}Hit",
        DieAudioEvent = $"Combat/Rotling{type}Die",
        IdleAudioEvent = type == RotlingType.Hushling ? "" : $"Combat/Rotling{type}Idle",
        AlertedAudioEvent = type == RotlingType.Hushling ? "" : $"Combat/Rotling{type}Alerted",
        AnimationAudioTypes = [new("Attack", "Combat/RotlingAttack"), new("Step", "Combat/RotlingStep")],
    };

    /// <summary>A breath through reeds that stand in water.</summary>
    /// <param name="size">1 is a grown person; larger is deeper.</param>
    /// <param name="rough">How much of a growl is in it.</param>
    public static SoundSketch Reed(this SoundSketch sketch, float at, float seconds, float rough, float size = 1)
    {
        float tube = 1 / size;
        Shape breath = Breath(seconds, 0.35f).Flutter(19 * tube, 0.75f);
        return sketch
            .Noise(at, 1.5f, breath, Line((0, 330 * tube), (seconds * 0.4f, 520 * tube), (seconds, 280 * tube)), 0.22f)
            .Noise(at, 0.8f, breath, Line((0, 900 * tube), (seconds * 0.4f, 1350 * tube), (seconds, 760 * tube)), 0.18f)
            .Noise(at, 0.25f, breath, _ => 2700 * tube, 0.4f)
            .Tone(at, 0.3f * rough, breath, Line((0, 66 * tube), (seconds * 0.4f, 92 * tube), (seconds, 54 * tube)), 0.8f)
            .Bubbles(at + seconds * 0.2f, seconds * 0.6f, 6, 0.05f, 350 * tube, 900 * tube, (int)(seconds * 100))
            .Muffle(5200);
    }

    private static IEnumerable<SoundDesign> Voice(RotlingType type)
    {
        (float size, Func<SoundSketch, float, SoundSketch> extra) = s_voices[type];
        // Most of a herd has this voice.
        int takes = type == RotlingType.Regular ? 4 : 2;
        yield return new($"Combat/Rotling{type}Idle", take => extra(new SoundSketch(1.6f, take + 20).Reed(0, 1.1f + 0.2f * take, 0.25f, size), 0.2f)) { Takes = 2, Volume = 0.4f, PitchSpread = 0.08f };
        yield return new($"Combat/Rotling{type}Alerted", take => extra(new SoundSketch(1.4f, take + 30).Reed(0, 0.4f, 0.9f, size * 0.9f).Reed(0.32f, 0.7f + 0.1f * take, 1, size), 0.1f)) { Takes = takes, Volume = 0.55f, PitchSpread = 0.08f };
        yield return new($"Combat/Rotling{type}Hit", take => extra(new SoundSketch(0.8f, take + 40)
            .Strike(0, 0.8f, 240 / size + 20 * take, Body.Wood)
            .Noise(0, 1.2f, Hit(0.07f), Glide(1500, 260, 0.05f))
            .Bubbles(0.01f, 0.08f, 4, 0.3f, 260, 700, take)
            .Reed(0.02f, 0.36f, 0.8f, size * 0.85f), 0))
        { Takes = takes, Volume = 0.6f, PitchSpread = 0.08f };
        yield return new($"Combat/Rotling{type}Die", take => extra(new SoundSketch(2, take + 50)
            .Reed(0, 0.85f, 0.7f, size * 0.95f)
            .Strike(0.62f, 1.4f, 72 / size, Body.Skin)
            .Noise(0.62f, 0.9f, Hit(0.2f), Glide(700, 140, 0.12f))
            .Pieces(0.64f, 0.3f, 5, 0.25f, 330, Body.Wood, take + 3), 0.6f))
        { Takes = 2, Volume = 0.65f, PitchSpread = 0.06f };
    }
}
