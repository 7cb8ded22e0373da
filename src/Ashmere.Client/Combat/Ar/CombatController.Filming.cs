/*
 * Ties an optional screen recorder to the combat camera. InitScreenRecording takes it from the
 * recorder factory in AugmentedReality, subscribes to it and hands it the camera, and EndFilming
 * undoes those steps. Between the two, the routines start and stop the film and CaptureMoment
 * takes stills. All of them leave the recorder alone while the field is null, as it is before
 * setup, where no recorder is offered and after EndFilming.
 */
namespace Ashmere.Combat;

// Fights on the player's own floor are filmed where the device can do that.
public sealed partial class CombatController
{
    private const float MomentDelay = 0.1f;

    private IScreenRecordController? _screenRecordController;

    public IScreenRecordController? ScreenRecordController => _screenRecordController;

    private void InitScreenRecording()
    {
        _screenRecordController = World.Use<AugmentedReality>().Recorder?.Invoke();
        if (_screenRecordController is not { } recorder)
            return;
        recorder.InitCombatRecording();
        ScreenRecordLog.Follow(recorder);
        recorder.ScreenRecordingFinishedEvent += OnRecordingFinished;
        recorder.SetupCamera(CombatCamera, CombatCamera.Owner.GetOrAdd<SoundListener>());
    }

    private static void OnRecordingFinished() => s_log.Info(() => "Screen recording stopped");

    private IEnumerator DelayedStartRecording(float delay)
    {
        yield return Wait.Seconds(delay);
        _screenRecordController?.StartRecord();
    }

    private IEnumerator EndScreenRecordingRoutine(float delay)
    {
        // A delay of zero or less skips the wait, so StopRecord runs in the routine's first step.
        if (delay > 0)
            yield return Wait.RealSeconds(delay);
        _screenRecordController?.StopRecord();
    }

    /// <summary>Something that the player will want to see again.</summary>
    private void CaptureMoment(Vector3 place)
    {
        if (_screenRecordController == null)
            return;
        var seen = CombatCamera.WorldToViewport(place);
        _screenRecordController.CaptureScreenShot(CombatCamera, new Vector2(seen.X, seen.Y), MomentDelay);
    }

    private void EndFilming()
    {
        if (_screenRecordController is not { } recorder)
            return;
        // Cleared first, so that a delayed start or stop that is still waiting finds null and does
        // nothing.
        _screenRecordController = null;
        // Stopping comes before the unsubscription below, so a finish event raised during this
        // call is still logged.
        if (recorder.IsRecording)
            recorder.StopRecord();
        ScreenRecordLog.Leave(recorder);
        recorder.ScreenRecordingFinishedEvent -= OnRecordingFinished;
        recorder.RemoveCamera();
    }
}
