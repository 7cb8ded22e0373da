namespace Korvane.Engine;

using System.Collections;

/// <summary>Plays a film, or a stretch of one, into a picture, with its sound.</summary>
public sealed class VideoPlayer : SceneComponent
{
    private FilmReader? _now, _next;

    /// <summary>What shows the film. Its size is that in which the film is read.</summary>
    public Picture? Target { get; set; }

    public SoundSource? TargetAudioSource { get; set; }
    public float PlaybackSpeed { get; set; } = 1;
    public bool Loops { get; set; }

    /// <summary>Seconds of the film that have been shown.</summary>
    public float Time { get; private set; }

    /// <summary>Where the stretch ends, in seconds; 0 before it begins.</summary>
    public float End { get; private set; }

    /// <summary>The first picture is there, and the sound begins.</summary>
    public event Action? Started;

    /// <summary>The last picture was shown, and it doesn't begin again.</summary>
    public event Action? Ended;

    /// <param name="film">Its file.</param>
    /// <param name="from">In seconds.</param>
    /// <param name="seconds">Of the film; without it, up to its end.</param>
    public void Play(string film, float from = 0, float seconds = 24 * 60 * 60)
    {
        Stop();
        _now = Read(film, from);
        StartRoutine(Show(film, from, Ffmpeg.Hear(film, from, seconds), _now));
    }

    public void Stop()
    {
        _now?.Dispose();
        _next?.Dispose();
        (_now, _next, End) = (null, null, 0);
        TargetAudioSource?.Stop();
    }

    protected internal override void OnDisable() => Stop();

    private FilmReader Read(string film, float from) => new(film, from, Target!.Width, Target.Height);

    private IEnumerator Show(string film, float from, Task<float[]> hearing, FilmReader first)
    {
        while (_now == first && !(hearing.IsCompleted && first.Ready))
            yield return null;
        if (_now != first)
            yield break;
        var sound = new SoundClip(Path.GetFileName(film), hearing.Result, channels: 2);
        for (var now = first; _now == now; now = _now!)
        {
            // What comes next waits with its first pictures, so that nobody sees the seam.
            _next = Loops ? Read(film, from) : null;
            End = from + sound.Length;
            TargetAudioSource?.Clip = sound;
            TargetAudioSource?.Play();
            Started?.Invoke();
            Time = from;
            do
            {
                TargetAudioSource?.Pitch = PlaybackSpeed;
                // On a busy machine the film waits for its pictures.
                var isShown = now.Show(Time - from, Target!);
                yield return null;
                if (isShown)
                    Time += World.Clock.UnscaledDelta * PlaybackSpeed;
            }
            while (_now == now && !now.Over && Time < End);

            if (_now != now)
                yield break;
            now.Dispose();
            (_now, _next) = (_next, null);
            if (_now != null)
                continue;
            Ended?.Invoke();
            yield break;
        }
    }
}
