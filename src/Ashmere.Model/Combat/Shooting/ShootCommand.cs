namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>The player shoots. A shot that passes through bodies, or scatters, has several hits.</summary>
public sealed class ShootCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public List<CombatPlayerShotHit> Hits = [];

    /// <summary>Whom each hit struck; null for nobody.</summary>
    public List<ModelRef<CombatActorModel>?> Targets = [];

    public ShootCommand() { }

    public ShootCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    /// <summary>The scene uses one command for all shots of a fight.</summary>
    public void UpdateTargets(List<CombatPlayerShotHit> hits)
    {
        Hits = hits;
        Targets.Clear();
        foreach (var hit in hits)
            Targets.Add(hit.Details.HasLandedOnActor ? new ModelRef<CombatActorModel>(hit.Details.ActorModel!) : null);
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var player = Player.Ref;
        var combat = player.Combat!;
        var time = combat.GetTime(context);
        for (var i = 0; i < Hits.Count; i++)
        {
            var target = Targets[i]?.Ref;
            var shot = new Shot(context, player, combat, time);
            var endsSequence = combat.Fire(time, shot.Weapon, player.TalentEvents);
            combat.RegisterFirstShot(time, player.TalentEvents);
            Hits[i] = shot.Hit(Hits[i], target);
            if (endsSequence)
                combat.EndShotSequence(shot.Ged);
            AggroHelpers.ApplyAggro(context, combat, target as RotlingModel, shot.AggroAmount, shot.Silencing);
        }
        // An arrow that passes through somebody is still the same arrow.
        if (Hits.Count > 0)
            combat.ChargingWeapon = false;
    }

    /// <summary>What one hit does to its target.</summary>
    private sealed class Shot
    {
        private readonly ModelCommandContext _context;
        private readonly CombatModel _combat;
        private readonly TalentEventProxy _talentEvents;
        private readonly long _time;

        internal Shot(ModelCommandContext context, PlayerModel player, CombatModel combat, long time)
        {
            _context = context;
            _combat = combat;
            _talentEvents = player.TalentEvents;
            _time = time;
            Ged = context.GetGed();
            Weapon = Ged.Get<Weapon>(combat.Weapon.Id);
            AggroAmount = Weapon.AggroAmount;
        }

        internal Ged Ged { get; }

        internal Weapon Weapon { get; }

        internal FixedPoint AggroAmount { get; private set; }

        internal ShotSilencing Silencing { get; private set; }

        internal CombatPlayerShotHit Hit(CombatPlayerShotHit hit, CombatActorModel? target)
        {
            if (target is not { IsAlive: true })
            {
                HitNobody();
                return hit;
            }

            var isHeadshot = hit.EntityColliderType == ColliderType.Head;
            _combat.CurrentShotSequenceHits++;
            if (isHeadshot)
                _combat.CurrentShotSequenceHeadshots++;

            var damage = GetDamage(hit, target);
            var healthBefore = target.Health;
            var isFirstHit = target.PlayerDamageInflicted == 0;
            target.Health -= damage;
            target.PlayerDamageInflicted += FixedPoint.Min(damage, healthBefore);
            hit.Details.ActorHealthBeforeHit = healthBefore;
            hit.Details.ActorHealthAfterHit = target.Health;
            _combat.CurrentShotSequenceRawScore += _combat.CalcRawBaitScore(
                damage, healthBefore, target.MaxHealth, (target as RotlingModel)?.Level ?? 1);

            if (target is CombatHeroModel enemy)
                LetEnemyEnterCover(enemy);
            if (isHeadshot)
                _combat.AddHeadshot();
            if (target.IsDead)
                Kill(target, isHeadshot, isFirstHit);
            return hit;
        }

        private FixedPoint GetDamage(CombatPlayerShotHit hit, CombatActorModel target)
        {
            var isHeadshot = hit.EntityColliderType == ColliderType.Head;
            var isIneffective = hit.EntityColliderType == ColliderType.Helmet;
            var damage = GetWeaponDamage();
            if (isIneffective)
                damage = 0;

            if (target is RotlingModel rotling)
            {
                foreach (var modifier in Weapon.RotlingModifier)
                    if (modifier.RotlingType == rotling.RotlingType)
                        damage *= modifier.DamageMultiplier;
                if (!isHeadshot)
                    damage *= DamageHelpers.GetRotlingBodyshotMultiplier(rotling, Ged);
            }
            // The depth is the client's word, and each body more would cost the backend time.
            for (var depth = Math.Min(hit.PenetrationDepth, Weapon.BulletPenetrationAmount); depth > 0; depth--)
                damage *= 1 - Weapon.BulletPenetrationDamageMultiplier;

            if (isIneffective)
                HitNobody();
            else
                damage = ApplyTalents(target, damage, hit.EntityColliderType == ColliderType.Leg);
            if (_combat.IsHumanEnemiesMission)
                damage *= Ged.GetConfig<FixedPoint>("HumanEnemies.PlayerWeaponDamageMultiplier");
            if (target is CoverModel)
                damage *= Weapon.CoverDamageMultiplier;

            var analytics = _context.AnalyticsManager.Analytics;
            analytics.RecordField("is_headshot", isHeadshot);
            analytics.RecordField("is_ineffectiveshot", isIneffective);
            analytics.RecordField("damage", (float)damage);
            return damage;
        }

        private FixedPoint GetWeaponDamage()
        {
            if (Weapon.WeaponClass != WeaponClass.Bow)
                return DamageHelpers.GetWeaponDamage(_combat.Weapon, _combat.Random, Ged);
            return _combat.ChargingWeapon
                ? DamageHelpers.GetChargedWeaponDamage(
                    _combat.Weapon, _combat.WeaponChargeStartedTime, _time, _combat.Random, Ged)
                : throw new InvalidOperationException(
                    "Trying to shoot a charged shot without charging it first. "
                    + "StartChargingWeaponCommand needs to be called before this.");
        }

        private void HitNobody()
        {
            var parameters = new PlayerShootParameters(Weapon, AggroAmount, _combat.IsHumanEnemiesMission);
            _talentEvents.OnPlayerShoot.Invoke(parameters, null);
            AggroAmount = parameters.AggroAmount;
            Silencing = parameters.ShotSilencing;
        }

        private FixedPoint ApplyTalents(CombatActorModel target, FixedPoint damage, bool isLegShot)
        {
            switch (target)
            {
                case RotlingModel rotling:
                    var atRotling = new PlayerShootRotlingParameters(
                        _combat.Random, rotling, AggroAmount, damage, isLegShot, _combat.IsHumanEnemiesMission, Weapon, _time);
                    _talentEvents.OnPlayerShootRotling.Invoke(atRotling, null);
                    AggroAmount = atRotling.AggroAmount;
                    Silencing = atRotling.ShotSilencing;
                    return atRotling.Damage;
                case CoverModel cover:
                    var atCover = new PlayerShootCoverParameters(Weapon, cover, damage);
                    _talentEvents.OnPlayerShootCover.Invoke(atCover, null);
                    Silencing = atCover.ShotSilencing;
                    return atCover.Damage;
                default:
                    var atHero = new PlayerShootHeroParameters(
                        Weapon, _combat.Random, target as CombatHeroModel, damage, isLegShot, _time);
                    _talentEvents.OnPlayerShootHero.Invoke(atHero, null);
                    Silencing = atHero.ShotSilencing;
                    return atHero.Damage;
            }
        }

        /// <summary>Some shoot back before they hide.</summary>
        private void LetEnemyEnterCover(CombatHeroModel enemy)
        {
            var wasInCover = enemy.IsInCover(_time);
            enemy.HandleDamageBasedEnterCover(_time, _combat.Random, Ged);
            if (wasInCover || !enemy.IsInCover(_time))
                return;
            var chance = Ged.GetConfig<FixedPoint>("HumanEnemies.DefaultCoverFastReflexesChance") * 100;
            if (_combat.Random.Next(0, 100) <= chance)
                enemy.PrepareFastReflexesAttack();
            else
                _talentEvents.OnHeroEntersCover.Invoke(new(_combat.Random, enemy), null);
        }

        private void Kill(CombatActorModel target, bool isHeadshot, bool isFirstHit)
        {
            _combat.CurrentShotSequenceKills++;
            if (isFirstHit)
                _combat.CurrentShotSequenceOneshots++;
            if (isHeadshot)
                _combat.AddHeadshotKill();
            _combat.Kill(
                target, isHeadshot ? CombatModel.KillAccessory.Headshot : CombatModel.KillAccessory.None, _time, Ged);
        }
    }
}
