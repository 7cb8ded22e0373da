namespace Ashmere.StoryEngine;

using Ashmere.Map.Data;

/// <summary>Nobody else can come along, but a house is near that takes people in. Whoever turns to something else ends it.</summary>
public sealed class SafehouseReachableContextTutorial : ContextTutorial
{
    private MapMarkerSafehouse? _closestSafehouse;
    private bool _intro, _abort, _safeHouseInspected;

    protected override ReadOnlySpan<GameFeature> Closed => !_intro ? [GameFeature.MapMovement] :
    [
        GameFeature.AvatarContextMenu, GameFeature.AllowMissionSelect, GameFeature.AllowStashSelect, GameFeature.AllowSafehouseSelect, GameFeature.MapMovement,
        GameFeature.MapLookAround, GameFeature.FarhavenButtonActive, GameFeature.RallyFlagButtonActive,
    ];

    public void Init(MapMarkerSafehouse closestSafehouse) => _closestSafehouse = closestSafehouse;

    public override void Event(GameEvent e, object? parameters)
    {
        if (IsAbortEvent(e, parameters))
        {
            _abort = true;
            Waiting.Advance();
        }

        if (e == GameEvent.AdvanceSequence)
            StopTalking();
        _safeHouseInspected |= e == GameEvent.SafehousePopupOpened;
    }

    protected override IEnumerator Script()
    {
        (_intro, _abort, _safeHouseInspected) = (true, false, false);
        yield return AtMost(2, (_, _) => false);
        _intro = false;
        var house = _closestSafehouse!;
        Story.MapController!.LookAtMapMarker(house, animate: true);
        do
            yield return null;
        while (!_abort && !PointAt(() => house.HUD?.Owner.GetBelow<TrackableUIElement>()));

        if (!_abort && !_safeHouseInspected)
        {
            Explain($"Tutorial.SafehouseReachable.{house.Safehouse.ItemId}", proceedArrow: false);
            yield return Until(GameEvent.SafehousePopupOpened);
        }

        if (!_abort)
        {
            StopTalking();
            PointAt(HighlightTarget.LeaveRescueesButton);
            yield return Until(GameEvent.LeaveRescuees, () => Story.MarkCheckpoint(Checkpoint.SafehouseReachableTutorialCompleted));
        }

        End();
    }

    private bool IsAbortEvent(GameEvent e, object? parameters) => e switch
    {
        GameEvent.ShowMarkerDetails => parameters is not MapMarkerSafehouse,
        GameEvent.BackgroundClick => !_intro,
        _ => e is GameEvent.HideMarkerDetails or GameEvent.MapEncounterPopupOpened or GameEvent.ContextMenuOpened or GameEvent.ExitMap or GameEvent.NewsFeedItemOpened
            or GameEvent.MapViewShutDown or GameEvent.AbortContextTutorial or GameEvent.HeavyNetworkTraffic or GameEvent.MoveToRallyFlag or GameEvent.OpenRallyFlagMenu
            or GameEvent.EnterPlayerProfile,
    };
}
