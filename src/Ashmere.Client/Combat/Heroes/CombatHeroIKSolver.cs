namespace Ashmere.Combat;

/// <summary>Keeps the supporting hand on the weapon, also while one movement turns into another.</summary>
public sealed class CombatHeroIKSolver : SceneComponent
{
    /// <summary>The arm, and the place on the weapon that it reaches for.</summary>
    public required LimbGoal Arm { get; set; }

    protected override void OnFrame() => Arm.Strength = Arm.Goal!.Owner.ActiveInHierarchy ? Get<Animator>()!.GetFloat("leftHandIKStrength") : 0;
}
