namespace Korvane.Engine;

using System.Runtime.InteropServices;

/// <summary>
/// Writes down what players would hear, and each group of the mixer by itself, as WAV files, with a list of what began when.
/// For measuring: sounds that aren't made yet are waited for.
/// </summary>
public sealed class SoundRecorder(string folder) : IDisposable
{
    private const int HeaderSize = 44;
    private readonly Dictionary<string, Track> _tracks = [];
    private readonly StreamWriter _starts = new(Path.Combine(Directory.CreateDirectory(folder).FullName, "starts.tsv"));
    private long _written;

    public void Dispose()
    {
        _starts.Dispose();
        foreach (var track in _tracks.Values)
        {
            // Only now is it known how long it is.
            WriteHeader(track.File);
            track.File.Dispose();
        }
    }

    /// <summary>Where a group adds what it plays now.</summary>
    internal Span<float> PlaceOf(string group, int length)
    {
        if (!_tracks.TryGetValue(group, out var track))
        {
            _tracks.Add(group, track = new Track(File.Create(Path.Combine(folder, group + ".wav"))));
            WriteHeader(track.File);
            // It was silent until now.
            track.File.SetLength(HeaderSize + _written * sizeof(float));
            track.File.Seek(0, SeekOrigin.End);
        }

        return track.Now(length);
    }

    /// <summary>Puts the groups together.</summary>
    internal void Add(Span<float> into)
    {
        foreach (var track in _tracks.Values)
        {
            var sound = track.Now(into.Length);
            for (var i = 0; i < into.Length; i++)
                into[i] += sound[i];
        }
    }

    internal void Note(double time, SoundVoice voice, SoundSource source, float distance) =>
        _starts.WriteLine(FormattableString.Invariant($"{time:0.000}\t{voice.Group?.Name}\t{voice.Name}\t{source.Volume:0.00}\t{distance:0.0}"));

    /// <param name="all">What leaves the game.</param>
    internal void Write(ReadOnlySpan<float> all)
    {
        all.CopyTo(PlaceOf("All", all.Length));
        foreach (var track in _tracks.Values)
        {
            track.File.Write(MemoryMarshal.AsBytes(track.Now(all.Length)));
            track.Now(all.Length).Clear();
        }

        _written += all.Length;
    }

    private static void WriteHeader(Stream file)
    {
        const int pair = 2 * sizeof(float);
        file.Position = 0;
        using var header = new BinaryWriter(file, System.Text.Encoding.ASCII, leaveOpen: true);
        header.Write("RIFF"u8);
        header.Write((int)Math.Max(file.Length - 8, 0));
        header.Write("WAVEfmt "u8);
        header.Write(16);
        // Numbers with a point, on two channels.
        header.Write((short)3);
        header.Write((short)2);
        header.Write(SoundOutput.Rate);
        header.Write(SoundOutput.Rate * pair);
        header.Write((short)pair);
        header.Write((short)32);
        header.Write("data"u8);
        header.Write((int)Math.Max(file.Length - HeaderSize, 0));
    }

    private sealed class Track(Stream file)
    {
        private float[] _sound = [];

        public Stream File => file;

        public Span<float> Now(int length)
        {
            if (_sound.Length < length)
                Array.Resize(ref _sound, length);
            return _sound.AsSpan(0, length);
        }
    }
}
