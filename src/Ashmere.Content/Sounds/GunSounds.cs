namespace Ashmere.Content.Sounds;

using static Ashmere.Content.Sounds.Shapes;

/// <summary>Guns that are old, dry and close. Each is known by the iron that moves in it.</summary>
public static class GunSounds
{
    private static readonly Gun[] s_guns =
    [
        // A light slide.
        new("Pistol", Weight: 0.72f, Length: 0.15f, Volume: 1.2f, Crack: 1, (sketch, take) => sketch
            .Strike(0.05f, 0.34f, 2150 + 50 * take, Body.Iron).Strike(0.1f, 0.26f, 1600, Body.Iron)),
        // Shot that scatters, and the pump after the echo.
        new("Shotgun", Weight: 1.9f, Length: 0.42f, Volume: 1.65f, Crack: 2.4f, (sketch, take) => sketch
            .Noise(0.004f, 1.2f, Hit(0.12f, 0.003f), Glide(3600, 1300, 0.1f), 1.2f)
            .Strike(0.34f, 0.17f, 620 + 20 * take, Body.Iron).Strike(0.34f, 0.12f, 330, Body.Wood).Noise(0.36f, 0.12f, Breath(0.1f), Glide(900, 1900, 0.1f), 0.6f)
            .Strike(0.48f, 0.22f, 780, Body.Iron).Strike(0.48f, 0.14f, 380, Body.Wood)),
        // A whip, the houses that answer, and the bolt.
        new("Rifle", Weight: 1.05f, Length: 0.2f, Volume: 1.7f, Crack: 2, (sketch, take) => sketch
            .Noise(0.12f, 0.6f, Hit(0.4f, 0.012f), Glide(1500, 420, 0.3f), 0.7f).Noise(0.26f, 0.34f, Hit(0.5f, 0.02f), Glide(1000, 300, 0.4f), 0.7f)
            .Strike(0.5f, 0.14f, 1350 + 30 * take, Body.Iron).Strike(0.63f, 0.17f, 1050, Body.Iron)),
        // It ticks like a sewing machine.
        new("SMG", Weight: 0.5f, Length: 0.075f, Volume: 1.15f, Crack: 0.8f, (sketch, take) => sketch
            .Strike(0.022f, 0.5f, 2900 + 160 * take, Body.Iron)),
        // Hard, with a stock of wood against the shoulder.
        new("Assault", Weight: 1.05f, Length: 0.2f, Volume: 1.25f, Crack: 1.3f, (sketch, take) => sketch
            .Strike(0.028f, 0.5f, 1150 + 60 * take, Body.Iron).Strike(0.03f, 0.5f, 430, Body.Wood)),
        // The belt rattles through.
        new("LMG", Weight: 1.75f, Length: 0.28f, Volume: 1.3f, Crack: 1.1f, (sketch, take) => sketch
            .Pieces(0.02f, 0.16f, 9, 0.42f, 760, Body.Iron, take + 3).Strike(0.03f, 0.6f, 165, Body.Hollow)),
    ];

