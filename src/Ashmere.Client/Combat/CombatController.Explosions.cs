namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Korvane.Sdk.Audio;
using Korvane.Sdk.Math;
using ObjectPool;

// Grenades from the finger to the blast, and whatever else explodes.
public sealed partial class CombatController
{
    private const string ExplodingBarrel = "ExplodingBarrel";
    private const float AirExplosionHeightThreshold = 0.1f, ExplosionEffectSeconds = 7, BlastReach = 10, BlastPower = 8, AboveGround = 0.03f;

    /// <summary>In metres: how far a throw goes, and how near to somebody a finger is on him, who is at most so tall.</summary>
    private const float FarthestThrow = 18, FingerReach = 0.8f, Tallest = 2.5f;

    /// <summary>The share of a blast's radius at which it has lost half its strength. Farther out hardly anybody falls.</summary>
    private const float StrongShare = 2 / 3f;

    private readonly List<ThrowableController> _throwables = [];
    private readonly List<SceneObject> _destroyEffects = [];
    private readonly ThrowableAimController _throwableAimController = new();

    public void OnThrowableAim(Vector2 pointerPosition)
    {
        _throwableAimController.UpdateAim(pointerPosition, CombatCamera, this, _combat);
        if (_throwableAimController.FindTarget() is { } place)
            _throwables[^1].Target?.Transform.Position = place with { Y = _groundPlane.Position.Y + AboveGround };
    }

    public void OnThrowableThrow(Vector2 pointerPosition)
    {
        AudioEventManager.Instance.PlayEvent("Combat/ThrowableThrow");
        _pipeline.ExecuteCommand(new ThrowThrowableCommand(_player));
        StoryManager.Instance.Event(GameEvent.ThrowableThrown, null);
        _throwableAimController.Throw();
    }

    public void OnThrowableCancel() => _throwableAimController.Cancel();

    /// <summary>For one that the finger has just taken up.</summary>
    public void RegisterThrowable(ThrowableController throwable)
    {
        throwable.Explosion += OnExplosion;
        throwable.Cancelled += OnThrowableCancelled;
        _throwables.Add(throwable);
        if (CombatAssetHolder.Instance.ThrowTarget is not { } target)
            return;
        throwable.Target = World.Copy(target);
        throwable.Target.Transform.LocalScale = new Vector3((float)GetExplosionRadius(Ged.Instance.Get<Throwable>(_combat.Throwable.Id)) * StrongShare);
    }

    /// <summary>The feet of whom the finger is on, else the ground under it.</summary>
    internal Vector3 FindThrowTarget(Ray ray)
    {
        var ground = _groundPlane.Position.Y;
        // For each metre along the ground.
        var direction = ray.Direction / MathF.Max(new Vector2(ray.Direction.X, ray.Direction.Z).Length(), 0.001f);
        var distance = direction.Y < 0 ? (ground - ray.Origin.Y) / direction.Y : FarthestThrow;
        var nearest = FingerReach;
        foreach (var rotling in _aliveRotlings)
            Consider(rotling);
        foreach (var raider in _humanEnemies)
            Consider(raider);
        return (ray.Origin + direction * MathF.Min(distance, FarthestThrow)) with { Y = ground };

        void Consider(CombatActorView enemy)
        {
            var way = enemy.Transform.Position - ray.Origin;
            var ahead = way.X * direction.X + way.Z * direction.Z;
            var height = ray.Origin.Y + direction.Y * ahead - ground;
            var aside = MathF.Abs(way.X * direction.Z - way.Z * direction.X);
            if (ahead > 0 && height is >= 0 and < Tallest && aside < nearest)
                (nearest, distance) = (aside, ahead);
        }
    }

    /// <summary>1 in the middle of a blast, 0 at its edge.</summary>
    public static FixedPoint GetExplosionEffectOnDistance(FixedVec2 targetPos, FixedVec2 explosionPos, FixedPoint radius) => radius <= 0
        ? 0
        : FixedPoint.Sin(FixedPoint.Max(0, 1 - FixedVec2.Distance(targetPos, explosionPos) / radius) * FixedPoint.PI / 2);

    private void OnThrowableCancelled(ThrowableController controller) => _throwables.Remove(controller);

    private void OnExplosion(ThrowableController controller)
    {
        _throwables.Remove(controller);
        OnExplosion(controller.Transform.Position, _combat.Throwable.Id, controller.Owner);
    }

