namespace Ashmere.Audio;

using Korvane.Sdk.Audio;
using ObjectPool;

/// <summary>Lets the animations of an object play sounds: their events call these methods by name.</summary>
public sealed class AnimationSound : PoolableBehaviour
{
    private IAudioTypeContainer? _profile;

    public void Init(IAudioTypeContainer profile) => _profile = profile;

    public void PlaySoundType(string type)
    {
        if (_profile?.GetAudioEventForType(type) is { } audioEvent)
            AudioEventManager.Instance.PlayEvent(audioEvent);
    }

    public void PlaySoundEvent(string audioEvent) => AudioEventManager.Instance.PlayEvent(audioEvent, Owner);
}
