namespace Ashmere.Dialogue.Audio;

using Ashmere.Audio;
using Korvane.Sdk.Audio;

/// <summary>What is heard in a dialogue. Its music goes on until the next screen brings its own.</summary>
public sealed class DialogueAudioManager
{
    private bool _stoppedMapMusic;
    private string _musicId = "";

    public void PlayMusic(string musicId)
    {
        if (musicId == _musicId)
            return;
        if (!_stoppedMapMusic)
            MusicHelpers.StopTrack();
        _stoppedMapMusic = true;
        StopMusic();
        _musicId = musicId;
        AudioEventManager.Instance.PlayEvent(musicId);
    }

    public void StopMusic()
    {
        if (_musicId != "")
            AudioEventManager.Instance.StopEvent(_musicId, stopAllInstances: false);
        _musicId = "";
    }

    public void PlaySoundEffect(string soundEffectId) => AudioEventManager.Instance.PlayEvent(soundEffectId);
}
