/*
 * Lays two pooled shadow objects under a figure, one for the hips and one for the chest, and moves
 * them each frame. Resurrect finds the template and the two bones, Restart takes the shadows from
 * the pool, and Recycle gives them back. A missing template or bone leaves that shadow null, which
 * the later steps skip.
 */
namespace Ashmere.Combat;

using ObjectPool;

/// <summary>Keeps a dark patch on the ground under the hips and the chest of a figure, also when it falls.</summary>
public sealed class ShadowBlobController : PoolableBehaviour
{
    private SceneObject? _shadowBlob, _hips, _chest, _hipsShadowBlob, _chestShadowBlob;

    public override void Resurrect(bool newInstance)
    {
        _shadowBlob = CombatAssetHolder.Instance.ShadowBlob;
        var bodies = Owner.GetAllBelow<Body>(includeInactive: true);
        // The bones are found by the exact names of objects that carry a Body; without a match the
        // bone stays null and gets no shadow.
        _chest = bodies.Find(body => body.Owner.Name == "Chest")?.Owner;
        _hips = bodies.Find(body => body.Owner.Name == "Bind_Hips")?.Owner;
    }

    public override void Restart()
    {
        _hipsShadowBlob = Place(_hips, "_hipsShadowBlobGO");
        _chestShadowBlob = Place(_chest, "_chestShadowBlobGO");
    }

    public override void Recycle()
    {
        foreach (var shadow in (ReadOnlySpan<SceneObject?>)[_hipsShadowBlob, _chestShadowBlob])
        {
            // A shadow may have been destroyed in the meantime, and only a living one goes back to
            // the pool.
            if (shadow.Alive() != null)
                PoolManager.RecycleInstance(shadow);
        }

        (_hipsShadowBlob, _chestShadowBlob) = (null, null);
    }

    protected override void OnFrame()
    {
        Follow(_hipsShadowBlob, _hips);
        Follow(_chestShadowBlob, _chest);
    }

    /// <summary>Places whose light throws real shadows have no template.</summary>
    private SceneObject? Place(SceneObject? bone, string name)
    {
        if (_shadowBlob == null || bone == null)
            return null;
        var shadow = PoolManager.PooledInstantiate(
            _shadowBlob, bone.Transform.Position, Quaternion.Identity, Transform, worldSpace: true, Activation.TemplateState);
        shadow.Name = name;
        return shadow;
    }

    private void Follow(SceneObject? shadow, SceneObject? bone)
    {
        if (shadow == null || bone.Alive() is not { } followed)
            return;
        // The shadow disappears while its bone is inactive, for instance through an inactive
        // parent.
        shadow.Active = followed.ActiveInHierarchy;
        // Height comes from the figure's own origin, not the bone: hips at (2, 1.1, 5) on a figure
        // at height 0 put the shadow at (2, 0, 5).
        shadow.Transform.Position = followed.Transform.Position with { Y = Transform.Position.Y };
        shadow.Transform.LocalScale = Transform.LocalScale;
    }
}
