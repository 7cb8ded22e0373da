namespace Korvane.Sdk.Audio;

using System.Collections;
using Korvane.Engine;
using Korvane.Sdk.Core;

/// <summary>Plays components on sources from two pools, one for what ends by itself and one for what repeats.</summary>
public sealed class AudioComponentManager : SingletonComponent<AudioComponentManager>
{
    private readonly List<AudioSourceAndComponent> _playingOneShotSources = [];
    private readonly List<AudioSourceAndComponent> _playingLoopingSources = [];
    private readonly List<AudioSourceAndComponent> _pass = [];
    private AudioSourcePool _oneShotSourcePool = null!;
    private AudioSourcePool _loopingSourcePool = null!;
    private bool _processing;
    private bool _processAgain;

    public void PlayComponent(string definitionId) => PlayComponent(AudioComponentHolder.Instance.FindComponentByDefinitionId(definitionId), 0, null, null);

    /// <summary>Starts a copy of a component, unless its rules say no.</summary>
    /// <param name="target">The sound follows it. Null is heard everywhere.</param>
    public void PlayComponent(AudioComponent? componentModel, float delay, AudioEvent? instigator, SceneObject? target)
    {
        if (componentModel == null || !MayStart(componentModel) || DrawClip(componentModel) is not { } clip)
            return;

        var component = componentModel.Copy();
        var startDelay = component.Delay + delay;
        var loops = component.Loop && !IsRandomLoop(component);
        var pool = loops ? _loopingSourcePool : _oneShotSourcePool;
        var source = pool.GetSource(component.OverrideAudioSourceSettings ? component.AudioSourceSettings : AudioConfigurationData.Instance.AudioSourceSettings);
        source.Loops = loops;
        source.Clip = clip;
        source.Group = component.OverrideMixerGroup ?? pool.MixerGroup;
        source.Pitch = component.Pitch = Draw(component.PitchMin, component.PitchMax);
        source.Pan = component.Pan = Draw(component.PanMin, component.PanMax);
        source.Priority = component.Priority;

        var record = new AudioSourceAndComponent(component, source, AudioManager.DspTime + startDelay, instigator);
        (loops ? _playingLoopingSources : _playingOneShotSources).Add(record);
        source.Volume = component.FadeIn == 0 ? component.Volume : 0;
        if (component.FadeIn != 0)
            StartRoutine(FadeIn(record));

        if (target != null)
            AudioSourcePool.PlaySource(source, target, startDelay);
        else
            AudioSourcePool.PlaySource(source, startDelay);
        componentModel.LastStarted = AudioManager.DspTime;
    }

    public void StopComponent(AudioSourceAndComponent record)
    {
        if (record.Component.FadeOut == 0)
        {
            record.Stop();
            ProcessSources();
            return;
        }

        record.IsFadingIn = false;
        if (!record.IsFadingOut)
            StartRoutine(FadeOut(record));
    }

    /// <summary>How many sources play a component, whichever of its clips.</summary>
    public int GetPlayCount(AudioComponent component)
    {
        var count = 0;
        foreach (var record in component.Loop ? _playingLoopingSources : _playingOneShotSources)
        {
            if (record.Source.Clip == component.Clip || Array.IndexOf(component.Clips, record.Source.Clip) >= 0)
                count++;
        }

        return count;
    }

    protected override void OnCreate()
    {
        // Keeps the clock by which sounds end.
        _ = AudioManager.Instance;
        var configuration = AudioConfigurationData.Instance;
        _oneShotSourcePool = new AudioSourcePool(Owner, configuration.OneShotPoolOverload);
        _oneShotSourcePool.CreateSources(configuration.OneShotAudioSourcePoolSize, configuration.DefaultOneShotMixerGroup);
        _oneShotSourcePool.Stolen += source => EndStolen(_playingOneShotSources, source);
        _loopingSourcePool = new AudioSourcePool(Owner, configuration.LoopingPoolOverload);
        _loopingSourcePool.CreateSources(configuration.LoopingAudioSourcePoolSize, configuration.DefaultLoopingMixerGroup);
        _loopingSourcePool.Stolen += source => EndStolen(_playingLoopingSources, source);
    }

    protected override void OnStart() => StartRoutine(Evaluate());

    private static bool IsRandomLoop(AudioComponent component) => component is { Type: AudioComponentType.Random, RandomizeLoops: true };

    private static float Draw(float min, float max) => min + (max - min) * Random.Shared.NextSingle();

