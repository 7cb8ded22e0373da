namespace Korvane.Engine;

using System.Numerics;

/// <summary>What a clip says about one object: only what it has set is applied, the rest stays with the game.</summary>
public struct PoseSlot
{
    private Vector3 _position;
    private Quaternion _rotation;
    private Vector3 _scale;
    private float _alpha;

    [Flags]
    internal enum Parts : byte
    {
        Position = 1,
        Rotation = 2,
        Scale = 4,
        Alpha = 8,
    }

    internal Parts Set { get; private set; }

    /// <summary>Relative to the parent, like <see cref="Transform.LocalPosition"/>. Until set, it reads as the rest pose.</summary>
    public Vector3 Position
    {
        readonly get => _position;
        set => (_position, Set) = (value, Set | Parts.Position);
    }

    public Quaternion Rotation
    {
        readonly get => _rotation;
        set => (_rotation, Set) = (value, Set | Parts.Rotation);
    }

    /// <summary>For canvases. Clips of figures leave it alone: the game scales bones itself.</summary>
    public Vector3 Scale
    {
        readonly get => _scale;
        set => (_scale, Set) = (value, Set | Parts.Scale);
    }

    public float Alpha
    {
        readonly get => _alpha;
        set => (_alpha, Set) = (value, Set | Parts.Alpha);
    }

    internal static PoseSlot Rest(Transform transform, IFades? fades) => new()
    {
        _position = transform.LocalPosition,
        _rotation = transform.LocalRotation,
        _scale = transform.LocalScale,
        _alpha = fades?.Alpha ?? 1,
    };

    /// <summary>Moves towards the other slot, in the parts that it has set.</summary>
    internal void Blend(in PoseSlot other, float weight)
    {
        if (weight <= 0)
            return;
        if (weight >= 1)
            weight = 1;
        if ((other.Set & Parts.Position) != 0)
            Position = Vector3.Lerp(_position, other._position, weight);
        if ((other.Set & Parts.Rotation) != 0)
            Rotation = Quaternion.Lerp(_rotation, other._rotation, weight);
        if ((other.Set & Parts.Scale) != 0)
            Scale = Vector3.Lerp(_scale, other._scale, weight);
        if ((other.Set & Parts.Alpha) != 0)
            Alpha = _alpha + (other._alpha - _alpha) * weight;
    }

    internal readonly void Apply(Transform transform, IFades? fades)
    {
        if ((Set & Parts.Position) != 0)
            transform.LocalPosition = _position;
        if ((Set & Parts.Rotation) != 0)
            transform.LocalRotation = _rotation;
        if ((Set & Parts.Scale) != 0)
            transform.LocalScale = _scale;
        if ((Set & Parts.Alpha) != 0 && fades != null)
            fades.Alpha = _alpha;
    }
}
