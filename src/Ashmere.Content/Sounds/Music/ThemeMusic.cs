namespace Ashmere.Content.Sounds.Music;

using static Ashmere.Content.Sounds.Music.Instruments;

public static class ThemeMusic
{
    /// <summary>Ashmere itself: a song that everybody there knows.</summary>
    public static Piece Ashmere()
    {
        const string verse = "Bm G D A Bm G Em F#", refrain = "G A F#m Bm G A D D", rest = "Em Bm C G Em Bm F#m F#";
        const string song = "B4:3 C#5:1 D5:4  B4:3 C#5:1 D5:2 E5:2  F#5:6 E5:2  C#5:8  B4:3 C#5:1 D5:4  G5:4 F#5:2 E5:2  E5:3 D5:1 B4:4  C#5:4 A#4:4";
        const string chorus = "B4:2 D5:2 G5:4  A5:4 E5:4  F#5:3 E5:1 C#5:4  D5:6 B4:2  B4:2 D5:2 G5:4  A5:2 G5:2 F#5:2 E5:2  F#5:8  -:8";
        const string quiet = "G5:4 B5:4  F#5:6 D5:2  E5:4 G5:4  D5:8  G5:4 B5:4  D5:6 F#5:2  A5:4 F#5:4  F#5:4 A#5:4";
        return new Piece("Music/Theme", 84, 8,
            new("Bm G D A", Harp.Plays("0 2 3 4 5 4 3 2"), LowStrings.Plays("0:8", 0.4f)),
            new(verse, Harp.Plays("0 2 3 4 5 4 3 2", 0.8f), Bass.Plays("0:8", 0.6f), Flute.Plays(song, 0.75f)),
            new(
                refrain, Guitar.Plays("0 2 3 2 4 2 3 2", 0.8f), Bass.Plays("0:4 2:4", 0.75f), Strings.Plays("0+1+2:8", 0.7f), Horn.Plays(chorus, 0.65f),
                Drum.Plays("D2:4 A2:2 A2:2", 0.4f)),
            new(rest, Harp.Plays("0:2 2:2 3:2 4:2", 0.85f), Strings.Plays("0+1+2:8", 0.55f), Bell.Plays(quiet, 0.8f)),
            new(
                verse, Guitar.Plays("0 2 3 2 4 2 3 2", 0.8f), Harp.Plays("0 2 3 4 5 4 3 2", 0.6f), Bass.Plays("0:4 0:2 2:2", 0.75f), Fiddle.Plays(song, 0.65f),
                Strings.Plays("0+1+2:8", 0.5f), Drum.Plays("D2:6 A2:2", 0.4f)),
            new(
                refrain, Harp.Plays("0 2 3 4 5 4 3 2", 0.8f), Bass.Plays("0:4 2:4", 0.75f), LowStrings.Plays("0:8", 0.45f), Strings.Plays("0+1+2:8", 0.6f),
                Flute.Plays(chorus, 0.7f), Horn.Plays("0:8", 0.3f)));
    }
}
