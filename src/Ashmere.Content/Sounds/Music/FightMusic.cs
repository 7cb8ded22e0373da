namespace Ashmere.Content.Sounds.Music;

using static Ashmere.Content.Sounds.Music.Instruments;

/// <summary>Low strings drive, and every piece has a place to breathe. Skins and wood keep the beat, the more of them the more attack.</summary>
public static class FightMusic
{
    /// <summary>They come out of the side street.</summary>
    public static Piece SideStreet()
    {
        const string hunt = "Em Em C C Am Am B B", climb = "C D Em Em C D B B", hold = "Am Em Am Em C G B B";
        const string stroke = "0 0 3 0 2 0 3 2", call = "B4:6 E5:2  G5:4 F#5:4  E5:6 G5:2  E5:8  C5:6 E5:2  A5:4 G5:4  F#5:8  D#5:4 B4:4";
        const string cry = "G5:4 E5:4  F#5:4 A5:4  B5:6 G5:2  E5:8  G5:4 E5:4  F#5:4 A5:4  F#5:8  D#5:8", breath = "C5:8 B4:8 E5:8 G5:6 F#5:2 E5:8 D5:8 D#5:8 F#5:8";
        return new Piece("Music/Encounter1", 116, 8,
            new(hunt, Strokes.Plays(stroke, 0.8f)),
            new(hunt, Strokes.Plays(stroke), LowStrings.Plays("0:8", 0.5f), Horn.Plays(call, 0.7f)),
            new(climb, Strokes.Plays("0 3 0 2 0 3 4 3"), Strings.Plays("0+1+2:8", 0.8f), Fiddle.Plays(cry, 0.7f)),
            new(hold, Marimba.Plays("0 2 3 2 4 2 3 2", 0.7f), Bass.Plays("0:8", 0.8f), Fiddle.Plays(breath, 0.6f)),
            new(hunt, Strokes.Plays(stroke), LowStrings.Plays("0:8", 0.6f), Fiddle.Plays(call, 0.7f)),
            new(climb, Strokes.Plays("0 3 0 2 0 3 4 3"), Strings.Plays("0+1+2:8", 0.7f), Horn.Plays(cry, 0.75f)),
            new(hold, Marimba.Plays("0 2 3 2 4 2 3 2", 0.8f), Strokes.Plays("0:4 2:4", 0.8f), Strings.Plays("0+1+2:8", 0.5f)),
            new(climb, Strokes.Plays("0 3 0 2 0 3 4 3", 0.9f), LowStrings.Plays("0:8", 0.5f), Horn.Plays("0:8", 0.45f)))
        { Beats = Grow("E2:8", "E2:3 E2:3 B2:2", "E2:2 E2 B2 E2 E2 B2 E2", "-:2 C6 - -:2 C6 C6"), Fill = Roll("E2") };
    }

    /// <summary>Back to back, in six.</summary>
    public static Piece BackToBack()
    {
        const string circle = "Dm Dm Bb C Dm Dm Gm A", open = "F C Dm Bb F C A A", low = "Gm Dm Gm Dm Bb F A A";
        const string roll = "0 2 3 0 2 4", song = "A4:3 D5:3  F5:4 E5:2  D5:3 F5:3  E5:4 C5:2  A4:3 D5:3  F5:4 A5:2  G5:3 Bb5:3  A5:6";
        const string wide = "A5:4 F5:2  G5:4 E5:2  F5:6  D5:6  A5:4 C6:2  G5:6  E5:3 C#5:3  A4:6", calm = "D5:6 A4:6 Bb4:6 A4:6 D5:6 F5:6 E5:6 C#5:6";
        Section Round(Instrument lead, float volume) => new(circle, Strokes.Plays(roll, 0.95f), LowStrings.Plays("0:6", 0.5f), lead.Plays(song, volume));
        Section Wide(Instrument lead, float volume) => new(open, Strokes.Plays("0 2 4 3 2 4"), Strings.Plays("0+1+2:6", 0.8f), lead.Plays(wide, volume));
        Section Low(Instrument lead, float volume) => new(low, Guitar.Plays("0 2 3 4 3 2", 0.9f), Bass.Plays("0:6", 0.8f), lead.Plays(calm, volume));
        return new Piece("Music/Encounter2", 104, 6,
            new(circle, Strokes.Plays(roll, 0.8f)),
            Round(Horn, 0.7f), Wide(Fiddle, 0.7f), Low(Flute, 0.6f), Round(Fiddle, 0.7f), Wide(Horn, 0.7f), Low(Fiddle, 0.55f), Round(Horn, 0.7f), Wide(Fiddle, 0.7f))
        { Beats = Grow("D2:6", "D2:2 A2 D2 A2 A2", "D2 D2 A2 D2 A2 A2", "-:3 C6 -:2"), Fill = Roll("D2") };
    }

