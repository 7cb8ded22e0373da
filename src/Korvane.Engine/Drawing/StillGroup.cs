namespace Korvane.Engine;

using System.Numerics;
using System.Runtime.CompilerServices;

/// <summary>Still meshes that are drawn as one, because they are neighbours and of one kind.</summary>
internal sealed class StillGroup
{
    private readonly StillMeshes _all;
    private readonly List<StillMember> _members = [], _waiting = [];
    private bool _slept;

    public StillGroup(StillKind kind, StillMeshes all)
    {
        (Kind, _all) = (kind, all);
        var owner = new SceneObject("Still things") { Layer = kind.Layer };
        owner.Transform.LocalPosition = kind.Middle;
        View = new MeshView
        {
            Mesh = new Mesh("Still things") { Handed = true },
            Material = kind.Material,
            GroundOrder = kind.GroundOrder,
            Fog = kind.Fog,
            CastsShadow = kind.CastsShadow,
            Still = true,
        };
        owner.Add(View);
    }

    public StillKind Kind { get; }

    /// <summary>Shows them all. It is part of no scene.</summary>
    public MeshView View { get; }

    public bool Waits => _waiting.Count > 0;
    public bool Empty => _members.Count + _waiting.Count == 0;

    /// <summary>How many members are switched off.</summary>
    public int Sleepers { get; set; }

    /// <summary>All were switched off together, as the map is below a full screen, and are expected back together.</summary>
    public bool Sleeps => Sleepers > 0 && Sleepers == _members.Count && _waiting.Count == 0;

    /// <summary>Whether the mesh shows something that is no longer so.</summary>
    public bool Wrong { get; private set; }

    /// <summary>
    /// Looks who has changed: a few leave, but if most did, all were moved together and stay. Unless it is the group's
    /// turn, only the first is looked at, who speaks for all when the whole world moves.
    /// </summary>
    public void Check(bool turn)
    {
        if (Sleepers > 0 && !Sleeps)
            PartWithSleepers();
        // Anything may have changed meanwhile.
        turn |= _slept;
        _slept = Sleeps;
        if (_slept)
            return;
        for (var i = _waiting.Count - 1; i >= 0; i--)
        {
            if (_waiting[i].Calm == 0)
                Remove(_waiting[i]);
        }

        if (_members.Count == 0 || !(turn || _members[0].HasMoved))
            return;
        var moved = 0;
        foreach (var member in _members)
        {
            member.Check();
            moved += member.Moved ? 1 : 0;
        }

        var together = moved * 2 > _members.Count;
        Wrong |= moved > 0;
        for (var i = _members.Count - 1; i >= 0; i--)
        {
            if (_members[i].Calm == 0 && !(together && _members[i].Moved))
                Remove(_members[i]);
        }
    }

    /// <summary>Merges the member with the next <see cref="Build"/>.</summary>
    public void Add(StillMember member)
    {
        member.Group = this;
        _waiting.Add(member);
    }

    public void Remove(StillMember member)
    {
        Wrong |= member.Merged;
        member.Asleep = false;
        if (member.Merged)
            member.RestLonger();
        (member.Merged ? _members : _waiting).Remove(member);
        member.Merged = false;
        member.Group = null;
    }

    public void Build()
    {
        foreach (var member in _waiting)
        {
            member.Merged = true;
            _members.Add(member);
        }

        _waiting.Clear();
        Wrong = false;
        var count = 0;
        foreach (var member in _members)
            count += member.View.Mesh!.Vertices.Length;
        var vertices = GC.AllocateUninitializedArray<MeshVertex>(count);
        var at = 0;
        foreach (var member in _members)
        {
            Bake(member.View, vertices.AsSpan(at));
            at += member.View.Mesh!.Vertices.Length;
        }

        View.Mesh!.Set(vertices);
    }

    /// <summary>They don't come back together with the others.</summary>
    private void PartWithSleepers()
    {
        for (var i = _members.Count - 1; i >= 0; i--)
        {
            if (_members[i].Asleep)
                _all.Forget(_members[i]);
        }
    }

    [MethodImpl(Compile.AtOnce)]
    private void Bake(MeshView view, Span<MeshVertex> into)
    {
        var place = view.Transform.LocalToWorld;
        place.Translation -= Kind.Middle;
        Vector3 x = new(place.M11, place.M12, place.M13), y = new(place.M21, place.M22, place.M23), z = new(place.M31, place.M32, place.M33);
        Vector3 nx = Vector3.Cross(y, z), ny = Vector3.Cross(z, x), nz = Vector3.Cross(x, y);
        var mirrored = Vector3.Dot(x, nx) < 0;
        float side = mirrored ? -1 : 1;
        ReadOnlySpan<MeshVertex> vertices = view.Mesh!.Vertices;
        for (var i = 0; i < vertices.Length; i++)
        {
            var vertex = vertices[i];
            vertex.Position = Vector3.Transform(vertex.Position, place);
            vertex.Normal = Vector3.Normalize(nx * vertex.Normal.X + ny * vertex.Normal.Y + nz * vertex.Normal.Z) * side;
            vertex.Color = Multiply(vertex.Color, vertex.Tint switch { 1 => view.Tint1, 2 => view.Tint2, 3 => view.Tint3, _ => Color.White } * view.Color);
            vertex.Tint = 0;
            // A mirrored face keeps its outside when two of its corners change places.
            into[mirrored && i % 3 != 0 ? i - i % 3 + 3 - i % 3 : i] = vertex;
        }
    }

    private static uint Multiply(uint packed, Color color) => color == Color.White
        ? packed
        : new Color((packed & 255) / 255f * color.R, ((packed >> 8) & 255) / 255f * color.G, ((packed >> 16) & 255) / 255f * color.B, (packed >> 24) / 255f).Packed;
}

/// <summary>What meshes must have in common to be drawn as one.</summary>
internal readonly record struct StillKind(int CellX, int CellZ, Material? Material, int GroundOrder, int Layer, bool Fog, bool CastsShadow)
{
    /// <summary>The side of a cell in the world.</summary>
    public const float Cell = 100;

    public Vector3 Middle => new((CellX + 0.5f) * Cell, 0, (CellZ + 0.5f) * Cell);

    public static StillKind Of(MeshView view)
    {
        var place = view.Transform.Position;
        return new StillKind((int)MathF.Floor(place.X / Cell), (int)MathF.Floor(place.Z / Cell), view.Material, view.GroundOrder, view.Owner.Layer, view.Fog, view.CastsShadow);
    }
}
