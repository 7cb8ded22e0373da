namespace Ashmere.StoryEngine;

using Ashmere.Map;

/// <summary>Nobody else can come along: the player builds a house for those whom he has rescued. He can leave at any time.</summary>
public sealed class SafehouseContextTutorial : ContextTutorial
{
    private bool _contextMenuOpened, _abortBuilding, _abortLeavingRescuees, _safehouseBuilt, _highlightOwnSafehouse;
    private string _freeSafeHouse = "";

    protected override ReadOnlySpan<GameFeature> Closed =>
    [
        GameFeature.MasterTopHudUI, GameFeature.NavigateToChat, GameFeature.NavigateToCollection, GameFeature.NavigateToEvents, GameFeature.NavigateToShop,
        GameFeature.AllowMissionSelect, GameFeature.AllowStashSelect, GameFeature.FarhavenButtonActive, GameFeature.RallyFlagButtonActive, GameFeature.RallyFlag,
    ];

    public override bool IsEnabled(GameFeature feature) => feature == GameFeature.AvatarContextMenu ? !_safehouseBuilt : base.IsEnabled(feature);

    public override object? GetRigParameter(RiggedFeature feature) => feature == RiggedFeature.TutorialSafehouse ? _freeSafeHouse : null;

    public override void Event(GameEvent e, object? parameters)
    {
        switch (e)
        {
            case GameEvent.ContextMenuOpened or GameEvent.ContextMenuClosed:
                _contextMenuOpened = e == GameEvent.ContextMenuOpened;
                break;
            case GameEvent.OwnSafehouseInitialized when parameters is MapMarker house:
                Story.MapController!.LookAtMapMarker(house, animate: true);
                break;
            case GameEvent.OwnSafehouseMarkerShown when _highlightOwnSafehouse && !_abortLeavingRescuees && parameters is ITrackable sign:
                PointAt(() => sign);
                break;
            case GameEvent.OwnSafehouseMarkerHidden when _highlightOwnSafehouse:
                StopPointing();
                break;
            case GameEvent.AbortContextTutorial or GameEvent.HeavyNetworkTraffic:
                _abortBuilding = _abortLeavingRescuees = true;
                if (PopupManager.Instance.IsOpen<BuildableSelectionPopup>())
                    PopupManager.Instance.Close<BuildableSelectionPopup>();
                if (PopupManager.Instance.IsOpen<BuildablePlacementPopup>())
                    PopupManager.Instance.Close<BuildablePlacementPopup>();
                Waiting.Advance();
                break;
        }
    }

    protected override IEnumerator Script()
    {
        (_contextMenuOpened, _safehouseBuilt, _highlightOwnSafehouse) = (false, false, false);
        _abortBuilding = _abortLeavingRescuees = false;
        _freeSafeHouse = Story.GetAvailableTutorialSafehouseTokenId();
        SayOnRadio("Tutorial.Safehouse.RequirementsComplete");
        ShowAbortButton(true);
        yield return Until((e, _) => e is GameEvent.ContextMenuOpened or GameEvent.AdvanceSequence);
        while (!_abortBuilding && !_safehouseBuilt)
            yield return PopupManager.Instance.IsOpen<BuildableSelectionPopup>() ? Build() : OpenSelection();
        if (_safehouseBuilt)
            yield return LeaveRescuees();
        ShowAbortButton(false);
        End();
    }

    private static void ShowAbortButton(bool isShown) =>
        PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => popup.ContextTutorialAbortButton.Owner.Active = isShown);

    private IEnumerator OpenSelection()
    {
        Explain("Tutorial.Safehouse.BuildSafehouse", proceedArrow: false);
        if (!_contextMenuOpened)
        {
            PointAt(HighlightTarget.ContextMenuButton);
            yield return Until(GameEvent.ContextMenuOpened);
        }

        if (_abortBuilding)
            yield break;
        PointAt(HighlightTarget.BuildButton);
        yield return Until((e, _) => e is GameEvent.BuildableSelectionPopupOpened or GameEvent.ContextMenuClosed);
    }

    private IEnumerator Build()
    {
        Explain("Tutorial.Safehouse.SelectSafehouse", proceedArrow: false);
        PointAt(HighlightTarget.OwnSafehouseButton);
        yield return Until((e, _) =>
        {
            _abortBuilding |= e is GameEvent.ShowMarkerDetails or GameEvent.BuildableSelectionPopupClosed or GameEvent.ExitMap;
            return _abortBuilding || e == GameEvent.BuildablePlacementStarted;
        });
        StopPointing();
        if (_abortBuilding)
            yield break;
        Explain("Tutorial.Safehouse.PositionSafehouse", proceedArrow: false);
        yield return Until((e, _) =>
        {
            if (e == GameEvent.BuildablePlacementDone)
                _safehouseBuilt = _highlightOwnSafehouse = true;
            return _safehouseBuilt || e == GameEvent.BuildablePlacementCanceled;
        });
    }

    private IEnumerator LeaveRescuees()
    {
        if (!_abortLeavingRescuees)
        {
            Explain("Tutorial.Safehouse.SafehouseBuilt", proceedArrow: false);
            yield return Until((e, _) => (_abortLeavingRescuees |= e == GameEvent.MapEncounterPopupOpened) || e == GameEvent.SafehousePopupOpened);
        }

        StopPointing();
        _highlightOwnSafehouse = false;
        if (!_abortLeavingRescuees)
        {
            PointAt(HighlightTarget.LeaveRescueesButton);
            yield return Until((e, _) => (_abortLeavingRescuees |= e == GameEvent.HideMarkerDetails) || e == GameEvent.LeaveRescuees);
            StopPointing();
        }

        if (!_abortLeavingRescuees)
        {
            StopTalking();
            // The chest has the screen to itself. Whoever thinks again gets none.
            yield return Until(GameEvent.RewardPopupClosed, isSo: () => PopupManager.Instance.GetOpenPopupCount() == 0);
        }

        SayOnRadio("Tutorial.Safehouse.WrapItUp");
        yield return Until((e, _) => e is GameEvent.HideMarkerDetails or GameEvent.AdvanceSequence);
    }
}
