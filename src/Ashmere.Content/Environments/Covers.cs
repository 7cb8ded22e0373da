namespace Ashmere.Content.Environments;

using static Korvane.Engine.Color;

/// <summary>What fighters crouch behind: 1.1 m high and about 1.6 m wide, unless a prop says otherwise.</summary>
public static class Covers
{
    public static MeshBuilder Sandbags()
    {
        var mesh = new MeshBuilder();
        for (var row = 0; row < 4; row++)
        {
            for (var i = 0; i < 4 - row % 2; i++)
                mesh.Ball(
                    new(-0.66f + 0.44f * i + 0.22f * (row % 2), 0.14f + 0.26f * row, 0.03f * (i % 2)), new Vector3(0.26f, 0.16f, 0.2f),
                    row % 2 == 0 ? Hex("#B8A67C") : Hex("#A6946C"), 6, 4);
        }

        return mesh;
    }

    public static MeshBuilder Crates()
    {
        var mesh = new MeshBuilder();
        AddCrate(mesh, new(-0.4f, 0, 0), 0.76f, 4);
        AddCrate(mesh, new(0.42f, 0, 0.05f), 0.72f, -7);
        AddCrate(mesh, new(-0.1f, 0.76f, 0), 0.5f, 18);
        return mesh;
    }

    public static MeshBuilder Barrier()
    {
        var mesh = new MeshBuilder();
        mesh.Box(new(0, 0.14f, 0), new(1.8f, 0.28f, 0.6f), Hex("#B9B39F"));
        mesh.Box(new(0, 0.66f, 0), new(1.8f, 0.8f, 0.34f), Hex("#C9C2AC"), taper: 0.86f);
        for (var i = 0; i < 3; i++)
            mesh.Box(new(-0.55f + 0.55f * i, 0.72f, 0), new(0.3f, 0.2f, 0.37f), Hex("#D9A441"));
        return mesh;
    }

    /// <summary>The best that companions get: concrete with sandbags before it.</summary>
    public static MeshBuilder Bulwark() => Barrier().Add(Sandbags(), new(0, 0, 0.34f));

    /// <summary>None is red: that is the colour of barrels that go off.</summary>
    public static MeshBuilder Drums()
    {
        var mesh = new MeshBuilder();
        for (var i = 0; i < 3; i++)
        {
            var ink = i == 1 ? Hex("#7F8F7A") : Hex("#3E7C86");
            var drum = mesh.Part().Loft(
                9, ink, new(0, 0.29f), new(0.34f, 0.29f) { Ink = ink.Dark(0.8f) }, new(0.4f, 0.305f), new(0.68f, 0.29f) { Ink = ink.Dark(0.8f) },
                new(0.74f, 0.305f), new(1.02f, 0.29f));
            mesh.Add(drum, new(-0.62f + 0.62f * i, 0, 0.08f * (i % 2)), yaw: 40 * i);
        }

        return mesh;
    }

    private static void AddCrate(MeshBuilder mesh, Vector3 at, float size, float yaw)
    {
        var crate = mesh.Part().Box(new(0, size / 2, 0), new(size * 0.94f), Hex("#A98358"));
        foreach (var y in (ReadOnlySpan<float>)[0.08f, 0.92f])
            crate.Box(new(0, size * y, 0), new(size, size * 0.16f, size), Hex("#8A6642"));
        mesh.Add(crate, at, yaw);
    }
}
