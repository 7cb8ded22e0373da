namespace Ashmere.Content.Figures;

/// <summary>Hair, in the head's own place: the crown is at 1.84 m, the face looks ahead.</summary>
public static class HairStyles
{
    public static void Crop(MeshBuilder mesh, Color ink)
    {
        Nape(mesh, ink);
        mesh.Loft(8, ink, new(1.735f, 0.116f, 0.112f, -0.02f), new(1.79f, 0.112f, 0.118f, -0.008f), new(1.85f, 0.06f, 0.07f, -0.014f));
    }

    public static void Long(MeshBuilder mesh, Color ink)
    {
        Nape(mesh, ink);
        mesh.Loft(8, ink, new(1.735f, 0.118f, 0.114f, -0.022f), new(1.8f, 0.116f, 0.124f, -0.004f), new(1.862f, 0.06f, 0.07f, -0.014f));
        mesh.Box(new(-0.112f, 1.6f, -0.02f), new(0.034f, 0.28f, 0.1f), ink);
        mesh.Box(new(0.112f, 1.6f, -0.02f), new(0.034f, 0.28f, 0.1f), ink);
        mesh.Box(new(0, 1.56f, -0.1f), new(0.22f, 0.32f, 0.07f), ink);
    }

    public static void Bob(MeshBuilder mesh, Color ink)
    {
        Nape(mesh, ink);
        mesh.Loft(8, ink, new(1.73f, 0.12f, 0.114f, -0.02f), new(1.8f, 0.12f, 0.126f, -0.002f), new(1.862f, 0.07f, 0.08f, -0.014f));
        mesh.Box(new(-0.116f, 1.665f, -0.012f), new(0.034f, 0.16f, 0.13f), ink);
        mesh.Box(new(0.116f, 1.665f, -0.012f), new(0.034f, 0.16f, 0.13f), ink);
        mesh.Box(new(-0.03f, 1.765f, 0.105f), new(0.15f, 0.04f, 0.04f), ink);
    }

    public static void Bun(MeshBuilder mesh, Color ink)
    {
        Nape(mesh, ink);
        mesh.Loft(8, ink, new(1.74f, 0.114f, 0.112f, -0.02f), new(1.8f, 0.108f, 0.114f, -0.01f), new(1.852f, 0.06f, 0.07f, -0.02f));
        mesh.Ball(new(0, 1.89f, -0.06f), new Vector3(0.06f, 0.055f, 0.06f), ink);
    }

    public static void Mohawk(MeshBuilder mesh, Color ink)
    {
        for (var i = 0; i < 5; i++)
            mesh.Box(new(0, 1.85f - 0.012f * MathF.Abs(i - 1.6f), 0.08f - 0.05f * i), new(0.035f, 0.1f, 0.056f), ink, taper: 0.5f);
    }

    public static void Plaits(MeshBuilder mesh, Color ink)
    {
        Crop(mesh, ink);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            for (var i = 0; i < 4; i++)
                mesh.Ball(new(side * (0.11f + 0.012f * i), 1.64f - 0.062f * i, 0.01f + 0.016f * i), 0.036f - 0.004f * i, ink, 6, 4);
        }
    }

    public static void Curls(MeshBuilder mesh, Color ink)
    {
        Nape(mesh, ink);
        mesh.Ball(new(0, 1.82f, -0.03f), new Vector3(0.15f, 0.1f, 0.15f), ink, 8);
        for (var i = 0; i < 7; i++)
        {
            (var sin, var cos) = MathF.SinCos((i - 3) * 0.62f);
            mesh.Ball(new(sin * 0.135f, 1.77f - 0.02f * (i % 2), -0.03f - cos * 0.11f), 0.062f, ink, 6, 4);
        }
    }

    public static void Ponytail(MeshBuilder mesh, Color ink)
    {
        Crop(mesh, ink);
        mesh.Tube(6, ink, new(new(0, 1.8f, -0.12f), 0.03f), new(new(0, 1.78f, -0.2f), 0.05f), new(new(0, 1.62f, -0.23f), 0.04f), new(new(0, 1.5f, -0.19f), 0.008f));
    }

    /// <summary>Strands in two shades down to the collar: under a hat, the back of the head is still plainly hair.</summary>
    public static void Strands(MeshBuilder mesh, Color ink)
    {
        Crop(mesh, ink);
        for (var i = -2; i <= 2; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * 0.55f);
            Vector3 At(float height) => new(sin * 0.086f, height, -0.045f - cos * 0.068f);
            mesh.Tube(5, i % 2 == 0 ? ink : ink.Dark(0.82f), new(At(1.75f), 0.03f), new(At(1.66f), 0.04f), new(At(1.585f - 0.014f * (i & 1)), 0.024f));
        }
    }

    private static void Nape(MeshBuilder mesh, Color ink) =>
        mesh.Loft(8, ink, new(1.6f, 0.07f, 0.05f, -0.065f), new(1.66f, 0.1f, 0.075f, -0.05f), new(1.74f, 0.112f, 0.09f, -0.035f));
}
