namespace Ashmere.Combat;

using ObjectPool;

/// <summary>A part of a prop that moves when it is hit, such as a swinging sign.</summary>
public sealed class CombatAnimatedPropView : PoolableBehaviour
{
    public Animator? StateMachine { get; set; }
    public string AnimationTrigger { get; set; } = "";

    public void AnimateProp()
    {
        if (AnimationTrigger.Length > 0)
            StateMachine?.SetTrigger(AnimationTrigger);
    }

    public void ResetProp()
    {
        StateMachine?.ResetTrigger(AnimationTrigger);
        StateMachine?.SetTrigger("reset");
    }
}
