namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// Mixes everything that sounds into one stream. Where no device asks for it, time passes just the same, so that the game
/// hears when a sound is over.
/// </summary>
public sealed class SoundService : WorldService
{
    /// <summary>What falls silent first when more than this sounds at once is told by <see cref="SoundSource.Priority"/>.</summary>
    public const int MostVoices = 48;

    private const double Patience = 0.25;
    private readonly Lock _lock = new();
    private readonly List<SoundVoice> _voices = [];
    private readonly List<(SoundSource Source, SoundVoice Voice)> _playing = [];
    private readonly SoundLimiter _limiter = new();
    private SoundOutput _output = null!;
    private long _frames, _lastFrames;
    private double _quiet, _debt;

    /// <summary>Seconds of sound that were made: the clock that sounds are timed by.</summary>
    public double Time => (double)Interlocked.Read(ref _frames) / SoundOutput.Rate;

    public List<SoundListener> Listeners { get; } = [];
    public List<SoundMixer> Mixers { get; } = [];

    private Transform? Ears => Listeners.Count > 0 ? Listeners[^1].Transform : World.Use<DrawingService>().MainCamera?.Transform;

    protected internal override void OnAttach()
    {
        _output = World.Use<SoundOutput>();
        _output.Source = Mix;
        World.Every(FramePhase.LateComponents, Advance);
    }

    internal void Start(SoundSource source, SoundVoice voice)
    {
        source.Place(voice, Ears);
        foreach (var mixer in Mixers)
            mixer.Hear(source.Group);
        _output.Recorder?.Note(Time, voice, source, source.SpatialBlend > 0 && Ears != null ? Vector3.Distance(source.Transform.Position, Ears.Position) : 0);
        _playing.Add((source, voice));
        lock (_lock)
            _voices.Add(voice);
    }

    private void Advance()
    {
        foreach (var mixer in Mixers)
            mixer.Advance(World.Clock.UnscaledDelta);
        var ears = Ears;
        for (var i = _playing.Count - 1; i >= 0; i--)
        {
            (var source, var voice) = _playing[i];
            if (voice.Finished || source.Destroyed)
                _playing.RemoveAt(i);
            else
                source.Place(voice, ears);
        }

        PassTimeWithoutDevice();
    }

    private void PassTimeWithoutDevice()
    {
        var frames = Interlocked.Read(ref _frames);
        _quiet = frames == _lastFrames ? _quiet + World.Clock.UnscaledDelta : 0;
        if (_quiet >= Patience)
        {
            _debt += World.Clock.UnscaledDelta * SoundOutput.Rate;
            var due = (int)_debt;
            _debt -= due;
            if (!_output.IsTaken)
                Mix([], due);
            else
                Mix(new float[due * 2]);
            frames = Interlocked.Read(ref _frames);
        }

        _lastFrames = frames;
    }

    private void Mix(Span<float> into)
    {
        var time = Time;
        into.Clear();
        Mix(into, into.Length / 2);
        _output.Recorder?.Add(into);
        _limiter.Limit(into);
        _output.Recorder?.Write(into);
        _output.Heard?.Invoke(time, into);
    }

    private void Mix(Span<float> into, int frames)
    {
        var time = Time;
        lock (_lock)
        {
            var limit = _voices.Count > MostVoices ? QuietestPriority() : int.MaxValue;
            for (var i = _voices.Count - 1; i >= 0; i--)
            {
                var voice = _voices[i];
                var place = _output.Recorder == null ? into : _output.Recorder.PlaceOf(voice.Group?.Name ?? "None", into.Length);
                voice.Mix(place, frames, time, voice.Priority <= limit);
                if (voice.Gone)
                    _voices.RemoveAt(i);
            }
        }

        Interlocked.Add(ref _frames, frames);
    }

    /// <summary>The highest priority number that still fits, so that the rest falls silent.</summary>
    private int QuietestPriority()
    {
        Span<int> counts = stackalloc int[257];
        foreach (var voice in _voices)
            counts[Math.Clamp(voice.Priority, 0, 256)]++;
        int heard = 0, priority = 0;
        while (priority < 256 && heard + counts[priority] <= MostVoices)
            heard += counts[priority++];
        return priority - 1;
    }
}
