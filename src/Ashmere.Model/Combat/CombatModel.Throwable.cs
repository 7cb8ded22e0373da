namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

// The player's grenades, from the hand to the blast.
public sealed partial class CombatModel
{
    /// <summary>Why the player can't throw now, or null. Whoever lets the player throw asks this first.</summary>
    /// <param name="item">What the player has of the throwable.</param>
    public string? GetThrowRefusal(long time, ItemModel? item) =>
        Throwable == null ? "ThrowThrowableCommand executed with no throwable equipped"
        : time - Throwable.RateOfFire.ToMilliseconds() < LastThrowTime ? "ThrowThrowableCommand executed before rate of fire interval"
        : item is not { Amount: > 0 } ? "ThrowThrowableCommand executed with no throwables left"
        : null;

    /// <summary>Whether the fuse of a grenade thrown at that time has burnt down.</summary>
    public static bool HasFuseBurnt(long time, long throwTime, Throwable definition) =>
        time >= throwTime + definition.DetonationSeconds.ToMilliseconds();

    /// <summary>At a bait, a blast that kills nobody costs a part of the multiplier.</summary>
    public void AddExplosionScore(FixedPoint rawScore, int kills, Ged ged)
    {
        if (rawScore <= 0)
        {
            DecreaseMultiplier(ged);
            return;
        }
        LastGivenScore = AddBaitScore(rawScore * GetMultiplier(), false);
        IncreaseMultiplier(kills, ged);
    }
}
