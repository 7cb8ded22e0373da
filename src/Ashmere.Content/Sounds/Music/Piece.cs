namespace Ashmere.Content.Sounds.Music;

using System.Globalization;
using Korvane.Sdk.Audio.Experimental;

/// <summary>Music from its first to its last section.</summary>
/// <param name="name">That of the audio event.</param>
/// <param name="tempo">Quarters a minute.</param>
/// <param name="eighths">Of one bar.</param>
public sealed class Piece(string name, float tempo, int eighths, params Section[] sections)
{
    private const int BarsOfBeat = 8;

    /// <summary>How long drums may be heard after their last bar.</summary>
    private const float Ring = 0.6f;

    private readonly float _eighth = 30 / tempo;

    public string Name => name;

    /// <summary>There is more to be heard than music.</summary>
    public float Volume { get; init; } = 0.75f;

    /// <summary>In seconds.</summary>
    public float Length { get; } = sections.Sum(BarsOf) * eighths * (30 / tempo);

    public int SectionCount => sections.Length;

    /// <summary>What the drums play to it while little, more and much happens. Without them it is always the same.</summary>
    public Part[][] Beats { get; init; } = [];

    /// <summary>What the drums play before a fuller beat.</summary>
    public Part[] Fill { get; init; } = [];

    /// <summary>After which it begins: a beat before its drums, which come in a bar later.</summary>
    public float Delay => Beats.Length > 0 ? _eighth : 0;

    /// <param name="repeats">Begins again where it ends, and never stops by itself.</param>
    public SoundClip ToClip(bool repeats = true) => Perform(repeats).ToClip();

    /// <summary>All of it at once.</summary>
    public float[] Render() => Perform(repeats: true).Make(0, Length);

    /// <summary>Its drums, which follow what happens; null if it has none.</summary>
    public MusicTrackDefinition? ToTrack(SoundGroup group) => Beats.Length == 0 ? null : new()
    {
        DefinitionId = name,
        AudioMixerGroup = group,
        TrackVolume = Volume,
        InitialFadeOut = 0.7f,
        TrackPartDefinitions =
        [
            Beat(PartType.Background, PartIntensity.Start, BarsOfBeat, Beats[0]),
            .. Beats.Select((beat, i) => Beat(PartType.Background, PartIntensity.Low + i, BarsOfBeat, beat)),
            .. Beats.Skip(1).Select((_, i) => Beat(PartType.Transition, PartIntensity.Medium + i, 1, Fill)),
        ],
    };

    private MusicPartDefinition Beat(PartType type, PartIntensity intensity, int bars, Part[] parts)
    {
        Section[] beat = [new(string.Join(' ', Enumerable.Repeat("C", bars)), parts)];
        return new()
        {
            Clip = new Performance($"{name} {type} {intensity}", new(() => ReadAll(beat)), bars * eighths * _eighth + Ring, repeats: false).ToClip(),
            ActiveBars = bars,
            // Its beats are eighths, as bars may have seven of them.
            Tempo = 2 * tempo,
            BeatsPerBar = eighths,
            PartType = type,
            PartIntensity = intensity,
            FadeOut = Ring,
        };
    }

    /// <summary>What doesn't begin again rings out.</summary>
    private Performance Perform(bool repeats) => new(name, new(() => ReadAll(sections)), Length + (repeats ? 0 : Instrument.LongestRing), repeats);

    private static int BarsOf(Section section) => section.Chords.Split(' ').Length;

    private Note[] ReadAll(Section[] sections)
    {
        var random = new Random(name.Length);
        List<Note> notes = [];
        float start = 0;
        foreach (var section in sections)
        {
            notes.AddRange(section.Parts.SelectMany(part => Read(section, part, random)).Select(note => note with { Time = note.Time + start }));
            start += BarsOf(section) * eighths * _eighth;
        }

        return [.. notes];
    }

    private List<Note> Read(Section section, Part part, Random random)
    {
        List<Note> notes = [];
        (int Root, int[] Steps)[] chords = [.. section.Chords.Split(' ').Select(Chord.Read)];
        var words = part.Notes.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float place = 0, end = chords.Length * eighths;
        var i = 0;
        for (; place < end; i++)
        {
            var word = words[i % words.Length].Split(':');
            var length = word.Length > 1 ? float.Parse(word[1], CultureInfo.InvariantCulture) : 1;
            foreach (var pitch in word[0].Split('+'))
            {
                if (pitch == "-")
                    continue;
                // Nobody plays like a clock, and the first beat weighs most.
                var volume = part.Volume * (0.86f + 0.14f * random.NextSingle()) * (place % eighths == 0 ? 1.1f : 1);
                var time = place * _eighth + 0.007f * random.NextSingle();
                notes.Add(new Note(part.Instrument, PitchOf(pitch, chords[(int)place / eighths], part.Instrument), time, MathF.Min(length, end - place) * _eighth, volume));
            }

            place += length;
        }

        return place == end && i % words.Length == 0 ? notes
            : throw new FormatException($"{name}: '{part.Notes}' doesn't come out even with the {chords.Length} bars of '{section.Chords}'.");
    }

    private static int PitchOf(string word, (int Root, int[] Steps) chord, Instrument instrument)
    {
        if (!char.IsDigit(word[0]))
            return Chord.ReadNote(word);
        int tone = int.Parse(word, CultureInfo.InvariantCulture), count = chord.Steps.Length;
        var pitch = chord.Root + chord.Steps[tone % count];
        var above = ((pitch - instrument.Lowest) % 12 + 12) % 12;
        if (instrument.Close)
            return instrument.Lowest + above + 12 * (tone / count);
        var root = instrument.Lowest + ((chord.Root - instrument.Lowest) % 12 + 12) % 12;
        return root + chord.Steps[tone % count] + 12 * (tone / count);
    }
}
