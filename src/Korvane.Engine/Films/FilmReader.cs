namespace Korvane.Engine;

using System.Collections.Concurrent;
using System.Diagnostics;

/// <summary>Reads the pictures of a stretch of a film, a few ahead of the one that is shown.</summary>
internal sealed class FilmReader : IDisposable
{
    private const int MostWaiting = 4;

    private readonly Process _process;
    private readonly BlockingCollection<byte[]> _waiting = new(MostWaiting);
    private readonly ConcurrentBag<byte[]> _free = [];
    private int _next;

    public FilmReader(string film, float from, int width, int height)
    {
        _process = Ffmpeg.Start([
            "-ss", Ffmpeg.Seconds(from), "-i", film, "-an", "-r", $"{FilmWriter.Rate}",
            "-vf", $"scale={width}:{height}", "-f", "rawvideo", "-pix_fmt", "rgba", "pipe:1"]);
        _process.StandardInput.Close();
        Task.Factory.StartNew(() => Read(width * height * 4), TaskCreationOptions.LongRunning);
    }

    /// <summary>Whether the first picture can be shown.</summary>
    public bool Ready => _next > 0 || _waiting.Count > 0 || _waiting.IsCompleted;

    /// <summary>Whether the film is over.</summary>
    public bool Over => _waiting.IsCompleted;

    /// <summary>Changes the pixels to those of this time after the beginning. False while they aren't there yet.</summary>
    public bool Show(float time, Picture picture)
    {
        byte[]? shown = null;
        while (_next <= time * FilmWriter.Rate && _waiting.TryTake(out var content))
        {
            if (shown != null)
                _free.Add(shown);
            shown = content;
            _next++;
        }

        if (shown != null)
        {
            shown.CopyTo(picture.Pixels, 0);
            picture.Changed();
            _free.Add(shown);
        }

        return _next > time * FilmWriter.Rate || _waiting.IsCompleted;
    }

    public void Dispose()
    {
        _waiting.CompleteAdding();
        if (!_process.HasExited)
            _process.Kill();
        _process.Dispose();
    }

    private void Read(int size)
    {
        try
        {
            var pictures = _process.StandardOutput.BaseStream;
            while (true)
            {
                var content = _free.TryTake(out var free) ? free : new byte[size];
                if (pictures.ReadAtLeast(content, size, throwOnEndOfStream: false) < size)
                    break;
                _waiting.Add(content);
            }
        }
        catch (Exception error) when (error is IOException or InvalidOperationException)
        {
            // Nobody looks any longer.
        }

        _waiting.CompleteAdding();
    }
}
