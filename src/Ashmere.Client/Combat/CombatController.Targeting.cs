namespace Ashmere.Combat;

using Ashmere.Model.Combat;

// Whom everybody goes for, chosen anew in each frame.
public sealed partial class CombatController
{
    /// <summary>The cosine of the widest angle at which a rotling sees whom it goes for.</summary>
    internal const float SeesFrom = 0.75f;

    private const float PlayerBelowEye = 1.5f, PlayerBeforeEye = 0.7f;

    private readonly Hit[] _sightHits = new Hit[128];
    private readonly List<CombatActorModel> _areaTargets = [];
    private readonly List<CombatHeroView> _freeTargets = [];

    /// <summary>Where the player stands for those who go for him.</summary>
    private Vector3 _playerPosition;

    /// <summary>Whoever is nearer; the second if both are as near.</summary>
    public static CombatActorView GetClosestActorTo(CombatActorView self, CombatActorView targetA, CombatActorView targetB) =>
        Vector3.DistanceSquared(self.TruePlace, targetA.TruePlace) < Vector3.DistanceSquared(self.TruePlace, targetB.TruePlace)
            ? targetA
            : targetB;

    public static bool RotlingSeesTarget(CombatActorView rotling, CombatActorView target) =>
        Vector3.Dot(rotling.Transform.Forward, Vector3.Normalize(target.TruePlace - rotling.TruePlace)) > SeesFrom;

    public static bool IsTargetDead(CombatActorView? target) => target switch
    {
        CombatHeroView hero => hero.Model is not { IsAlive: true },
        CombatRotlingView rotling => rotling.Model is not { IsAlive: true },
        _ => true,
    };

    /// <summary>Props hide rotlings from companions, but not at a bait.</summary>
    public bool HasClearLineOfSightToRotling(CombatHeroView hero, CombatActorView rotling)
    {
        if (_combat.InfiniteMode || !GameFeatureManager.Instance.IsEnabled(GameFeature.CheckCompanionLineOfSightInCombat, true))
            return true;
        Vector3 eye = (hero.Head ?? hero.Owner).Transform.Position, way = ((rotling as CombatRotlingView)?.Head ?? rotling.Owner).Transform.Position - eye;
        var count = World.Use<PhysicsService>().SphereCast(new Ray(eye, Vector3.Normalize(way)), 0, way.Length(), _sightHits);
        for (var i = 0; i < count; i++)
        {
            if (_sightHits[i].Object.Tag == PropTag)
                return false;
        }

        return true;
    }

    /// <summary>As many as the companion can take on face the player's side from the beginning.</summary>
    private void InitCompanionAggroTargets()
    {
        if (CompanionView is not { } companion)
            return;
        var place = companion.Transform.Position;
        foreach (var rotling in _aliveRotlings.OrderBy(view => Vector3.DistanceSquared(view.Transform.Position, place)).Take(companion.MaxAggroTargets))
            rotling.Transform.Rotation = Angles.ToRotation(0, 180 + StageYaw);
    }

    private void UpdateTargets()
    {
        var eye = _combatCameraComponent.Transform.Position;
        _playerPosition = new Vector3(eye.X, eye.Y - PlayerBelowEye, eye.Z + (AREnabled ? 0 : PlayerBeforeEye));
        UpdateAoETargetActors(_companions);
        CompanionView?.ClearDeadAggroTargets();
        UpdateRotlingTargets();
        UpdateHeroTargets(_companions, _humanEnemies);
        UpdateHeroTargets(_humanEnemies, _companions);
        foreach (var rescuee in _rescuees)
            rescuee.Target ??= FindClosestRotling(rescuee);
    }

    /// <summary>The model learns who stands where a companion's next blow may land.</summary>
    private void UpdateAoETargetActors(List<CombatHeroView> heroes)
    {
        foreach (var hero in heroes)
        {
            if (hero.Model!.AreaType == AreaType.None)
                continue;
            _areaTargets.Clear();
            foreach (var rotling in _aliveRotlings)
            {
                if (hero.IsInAoETargetArea(rotling.Transform))
                    _areaTargets.Add(rotling.Model!);
            }

            foreach (var enemy in _humanEnemies)
            {
                if (enemy.Model!.IntimidatedBy == null && hero.IsInAoETargetArea(enemy.Transform))
                    _areaTargets.Add(enemy.Model);
            }

            if (!_areaTargets.SequenceEqual(hero.Model.AoETargetActors))
                _pipeline.ExecuteCommand(new UpdateAoETargetActorsCommand(hero.Model, [.. _areaTargets]));
        }
    }

