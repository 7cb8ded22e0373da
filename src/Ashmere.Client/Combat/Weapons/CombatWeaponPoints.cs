namespace Ashmere.Combat;

/// <summary>The places on a weapon that hands and effects look for.</summary>
public sealed class CombatWeaponPoints : SceneComponent
{
    public required Transform Muzzle { get; set; }
    public Transform? EjectPort { get; set; }

    /// <summary>Where the other hand supports it.</summary>
    public Transform? LeftHandIKPosition { get; set; }

    /// <summary>What flies away with the shot of a bow.</summary>
    public SceneObject? Arrow { get; set; }

    /// <summary>What makes a hot muzzle glow and smoke; null for weapons that stay cool.</summary>
    public MeshView? MuzzleHeatGlow { get; set; }

    public ParticleEffect? MuzzleHeatSmoke { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float MuzzleHeatPerShot { get; set; }

    /// <summary>What a second takes of it.</summary>
    public float MuzzleHeatDecreaseRate { get; set; } = 0.35f;
}
