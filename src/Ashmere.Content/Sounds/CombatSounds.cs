namespace Ashmere.Content.Sounds;

using Ashmere.Audio;
using static Ashmere.Content.Sounds.Shapes;

/// <summary>What is thrown, swung and broken in a fight, and what each weapon plays.</summary>
public static class CombatSounds
{
    public const string Explosion = "Combat/Explosion";

    public static readonly SoundDesign[] All =
    [
        .. GunSounds.All, .. BlowSounds.All,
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
        new("Combat/ThrowableThrow", _ => new SoundSketch(0.7f, 4)
            .Strike(0, 0.35f, 1300, Body.Iron)
            .Noise(0.04f, 1, Breath(0.3f, 0.3f).Flutter(13, 0.5f), Line((0, 500), (0.12f, 1300), (0.3f, 500)), 0.6f)) { Volume = 0.55f },
        // The first moment stands before everything; wood and stones come down after it.
        new(Explosion, take => new SoundSketch(2.2f, take)
            .Tone(0, 1.6f, Hit(0.5f, 0.002f), Glide(150, 38, 0.3f))
            .Noise(0.01f, 2, Hit(1.1f, 0.004f), Glide(1300, 130, 0.7f), 1.1f)
            .Pieces(0.2f, 1.1f, 16, 0.28f, 420, Body.Wood, take)
            .Pieces(0.3f, 1.1f, 14, 0.16f, 230, Body.Hollow, take + 9)
            .Press(1.6f)
            .Noise(0, 2.2f, Hit(0.07f, 0.0003f), Glide(6500, 900, 0.05f), 1.3f)
            .Tone(0, 1.3f, Hit(0.1f, 0.0005f), Glide(420, 90, 0.05f))
            .Room(0.14f, 1.6f)) { Takes = 2, Volume = 2.9f, Priority = 60, Apart = 0.05f, NearUntil = 20 },
        new("Combat/FenceBreak", take => new SoundSketch(1.5f, take)
            .Creak(0, 0.12f, 0.5f, 50, 130, 420)
            .Noise(0.1f, 1.8f, Hit(0.08f), Glide(3000, 500, 0.06f), 1.2f)
            .Pieces(0.1f, 0.7f, 24, 0.6f, 380, Body.Wood, take)
            .Pieces(0.14f, 0.8f, 8, 0.5f, 150, Body.Hollow, take + 4)) { Takes = 2, Volume = 0.8f },
    ];

    /// <summary>A weapon plays the shot that bears its id. Without one it sounds like its class, and like it if it wakes nobody.</summary>
    public static WeaponAudioProfile ProfileOf(Weapon weapon)
    {
        var kind = weapon.WeaponClass;
        var own = $"Combat/{weapon.Id}Shot";
        return new()
        {
            ShotAudioEvent = Array.Exists(All, sound => sound.Name == own) ? own : ShotOf(kind, weapon.Talents?.Exists(talent => talent.TalentType.Id == "SilentShot") == true),
            ChargeStartEvent = "Combat/Charge",
            LastShotsEvent = HasMagazine(kind) ? "Combat/LastRounds" : "",
            ReloadStartEvent = HasMagazine(kind) ? "Combat/ReloadOut" : "Combat/ReloadQuiver",
            ReloadInsertEvent = HasMagazine(kind) ? "Combat/ReloadIn" : "",
            ReloadEndEvent = HasMagazine(kind) ? "Combat/ReloadBolt" : "",
        };
    }

    public static HeroAudioProfile HeroProfileOf(WeaponClass kind, bool isRaider) => new()
    {
        ShotAudioEvent = ShotOf(kind),
        AttackConnectedEvent = kind == WeaponClass.Melee ? "Combat/MeleeHit" : "",
        HitAudioEvent = isRaider ? "Combat/PersonHit" : "Combat/FriendHit",
        DieAudioEvent = isRaider ? "Combat/PersonDown" : "Combat/FriendDown",
    };

    private static bool HasMagazine(WeaponClass kind) => kind is not (WeaponClass.Bow or WeaponClass.Melee or WeaponClass.Throwable);

    private static string ShotOf(WeaponClass kind, bool isSilent = false) => kind == WeaponClass.Throwable ? "Combat/ThrowableThrow"
        : isSilent && kind is WeaponClass.Pistol or WeaponClass.Rifle or WeaponClass.SMG ? $"Combat/{kind}SilentShot" : $"Combat/{kind}Shot";
}
