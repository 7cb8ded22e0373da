namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

// The player's weapon: when it may shoot, and which shots belong together.
public sealed partial class CombatModel
{
    /// <summary>Why the weapon can't shoot now, or null. Whoever lets the player shoot asks this first.</summary>
    public string? GetShotRefusal(long time) =>
        Weapon.ClipAmmo < 1 ? "ShootCommand executed with no ammo"
        : time - Weapon.RateOfFire.ToMilliseconds() < LastShotTime ? "ShootCommand executed before rate of fire interval"
        : time - Weapon.ReloadTime.ToMilliseconds() < ReloadStartedTime ? "ShootCommand executed before completing reload"
        : null;

    /// <summary>
    /// Takes the ammunition for a hit. The hits of one shot cost one round, and its first one is checked for all. Returns
    /// whether the hit ends a sequence, which is what a fight at a bait gives points for.
    /// </summary>
    public bool Fire(long time, Weapon definition, TalentEventProxy talentEvents)
    {
        var isLastOfSequence = false;
        if (CurrentMultiHitShot == 0)
        {
            if (GetShotRefusal(time) is { } refusal)
                throw new InvalidOperationException(refusal);
            Weapon.ClipAmmo--;
            var recoil = new WeaponRecoilParameters(definition.Recoil);
            talentEvents.OnWeaponRecoil.Invoke(recoil, null);
            CurrentRecoilRadius = FixedPoint.Clamp(CurrentRecoilRadius + recoil.RecoilRadius, 0, definition.RecoilMax);
            AddShot();
            isLastOfSequence = definition.FireMode == FireMode.Burst ? ContinueBurst(definition) : BeginShotSequence();
        }

        if (CurrentMultiHitShotMaximum > 1)
        {
            isLastOfSequence = ++CurrentMultiHitShot >= CurrentMultiHitShotMaximum;
            if (isLastOfSequence)
                CurrentMultiHitShot = CurrentMultiHitShotMaximum = 0;
        }
        LastShotTime = time;
        return isLastOfSequence;
    }

    /// <summary>Explosions count, too.</summary>
    public void RegisterFirstShot(long time, TalentEventProxy talentEvents)
    {
        if (FirstShotTime != 0)
            return;
        FirstShotTime = time;
        talentEvents.OnFirstShotFired.Invoke(new(this, time), null);
    }

    /// <summary>At a bait, sequences raise or lower the multiplier, and score.</summary>
    public void EndShotSequence(Ged ged)
    {
        if (!InfiniteMode)
            return;
        (LatestShotSequenceEvent, CurrentShotSequenceMultiplierDelta) =
            CurrentShotSequenceOneshots > 0
                ? (ShotEvent.BaitTargetOneshot, IncreaseMultiplier(CurrentShotSequenceOneshots, ged))
            : CurrentShotSequenceHeadshots > 0 ? (ShotEvent.BaitTargetHeadshot, CurrentShotSequenceMultiplierDelta)
            : CurrentShotSequenceHits > 0 ? (ShotEvent.BaitTargetBodyshot, DecreaseMultiplier(ged))
            : (ShotEvent.BaitTargetMissed, DecreaseMultiplier(ged));
        if (LatestShotSequenceEvent != ShotEvent.BaitTargetMissed)
            CurrentShotSequenceScoreDelta = AddBaitScore(CurrentShotSequenceRawScore, true);
    }

    /// <summary>Draws a point that is as likely in the middle of the circle as at its edge.</summary>
    public FixedVec2 DrawOffset(FixedPoint squaredRadius)
    {
        var distance = FixedPoint.Sqrt(Random.Next() * squaredRadius);
        var angle = Random.Next() * 360;
        return new FixedVec2(distance * FixedPoint.Cos(angle), distance * FixedPoint.Sin(angle));
    }

    // The shot that opens a burst never closes it.
    private bool ContinueBurst(Weapon definition)
    {
        CurrentBurstShots++;
        if (!IsBurstFiring)
        {
            IsBurstFiring = true;
            BeginShotSequence();
            return false;
        }
        if (CurrentBurstShots < definition.BurstSize)
            return false;
        IsBurstFiring = false;
        CurrentBurstShots = 0;
        return true;
    }

    private bool BeginShotSequence()
    {
        CurrentShotSequenceHits = 0;
        CurrentShotSequenceHeadshots = 0;
        CurrentShotSequenceKills = 0;
        CurrentShotSequenceOneshots = 0;
        CurrentShotSequenceRawScore = 0;
        LatestShotSequenceEvent = ShotEvent.None;
        CurrentShotSequenceMultiplierDelta = 0;
        CurrentShotSequenceScoreDelta = 0;
        return true;
    }
}
