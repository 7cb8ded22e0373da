/*
 * Answers the calls of a recorder without writing a film. One of the two Init methods sets the
 * size limits and the film's path, and SetupCamera then ties the base class's frame and sound
 * hooks to this object. StartRecord and StopRecord let the base class keep the flag and the clock,
 * then raise their events before they return. The frames and sound that the hooks hand over are
 * dropped, and the share methods report success at once through one helper.
 */
namespace Ashmere.Combat;

using System.Drawing;
using Korvane.Sdk.Logging;
using Screen = Korvane.Engine.Screen;

/// <summary>Stands in for a recorder where there is none: it films nothing, logs what it is asked for, and lets every share succeed.</summary>
public sealed class EditorFakeScreenRecordController : ScreenRecorderBase<EditorFakeScreenRecordController>, IScreenRecordController
{
    /// <summary>
    /// Handed to the callback of each share as the thing the player shared with.
    /// </summary>
    private const string Activity = "EditorValidActivity";

    private static readonly ILog s_log = LogManager.GetLogger<EditorFakeScreenRecordController>();

    public event ScreenRecordingStarted? ScreenRecordingStartedEvent;
    public event ScreenRecordingFinished? ScreenRecordingFinishedEvent;

    // A stand-in asks nobody and never fails.
    public event PermissionGranted? PermissionGrantedEvent { add { } remove { } }
    /// <summary>
    /// The empty accessors drop handlers, so subscribing is allowed but has no effect.
    /// </summary>
    public event ScreenRecordingError? ScreenRecordingErrorEvent { add { } remove { } }

    /// <summary>
    /// Empty until one of the Init methods has run.
    /// </summary>
    public string VideoPath { get; private set; } = "";

    public void InitCombatRecording()
    {
        Log("Recorder InitCombatRecording");
        var size = World.Use<Screen>().Size;
        // With the screen's own size as the limit, the base class has nothing to shrink.
        Init((int)size.X, (int)size.Y);
    }

    public void InitExportRecording()
    {
        Log("Recorder InitExportRecording");
        var ged = Ged.Instance;
        Init(ged.GetConfig<int>("Share.Video.MaxSize.Width"), ged.GetConfig<int>("Share.Video.MaxSize.Height"));
    }

    public override void StartRecord()
    {
        // The base goes first, so that handlers of the event already see IsRecording as true.
        base.StartRecord();
        Log("Recorder StartRecord");
        ScreenRecordingStartedEvent?.Invoke();
    }

    public override void StopRecord()
    {
        base.StopRecord();
        Log("Recorder StopRecord");
        ScreenRecordingFinishedEvent?.Invoke();
    }

    public override void SetupCamera(Camera renderCamera, SoundListener audioListener)
    {
        Log("recorder SetupCamera");
        base.SetupCamera(renderCamera, audioListener);
        // Both hooks exist only after the base has added them, hence this order.
        VideoCaptureHook!.ScreenRecordController = AudioCaptureHook!.ScreenRecordController = this;
    }

    public void CaptureTexture(Picture texture)
    {
    }

    public void CaptureAudioSamples(double dspTime, ReadOnlySpan<float> samples, int channels)
    {
    }

    /// <summary>
    /// Shows the whole frame upright, whatever the point or zoom, and so also decides what the
    /// base's GetVideoScreenshotSpriteRect returns.
    /// </summary>
    public override RectangleF GetScreenShotUvRect(Vector2 pointOfInterest, float zoom, float aspect) => new(0, 0, 1, 1);

    public void ShareImage(bool shareWithMessage, Action<bool, string>? finished) => Share("ShareImage", finished);

    public void ShareVideo(bool shareWithMessage, Action<bool, string>? finished) => Share("ShareExportVideo", finished);

    public void ShareFullRecording(Action<bool, string>? finished) => Share("ShareFullRecording", finished);

    public void ShareScreenShot(ScreenShot screenShot, Action<bool, string>? finished) => Share("ShareScreenShot", finished);

    public void PurgeVideoFilesFromDisk() => Log("recorder PurgeVideoFilesFromDisk");

    private static void Log(string call) => s_log.Info(() => $"Fake Screen {call} called");

    private static void Share(string call, Action<bool, string>? finished)
    {
        Log($"Recorder {call}");
        // Runs inside the caller's own share call, not on a later frame.
        finished?.Invoke(true, Activity);
    }

    private void Init(int maxWidth, int maxHeight)
    {
        (CaptureMaxWidth, CaptureMaxHeight) = (maxWidth, maxHeight);
        VideoPath = Path.Combine(World.Use<Folders>().Persistent, "Editor/FakeContent/combatVideo.mp4");
    }
}