    /// <summary>A house full of them: seven eighths, and something breathes.</summary>
    public static Piece Nest()
    {
        const string inside = "Am Am Bb Bb Am Am Gm Bb", stairs = "Dm Am Dm E Dm Am Bb E", cellar = "Am Bb Am Bb F E F E";
        const string crawl = "0 - 0 2 - 3 2", song = "E5:4 F5:3  E5:7  D5:4 F5:3  Bb4:7  E5:4 A5:3  G5:4 E5:3  D5:7  F5:4 D5:3";
        const string up = "D5:4 F5:3  E5:7  A5:4 F5:3  G#5:7  D5:4 F5:3  E5:4 C5:3  D5:7  B4:7";
        return new Piece("Music/Infested1", 104, 7,
            new(inside, Reeds.Plays("0+2:14", 0.8f), Bass.Plays(crawl, 0.75f)),
            new(inside, Strokes.Plays(crawl, 0.9f), Reeds.Plays("0+2:14", 0.6f), Flute.Plays(song, 0.5f)),
            new(stairs, Strokes.Plays("0 2 3 0 2 4 3"), Strings.Plays("0+1+2:7", 0.7f), Fiddle.Plays(up, 0.65f)),
            new(cellar, Reeds.Plays("0+1+2:7", 0.9f), LowStrings.Plays("0:7", 0.6f), Marimba.Plays("- 3 - 2 - 4 -", 0.6f)),
            new(inside, Strokes.Plays(crawl), Horn.Plays(song, 0.6f), LowStrings.Plays("0:7", 0.5f)),
            new(stairs, Strokes.Plays("0 2 3 0 2 4 3"), Strings.Plays("0+1+2:7", 0.7f), Horn.Plays(up, 0.65f)),
            new(cellar, Reeds.Plays("0+1+2:7", 0.9f), Bass.Plays(crawl, 0.8f), Bell.Plays("-:4 4:3 -:7", 0.7f)),
            new(inside, Strokes.Plays(crawl, 0.9f), Fiddle.Plays(song, 0.6f), Reeds.Plays("0+2:14", 0.5f)))
        { Beats = Grow("A1:7", "A1:3 A1:2 E2:2", "A1 A1 E2 A1 A1 E2 E2", "-:3 C6 - C6 -"), Fill = Roll("A1") };
    }

    /// <summary>Slow, heavy, below the water line.</summary>
    public static Piece Undertow()
    {
        const string drag = "Cm Cm Ab Ab Fm Fm G G", rise = "Ab Bb Cm Cm Ab Bb G G", still = "Fm Cm Fm Cm Ab Eb G G";
        const string pull = "0:2 0 2 0:2 3 2", song = "G4:4 C5:4  Eb5:6 D5:2  C5:4 Eb5:4  C5:8  Ab4:4 C5:4  F5:6 Eb5:2  D5:8  B4:8";
        const string over = "Eb5:4 C5:4  D5:4 F5:4  G5:8  Eb5:8  Eb5:4 C5:4  D5:4 F5:4  D5:8  B4:4 D5:4";
        return new Piece("Music/Infested2", 92, 8,
            new(drag, Bass.Plays(pull, 0.85f), Reeds.Plays("0+2:8", 0.6f)),
            new(drag, Strokes.Plays(pull), LowStrings.Plays("0:8", 0.6f), Horn.Plays(song, 0.6f)),
            new(rise, Strokes.Plays("0 2 3 2 0 2 4 3"), Strings.Plays("0+1+2:8", 0.8f), Fiddle.Plays(over, 0.65f)),
            new(still, Marimba.Plays("0 2 4 2 3 2 4 2", 0.65f), Reeds.Plays("0+1+2:8", 0.7f), Bass.Plays("0:8", 0.8f)),
            new(drag, Strokes.Plays(pull), LowStrings.Plays("0:8", 0.6f), Fiddle.Plays(song, 0.65f)),
            new(rise, Strokes.Plays("0 2 3 2 0 2 4 3"), Strings.Plays("0+1+2:8", 0.7f), Horn.Plays(over, 0.65f)))
        { Beats = Grow("C2:8", "C2:3 C2 G2:2 C2 G2", "C2 C2 C2 G2 C2 C2 G2 G2", "-:4 C6 -:2 C6"), Fill = Roll("C2") };
    }

