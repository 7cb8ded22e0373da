/*
 * Settles a blow or shot whose target was chosen beforehand, so AttackTarget must be set and the
 * hero not stunned. Execute hands over to Attack, an object for one blow, which walks a list that
 * starts with the main target and may grow. HitRotling and HitHero work out the damage, let talent
 * handlers change it and pass it to Hurt, which takes the health and sees to fatigue, cover,
 * death, score and aggro. The fields _state and _silencing carry the talents' answers between
 * these steps. Clearing the aim at the end makes a new targeting necessary before the next
 * landing.
 */
namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>A hero's shot or blow lands on the target it has aimed at, and on those around it when a talent says so.</summary>
public sealed class HeroAttacksTargetCommand : ModelCommand
{
    public ModelRef<CombatHeroModel> Hero = null!;
    public ModelRef<PlayerModel> Player = null!;

    public HeroAttacksTargetCommand() { }

    public HeroAttacksTargetCommand(CombatHeroModel hero, PlayerModel player)
    {
        Hero = new ModelRef<CombatHeroModel>(hero);
        Player = new ModelRef<PlayerModel>(player);
    }

    public override void Execute(ModelCommandContext context)
    {
        var hero = Hero.Ref;
        var player = Player.Ref;
        var combat = player.Combat!;
        var time = combat.GetTime(context);
        if (hero.AttackTarget is not { } target)
            throw new InvalidOperationException("Hero Attack Command executed without determining target!");
        if (hero.IsStunned(time))
            throw new InvalidOperationException("HeroAttacksTargetCommand executed when stunned.");

        context.AnalyticsManager.RegisterAnalyzable(combat, null);
        // Reset before the attack, unlike the flags below, so that a value set during it lasts
        // until the next one.
        hero.WasPreviousAttackAoE = false;
        new Attack(context, player, combat, hero, target, time).Execute();
        // Cleared only now because Attack still reads the head shot flag while it works through
        // its targets. Without HasFastReflexesAttack the weapon's cooldown counts again.
        hero.AttackTarget = null;
        hero.NextAttackIsHeadShot = false;
        hero.HasFastReflexesAttack = false;
    }

