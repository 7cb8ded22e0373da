using System.Globalization;
using Korvane.Engine;

namespace Ashmere.Content.Sounds.Music;

/// <summary>
/// Music that begins again where it ends: what still rings at its end is heard at its beginning. It is played while the
/// rest of it is still being made.
/// </summary>
/// <param name="name">That of the audio event.</param>
/// <param name="tempo">Quarters a minute.</param>
/// <param name="eighths">Of one bar.</param>
public sealed class Piece(string name, float tempo, int eighths, params Section[] sections)
{
    // The first note waits for the worker that makes it.
    private const float LeadIn = 0.35f;

    private const int SecondsAhead = 10;

    private readonly float _eighth = 30 / tempo;

    public string Name => name;
    public float Volume { get; init; } = 0.95f;

    /// <summary>In seconds.</summary>
    public float Length { get; } = sections.Sum(BarsOf) * eighths * (30 / tempo);

    public int SectionCount => sections.Length;

    public SoundClip ToClip() => new(name, () =>
    {
        float[] samples = Prepare();
        var listened = new WeakReference<float[]>(samples);
        _ = Task.Run(async () =>
        {
            try
            {
                await FillAhead(listened);
            }
            catch (Exception error)
            {
                World.Current.Log.Error(error, this);
            }
        });
        return samples;
    }, channels: 2, Instrument.Rate);

    /// <summary>All of it at once.</summary>
    public float[] Render()
    {
        float[] samples = Prepare();
        Dictionary<Sound, float[]> made = [];
        foreach (Note note in Read())
            Add(note, samples, made);
        return samples;
    }

    private float[] Prepare() => new float[(int)(Length * Instrument.Rate) * 2];

    /// <summary>Keeps some seconds ahead of the listener, to leave the processor to others, and ends with the last one.</summary>
    private async Task FillAhead(WeakReference<float[]> listened)
    {
        Dictionary<Sound, float[]> made = [];
        int until = 2 * SecondsAhead;
        foreach (Note note in Read().OrderBy(Due))
        {
            for (; Due(note) > until; until += SecondsAhead)
            {
                made.Clear();
                await Task.Delay(SecondsAhead * 1000);
            }

            if (!listened.TryGetTarget(out float[]? samples))
                return;
            Add(note, samples, made);
        }

        // What rings over the end is heard first.
        float Due(Note note) => note.Time + 6 > Length ? 0 : note.Time;
    }

    private void Add(Note note, float[] samples, Dictionary<Sound, float[]> made)
    {
        var key = new Sound(note.Instrument, note.Pitch, note.Instrument.Holds ? (int)(note.Length * 1000) : 0);
        if (!made.TryGetValue(key, out float[]? sound))
            made.Add(key, sound = note.Instrument.Make(note.Pitch, note.Length));
        float angle = (note.Instrument.Place + 1) * MathF.PI / 4;
        float left = note.Volume * MathF.Cos(angle), right = note.Volume * MathF.Sin(angle);
        int at = (int)((note.Time + LeadIn) * Instrument.Rate) * 2;
        foreach (float value in sound)
        {
            if (at >= samples.Length)
                at -= samples.Length;
            samples[at++] += value * left;
            samples[at++] += value * right;
        }
    }

    private static int BarsOf(Section section) => section.Chords.Split(' ').Length;

    private List<Note> Read()
    {
        List<Note> notes = [];
        var random = new Random(name.Length);
        float start = 0;
        foreach (Section section in sections)
        {
            (int Root, int[] Steps)[] chords = [.. section.Chords.Split(' ').Select(Chord.Read)];
            float end = chords.Length * eighths;
            foreach (Part part in section.Parts)
            {
                string[] words = part.Notes.Split(' ', StringSplitOptions.RemoveEmptyEntries);
                float place = 0;
                int i = 0;
                for (; place < end; i++)
                {
                    string[] word = words[i % words.Length].Split(':');
                    float length = word.Length > 1 ? float.Parse(word[1], CultureInfo.InvariantCulture) : 1;
                    foreach (string pitch in word[0].Split('+'))
                    {
                        if (pitch == "-")
                            continue;
                        // Nobody plays like a clock, and the first beat weighs most.
                        float volume = part.Volume * (0.86f + 0.14f * random.NextSingle()) * (place % eighths == 0 ? 1.1f : 1);
                        float time = (start + place) * _eighth + 0.007f * random.NextSingle();
                        notes.Add(new Note(part.Instrument, PitchOf(pitch, chords[(int)place / eighths], part.Instrument), time, MathF.Min(length, end - place) * _eighth, volume));
                    }

                    place += length;
                }

                if (place != end || i % words.Length != 0)
                    throw new FormatException($"{name}: '{part.Notes}' doesn't come out even with the {chords.Length} bars of '{section.Chords}'.");
            }

            start += end;
        }

        return notes;
    }

    private static int PitchOf(string word, (int Root, int[] Steps) chord, Instrument instrument)
    {
        if (!char.IsDigit(word[0]))
            return Chord.ReadNote(word);
        int tone = int.Parse(word, CultureInfo.InvariantCulture), count = chord.Steps.Length;
        int pitch = chord.Root + chord.Steps[tone % count];
        int above = ((pitch - instrument.Lowest) % 12 + 12) % 12;
        if (instrument.Close)
            return instrument.Lowest + above + 12 * (tone / count);
        int root = instrument.Lowest + ((chord.Root - instrument.Lowest) % 12 + 12) % 12;
        return root + chord.Steps[tone % count] + 12 * (tone / count);
    }

    /// <summary>What notes have in common that sound the same.</summary>
    private readonly record struct Sound(Instrument Instrument, int Pitch, int Milliseconds);

    private readonly record struct Note(Instrument Instrument, int Pitch, float Time, float Length, float Volume);
}
