namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

// Fights between humans: who steps in, and when heroes leave their covers.
public sealed partial class CombatModel
{
    private const long EntryMs = 1500;
    private const long EnemyStartDelayMs = 500;

    /// <summary>The next hero who waits takes the place and the cover of the dead one.</summary>
    public void StageNextHero(CombatHeroModel deadHero, long time, Ged ged)
    {
        var isEnemy = HumanEnemies.Contains(deadHero);
        var side = isEnemy ? HumanEnemies : AliveCompanions.Contains(deadHero) ? AliveCompanions : [];
        if (side.Find(hero => hero.ShouldHaveViewFromTime == long.MaxValue) is not { } next)
            return;

        next.ShouldHaveViewFromTime = time;
        next.BecomesAvailableTime = time + EntryMs;
        next.ChargeEndTime = time + EntryMs;
        next.SpawnId = deadHero.SpawnId;
        next.Cover = deadHero.Cover;
        var delay = isEnemy ? CombatHeroModel.GetEnemyCoverInterval(ged, Random) : GetCompanionDelay(next, ged);
        SetHeroLogicTimers(next, time, ged, isEnemy, delay);
    }

    /// <summary>Only companions with guns go back behind their covers by themselves.</summary>
    public static void SetHeroLogicTimers(CombatHeroModel hero, long time, Ged ged, bool isEnemy, long delay)
    {
        var peekInterval = isEnemy || hero.IsMelee
            ? long.MaxValue
            : ged.GetMilliseconds("HumanEnemies.CompanionPeekIntervalSeconds");
        hero.SetCoverTimes(time, peekInterval, delay);
    }

    public static void HealCompanion(CombatHeroModel hero, Ged ged)
    {
        hero.Health = FixedPoint.Min(
            hero.MaxHealth, hero.Health + hero.MaxHealth * ged.GetConfig<FixedPoint>("HumanEnemies.HealMultiplier"));
        hero.HasBeenHealed = true;
    }

    /// <summary>A companion dies. When it was the last one, the player makes a last stand against human enemies.</summary>
    public void LoseCompanion(CombatHeroModel companion, long time, Ged ged, TalentEventProxy talentEvents)
    {
        DeadCompanions.Add(companion);
        AliveCompanions.Remove(companion);
        if (IsHumanEnemiesMission && AliveCompanions.Count == 0)
        {
            var delay = ged.GetConfig<int>("Combat.LastStandTime");
            var lastStand = new ArmoredParameters(time + delay, delay, ged);
            talentEvents.OnArmorInit.Invoke(lastStand, null);
            ForcedEndTime = lastStand.EndTime;
            PlayerActor.Health = 0;
        }
        talentEvents.OnCompanionKilled.Invoke(new(time, DeadCompanions.Count), null);
    }

    public void StartHumanEnemiesLogic(long time, Ged ged)
    {
        foreach (var hero in AliveCompanions.Where(IsOnField))
        {
            hero.ChargeEndTime = time;
            SetHeroLogicTimers(hero, time, ged, false, GetCompanionDelay(hero, ged));
        }
        // Who was hit already has gone behind its cover on its own time.
        foreach (var hero in HumanEnemies.Where(hero => IsOnField(hero) && hero.Health >= hero.MaxHealth))
        {
            hero.ChargeEndTime = time;
            SetHeroLogicTimers(hero, time, ged, true, EnemyStartDelayMs);
        }
    }

    private static bool IsOnField(CombatHeroModel hero) => hero.BecomesAvailableTime != long.MaxValue;

    private static long GetCompanionDelay(CombatHeroModel hero, Ged ged) =>
        hero.IsMelee ? ged.GetMilliseconds("HumanEnemies.MeleeEnemiesCoverExitDelaySeconds") : 0;
}
