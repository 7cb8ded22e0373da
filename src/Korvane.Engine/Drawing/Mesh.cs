namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// Triangles in groups of three vertices, clockwise as seen from outside (left-handed). Any number of them. A mesh is
/// shared by all who draw it; change its vertices through <see cref="Set"/>.
/// </summary>
public sealed class Mesh
{
    public Mesh(string name = "", MeshVertex[]? vertices = null)
    {
        Name = name;
        Set(vertices ?? []);
    }

    public string Name { get; }

    /// <summary>Empty once they are <see cref="Handed"/> over.</summary>
    public MeshVertex[] Vertices { get; private set; } = [];

    /// <summary>How many vertices it has, wherever they are.</summary>
    public int Count { get; private set; }

    /// <summary>Nobody but the renderer reads the vertices, so they needn't stay in memory beside its copy.</summary>
    public bool Handed { get; init; }

    public Vector3 Min { get; private set; }
    public Vector3 Max { get; private set; }

    /// <summary>The inverse places of the bones in the mesh's own pose; empty for a rigid mesh.</summary>
    public Matrix4x4[] BindPoses { get; init; } = [];

    /// <summary>Grows with each change, so that the renderer knows when to upload again.</summary>
    public int Version { get; private set; }

    /// <summary>True once nobody will draw it again: the renderer then frees what it holds for it.</summary>
    public bool Released { get; private set; }

    public void Set(MeshVertex[] vertices)
    {
        (Vertices, Count) = (vertices, vertices.Length);
        Version++;
        if (vertices.Length == 0)
        {
            Min = Max = Vector3.Zero;
            return;
        }

        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (ref readonly var vertex in vertices.AsSpan())
        {
            min = Vector3.Min(min, vertex.Position);
            max = Vector3.Max(max, vertex.Position);
        }

        Min = min;
        Max = max;
    }

    /// <summary>The renderer has them now, and keeps them until the next <see cref="Set"/> or <see cref="Release"/>.</summary>
    public void HandOver()
    {
        if (Handed)
            Vertices = [];
    }

    public void Release() => Released = true;
}
