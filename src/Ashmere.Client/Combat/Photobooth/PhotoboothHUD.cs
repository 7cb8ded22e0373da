/*
 * Switches the parts of the overlay to match what the booth is doing and hands clicks on to the
 * PhotoboothController. Init sets the first state; RefreshUI works it out anew from the recorder
 * and the active item, and is what brings back the parts that placing, a picture or a finished
 * film has hidden. While a film is being recorded, OnFrame writes its running time.
 */
namespace Ashmere.UX;

using Ashmere.Combat;
using Ashmere.States;

/// <summary>What lies over the photobooth, except in the moment of a picture.</summary>
public sealed class PhotoboothHUD : PopupBase
{
    private PhotoboothController? _photoboothController;
    /// <summary>
    /// The tenth that the label shows now. Starting a film sets it to -1, which no tenth equals, so
    /// the first frame is sure to write the label.
    /// </summary>
    private int _previousDeciseconds;

    public SceneObject RecordingUI { get; set; } = null!;

    /// <summary>Everything that helps to get a good picture.</summary>
    public SceneObject NotRecordingUI { get; set; } = null!;

    public SceneObject CloseButton { get; set; } = null!;

    /// <summary>The film is being finished.</summary>
    public SceneObject Processing { get; set; } = null!;

    public SceneObject PlacingInstruction { get; set; } = null!;

    /// <summary>Only heroes know poses.</summary>
    public SceneObject GuidePose { get; set; } = null!;

    /// <summary>Nothing offers a film where none can be made.</summary>
    public SceneObject RecordButton { get; set; } = null!;

    public UiText RecordingTimeLabel { get; set; } = null!;
    public UiText ScaleInfo { get; set; } = null!;
    public UiText PoseInfo { get; set; } = null!;

    /// <summary>
    /// Null also when the controller is missing or no longer alive, so callers need to check only
    /// this.
    /// </summary>
    private IScreenRecordController? Recorder => _photoboothController.Alive()?.ScreenRecordController;

    public void Init(PlayerModel player, Camera combatCamera, PhotoboothController photoboothController, bool showRecordButtons)
    {
        _photoboothController = photoboothController;
        RecordingUI.Active = Processing.Active = PlacingInstruction.Active = false;
        CloseButton.Active = true;
        NotRecordingUI.Active = showRecordButtons;
    }

    public void RefreshUI()
    {
        // Ends both passing states, whichever was on, before the rest is derived from the
        // recorder. While it records, the close button is hidden along with the helpers.
        Processing.Active = PlacingInstruction.Active = false;
        RecordingUI.Active = Recorder is { IsRecording: true };
        NotRecordingUI.Active = CloseButton.Active = !RecordingUI.Active;
        RecordButton.Active = Recorder is not (null or EditorFakeScreenRecordController);
        GuidePose.Active = _photoboothController?.ActiveItemType == ItemType.Hero;
    }

    /// <summary>
    /// Leaves the close button as it was. OnItemPlaced undoes this through RefreshUI.
    /// </summary>
    public void PlacingItem()
    {
        NotRecordingUI.Active = RecordingUI.Active = false;
        PlacingInstruction.Active = true;
    }

    public void OnItemPlaced() => RefreshUI();

    /// <summary>
    /// The index counts from zero: 0 of 5 poses reads 1/5.
    /// </summary>
    public void OnPoseChanged(int poseIndex, int numPoses) => PoseInfo.Text = $"{poseIndex + 1}/{numPoses}";

    public void OnScaleChanged(float scaleValue) => ScaleInfo.Text = TextHelpers.Percent($"{scaleValue:00}");

    public void OnCloseClicked()
    {
        PopupManager.Instance.OpenHud<TransitionHUD>(curtain => curtain.Init(0, 0, 4, 2.5f));
        StateManager.Instance.ApplyStateTransition("close");
    }

    public void OnDeleteClicked()
    {
        PlacingItem();
        _photoboothController!.DeleteItems();
    }

    public void OnTakeScreenshotClicked()
    {
        // Must come before the capture, so that these parts are already switched off when it
        // begins. They stay off until RefreshUI is called.
        NotRecordingUI.Active = CloseButton.Active = false;
        _photoboothController!.CaptureStillImage();
    }

    public void OnStartRecordClicked()
    {
        // Without a recorder the button leaves the booth instead; stopping does the same.
        if (Recorder is not { } recorder)
        {
            OnCloseClicked();
            return;
        }

        if (recorder.IsRecording)
            return;
        _previousDeciseconds = -1;
        _photoboothController!.StartRecording();
        // Only after StartRecording, because it reads IsRecording from the recorder.
        RefreshUI();
    }

    public void OnStopRecordClicked()
    {
        if (Recorder is not { } recorder)
        {
            OnCloseClicked();
            return;
        }

        RecordingUI.Active = false;
        if (recorder.IsRecording)
            _photoboothController!.StopRecording();
        // Stays on until RefreshUI, Init or another change of state takes it away.
        Processing.Active = true;
    }

    protected override void OnFrame()
    {
        if (Recorder is not { IsRecording: true } recorder)
            return;
        var time = recorder.GetRecordingElapsedTime();
        // At 75.36 seconds the fraction .36 gives 3, and the label reads 01:15.30. The last digit
        // is always 0, so the text needs writing only when the tenth changes.
        var deciseconds = (int)((time - MathF.Floor(time)) * 10);
        if (deciseconds == _previousDeciseconds)
            return;
        _previousDeciseconds = deciseconds;
        RecordingTimeLabel.Text = $"{(int)time / 60:00}:{(int)time % 60:00}.{deciseconds * 10:00}";
    }
}
