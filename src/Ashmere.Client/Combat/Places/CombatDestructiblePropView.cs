namespace Ashmere.Combat;

using ObjectPool;

/// <summary>A part of a prop that is gone once it was hit; an effect takes its place.</summary>
public sealed class CombatDestructiblePropView : PoolableBehaviour
{
    private List<Collider> _colliders = [];
    private Drawable? _renderer;

    public SceneObject? DestroyEffect { get; set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Returns the effect, which the caller clears away after the fight.</summary>
    public SceneObject? DestroyProp(Transform groundPlane)
    {
        IsDestroyed = true;
        Show(false);
        if (DestroyEffect == null)
            return null;
        var effect = PoolManager.PooledInstantiate(
            DestroyEffect, Transform.Position, Transform.Rotation, null, worldSpace: true, Activation.TemplateState);
        GroundPlane.Catch(effect, groundPlane);
        return effect;
    }

    public override void Resurrect(bool newInstance)
    {
        if (newInstance)
        {
            _renderer = Owner.GetBelow<Drawable>(includeInactive: true);
            _colliders = Owner.GetAllBelow<Collider>(includeInactive: true);
        }

        IsDestroyed = false;
        Show(true);
    }

    private void Show(bool visible)
    {
        _renderer?.Enabled = visible;
        _colliders.ForEach(collider => collider.Enabled = visible);
    }
}
