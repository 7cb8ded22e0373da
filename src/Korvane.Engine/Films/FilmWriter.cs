namespace Korvane.Engine;

using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;

/// <summary>
/// Writes pictures and sound into a film on a thread of its own. The game never waits for it: pictures that come too fast
/// are left out, and the one before them stands a little longer. What is to be seen for half a second is never lost.
/// </summary>
public sealed class FilmWriter
{
    public const int Rate = 30;

    private const int MostWaiting = 4, LongestGap = Rate / 2;

    private readonly string _file, _pictures, _sound;
    private readonly BlockingCollection<(int Frame, byte[] Content)> _waiting = [];
    private readonly ConcurrentBag<byte[]> _free = [];
    private readonly Task<string?> _writing;
    private int _width, _height, _lastFrame = -1;

    public FilmWriter(string file)
    {
        (_file, _pictures, _sound) = (file, file + ".pictures.mp4", file + ".sound");
        _writing = Task.Factory.StartNew(Write, TaskCreationOptions.LongRunning).Unwrap();
    }

    /// <summary>Whether a picture of this time would be a new one.</summary>
    public bool Wants(double time) => (int)(time * Rate) > _lastFrame;

    /// <param name="time">In seconds since the film began.</param>
    /// <param name="picture">As large as the first one.</param>
    public void Add(double time, Picture picture)
    {
        if (_width == 0)
        {
            (_width, _height) = (picture.Width, picture.Height);
            for (var i = 0; i < MostWaiting; i++)
                _free.Add(new byte[picture.Pixels.Length]);
        }

        var frame = (int)(time * Rate);
        if (frame <= _lastFrame || _waiting.IsAddingCompleted)
            return;
        if (!_free.TryTake(out var room))
        {
            if (frame < _lastFrame + LongestGap)
                return;
            room = new byte[picture.Pixels.Length];
        }

        _lastFrame = frame;
        picture.Pixels.CopyTo(room, 0);
        Put(frame, room);
    }

    /// <summary>Pairs of left and right, <see cref="SoundOutput.Rate"/> a second. Any one thread may call it.</summary>
    public void Add(ReadOnlySpan<float> sound)
    {
        var samples = new short[sound.Length];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = (short)(Math.Clamp(sound[i], -1, 1) * short.MaxValue);
        if (!_waiting.IsAddingCompleted)
            Put(-1, MemoryMarshal.AsBytes(samples.AsSpan()).ToArray());
    }

    /// <summary>Puts the film together. Answers what went wrong, or null; then the file is there, whole.</summary>
    public Task<string?> Finish()
    {
        _waiting.CompleteAdding();
        return Ffmpeg.Work(async () =>
        {
            var whole = _file + ".whole.mp4";
            try
            {
                var problem = await _writing ?? await Ffmpeg.Run(
                    "-i", _pictures, "-f", "s16le", "-ar", $"{SoundOutput.Rate}", "-ac", "2", "-i", _sound,
                    "-map", "0:v", "-map", "1:a", "-c:v", "copy", "-c:a", "aac", "-b:a", "160k", "-movflags", "+faststart", whole);
                if (problem == null)
                    File.Move(whole, _file, overwrite: true);
                return problem;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                return error.Message;
            }
            finally
            {
                RemoveParts(_file);
            }
        });
    }

    /// <summary>Also what a writer left behind that was killed. What another program still reads stays until the next time.</summary>
    public static void Remove(string film)
    {
        RemoveParts(film);
        TryToDelete(film);
    }

    private static void RemoveParts(string film)
    {
        foreach (var part in (ReadOnlySpan<string>)[".pictures.mp4", ".sound", ".whole.mp4"])
            TryToDelete(film + part);
    }

    private static void TryToDelete(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
        }
    }

    private void Put(int frame, byte[] content)
    {
        try
        {
            _waiting.Add((frame, content));
        }
        catch (InvalidOperationException)
        {
            // Another thread has ended the film in this very moment.
        }
    }

    private async Task<string?> Write()
    {
        Process? process = null;
        try
        {
            using var sound = File.Create(_sound);
            Task<string?>? end = null;
            byte[]? last = null;
            var written = 0;
            foreach ((var frame, var content) in _waiting.GetConsumingEnumerable())
            {
                if (frame < 0)
                {
                    sound.Write(content);
                    continue;
                }

                if (process == null)
                {
                    process = Start();
                    end = Ffmpeg.End(process);
                }

                var pictures = process.StandardInput.BaseStream;
                for (; written < frame; written++)
                    pictures.Write(last ?? content);
                pictures.Write(content);
                written++;
                if (last != null)
                    _free.Add(last);
                last = content;
            }

            process?.StandardInput.Close();
            return end == null ? "there was nothing to see" : await end;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or System.ComponentModel.Win32Exception)
        {
            return error.Message;
        }
        finally
        {
            _waiting.CompleteAdding();
            if (process is { HasExited: false })
                process.Kill();
            process?.Dispose();
        }
    }

    private Process Start() => Ffmpeg.Start([
        "-f", "rawvideo", "-pix_fmt", "rgba", "-s", $"{_width}x{_height}", "-r", $"{Rate}", "-i", "pipe:0",
        // Players want even sides.
        "-vf", "crop=trunc(iw/2)*2:trunc(ih/2)*2", "-c:v", "libx264", "-preset", "veryfast", "-threads", "2", "-pix_fmt", "yuv420p", _pictures]);
}
