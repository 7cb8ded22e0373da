namespace Bundler.Fights;

using System.Numerics;
using Ashmere.Model;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>Two teams behind their covers, and the player's gun.</summary>
internal sealed class RaiderFight(Session session, Skill skill, Random chance) : Fight(session, skill, chance)
{
    private const int AimMs = 400;
    private const float ArmLength = 1.6f;

    private static readonly Dictionary<string, Vector2> s_places = new()
    {
        ["Companion1"] = new(-1.15f, 3.6f), ["Companion2"] = new(1.35f, 4.2f),
        ["Opponent1"] = new(-2.9f, 12.4f), ["Opponent2"] = new(0.4f, 11.4f),
        ["Opponent3"] = new(3.2f, 13.2f), ["Opponent4"] = new(-1.2f, 15),
    };

    private readonly Dictionary<CombatActorModel, Fighter> _fighters = [];
    private bool _isLogicStarted;

    protected override bool IsWon => Combat.HumanEnemies.Count == 0;

    protected override int CrowdSize => 2;

    protected override bool IsLost => Time >= Combat.ForcedEndTime;

    protected override IReadOnlyList<Figure> GetTargets() =>
    [
        .. Combat.HumanEnemies.Where(enemy => enemy.IsAvailable(Time)).Select(GetFighter)
            .OrderBy(fighter => IsHidden(fighter))
            .ThenBy(fighter => fighter.Distance)
            .Select(fighter => IsHidden(fighter) ? fighter.Cover! : fighter),
    ];

    protected override void OnShot()
    {
        // A hit stops whoever takes aim.
        foreach (var fighter in _fighters.Values)
            if (fighter.Hero.Health < fighter.LastHealth)
                fighter.AimTime = null;
        if (_isLogicStarted)
            return;
        _isLogicStarted = true;
        Session.Run(new StartHumanEnemiesLogicCommand(Combat));
    }

    protected override void Step()
    {
        if (Combat.FirstShotTime == 0)
            return;
        Fight(Combat.AliveCompanions, Combat.HumanEnemies);
        Fight(Combat.HumanEnemies, Combat.AliveCompanions);
        foreach (var fighter in _fighters.Values)
            fighter.LastHealth = fighter.Hero.Health;
        if (Combat.AliveCompanions.Find(hero => !hero.HasBeenHealed && hero.Health < hero.MaxHealth / 3) is { } wounded
            && Session.Player.GetItemAmount("ConsumableStaminaRegainSingle") > 0)
            Session.Run(new ReviveCompanionCommand(wounded, Session.Player, Combat));
    }

    private Fighter GetFighter(CombatHeroModel hero)
    {
        if (!_fighters.TryGetValue(hero, out var fighter))
            _fighters.Add(hero, fighter = new Fighter(hero, s_places[hero.SpawnId!]));
        return fighter;
    }

    private bool IsHidden(Fighter fighter) => fighter.Hero.IsInCover(Time) && fighter.Cover?.Model.IsAlive == true;

    private void Fight(List<CombatHeroModel> heroes, List<CombatHeroModel> enemies)
    {
        foreach (var hero in heroes.ToArray())
        {
            if (!hero.IsAlive || !hero.IsAvailable(Time))
                continue;
            var fighter = GetFighter(hero);
            if (hero.IsStunned(Time) || hero.IsInCover(Time))
            {
                fighter.AimTime = null;
                continue;
            }
            var target = enemies.Where(enemy => enemy.IsAvailable(Time)).Select(GetFighter)
                .OrderByDescending(enemy => enemy.Hero.IsMelee && !enemy.Hero.IsInCover(Time))
                .ThenBy(enemy => Vector2.Distance(enemy.Position, fighter.Position)).FirstOrDefault();
            if (target == null || !fighter.Reach(target, (float)Session.Ged.Get<Hero>(hero.Id).MoveSpeed * FrameSeconds) || hero.IsWeaponOnCooldown(Time))
            {
                fighter.AimTime = null;
                continue;
            }
            fighter.AimTime ??= Time + AimMs;
            if (Time < fighter.AimTime)
                continue;
            fighter.AimTime = null;
            Session.Run(new HeroDetermineAttackTargetCommand(Session.Player, hero, target.Hero));
            Session.Run(new HeroAttacksTargetCommand(hero, Session.Player));
        }
    }

    private sealed class Fighter(CombatHeroModel hero, Vector2 position) : Figure(hero, position)
    {
        public CombatHeroModel Hero { get; } = hero;

        public Figure? Cover { get; } = hero.Cover?.Ref is { } cover ? new Figure(cover, position) { IsLow = true, Size = 2.2f } : null;

        /// <summary>When the shot that it aims will fall.</summary>
        public long? AimTime { get; set; }

        /// <summary>Before the player's next shot.</summary>
        public FixedPoint LastHealth { get; set; }

        /// <summary>Whoever fights by hand has to get there first.</summary>
        public bool Reach(Fighter target, float step)
        {
            var way = target.Position - Position;
            if (!Hero.IsMelee || way.Length() <= ArmLength)
                return true;
            Position += Vector2.Normalize(way) * step;
            return false;
        }
    }
}
