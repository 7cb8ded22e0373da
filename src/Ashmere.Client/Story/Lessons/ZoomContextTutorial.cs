namespace Ashmere.StoryEngine;

using Ashmere.Map;

/// <summary>The map can be seen from further away.</summary>
public sealed class ZoomContextTutorial : ContextTutorial
{
    /// <summary>After so long at something else the player won't follow the hand. For whoever does nothing it stays.</summary>
    private const float SecondsElsewhere = 3;

    private bool _waitForMapRefresh;

    protected override ReadOnlySpan<GameFeature> Closed =>
    [
        GameFeature.MasterNavigationUI, GameFeature.NavigateToPlayerProfile, GameFeature.AvatarContextMenu, GameFeature.NavigateToConsumablesInventory,
        GameFeature.WarningMessages, GameFeature.SuggestMission, GameFeature.AllowMissionSelect, GameFeature.MapLookAround, GameFeature.AllowPan,
        GameFeature.FarhavenButtonActive, GameFeature.RallyFlagButtonActive, GameFeature.EncounterMissionVisible, GameFeature.EncounterMissionPlayable,
        GameFeature.AllowFreeRoamActions,
    ];

    public override object? GetRigParameter(RiggedFeature feature) => feature == RiggedFeature.TriggerMapMarkerRefresh && _waitForMapRefresh ? true : null;

    public override void Event(GameEvent e, object? parameters) => _waitForMapRefresh &= e != GameEvent.ForceMarkerRefresh;

    protected override IEnumerator Script()
    {
        _waitForMapRefresh = true;
        StopTalking();
        yield return Until(GameEvent.ForceMarkerRefresh);
        MapCamera.Zoom = 1;
        Show(zoomsIn: false);
        Explain("Tutorial.MapEnd.ZoomOut", proceedArrow: false);
        yield return Until(GameEvent.CameraPinchZoomedOut);
        Show(zoomsIn: true);
        // A message that waits for a tap would keep fingers from the map.
        Explain("Tutorial.MapEnd.ZoomIn", proceedArrow: false);
        yield return Until(GameEvent.CameraPinchZoomedIn);
        Story.Guide.HideGesture();
        Story.MarkCheckpoint(Checkpoint.ZoomTutorialCompleted);
        End();
        // Whoever has looked at the shop meanwhile came back to a map without tabs.
        PopupManager.Instance.Get<MapHUD>(hud => hud.ShowBottomElements(true));
        if (StoryManager.AreUpgradesOpen && UpgradeItemHelpers.FindBest(Ged.Instance, Story.Player!) != null)
            yield return ShowCards();
        // From here on nobody leads the player by the hand.
        Story.MapController!.ShowStory();
    }

    /// <summary>The first chests have brought upgrades, and the way there was closed until now.</summary>
    private static IEnumerator ShowCards()
    {
        PointAt(HighlightTarget.CollectionTab);
        var input = World.Current.Use<InputService>();
        for (float busy = 0; busy < SecondsElsewhere && IsMapInteractive() && !Story.HasOngoingTutorial(); busy += input.IsBusy ? World.Current.Clock.UnscaledDelta : 0)
            yield return null;
        if (!Story.HasOngoingTutorial())
            StopPointing();
        for (var isShown = false; !IsMapInteractive();)
        {
            if (!isShown && PopupManager.Instance.IsOpen<CollectionPopup>())
            {
                isShown = true;
                PopupManager.Instance.Get<CollectionPopup>(cards => cards.ShowUpgrades());
            }

            yield return null;
        }
    }

    private static void Show(bool zoomsIn) =>
        Story.Guide.ShowGesture(TutorialAssetHolder.Instance.TutorialGesturePinch)?.GetBelow<TutorialGesturePinchController>()?.ActivateZoomIn(zoomsIn);
}
