using Ashmere.Audio;
using Ashmere.Model.Content;
using static Ashmere.Content.Sounds.Shapes;

namespace Ashmere.Content.Sounds;

/// <summary>Guns that are old, dry and close: a crack, a push of air, and their iron.</summary>
public static class CombatSounds
{
    public static readonly SoundDesign[] All =
    [
        Gun("PistolShot", weight: 0.8f, length: 0.2f),
        Gun("ShotgunShot", weight: 1.5f, length: 0.42f, scatter: 1),
        Gun("RifleShot", weight: 1.2f, length: 0.5f, crack: 1.5f),
        Gun("SMGShot", weight: 0.7f, length: 0.14f),
        Gun("AssaultShot", weight: 1, length: 0.22f),
        Gun("LMGShot", weight: 1.25f, length: 0.27f),
        new("Combat/BowShot", take => new SoundSketch(0.9f, take)
            .Pluck(0, 0.8f, 88 + 4 * take, 0.35f, 0.6f)
            .Strike(0, 0.5f, 320, Body.Wood)
            .Noise(0.01f, 0.9f, Breath(0.22f, 0.15f), Glide(2600, 900, 0.2f), 0.6f)) { Takes = 2, Volume = 0.7f },
        new("Combat/MeleeShot", take => new SoundSketch(0.5f, take)
            .Noise(0, 1, Breath(0.24f, 0.6f), Line((0, 380), (0.15f, 1500 + 120 * take), (0.24f, 600)), 0.5f)
            .Noise(0.02f, 0.4f, Breath(0.2f, 0.6f), _ => 240, 0.6f)) { Takes = 3, Volume = 0.55f, PitchSpread = 0.06f },
        new("Combat/MeleeHit", take => new SoundSketch(0.6f, take)
            .Strike(0, 1, 190 + 15 * take, Body.Hollow)
            .Strike(0, 0.8f, 520, Body.Wood)
            .Noise(0, 1.2f, Hit(0.08f), Glide(1600, 220, 0.06f))
            .Pieces(0.03f, 0.16f, 4, 0.2f, 600, Body.Wood, take)) { Takes = 3, Volume = 0.7f, PitchSpread = 0.06f },
        new("Combat/Charge", _ => new SoundSketch(1.6f)
            .Creak(0, 1.3f, 0.5f, 14, 75, 300)
            .Tone(0, 0.16f, Line((0, 0), (1.2f, 1), (1.4f, 0)), Glide(70, 150, 1.3f), 0.5f)) { Volume = 0.45f, PitchSpread = 0 },
        new("Combat/NoAmmo", take => new SoundSketch(0.3f, take)
            .Strike(0, 1, 1500 + 60 * take, Body.Iron)
            .Strike(0.035f, 0.5f, 1100, Body.Iron)
            .Strike(0, 0.5f, 330, Body.Wood)) { Takes = 2, Volume = 0.55f },
        new("Combat/ThrowableThrow", _ => new SoundSketch(0.7f, 4)
            .Strike(0, 0.35f, 1300, Body.Iron)
            .Noise(0.04f, 1, Breath(0.3f, 0.3f).Flutter(13, 0.5f), Line((0, 500), (0.12f, 1300), (0.3f, 500)), 0.6f)) { Volume = 0.55f },
        new("Combat/Explosion", take => new SoundSketch(2.6f, take)
            .Noise(0, 2.4f, Hit(0.1f, 0.0005f), Glide(4200, 600, 0.08f), 1.3f)
            .Tone(0, 2, Hit(0.7f, 0.002f), Glide(120, 30, 0.35f))
            .Noise(0, 2.6f, Hit(1.5f, 0.004f), Glide(900, 90, 0.9f), 1.1f)
            .Pieces(0.2f, 1.2f, 16, 0.28f, 420, Body.Wood, take)
            .Pieces(0.3f, 1.3f, 14, 0.16f, 230, Body.Hollow, take + 9)
            .Press(1.6f).Room(0.14f, 1.6f)) { Takes = 2, Volume = 1, Priority = 60 },
        new("Combat/FenceBreak", take => new SoundSketch(1.5f, take)
            .Creak(0, 0.12f, 0.5f, 50, 130, 420)
            .Noise(0.1f, 1.8f, Hit(0.08f), Glide(3000, 500, 0.06f), 1.2f)
            .Pieces(0.1f, 0.7f, 24, 0.6f, 380, Body.Wood, take)
            .Pieces(0.14f, 0.8f, 8, 0.5f, 150, Body.Hollow, take + 4)) { Takes = 2, Volume = 0.8f },
        new("Combat/RotlingAttack", take => new SoundSketch(0.9f, take + 60)
            .Reed(0, 0.45f, 1, 0.8f)
            .Noise(0.1f, 0.8f, Breath(0.2f, 0.6f), Glide(400, 1300, 0.2f), 0.5f)) { Takes = 2, Volume = 0.6f, PitchSpread = 0.08f },
        new("Combat/RotlingStep", take => new SoundSketch(0.4f, take)
            .Strike(0, 1, 78 + 6 * take, Body.Skin)
            .Noise(0, 0.8f, Hit(0.12f, 0.01f), Glide(900, 300, 0.1f))
            .Bubbles(0.02f, 0.1f, 4, 0.14f, 350, 800, take)) { Takes = 3, Volume = 0.25f, PitchSpread = 0.08f },
    ];

    public static WeaponAudioProfile ProfileOf(WeaponClass kind) => new() { ShotAudioEvent = ShotOf(kind), ChargeStartEvent = "Combat/Charge" };

    public static HeroAudioProfile HeroProfileOf(WeaponClass kind) => new()
    {
        ShotAudioEvent = ShotOf(kind),
        AttackConnectedEvent = kind == WeaponClass.Melee ? "Combat/MeleeHit" : "",
    };

    private static string ShotOf(WeaponClass kind) => kind == WeaponClass.Throwable ? "Combat/ThrowableThrow" : $"Combat/{kind}Shot";

    /// <param name="weight">1 is a carbine; heavier is deeper.</param>
    /// <param name="scatter">Shot that leaves in many pieces.</param>
    private static SoundDesign Gun(string name, float weight, float length, float crack = 1, float scatter = 0) => new($"Combat/{name}", take => new SoundSketch(length * 2.4f + 0.3f, take + 70)
        .Noise(0, 2.2f * crack, Hit(0.05f * crack, 0.0004f), Glide(5200, 1500, 0.03f), 1.3f)
        .Tone(0, 1.5f, Hit(length * 0.7f, 0.001f), Glide(230 / weight, 52 / weight, 0.07f * weight))
        .Noise(0.001f, 1.7f, Hit(length, 0.002f), Glide(1700 / weight, 240 / weight, length * 0.7f), 1)
        .Noise(0.004f, 1.2f * scatter, Hit(0.16f, 0.004f), Glide(3400, 1300, 0.12f), 1.2f)
        .Strike(0.045f, 0.25f, 1500 + 70 * take, Body.Iron)
        .Strike(0.09f, 0.16f, 1150, Body.Iron)
        .Press(1.8f).Room(0.1f))
    { Takes = 3, Volume = 0.85f, PitchSpread = 0.04f, MostAtOnce = 6, Priority = 90 };
}
