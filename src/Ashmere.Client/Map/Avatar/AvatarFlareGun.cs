namespace Ashmere.Map;

/// <summary>What the avatar lights a flare with. Its clip says when.</summary>
public sealed class AvatarFlareGun : SceneComponent
{
    /// <summary>In his hand, and hidden until he needs it.</summary>
    public SceneObject Gun { get; set; } = null!;

    /// <summary>Leaves the muzzle.</summary>
    public SceneObject Effect { get; set; } = null!;

    public void OnFlareGunSpawn() => Gun.Active = true;

    public void OnFlareShoot() => Effect.Active = true;

    public void OnFlareGunDestroy() => Gun.Active = Effect.Active = false;
}
