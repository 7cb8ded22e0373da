namespace Ashmere.StoryEngine;

using Ashmere.Map;
using Ashmere.Model.Map;

/// <summary>The first look at a map: the old harbour, and somebody who calls for help.</summary>
public sealed class Map101 : HarbourChapter
{
    private bool _skip, _hasTitle, _canExitMarkerDetailsPopUp = true;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.ReportLocation => false,
        GameFeature.MasterNavigationUI => !IsInspectorOpen,
        GameFeature.MapBackgroundClick or GameFeature.ShelfViewIsCloseable => _canExitMarkerDetailsPopUp,
        _ => base.IsEnabled(feature),
    };

    public override object? GetRigParameter(RiggedFeature feature) => feature == RiggedFeature.AnimateCameraHeadingOnSuggestion ? true : null;

    public override void Event(GameEvent e, object? parameters)
    {
        base.Event(e, parameters);
        if (e is GameEvent.ShowMarkerDetails or GameEvent.OnFightButtonClick)
            _skip = true;
        // Before anybody sees the map, unless he is told first what it is.
        else if (!_hasTitle && (e == GameEvent.AcknowledgeWarningDisclaimer || (e == GameEvent.OnEnableMap && !SessionStartPopup.IsDue(Story.GlobalState!.MapSessionState))))
            OpenTitle(endAnimation: false);
        else if (e == GameEvent.MapEncounterPopupOpened && parameters is MissionPoint mission)
            _canExitMarkerDetailsPopUp = ReportOpened(mission);
    }

    protected override IEnumerator Script()
    {
        (_skip, _canExitMarkerDetailsPopUp) = (false, true);
        Story.TakeBackLentHero();
        var companion = Ged.Instance.GetFTUEConfig<string>("FTUE.Map101_Hero");
        if (Player.GetItem(companion) != null)
            Execute(new EquipCompanionCommand(Player, companion));
        // Other screens may have covered the map when the player came here.
        if (Player.IsVisitingFakeLocation())
            Story.GlobalState!.LocationService.MoveToFakeLocation(Player.CurrentlyVisitedFakeLocationId!);
        yield return UntilMapIsInteractive();
        if (!_skip)
            yield return AtMost(Ged.Instance.GetConfig<float>("Tutorial.Map_Wait_EntryDelay"), (e, _) => e == GameEvent.ShowMarkerDetails);
        yield return ShowTitle();
        Record(FTUEAnalyticsSteps.Map101Intro);
        // Whoever is quick is on his way into a fight by now.
        if (!GoesToFight)
            yield return LeadToRescue();
        Story.MarkCheckpoint(Checkpoint.Map101Introduced);
        Story.BeginChapter<WaitForWeaponChange>();
    }

    private IEnumerator LeadToRescue()
    {
        Say("FTUE.Map_101.Intro");
        Expect("First");
        PointAtMission();
        if (!PopupManager.Instance.IsOpen<MapEncounterPopup>())
            yield return Until(GameEvent.MapEncounterPopupOpened);
        Say("FTUE.Map_101.MapMovementRestrictions");
        PointAt(HighlightTarget.FightButton);
        if (!_skip)
            yield return Until((e, _) => e is GameEvent.ShowMarkerDetails or GameEvent.EnterCombat or GameEvent.ExitMap or GameEvent.SuggestMission);
    }

    private void OpenTitle(bool endAnimation)
    {
        _hasTitle = true;
        PopupManager.Instance.Open<ChapterPopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup =>
            popup.SetChapter(Text("FTUE.Chapter_02.title"), Text("FTUE.Chapter_02.subtitle"), 2, showLogo: false, endAnimation));
    }

    private IEnumerator ShowTitle()
    {
        if (PopupManager.Instance.IsOpen<ChapterPopup>())
        {
            PopupManager.Instance.Get<ChapterPopup>(popup => popup.EndAnimation(2));
        }
        else
        {
            OpenTitle(endAnimation: true);
            while (!PopupManager.Instance.IsOpen<ChapterPopup>())
                yield return null;
        }

        while (PopupManager.Instance.IsOpen<ChapterPopup>())
            yield return null;
    }
}
