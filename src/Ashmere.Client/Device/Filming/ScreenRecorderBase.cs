/*
 * Keeps the state that recorders share and leaves the filming to its subclasses. SetupCamera adds
 * one hook to the camera and one to the listener, and RemoveCamera destroys both. StartRecord sets
 * the clock from which screenshots take their time, and the screenshots are only notes of a point
 * and a moment, without a picture. The rectangle methods later turn such a point into a part of
 * the frame, using VideoCaptureSize, which needs the capture limits to be set first.
 */
namespace Ashmere.Combat;

using System.Drawing;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;
using Screen = Korvane.Engine.Screen;

/// <summary>What all recorders have in common: the size of their films, their clock, and the moments worth another look.</summary>
public abstract class ScreenRecorderBase<T> : SingletonComponent<T> where T : ScreenRecorderBase<T>, new()
{
    private static readonly ILog s_log = LogManager.GetLogger<T>();

    private readonly List<ScreenShot> _screenShots = [];
    /// <summary>
    /// Set from the request until the moment is noted, so that only one screenshot is pending.
    /// </summary>
    private bool _isCapturing;
    private double _recordStartTime;
    private CameraPostRenderToVideo? _postRender;
    private AudioExtractListener? _audioExtract;

    /// <summary>How many channels a film's sound has: players hear left and right.</summary>
    public static int AudioChannelCount => SoundOutput.Channels;

    public virtual bool IsRecording { get; private set; }

    public virtual SoundListener? CurrentAudioListener => _audioExtract.Alive()?.Get<SoundListener>();

    /// <summary>What hands over frames and sound while a camera is set up.</summary>
    public CameraPostRenderToVideo? VideoCaptureHook => _postRender.Alive();

    /// <inheritdoc cref="VideoCaptureHook"/>
    public AudioExtractListener? AudioCaptureHook => _audioExtract.Alive();

    public int CaptureMaxWidth { get; set; }
    public int CaptureMaxHeight { get; set; }

    /// <summary>That of the screen, shrunk until it fits.</summary>
    public virtual Vector2 VideoCaptureSize
    {
        get
        {
            var size = World.Use<Screen>().Size;
            // The tighter limit decides, and the 1 keeps small screens from being enlarged. A
            // screen of 2400x1080 under limits of 1280x720 gives max(1.875, 1.5), so the film is
            // 1280x576.
            return size / MathF.Max(1, MathF.Max(size.X / CaptureMaxWidth, size.Y / CaptureMaxHeight));
        }
    }

    /// <summary>
    /// Subtracted as doubles and only then narrowed, which keeps fractions of a second exact when
    /// the clock is large.
    /// </summary>
    protected float Elapsed => (float)(World.Clock.RealTime - _recordStartTime);

    public virtual float GetRecordingElapsedTime() => IsRecording ? Elapsed : -1;

    public virtual void StartRecord() => (_recordStartTime, IsRecording) = (World.Clock.RealTime, true);

    public virtual void StopRecord() => IsRecording = false;

    public virtual void CaptureScreenShot(Camera camera, Vector2 pointOfInterest, float delay)
    {
        if (_isCapturing)
        {
            s_log.Warn(() => "Cannot start capture of another screenshot while one is in process");
            return;
        }

        _isCapturing = true;
        StartRoutine(Capture());

        IEnumerator Capture()
        {
            if (delay > 0)
                yield return Wait.Seconds(delay);
            yield return Wait.EndOfFrame;
            // The time is read here, after the delay and at the end of the frame, and not when the
            // screenshot was asked for.
            _screenShots.Add(new ScreenShot(null, pointOfInterest, hasVideo: true, Elapsed));
            _isCapturing = false;
        }
    }

    /// <summary>
    /// The callback runs at once and gets a list of its own, so changing that list leaves this one
    /// alone.
    /// </summary>
    public virtual void GetScreenShots(Action<List<ScreenShot>> callback) => callback([.. _screenShots]);

    public virtual RectangleF GetScreenShotUvRect(Vector2 pointOfInterest, float zoom, float aspect)
    {
        // Zoom must be at least 1, or the upper bound of the first clamp falls below 0 and
        // Math.Clamp throws. With zoom 2, the film's own aspect and the point (0.5, 0.5), the
        // result is x 0.25, y 0.75, width 0.5, height -0.5: it starts at one edge and runs back to
        // 0.25.
        var size = VideoCaptureSize;
        float width = 1 / zoom, height = width / aspect * (size.X / size.Y);
        return new(
            Math.Clamp(pointOfInterest.X - width / 2, 0, 1 - width),
            // A frame that shows more than there is has nothing to choose.
            height < 1 ? Math.Clamp(1 - pointOfInterest.Y + height / 2, height, 1) : 1,
            width, -height);
    }

    public virtual RectangleF GetVideoScreenshotSpriteRect(Vector2 pointOfInterest, float zoom, float aspect)
    {
        var part = GetScreenShotUvRect(pointOfInterest, zoom, aspect);
        var size = VideoCaptureSize;
        return new(part.X * size.X, part.Y * size.Y, part.Width * size.X, part.Height * size.Y);
    }

    public virtual void SetupCamera(Camera renderCamera, SoundListener audioListener)
    {
        _postRender = renderCamera.Owner.Add(new CameraPostRenderToVideo());
        _audioExtract = audioListener.Owner.Add(new AudioExtractListener());
        audioListener.Enabled = true;
    }

    public virtual void RemoveCamera()
    {
        // Must come before the hooks are destroyed, as the listener is found through the sound
        // hook.
        CurrentAudioListener?.Enabled = false;
        _postRender.Alive()?.Destroy();
        _audioExtract.Alive()?.Destroy();
        (_postRender, _audioExtract) = (null, null);
    }

    /// <summary>The film that they belong to is gone.</summary>
    protected void ForgetScreenShots() => _screenShots.Clear();
}
