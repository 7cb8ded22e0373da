namespace Ashmere.Content.Sounds.Music;

/// <summary>Reads names of notes ("F#4") and chords ("Bm7").</summary>
internal static class Chord
{
    private static readonly Dictionary<string, int[]> s_kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7, 12],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["dim"] = [0, 3, 6],
    };

    /// <summary>The root from 0, C, to 11, and the steps above it.</summary>
    public static (int Root, int[] Steps) Read(string name)
    {
        var root = ReadPitch(name, out var length);
        return s_kinds.TryGetValue(name[length..], out var steps) ? (root, steps) : throw new FormatException($"'{name}' is no chord.");
    }

    /// <summary>A MIDI number: C4 is 60.</summary>
    public static int ReadNote(string name)
    {
        var pitch = ReadPitch(name, out var length);
        return int.TryParse(name.AsSpan(length), out var octave) ? pitch + 12 * (octave + 1) : throw new FormatException($"'{name}' is no note.");
    }

    private static int ReadPitch(string name, out int length)
    {
        var pitch = "C D EF G A B".IndexOf(name[0], StringComparison.Ordinal);
        if (pitch < 0)
            throw new FormatException($"'{name}' is no note.");
        var shift = name.Length < 2 ? 0 : name[1] switch { '#' => 1, 'b' => -1, _ => 0 };
        length = shift == 0 ? 1 : 2;
        return pitch + shift;
    }
}
