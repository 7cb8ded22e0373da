namespace Bundler.Fights;

using System.Numerics;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;

/// <summary>Rotlings come up the street. They stand about until somebody wakes them.</summary>
internal sealed class RotlingFight : Fight
{
    private const int BlowMs = 600;

    /// <summary>Metres to the rows of places, as in the scenes.</summary>
    private static readonly float[] s_rows = [2.2f, 4, 6, 8.2f, 10.6f, 13.2f, 16, 19.5f];

    private readonly List<Walker> _walkers = [];
    private readonly PriorityQueue<RotlingModel, long> _coming = new();
    private readonly LateRotlings _late;
    private readonly Figure? _companion;
    private readonly List<Figure> _rescuees;
    private int _waveSize;
    private long _companionBlowTime;

    public RotlingFight(Session session, Skill skill, Random chance) : base(session, skill, chance)
    {
        _companion = Combat.AliveCompanions.Select(hero => new Figure(hero, new(-1.1f, 3.8f))).FirstOrDefault();
        _rescuees = Combat.Rescuees!.ConvertAll(rescuee => new Figure(rescuee, GetPlace(rescuee.SpawnId!)));
        _waveSize = Combat.Rotlings.Count;
        _late = new LateRotlings(Combat);
        foreach (var place in Combat.Rotlings.GroupBy(rotling => rotling.SpawnId!))
            if (place.First().SpawnParameters!.ActivationDelayInMillisecondsAfterCombatStart is >= 0 and var delay)
                Await(place, delay);
        if (Combat.InfiniteMode)
            StartWave();
    }

    protected override bool IsWon => !Combat.InfiniteMode && Combat.Rotlings.Count == 0;

    protected override int CrowdSize => 3;

    protected override IReadOnlyList<Figure> GetTargets() =>
    [
        .. _walkers.Where(walker => walker.Model.IsAlive)
            .OrderByDescending(walker => walker.Rotling.AggroLevel == AggroLevel.Attack && walker.Victim == null)
            .ThenBy(walker => walker.Distance),
    ];

    protected override void Step()
    {
        while (_coming.TryPeek(out _, out var time) && time <= Time)
        {
            var rotling = _coming.Dequeue();
            Spawn(rotling);
            if (rotling.SpawnParameters!.ActivationDelayInMillisecondsAfterCombatStart < 0)
                _late.Arrive();
        }

        FightBack();
        foreach (var walker in _walkers.ToArray())
            if (walker.Model.IsDead)
                Bury(walker);
            else if (walker.Rotling.AggroLevel == AggroLevel.Attack)
                Walk(walker);
    }

    protected override void OnShot() => _walkers.ForEach(Anger);

    internal static Vector2 GetPlace(string id)
    {
        var (row, lane) = (s_rows[id[0] - '1'], id[2] - '3');
        return new Vector2(lane * Math.Min(row * 0.14f, 1.3f), row);
    }

    private static void Anger(Walker walker)
    {
        if (walker.Rotling.AggroLevel == AggroLevel.Attack)
            walker.AddSpeed();
    }

    /// <summary>The rotlings of a place come one by one.</summary>
    private void Await(IEnumerable<RotlingModel> place, int delay)
    {
        foreach (var (i, rotling) in place.Index())
            _coming.Enqueue(rotling, Time + delay + i * rotling.SpawnParameters!.RotlingSpawnDelayInMilliseconds);
    }

    /// <param name="haste">The part of their speed that those who come to a bait have gained before.</param>
    private void Spawn(RotlingModel rotling, float haste = -1)
    {
        var row = DamageHelpers.GetRotling(rotling.RotlingType, Session.Ged);
        var (slowest, fastest) = ((float)row.MoveSpeedBaseMin, (float)row.MoveSpeedBaseMax);
        if (haste >= 0)
            (slowest, fastest) = (fastest + ((float)row.MoveSpeedMax - fastest) * haste, (float)row.MoveSpeedMax);
        var place = GetPlace(rotling.SpawnId!) + new Vector2(Chance.NextSingle() - 0.5f, Chance.NextSingle()) * 1.6f;
        _walkers.Add(new Walker(rotling, row, place, slowest + (fastest - slowest) * Chance.NextSingle())
        {
            Size = rotling.RotlingType switch { RotlingType.Tank => 1.35f, RotlingType.Rotten => 0.85f, RotlingType.Slim => 0.9f, _ => 1 },
            HeadCollider = rotling.RotlingType == RotlingType.Armored ? ColliderType.Helmet : ColliderType.Head,
        });
    }

