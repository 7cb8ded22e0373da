namespace Ashmere.StoryEngine;

using Ashmere.Map;
using Ashmere.States;
using Korvane.Sdk.DebugMenu;

/// <summary>
/// Asks for the player's place before anything else, on a map that waits for it. The first hour does that later, so only a
/// first hour of another order begins it.
/// </summary>
public sealed class FirstTimeLocation : ScriptedChapter
{
    private const string Tunables = "Tutorial.FirstTimeLocation_";

    private bool _highlightMapTab, _skip, _mapHudOpened, _locationPermissionPopupOpened;

    private static LocationEventHandler Locations => LocationEventHandler.Instance;

    [DebugMenuInput(150, "Story/Ask for the place first")]
    public static void Begin() => Story.StartRoutine(BeginBesideMap());

    public override bool IsEnabled(GameFeature feature) => _highlightMapTab && feature is GameFeature.NavigateToMap or GameFeature.MasterNavigationUI;

    public override object? GetRigParameter(RiggedFeature feature) => feature switch
    {
        RiggedFeature.MapViewCustomLocation => new GeoCoordinates(
            Ged.Instance.GetConfig<float>(Tunables + "Map_Opening_Scene_Lon"), Ged.Instance.GetConfig<float>(Tunables + "Map_Opening_Scene_Lat")),
        RiggedFeature.ManualLocationServiceStartup => true,
        _ => null,
    };

    public override void Event(GameEvent e, object? parameters)
    {
        _mapHudOpened |= e == GameEvent.MapHUDOpened;
        _locationPermissionPopupOpened |= e == GameEvent.LocationPermissionPopupOpened;
        // A map that was open before doesn't get ready again.
        if (e is not (GameEvent.MapReady or GameEvent.MapInteractive or GameEvent.MapViewShutDown))
            return;
        _skip = true;
        Waiting.Advance();
    }

    protected override IEnumerator Script()
    {
        Locations.FirstTimeLocationAnalytics.Init(Ged.Instance, enabled: true);
        (_skip, _mapHudOpened, _locationPermissionPopupOpened, _highlightMapTab) = (false, false, false, true);
        yield return Until(GameEvent.EnterMap);
        yield return While(() => !_skip, Ask());
        PermissionPopupHelper.Close();
        _highlightMapTab = false;
        Story.MarkCheckpoint(Checkpoint.FirstTimeLocation);
        Story.BeginChapter<Map101>();
    }

    /// <summary>It leads to the map, and so begins at the board, once that covers the map: a map that goes ends it.</summary>
    private static IEnumerator BeginBesideMap()
    {
        if (StateManager.Instance.CurrentState is MapViewState)
            StateManager.Instance.ApplyStateTransition("quests");
        while (World.Current.Find<MapView>() != null)
            yield return null;
        Story.BeginChapter<FirstTimeLocation>();
    }

    private IEnumerator Ask()
    {
        Locations.OpenLocationTutorial();
        if (!_mapHudOpened)
            yield return Until(GameEvent.MapHUDOpened);
        if (!_locationPermissionPopupOpened)
            yield return Until(GameEvent.LocationPermissionPopupOpened);
        Locations.OpenLocationTutorial();
        PointAt(HighlightTarget.MapTab);
        Story.Highlight?.SetInteractive();
        yield return Until(GameEvent.HighlightTap, StopPointing);
        _highlightMapTab = false;
        Story.NotifyListeners();
        Locations.StartWaitForValidLocation();
        Story.GlobalState!.StartLocationServices();
        yield return Wait.Seconds(Ged.Instance.GetConfig<float>(Tunables + "Wait_Connect"));
        if (!Locations.IsWaitRunning)
            Locations.OpenUnableToLocate();
        yield return Until((_, _) => false);
    }
}
