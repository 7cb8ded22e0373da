/*
 * Shows the state of a cover model through an animator, a collider and debris that appears as
 * health falls past set points. Resurrect readies the animator and collider for a new use, and
 * Init supplies the model, the controller and the list of effects. OnHit and Destroy then read the
 * model's health, so Init must have run before either. Both pass through HandleEffects, which
 * compares the current health with that of its previous run. Recycle lets go of the model and the
 * parts found.
 */
namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Korvane.Sdk.Audio;
using Korvane.Sdk.Math;
using ObjectPool;
using CoverDestructionEffect = Ashmere.Combat.CombatAssetHolder.CoverDestructionEffect;

/// <summary>What fighters hide behind. It comes apart in stages.</summary>
public sealed class CoverView : PoolableBehaviour, ICombatActor
{
    private Animator? _stateMachine;
    private Collider? _collider;
    private CombatCollider? _combatCollider;
    /// <summary>
    /// Health when HandleEffects last ran; stages at or above its share of MaxHealth are over.
    /// </summary>
    private FixedPoint _previousHealth;
    private CoverDestructionEffect[] _destructionFX = [];
    private CombatController? _controller;

    [NotCopied]
    public CoverModel? Model { get; private set; }

    public CombatActorModel? ActorModel => Model;

    public void Init(CoverModel model, CombatController controller)
    {
        Model = model;
        _controller = controller;
        // Starting from full health makes the first hit show each stage between full and the
        // health then left.
        _previousHealth = model.MaxHealth;
        _destructionFX = [.. CombatAssetHolder.Instance.GetCoverVisual(model.VisualId!)?.DestructionFX ?? []];
    }

    public void OnHit(bool playerShot)
    {
        AudioEventManager.Instance.PlayEvent("Combat/CoverHit", Owner);
        // The damage must already be in the model when this is called, since only the remaining
        // share is read.
        _stateMachine?.SetFloat("health", (float)(Model!.Health / Model.MaxHealth));
        HandleEffects();
    }

    /// <summary>
    /// Hides the inherited method, so a call through a base class reference doesn't end up here.
    /// </summary>
    public new void Destroy()
    {
        AudioEventManager.Instance.PlayEvent("Combat/FenceBreak", Owner);
        _collider?.Enabled = false;
        _combatCollider?.Detach(force: false);
        HandleEffects();
        // The last stages have just been shown; with an empty list, a later hit can't spawn debris
        // again.
        _destructionFX = [];
    }

    public override void Resurrect(bool newInstance)
    {
        _stateMachine = Owner.GetBelow<Animator>(includeInactive: true);
        _stateMachine?.SetFloat("health", 1);
        // What broke in the last fight stands again.
        _stateMachine?.Play("Stand");
        _collider = Get<Collider>();
        if (_collider == null)
            return;
        _combatCollider = _collider.Owner.AddPoolableBehaviour<CombatCollider>(persistent: false);
        _combatCollider.ParentCover = this;
        // Destroy switches the collider off, so a reused cover needs it on again.
        _collider.Enabled = _combatCollider.Enabled = true;
    }

    public override void Recycle()
    {
        _combatCollider?.Detach(force: false);
        (Model, _stateMachine, _collider, _destructionFX) = (null, null, null, []);
    }

    /// <summary>One heavy blow may pass several stages.</summary>
    private void HandleEffects()
    {
        float before = (float)(_previousHealth / Model!.MaxHealth), now = (float)(Model.Health / Model.MaxHealth);
        foreach (var effect in _destructionFX)
        {
            // The upper bound is left out and the lower one included, so a stage shows once as
            // health falls. Going from 0.75 to 0.25 shows 0.5 and 0.25 but not 0.75, and the next
            // hit starts below 0.25.
            if (effect.HealthPoint >= before || effect.HealthPoint < now)
                continue;
            var pieces = World.Copy(effect.Template);
            (pieces.Transform.Position, pieces.Transform.Rotation) = (Transform.Position, Transform.Rotation);
            _controller!.RegisterDestructionFX(pieces);
        }

        _previousHealth = Model.Health;
    }
}
