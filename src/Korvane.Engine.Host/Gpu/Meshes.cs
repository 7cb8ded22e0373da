/*
 * Uploads a mesh to a vertex array when it is first asked for and again when its version differs,
 * and sweeps out old entries on every sixtieth EndFrame. Of stamps each entry with the frame
 * counter that EndFrame advances, and the sweep measures age by it.
 */
namespace Korvane.Engine.Host;

using System.Runtime.CompilerServices;

/// <summary>Keeps a copy of each mesh in use in the graphics memory, and drops it when nobody draws it any longer.</summary>
internal sealed class Meshes
{
    private const int Patience = 600;
    /// <summary>
    /// Has to match the layout of MeshVertex: 12 + 12 + 4 + 4 bytes.
    /// </summary>
    private static readonly int[] s_parts = [3, 3, -4, -4];
    private readonly Dictionary<Mesh, Entry> _entries = new(ReferenceEqualityComparer.Instance);
    private readonly List<Mesh> _leaving = [];
    private int _frame;

    public VertexArray Of(Mesh mesh)
    {
        if (!_entries.TryGetValue(mesh, out var entry))
            _entries.Add(mesh, entry = new Entry(new VertexArray(Unsafe.SizeOf<MeshVertex>(), s_parts)));
        entry.LastUse = _frame;
        if (entry.Version != mesh.Version)
        {
            // A mesh that changes once will change again.
            entry.Vertices.Set<MeshVertex>(mesh.Vertices, often: entry.Version >= 0);
            entry.Version = mesh.Version;
            mesh.HandOver();
        }

        return entry.Vertices;
    }

    public void EndFrame()
    {
        if (++_frame % 60 != 0)
            return;
        foreach ((var mesh, var entry) in _entries)
        {
            // Last used in frame 10, a mesh survives the sweep at 600 and goes at 660. While
            // Handed is true, age doesn't count.
            if (mesh.Released || (!mesh.Handed && _frame - entry.LastUse > Patience))
                _leaving.Add(mesh);
        }

        foreach (var mesh in _leaving)
        {
            _entries.Remove(mesh, out var entry);
            entry!.Vertices.Dispose();
        }

        _leaving.Clear();
    }

    private sealed class Entry(VertexArray vertices)
    {
        public readonly VertexArray Vertices = vertices;
        public int Version = -1;
        public int LastUse;
    }
}