    /// <summary>The model says what the blast does to everybody in its reach; here one sees it.</summary>
    /// <param name="explodingEntityId">A row of the throwables.</param>
    private void OnExplosion(Vector3 position, string explodingEntityId, SceneObject exploding)
    {
        if (_player.Combat == null)
            return;
        AudioEventManager.Instance.PlayEvent("Combat/Explosion", exploding);
        CreateExplosionEffect(position, explodingEntityId);
        CaptureMoment(position);
        var definition = Ged.Instance.Get<Throwable>(explodingEntityId);
        var blast = new Blast(NavigationObstacle.Ground(position), GetExplosionRadius(definition), definition.KnockBackRadius);
        foreach (var rotling in _aliveRotlings)
            blast.Reach(rotling);
        foreach (var enemy in _humanEnemies)
            blast.Reach(enemy);
        var covers = _aliveCovers.FindAll(cover => blast.Reach(cover.Model!, Ground(cover.Transform)));
        var props = ReachProps(blast, exploding);
        PushBodies(position, (float)blast.Radius);

        if (_combatInfo.Enabled)
        {
            _combatInfo.StoreObject(() => "TargetsBefore", () => blast.Models.ConvertAll(model => CombatInfoHelpers.StatClone(model)!));
            _combatInfo.StoreObject(() => "TargetsAfter", () => blast.Models);
        }

        _pipeline.ExecuteCommand(explodingEntityId == _combat.Throwable?.Id
            ? new DoThrowableDamageCommand(_player, blast.Models, blast.Effects)
            : new DoDestructibleDamageCommand(_player, blast.Models, blast.Effects, explodingEntityId));

        CombatInfoHelpers.ThrowableLog(_combatInfo, explodingEntityId);
        CombatRotlingView[] rotlings = [.. _aliveRotlings];
        (var kills, var hits) = (0, 0);
        foreach ((var view, var healthBefore) in blast.Views)
        {
            var damage = healthBefore - (float)view.ActorModel!.Health;
            var push = GetExplosionEffectOnDistance(Ground(view.Transform), blast.Center, definition.KnockBackRadius) * definition.KnockBackForce;
            ShowBlastOn(view, view.Transform.Position - position, damage, (float)push);
            if (view.ActorModel.IsDead)
                kills++;
            else if (damage > 0)
                hits++;
        }

        foreach (var cover in covers)
        {
            cover.OnHit(playerShot: true);
            if (cover.Model!.IsDead)
                DestroyCover(cover);
        }

        props.ForEach(prop => prop.OnHit(playerShot: true));
        foreach (var rotling in rotlings)
            rotling.AddSpeed(definition.RotlingMoveSpeedMultiplier);
        StoryManager.Instance.Event((kills, hits) switch
        {
            (1, _) => GameEvent.ExplosionSingleKill,
            ( > 1, _) => GameEvent.ExplosionMultipleKills,
            (_, 0) => GameEvent.ExplosionNoHits,
            (_, 1) => GameEvent.ExplosionSingleHit,
            _ => GameEvent.ExplosionMultipleHits,
        }, explodingEntityId);
    }

    /// <summary>Talents may widen it.</summary>
    private FixedPoint GetExplosionRadius(Throwable definition)
    {
        if (definition.Id == _combat.Throwable?.Id)
        {
            var grenade = new GrenadeRadiusParameters(definition.ExplosionRadius);
            _player.TalentEvents.OnGrenadeRadius.Invoke(grenade, null);
            return grenade.ExplosionRadius;
        }

        if (definition.Id != ExplodingBarrel)
            return definition.ExplosionRadius;
        var mission = _player.Mission!.Ref;
        var barrel = new ExplodingBarrelRadiusParameters(definition.ExplosionRadius, mission.CurrentLevel + mission.PowerLevelDelta, Ged.Instance);
        _player.TalentEvents.OnExplodingBarrelRadius.Invoke(barrel, null);
        return barrel.ExplosionRadius;
    }

    private void CreateExplosionEffect(Vector3 position, string throwableId)
    {
        var ground = _groundPlane.Position.Y;
        var isInAir = position.Y > ground + AirExplosionHeightThreshold;
        var assets = CombatAssetHolder.Instance;
        if (assets.OwnExplosions.GetValueOrDefault(throwableId, isInAir ? assets.ThrowableAirExplosion : assets.ThrowableExplosion) is not { } template)
            return;
        var effect = PoolManager.PooledInstantiate(
            template, isInAir ? position : position with { Y = ground }, Quaternion.Identity, null, worldSpace: true, Activation.TemplateState);
        GroundPlane.Catch(effect, _groundPlane);
        PoolManager.RecycleInstance(effect, ExplosionEffectSeconds);
    }

    /// <summary>Barrels in reach go off, too, one after the other.</summary>
    private List<PropView> ReachProps(Blast blast, SceneObject exploding)
    {
        List<PropView> views = [];
        foreach ((var model, var prop) in _props)
        {
            if (model.Health > 0 && blast.Reach(model, Ground(prop.Transform)) && model.Type == PropType.Destructible && prop != exploding)
                OnDamageDueToDestructibleProp(prop);
            foreach (var part in prop.GetAllBelow<CombatDestructiblePropView>())
            {
                if (!part.IsDestroyed && blast.Reaches(Ground(part.Transform)))
                    RegisterEffect(part.DestroyProp(_groundPlane));
            }

            foreach (var part in prop.GetAllBelow<CombatAnimatedPropView>())
            {
                if (blast.Reaches(Ground(part.Transform)))
                    part.AnimateProp();
            }

            views.AddRange(prop.GetAllBelow<PropView>().Where(view => blast.Reaches(Ground(view.Transform))));
        }

        return views;
    }

