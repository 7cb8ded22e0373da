namespace Ashmere.StoryEngine;

/// <summary>Before a fight: it can take place at the player's home, and the cube leads there.</summary>
public sealed class ARContextTutorial : ContextTutorial
{
    private bool _preventCombatEntry;

    protected override ReadOnlySpan<GameFeature> Closed =>
    [
        GameFeature.CombatPause, GameFeature.Shoot, GameFeature.MasterTopHudUI, GameFeature.AllowMissionSelect, GameFeature.AllowStashSelect,
        GameFeature.AllowSafehouseSelect, GameFeature.MapLookAround, GameFeature.AllowMapOrientationModes, GameFeature.RallyFlag,
        GameFeature.FarhavenButtonActive, GameFeature.RallyFlagButtonActive,
    ];

    public override object? GetRigParameter(RiggedFeature feature) => feature == RiggedFeature.DisableCombatEntry && _preventCombatEntry ? true : null;

    protected override IEnumerator Script()
    {
        _preventCombatEntry = true;
        bool isSupported = DeviceHelpers.IsARCheckedAndSupported(), isKnown = isSupported, isWanted = true;
        while (!isKnown)
        {
            DeviceHelpers.IsARSupported(answer => (isSupported, isKnown) = (answer, true));
            yield return null;
        }

        if (isSupported)
        {
            Feed(proceedArrow: false, feed => feed.QueryMessage(Text("Tutorial.AR.WelcomeTitle"), Text("Tutorial.AR.WelcomeDescription"), MessageType.QueryMessage));
            yield return Until((e, _) =>
            {
                isWanted = e != GameEvent.QueryMessageDeclined;
                return e is GameEvent.QueryMessageAccepted or GameEvent.QueryMessageDeclined;
            }, isSo: () => !PopupManager.Instance.IsOpen<MapEncounterPopup>());
            StopTalking();
        }

        _preventCombatEntry = false;
        StopPointing();
        if (PopupManager.Instance.IsOpen<MapEncounterPopup>())
            PopupManager.Instance.Get<MapEncounterPopup>(popup => popup.FightButton.Click());
        // Whoever has left the sheet, or has no ammunition, doesn't fight at all.
        if (isWanted)
            yield return While(() => Player.Mission != null, ShowWay(isSupported));
        End();
    }

    private IEnumerator ShowWay(bool isSupported)
    {
        yield return isSupported ? PointAtCube() : Excuse();
        Story.MarkCheckpoint(Checkpoint.ARTutorialCompleted);
    }

    private IEnumerator PointAtCube()
    {
        yield return Until(GameEvent.SelectARButtonShown);
        yield return PointAtSoon(HighlightTarget.ARSelectButton);
        Point();
        yield return Until((e, _) =>
        {
            // Whoever is introduced has the screen to himself.
            if (e == GameEvent.RotlingIntroductionsStart)
            {
                StopPointing();
                StopTalking();
            }

            if (e == GameEvent.RotlingIntroductionsEnd)
                Point();
            var isTapped = e is GameEvent.AdvanceSequence or GameEvent.HighlightTap;
            if (isTapped)
                PopupManager.Instance.Get<CombatHUD>(hud => hud.ArSelectButton.Click());
            return isTapped || e == GameEvent.ArModeInitialized;
        });

        static void Point()
        {
            PointAt(HighlightTarget.ARSelectButton);
            Story.Highlight?.SetInteractive();
            Explain("Tutorial.AR.ARSelectButton", proceedArrow: true, below: 150);
        }
    }

    /// <summary>Why the fight takes place here after all.</summary>
    private IEnumerator Excuse()
    {
        yield return Until(GameEvent.EnterCombat);
        Feed(proceedArrow: true, feed => feed.Prompt(
            Text("Tutorial.AR.NotAvailable.Title"), Text("Tutorial.AR.NotAvailable.iOS"), useProceedArrow: true, disableDimmer: false, MessageType.Prompt));
        yield return Until(GameEvent.AdvanceSequence);
    }
}
