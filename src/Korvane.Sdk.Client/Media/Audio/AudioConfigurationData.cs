namespace Korvane.Sdk.Audio;

using Korvane.Engine;
using Korvane.Sdk.Core;

/// <summary>The mixer, the groups that sounds belong to, and how many sources there are.</summary>
public sealed class AudioConfigurationData : AssetHolder<AudioConfigurationData>, IAudioAssetHolder
{
    public SoundMixer? AudioMixer { get; set; }

    /// <summary>For sources that start without a group.</summary>
    public SoundGroup? DefaultAudioMixerGroup { get; set; }
    public SoundGroup? DefaultMusicAudioMixerGroup { get; set; }

    public int OneShotAudioSourcePoolSize { get; set; } = 10;
    public PoolOverloadMode OneShotPoolOverload { get; set; } = PoolOverloadMode.Steal;
    public SoundGroup? DefaultOneShotMixerGroup { get; set; }

    public int LoopingAudioSourcePoolSize { get; set; } = 10;
    public PoolOverloadMode LoopingPoolOverload { get; set; } = PoolOverloadMode.Steal;
    public SoundGroup? DefaultLoopingMixerGroup { get; set; }

    public float AudioSourceEvaluationRateMs { get; set; } = 50;
    public float RuntimeParameterUpdateRateMs { get; set; } = 50;

    public AudioSourceSettings AudioSourceSettings { get; set; } = new(1, 0, SoundRolloff.Linear, 1, 500);

    public void Init() => AudioSourceSettings = new(1, 0, SoundRolloff.Linear, 1, 500);
}
