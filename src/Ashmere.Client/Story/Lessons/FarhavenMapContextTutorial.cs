namespace Ashmere.StoryEngine;

/// <summary>Everything here is done, and the paper map undoes it. Its first use is free, and ends this lesson for good.</summary>
public sealed class FarhavenMapContextTutorial : ContextTutorial
{
    private FarhavenMapButtonState _buttonState;

    /// <summary>What is pointed at.</summary>
    private enum FarhavenMapButtonState
    {
        ContextMenu = 0,
        FarhavenMap = 1,
        Tooltip = 2,
        Used = 3,
    }

    protected override ReadOnlySpan<GameFeature> Closed =>
    [
        GameFeature.MasterTopHudUI, GameFeature.NavigateToChat, GameFeature.NavigateToCollection, GameFeature.NavigateToEvents, GameFeature.NavigateToShop,
        GameFeature.NavigateToPlayerProfile, GameFeature.NavigateToConsumablesInventory, GameFeature.NavigateToBuildSafehouseButton, GameFeature.NavigateToBaitButton,
        GameFeature.NavigateToRallyButton, GameFeature.AllowMissionSelect, GameFeature.AllowStashSelect, GameFeature.AllowSafehouseSelect, GameFeature.MapMovement,
        GameFeature.MapLookAround, GameFeature.RallyFlag, GameFeature.RallyFlagButtonActive, GameFeature.BaitPlayable, GameFeature.VideoAds,
    ];

    public override void Event(GameEvent e, object? parameters)
    {
        var next = e switch
        {
            GameEvent.ContextMenuOpened => FarhavenMapButtonState.FarhavenMap,
            GameEvent.FarhavenMapTooltipClosed when _buttonState == FarhavenMapButtonState.Tooltip => FarhavenMapButtonState.FarhavenMap,
            GameEvent.FarhavenMapTooltipOpened => FarhavenMapButtonState.Tooltip,
            GameEvent.ContextMenuClosed => FarhavenMapButtonState.ContextMenu,
            GameEvent.FarhavenMapUsed => FarhavenMapButtonState.Used,
            _ => _buttonState,
        };
        // Who has used it closes the menu, too.
        if (_buttonState != FarhavenMapButtonState.Used)
            _buttonState = next;
    }

    protected override IEnumerator Script()
    {
        _buttonState = FarhavenMapButtonState.ContextMenu;
        yield return AtMost(0.5f, (_, _) => false);
        while (PopupManager.Instance.GetOpenPopupCount() > 0)
            yield return null;
        while (_buttonState != FarhavenMapButtonState.Used)
        {
            var shown = _buttonState;
            if (shown == FarhavenMapButtonState.ContextMenu)
                Explain("FarhavenMap.LevelUp.Description", proceedArrow: false);
            else
                StopTalking();
            // Rings would hide what the map does, which stands above the button.
            if (shown == FarhavenMapButtonState.Tooltip)
                PointAt(HighlightTarget.FarhavenMapUseButton, TutorialHighlightType.Rectangle);
            else
                PointAt(shown == FarhavenMapButtonState.ContextMenu ? HighlightTarget.ContextMenuButton : HighlightTarget.FarhavenMapButton);
            yield return Until((_, _) => false, isSo: () => _buttonState != shown);
        }

        End();
    }
}
