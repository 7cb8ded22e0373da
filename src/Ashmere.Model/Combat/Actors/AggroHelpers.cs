namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Which herds a shot, a blow or an explosion wakes.</summary>
public static class AggroHelpers
{
    /// <summary>Called for each hit of an attack.</summary>
    /// <param name="target">Null when no rotling was hit.</param>
    public static void ApplyAggro(
        ModelCommandContext context,
        CombatModel combat,
        RotlingModel? target,
        FixedPoint aggroAmount,
        ShotSilencing shotSilencing)
    {
        var ged = context.GetGed();
        var time = combat.GetTime(context);
        var isSilent = shotSilencing.HasFlag(ShotSilencing.Talent);
        var isBow = shotSilencing.HasFlag(ShotSilencing.Bow);
        var isShotOver = combat.CurrentMultiHitShot == 0;
        if (!isSilent && aggroAmount > 0)
        {
            if (target != null)
                AggroGroupWithId(combat, target.SpawnId);
            if (target is { IsDead: true }
                && !isBow
                && combat.Random.Next() < 1 / GetTargetGroupCount(combat.Rotlings, target))
                AggroNextGroup(combat, target, combat.Rotlings);
            if (isShotOver)
            {
                if (!isBow)
                    AggroShortRange(combat, combat.Rotlings, ged.GetConfig<int>("Combat.Aggro.ShortRange"));
                ApplyAggroToNearestGroup(combat, aggroAmount, combat.Rotlings, time);
            }
        }

        if (!combat.AreHushlingsAllowed || !isShotOver)
            return;
        var flags = (isBow ? RotlingGroupShotAggroFlags.BowWasUsed : RotlingGroupShotAggroFlags.None)
            | (isSilent ? RotlingGroupShotAggroFlags.SilentShotTalentWasApplied : RotlingGroupShotAggroFlags.None);
        ApplyAggroToHushlings(combat, target?.SpawnId, new ShotAggroForHushlings(aggroAmount, flags, ged, time));
    }

    public static void AggroGroupWithId(CombatModel combat, string? id) =>
        combat.RotlingGroups.Find(group => group.SpawnId == id)?.AggroAll();

    public static void AggroAll(CombatModel combat)
    {
        foreach (var group in combat.RotlingGroups)
            group.AggroAll();
    }

    /// <summary>
    /// Lets every rotling know what its herd has decided. The scene asks often: herds lose their calm by time, too.
    /// </summary>
    /// <param name="combatTimeMs">Since the first shot of the fight.</param>
    public static void UpdateHerds(CombatModel combat, long combatTimeMs)
    {
        foreach (var group in combat.RotlingGroups)
            if (group.UpdateAggro(combatTimeMs) || group.ForceUpdateAggroPerFrame)
                foreach (var rotling in combat.Rotlings)
                    if (rotling.SpawnId == group.SpawnId)
                        rotling.AggroLevel = (AggroLevel)Math.Max(
                            (int)rotling.AggroLevel,
                            (int)(rotling.RotlingType == RotlingType.Hushling ? group.HushlingAggroLevel : group.RegularAggroLevel));
    }

    /// <summary>The target and the living rotlings of its herd.</summary>
    public static FixedPoint GetTargetGroupCount(List<RotlingModel> rotlings, RotlingModel target) =>
        1 + rotlings.Count(rotling => rotling.IsAlive && rotling.SpawnId == target.SpawnId);

    /// <summary>The nearest herd that doesn't attack yet gets angrier.</summary>
    public static void ApplyAggroToNearestGroup(
        CombatModel combat, FixedPoint aggroAmount, List<RotlingModel> rotlings, long time)
    {
        var nearest = rotlings.Where(rotling => rotling.AggroLevel != AggroLevel.Attack).MinBy(rotling => rotling.SpawnDistance);
        if (nearest != null)
            combat.RotlingGroups.Find(group => group.SpawnId == nearest.SpawnId)?.AddShotAggroToRegulars(aggroAmount, time);
    }

    /// <summary>Sets off the nearest other herd, unless one attacks already.</summary>
    public static void AggroNextGroup(CombatModel combat, RotlingModel target, List<RotlingModel> rotlings)
    {
        var others = rotlings.FindAll(rotling => rotling.IsAlive && rotling.SpawnId != target.SpawnId);
        if (!others.Exists(rotling => rotling.AggroLevel == AggroLevel.Attack))
            AggroGroupWithId(combat, others.MinBy(rotling => rotling.SpawnDistance)?.SpawnId);
    }

    public static void AggroShortRange(CombatModel combat, List<RotlingModel> rotlings, int shortRange)
    {
        foreach (var group in combat.RotlingGroups)
            if (rotlings.Exists(rotling => rotling.SpawnDistance <= shortRange && rotling.SpawnId == group.SpawnId))
                group.AggroAll();
    }

    /// <summary>Only herds with hushlings hear it.</summary>
    public static void ApplyAggroToHushlings(CombatModel combat, string? targetedRotlingGroup, ShotAggroForHushlings aggro)
    {
        foreach (var group in combat.RotlingGroups)
        {
            if (!combat.Rotlings.Exists(
                rotling => rotling.RotlingType == RotlingType.Hushling && rotling.SpawnId == group.SpawnId))
                continue;
            if (group.SpawnId == targetedRotlingGroup)
                aggro.Flags |= RotlingGroupShotAggroFlags.GroupWasHit;
            else
                aggro.Flags &= ~RotlingGroupShotAggroFlags.GroupWasHit;
            group.AddShotAggroToHushlings(aggro);
        }
    }
}
