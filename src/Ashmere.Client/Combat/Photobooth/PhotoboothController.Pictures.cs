namespace Ashmere.Combat;

using Ashmere.States;
using Korvane.Sdk.Logging;

// Pictures and films.
public sealed partial class PhotoboothController
{
    private const double MostFileSeconds = 15;

    private IScreenRecordController? _recorder;
    private SceneObject? _waterMark;

    public IScreenRecordController? ScreenRecordController => _recorder;

    /// <summary>The last picture.</summary>
    public string FilePath => Path.Combine(World.Use<Folders>().Persistent, ImageFileName);

    public void CaptureStillImage()
    {
        ShowWatermark();
        StartRoutine(Capture());
    }

    public void StartRecording()
    {
        if (_recorder == null)
            return;
        ShowWatermark();
        _recorder.ScreenRecordingFinishedEvent += OnRecordingStopped;
        _recorder.ScreenRecordingErrorEvent += OnRecordingFailed;
        _recorder.StartRecord();
    }

    public void StopRecording()
    {
        if (_recorder != null)
            StartRoutine(Stop());

        IEnumerator Stop()
        {
            yield return Wait.RealSeconds(1);
            _recorder?.StopRecord();
        }
    }

    /// <summary>Once a second, until the file is there or gone.</summary>
    public IEnumerator WaitForFile(string path, bool shouldExist)
    {
        var change = shouldExist ? "created" : "deleted";
        s_log.Info(() => $"Waiting for photobooth file to be {change}:\n{path}");
        var end = World.Clock.RealTime + MostFileSeconds;
        while (File.Exists(path) != shouldExist)
        {
            yield return Wait.RealSeconds(1);
            if (World.Clock.RealTime > end)
                yield return Fail($"Timeout while waiting for photobooth file to be {change}:\n{path}");
        }
    }

    /// <param name="message">For developers.</param>
    /// <param name="reason">What the system said, for the player.</param>
    private static IEnumerator Fail(string message, string? reason = null)
    {
        (ErrorState.ClientStatus, ErrorState.Reason) = (ClientStatus.PhotoboothFileOperation, reason);
        ErrorState.PushDebugMessageFormat("{0}", message);
        StateManager.Instance.ApplyStateTransition("error");
        // Nobody shares a picture that doesn't exist.
        while (true)
            yield return null;
    }

    /// <summary>Returns what the system said if it refuses.</summary>
    private static string? Delete(string path)
    {
        try
        {
            File.Delete(path);
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return error.Message;
        }
    }

    private IEnumerator Capture()
    {
        // Otherwise an old picture could be shared in place of one that failed.
        if (Delete(FilePath) is { } obstacle)
            yield return Fail($"The last picture can't be deleted: {obstacle}", obstacle);
        yield return WaitForFile(FilePath, shouldExist: false);
        yield return null;
        var screen = World.Use<Screen>();
        screen.CaptureTo = FilePath;
        yield return Wait.EndOfFrame;
        if (screen.CaptureProblem is { } problem)
            yield return Fail($"The picture can't be saved: {problem}", problem);
        yield return WaitForFile(FilePath, shouldExist: true);
        _waterMark?.Active = false;
        if (ShareAction == null)
            s_log.Error(() => "Photobooth 'ShareAction' is not set!");
        ShareAction?.Invoke(true);
    }

    private void InitScreenRecording()
    {
        _recorder = World.Use<AugmentedReality>().Recorder?.Invoke();
        if (_recorder == null)
            return;
        _recorder.InitExportRecording();
        ScreenRecordLog.Follow(_recorder);
    }

    private void OnRecordingStopped()
    {
        LeaveFilm(_recorder!);
        ShareAction?.Invoke(false);
    }

    private void OnRecordingFailed(string error)
    {
        LeaveFilm(_recorder!);
        FilmFailed?.Invoke();
    }

    private void LeaveFilm(IScreenRecordController recorder)
    {
        recorder.ScreenRecordingFinishedEvent -= OnRecordingStopped;
        recorder.ScreenRecordingErrorEvent -= OnRecordingFailed;
        _waterMark?.Active = false;
    }

    private void EndFilming()
    {
        if (_recorder is not { } recorder)
            return;
        _recorder = null;
        LeaveFilm(recorder);
        ScreenRecordLog.Leave(recorder);
        if (recorder.IsRecording)
            recorder.StopRecord();
        recorder.RemoveCamera();
        recorder.PurgeVideoFilesFromDisk();
    }

    private void ShowWatermark() => _waterMark?.Active = !DeviceHelpers.IsARWatermarkDisabled();
}
