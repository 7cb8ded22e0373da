namespace Ashmere.UX.Popup;

using Ashmere.Combat;
using Korvane.Sdk.Audio;

/// <summary>
/// Plays the film of a fight. To get it ready to leave the game it is filmed once more, with the game's name at its end.
/// </summary>
public sealed class CombatVideoViewer : PopupBase
{
    private IScreenRecordController? _screenRecorder;
    private Action<bool>? _onCloseAction;

    public VideoPlayer VideoPlayer { get; set; } = null!;

    /// <summary>Shows the film to the camera.</summary>
    public UiImage VideoTarget { get; set; } = null!;

    /// <summary>Sees the film and what it ends with, and draws both for the player.</summary>
    public Camera VideoRenderCamera { get; set; } = null!;

    /// <summary>What the player sees.</summary>
    public UiImage Print { get; set; } = null!;

    /// <summary>Keeps the proportions of the film.</summary>
    public AspectFitter VideoFrame { get; set; } = null!;

    public SceneObject Buttons { get; set; } = null!;
    public SceneObject ProcessingOverlay { get; set; } = null!;

    /// <summary>What the film ends with.</summary>
    public SceneObject PostRoll { get; set; } = null!;

    public float PostRollStartBeforeEnd { get; set; } = 0.5f;
    public float PostRollSeconds { get; set; } = 2.5f;

    private string Video => Path.Combine(World.Use<Folders>().Persistent, "combatVideo.mp4");

    /// <param name="onClose">Whether there is a film to share now.</param>
    public void Initialize(CommandPipeline pipeline, CombatController combatController, Action<bool>? onClose) =>
        Initialize(combatController.ScreenRecordController, onClose);

    /// <inheritdoc cref="Initialize(CommandPipeline, CombatController, Action{bool}?)"/>
    public void Initialize(IScreenRecordController? recorder, Action<bool>? onClose)
    {
        (_screenRecorder, _onCloseAction) = (recorder, onClose);
        if (recorder == null)
        {
            End(false);
            return;
        }

        // Only the film is heard.
        AudioManager.SetMute("MusicVolume", true);
        AudioManager.SetMute("SfxVolume", true);
        (Buttons.Active, ProcessingOverlay.Active, PostRoll.Active) = (true, false, false);
        var size = recorder.VideoCaptureSize;
        VideoFrame.Ratio = size.X / size.Y;
        Print.Sprite = VideoRenderCamera.Target = Picture.ForCamera((int)size.X, (int)size.Y);
        VideoTarget.Sprite = VideoPlayer.Target = new Picture((int)size.X, (int)size.Y) { Moves = true };
        VideoPlayer.Loops = true;
        if (File.Exists(Video))
            VideoPlayer.Play(Video);
    }

    public void OnCancelClicked() => End(false);

    public void OnShareClicked()
    {
        (Buttons.Active, ProcessingOverlay.Active) = (false, true);
        _screenRecorder!.RemoveCamera();
        StartRoutine(Export(_screenRecorder));
    }

    public override void OnOpen()
    {
        base.OnOpen();
        if (_screenRecorder == null)
            PopupManager.Instance.Close(this);
    }

    public override void OnClose()
    {
        VideoPlayer.Stop();
        VideoPlayer.Target?.Release();
        VideoRenderCamera.Target?.Release();
        StopListening();
        AudioManager.SetMute("MusicVolume", !DeviceHelpers.IsMusicEnabled());
        DeviceHelpers.ApplySFXEnabled();
        base.OnClose();
    }

    private IEnumerator Export(IScreenRecordController recorder)
    {
        VideoPlayer.Stop();
        yield return null;
        recorder.InitExportRecording();
        recorder.SetupCamera(VideoRenderCamera, VideoRenderCamera.Owner.GetOrAdd<SoundListener>());
        recorder.ScreenRecordingFinishedEvent += OnVideoWritingFinished;
        recorder.ScreenRecordingErrorEvent += OnVideoWritingFailed;
        var isOver = false;
        VideoPlayer.Loops = false;
        VideoPlayer.Started += recorder.StartRecord;
        VideoPlayer.Ended += OnEnded;
        VideoPlayer.Play(Video);
        while (!isOver && (VideoPlayer.End == 0 || VideoPlayer.Time < VideoPlayer.End - PostRollStartBeforeEnd))
            yield return null;
        PostRoll.Active = true;
        while (PostRoll.GetAllBelow<IPopupMotion>().Exists(static part => part.Moves))
            yield return null;
        // Frames that take long must not swallow it.
        for (var shown = 0f; shown < PostRollSeconds; shown += World.Clock.UnscaledDelta)
            yield return null;
        VideoPlayer.Started -= recorder.StartRecord;
        VideoPlayer.Ended -= OnEnded;
        recorder.StopRecord();
        recorder.RemoveCamera();

        void OnEnded() => isOver = true;
    }

    private void OnVideoWritingFinished() => End(true);

    private void OnVideoWritingFailed(string error) => End(false);

    private void StopListening()
    {
        _screenRecorder?.ScreenRecordingFinishedEvent -= OnVideoWritingFinished;
        _screenRecorder?.ScreenRecordingErrorEvent -= OnVideoWritingFailed;
    }

    private void End(bool isExported)
    {
        StopListening();
        var onClose = _onCloseAction;
        _onCloseAction = null;
        PopupManager.Instance.Close(this);
        onClose?.Invoke(isExported);
    }
}
