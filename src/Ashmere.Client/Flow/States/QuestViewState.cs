using System.Collections;

namespace Ashmere.States;

/// <summary>The player looks at his guild's board.</summary>
public sealed class QuestViewState : MapScreenState
{
    protected internal override IEnumerator OnEnter()
    {
        // The board opens here, Additive, after its season and tasks were looked after; then MapState.DisableMap().
        yield break;
    }

    protected internal override IEnumerator OnExit()
    {
        Leave();
        // It closes here.
        yield break;
    }
}
