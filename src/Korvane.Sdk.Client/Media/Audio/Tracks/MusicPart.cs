namespace Korvane.Sdk.Audio.Experimental;

using System.Collections;
using Korvane.Engine;

/// <summary>Plays one part of a track, always from the beginning of a bar.</summary>
public sealed class MusicPart : SceneComponent
{
    private SoundSource? _currentSource;
    private double _startTime, _scheduledAt;

    public MusicPartDefinition PartData { get; init; } = null!;
    public MusicTrack ParentTrack { get; init; } = null!;
    public AudioSourcePool SourcePool { get; init; } = null!;

    /// <summary>Bars since it began.</summary>
    public float CurrentBar { get; internal set; }

    internal bool IsPlaying => _currentSource != null && AudioManager.DspTime >= _startTime;

    private float FullVolume => PartData.PartVolume * ParentTrack.CurrentVolume;

    /// <param name="time">On the clock of <see cref="AudioManager.DspTime"/>.</param>
    public void Schedule(double time)
    {
        CurrentBar = 0;
        (_startTime, _scheduledAt) = (time, AudioManager.DspTime);
        _currentSource = SourcePool.GetSource();
        _currentSource.Clip = PartData.Clip;
        _currentSource.Volume = FullVolume;
        AudioSourcePool.PlaySourceScheduled(_currentSource, time);
    }

    /// <summary>Fades what plays now, after a delay in seconds. The part may have begun anew by then.</summary>
    public void StopScheduled(double delay)
    {
        if (_currentSource == null)
            return;
        // What hasn't begun by then must not begin while it fades.
        if (AudioManager.DspTime + delay < _startTime)
            Release(_currentSource);
        else
            StartRoutine(Stop(_currentSource, delay));
        _currentSource = null;
    }

    public void StopImmediate()
    {
        if (_currentSource != null)
            Release(_currentSource);
        _currentSource = null;
    }

    public override string ToString() => $"{PartData.PartType} {PartData.PartIntensity} {_startTime} {_scheduledAt} Passed bars: {CurrentBar}";

    protected override void OnFrame() => _currentSource?.Volume = FullVolume;

    private IEnumerator Stop(SoundSource source, double delay)
    {
        var end = AudioManager.DspTime + delay;
        while (AudioManager.DspTime < end)
        {
            source.Volume = FullVolume;
            yield return null;
        }

        for (float fade = 1; fade > 0; fade -= World.Clock.UnscaledDelta / MathF.Max(PartData.FadeOut, 1e-3f))
        {
            source.Volume = FullVolume * fade;
            yield return null;
        }

        Release(source);
    }

    private void Release(SoundSource source)
    {
        source.Stop();
        SourcePool.ReleaseSource(source, dynamicUnload: true);
    }
}
