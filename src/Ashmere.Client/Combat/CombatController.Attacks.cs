namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Korvane.Sdk.Math;

// Blows and shots of others that have landed: what the model makes of them shows in who has lost health.
public sealed partial class CombatController
{
    private readonly Dictionary<long, FixedPoint> _healthBefore = [];
    private readonly List<CombatRotlingView> _aliveRotlingsAtFrame = [];
    private readonly List<CombatHeroView> _victims = [];

    private void OnHeroAttack(CombatHeroView hero, CombatActorView target)
    {
        // An early attack would end the session.
        if (_combatEnded || hero.Model is not { IsAlive: true } model || model.IsWeaponOnCooldown(GetTime()) || model.IsStunned(GetTime()))
            return;
        switch (target)
        {
            case CombatRotlingView rotling:
                HandleHeroAttacksRotling(hero, rotling);
                break;
            case CombatHeroView enemy:
                HandleHeroAttacksHero(hero, enemy);
                break;
            case CombatPlayerView:
                hero.AttackAnimate(_playerPosition, hitCreature: true, 1, useTargetY: false, _isGoreEnabled, targetCrawling: false);
                Attack(model, _combat.PlayerActor);
                _combatCameraComponent.TakeBlow(hero.Transform.Position);
                break;
        }
    }

    private void Attack(CombatHeroModel hero, CombatActorModel target)
    {
        _pipeline.ExecuteCommand(new HeroDetermineAttackTargetCommand(_player, hero, target));
        _healthBefore.Clear();
        foreach (var rotling in _aliveRotlings)
            _healthBefore[rotling.Model!.RefId] = rotling.Model.Health;
        foreach (var view in _companions)
            _healthBefore[view.Model!.RefId] = view.Model.Health;
        foreach (var view in _humanEnemies)
            _healthBefore[view.Model!.RefId] = view.Model.Health;
        NoteTarget(target);
        _pipeline.ExecuteCommand(new HeroAttacksTargetCommand(hero, _player));
        CombatInfoHelpers.HeroHitLog(_combatInfo, hero, target);
    }

    private float GetLoss(CombatActorModel model) => (float)(_healthBefore.GetValueOrDefault(model.RefId, model.Health) - model.Health);

    private void HandleHeroAttacksRotling(CombatHeroView hero, CombatRotlingView initialTarget)
    {
        var model = hero.Model!;
        var definition = Ged.Instance.Get<Hero>(model.Id);
        _aliveRotlingsAtFrame.Clear();
        _aliveRotlingsAtFrame.AddRange(_aliveRotlings);
        Attack(model, initialTarget.Model!);
        if (model.WasPreviousAttackAoE)
            hero.AnimationController!.AOEAttack();

        var target = _aliveRotlingsAtFrame.FindLast(rotling => rotling.Model == model.AttackTarget) ?? initialTarget;
        var type = target.Model!.RotlingType;
        var blood = (float)(definition.RotlingModifier.Find(modifier => modifier.RotlingType == type)?.DamageMultiplier ?? 1);
        for (var i = _aliveRotlingsAtFrame.Count - 1; i >= 0; i--)
        {
            var rotling = _aliveRotlingsAtFrame[i];
            var damage = GetLoss(rotling.Model!);
            if (damage <= 0)
                continue;
            var way = rotling.Transform.Position - hero.Transform.Position;
            var isCrawling = rotling.IsCrawling();
            if (rotling.Model!.IsDead)
                KillRotling(rotling, GetBlow(hero, Vector3.Normalize(way)), null, (float)model.KnockBackForce, damage, DamageAmountType.Increased);
            else
                rotling.Hurt(GetDamageDirection(rotling.Transform.Forward, way), damage, DamageAmountType.Secondary);
            hero.AttackAnimate(rotling.Transform.Position, hitCreature: true, blood, useTargetY: false, _isGoreEnabled, isCrawling);
        }

        foreach (var rotling in _aliveRotlingsAtFrame)
            rotling.AddSpeed(definition.RotlingMoveSpeedMultiplier);
    }