    private bool MayStart(AudioComponent component) =>
        GetPlayCount(component) < component.MaximumInstance
        && (component.MinimumDelay == 0 || AudioManager.DspTime - component.LastStarted >= component.MinimumDelay)
        && component.Probability != 0 && Random.Shared.NextSingle() <= component.Probability;

    /// <summary>The last of several clips is the rarest.</summary>
    private static SoundClip? DrawClip(AudioComponent component)
    {
        if (component.Type == AudioComponentType.Basic)
            return component.Clip;
        var clips = component.Clips;
        return clips.Length == 0 ? null : clips[(int)Draw(0, clips.Length - 0.7f)];
    }

    private IEnumerator Evaluate()
    {
        var pause = Wait.RealSeconds(AudioConfigurationData.Instance.AudioSourceEvaluationRateMs / 1000);
        while (true)
        {
            ProcessSources();
            yield return pause;
        }
    }

    /// <summary>Gives back the sources of what is over and moves the others with their events.</summary>
    private void ProcessSources()
    {
        // What hears of an end may start and stop other sounds.
        _processAgain = _processing;
        if (_processing)
            return;

        _processing = true;
        do
        {
            _processAgain = false;
            Process(_playingOneShotSources, _oneShotSourcePool, static record => AudioManager.DspTime >= record.EndTime);
            Process(_playingLoopingSources, _loopingSourcePool, static record => !record.Source.IsPlaying);
        }
        while (_processAgain);
        _processing = false;
    }

    private void Process(List<AudioSourceAndComponent> playing, AudioSourcePool pool, Predicate<AudioSourceAndComponent> isOver)
    {
        _pass.Clear();
        _pass.AddRange(playing);
        foreach (var record in _pass)
        {
            if (record.Ended)
                continue;
            if (!isOver(record))
            {
                UpdateProperties(record);
                continue;
            }

            pool.ReleaseSource(record.Source, record.Component.DynamicUnload);
            // The next one begins before this one leaves, or the event would be over in between.
            if (IsRandomLoop(record.Component) && record.Instigator is { Stopping: false } audioEvent)
                PlayComponent(record.Component, Draw(record.Component.DelayBetweenLoopsMin, record.Component.DelayBetweenLoopsMax), audioEvent, audioEvent.Target);
            End(playing, record);
        }
    }

    private static void UpdateProperties(AudioSourceAndComponent record)
    {
        if (record.Instigator is not { } audioEvent)
            return;
        if (!record.IsFading)
            record.Source.Volume = record.FullVolume;
        record.Source.Pitch = record.Component.Pitch * audioEvent.Pitch;
        record.Source.Pan = audioEvent.Pan * (record.Component.Pan + 2) - 2;
        if (audioEvent.Target.Alive() is { } target)
            record.Source.Transform.Position = target.Transform.Position;
    }

    private static void End(List<AudioSourceAndComponent> playing, AudioSourceAndComponent record)
    {
        record.Ended = true;
        playing.Remove(record);
        record.Instigator?.SetComponentStopped(record);
    }

    private static void EndStolen(List<AudioSourceAndComponent> playing, SoundSource source)
    {
        if (playing.Find(record => record.Source == source) is { } robbed)
            End(playing, robbed);
    }

    private IEnumerator FadeIn(AudioSourceAndComponent record)
    {
        record.IsFadingIn = true;
        while (record is { Ended: false, IsFadingIn: true } && record.Source.Volume < record.FullVolume)
        {
            yield return Wait.EndOfFrame;
            if (record is { Ended: false, IsFadingIn: true })
                record.Source.Volume = MathF.Min(record.Source.Volume + World.Clock.UnscaledDelta * record.FullVolume / record.Component.FadeIn, record.FullVolume);
        }

        record.IsFadingIn = false;
    }

    private IEnumerator FadeOut(AudioSourceAndComponent record)
    {
        record.IsFadingOut = true;
        while (!record.Ended && record.Source.Volume > 0)
        {
            yield return Wait.EndOfFrame;
            // A silent event would never get there by its own steps.
            var step = record.FullVolume > 0 ? World.Clock.UnscaledDelta * record.FullVolume / record.Component.FadeOut : 1;
            if (!record.Ended)
                record.Source.Volume = MathF.Max(record.Source.Volume - step, 0);
        }

        if (record.Ended)
            yield break;
        record.IsFadingOut = false;
        record.Stop();
        ProcessSources();
    }
}