    private void UpdateRotlingTargets()
    {
        for (var i = 0; i < _aliveRotlings.Count; i++)
        {
            var rotling = _aliveRotlings[i];
            if (rotling.Model!.AggroLevel == AggroLevel.Calm || rotling.IsStruggling)
                continue;
            if (FindSteeredTarget(rotling) is { } steered)
            {
                rotling.Target = steered;
                continue;
            }

            if (CompanionView is { Model.IsAlive: true } companion && RotlingSeesTarget(rotling, companion)
                && GetClosestActorTo(rotling, _combatPlayerView, companion) == companion)
            {
                var result = companion.TryAggroTarget(rotling);
                if (result is { DidAggro: true, ReplacedAggroTarget: null })
                    continue;
                rotling = result.ReplacedAggroTarget ?? rotling;
            }

            rotling.Target = FindDefenceless(rotling);
        }
    }

    /// <summary>Talents and lures lead rotlings to somebody, and hushlings only ever hear the player.</summary>
    private CombatActorView? FindSteeredTarget(CombatRotlingView rotling)
    {
        var model = rotling.Model!;
        CombatActorView target = _combatPlayerView;
        var isSteered = model.TargetingModifiers.HasFlag(RotlingTargetingModifiers.PrioritizePlayer);
        var now = GetTime();
        foreach (var modifier in model.TemporaryRotlingTargetingModifiers ?? [])
        {
            if (modifier.EndTimestamp < now)
                continue;
            isSteered = true;
            if (modifier.Modifiers.HasFlag(RotlingTargetingModifiers.PrioritizePlayer))
                target = _combatPlayerView;
            else if (modifier.Modifiers.HasFlag(RotlingTargetingModifiers.PrioritizeHero) && CompanionView is { } companion)
                target = companion;
        }

        return isSteered ? target : null;
    }

    private CombatActorView FindDefenceless(CombatRotlingView rotling)
    {
        CombatActorView target = _combatPlayerView;
        foreach (var rescuee in _rescuees)
        {
            if (rescuee.Model is { IsAlive: true } || (rescuee.Target == rotling && rotling.IsStruggling))
                target = GetClosestActorTo(rotling, target, rescuee);
        }

        return target;
    }

    private void UpdateHeroTargets(List<CombatHeroView> heroes, List<CombatHeroView> targets)
    {
        if (!_firstShotFired)
            return;
        var now = GetTime();
        _freeTargets.Clear();
        _freeTargets.AddRange(targets);
        foreach (var hero in heroes)
        {
            var model = hero.Model!;
            if (model.AIMode != AIMode.AttackRotlings)
                hero.Target = null;
            var nearest = FindNearestEnemy(hero, now);
            // Each one without a gun takes on somebody else.
            if (nearest != null && model.IsMelee && _freeTargets.Count > 1)
                _freeTargets.Remove(nearest);
            hero.NearestActor = (CombatActorView?)nearest ?? FindClosestRotling(hero);
            if (IsTargetDead(hero.Target))
                hero.Target = (CombatActorView?)nearest ?? FindVisibleRotling(hero);
            if (hero.Target == null && _combat.AliveCompanions.Count == 0 && !_combatEnded)
                hero.Target = _combatPlayerView;
        }
    }

    private CombatHeroView? FindNearestEnemy(CombatHeroView hero, long now)
    {
        CombatHeroView? nearest = null;
        foreach (var candidate in _freeTargets)
        {
            if (!candidate.Model!.IsAvailable(now) && !hero.Model!.IsMelee)
                continue;
            if (hero.Model!.AIMode != AIMode.AttackRotlings && candidate.IsMeleeAndTargeting())
                return candidate;
            nearest = nearest == null ? candidate : (CombatHeroView)GetClosestActorTo(hero, nearest, candidate);
        }

        return nearest;
    }

    private CombatRotlingView? FindVisibleRotling(CombatHeroView hero)
    {
        CombatRotlingView? best = null;
        foreach (var rotling in _aliveRotlings)
        {
            if (rotling.Model!.AggroLevel == AggroLevel.Attack && (best == null || GetClosestActorTo(hero, best, rotling) == rotling)
                && HasClearLineOfSightToRotling(hero, rotling))
                best = rotling;
        }

        return best;
    }

    private CombatRotlingView? FindClosestRotling(CombatActorView to)
    {
        CombatRotlingView? closest = null;
        foreach (var rotling in _aliveRotlings)
            closest = closest == null ? rotling : (CombatRotlingView)GetClosestActorTo(to, closest, rotling);
        return closest;
    }
}