    /// <summary>Raiders: people, who answer back.</summary>
    public static Piece Toll()
    {
        const string ride = "Gm Gm F F Eb Eb D D", chase = "Eb F Gm Gm Eb F D D", wait = "Cm Gm Cm Gm Eb Bb D D";
        const string pick = "0 2 3 2 4 2 3 2", song = "D5:3 G5:3 A5:2  Bb5:4 A5:2 G5:2  F5:3 A5:3 G5:2  F5:8  G5:3 Eb5:3 D5:2  Bb4:4 Eb5:4  D5:8  F#5:4 D5:4";
        const string over = "G5:4 Bb5:4  A5:4 F5:4  G5:6 D5:2  Bb4:8  G5:4 Bb5:4  A5:4 C6:4  A5:8  F#5:8", low = "Eb5:8 D5:8 C5:6 Eb5:2 D5:8 G5:8 F5:8 F#5:8 A5:8";
        return new Piece("Music/HumanEnemies1", 122, 8,
            new(ride, Guitar.Plays(pick)),
            new(ride, Guitar.Plays(pick), Bass.Plays("0:2 0:2 2:2 0:2", 0.85f), Horn.Plays(song, 0.7f)),
            new(chase, Guitar.Plays("0 3 4 3 0 3 5 4"), Strokes.Plays("0 0 2 0 0 0 3 2", 0.8f), Strings.Plays("0+1+2:8", 0.7f), Fiddle.Plays(over, 0.7f)),
            new(wait, Guitar.Plays("0:2 2 3:2 2 4:2", 0.9f), Bass.Plays("0:8", 0.8f), Flute.Plays(low, 0.6f)),
            new(ride, Guitar.Plays(pick), Strokes.Plays("0:2 0 2:2 0 3:2", 0.8f), Fiddle.Plays(song, 0.7f), LowStrings.Plays("0:8", 0.5f)),
            new(chase, Guitar.Plays("0 3 4 3 0 3 5 4"), Strokes.Plays("0 0 2 0 0 0 3 2", 0.8f), Strings.Plays("0+1+2:8", 0.6f), Horn.Plays(over, 0.7f)),
            new(wait, Guitar.Plays("0:2 2 3:2 2 4:2"), LowStrings.Plays("0:8", 0.5f), Horn.Plays(low, 0.45f)),
            new(ride, Guitar.Plays(pick), Bass.Plays("0:2 0:2 2:2 0:2", 0.85f), Flute.Plays(song, 0.6f)))
        { Beats = Grow("G2:4 D3:4", "G2:2 D3 D3 G2 D3 D3:2", "G2 G2 D3 D3 G2 D3 D3 D3", "-:2 C6 - -:2 C6 C6"), Fill = Roll("G2") };
    }

    /// <summary>The other side of the barricade.</summary>
    public static Piece Barricade()
    {
        const string march = "F#m F#m D D A A C# C#", storm = "D E F#m F#m D E C# C#", smoke = "Bm F#m Bm F#m D A C# C#";
        const string stroke = "0 0 2 0 3 0 2 0", song = "C#5:6 F#5:2  A5:4 G#5:4  F#5:4 A5:4  F#5:8  E5:6 A5:2  C#6:4 B5:4  G#5:8  F5:4 C#5:4";
        const string over = "A5:4 F#5:4  G#5:4 B5:4  C#6:6 A5:2  F#5:8  A5:4 F#5:4  G#5:4 B5:4  G#5:8  F5:8", low = "D5:8 C#5:8 B4:6 D5:2 C#5:8 F#5:8 E5:8 F5:8 G#5:8";
        return new Piece("Music/HumanEnemies2", 126, 8,
            new("F#m F#m D D", Strokes.Plays(stroke, 0.8f), Bass.Plays("0:8", 0.7f)),
            new(march, Strokes.Plays(stroke, 0.95f), Horn.Plays(song, 0.7f)),
            new(storm, Strokes.Plays("0 2 3 2 4 2 3 2"), Strings.Plays("0+1+2:8", 0.8f), Fiddle.Plays(over, 0.65f)),
            new(smoke, Guitar.Plays("0 2 3 4 3 2 3 2", 0.9f), Bass.Plays("0:8", 0.8f), Fiddle.Plays(low, 0.55f)),
            new(march, Strokes.Plays(stroke), LowStrings.Plays("0:8", 0.6f), Fiddle.Plays(song, 0.65f)),
            new(storm, Strokes.Plays("0 2 3 2 4 2 3 2"), Strings.Plays("0+1+2:8", 0.7f), Horn.Plays(over, 0.7f)),
            new(smoke, Guitar.Plays("0 2 3 4 3 2 3 2", 0.9f), LowStrings.Plays("0:8", 0.5f), Horn.Plays(low, 0.45f)),
            new(march, Strokes.Plays(stroke, 0.95f), Guitar.Plays("0 2 3 2 4 2 3 2", 0.6f), Horn.Plays("0:8", 0.4f)),
            new("F#m F#m D C#", Strokes.Plays(stroke, 0.9f), Strings.Plays("0+1+2:8", 0.6f)))
        { Beats = Grow("F#2:6 C#3:2", "F#2:2 F#2:2 C#3 C#3 F#2:2", "F#2 F#2 C#3 F#2 C#3 C#3 F#2 C#3", "C6:2 C6 C6 C6:2 C6:2"), Fill = Roll("F#2") };
    }

    private static Part[][] Grow(string calm, string even, string wild, string sticks) =>
    [
        [Drum.Plays(calm, 0.5f)],
        [Drum.Plays(even, 0.75f), Sticks.Plays(sticks, 0.7f)],
        [Drum.Plays(wild, 0.9f), Strokes.Plays(wild, 0.6f), Sticks.Plays(sticks), Shaker.Plays("C4")],
    ];

    private static Part[] Roll(string note) => [Drum.Plays($"{note}:0.5", 0.6f)];
}
