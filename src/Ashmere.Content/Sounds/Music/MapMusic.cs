namespace Ashmere.Content.Sounds.Music;

using static Ashmere.Content.Sounds.Music.Instruments;

/// <summary>Quiet company for a walk, in keys that the bells of the screens fit into.</summary>
public static class MapMusic
{
    /// <summary>Morning at the lake.</summary>
    public static Piece Shore()
    {
        const string verse = "D Bm7 Gmaj7 A D F#m G A", lift = "G D Em7 A G D Em7 A7", water = "Bm G D A Bm G Em7 A";
        const string waves = "0 2 3 4 5 4 3 2", song =
            "F#5:4 E5:2 D5:2  D5:3 B4:1 A4:4  B4:4 D5:2 E5:2  E5:6 -:2  F#5:4 G5:2 A5:2  A5:3 F#5:1 C#5:4  D5:2 E5:2 D5:2 B4:2  A4:2 B4:2 C#5:4";
        const string answer =
            "B4:2 D5:2 G5:4  F#5:3 E5:1 D5:4  G4:2 B4:2 D5:2 E5:2  C#5:6 -:2  B4:2 D5:2 G5:2 A5:2  F#5:4 A5:4  G5:3 F#5:1 E5:2 D5:2  E5:4 C#5:4";
        const string deep = "F#5:8  D5:4 E5:4  F#5:6 E5:2  C#5:8  D5:4 F#5:4  G5:6 F#5:2  E5:4 D5:4  C#5:8";
        return new Piece("Music/Map1", 72, 8,
            new(verse, Harp.Plays(waves), Bass.Plays("0:8", 0.6f), Flute.Plays(song, 0.75f)),
            new(lift, Guitar.Plays("0 2 3 2 4 2 3 2", 0.7f), Bass.Plays("0:6 2:2", 0.7f), Marimba.Plays(answer, 0.9f), Strings.Plays("0+1+2:8", 0.5f)),
            new(water, Harp.Plays("0 2 4 5 - 4 2:2", 0.8f), LowStrings.Plays("0:8", 0.45f), Strings.Plays("0+1+2:8", 0.7f), Bell.Plays(deep, 0.8f)),
            new(verse, Harp.Plays(waves, 0.9f), Guitar.Plays("0:2 - 2 3:4", 0.5f), Bass.Plays("0:4 2:4", 0.7f), Fiddle.Plays(song, 0.55f), Strings.Plays("0+1+2:8", 0.45f)),
            new(lift, Harp.Plays("0:2 2 3 4:2 3 2", 0.8f), Bass.Plays("0:6 2:2", 0.6f), Flute.Plays(answer, 0.7f)));
    }

    /// <summary>A waltz for long streets.</summary>
    public static Piece Reeds()
    {
        const string verse = "Bm Bm G G D D A A Bm Bm G G Em Em F#m F#m", lift = "G G D D Em Em Bm Bm G G D D A A A A", far = "Em Em Bm Bm C C G G Em Em Bm Bm A A F#m F#m";
        const string song =
            "F#5:4 E5:2  D5:4 B4:2  D5:4 E5:2  D5:6  F#5:4 G5:2  A5:4 F#5:2  E5:6  -:6  F#5:4 E5:2  D5:4 F#5:2  G5:4 F#5:2  D5:6  E5:4 D5:2  B4:4 E5:2  C#5:6  -:6";
        const string answer =
            "B4:2 D5:2 G5:2  F#5:4 D5:2  A4:2 D5:2 F#5:2  E5:4 D5:2  G4:2 B4:2 E5:2  D5:4 B4:2  F#5:6  -:6  B4:2 D5:2 G5:2  A5:4 G5:2  F#5:4 E5:2  D5:6  E5:4 "
                + "C#5:2  A4:4 B4:2  C#5:6  -:6";
        const string hymn = "E5:6 G5:6 F#5:6 D5:6 E5:6 G5:6 D5:6 B4:6 E5:6 G5:6 B5:4 A5:2 F#5:6 E5:6 C#5:6 C#5:6 -:6";
        return new Piece("Music/Map2", 92, 6,
            new(verse, Guitar.Plays("0 2 3 4 3 2"), Bass.Plays("0:6", 0.6f), Flute.Plays(song, 0.7f)),
            new(lift, Guitar.Plays("0 2 3 2 4 2", 0.8f), Bass.Plays("0:4 2:2", 0.65f), Marimba.Plays(answer, 0.85f), Shaker.Plays("-:2 C4:2 C4:2", 0.6f)),
            new(far, Harp.Plays("0 2 3 4 5 4", 0.8f), LowStrings.Plays("0:6", 0.4f), Strings.Plays("0+1+2:6", 0.6f), Bell.Plays(hymn, 0.75f)),
            new(verse, Harp.Plays("0 2 4 5 4 2", 0.8f), Bass.Plays("0:6", 0.6f), Fiddle.Plays(song, 0.5f), Kalimba.Plays("-:2 3 4 - 3", 0.5f)),
            new(lift, Guitar.Plays("0 2 3 4 3 2", 0.7f), Bass.Plays("0:4 2:2", 0.6f), Flute.Plays(answer, 0.65f), Strings.Plays("0+1+2:6", 0.4f)));
    }

    /// <summary>Lamps are lit, the streets are empty.</summary>
    public static Piece Lamps()
    {
        const string verse = "D C G D D C G A", lift = "Em G D A Em G C A", night = "Bm A G D Bm A C A";
        const string song = "A5:6 G5:2  E5:8  D5:4 B4:4  A4:8  F#5:4 A5:4  G5:6 E5:2  D5:8  E5:6 -:2";
        const string answer = "G5:4 F#5:2 E5:2  D5:6 B4:2  A4:4 D5:4  E5:8  G5:4 F#5:2 E5:2  B5:6 G5:2  E5:4 G5:4  E5:8";
        const string deep = "D5:4 F#5:4  E5:6 C#5:2  D5:4 B4:4  A4:8  D5:4 F#5:4  A5:6 E5:2  G5:4 E5:4  C#5:6 E5:2";
        return new Piece("Music/Map3", 62, 8,
            new(verse, Kalimba.Plays("0 3 2 4 - 3 2 4"), Bass.Plays("0:6 2:2", 0.55f), Flute.Plays(song, 0.6f)),
            new(lift, Kalimba.Plays("0 2 3 5 4 - 3 2", 0.85f), Strings.Plays("0+1+2:8", 0.55f), Bass.Plays("0:6 2:2", 0.6f), Bell.Plays(answer, 0.7f)),
            new(night, Harp.Plays("0:2 2 3 4:4", 0.9f), LowStrings.Plays("0:8", 0.45f), Flute.Plays(deep, 0.6f)),
            new(verse, Kalimba.Plays("0 3 2 4 5 3 2 -", 0.9f), Harp.Plays("0:4 2:4", 0.6f), Strings.Plays("0+1+2:8", 0.45f), Bell.Plays(song, 0.7f)));
    }
}
