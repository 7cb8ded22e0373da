using System.Collections;

namespace Ashmere.States;

/// <summary>The player looks at his quests and passes.</summary>
public sealed class QuestsAndBattlePassViewState : MapScreenState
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
