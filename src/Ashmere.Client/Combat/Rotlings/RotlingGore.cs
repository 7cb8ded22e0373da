namespace Ashmere.Combat;

using ObjectPool;

/// <summary>What comes off the body of a rotling, and what stays on it.</summary>
internal sealed class RotlingGore
{
    private const float SmallestSplash = 0.25f, LargestSplash = 1.25f, StainDistance = 0.01f;

    private readonly List<BloodDecalView> _stains = [];

    /// <summary>Hangs on the body and must leave it before it goes back to the pool.</summary>
    private readonly List<SceneObject> _things = [];

    /// <summary>Things fly along the effect's own up axis, a little more upwards than to the player.</summary>
    public static void Show(SceneObject? template, Vector3 place, Vector3 towards, float scale, Transform? ground)
    {
        if (template == null)
            return;
        var effect = PoolManager.PooledInstantiate(
            template, place, Angles.Look(towards) * Angles.ToRotation(52, 0), null, worldSpace: true, Activation.TemplateState);
        effect.Transform.LocalScale = new Vector3(scale);
        GroundPlane.Catch(effect, ground);
    }

    public static float SplashSize(float scale) => Math.Clamp(Chance.Range(0.9f * scale, 1.1f * scale), SmallestSplash, LargestSplash);

    /// <param name="isGore">For those who want none, there is only dust.</param>
    public static void Splash(Vector3 place, Vector3 towards, float bloodFXScale, bool isGore, Transform ground)
    {
        var assets = CombatAssetHolder.Instance;
        Show(isGore ? assets.GoreEffects.BloodEffect : assets.ImpactFlash, place, towards, isGore ? 0.6f + 0.4f * SplashSize(bloodFXScale) : 1, ground);
    }

    /// <summary>A strong blast throws blood about; whether it was strong enough.</summary>
    public static bool Burst(Vector3 place, Vector3 towards, float bloodFXScale, Transform ground)
    {
        if (bloodFXScale <= SmallestSplash)
            return false;
        Show(CombatAssetHolder.Instance.GoreEffects.BloodEffect, place, towards, SplashSize(bloodFXScale), ground);
        return true;
    }

    /// <summary>What a weapon leaves in the body, such as an arrow.</summary>
    public void HitObject(Hit hit, SceneObject hitObject) => _things.Add(
        PoolManager.PooledInstantiate(hitObject, hit.Point, Angles.Look(-hit.Normal), hit.Object.Transform, worldSpace: true, Activation.TemplateState));

    /// <summary>A limb or the head comes off, with all that hangs on it.</summary>
    public void DetachBodyPart(Transform targetBone, bool isHeadShot, Vector3 towards, Transform groundPlane)
    {
        targetBone.Owner.GetAbove<BodyJoint>()?.Destroy();
        targetBone.Owner.GetAllBelow<BodyJoint>().ForEach(joint => joint.Destroy());
        targetBone.Owner.GetAllBelow<Collider>().ForEach(collider => collider.Enabled = false);
        targetBone.Owner.GetAllBelow<Body>().ForEach(body => body.Destroy());

        var gore = CombatAssetHolder.Instance.GoreEffects;
        if (gore.GorePart != null)
        {
            var stump = PoolManager.PooledInstantiate(gore.GorePart, targetBone.Position, targetBone.Rotation, null, worldSpace: true, Activation.TemplateState);
            stump.Get<CombatGorePart>()?.Init(targetBone);
            _things.Add(stump);
        }

        Show(isHeadShot ? gore.GoreHead : gore.GoreLimb, targetBone.Position, towards, 1, groundPlane);
        targetBone.LocalScale = Vector3.Zero;
    }

    /// <summary>Where a shot went in: on the face of the skin that is nearest, as what shots meet is plainer and larger.</summary>
    public void Stain(Hit hit, FigureView? skin)
    {
        (var place, var outwards, var bone) = (hit.Point, hit.Normal, hit.Object.Transform);
        if (skin?.Mesh is { } mesh && Array.IndexOf(skin.Bones, bone) is >= 0 and var index)
        {
            var toWorld = skin.BoneToWorld(index);
            var nearest = float.MaxValue;
            for (var i = 0; i < mesh.Vertices.Length; i += 3)
            {
                if (mesh.Vertices[i].Bone != index)
                    continue;
                var normal = Vector3.Normalize(Vector3.TransformNormal(mesh.Vertices[i].Normal, toWorld));
                var middle = Vector3.Transform((mesh.Vertices[i].Position + mesh.Vertices[i + 1].Position + mesh.Vertices[i + 2].Position) / 3, toWorld);
                var distance = Vector3.Distance(middle, hit.Point);
                if (distance < nearest && Vector3.Dot(normal, hit.Normal) > 0.3f)
                    (nearest, place, outwards) = (distance, middle, normal);
            }
        }

        Stain(place, outwards, bone, Chance.Range(0.9f, 1.25f));
    }

    /// <summary>Several at random, as a blast leaves them.</summary>
    public void StainSkin(FigureView? skin, float smallest, float largest)
    {
        if (skin?.Mesh is not { Vertices.Length: > 4 } mesh)
            return;
        var used = new HashSet<int>();
        for (var count = Chance.Range(2, 5); used.Count < count;)
        {
            var index = Chance.Range(0, mesh.Vertices.Length - 1);
            if (!used.Add(index))
                continue;
            var vertex = mesh.Vertices[index];
            var bone = skin.Bones[vertex.Bone];
            var place = Vector3.Transform(vertex.Position, skin.BoneToWorld(vertex.Bone));
            Stain(place, Vector3.Normalize(place - bone.Position), bone, Chance.Range(smallest, largest));
        }
    }

    public void ReleaseStains()
    {
        for (var i = _stains.Count - 1; i >= 0; i--)
        {
            if (!_stains[i].Release)
                continue;
            PoolManager.RecycleInstance(_stains[i].Owner);
            _stains.RemoveAt(i);
        }
    }

    public void Recycle()
    {
        foreach (var item in _stains.Select(stain => stain.Owner).Concat(_things))
        {
            if (item.Alive() != null)
                PoolManager.RecycleInstance(item);
        }

        _stains.Clear();
        _things.Clear();
    }

    private void Stain(Vector3 place, Vector3 outwards, Transform bone, float size)
    {
        if (CombatAssetHolder.Instance.GoreEffects.BloodProjector is not { } template)
            return;
        var stain = PoolManager.PooledInstantiate(
            template, place + outwards * StainDistance, Angles.Look(outwards), bone, worldSpace: true, Activation.TemplateState);
        if (stain.Get<BloodDecalView>() is not { } view)
            return;
        view.SetSize(size);
        _stains.Add(view);
    }
}
