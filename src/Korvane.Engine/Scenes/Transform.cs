namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// Place, turn and size of a scene object relative to its parent, and the hierarchy itself.
/// Left-handed: x right or east, y up, z ahead or north; angles in degrees, yaw clockwise from above.
/// </summary>
public class Transform
{
    private readonly List<Transform> _children = [];
    private Transform? _parent;
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _world = Matrix4x4.Identity;
    private bool _dirty = true;

    /// <summary>The scene object that this places. Set once, by that object.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    public IReadOnlyList<Transform> Children => _children;
    public int ChildCount => _children.Count;

    public Transform? Parent
    {
        get => _parent;
        set => SetParent(value, keepWorld: true);
    }

    public Transform Root => _parent?.Root ?? this;

    private int Depth => _parent == null ? 0 : _parent.Depth + 1;

    /// <summary>The place among the siblings, which is also the order of layout and drawing.</summary>
    public int SiblingIndex
    {
        get => _parent?._children.IndexOf(this) ?? Owner.Scene?.IndexOf(Owner) ?? 0;
        set
        {
            if (_parent == null)
            {
                Owner.Scene?.Move(Owner, value);
                return;
            }

            _parent._children.Remove(this);
            _parent._children.Insert(Math.Clamp(value, 0, _parent._children.Count), this);
            _parent.OnChildrenChanged();
        }
    }

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            if (_localPosition == value)
                return;
            _localPosition = value;
            MarkDirty();
            OnMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            if (_localRotation == value)
                return;
            _localRotation = value;
            MarkDirty();
            OnMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            if (_localScale == value)
                return;
            _localScale = value;
            MarkDirty();
            OnMoved();
        }
    }

    /// <summary>Degrees about x (pitch, negative looks up), y (yaw) and z (roll), applied in the order z, x, y.</summary>
    public Vector3 LocalAngles
    {
        get => Angles.FromRotation(_localRotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Matrix4x4 LocalToWorld
    {
        get
        {
            if (_dirty)
            {
                _world = Matrix4x4.CreateScale(_localScale) * Matrix4x4.CreateFromQuaternion(_localRotation);
                _world.Translation = _localPosition;
                if (_parent != null)
                    _world *= _parent.LocalToWorld;
                _dirty = false;
            }

            return _world;
        }
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = _parent == null ? value : Vector3.Transform(value, _parent.WorldToLocal);
    }

    public Quaternion Rotation
    {
        // Quaternions multiply from the right: the parent's turn comes last.
        get => _parent == null ? _localRotation : _parent.Rotation * _localRotation;
        set => LocalRotation = _parent == null ? value : Quaternion.Inverse(_parent.Rotation) * value;
    }

    /// <summary>The size of a unit along each own axis, as seen in the world.</summary>
    public Vector3 WorldScale
    {
        get
        {
            var m = LocalToWorld;
            return new Vector3(
                new Vector3(m.M11, m.M12, m.M13).Length(),
                new Vector3(m.M21, m.M22, m.M23).Length(),
                new Vector3(m.M31, m.M32, m.M33).Length());
        }
    }

    public Matrix4x4 WorldToLocal => Matrix4x4.Invert(LocalToWorld, out var inverse) ? inverse : Matrix4x4.Identity;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 ToWorld(Vector3 localPoint) => Vector3.Transform(localPoint, LocalToWorld);
    public Vector3 ToLocal(Vector3 worldPoint) => Vector3.Transform(worldPoint, WorldToLocal);

    public void LookAt(Vector3 target)
    {
        if (Vector3.DistanceSquared(target, Position) > 1e-10f)
            Rotation = Angles.Look(target - Position);
    }

    /// <summary>Moves the object below another one, keeping either its place in the world or its local placement.</summary>
    public void SetParent(Transform? parent, bool keepWorld)
    {
        if (parent == _parent)
            return;
        if (parent != null && parent.IsBelow(this))
            throw new InvalidOperationException($"'{Owner.Name}' can't become a child of its own child '{parent.Owner.Name}'.");

        var position = Position;
        var rotation = Rotation;
        var scale = WorldScale;
        var old = _parent;

        old?._children.Remove(this);
        if (old == null)
            Owner.Scene?.RemoveRoot(Owner);
        _parent = parent;
        parent?._children.Add(this);
        MarkDirty();

        if (keepWorld)
        {
            var outer = parent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(Divide(scale.X, outer.X), Divide(scale.Y, outer.Y), Divide(scale.Z, outer.Z));
            Rotation = rotation;
            Position = position;
        }

        OnParentChanged(keepWorld);
        old?.OnChildrenChanged();
        parent?.OnChildrenChanged();
        Owner.ParentChanged(old?.Owner, parent?.Owner);

        static float Divide(float a, float b) => b == 0 ? a : a / b;
    }

    /// <summary>True for the transform itself and for everything under it.</summary>
    public bool IsBelow(Transform other)
    {
        for (var at = this; at != null; at = at._parent)
        {
            if (at == other)
                return true;
        }

        return false;
    }

    /// <summary>Below 0 when the first comes earlier in the tree: parents before children, then siblings in their order.</summary>
    public static int ComparePlaces(Transform a, Transform b)
    {
        int depthA = a.Depth, depthB = b.Depth;
        var deeper = depthA - depthB;
        for (; depthA > depthB; depthA--)
            a = a._parent!;
        for (; depthB > depthA; depthB--)
            b = b._parent!;
        if (a == b)
            return deeper;
        while (a._parent != b._parent)
        {
            a = a._parent!;
            b = b._parent!;
        }

        return a.SiblingIndex - b.SiblingIndex;
    }

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;
    public void SetAsFirstSibling() => SiblingIndex = 0;

    /// <summary>After a new parent was set and before the components of either side hear of it.</summary>
    private protected virtual void OnParentChanged(bool keptWorld)
    {
    }

    /// <summary>After a child came, went or changed its place among the others.</summary>
    private protected virtual void OnChildrenChanged() => Owner.ChildrenChanged();

    /// <summary>After the local placement was set from outside.</summary>
    private protected virtual void OnMoved()
    {
    }

    /// <summary>After the object itself was switched on or off.</summary>
    internal virtual void OnActiveChanged()
    {
    }

    /// <summary>A fresh transform of the same kind with the same local placement.</summary>
    internal virtual Transform CopyPlacement()
    {
        var copy = new Transform();
        copy.TakePlacement(this);
        return copy;
    }

    protected void TakePlacement(Transform from)
    {
        _localPosition = from._localPosition;
        _localRotation = from._localRotation;
        _localScale = from._localScale;
    }

    /// <summary>Sets the position without <see cref="OnMoved"/>.</summary>
    private protected void Place(Vector3 localPosition)
    {
        _localPosition = localPosition;
        MarkDirty();
    }

    protected void MarkDirty()
    {
        if (_dirty)
            return;
        _dirty = true;
        foreach (var child in _children)
            child.MarkDirty();
    }
}