    public static IEnumerable<SoundDesign> All =>
    [
        .. s_guns.Select(Shot), .. s_guns.Where(gun => gun.Name is "Pistol" or "Rifle" or "SMG").Select(SilentShot),
        new("Combat/NoAmmo", take => new SoundSketch(0.3f, take)
            .Strike(0, 1, 1500 + 60 * take, Body.Iron)
            .Strike(0.035f, 0.5f, 1100, Body.Iron)
            .Strike(0, 0.5f, 330, Body.Wood)) { Takes = 2, Volume = 0.6f },
        // The spring has less and less to push.
        new("Combat/LastRounds", take => new SoundSketch(0.4f, take + 5)
            .Strike(0, 1, 2350 + 120 * take, Body.Iron)
            .Strike(0.03f, 0.6f, 3300 + 120 * take, Body.Iron)
            .Strike(0.004f, 0.5f, 880, Body.Hollow)) { Takes = 3, Volume = 0.55f },
        new("Combat/ReloadOut", take => new SoundSketch(0.6f, take)
            .Strike(0, 0.7f, 1250 + 50 * take, Body.Iron).Strike(0, 0.4f, 300, Body.Wood)
            .Noise(0.02f, 0.9f, Breath(0.15f), Glide(2600, 1100, 0.15f), 0.6f)) { Takes = 2, Volume = 0.6f },
        new("Combat/ReloadIn", take => new SoundSketch(0.6f, take + 2)
            .Noise(0, 0.8f, Breath(0.09f, 0.7f), Glide(1100, 2400, 0.09f), 0.6f)
            .Strike(0.09f, 1, 820 + 40 * take, Body.Iron).Strike(0.092f, 1, 190, Body.Hollow)) { Takes = 2, Volume = 0.7f },
        new("Combat/ReloadBolt", take => new SoundSketch(0.6f, take + 4)
            .Strike(0, 0.7f, 1500, Body.Iron).Noise(0.01f, 0.6f, Breath(0.08f), Glide(1400, 2600, 0.08f), 0.6f)
            .Strike(0.11f, 1.1f, 1050 + 40 * take, Body.Iron).Strike(0.112f, 0.5f, 260, Body.Wood)) { Takes = 2, Volume = 0.7f },
        // For what has no magazine: a hand in a quiver.
        new("Combat/ReloadQuiver", take => new SoundSketch(0.8f, take + 6)
            .Noise(0, 0.8f, Breath(0.3f).Flutter(17, 0.5f), Glide(900, 2300, 0.3f), 0.7f)
            .Pieces(0.05f, 0.3f, 7, 0.4f, 900, Body.Wood, take + 2).Strike(0.34f, 0.7f, 520, Body.Wood)) { Takes = 2, Volume = 0.6f },
    ];

    private static SoundDesign Shot(Gun gun) => new($"Combat/{gun.Name}Shot", take => gun.Iron(Bang(gun, take)
            // Not pressed: it stands before everything else.
            .Noise(0, 1.5f * gun.Crack, Hit(0.035f, 0.0003f), Glide(6800, 2200, 0.02f), 1.3f)
            .Tone(0, 0.7f * gun.Crack, Hit(0.03f, 0.0003f), Glide(900 / gun.Weight, 180 / gun.Weight, 0.02f)), take)
        .Room(0.1f))
    { Takes = 5, Volume = gun.Volume, PitchSpread = 0.05f, MostAtOnce = 6, Priority = 90 };

    /// <summary>A push of air in cloth, and all the more of the iron.</summary>
    private static SoundDesign SilentShot(Gun gun) => new($"Combat/{gun.Name}SilentShot", take => gun.Iron(Bang(gun, take).Muffle(Glide(1500, 600, 0.1f)), take).Muffle(2200))
    { Takes = 3, Volume = 0.45f * gun.Volume, PitchSpread = 0.05f, Priority = 90 };

    private static SoundSketch Bang(Gun gun, int take) => new SoundSketch(gun.Length * 2.2f + 0.5f, take * 37 + 70)
        .Tone(0, 1.5f, Hit(gun.Length * 0.7f, 0.001f), Glide((230 + 12 * take) / gun.Weight, (56 + 2 * take) / gun.Weight, 0.07f * gun.Weight))
        .Noise(0.001f, 1.7f, Hit(gun.Length, 0.002f), Glide(1900 / gun.Weight, 260 / gun.Weight, gun.Length * 0.7f), 1)
        .Press(1.8f);

    /// <param name="Name">A class of weapons, or the id of one that has a sound of its own.</param>
    /// <param name="Weight">1 is a carbine; heavier is deeper.</param>
    /// <param name="Crack">How hard it strikes.</param>
    /// <param name="Iron">What of it moves, or answers.</param>
    private sealed record Gun(string Name, float Weight, float Length, float Volume, float Crack, Func<SoundSketch, int, SoundSketch> Iron);
}
