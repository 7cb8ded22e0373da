namespace Ashmere.StoryEngine;

/// <summary>The map can be turned. With that the first hour is over.</summary>
public sealed class PanContextTutorial : ContextTutorial
{
    protected override ReadOnlySpan<GameFeature> Closed =>
    [
        GameFeature.NavigateToChat, GameFeature.NavigateToCollection, GameFeature.NavigateToEvents, GameFeature.NavigateToShop, GameFeature.NavigateToPlayerProfile,
        GameFeature.NavigateToConsumablesInventory, GameFeature.NavigateToBuildSafehouseButton, GameFeature.NavigateToBaitButton, GameFeature.NavigateToRallyButton,
        GameFeature.SuggestMission, GameFeature.AllowMissionSelect, GameFeature.AllowStashSelect, GameFeature.AllowSafehouseSelect, GameFeature.RallyFlag,
        GameFeature.RallyFlagButtonActive, GameFeature.BaitPlayable, GameFeature.VideoAds, GameFeature.AllowFreeRoamActions,
    ];

    protected override IEnumerator Script()
    {
        StopPointing();
        yield return Until(GameEvent.MapReadyPulse);
        Story.Guide.ShowGesture(TutorialAssetHolder.Instance.TutorialGesturePan);
        Explain("Tutorial.PanContextTutorial.Start", proceedArrow: false);
        Record(FTUEAnalyticsSteps.SwipeTutorialIntro);
        yield return Until(GameEvent.CameraPanned);
        Story.Guide.HideGesture();
        Explain("Tutorial.PanContextTutorial.End", proceedArrow: true);
        Story.MarkCheckpoint(Checkpoint.PanTutorialCompleted);
        Story.SetTutorialAsCompleted();
        yield return AtMost(4, (e, _) => e == GameEvent.AdvanceSequence);
        End();
        yield return null;
        Story.MapController!.MapState.CheckForGuildInvites();
        Story.Event(GameEvent.OnLastFTUETutorialFinished, null);
        // How to see more of the map belongs to it. Later it would stop him on his way.
        Story.Event(GameEvent.MapInteractive, Story.MapController);
    }
}
