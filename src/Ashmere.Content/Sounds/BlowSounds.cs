namespace Ashmere.Content.Sounds;

using static Ashmere.Content.Sounds.Shapes;

/// <summary>Who or what is hit. Cloth and bone for people, iron and wood for what protects them.</summary>
public static class BlowSounds
{
    public static readonly SoundDesign[] All =
    [
        // On top of what the rotling itself says.
        new("Combat/HeadHit", take => new SoundSketch(0.4f, take + 11)
            .Noise(0, 1.6f, Hit(0.035f, 0.0003f), Glide(5200, 1900, 0.02f), 1)
            .Strike(0, 1, 2000 + 110 * take, Body.Wood).Strike(0.004f, 0.8f, 620, Body.Hollow)
            .Pieces(0.03f, 0.12f, 5, 0.35f, 1700, Body.Wood, take)) { Takes = 3, Volume = 1.5f, PitchSpread = 0.05f, MostAtOnce = 3, Apart = 0.03f },
        new("Combat/ArmourHit", take => new SoundSketch(0.8f, take + 14)
            .Strike(0, 1, 940 + 90 * take, Body.Plate).Strike(0, 0.5f, 2300, Body.Iron)
            .Noise(0, 0.8f, Hit(0.015f, 0.0003f), _ => 4600)) { Takes = 3, Volume = 1.6f, PitchSpread = 0.06f, MostAtOnce = 3, Apart = 0.03f },
        new("Combat/PersonHit", take => new SoundSketch(0.5f, take + 95)
            .Noise(0, 1.7f, Hit(0.07f, 0.0005f), Glide(2600, 420, 0.05f), 1)
            .Strike(0, 0.8f, 210 + 20 * take, Body.Hollow)
            .Strike(0.02f, 0.24f, 1700 + 90 * take, Body.Iron)
            .Voice(0.03f, 0.16f, 0.5f, 155 + 12 * take)) { Takes = 4, Volume = 1.9f, PitchSpread = 0.1f, MostAtOnce = 3, Apart = 0.035f },
        // The breath goes, the gear comes down.
        new("Combat/PersonDown", take => new SoundSketch(1.5f, take + 99)
            .Noise(0, 2.4f, Hit(0.05f, 0.0005f), Glide(3200, 500, 0.04f), 1.1f)
            .Strike(0, 1.2f, 170 + 10 * take, Body.Hollow)
            .Voice(0.03f, 0.42f, 0.7f, 150 + 14 * take)
            .Strike(0.5f, 0.8f, 92, Body.Skin).Noise(0.5f, 0.7f, Hit(0.14f), Glide(1300, 260, 0.1f))
            .Pieces(0.52f, 0.3f, 7, 0.3f, 1300, Body.Iron, take)) { Takes = 3, Volume = 2.1f, PitchSpread = 0.08f, MostAtOnce = 3, Apart = 0.04f },
        // One of the player's own: a longer cry over a small bell, so that nobody takes it for a raider's.
        new("Combat/FriendHit", take => new SoundSketch(0.8f, take + 102)
            .Noise(0, 1.1f, Hit(0.06f, 0.0005f), Glide(2400, 420, 0.05f), 1)
            .Strike(0, 0.5f, 440, Body.Bell)
            .Voice(0.01f, 0.36f, 1.1f, 225 + 18 * take)) { Takes = 3, Volume = 0.95f, PitchSpread = 0.05f, Priority = 80, MostAtOnce = 2, Apart = 0.8f },
        new("Combat/FriendDown", take => new SoundSketch(2, take + 106)
            .Noise(0, 1.6f, Hit(0.05f, 0.0005f), Glide(3000, 500, 0.04f), 1.1f)
            .Strike(0, 0.8f, 440, Body.Bell).Strike(0.26f, 1, 293.66f, Body.Bell)
            .Voice(0.02f, 0.6f, 1.1f, 215 + 14 * take)
            .Strike(0.62f, 0.8f, 92, Body.Skin).Noise(0.62f, 0.7f, Hit(0.14f), Glide(1300, 260, 0.1f)))
        { Takes = 2, Volume = 1.4f, PitchSpread = 0.03f, Priority = 60, MostAtOnce = 2, Apart = 0.2f },
        new("Combat/CoverHit", take => new SoundSketch(0.6f, take + 21)
            .Strike(0, 1, 420 + 45 * take, Body.Wood).Strike(0, 0.7f, 175, Body.Hollow)
            .Noise(0, 1, Hit(0.03f, 0.0004f), Glide(4200, 1500, 0.02f))
            .Pieces(0.03f, 0.25f, 6, 0.3f, 900, Body.Wood, take)) { Takes = 3, Volume = 1.3f, PitchSpread = 0.08f, MostAtOnce = 3, Apart = 0.035f },
        // A blow that gets through: close, dull, and it takes the breath.
        new("Combat/PlayerHurt", take => new SoundSketch(0.7f, take + 90)
            .Strike(0, 1, 118 + 8 * take, Body.Hollow)
            .Noise(0, 2, Hit(0.06f, 0.0005f), Glide(2600, 350, 0.05f), 1.1f)
            .Noise(0.05f, 0.9f, Breath(0.3f, 0.15f), Glide(1500, 700, 0.3f), 0.5f)) { Takes = 3, Volume = 1.05f, PitchSpread = 0.06f, Priority = 70, MostAtOnce = 2, Apart = 0.1f },
        // Two beats, heard from within, for as long as it is serious.
        new("Combat/Heartbeat", _ => new SoundSketch(0.95f)
            .Tone(0, 1, Hit(0.16f, 0.008f), Glide(105, 62, 0.1f)).Strike(0, 0.45f, 330, Body.Hollow)
            .Tone(0.24f, 0.75f, Hit(0.2f, 0.008f), Glide(92, 55, 0.1f)).Strike(0.24f, 0.3f, 290, Body.Hollow)) { Volume = 0.6f, PitchSpread = 0, Loops = true, Priority = 50 },
    ];
}
