using System.Collections;
using Ashmere.Client.Services;
using Ashmere.Combat;
using Korvane.Engine;
using Korvane.Sdk.Audio;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX.Popup;

/// <summary>Makes the film of a fight ready to leave the game, with the game's name at its end.</summary>
public sealed class CombatVideoViewer : PopupBase
{
    private IScreenRecordController? _screenRecorder;
    private Camera _camera = null!;
    private Action<bool>? _onCloseAction;

    public SceneObject Buttons { get; set; } = null!;
    public SceneObject ProcessingOverlay { get; set; } = null!;

    /// <summary>What the film ends with.</summary>
    public SceneObject PostRoll { get; set; } = null!;

    public float PostRollSeconds { get; set; } = 2;

    /// <param name="onClose">Whether there is a film to share now.</param>
    public void Initialize(CommandPipeline pipeline, CombatController combatController, Action<bool>? onClose) =>
        Initialize(combatController.ScreenRecordController, combatController.CombatCamera, onClose);

    /// <inheritdoc cref="Initialize(CommandPipeline, CombatController, Action{bool}?)"/>
    public void Initialize(IScreenRecordController? recorder, Camera camera, Action<bool>? onClose)
    {
        (_screenRecorder, _camera, _onCloseAction) = (recorder, camera, onClose);
        if (_screenRecorder == null)
        {
            End(false);
            return;
        }

        // Only the film is heard.
        AudioManager.SetMute("MusicVolume", true);
        AudioManager.SetMute("SfxVolume", true);
        (Buttons.Active, ProcessingOverlay.Active, PostRoll.Active) = (true, false, false);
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
        AudioManager.SetMute("MusicVolume", !DeviceHelpers.IsMusicEnabled());
        DeviceHelpers.ApplySFXEnabled();
        base.OnClose();
    }

    private IEnumerator Export(IScreenRecordController recorder)
    {
        yield return null;
        recorder.InitExportRecording();
        recorder.SetupCamera(_camera, _camera.Owner.GetOrAdd<SoundListener>());
        if (!recorder.IsRecording)
            recorder.StartRecord();
        PostRoll.Active = true;
        yield return Wait.RealSeconds(PostRollSeconds);
        recorder.ScreenRecordingFinishedEvent += OnVideoWritingFinished;
        recorder.StopRecord();
        recorder.RemoveCamera();
    }

    private void OnVideoWritingFinished()
    {
        _screenRecorder!.ScreenRecordingFinishedEvent -= OnVideoWritingFinished;
        End(true);
    }

    private void End(bool isExported)
    {
        Action<bool>? onClose = _onCloseAction;
        _onCloseAction = null;
        onClose?.Invoke(isExported);
        PopupManager.Instance.Close(this);
    }
}