    private void Bury(Walker walker)
    {
        _walkers.Remove(walker);
        if (Combat.InfiniteMode)
        {
            if (Combat.RotlingsKilledInWave >= _waveSize)
                StartWave();
            Come(walker.Rotling.RotlingType);
            return;
        }
        foreach (var place in _late.Call(_walkers.Count).GroupBy(rotling => rotling.SpawnId!))
            Await(place, 0);
    }

    private void StartWave()
    {
        Session.Run(new IncrementInfiniteModeWaveCommand(Combat, Session.Player));
        var wave = Combat.GetCurrentBaitWave(Session.Ged);
        for (var i = 0; i < wave.RotlingIncrement; i++, _waveSize++)
            Come(Enum.Parse<RotlingType>(wave.RotlingType, ignoreCase: true));
    }

    private void Come(RotlingType type)
    {
        Session.Run(new SpawnInfiniteModeRotlingCommand(Combat, type));
        Spawn(Combat.Rotlings[^1], (float)Combat.GetCurrentBaitWave(Session.Ged).StartingMinSpeedPercentage);
    }

    private void Walk(Walker walker)
    {
        if (walker.Victim?.Model.IsAlive != true)
            walker.Victim = FindVictim(walker);
        if (Chance.NextDouble() < (double)walker.Rotling.CrawlingOdds / 100 * FrameSeconds && !walker.IsLow && walker.Distance > 3)
            walker.Fall();
        if (!walker.WalkTo(walker.Victim?.Position ?? Vector2.Zero, FrameSeconds))
            return;

        walker.BlowTime ??= walker.Rotling.PreviousAttackTime + walker.Rotling.AttackRate.ToMilliseconds() < Time ? Time + BlowMs : null;
        if (walker.BlowTime > Time || walker.BlowTime == null)
            return;
        walker.BlowTime = null;
        Session.Run(walker.Victim?.Model switch
        {
            CombatHeroModel hero => new RotlingAttacksHeroCommand(Session.Player, hero.PersistentCompanionModel!.Ref, hero, walker.Rotling),
            CombatRescueeModel rescuee => new RotlingAttacksRescueeCommand(Session.Player, rescuee, walker.Rotling),
            _ => new RotlingAttacksPlayerCommand(Combat.PlayerActor, walker.Rotling, Combat),
        });
    }

    /// <summary>A companion holds as many as it can, survivors are simply in the way.</summary>
    private Figure? FindVictim(Walker walker)
    {
        if ((walker.Rotling.TargetingModifiers & RotlingTargetingModifiers.PrioritizePlayer) != 0)
            return null;
        if (_companion?.Model is CombatHeroModel { IsAlive: true } hero
            && Vector2.Distance(walker.Position, _companion.Position) < walker.Distance
            && _walkers.Count(other => other.Victim == _companion) < Session.Ged.Get<Hero>(hero.Id).MaxAggroTargets)
            return _companion;
        return _rescuees.Where(rescuee => rescuee.Model.IsAlive && Vector2.Distance(walker.Position, rescuee.Position) < walker.Distance)
            .MinBy(rescuee => Vector2.Distance(walker.Position, rescuee.Position));
    }

    private void FightBack()
    {
        if (_companion?.Model is not CombatHeroModel { IsAlive: true } hero || hero.IsWeaponOnCooldown(Time))
            return;
        var target = _walkers.Where(walker => walker.Model.IsAlive && walker.Rotling.AggroLevel == AggroLevel.Attack
            && Vector2.Distance(walker.Position, _companion.Position) <= (float)hero.MaxAttackRange)
            .MinBy(walker => Vector2.Distance(walker.Position, _companion.Position));
        if (target == null)
        {
            _companionBlowTime = 0;
            return;
        }
        if (_companionBlowTime == 0)
            _companionBlowTime = Time + BlowMs / 2;
        if (Time < _companionBlowTime)
            return;
        Session.Run(new HeroDetermineAttackTargetCommand(Session.Player, hero, target.Model));
        Session.Run(new HeroAttacksTargetCommand(hero, Session.Player));
        _walkers.ForEach(Anger);
    }
}
