namespace Ashmere.Audio;

public interface IAudioTypeContainer
{
    /// <param name="type">As an animation calls it.</param>
    /// <returns>The name of the audio event, or null.</returns>
    string? GetAudioEventForType(string type);
}
