/*
 * Plays a rotling's animations on the map, each with random offsets so that neighbours don't move
 * in step. The rescue flag outlives a disable and enable, because OnEnable hands it to the
 * animator again, but not a reuse from the pool, because Resurrect clears it.
 */
namespace Ashmere.Map;

using ObjectPool;

/// <summary>A rotling that waits at a mission. No two move alike.</summary>
public sealed class MapRotlingView : PoolableBehaviour
{
    private bool _rescueMarker;

    /// <summary>It has found somebody.</summary>
    public void SetAsRescueMarker()
    {
        // Kept as well as sent to the animator, so that the next OnEnable repeats true instead of
        // resetting "struggle" to false.
        _rescueMarker = true;
        Get<Animator>()?.SetBool("struggle", true);
    }

    public override void Resurrect(bool newInstance)
    {
        base.Resurrect(newInstance);
        _rescueMarker = false;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (Get<Animator>() is not { } animator)
            return;
        AddRandomOffset(animator);
        animator.SetBool("struggle", _rescueMarker);
    }

    private static void AddRandomOffset(Animator animator)
    {
        foreach (var parameter in (ReadOnlySpan<string>)["swayOffset", "idleOffset", "variation"])
            animator.SetFloat(parameter, Chance.Value);
    }
}
