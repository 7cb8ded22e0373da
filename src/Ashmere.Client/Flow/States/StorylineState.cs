namespace Ashmere.States;

/// <summary>The player looks at the road of the story.</summary>
public sealed class StorylineState : MapScreenState
{
    private bool _wasInPreCombat;

    protected override string WayBack => "map";

    protected internal override IEnumerator OnEnter()
    {
        _wasInPreCombat = StorylinePopup.HintedUid >= 0;
        Show<StorylinePopup>(PopupManager.OpenFlags.SortOnTop, popup =>
        {
            popup.Initialize(GlobalState.Pipeline, GlobalState.Player!);
            MapState.DisableMapDelayed();
        });
        yield break;
    }

    protected internal override IEnumerator OnExit()
    {
        Leave();
        PopupManager.Instance.Close<StorylinePopup>();
        // Whoever came from a mission's sheet finds it open again.
        if (_wasInPreCombat)
            GlobalState.MapSessionState.ShowReturnFromCombatActivitiesOnMap = true;
        else
            GlobalState.MapSessionState.ShowStoryOnMapEntry = true;
        yield break;
    }
}
