namespace Ashmere.Model.Combat;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>The herd of one place where rotlings appear.</summary>
public sealed partial class RotlingGroupModel : Model
{
    /// <summary>Seconds that the herd stays calm.</summary>
    public FixedPoint AggroTolerance;

    public FixedPoint RegularShotAggro;
    public FixedPoint HushlingShotAggro;
    public long InitialShot;
    public string? SpawnId;
    public AggroLevel RegularAggroLevel;
    public AggroLevel HushlingAggroLevel;
    public bool ForceUpdateAggroPerFrame;

    /// <param name="untilAggro">Seconds.</param>
    public void Init(
        string spawnId,
        FixedPoint untilAggro,
        int activationDelayInMillisecondsAfterCombatStart,
        int activationOnPercentageOfInitialRotlingsAlive,
        int rotlingSpawnDelayInMilliseconds)
    {
        SpawnId = spawnId;
        AggroTolerance = untilAggro;
        ForceUpdateAggroPerFrame = activationDelayInMillisecondsAfterCombatStart > 0
            || activationOnPercentageOfInitialRotlingsAlive < 100
            || rotlingSpawnDelayInMilliseconds > 0;
    }

    public void AddShotAggroToRegulars(FixedPoint amount, long currentTime)
    {
        if (RegularShotAggro == 0)
            InitialShot = currentTime;
        RegularShotAggro += amount;
    }

    public void AddShotAggroToHushlings(ShotAggroForHushlings aggro)
    {
        HushlingShotAggro += aggro.AmountForHushlings;
        if (aggro.ExtraAmountForRegulars > 0)
            AddShotAggroToRegulars(aggro.ExtraAmountForRegulars, aggro.Time);
    }

    /// <param name="activeDurationMs">Since the first shot of the fight.</param>
    public bool ShouldRegularRotlingsAttack(FixedPoint activeDurationMs) => IsOutOfPatience(activeDurationMs, RegularShotAggro);

    /// <inheritdoc cref="ShouldRegularRotlingsAttack"/>
    public bool ShouldHushlingsAttack(FixedPoint activeDurationMs) => IsOutOfPatience(activeDurationMs, HushlingShotAggro);

    public bool ShouldRegularRotlingsBeSuspicious(long combatTimeMs) => RegularShotAggro > 0;

    public bool ShouldHushlingsBeSuspicious(long combatTimeMs) => HushlingShotAggro > 0;

    /// <summary>The whole herd attacks from now on.</summary>
    public void AggroAll() => RegularShotAggro = HushlingShotAggro = AggroTolerance;

    /// <summary>Returns whether a level rose. None ever falls.</summary>
    /// <param name="combatTimeMs">Since the first shot of the fight.</param>
    public bool UpdateAggro(long combatTimeMs)
    {
        var hushlings = GetLevel(
            HushlingAggroLevel, ShouldHushlingsAttack(combatTimeMs), ShouldHushlingsBeSuspicious(combatTimeMs));
        var regulars = GetLevel(
            RegularAggroLevel, ShouldRegularRotlingsAttack(combatTimeMs), ShouldRegularRotlingsBeSuspicious(combatTimeMs));
        var changed = hushlings != HushlingAggroLevel || regulars != RegularAggroLevel;
        (HushlingAggroLevel, RegularAggroLevel) = (hushlings, regulars);
        return changed;
    }

    private static AggroLevel GetLevel(AggroLevel level, bool attack, bool isSuspicious) =>
        attack ? AggroLevel.Attack
        : isSuspicious && level == AggroLevel.Calm ? AggroLevel.Suspicious
        : level;

    /// <summary>A herd that doesn't wait for the first shot counts from 1970: too many milliseconds to be divided.</summary>
    private bool IsOutOfPatience(FixedPoint activeDurationMs, FixedPoint shotAggro) => activeDurationMs >= (AggroTolerance - shotAggro) * 1000;
}
