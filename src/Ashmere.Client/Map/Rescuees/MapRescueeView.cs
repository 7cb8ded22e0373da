namespace Ashmere.Map;

using ObjectPool;

/// <summary>Somebody at a mission who can't get away alone.</summary>
public sealed class MapRescueeView : PoolableBehaviour
{
    protected override void OnEnable()
    {
        base.OnEnable();
        foreach (var animator in Owner.GetAllBelow<Animator>())
            animator.SetBool("struggle", true);
    }
}
