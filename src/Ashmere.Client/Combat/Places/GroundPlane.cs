namespace Ashmere.Combat;

/// <summary>Marks the ground of the fight's scene, on which everything that flies about comes to rest.</summary>
public sealed class GroundPlane : SceneComponent
{
    /// <summary>What is seen of it when the fight is on the player's own floor.</summary>
    public SceneObject? Look { get; set; }

    /// <param name="ground">Null where nothing can lie.</param>
    public static void Catch(SceneObject effect, Transform? ground)
    {
        // What comes fresh from the pool is still off.
        foreach (var particles in effect.GetAllBelow<ParticleEffect>(includeInactive: true))
            particles.Floor = ground?.Owner;
    }
}
