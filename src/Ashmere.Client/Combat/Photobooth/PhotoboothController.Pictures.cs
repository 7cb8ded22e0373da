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
            if (World.Clock.RealTime <= end)
                continue;
            ErrorState.ClientStatus = ClientStatus.PhotoboothFileOperation;
            ErrorState.PushDebugMessageFormat("Timeout while waiting for photobooth file to be {0}:\n{1}", change, path);
            StateManager.Instance.ApplyStateTransition("error");
            // Nobody shares a picture that doesn't exist.
            while (true)
                yield return null;
        }
    }

    private IEnumerator Capture()
    {
        // Otherwise an old picture could be shared in place of one that failed.
        File.Delete(FilePath);
        yield return WaitForFile(FilePath, shouldExist: false);
        yield return null;
        World.Use<Screen>().CaptureTo = FilePath;
        yield return Wait.EndOfFrame;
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
