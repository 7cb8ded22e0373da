namespace Ashmere.StoryEngine;

/// <summary>The tea is finished, and there is still some time.</summary>
public sealed class FreeRoamFirstGraceTimeContextTutorial : FreeRoamTutorial
{
    public override bool IsEnabled(GameFeature feature) =>
        feature is not (GameFeature.AllowPan or GameFeature.AllowContextMenuButton or GameFeature.VideoAds or GameFeature.AllowFreeRoamActions) && base.IsEnabled(feature);

    protected override IEnumerator Script()
    {
        AllowClosingAbilityMenu = true;
        var minutes = Minutes("FreeRoam.NoFuel.BaseLifespan");
        Story.MapController!.PauseFreeRoam();
        CloseSheets();
        PopupManager.Instance.Get<MapHUD>(hud => hud.ContextMenu.Minimize());
        yield return Teach("FreeRoam.Tutorial.FirstGraceTimeIntro", minutes);
        AllowClosingAbilityMenu = false;
        OpenPanel();
        yield return Wait.Seconds(0.5);
        PointAt(HighlightTarget.FreeRoamAgainButton);
        yield return Teach("FreeRoam.Tutorial.FirstGraceTimeRestartAction", minutes);
        PointAt(HighlightTarget.FreeRoamCancelButton);
        yield return Teach("FreeRoam.Tutorial.GraceTimeCancel");
        Story.Event(GameEvent.OnFreeRoamFirstGraceTimeTutorialEnded, null);
        Story.MarkCheckpoint(Checkpoint.FreeRoamFirstGraceTimeCompleted);
        ClosePanel();
        End();
    }
}
