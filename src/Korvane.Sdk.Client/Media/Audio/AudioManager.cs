namespace Korvane.Sdk.Audio;

using Korvane.Engine;
using Korvane.Sdk.Core;

/// <summary>Keeps the clock of all sounds and moves the mixer. Without it no sound is ever found to be over.</summary>
public sealed class AudioManager : SingletonComponent<AudioManager>
{
    /// <summary>Seconds of sound that were made, the same for everything within a frame.</summary>
    public static double DspTime { get; private set; }

    /// <param name="parameterName">"SfxVolume" or "MusicVolume".</param>
    public static void SetMute(string parameterName, bool mute) =>
        AudioConfigurationData.Instance?.AudioMixer?.SetFloat(parameterName, mute ? SoundGroup.Silence : 0);

    /// <summary>Moves the volumes of all groups to what was prepared under a name.</summary>
    public static void TransitionToSnapshot(string snapshotName, float timeToReach)
    {
        var mixer = AudioConfigurationData.Instance?.AudioMixer;
        var snapshot = mixer?.FindSnapshot(snapshotName)
            ?? throw new InvalidOperationException($"AudioManager TransitionToSnapshot could not find snapshot {snapshotName}");
        mixer.TransitionTo(snapshot, timeToReach);
    }

    protected override void OnCreate()
    {
        DspTime = World.Use<SoundService>().Time;
        if (AudioConfigurationData.Instance?.AudioMixer is { } mixer && !World.Use<SoundService>().Mixers.Contains(mixer))
            World.Use<SoundService>().Mixers.Add(mixer);
    }

    protected override void OnFrame() => DspTime = World.Use<SoundService>().Time;
}
