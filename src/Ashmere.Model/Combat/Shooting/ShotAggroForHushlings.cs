namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>What the hushlings of a herd hear of a shot. The quiet ones wake them most.</summary>
public struct ShotAggroForHushlings(FixedPoint baseAmount, RotlingGroupShotAggroFlags flags, Ged ged, long time)
{
    public readonly FixedPoint BaseAmount = baseAmount;
    public readonly FixedPoint HushlingAggroAmountToGroupBeingHit = Get(ged, nameof(HushlingAggroAmountToGroupBeingHit));
    public readonly FixedPoint HushlingAggroAmountToSilentShots = Get(ged, nameof(HushlingAggroAmountToSilentShots));
    public readonly FixedPoint HushlingAggroAmountToBows = Get(ged, nameof(HushlingAggroAmountToBows));
    public readonly FixedPoint ExtraRegularAggroAmountToGroupBeingHit = Get(ged, nameof(ExtraRegularAggroAmountToGroupBeingHit));
    public readonly FixedPoint ExtraRegularAggroAmountToSilentShots = Get(ged, nameof(ExtraRegularAggroAmountToSilentShots));
    public readonly FixedPoint ExtraRegularAggroAmountToBows = Get(ged, nameof(ExtraRegularAggroAmountToBows));
    public readonly long Time = time;

    public RotlingGroupShotAggroFlags Flags = flags;

    public readonly FixedPoint AmountForHushlings =>
        BaseAmount
        + If(RotlingGroupShotAggroFlags.GroupWasHit, HushlingAggroAmountToGroupBeingHit)
        + If(RotlingGroupShotAggroFlags.SilentShotTalentWasApplied, HushlingAggroAmountToSilentShots)
        + If(RotlingGroupShotAggroFlags.BowWasUsed, HushlingAggroAmountToBows);

    /// <summary>What the other rotlings of a herd with hushlings hear, too.</summary>
    public readonly FixedPoint ExtraAmountForRegulars =>
        If(RotlingGroupShotAggroFlags.GroupWasHit, ExtraRegularAggroAmountToGroupBeingHit)
        + If(RotlingGroupShotAggroFlags.SilentShotTalentWasApplied, ExtraRegularAggroAmountToSilentShots)
        + If(RotlingGroupShotAggroFlags.BowWasUsed, ExtraRegularAggroAmountToBows);

    private readonly FixedPoint If(RotlingGroupShotAggroFlags flag, FixedPoint amount) => Flags.HasFlag(flag) ? amount : 0;

    private static FixedPoint Get(Ged ged, string name) => ged.GetConfig<FixedPoint>($"Combat.Aggro.{name}");
}
