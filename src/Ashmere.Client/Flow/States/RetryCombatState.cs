namespace Ashmere.States;

/// <summary>Leads from a fight to the next through an empty scene, so that nothing of the old one stays.</summary>
public sealed class RetryCombatState : SceneStateBase<SceneInfo.Loading>
{
    protected override IEnumerator OnSceneEnter()
    {
        StateManager.Instance.ApplyStateTransition("relaunchCombat");
        yield break;
    }
}
