namespace Ashmere.Combat;

/// <summary>Makes a joint stiffer or looser than that of the next body, so that no two fall alike.</summary>
public sealed class RagdollJointRandomizer : SceneComponent
{
    private const float SpringMinMultiplier = 0.75f, SpringMaxMultiplier = 1.25f, DamperMinMultiplier = 0.5f, DamperMaxMultiplier = 1;
    private const float MinLowTwistLimit = -110, MaxLowTwistLimit = -25;

    /// <summary>Whether the limb may turn further to one side.</summary>
    public bool AffectLowTwistLimit { get; set; }

    protected override void OnEnable()
    {
        // A lost limb has none any more.
        if (Get<BodyJoint>() is not { } joint)
            return;
        (joint.Spring, joint.Damper) = (Chance.Range(SpringMinMultiplier, SpringMaxMultiplier), Chance.Range(DamperMinMultiplier, DamperMaxMultiplier));
        if (AffectLowTwistLimit)
            joint.LowTwist = Chance.Range(MinLowTwistLimit, MaxLowTwistLimit);
    }
}
