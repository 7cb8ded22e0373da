using System.Numerics;
using Ashmere.Client.Services;
using Korvane.Engine;
using ObjectPool;

namespace Ashmere.Combat;

// What comes off a rotling, and what stays on it.
public sealed partial class CombatRotlingView
{
    private const float BloodSpawnDistance = 0.01f, RechargeBloodDecalTime = 0.1f, ExplosionScale = 300;

    private readonly List<BloodDecalView> _bloodDecalViews = [];

    /// <summary>Hangs on the body and must leave it before it goes back to the pool.</summary>
    private readonly List<SceneObject> _instantiatedObjects = [];

    private CombatEventHatView? _hat;
    private double _lastBloodDecalTime = double.MinValue;

    public void AssignHat(CombatEventHatView hat) => _hat = hat;

    /// <summary>What a weapon leaves in the body, such as an arrow.</summary>
    public void HitObject(Hit hit, SceneObject hitObject) => _instantiatedObjects.Add(
        PoolManager.PooledInstantiate(hitObject, hit.Point, Angles.Look(-hit.Normal), hit.Object.Transform, worldSpace: true, Activation.TemplateState));

    /// <summary>A limb or the head comes off, with all that hangs on it.</summary>
    public void DetachBodyPart(Transform targetBone, bool isHeadShot, Transform groundPlane)
    {
        // Nobody sews it on again.
        PoolManager.Instance.SetDisposable(Owner);
        targetBone.Owner.GetAbove<BodyJoint>()?.Destroy();
        targetBone.Owner.GetAllBelow<BodyJoint>().ForEach(joint => joint.Destroy());
        targetBone.Owner.GetAllBelow<Collider>().ForEach(collider => collider.Enabled = false);
        targetBone.Owner.GetAllBelow<Body>().ForEach(body => body.Destroy());

        CombatAssetHolder.GoreEffect gore = CombatAssetHolder.Instance.GoreEffects;
        if (gore.GorePart != null)
        {
            SceneObject stump = PoolManager.PooledInstantiate(gore.GorePart, targetBone.Position, targetBone.Rotation, null, worldSpace: true, Activation.TemplateState);
            stump.Get<CombatGorePart>()?.Init(targetBone);
            _instantiatedObjects.Add(stump);
        }

        Show(isHeadShot ? gore.GoreHead : gore.GoreLimb, targetBone.Position, -_push, 1, groundPlane);
        targetBone.LocalScale = Vector3.Zero;
    }

    public override void ExplosionBloodFX(float bloodFXScale, Vector3 damageDirection, Transform groundPlane)
    {
        float scale = bloodFXScale / ExplosionScale;
        if (_hips == null || scale <= BloodScaleMinSize || !DeviceHelpers.IsGoreEnabled())
            return;
        scale = Math.Clamp(Chance.Range(0.9f * scale, 1.1f * scale), BloodScaleMinSize, BloodScaleMaxSize);
        Show(CombatAssetHolder.Instance.GoreEffects.BloodEffect, _hips.Transform.Position, damageDirection, scale, groundPlane);
        BloodDecal(default, explosion: true);
    }

    /// <summary>A stain where a shot went in, or several at random.</summary>
    public void BloodDecal(Hit hit, bool explosion)
    {
        double now = World.Clock.Time;
        if (!_goreEnabled || now - _lastBloodDecalTime < RechargeBloodDecalTime)
            return;
        if (explosion)
        {
            StainSkin(Chance.Range(2, 5));
            return;
        }

        _lastBloodDecalTime = now;
        Stain(hit.Point, hit.Normal, hit.Object.Transform, Chance.Range(0.9f, 1.25f));
    }

    private void StainSkin(int count)
    {
        if (_skin?.Mesh is not { Vertices.Length: > 4 } mesh)
            return;
        var used = new HashSet<int>();
        while (used.Count < count)
        {
            int index = Chance.Range(0, mesh.Vertices.Length - 1);
            if (!used.Add(index))
                continue;
            MeshVertex vertex = mesh.Vertices[index];
            Transform bone = _skin.Bones[vertex.Bone];
            var place = Vector3.Transform(vertex.Position, _skin.BoneToWorld(vertex.Bone));
            Stain(place, Vector3.Normalize(place - bone.Position), bone, Chance.Range(1.5f, 2.5f));
        }
    }

    private void Stain(Vector3 place, Vector3 outwards, Transform bone, float size)
    {
        if (CombatAssetHolder.Instance.GoreEffects.BloodProjector is not { } template)
            return;
        SceneObject stain = PoolManager.PooledInstantiate(
            template, place + outwards * BloodSpawnDistance, Angles.Look(outwards), bone, worldSpace: true, Activation.TemplateState);
        if (stain.Get<BloodDecalView>() is not { } view)
            return;
        view.SetSize(size);
        _bloodDecalViews.Add(view);
    }

    private void ReleaseDecals()
    {
        for (int i = _bloodDecalViews.Count - 1; i >= 0; i--)
        {
            if (!_bloodDecalViews[i].Release)
                continue;
            PoolManager.RecycleInstance(_bloodDecalViews[i].Owner);
            _bloodDecalViews.RemoveAt(i);
        }
    }

    private void DropHat() => _hat.Alive()?.TogglePhysics(true);

    private void RecycleGore()
    {
        foreach (SceneObject item in _bloodDecalViews.Select(decal => decal.Owner).Concat(_instantiatedObjects))
        {
            if (item.Alive() != null)
                PoolManager.RecycleInstance(item);
        }

        _bloodDecalViews.Clear();
        _instantiatedObjects.Clear();
        if (_hat.Alive() is { } hat)
        {
            hat.TogglePhysics(false);
            PoolManager.RecycleInstance(hat.Owner);
        }

        _hat = null;
        Head?.Transform.LocalScale = Vector3.One;
    }
}
