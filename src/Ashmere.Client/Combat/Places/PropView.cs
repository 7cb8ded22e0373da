/*
 * Connects a prop's model to its animator and to a collider that can be hit. Init binds the model
 * and sets up the collider, after which OnHit turns the remaining health into the animator's
 * value. Destroy takes the collider out of the fight but keeps the model, which Recycle drops.
 * Resurrect only resets the animator.
 */
namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using ObjectPool;

/// <summary>A thing of the fight that can be hurt. The less is left of it, the more it sags.</summary>
public sealed class PropView : PoolableBehaviour, ICombatActor
{
    private Collider? _collider;
    private CombatCollider? _combatCollider;

    [NotCopied]
    public CombatPropModel? Model { get; private set; }

    public CombatActorModel? ActorModel => Model;

    public Animator? StateMachine { get; set; }

    public void Init(CombatPropModel model)
    {
        Model = model;
        _collider = Get<Collider>();
        if (_collider == null)
            return;
        // An existing CombatCollider on that object is reused, so a repeated Init doesn't add a
        // second one.
        _combatCollider = _collider.Owner.Get<CombatCollider>() ?? _collider.Owner.AddPoolableBehaviour<CombatCollider>(persistent: false);
        _collider.Enabled = _combatCollider.Enabled = true;
        (_combatCollider.ParentProp, _combatCollider.ColliderType) = (this, ColliderType.Prop);
    }

    /// <summary>
    /// The model is read only if there is an animator, and then Init must have run. Health 30 of
    /// 120 sends 0.25.
    /// </summary>
    public void OnHit(bool playerShot) => StateMachine?.SetFloat("health", (float)(Model!.Health / Model.MaxHealth));

    public new void Destroy()
    {
        _collider?.Enabled = false;
        _combatCollider?.Detach(force: false);
    }

    public override void Resurrect(bool newInstance)
    {
        StateMachine?.SetFloat("health", 1);
        // What broke in the last fight stands again.
        StateMachine?.Play("Stand");
    }

    public override void Recycle()
    {
        _combatCollider?.Detach(force: false);
        (Model, _collider) = (null, null);
    }
}