    private sealed class Attack(
        ModelCommandContext context,
        PlayerModel player,
        CombatModel combat,
        CombatHeroModel hero,
        CombatActorModel mainTarget,
        long time)
    {
        private readonly Ged _ged = context.GetGed();
        private readonly string _owner = player.GetTalentHeroId(hero);
        /// <summary>
        /// A list of its own, so that Intimidate can take an actor out of hero.AoETargetActors
        /// without disturbing the loop over the targets.
        /// </summary>
        private readonly List<CombatActorModel> _targets = [mainTarget];
        private AoEAttackState _state = AoEAttackState.InitialAttack;
        private ShotSilencing _silencing;

        internal void Execute()
        {
            // Talents may add targets on the way.
            for (var i = 0; i < _targets.Count; i++)
            {
                // The silencing that talents grant against one target must not carry over to the
                // next.
                _silencing = ShotSilencing.None;
                if (_targets[i] is RotlingModel rotling)
                    HitRotling(rotling);
                else if (_targets[i] is CombatHeroModel target)
                    HitHero(target);
                else if (_targets[i] is not CombatPlayerModel)
                    Hurt(_targets[i], GetDamage());
            }
        }

        private FixedPoint GetDamage() => combat.IsHumanEnemiesMission
            ? DamageHelpers.GetHeroAgainstHeroDamage(hero, _ged)
            : DamageHelpers.GetHeroDamage(hero, _ged);

        private void HitRotling(RotlingModel rotling)
        {
            // Those around the main target are as well armoured as it is.
            var main = mainTarget as RotlingModel ?? rotling;
            // Matching modifiers multiply one another: 10 damage with entries of 2 and 1.5 becomes
            // 30.
            var definition = _ged.Get<Hero>(hero.Id);
            var damage = GetDamage();
            foreach (var modifier in definition.RotlingModifier)
                if (modifier.RotlingType == main.RotlingType)
                    damage *= modifier.DamageMultiplier;
            // Head or body was settled while aiming and holds for the additional targets too, as
            // the flag is cleared only after the last of them.
            if (!hero.NextAttackIsHeadShot)
                damage *= DamageHelpers.GetRotlingBodyshotMultiplier(main, _ged);

            var parameters = new HeroAttacksRotlingParameters(
                combat.Random, definition, hero, hero.AggroAmount, rotling, damage, _state, time);
            player.TalentEvents.OnHeroAttacksRotling.Invoke(parameters, _owner);
            // Written back to the hero, so a talent's change counts for the aggro in Hurt and is
            // also what the next attack starts from.
            hero.AggroAmount = parameters.AggroAmount;
            _silencing = parameters.ShotSilencing;
            AddTargets(parameters.AoEAttackState);
            Hurt(rotling, parameters.Damage);
        }

        private void HitHero(CombatHeroModel target)
        {
            var damage = GetDamage();
            if (hero.IsChargeActivated(time))
                damage *= hero.ChargeDamageMultiplier;
            if (GetCoverInTheWay(target) is { } cover)
            {
                // The cover takes the whole damage, charge included. Returning here skips the
                // talent events, so this hit adds no further targets.
                Hurt(cover, damage);
                return;
            }

            // Taken before the handlers run, since one of them may stun the target; OnHeroStunned
            // is meant for a stun that begins with this hit, not for one already running.
            var wasStunned = target.IsStunned(time);
            var parameters = new HeroAttacksHeroParameters(
                combat.Random, _ged.Get<Hero>(hero.Id), hero, player.GetTalentHeroId(target), target, damage, _state, time);
            player.TalentEvents.OnHeroAttacksHero.Invoke(parameters, _owner);
            if (!wasStunned && target.IsStunned(time))
                player.TalentEvents.OnHeroStunned.Invoke(new(combat.Random, target), null);
            _silencing = parameters.ShotSilencing;
            AddTargets(parameters.AoEAttackState);
            Hurt(target, parameters.Damage);
        }

        /// <summary>
        /// A living cover stops a ranged shot unless the shooter is intimidated. If the target is
        /// behind it, even a head shot strikes the cover; if he is looking out, a head shot passes
        /// and a body shot doesn't.
        /// </summary>
        private CoverModel? GetCoverInTheWay(CombatHeroModel target) =>
            target.Cover?.Ref is { IsAlive: true } cover
            && !hero.IsMelee
            && hero.IntimidatedBy == null
            && (target.IsInCover(time) || !hero.NextAttackIsHeadShot)
                ? cover
                : null;

        /// <summary>
        /// Runs before Hurt, which therefore sees the new state. Only the Prepare answer adds
        /// actors, and it is turned into AdditionalAttack at once, so that handlers can tell the
        /// later targets from the first. The main target is left out because it is in the list
        /// already.
        /// </summary>
        private void AddTargets(AoEAttackState state)
        {
            _state = state;
            if (state != AoEAttackState.PrepareAdditionalAttackTargets)
                return;
            _state = AoEAttackState.AdditionalAttack;
            _targets.AddRange(hero.AoETargetActors.Where(actor => actor != mainTarget));
        }

        private void Hurt(CombatActorModel victim, FixedPoint damage)
        {
            // Health isn't held at zero here, so the score needs the earlier value to know how
            // much there was to lose.
            var healthBefore = victim.Health;
            victim.Health -= damage;
            if (victim is CombatHeroModel wounded)
            {
                wounded.UpdateFatigue(_ged, player.Mission!.Ref.CurrentLevel);
                // Only the initial blow of a melee hero intimidates. One that has just gathered
                // additional targets is past that state, and its victim may duck behind his cover
                // instead.
                if (hero.IsMelee && _state == AoEAttackState.InitialAttack)
                    Intimidate(wounded);
                else if (wounded.IsAlive && wounded.DuckBehindCover(time))
                    player.TalentEvents.OnHeroEntersCover.Invoke(new(combat.Random, wounded), null);
            }

            var rotling = victim as RotlingModel;
            // Kill runs only for a dead victim, as the first test ends the condition for a living
            // one. A deadly hit scores only on a rotling whose death is new; a hit that leaves the
            // victim alive scores for any kind, with level 1 for those that aren't rotlings.
            if (victim.IsAlive || (Kill(victim) && rotling != null))
                Score(damage, healthBefore, victim.MaxHealth, rotling?.Level ?? 1);
            if (rotling != null)
                AggroHelpers.ApplyAggro(context, combat, rotling, hero.AggroAmount, _silencing);
        }

        private void Score(FixedPoint damage, FixedPoint healthBefore, FixedPoint maxHealth, int level)
        {
            if (combat.InfiniteMode)
                combat.AddBaitScore(combat.CalcRawBaitScore(damage, healthBefore, maxHealth, level), false);
        }

        /// <summary>False when the death has been counted before.</summary>
        private bool Kill(CombatActorModel victim)
        {
            var isNew = false;
            // A companion still in the fight leaves through LoseCompanion instead of combat.Kill,
            // and the result stays false, which keeps his death out of the score.
            if (victim is CombatHeroModel companion && combat.AliveCompanions.Contains(companion))
            {
                combat.StageNextHero(companion, time, _ged);
                combat.LoseCompanion(companion, time, _ged, player.TalentEvents);
            }
            else
            {
                isNew = combat.Kill(victim, CombatModel.KillAccessory.None, time, _ged);
            }

            if (victim is CombatHeroModel)
                player.TalentEvents.OnHeroKillsHero.Invoke(_owner);
            else if (victim is RotlingModel)
                player.TalentEvents.OnHeroKillsRotling.Invoke(null);
            return isNew;
        }

        /// <summary>Who shoots can't do much against somebody with an axe before him, and comes out of his cover.</summary>
        private void Intimidate(CombatHeroModel target)
        {
            if (!target.IsMelee)
            {
                // A ranged target loses his area targets. While the intimidator lives,
                // DuckBehindCover and HandleDamageBasedEnterCover won't send him back behind his
                // cover.
                target.AoETargetActors = [];
                hero.AoETargetActors.Remove(target);
                target.IntimidatedBy = hero;
            }
            if (target.IsInCover(time))
                target.ForceExitCover(time);
        }
    }
}
