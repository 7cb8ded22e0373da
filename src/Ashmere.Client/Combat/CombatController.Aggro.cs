namespace Ashmere.Combat;

using Ashmere.Audio;
using Ashmere.Model.Combat;
using Korvane.Sdk.Math;

// Herds wake, and pull each other along.
public sealed partial class CombatController
{
    private void UpdateAggro()
    {
        if (_combat.FirstShotTime == 0 && !StoryManager.Instance.IsRigged(RiggedFeature.AggroOnStart))
            return;
        var time = GetTime() - _combat.FirstShotTime;
        foreach (var group in _combat.RotlingGroups)
        {
            if (!group.UpdateAggro(time) && !group.ForceUpdateAggroPerFrame)
                continue;
            foreach (var rotling in _aliveRotlings)
            {
                var model = rotling.Model!;
                if (rotling.IsInCutscene || model.SpawnId != group.SpawnId)
                    continue;
                var level = model.RotlingType == RotlingType.Hushling ? group.HushlingAggroLevel : group.RegularAggroLevel;
                if (level > model.AggroLevel)
                    model.AggroLevel = level;
            }
        }
    }

    /// <summary>Music grows with those who attack, and is silent while a hushling is among them.</summary>
    private void UpdateMusic()
    {
        // Raiders wait for the first shot.
        var attackers = _combat.FirstShotTime == 0 ? 0 : _humanEnemies.Count * 2;
        var isHushed = false;
        foreach (var rotling in _aliveRotlings)
        {
            if (rotling.Model is not { IsAlive: true, AggroLevel: AggroLevel.Attack } model)
                continue;
            attackers++;
            isHushed |= model.RotlingType == RotlingType.Hushling;
        }

        MusicHelpers.Hush(isHushed);
        MusicHelpers.FollowFight(attackers);
    }

    private void ApplyRotlingSpeedModifiers()
    {
        var range = Ged.Instance.GetConfig<FixedPoint>("Combat.SpeedModifier.HerdRange");
        foreach (var rotling in _aliveRotlings)
        {
            if (rotling.Model is not { IsAlive: true, AggroLevel: AggroLevel.Attack } model || rotling.NavigationModel is not { } navigation)
                continue;
            var modifiers = navigation.SpeedModifiers;
            if (model.SpeedModifiers.HasFlag(RotlingSpeedModifiers.MovesAtHerdSpeed))
                modifiers = modifiers with { Herd = GetHerdFactor(rotling, navigation, range) };
            if (model.SpeedModifiers.HasFlag(RotlingSpeedModifiers.VulnerableToCripplingShots))
                modifiers = modifiers with { CripplingShot = model.GetSlowDownMultiplier(GetTime()) };
            navigation.SpeedModifiers = modifiers;
        }
    }

    /// <summary>The pace of the others near it, as a share of its own.</summary>
    private FixedPoint GetHerdFactor(CombatRotlingView rotling, ActorNavigationModel navigation, FixedPoint range)
    {
        FixedPoint sum = 0;
        var count = 0;
        foreach (var other in _aliveRotlings)
        {
            if (other == rotling || other.Model is not { IsAlive: true, AggroLevel: AggroLevel.Attack } || other.NavigationModel is not { } near
                || FixedVec2.Distance(near.Position, navigation.Position) > range)
                continue;
            sum += near.DesiredSpeed;
            count++;
        }

        return count == 0 ? 1 : navigation.DesiredSpeed == 0 ? 0 : sum / (count * navigation.DesiredSpeed);
    }
}
