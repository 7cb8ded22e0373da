namespace Ashmere.Combat;

using System.Drawing;
using System.Globalization;

/// <summary>
/// Films with the ffmpeg of the player's own computer. To share something there is to put it into his own folder for
/// videos or pictures and to say where it is.
/// </summary>
public sealed class DesktopScreenRecordController : ScreenRecorderBase<DesktopScreenRecordController>, IScreenRecordController
{
    private volatile FilmWriter? _film;
    private Task<string?> _finishing = Task.FromResult<string?>(null);
    private float? _taken;

    public event ScreenRecordingStarted? ScreenRecordingStartedEvent;
    public event ScreenRecordingFinished? ScreenRecordingFinishedEvent;
    public event ScreenRecordingError? ScreenRecordingErrorEvent;

    // Nobody has to be asked at a desk.
    public event PermissionGranted? PermissionGrantedEvent { add { } remove { } }

    public string VideoPath { get; private set; } = "";

    private static string CombatVideo => Path.Combine(World.Current.Use<Folders>().Persistent, "combatVideo.mp4");

    private static string ExportVideo => Path.Combine(World.Current.Use<Folders>().Persistent, "exportVideo.mp4");

    /// <summary>Why the last film couldn't be written.</summary>
    public string? Problem => _finishing.IsCompletedSuccessfully ? _finishing.Result : null;

    /// <summary>Does this once the last film is written, if there is one.</summary>
    public void WhenWritten(Action then)
    {
        StartRoutine(Wait());

        IEnumerator Wait()
        {
            while (!_finishing.IsCompleted)
                yield return null;
            then();
        }
    }

    /// <summary>No film outlives the game that made it, however that ended.</summary>
    public static void RemoveFilms()
    {
        FilmWriter.Remove(CombatVideo);
        FilmWriter.Remove(ExportVideo);
    }

    public void InitCombatRecording()
    {
        Init(CombatVideo);
        ForgetScreenShots();
    }

    public void InitExportRecording() => Init(ExportVideo);

    public override void SetupCamera(Camera renderCamera, SoundListener audioListener)
    {
        base.SetupCamera(renderCamera, audioListener);
        VideoCaptureHook!.ScreenRecordController = AudioCaptureHook!.ScreenRecordController = this;
    }

    public override void StartRecord()
    {
        base.StartRecord();
        (_film, _taken) = (new FilmWriter(VideoPath), null);
        ScreenRecordingStartedEvent?.Invoke();
    }

    public override void StopRecord()
    {
        base.StopRecord();
        if (_film is not { } film)
            return;
        _film = null;
        StartRoutine(Finish(_finishing = film.Finish()));

        IEnumerator Finish(Task<string?> work)
        {
            while (!work.IsCompleted)
                yield return null;
            if (work.Result is { } problem)
            {
                // After a fight its result comes first.
                if (VideoPath != CombatVideo)
                    Keepsake.Tell("Share.Failed", problem, null);
                ScreenRecordingErrorEvent?.Invoke(problem);
            }
            else
            {
                ScreenRecordingFinishedEvent?.Invoke();
            }
        }
    }

    /// <summary>What happens while nothing is filmed can't be seen again.</summary>
    public override void CaptureScreenShot(Camera camera, Vector2 pointOfInterest, float delay)
    {
        if (IsRecording)
            base.CaptureScreenShot(camera, pointOfInterest, delay);
    }

    public void CaptureTexture(Picture texture)
    {
        if (_film is not { } film)
            return;
        if (_taken is { } time && !texture.WantsPixels)
        {
            film.Add(time, texture);
            _taken = null;
        }

        // They come from the graphics card with the next frame.
        if (_taken != null || !film.Wants(Elapsed))
            return;
        texture.WantsPixels = true;
        _taken = Elapsed;
    }

    public void CaptureAudioSamples(double dspTime, ReadOnlySpan<float> samples, int channels) => _film?.Add(samples);

    public void ShareImage(bool shareWithMessage, Action<bool, string>? finished) =>
        Share(Path.Combine(World.Use<Folders>().Persistent, "Ashmere.png"), finished);

    public void ShareVideo(bool shareWithMessage, Action<bool, string>? finished) => Share(ExportVideo, finished);

    public void ShareFullRecording(Action<bool, string>? finished) => Share(CombatVideo, finished);

    /// <summary>Only the seconds around it, slow and near.</summary>
    public void ShareScreenShot(ScreenShot screenShot, Action<bool, string>? finished)
    {
        var ged = Ged.Instance;
        float speed = ged.GetConfig<float>("Share.Video.Highlight.Speed"), length = ged.GetConfig<float>("Share.Video.Highlight.Length");
        var size = VideoCaptureSize;
        var part = GetScreenShotUvRect(screenShot.PointOfInterest, ged.GetConfig<float>("Share.Video.Highlight.Zoom"), size.X / size.Y);
        var pictures = string.Create(CultureInfo.InvariantCulture,
            $"crop=iw*{part.Width:0.0000}:ih*{-part.Height:0.0000}:iw*{part.X:0.0000}:ih*{part.Y + part.Height:0.0000},"
                + $"scale=trunc({size.X}/2)*2:trunc({size.Y}/2)*2,setpts=PTS/{speed:0.000}");
        StartRoutine(Keepsake.Keep(CombatVideo, finished, file => Ffmpeg.Run(
            "-ss", Ffmpeg.Seconds(MathF.Max(screenShot.TimeOfInterest - length / 2, 0)), "-t", Ffmpeg.Seconds(length), "-i", CombatVideo,
            "-vf", pictures, "-af", SlowSound(speed), "-c:v", "libx264", "-preset", "veryfast", "-pix_fmt", "yuv420p", "-c:a", "aac", "-movflags", "+faststart", file)));
    }

    public void PurgeVideoFilesFromDisk()
    {
        // One that is just being put together is in use.
        WhenWritten(RemoveFilms);
    }

    /// <summary>The filter halves or doubles it at most, so some take several of them.</summary>
    internal static string SlowSound(float speed)
    {
        var chain = "";
        for (; speed < 0.5f; speed *= 2)
            chain += "atempo=0.5,";
        return chain + string.Create(CultureInfo.InvariantCulture, $"atempo={speed:0.000}");
    }

    private void Init(string path)
    {
        var ged = Ged.Instance;
        (CaptureMaxWidth, CaptureMaxHeight) = (ged.GetConfig<int>("Share.Video.MaxSize.Width"), ged.GetConfig<int>("Share.Video.MaxSize.Height"));
        VideoPath = path;
        FilmWriter.Remove(path);
    }

    private void Share(string made, Action<bool, string>? finished) => StartRoutine(Keepsake.Keep(made, finished));
}
