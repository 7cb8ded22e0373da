namespace Ashmere.StoryEngine;

/// <summary>The first steps without feet.</summary>
public sealed class FreeRoamFirstUseContextTutorial : FreeRoamTutorial
{
    private const float SecondsBeforeCamera = 2;

    private bool _blockFreeRoamMove = true, _allowFreeRoamAutoMove, _allowPanning;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.AllowPan => _allowPanning,
        GameFeature.AllowFreeRoamAutoMoveToggle => _allowFreeRoamAutoMove,
        GameFeature.AllowFreeRoamOpenActionsMenu => !_allowFreeRoamAutoMove,
        GameFeature.AllowContextMenuButton or GameFeature.VideoAds or GameFeature.AllowFreeRoamActions => false,
        _ => base.IsEnabled(feature),
    };

    public override object? GetRigParameter(RiggedFeature feature) => feature == RiggedFeature.FreeRoamMovement && _blockFreeRoamMove ? _allowFreeRoamAutoMove : null;

    protected override IEnumerator Script()
    {
        (_blockFreeRoamMove, _allowFreeRoamAutoMove, _allowPanning, AllowClosingAbilityMenu) = (true, false, true, true);
        Story.MapController!.PauseFreeRoam();
        // Whoever comes back in the middle has seen how it begins.
        yield return Until(GameEvent.OnFreeRoamIntroFinished, isSo: IsMapInteractive);
        while (PopupManager.Instance.IsOpen<StartOfFreeRoamPopUp>())
            yield return null;
        Story.MarkCheckpoint(Checkpoint.FreeRoamFirstActivationDone);
        PopupManager.Instance.Get<MapHUD>(hud => hud.ContextMenu.Minimize());
        yield return Teach("FreeRoam.Tutorial.WelcomeAndDuration", Minutes("FreeRoam.Fuel.BaseLifespan"));
        yield return Teach("FreeRoam.Tutorial.FirstUseGraceTimeDuration", Minutes("FreeRoam.NoFuel.BaseLifespan"));
        AllowClosingAbilityMenu = false;
        OpenPanel();
        yield return Wait.Seconds(0.5);
        PointAt(HighlightTarget.FreeRoamCancelButton);
        yield return Teach("FreeRoam.Tutorial.FirstUseTimeCancel");
        ClosePanel();
        if (Story.IsFreeRoamLongTapInputTutorialRequired())
            yield return Steer();
        yield return KeepWalking();
        yield return TurnCamera();
        yield return Teach("FreeRoam.Tutorial.FirstUseHappyRoaming");
        Story.Event(GameEvent.OnFreeRoamFirstUseTutorialEnded, null);
        Story.MarkCheckpoint(Checkpoint.FreeRoamFirstUseCompleted);
        End();
    }

    private IEnumerator Steer()
    {
        _blockFreeRoamMove = false;
        // Whoever only looks on learns the rest all the same.
        var moved = AtMost(20, (e, _) => e == GameEvent.OnFreeRoamLocationUpdated);
        // The hand shows it below.
        Post("FreeRoam.Tutorial.FirstUseInput", proceedArrow: false, below: 0);
        Story.Guide.ShowGesture(TutorialAssetHolder.Instance.TutotialFreeRoamGesture);
        yield return moved;
        StopTalking();
        Story.Guide.HideGesture();
        yield return Wait.Seconds(1);
        _blockFreeRoamMove = true;
    }

    private IEnumerator KeepWalking()
    {
        // The switch lies in the panel.
        AllowClosingAbilityMenu = false;
        OpenPanel();
        yield return Wait.Seconds(0.5);
        PointAt(HighlightTarget.FreeRoamAutoMoveButton);
        Post("FreeRoam.Tutorial.AutoMove", proceedArrow: false);
        _allowFreeRoamAutoMove = true;
        yield return Until(GameEvent.OnFreeRoamAutoMoveUpdated);
        _blockFreeRoamMove = false;
        StopPointing();
        StopTalking();
        ClosePanel();
    }

    private IEnumerator TurnCamera()
    {
        _allowPanning = false;
        yield return Wait.Seconds(SecondsBeforeCamera);
        (_blockFreeRoamMove, _allowFreeRoamAutoMove) = (true, false);
        Story.Guide.ShowGesture(TutorialAssetHolder.Instance.TutorialGesturePan);
        yield return Prompt("FreeRoam.Tutorial.RotateCameraInstructions", proceedArrow: false);
        _allowPanning = true;
        yield return Until(GameEvent.CameraPanned);
        Story.Guide.HideGesture();
        _blockFreeRoamMove = false;
    }
}
