/*
 * Takes rotlings, heroes and covers out of the fight once they are dead or destroyed. Each of
 * these methods first removes its target from a list of those still standing and stops if it
 * wasn't there, so a second report of the same death changes nothing. After that the target leaves
 * the navigation and its view shows the end. A rotling's death may also break fences; at a bait it
 * then queues new spawns, and in other fights it may end the combat.
 */
namespace Ashmere.Combat;

using Ashmere.Model.Combat;

// Whoever the model has let die leaves the fight.
public sealed partial class CombatController
{
    private const float HeroKnockBack = 200, SecondsAfterLastRotling = 2, SecondsAfterLastRaider = 1, SecondsAfterDelayedRaider = 3;

    /// <summary>The wave and its strength.</summary>
    public event Action<int, int>? ShowNextWaveAction;

    public event Action? CompanionDied;

    /// <summary>What good shots in a row count at a bait.</summary>
    public float InfiniteModeScoreMultiplier => MathF.Max(1, (float)_combat.GetMultiplier());

    public void KillRotling(
        CombatRotlingView target, Vector3 damageDirection, SceneObject? damageObject, float knockBackForce, float damage, DamageAmountType damageType) =>
        KillRotling(target, damageDirection, damageObject, knockBackForce, useEffectDelay: false, out _, damage, damageType);

    /// <summary>
    /// The action comes from the target's view and is left to the caller to run. It is null if the
    /// target had already been removed, so callers must allow for that.
    /// </summary>
    public void KillRotling(
        CombatRotlingView target, Vector3 damageDirection, SceneObject? damageObject, float knockBackForce, bool useEffectDelay, out Action? effectDelayAction,
        float damage, DamageAmountType damageType)
    {
        effectDelayAction = null;
        if (!_aliveRotlings.Remove(target))
            return;
        var story = StoryManager.Instance;
        story.Event(GameEvent.RotlingKilled, null);
        CaptureMoment((target.Head ?? target.Owner).Transform.Position);
        var type = target.Model!.RotlingType;
        if (target.NavigationModel is { } navigation)
            _navigation.RemoveActor(navigation);
        target.Target = null;
        target.RotlingAttack -= OnRotlingAttack;
        target.Kill(damageDirection, damageObject, knockBackForce, damage, damageType, useEffectDelay, out effectDelayAction);
        _pendingRotlingDespawns.Enqueue(new RotlingKill(target, World.Clock.Time));
        if (!story.IsRigged(RiggedFeature.DisableAutomaticFenceBreaking))
            BreakFencesOf(target);

        // A bait has no last rotling, so the return skips both the end of the combat and the late
        // rotlings.
        if (_combat.InfiniteMode)
        {
            AdvanceBait(type);
            return;
        }

        // An empty field isn't enough: with 5 of 8 rotlings spawned and all 5 dead, the fight goes
        // on for the other 3.
        if (_aliveRotlings.Count == 0 && _currentRotlingSpawnCount >= _totalRotlingSpawnCount && !story.IsRigged(RiggedFeature.DisableAutomaticCombatEnd))
        {
            if (CompanionView is { } companion && companion.IsEscapingBattle())
                companion.ConcludeEscape();
            story.Event(GameEvent.AllRotlingsKilled, _player.Mission!.Ref);
            EndCombat(SecondsAfterLastRotling);
        }

        CallLateRotlings();
    }

    public void KillHero(CombatHeroView target, List<CombatHeroView> targetTeam, float damage, DamageAmountType damageType) =>
        KillHero(target, targetTeam, damage, damageType, delayEffect: false, out _);

    public void KillHero(
        CombatHeroView target, List<CombatHeroView> targetTeam, float damage, DamageAmountType damageType, bool delayEffect, out Action? delayedEffectAction)
    {
        delayedEffectAction = null;
        if (!targetTeam.Remove(target))
            return;
        CaptureMoment((target.Head ?? target.Owner).Transform.Position);
        if (target.NavigationModel is { } navigation)
            _navigation.RemoveActor(navigation);
        target.Target = null;
        // The push runs along the Z axis alone, towards positive Z for a hero whose AIMode is
        // AttackCompanions and towards negative Z otherwise.
        float away = target.Model!.AIMode == AIMode.AttackCompanions ? 1 : -1;
        target.Kill(new Vector3(0, 0, away), target.Head, HeroKnockBack, damage, damageType, delayEffect, out delayedEffectAction);
        if (_combat.HumanEnemies.Count == 0 && !StoryManager.Instance.IsRigged(RiggedFeature.DisableAutomaticCombatEnd))
            EndCombat(delayEffect ? SecondsAfterDelayedRaider : SecondsAfterLastRaider);
        // Lists are compared by reference, so the caller has to pass _companions itself; a copy
        // with the same heroes would raise no event.
        if (targetTeam == _companions)
            CompanionDied?.Invoke();
    }

    public void DestroyCover(CoverView cover)
    {
        if (!_aliveCovers.Remove(cover))
            return;
        // Without this the crowd would go on walking round a cover that no longer stands.
        _navigation.RemoveCoverObstacle(cover.Model!);
        cover.Destroy();
    }

    private void BreakFencesOf(CombatRotlingView rotling)
    {
        // BreakFence takes the fence's index in _fences, the number under which InitNavigation
        // registers its obstacle. A fence that waits for nobody breaks at the next kill, whoever
        // falls.
        for (var i = 0; i < _fences.Count; i++)
        {
            var fence = _fences[i];
            if (fence.Broken)
                continue;
            fence.RotlingsRequiredToBreak.Remove(rotling);
            if (fence.RotlingsRequiredToBreak.Count == 0)
                BreakFence(i);
        }
    }

    /// <summary>At a bait each one who falls is replaced, and enough of them bring the next wave.</summary>
    private void AdvanceBait(RotlingType fallen)
    {
        // Read before the wave can advance: the fallen one's replacement gets the starting speed
        // of this wave, while the additional rotlings get that of the next.
        var wave = _combat.GetCurrentBaitWave(Ged.Instance);
        if (_combat.RotlingsKilledInWave >= _rotlingWaveAmountForBaitMode)
        {
            // The command has to run before the wave is read again. Each additional rotling also
            // raises the goal: at a goal of 10 and an increment of 2, the tenth kill queues two
            // more besides the replacement, and the goal becomes 12.
            _pipeline.ExecuteCommand(new IncrementInfiniteModeWaveCommand(_combat, _player));
            var next = _combat.GetCurrentBaitWave(Ged.Instance);
            var more = Enum.Parse<RotlingType>(next.RotlingType, ignoreCase: true);
            for (var i = 0; i < next.RotlingIncrement; i++)
            {
                _pendingBaitRotlingSpawns.Enqueue(new BaitRotlingSpawn(more, (float)next.StartingMinSpeedPercentage));
                _rotlingWaveAmountForBaitMode++;
            }

            CombatInfoHelpers.WaveLog(_combatInfo, next, _rotlingWaveAmountForBaitMode);
            ShowNextWaveAction?.Invoke(_combat.InfiniteModeCurrentWave, _combat.InfiniteModePowerLevel);
        }

        _pendingBaitRotlingSpawns.Enqueue(new BaitRotlingSpawn(fallen, (float)wave.StartingMinSpeedPercentage));
    }
}
