namespace Ashmere.Combat;

using ObjectPool;

/// <summary>A prop with pieces that fly off when they are hit. In the next fight, all are back in place.</summary>
public sealed class PhysicsPropView : PoolableBehaviour
{
    private LooseParts _parts = null!;

    public override void Resurrect(bool newInstance)
    {
        if (newInstance)
            _parts = new LooseParts(Owner);
        else
            _parts.Restore();
    }
}
