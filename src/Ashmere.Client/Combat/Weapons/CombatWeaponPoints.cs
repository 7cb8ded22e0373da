using Korvane.Engine;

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
}
