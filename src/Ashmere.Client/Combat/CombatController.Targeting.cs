using System.Numerics;
using Ashmere.Model.Combat;
using Korvane.Engine;

namespace Ashmere.Combat;

// Whom everybody goes for, chosen anew in each frame.
public sealed partial class CombatController
{
    private const float PlayerBelowEye = 1.5f, PlayerBeforeEye = 0.7f, SeesFrom = 0.75f;

    /// <summary>Where the player stands for those who go for him.</summary>
    private Vector3 _playerPosition;

    /// <summary>Whoever is nearer; the second if both are as near.</summary>
    public static CombatActorView GetClosestActorTo(CombatActorView self, CombatActorView targetA, CombatActorView targetB) =>
        Vector3.DistanceSquared(self.Transform.Position, targetA.Transform.Position) < Vector3.DistanceSquared(self.Transform.Position, targetB.Transform.Position)
            ? targetA
            : targetB;

    public static bool RotlingSeesTarget(Transform rotling, Transform target) =>
        Vector3.Dot(rotling.Forward, Vector3.Normalize(target.Position - rotling.Position)) > SeesFrom;

    private void UpdateTargets()
    {
        Vector3 eye = _combatCameraComponent.Transform.Position;
        _playerPosition = new Vector3(eye.X, eye.Y - PlayerBelowEye, eye.Z + PlayerBeforeEye);
        UpdateRotlingTargets();
        foreach (CombatRescueeView rescuee in _rescuees)
            rescuee.Target ??= FindClosestRotling(rescuee);
    }

    private void UpdateRotlingTargets()
    {
        foreach (CombatRotlingView rotling in _aliveRotlings)
        {
            if (rotling.Model!.AggroLevel == AggroLevel.Calm || rotling.IsStruggling)
                continue;
            CombatActorView target = _combatPlayerView;
            if (!rotling.Model.TargetingModifiers.HasFlag(RotlingTargetingModifiers.PrioritizePlayer))
            {
                foreach (CombatRescueeView rescuee in _rescuees)
                {
                    if (rescuee.Model is { IsAlive: true })
                        target = GetClosestActorTo(rotling, target, rescuee);
                }
            }

            rotling.Target = target;
        }
    }

    private CombatRotlingView? FindClosestRotling(CombatActorView to)
    {
        CombatRotlingView? closest = null;
        foreach (CombatRotlingView rotling in _aliveRotlings)
            closest = closest == null ? rotling : (CombatRotlingView)GetClosestActorTo(to, closest, rotling);
        return closest;
    }
}