    private void PushBodies(Vector3 position, float radius)
    {
        Span<Collider> found = new Collider[64];
        foreach (var collider in found[..World.Use<PhysicsService>().SphereOverlap(position, radius, found)])
        {
            if (collider.Owner.Get<CombatCollider>() is not { } part)
                continue;
            if (part.ParentView is { IsDead: false } hanging)
                BlowDown(hanging);
            if (collider.Body is { } body)
                body.AddExplosion(body.Transform.Position - PassPlayer(body.Transform.Position - position, body.Transform.Position), BlastReach, BlastPower);
        }
    }

    /// <summary>Nobody is blown into the player's face.</summary>
    private Vector3 PassPlayer(Vector3 away, Vector3 from)
    {
        var toEye = Vector3.Normalize(_combatCameraComponent.Transform.Position - from);
        return away - toEye * MathF.Max(Vector3.Dot(away, toEye), 0);
    }

    private void ShowBlastOn(CombatActorView view, Vector3 away, float damage, float push)
    {
        var direction = Vector3.Normalize(away);
        switch (view)
        {
            case CombatRotlingView rotling when rotling.Model!.IsDead:
                KillRotling(rotling, PassPlayer(direction, view.Transform.Position), damageObject: null, push, damage, DamageAmountType.Secondary);
                if (rotling.Model.CanBeDismembered && _isGoreEnabled)
                    TearOffLimbs(rotling);
                break;
            case CombatHeroView enemy when enemy.Model!.IsDead:
                KillHero(enemy, _humanEnemies, damage, DamageAmountType.Secondary);
                break;
            default:
                view.Hurt(GetDamageDirection(view.Transform.Forward, away), damage, DamageAmountType.Secondary);
                break;
        }

        view.ExplosionBloodFX(push, direction, _groundPlane);
    }

    private void TearOffLimbs(CombatRotlingView rotling)
    {
        foreach (var part in rotling.Owner.GetAllBelow<CombatCollider>())
        {
            if (part.ColliderType is ColliderType.Head or ColliderType.Arm or ColliderType.Leg or ColliderType.ForeArm
                && _grenadeChanceOfDismemberment > Chance.Value && part.Get<BodyJoint>() is { Destroyed: false })
                rotling.DetachBodyPart(part.Transform, part.ColliderType == ColliderType.Head, _groundPlane);
        }
    }

    private void OnDamageDueToDestructibleProp(SceneObject prop)
    {
        var model = _props.FirstOrDefault(entry => entry.Value == prop).Key;
        if (model != null)
            StartRoutine(ExplodeProp(model, prop));
    }

    private IEnumerator ExplodeProp(CombatPropModel model, SceneObject prop)
    {
        yield return Wait.EndOfFrame;
        // Several shots, or a blast after a shot, set it off only once.
        if (!_props.Remove(model))
            yield break;
        OnExplosion(prop.Transform.Position, model.Id, prop);
        _navigation.RemovePropObstacle(model.SpawnId!);
        PoolManager.RecycleInstance(prop);
    }

    private void RegisterEffect(SceneObject? effect)
    {
        if (effect != null)
            _destroyEffects.Add(effect);
    }

    private void ClearExplosions()
    {
        _throwableAimController.Cancel();
        _throwables.ForEach(throwable => throwable.Owner.Destroy());
        _throwables.Clear();
        foreach (var effect in _destroyEffects)
        {
            if (effect.Alive() != null)
                PoolManager.RecycleInstance(effect);
        }

        _destroyEffects.Clear();
    }

    /// <summary>Whom an explosion reaches, and how strongly.</summary>
    private sealed class Blast(FixedVec2 center, FixedPoint radius, FixedPoint knockBackRadius)
    {
        public FixedVec2 Center => center;
        public FixedPoint Radius => radius;
        public List<CombatActorModel> Models { get; } = [];
        public List<FixedPoint> Effects { get; } = [];
        public List<(CombatActorView View, float HealthBefore)> Views { get; } = [];

        public bool Reaches(FixedVec2 place) => FixedVec2.Distance(place, center) <= FixedPoint.Max(radius, knockBackRadius);

        public void Reach(CombatActorView view)
        {
            if (view.NavigationModel is { } navigation && Reach(view.ActorModel!, navigation.Position))
                Views.Add((view, (float)view.ActorModel!.Health));
        }

        public bool Reach(CombatActorModel model, FixedVec2 place)
        {
            if (!Reaches(place))
                return false;
            Models.Add(model);
            Effects.Add(GetExplosionEffectOnDistance(place, center, radius));
            return true;
        }
    }
}
