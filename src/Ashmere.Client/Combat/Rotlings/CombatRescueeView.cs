namespace Ashmere.Combat;

using Ashmere.Map;
using Ashmere.Model.Combat;
using Korvane.Sdk.Audio;
using Korvane.Sdk.Math;
using ObjectPool;

/// <summary>A survivor whom the player tries to save. It keeps to its place, and only rotlings can hurt it.</summary>
public sealed class CombatRescueeView : CombatActorView
{
    private const float NearEnough = 0.2f;

    private CombatRescueeAnimationController? _animationController;
    private ShadowBlobController? _shadowBlob;
    private SceneObject? _winterBreathing;
    private bool _isInMenu, _isAREnabled, _criticalStruggle, _dead;

    [NotCopied]
    public CombatRescueeModel? Model { get; private set; }

    public override CombatActorModel? ActorModel => Model;

    public SceneObject? Head { get; private set; }

    public void Init(CombatRescueeModel model, CommandPipeline pipeline, bool isAREnabled) => (Model, _isAREnabled) = (model, isAREnabled);

    /// <summary>It only stands there.</summary>
    public void MenuInit() => _isInMenu = true;

    /// <summary>It was struck, and may have fallen.</summary>
    public void CryOut() => AudioEventManager.Instance.PlayEvent(Model!.IsDead ? "Combat/FriendDown" : "Combat/FriendHit", Owner);

    public override void Struggle(CombatActorView attacker)
    {
        base.Struggle(attacker);
        _animationController?.Struggle(true);
    }

    public override void Resurrect(bool newInstance)
    {
        base.Resurrect(newInstance);
        _isInMenu = _criticalStruggle = _dead = false;
        _animationController = Owner.AddPoolableBehaviour<CombatRescueeAnimationController>(persistent: false);
    }

    public override void Restart()
    {
        if (_isInMenu || Model == null)
        {
            _animationController!.Enabled = false;
            return;
        }

        if (!_isAREnabled)
            _shadowBlob = Owner.AddPoolableBehaviour<ShadowBlobController>(persistent: false);
        _animationController!.Init(NavigationModel, Owner.GetBelow<Animator>()!);
        foreach (var collider in Owner.GetAllBelow<Collider>(includeInactive: true))
        {
            if (collider.Owner.Get<CombatCollider>() is { } part)
            {
                part.ParentActor = this;
                if (part.ColliderType == ColliderType.RescueeHead)
                    Head = collider.Owner;
            }

            // Nobody shoots who came to help.
            collider.Enabled = false;
        }

        if (HolidayEventController.IsHolidayEventOn() && Head != null && CombatAssetHolder.Instance.WinterBreathing is { } breath)
            _winterBreathing = PoolManager.PooledInstantiate(breath, Head.Transform, Activation.TemplateState);
    }

    public override void Recycle()
    {
        Enabled = true;
        _shadowBlob?.Detach(force: false);
        _animationController?.Detach(force: false);
        StopBreathing();
        (_shadowBlob, _animationController, Head, Model) = (null, null, null, null);
        base.Recycle();
    }

    protected override void OnFrame()
    {
        if (_isInMenu || Model == null)
            return;
        if (Model.IsDead && !_dead)
        {
            _dead = true;
            StopBreathing();
            Kill(Vector3.Zero, damageObject: null, pushForce: 0, damage: 0, (float)Model.MaxHealth, useEffectDelay: false, out _);
            return;
        }

        var health = Math.Clamp((float)(Model.Health / Model.MaxHealth), 0, 1);
        _animationController?.UpdateHealth(health);
        if (health < CombatRescueeAnimationController.CriticalStruggleThreshold && IsStruggling && !_criticalStruggle)
        {
            _criticalStruggle = true;
            (Target as CombatRotlingView)?.SetStruggle(true, isCritical: true);
        }

        base.OnFrame();
        // Others only go where they look, which that has just seen to.
        StepBack();
    }

    protected override void OnTargetDied()
    {
        if (Model is { IsAlive: true })
        {
            IsStruggling = _criticalStruggle = false;
            _animationController?.Struggle(false);
        }

        base.OnTargetDied();
    }

    protected override void RotateTowards(Quaternion targetRotation)
    {
        if (IsDead)
            return;
        base.RotateTowards(targetRotation);
        _animationController?.SetTurning(targetRotation);
    }

    /// <summary>Whoever was pushed away shuffles back to its place, with its eyes on the danger.</summary>
    private void StepBack()
    {
        if (NavigationModel is not { } navigation)
            return;
        if (FixedVec2.Distance(SpawnNodePosition, NavigationObstacle.Ground(Transform.Position)) < NearEnough)
        {
            navigation.UpdateSpeeds(0, updateMaxSpeed: false);
            return;
        }

        _animationController?.SetMovementDirection(0, -1);
        navigation.IsFullStop = false;
        navigation.Target = SpawnNodePosition;
        navigation.UpdateSpeeds(navigation.MaxSpeed, updateMaxSpeed: false);
    }

    private void StopBreathing()
    {
        if (_winterBreathing.Alive() is { } breath)
            PoolManager.RecycleInstance(breath);
        _winterBreathing = null;
    }
}
