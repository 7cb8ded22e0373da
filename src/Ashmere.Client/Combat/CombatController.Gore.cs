/*
 * Lets chance decide when a shot tears a body part off a rotling, and kills the rotlings that hang
 * in the scenery. ReadGoreSettings has to run before GetChanceOfDismemberment, which works on the
 * values it stored. ShootHanging is reached in two ways: from ShowHit, for a contact that the
 * model counted as no hit, and from ShootWhoHangsAt, which searches a wider path along the
 * pointer's ray.
 */
namespace Ashmere.Combat;

using Ashmere.Model.Combat;

// The odds that a rotling loses more than its life.
public sealed partial class CombatController
{
    /// <summary>In metres.</summary>
    private const float HangingAimRadius = 0.2f, FarthestHanging = 40;

    private readonly Hit[] _aimedAt = new Hit[32];
    private float[] _chancesOfDismemberment = [];
    private float _grenadeChanceOfDismemberment;
    private bool _isGoreEnabled;

    private void ReadGoreSettings(Ged ged)
    {
        _chancesOfDismemberment = [.. new[] { "Common", "Rare", "Epic", "Legendary" }.Select(rarity => ged.GetConfig<float>($"Combat.Gore.{rarity}ChanceOfDismemberment"))];
        _grenadeChanceOfDismemberment = ged.GetConfig<float>("Combat.Gore.ExplosionChanceOfDismemberment");
        _isGoreEnabled = DeviceHelpers.IsGoreEnabled();
    }

    /// <summary>
    /// The weapon's rarity, held within the list, picks the chance, and Rotten doubles it: 0.2
    /// becomes 0.4. While the list is still empty, Math.Clamp throws, as its upper bound would be
    /// -1.
    /// </summary>
    private float GetChanceOfDismemberment(RotlingType type) =>
        _chancesOfDismemberment[Math.Clamp((int)_combat.Weapon.Rarity, 0, _chancesOfDismemberment.Length - 1)] * (type == RotlingType.Rotten ? 2 : 1);

    /// <summary>The model doesn't know who hangs in the scenery; any shot is enough.</summary>
    private void ShootHanging(CombatHangingRotlingView rotling, Weapon weapon, in ShotContact contact)
    {
        var isHead = contact.EntityCollider!.ColliderType == ColliderType.Head;
        rotling.Kill(contact.Ray.Direction, contact.Hit.Object, (float)_combat.Weapon.KnockBackForce);
        rotling.BloodFX(isHead ? HeadBlood : BodyBlood, contact.Hit, _groundPlane);
        rotling.BloodDecal(contact.Hit, explosion: false);
        if (CombatAssetHolder.Instance.GetWeapon(weapon.Id).HitObject is { } remains)
            rotling.HitObject(contact.Hit, remains);
        // With gore off a headshot always shows its effect; with gore on it takes the head only by
        // chance, at the undoubled rate.
        if (isHead && !_isGoreEnabled)
            rotling.HeadShotFX(contact.Hit.Point);
        else if (isHead && Chance.Value < GetChanceOfDismemberment(RotlingType.Regular))
            rotling.DetachBodyPart(contact.Hit.Object.Transform, isHeadShot: true, _groundPlane);
    }

    /// <summary>He hangs so far away that pellets mostly fly by. Whoever aims at him has him all the same.</summary>
    private void ShootWhoHangsAt(Vector2 pointer, Weapon weapon)
    {
        var ray = CombatCamera.RayThrough(pointer);
        var count = World.Use<PhysicsService>().SphereCast(ray, HangingAimRadius, FarthestHanging, _aimedAt, CombatAssetHolder.Instance.ShootMask);
        // Only the first count entries belong to this cast, since the array is kept between shots.
        // IsDead is read afresh for each contact, so a rotling already dead is passed over.
        for (var i = 0; i < count; i++)
        {
            var contact = ShotContact.Resolve(ray, _aimedAt[i]);
            if (contact.EntityCollider?.ParentView is { IsDead: false } hanging)
                ShootHanging(hanging, weapon, contact);
        }
    }

    private static void BlowDown(CombatHangingRotlingView rotling)
    {
        // A blast has no single point of impact, so there is no object to push and the decal gets
        // a default hit.
        rotling.Kill(Vector3.Zero, damageObject: null, pushForce: 0);
        rotling.BloodDecal(default, explosion: true);
    }
}
