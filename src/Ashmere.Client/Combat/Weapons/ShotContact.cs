namespace Ashmere.Combat;

using Ashmere.Model.Combat;

/// <summary>What the scene knows of one hit of the player's shot, beside what its <see cref="CombatPlayerShotHit"/> tells the model.</summary>
/// <param name="Hit">Empty for a shot into the air.</param>
public readonly record struct ShotContact(Ray Ray, Hit Hit, CombatCollider? EntityCollider, ICombatActor? ActorView, CombatEntityType EntityType)
{
    public bool HasLandedOnSomething => EntityType != CombatEntityType.None;

    public static ShotContact Resolve(Ray ray, Hit hit)
    {
        if (hit.Collider == null)
            return new(ray, hit, null, null, CombatEntityType.None);
        var collider = hit.Object.Get<CombatCollider>();
        var view = collider?.Parent;
        return new(ray, hit, collider, view, view switch
        {
            CombatRotlingView => CombatEntityType.Rotling,
            CombatHeroView => CombatEntityType.Hero,
            CoverView => CombatEntityType.Cover,
            PropView => CombatEntityType.Prop,
            CombatRescueeView => CombatEntityType.Rescuee,
            null => collider?.ColliderType == ColliderType.Prop ? CombatEntityType.Prop : CombatEntityType.Scene,
            _ => throw new NotImplementedException("EntityType"),
        });
    }
}