    /// <summary>A swung weapon sends its victims the way it goes.</summary>
    private static Vector3 GetBlow(CombatHeroView hero, Vector3 away)
    {
        var right = Vector3.Transform(Vector3.UnitX, hero.Transform.Rotation);
        return hero.CheckDamageDirection() switch
        {
            "Left" => -right,
            "Right" => right,
            "Down" => -Vector3.UnitY,
            "DownLeft" => -Vector3.UnitY - right,
            "DownRight" => right - Vector3.UnitY,
            "Zero" => Vector3.Zero,
            _ => away,
        };
    }

    private void HandleHeroAttacksHero(CombatHeroView hero, CombatHeroView initialTarget)
    {
        var model = hero.Model!;
        var team = model.AIMode == AIMode.AttackHostileHeroes ? _humanEnemies : _companions;
        Attack(model, initialTarget.Model!);
        _victims.Clear();
        _victims.Add(initialTarget);
        if (model.WasPreviousAttackAoE)
        {
            hero.AnimationController!.AOEAttack();
            _victims.AddRange(team.Where(view => view != initialTarget && model.AoETargetActors.Contains(view.Model!)));
        }

        foreach (var victim in _victims)
            ShowHeroHit(hero, victim, team);
    }

    private void ShowHeroHit(CombatHeroView hero, CombatHeroView victim, List<CombatHeroView> team)
    {
        var damage = GetLoss(victim.Model!);
        var cover = victim.Model!.Cover is { Ref: { } model } ? GetCoverViewByRefId(model.RefId) : null;
        var head = (victim.Head ?? victim.Owner).Transform.Position;
        if (victim.Model.IsDead)
            KillHero(victim, team, damage, DamageAmountType.Increased);
        else if (damage > 0)
            victim.Hurt(damage, DamageAmountType.Secondary, playerShot: false);
        else if (cover is { Model.IsDead: true })
            DestroyCover(cover);

        if (damage > 0)
        {
            hero.AttackAnimate(head, hitCreature: true, 0, useTargetY: true, showBlood: false, targetCrawling: false);
        }
        else if (cover != null)
        {
            if (cover.Model != null)
                cover.OnHit(playerShot: false);
            hero.AttackAnimate(cover.Transform.Position + Vector3.UnitY, hitCreature: true, 0, useTargetY: true, showBlood: false, targetCrawling: false);
        }
    }

    private void OnRotlingAttack(CombatRotlingView rotling, CombatActorView target)
    {
        var model = rotling.Model!;
        // An early blow would end the session.
        if (_combatEnded || GetTime() - model.PreviousAttackTime <= model.AttackRate.ToMilliseconds())
            return;
        var victim = target.ActorModel ?? _combat.PlayerActor;
        NoteTarget(victim);
        switch (target)
        {
            case CombatPlayerView:
                _pipeline.ExecuteCommand(new RotlingAttacksPlayerCommand(_combat.PlayerActor, model, _combat));
                _combatCameraComponent.TakeBlow(rotling.Transform.Position);
                if (_combat.PlayerActor.IsDead)
                    EndCombat(0);
                break;
            case CombatHeroView { IsDead: false } hero:
                // Support may have taken his card since the fight began.
                _pipeline.ExecuteCommand(new RotlingAttacksHeroCommand(_player, hero.Model!.PersistentCompanionModel!.Ref, hero.Model, model));
                hero.CryOut();
                if (hero.Model.IsDead)
                {
                    hero.Kill();
                    _navigation.RemoveActor(hero.NavigationModel!);
                }

                break;
            case CombatRescueeView rescuee:
                _pipeline.ExecuteCommand(new RotlingAttacksRescueeCommand(_player, rescuee.Model!, model));
                rescuee.CryOut();
                if (rescuee.Model!.IsDead)
                {
                    rescuee.Kill(Vector3.Zero, null, 0, 0, (float)rescuee.Model.MaxHealth, useEffectDelay: false, out _);
                    _navigation.RemoveActor(rescuee.NavigationModel!);
                }

                break;
        }

        CombatInfoHelpers.RotlingHitLog(_combatInfo, model, victim);
    }

    private void NoteTarget(CombatActorModel target) => _combatInfo.StoreObject(() => "Target", () => CombatInfoHelpers.StatClone(target)!);
}
