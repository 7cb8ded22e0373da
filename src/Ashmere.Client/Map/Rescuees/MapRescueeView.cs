using Korvane.Engine;
using ObjectPool;

namespace Ashmere.Map;

/// <summary>Somebody at a mission who can't get away alone.</summary>
public sealed class MapRescueeView : PoolableBehaviour
{
    protected override void OnEnable()
    {
        base.OnEnable();
        foreach (Animator animator in Owner.GetAllBelow<Animator>())
            animator.SetBool("struggle", true);
    }
}
