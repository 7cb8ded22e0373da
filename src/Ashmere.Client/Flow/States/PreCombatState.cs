namespace Ashmere.States;

/// <summary>Every fight begins here, so that all of it stands before the first shot.</summary>
public sealed class PreCombatState : StateBase
{
    protected internal override IEnumerator OnEnter()
    {
        StateManager.Instance.ApplyStateTransition("startCombat");
        yield break;
    }
}
