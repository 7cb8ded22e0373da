namespace Ashmere.StoryEngine;

using Ashmere.Model.Map;

/// <summary>What the lessons of the old harbour have in common: its missions are all that matters there.</summary>
public abstract class HarbourChapter : MapChapter
{
    /// <summary>The kind of mission that comes next. No other is pointed at.</summary>
    private string? _expectedMissionSubtypeId;

    /// <summary>The sheet of a mission closes on the way into its fight, too.</summary>
    protected bool GoesToFight { get; set; }

    /// <summary>Said beside the hand whenever it leads there again. Whoever fights in the nest knows what it is.</summary>
    private static string? Reminder => !Story.IsCheckpointPassed(Checkpoint.Rescue101Cleared) ? "FTUE.Map_101.Intro"
        : !Story.IsCheckpointPassed(Checkpoint.Encounter101Cleared) ? "FTUE.Map_101.Infestation_Requirements"
        : !Story.IsCheckpointPassed(Checkpoint.WeaponChangeTutorialCompleted) ? "FTUE.Infestation_101.Intro" : null;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.ExitGacha or GameFeature.Shoot or GameFeature.AllowMissionSelect or GameFeature.EncounterMissionPlayable or GameFeature.EncounterMissionVisible => true,
        GameFeature.NavigateToChat or GameFeature.NavigateToShop or GameFeature.NavigateToConsumablesInventory or GameFeature.MapLookAround
            or GameFeature.AllowMapOrientationModes or GameFeature.FarhavenButtonActive or GameFeature.RallyFlagButtonActive or GameFeature.MissionLevelVisible => false,
        // The corner with the apple comes with the lesson about it.
        GameFeature.UseThrowables => Story.IsCheckpointPassed(Checkpoint.GrenadeTutorialGachaClaimed),
        _ => IsUnlocked(feature),
    };

    public override object? GetRigParameter(RiggedFeature feature) => feature == RiggedFeature.FTUESuggestSpecificTypeOfMission ? _expectedMissionSubtypeId : null;

    public override void Event(GameEvent e, object? parameters)
    {
        base.Event(e, parameters);
        if (e is GameEvent.OnFightButtonClick or GameEvent.MapEncounterPopupOpened or GameEvent.EnterMap)
            GoesToFight = e == GameEvent.OnFightButtonClick;
    }

    /// <summary>The map looks there when it opens, which may be before the lesson goes on.</summary>
    protected void Expect(string which) => _expectedMissionSubtypeId = Ged.Instance.GetFTUEConfig<string>($"FTUE.Map101.{which}MissionToHintSubtypeId");

    /// <summary>
    /// Points at the first, second or third mission of the harbour whenever the player comes to the map, until he has got as
    /// far as that: whoever loses its fight is led there again.
    /// </summary>
    /// <param name="which">Names the mission's tunable.</param>
    /// <param name="words">Said once, before it is pointed at.</param>
    /// <param name="isReached">Hears of everything that happens.</param>
    /// <param name="checkpoint">That of the mission: whoever has passed it before goes on at once.</param>
    protected IEnumerator LeadTo(string which, string? words, Func<GameEvent, object?, bool> isReached, string checkpoint = "")
    {
        Expect(which);
        for (var isDone = false; !isDone && !Story.IsCheckpointPassed(checkpoint); words = null)
        {
            if (!PopupManager.Instance.IsOpen<MapEncounterPopup>())
                yield return UntilMapIsInteractive();
            // Whoever was on his way into the fight has won it by now.
            if (Story.IsCheckpointPassed(checkpoint))
                yield break;
            if (words != null)
            {
                Say(words, proceedArrow: true);
                yield return Until(GameEvent.AdvanceSequence, StopTalking);
            }

            var next = Until((e, parameters) => (isDone = isReached(e, parameters)) || e == GameEvent.EnterMap);
            if (!PopupManager.Instance.IsOpen<MapEncounterPopup>())
            {
                if (words == null)
                    PointAtNext();
                else
                    PointAtMission();
            }

            yield return next;
        }
    }

    /// <summary>Whoever has closed the sheet of a mission, or lost its fight, is told again where to go.</summary>
    protected void PointAtNext()
    {
        StopTalking();
        PointAtMission();
        if (!GoesToFight && Reminder is { } words)
            Say(words);
    }

    /// <summary>Tells of a stage of the first nest while its sheet is open. Whoever closes the sheet and comes back is told again.</summary>
    protected void ExplainStage(int tier, GameEvent e, object? parameters)
    {
        switch (e)
        {
            case GameEvent.PopupOpened when parameters is MapEncounterPopup sheet && sheet.MissionTier == tier:
                PointAt(HighlightTarget.InfestationTier, TutorialHighlightType.Rectangle);
                Say($"FTUE.Infestation101_{tier}_description", proceedArrow: true);
                break;
            case GameEvent.PopupOpened when parameters is MapEncounterPopup { MissionType: MissionType.InfestedSite }:
            case GameEvent.AdvanceSequence when PopupManager.Instance.IsOpen<MapEncounterPopup>():
                PointAt(HighlightTarget.FightButton);
                break;
            case GameEvent.PopUpClosed when parameters is MapEncounterPopup:
                PointAtNext();
                break;
        }
    }

    /// <summary>At the one that comes next, as soon as its sign is there.</summary>
    protected void PointAtMission() => PointAtMap(() => _expectedMissionSubtypeId is { } next ? Story.MapController?.FindSign(next) : null);

    /// <summary>Tells analytics which mission of the harbour the player looks at. False for one that he has to play now.</summary>
    protected static bool ReportOpened(MissionPoint mission)
    {
        var isRescued = Story.IsCheckpointPassed(Checkpoint.Rescue101Cleared);
        if (mission.Type == MissionType.InfestedSite)
        {
            if (!Story.IsCheckpointPassed(Checkpoint.Encounter101Cleared))
                return true;
            Record(FTUEAnalyticsSteps.Infestation101Selected);
            return mission.IsLocked(Player, Story.Pipeline!.Time);
        }

        var flavor = mission.Type == MissionType.Encounter ? mission.Flavor?.FlavorType : null;
        if (flavor == "Rescue" && !isRescued)
            Record(FTUEAnalyticsSteps.Rescue101Selected);
        else if (flavor == "Encounter" && isRescued)
            Record(FTUEAnalyticsSteps.Encounter101Selected);
        return true;
    }
}
