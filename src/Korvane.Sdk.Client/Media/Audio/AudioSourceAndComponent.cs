namespace Korvane.Sdk.Audio;

using Korvane.Engine;

/// <summary>One component that was started on one source.</summary>
public sealed class AudioSourceAndComponent
{
    private double _endTime;

    public AudioSourceAndComponent(AudioComponent component, SoundSource source, double started, AudioEvent? instigator)
    {
        (Component, Source, StartedTime, Instigator) = (component, source, started, instigator);
        instigator?.SetComponentStarted(this);
    }

    public AudioComponent Component { get; }
    public SoundSource Source { get; }
    public AudioEvent? Instigator { get; }

    /// <summary>On the clock of <see cref="AudioManager.DspTime"/>, its delay included.</summary>
    public double StartedTime { get; }

    /// <summary>When it was stopped, or when its clip will be over.</summary>
    public double EndTime => _endTime != 0 ? _endTime : StartedTime + Source.Length;

    public bool IsFadingIn { get; internal set; }
    public bool IsFadingOut { get; internal set; }
    public bool IsFading => IsFadingIn || IsFadingOut;

    /// <summary>The source was given back and may already play something else: this sound has no hold on it any more.</summary>
    public bool Ended { get; internal set; }

    internal float FullVolume => Component.Volume * (Instigator?.Volume ?? 1);

    public void Stop()
    {
        Source.Stop();
        _endTime = AudioManager.DspTime;
    }
}
