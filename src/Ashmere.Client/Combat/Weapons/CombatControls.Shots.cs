/*
 * Turns a ray from the pointer into hits and hands them to the listeners of ShotFired. Shoot
 * checks whether a shot may go off, has the recoil applied, and picks one of three ways: spread
 * bullets, one bullet through several bodies, or one bullet with aim assist. All three refill
 * _shot, so a listener that wants to keep a shot must copy it before the next.
 */
namespace Ashmere.UX.UserInput;

using Ashmere.Combat;
using Ashmere.Model.Combat;
using Korvane.Sdk.Audio;
using Korvane.Sdk.Math;

// Where a shot lands. Each one uses the same record and buffers again.
public sealed partial class CombatControls
{
    private const int MostHits = 128;
    private const float Range = 1000, AimAssistRadius = 0.1f;

    private readonly CombatPlayerShot _shot = new(MostHits);
    private readonly Hit[] _hits = new Hit[MostHits];

    private static int ShootMask => CombatAssetHolder.Instance.ShootMask;

    private PhysicsService Physics => World.Use<PhysicsService>();

    private void Shoot(Ray ray, Vector2 pointer, Weapon weapon, bool isAutomaticFire)
    {
        if (!IsEnabled(GameFeature.Shoot) || IsBetweenShots || (weapon.WeaponClass == WeaponClass.Bow && !Combat.ChargingWeapon))
            return;
        // A shot that the fight refuses would end the session.
        if (Combat.GetShotRefusal(Now) != null)
        {
            // A held trigger would click in every frame.
            if (!isAutomaticFire)
                AudioEventManager.Instance.PlayEvent("Combat/NoAmmo");
            return;
        }

        // Comes before the turn, because the listeners change the recoil vector that the next line
        // reads.
        ApplyRecoil?.Invoke(isAutomaticFire);
        ray = Turn(ray, Combat.CurrentRecoilVector);
        if (Combat.Weapon.BulletsPerShot > 1)
            ShootSpreadBullets(ray, pointer);
        else
            ResolveHits(ray, pointer, weapon.BulletPenetrationAmount + 1);
    }

    /// <summary>
    /// Adds to world x and y, then makes the length 1 again: (0, 0, 1) with an aside of (0.1, 0)
    /// becomes about (0.0995, 0, 0.995).
    /// </summary>
    private static Ray Turn(Ray ray, FixedVec2 aside) => new(ray.Origin, Vector3.Normalize(ray.Direction + new Vector3((float)aside.X, (float)aside.Y, 0)));

    private void ShootSpreadBullets(Ray centerRay, Vector2 pointer)
    {
        // Its listeners renew the spread vectors, so it has to precede the loop.
        SpreadBullets?.Invoke();
        DisableScopeZoom?.Invoke();
        _shot.PrepareForHits(pointer);
        foreach (var aside in Combat.CurrentBulletSpreadVectors!)
        {
            var ray = Turn(centerRay, aside);
            Physics.RayCast(ray, Range, out var hit, ShootMask);
            // A bullet that meets nothing is added too, so there is one entry per bullet.
            _shot.AddHit(ray, hit);
        }

        ShotFired?.Invoke(_shot);
    }

    private void ResolveHits(Ray ray, Vector2 pointer, int maxHitObjects)
    {
        // A limit of 1 skips this cast and leaves the shot to the single hit with its aim assist.
        var count = maxHitObjects < 2 ? 0 : Physics.SphereCast(ray, 0, Range, _hits, ShootMask);
        if (count == 0)
        {
            ResolveSingleHit(ray, pointer);
            return;
        }

        // One body counts once, however many of its limbs are in the way, and nothing flies through the ground.
        var unique = 0;
        // Relies on hits ordered from near to far. With a limit of 3, arm of A, chest of A, B,
        // wall, C becomes A, B, wall. Writing in place is possible because unique never passes i.
        for (var i = 0; i < count && unique < maxHitObjects; i++)
        {
            var isNew = true;
            for (var k = 0; k < unique && isNew; k++)
                isNew = OwnerOf(_hits[k]) != OwnerOf(_hits[i]);
            if (isNew)
                _hits[unique++] = _hits[i];
            if (OwnerOf(_hits[i]) is not ICombatActor)
                break;
        }

        InitPenetratingShot?.Invoke(unique);
        DisableScopeZoom?.Invoke();
        _shot.PrepareForHits(pointer);
        _shot.AddHits(ray, _hits.AsSpan(0, unique));
        ShotFired?.Invoke(_shot);
    }

    private void ResolveSingleHit(Ray ray, Vector2 pointer)
    {
        // What lies under the pointer is hit; help is only for those who miss by a finger's breadth.
        if (!(Physics.RayCast(ray, Range, out var hit, ShootMask) && IsEnemy(hit)) && FindNearMiss(ray, out var near))
        {
            // Points the ray at the helped hit, so that both agree in the record.
            ray = new Ray(ray.Origin, Vector3.Normalize(near.Point - ray.Origin));
            hit = near;
        }

        DisableScopeZoom?.Invoke();
        _shot.PrepareForHits(pointer);
        _shot.AddHit(ray, hit);
        ShotFired?.Invoke(_shot);
    }

    /// <summary>The enemy closest to the line of the shot that nothing stands before.</summary>
    private bool FindNearMiss(Ray ray, out Hit nearest)
    {
        nearest = default;
        var least = float.MaxValue;
        var count = Physics.SphereCast(ray, AimAssistRadius, Range, _hits, ShootMask);
        for (var i = 0; i < count; i++)
        {
            var way = _hits[i].Point - ray.Origin;
            // The distance from the line of the shot, given a direction of length 1: for (0, 0, 1)
            // and a way of (0.06, 0.08, 20) it is 0.1.
            var aside = Vector3.Cross(ray.Direction, way).Length();
            if (aside >= least || !IsEnemy(_hits[i]))
                continue;
            if (!Physics.RayCast(new Ray(ray.Origin, Vector3.Normalize(way)), way.Length() + AimAssistRadius, out var first, ShootMask) || OwnerOf(first) == OwnerOf(_hits[i]))
                (nearest, least) = (_hits[i], aside);
        }

        return nearest.Collider != null;
    }

    private static bool IsEnemy(Hit hit) => OwnerOf(hit) is CombatRotlingView or CombatHeroView;

    /// <summary>
    /// Limbs share the parent of their collider; anything else stands for itself.
    /// </summary>
    private static object OwnerOf(Hit hit) => (object?)hit.Object.Get<CombatCollider>()?.Parent ?? hit.Object;
}
