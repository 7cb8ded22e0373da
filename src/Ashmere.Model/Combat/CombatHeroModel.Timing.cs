namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

// The SDK's mathematics has a generator of the same name.
using RandomModel = Ashmere.Model.RandomModel;

// When the hero is stunned, charged, behind its cover or ready to attack. All times are times of the fight.
public sealed partial class CombatHeroModel
{
    public bool IsStunned(long time) => StunStartedTime <= time && time < StunEndTime;

    public void TriggerStun(long time, long duration)
    {
        StunStartedTime = time;
        StunEndTime = time + duration;
        AggressionStartTime += duration;
    }

    public void RemoveStun() => StunEndTime = StunStartedTime;

    public bool IsAvailable(long time) => time >= BecomesAvailableTime;

    public bool ShouldHaveView(long time) => time >= ShouldHaveViewFromTime;

    public void TriggerCharge(long time)
    {
        ChargeStartedTime = time;
        ChargeEndTime = time + ChargeDuration.ToMilliseconds();
    }

    public bool IsChargeActivated(long time) =>
        AIMode == AIMode.AttackHostileHeroes && ChargeStartedTime <= time && time < ChargeEndTime;

    public bool IsChargeAvailable(long time) => time >= ChargeEndTime + TimeToFullCharge.ToMilliseconds();

    public bool IsWeaponOnCooldown(long time)
    {
        var wait = BurstSize > CurrentBurstShots && BurstSize > 0 ? BurstInterval : AttackRate;
        return !HasFastReflexesAttack && wait.ToMilliseconds() >= time - PreviousAttackTime;
    }

    /// <summary>Lets the hero shoot at once. Melee heroes would have to walk first.</summary>
    public void PrepareFastReflexesAttack() => HasFastReflexesAttack |= !IsMelee;

    /// <param name="peekInterval">How long the hero stays out of its cover, and then behind it again.</param>
    /// <param name="delay">How long it stays behind its cover now; the largest number for no cover.</param>
    public void SetCoverTimes(long time, long peekInterval, long delay)
    {
        AggressionStartTime = delay == long.MaxValue
            ? long.MaxValue
            : time + delay + (IsStunned(time) ? StunEndTime - time : 0);
        PeekInterval = peekInterval;
    }

    public void ForceExitCover(long time) => AggressionStartTime = time;

    public bool IsInCover(long time)
    {
        if (AttackTarget is CombatHeroModel { IsMelee: true }
            || IsStunned(time)
            || HasFastReflexesAttack
            || AggressionStartTime == long.MaxValue)
            return false;
        if (AggressionStartTime >= time)
            return true;
        return !IsMelee && PeekInterval != 0 && (time - AggressionStartTime) / PeekInterval % 2 != 0;
    }

    /// <summary>A hero who is hit outside its cover goes back behind it.</summary>
    public void HandleDamageBasedEnterCover(long time, RandomModel random, Ged ged)
    {
        if (!IsMelee && !IsInCover(time) && IntimidatedBy?.IsAlive != true)
            SetCoverTimes(time, long.MaxValue, GetEnemyCoverInterval(ged, random));
    }

    /// <summary>A companion who is hit while he looks out of his cover starts his round anew behind it.</summary>
    public bool DuckBehindCover(long time)
    {
        if (AIMode != AIMode.AttackHostileHeroes || IsMelee || Cover?.Ref is not { IsAlive: true } || PeekInterval == long.MaxValue || IsInCover(time)
            || IntimidatedBy?.IsAlive == true)
            return false;
        SetCoverTimes(time, PeekInterval, PeekInterval);
        return IsInCover(time);
    }

    /// <summary>Draws how long a human enemy stays behind its cover.</summary>
    public static long GetEnemyCoverInterval(Ged ged, RandomModel random) =>
        random.Next(
            ged.GetMilliseconds("HumanEnemies.ExitCoverIntervalMinSeconds"),
            ged.GetMilliseconds("HumanEnemies.ExitCoverIntervalMaxSeconds"));
}
