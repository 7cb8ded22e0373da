/*
 * Listens to the sound output while enabled and passes each block of samples to the recorder, if
 * one is set.
 */
namespace Ashmere.Combat;

/// <summary>Hands a recorder all that is heard.</summary>
public sealed class AudioExtractListener : SceneComponent
{
    /// <summary>
    /// Volatile, so that a handler running on another thread sees a recorder set or removed here.
    /// </summary>
    private volatile IScreenRecordController? _recorder;

    public IScreenRecordController? ScreenRecordController
    {
        get => _recorder;
        set => _recorder = value;
    }

    protected override void OnEnable() => World.Use<SoundOutput>().Heard += OnHeard;

    protected override void OnDisable() => World.Use<SoundOutput>().Heard -= OnHeard;

    private void OnHeard(double time, ReadOnlySpan<float> sound) => _recorder?.CaptureAudioSamples(time, sound, SoundOutput.Channels);
}
