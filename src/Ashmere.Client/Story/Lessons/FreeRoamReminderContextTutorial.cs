namespace Ashmere.StoryEngine;

/// <summary>Where free roam begins.</summary>
public sealed class FreeRoamReminderContextTutorial : FreeRoamTutorial
{
    public override bool IsEnabled(GameFeature feature) => feature is not (GameFeature.MapLookAround or GameFeature.VideoAds) && base.IsEnabled(feature);

    protected override IEnumerator Script()
    {
        yield return UntilMapIsInteractive();
        Post("FreeRoam.Tutorial.FreeRoamNewButton", proceedArrow: false);
        PointAt(HighlightTarget.FreeRoamButton);
        yield return Until(GameEvent.OnFreeRoamButtonClick, StopPointing);
        // An arrow would take the tap that is meant for the button.
        Post("FreeRoam.Tutorial.ActivationButton", proceedArrow: false);
        PointAt(HighlightTarget.StartFreeRoamButton);
        // Whoever starts it at once has his next lesson from the same event, so this one is over by then.
        var read = Until((e, _) => e is GameEvent.AdvanceSequence or GameEvent.OnFreeRoamStarted, End);
        while (read.keepWaiting && AbilityMenuController.Instance?.IsOpen() == true)
            yield return null;
        if (read.keepWaiting)
            End();
    }
}
