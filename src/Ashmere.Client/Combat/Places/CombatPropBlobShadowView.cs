namespace Ashmere.Combat;

/// <summary>The shadow under a thing that may fly: it stays on the ground and dwindles.</summary>
public sealed class CombatPropBlobShadowView : SceneComponent
{
    private SceneObject? _parent;
    private Vector3 _originalScale;
    private float _originalHeight;

    /// <summary>Before the thing goes back to the pool.</summary>
    public void ReturnToOriginalParent()
    {
        if (_parent.Alive() is { } parent)
            Transform.SetParent(parent.Transform, keepWorld: true);
    }

    protected override void OnStart()
    {
        _parent = Owner.Parent;
        Transform.SetParent(null, keepWorld: true);
        _originalScale = Transform.LocalScale;
        _originalHeight = _parent!.Transform.Position.Y;
    }

    protected override void OnFrame()
    {
        if (_parent.Alive() is not { } prop)
        {
            Owner.Destroy();
            return;
        }

        Vector3 place = prop.Transform.Position, turn = Angles.FromRotation(prop.Transform.Rotation);
        Transform.Position = place with { Y = 0 };
        Transform.LocalScale = _originalScale * Math.Clamp(_originalHeight - place.Y + 2, 0, 1);
        Transform.Rotation = Angles.ToRotation(90, turn.Y, turn.Z);
    }
}
