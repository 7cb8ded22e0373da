namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using ObjectPool;

/// <summary>Tells what a collider is part of. The view that owns it names itself here when it starts; at most one does.</summary>
public sealed class CombatCollider : PoolableBehaviour
{
    public ColliderType ColliderType { get; set; }
    public CombatActorView? ParentActor { get; set; }
    public CoverView? ParentCover { get; set; }
    public PropView? ParentProp { get; set; }

    /// <summary>Of the scenery: a shot at it is one at the place, for the fight's model.</summary>
    public CombatHangingRotlingView? ParentView { get; set; }

    public HitEffect HitEffect { get; set; } = HitEffect.Default;

    public ICombatActor? Parent => (ICombatActor?)ParentActor ?? (ICombatActor?)ParentCover ?? ParentProp;

    public override void Resurrect(bool newInstance) => (ParentActor, ParentCover, ParentProp) = (null, null, null);
}
