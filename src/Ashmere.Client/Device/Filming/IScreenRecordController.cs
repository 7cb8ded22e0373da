namespace Ashmere.Combat;

using System.Drawing;

/// <summary>Films the screen and hands films and pictures to other programs.</summary>
public interface IScreenRecordController
{
    event ScreenRecordingStarted? ScreenRecordingStartedEvent;

    /// <summary>The player has answered whether he may be filmed.</summary>
    event PermissionGranted? PermissionGrantedEvent;

    /// <summary>The film is written.</summary>
    event ScreenRecordingFinished? ScreenRecordingFinishedEvent;

    event ScreenRecordingError? ScreenRecordingErrorEvent;

    bool IsRecording { get; }

    /// <summary>The film that was made last.</summary>
    string VideoPath { get; }

    SoundListener? CurrentAudioListener { get; }

    /// <summary>Of the film's frames, in pixels and fractions of them.</summary>
    Vector2 VideoCaptureSize { get; }

    void InitCombatRecording();

    /// <summary>Gets ready for a film that leaves the game.</summary>
    void InitExportRecording();

    /// <summary>What is to be filmed and heard.</summary>
    void SetupCamera(Camera renderCamera, SoundListener audioListener);

    void RemoveCamera();

    /// <summary>Takes one frame for the film.</summary>
    void CaptureTexture(Picture texture);

    /// <summary>Takes a stretch of sound for the film, on the thread that mixes it.</summary>
    /// <param name="dspTime">When it began, by the clock of sounds.</param>
    /// <param name="samples">All channels in turn.</param>
    /// <param name="channels">How many there are.</param>
    void CaptureAudioSamples(double dspTime, ReadOnlySpan<float> samples, int channels);

    void StartRecord();

    void StopRecord();

    /// <summary>In seconds; -1 while nothing is recorded.</summary>
    float GetRecordingElapsedTime();

    /// <param name="finished">Whether the player shared it, and with what.</param>
    void ShareImage(bool shareWithMessage, Action<bool, string>? finished);

    /// <inheritdoc cref="ShareImage"/>
    void ShareVideo(bool shareWithMessage, Action<bool, string>? finished);

    /// <inheritdoc cref="ShareImage"/>
    void ShareFullRecording(Action<bool, string>? finished);

    /// <inheritdoc cref="ShareImage"/>
    void ShareScreenShot(ScreenShot screenShot, Action<bool, string>? finished);

    void PurgeVideoFilesFromDisk();

    /// <summary>Remembers a moment.</summary>
    /// <param name="pointOfInterest">From 0 to 1, from the lower left.</param>
    /// <param name="delay">Seconds until it comes.</param>
    void CaptureScreenShot(Camera camera, Vector2 pointOfInterest, float delay);

    void GetScreenShots(Action<List<ScreenShot>> callback);

    /// <summary>The part of the film that shows the point enlarged, from 0 to 1. A height below 0 turns it upside down.</summary>
    RectangleF GetScreenShotUvRect(Vector2 pointOfInterest, float zoom, float aspect);

    /// <summary>The same in pixels of the film.</summary>
    RectangleF GetVideoScreenshotSpriteRect(Vector2 pointOfInterest, float zoom, float aspect);
}
