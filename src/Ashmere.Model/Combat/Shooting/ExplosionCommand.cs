namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>A blast hurts everybody in its reach and wakes all herds. The scene says whom it reaches, and how strongly.</summary>
public abstract class ExplosionCommand : ModelCommand, IReadOnlyModelCommand
{
    private protected abstract CombatModel.KillAccessory KillAccessory { get; }

    /// <summary>The tunable that weighs such blasts.</summary>
    private protected abstract string DamageMultiplierKey { get; }

    /// <summary>One draw of the fight's stream for each target.</summary>
    private protected abstract FixedPoint DrawDamage(CombatModel combat, Ged ged);

    private protected abstract FixedPoint ApplyTalents(PlayerModel player, FixedPoint damage, Ged ged);

    private protected virtual void OnExploded(PlayerModel player, long time) { }

    private protected void CheckTargets(List<ModelRef<CombatActorModel>> targets, List<FixedPoint> distanceMultipliers)
    {
        if (targets.Count != distanceMultipliers.Count)
            throw new ArgumentException(
                $"{GetType().Name} called with invalid params! For each target there should be a distance!");
    }

    /// <summary>Returns how many living rotlings it reached.</summary>
    private protected int Explode(
        ModelCommandContext context,
        PlayerModel player,
        Throwable definition,
        List<ModelRef<CombatActorModel>> targets,
        List<FixedPoint> distanceMultipliers)
    {
        var ged = context.GetGed();
        var combat = player.Combat!;
        var time = combat.GetTime(context);
        context.AnalyticsManager.RegisterAnalyzable(combat, null);
        FixedPoint totalDamage = 0;
        FixedPoint rawScore = 0;
        var kills = 0;
        var rotlingsHit = 0;
        for (var i = 0; i < targets.Count; i++)
        {
            var target = targets[i].Ref;
            var rotling = target as RotlingModel;
            if (rotling is { IsAlive: true })
                rotlingsHit++;

            var damage = DrawDamage(combat, ged);
            foreach (var modifier in definition.RotlingModifier)
                if (modifier.RotlingType == rotling?.RotlingType)
                    damage *= modifier.DamageMultiplier;
            // The distance is the client's word.
            damage *= FixedPoint.Clamp(distanceMultipliers[i], 0, 1);
            damage *= ged.GetConfig<FixedPoint>(DamageMultiplierKey);
            damage = ApplyTalents(player, damage, ged);

            var healthBefore = target.Health;
            target.Health -= damage;
            totalDamage += damage;
            if (target.IsAlive)
                continue;
            if (rotling != null)
            {
                rawScore += FixedPoint.Min(healthBefore, damage) / rotling.MaxHealth * 100 * rotling.Level;
                kills += rotling.DeathIsRegistered ? 0 : 1;
            }
            // A cover that is blown up counts for nobody.
            if (target is CoverModel cover)
                combat.Covers.Remove(cover);
            else
                combat.Kill(target, KillAccessory, time, ged);
        }

        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("damage", (float)totalDamage);
        analytics.RecordField("kills", kills);
        OnExploded(player, time);
        AggroHelpers.AggroAll(combat);
        if (combat.InfiniteMode)
            combat.AddExplosionScore(rawScore, kills, ged);
        return rotlingsHit;
    }
}
