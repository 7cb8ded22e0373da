using System.Collections;

namespace Ashmere.States;

/// <summary>The player is at the cup.</summary>
public sealed class TournamentState : MapScreenState
{
    protected internal override IEnumerator OnEnter()
    {
        // Its screen opens here, SortOnTop; then MapState.DisableMap().
        yield break;
    }

    protected internal override IEnumerator OnExit()
    {
        Leave();
        // It closes here.
        yield break;
    }
}
