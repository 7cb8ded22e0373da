namespace Korvane.Sdk.Audio;

using Korvane.Engine;

/// <summary>Hands out sources, each on an object of its own, and takes them back.</summary>
public sealed class AudioSourcePool(SceneObject? parentObject, PoolOverloadMode overload = PoolOverloadMode.Steal)
{
    // One entry for each start that wasn't released yet, over all pools.
    private static readonly List<SoundClip> s_playingClips = [];

    private readonly List<SoundSource> _freeSources = [];
    private readonly List<SoundSource> _usedSources = [];

    /// <summary>The source is taken from whoever uses it and must not be touched any more.</summary>
    public event Action<SoundSource>? Stolen;

    public SoundGroup? MixerGroup { get; private set; }

    private static AudioSourceSettings DefaultSettings => AudioConfigurationData.Instance.AudioSourceSettings;

    public void CreateSources(int count, SoundGroup? mixerGroup, AudioSourceSettings? settings = null)
    {
        if (parentObject == null)
        {
            World.Current.Log.Warning("AudioSourcePool could not create sources, parent object is null!");
            return;
        }

        MixerGroup = mixerGroup;
        for (var i = 1; i <= count; i++)
        {
            var source = parentObject.AddChild(new SceneObject($"AudioSource{i}")).Add(new SoundSource { Group = mixerGroup });
            ApplySettings(source, settings ?? DefaultSettings);
            _freeSources.Add(source);
        }
    }

    public SoundSource GetSource(AudioSourceSettings? settings = null)
    {
        if (_freeSources.Count == 0 && overload == PoolOverloadMode.Steal)
        {
            var oldest = _usedSources[0];
            Stolen?.Invoke(oldest);
            ReleaseSource(oldest, dynamicUnload: false);
        }
        else if (_freeSources.Count == 0)
        {
            CreateSources(1, MixerGroup);
        }

        var source = _freeSources[0];
        _freeSources.RemoveAt(0);
        _usedSources.Add(source);
        source.SpatialBlend = 0;
        ApplySettings(source, settings ?? DefaultSettings);
        return source;
    }

    /// <summary>Takes a source back. It isn't stopped: what it still plays goes on in its place until its next use.</summary>
    /// <param name="dynamicUnload">Gives the clip's memory back if nothing else plays it.</param>
    public void ReleaseSource(SoundSource? source, bool dynamicUnload)
    {
        if (source == null)
            return;
        if (_usedSources.Remove(source))
            _freeSources.Add(source);
        if (source.Clip is { } clip)
        {
            s_playingClips.Remove(clip);
            if (dynamicUnload && !s_playingClips.Contains(clip))
                clip.Unload();
        }
    }

    public void DestroySources()
    {
        foreach (var source in _usedSources.ToArray())
        {
            source.Stop();
            ReleaseSource(source, dynamicUnload: true);
        }

        _freeSources.ForEach(source => source.Owner.Destroy());
        _freeSources.Clear();
    }

    public static void ApplySettings(SoundSource source, AudioSourceSettings settings)
    {
        source.DopplerLevel = settings.DopplerLevel;
        source.Spread = settings.Spread;
        source.Rolloff = settings.Rolloff;
        source.MinDistance = settings.MinDistance;
        source.MaxDistance = settings.MaxDistance;
    }

    public static void PlaySource(SoundSource source, float delay)
    {
        source.Group ??= AudioConfigurationData.Instance?.DefaultAudioMixerGroup;
        // By the same clock as everything else that was asked for in this frame.
        if (delay == 0)
            source.Play();
        else
            source.PlayAt(AudioManager.DspTime + delay);
        CountClip(source);
    }

    /// <summary>Plays it where the target is.</summary>
    public static void PlaySource(SoundSource source, SceneObject target, float delay)
    {
        source.Transform.Position = target.Transform.Position;
        source.SpatialBlend = 1;
        PlaySource(source, delay);
    }

    /// <param name="time">On the clock of <see cref="AudioManager.DspTime"/>.</param>
    public static void PlaySourceScheduled(SoundSource source, double time)
    {
        source.PlayAt(time);
        CountClip(source);
    }

    /// <param name="time">On the clock of <see cref="AudioManager.DspTime"/>.</param>
    public static void StopSourceScheduled(SoundSource source, double time) => source.StopAt(time);

    private static void CountClip(SoundSource source)
    {
        if (source.Clip != null)
            s_playingClips.Add(source.Clip);
    }
}
