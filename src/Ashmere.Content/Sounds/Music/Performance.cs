namespace Ashmere.Content.Sounds.Music;

/// <summary>Music that is made in stretches of some seconds, each while the one before it is heard.</summary>
/// <param name="notes">In the order of their times.</param>
/// <param name="repeats">Begins again where it ends: what still rings at its end is heard at its beginning.</param>
internal sealed class Performance(string name, Lazy<Note[]> notes, float seconds, bool repeats)
{
    private const float Stretch = 4;

    /// <summary>Sounds of notes that come again soon: a piece has about a hundred.</summary>
    private const int MostKept = 160;

    private const float Fine = short.MaxValue;

    private static readonly Dictionary<(Instrument, int, int), short[]> s_kept = [];

    /// <summary>Its first stretch, which leads to the others.</summary>
    public SoundClip ToClip()
    {
        SoundClip[] clips = [.. Enumerable.Range(0, (int)MathF.Ceiling(seconds / Stretch)).Select(i =>
        {
            float from = i * Stretch, to = MathF.Min(from + Stretch, seconds);
            return new SoundClip($"{name} {i + 1}", () => Make(from, to), channels: 2, Instrument.Rate, FrameAt(to) - FrameAt(from));
        })];
        for (var i = 1; i < clips.Length; i++)
            clips[i - 1].Next = clips[i];
        clips[^1].Next = repeats ? clips[0] : null;
        return clips[0];
    }

    /// <summary>All notes that are heard between two times.</summary>
    public float[] Make(float from, float to)
    {
        int begin = FrameAt(from), end = FrameAt(to), all = FrameAt(seconds);
        var samples = new float[2 * (end - begin)];
        foreach (var note in notes.Value)
        {
            int at = FrameAt(note.Time) - begin, ring = FrameAt(note.Length + Instrument.LongestRing);
            if (at < end - begin && at + ring > 0)
                Add(note, at, samples);
            if (repeats && at - all + ring > 0)
                Add(note, at - all, samples);
        }

        return samples;
    }

    private static int FrameAt(float time) => (int)(time * Instrument.Rate);

    private static void Add(Note note, int at, float[] samples)
    {
        var angle = (note.Instrument.Place + 1) * MathF.PI / 4;
        float left = note.Volume * MathF.Cos(angle) / Fine, right = note.Volume * MathF.Sin(angle) / Fine;
        var sound = SoundOf(note);
        var to = Math.Min(sound.Length, samples.Length / 2 - at);
        for (var i = Math.Max(0, -at); i < to; i++)
        {
            samples[2 * (at + i)] += sound[i] * left;
            samples[2 * (at + i) + 1] += sound[i] * right;
        }
    }

    private static short[] SoundOf(Note note)
    {
        lock (s_kept)
        {
            if (s_kept.TryGetValue(note.Sound, out var kept))
                return kept;
            if (s_kept.Count >= MostKept)
                s_kept.Clear();
            var sound = note.Instrument.Make(note.Pitch, note.Length);
            s_kept.Add(note.Sound, kept = new short[sound.Length]);
            for (var i = 0; i < kept.Length; i++)
                kept[i] = (short)(Math.Clamp(sound[i], -1, 1) * Fine);
            return kept;
        }
    }
}
