namespace Ashmere.Content.Weapons;

using static Korvane.Engine.Color;

/// <summary>A chest in two parts, so that the lid can turn about its hinge. Its colour and the pips on its lid tell what kind it is.</summary>
public static class ChestLook
{
    public const float Width = 1.3f, Depth = 0.86f, Height = 0.62f;

    /// <summary>The lid's own place: the upper edge at the back.</summary>
    public static readonly Vector3 Hinge = new(0, Height, -Depth / 2);

    /// <summary>Where a sign goes on the front, below the lock.</summary>
    public static readonly Vector3 Emblem = new(0, 0.25f, Depth / 2 + 0.012f);

    /// <summary>Where a pattern goes on the wood, and which way it looks, in degrees.</summary>
    public static readonly (Vector3 Place, float Yaw)[] Prints =
    [
        .. ((ReadOnlySpan<float>)[0.2f, 0.43f]).ToArray().SelectMany(y => (IEnumerable<(Vector3, float)>)
        [
            (new(-0.29f, y, Depth / 2 + 0.01f), 0), (new(0.29f, y, Depth / 2 + 0.01f), 0),
            .. ((float[])[-0.26f, 0, 0.26f]).SelectMany(z => ((float[])[-1, 1]).Select(side => (new Vector3(side * (Width / 2 + 0.01f), y, z), side * 90))),
        ]),
    ];

    private const float HalfWidth = Width / 2, HalfDepth = Depth / 2, Band = 0.46f;

    /// <param name="ink">Of the wood.</param>
    /// <param name="fittings">Of the lock and what belongs to it.</param>
    /// <param name="bands">Of what holds the wood together.</param>
    /// <param name="emblem">Of a sun behind the lock; null for none.</param>
    /// <param name="light">Of what lies inside.</param>
    public static MeshBuilder Body(Color ink, Color? fittings = null, Color? bands = null, Color? emblem = null, Color? light = null)
    {
        (var brass, var gun) = (fittings ?? Inks.Brass, bands ?? Inks.Gun);
        var mesh = new MeshBuilder();
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            mesh.Sheet(
                ink, new(-HalfWidth, 0, side * HalfDepth), new(HalfWidth, 0, side * HalfDepth), new(HalfWidth, Height, side * HalfDepth),
                new(-HalfWidth, Height, side * HalfDepth));
            mesh.Sheet(
                ink, new(side * HalfWidth, 0, -HalfDepth), new(side * HalfWidth, 0, HalfDepth), new(side * HalfWidth, Height, HalfDepth),
                new(side * HalfWidth, Height, -HalfDepth));
            // Before and behind the wood: an open chest has nothing across its mouth.
            foreach (var end in (ReadOnlySpan<int>)[-1, 1])
                mesh.Box(new(side * Band, Height / 2, end * (HalfDepth + 0.0175f)), new(0.12f, Height + 0.02f, 0.035f), gun);
        }

        mesh.Box(new(0, 0.04f, 0), new(Width + 0.07f, 0.1f, Depth + 0.07f), gun);
        mesh.Box(new(0, Height - 0.04f, HalfDepth + 0.02f), new(Width + 0.05f, 0.08f, 0.02f), brass);
        mesh.Box(new(0, Height - 0.1f, HalfDepth + 0.06f), new(0.2f, 0.24f, 0.05f), brass);
        mesh.Box(new(0, Height - 0.12f, HalfDepth + 0.09f), new(0.05f, 0.09f, 0.03f), Inks.Ink);
        if (emblem is { } sun)
        {
            Span<Vector3> edge = stackalloc Vector3[12];
            for (var i = 0; i < edge.Length; i++)
            {
                (var sin, var cos) = MathF.SinCos(i * MathF.Tau / edge.Length);
                edge[i] = new(0.19f * cos, 0.3f + 0.19f * sin, HalfDepth + 0.01f);
            }

            mesh.Face(Vector3.Zero, sun, edge);
        }

        // What lies inside lights up the player's face.
        mesh.Glow = 1;
        var fill = Height - 0.12f;
        mesh.Ground(light ?? Hex("#FFD98A"), fill, new(-HalfWidth, -HalfDepth), new(HalfWidth, -HalfDepth), new(HalfWidth, HalfDepth), new(-HalfWidth, HalfDepth));
        return mesh;
    }

    /// <summary>Around the hinge as its origin, shut.</summary>
    public static MeshBuilder Lid(Color ink, Color? bands = null, int pips = 0)
    {
        var gun = bands ?? Inks.Gun;
        var mesh = new MeshBuilder();
        const int Staves = 7;
        for (var i = 0; i < Staves; i++)
        {
            (var y, var z) = Arch(i);
            (var nextY, var nextZ) = Arch(i + 1);
            mesh.Sheet(ink, new(-HalfWidth, y, z), new(HalfWidth, y, z), new(HalfWidth, nextY, nextZ), new(-HalfWidth, nextY, nextZ));
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                var band = side * Band;
                mesh.Face(
                    new(band, 0, HalfDepth), gun, new(band - 0.06f, y + 0.025f, z), new(band + 0.06f, y + 0.025f, z),
                    new(band + 0.06f, nextY + 0.025f, nextZ), new(band - 0.06f, nextY + 0.025f, nextZ));
                mesh.Sheet(ink.Dark(0.85f), new(side * HalfWidth, 0, HalfDepth), new(side * HalfWidth, y, z), new(side * HalfWidth, nextY, nextZ));
            }
        }

        for (var i = 0; i < pips; i++)
            AddPip(0.19f * (i - (pips - 1) / 2f));
        return mesh;

        void AddPip(float x)
        {
            (var top, var back) = Arch(Staves - 2);
            (var foot, var front) = Arch(Staves - 1);
            mesh.Face(
                new(x, 0, HalfDepth), Colors.Bone, At(-0.07f, 0.05f), At(0.07f, 0.05f), At(0.07f, 0.6f), At(0.04f, 0.95f), At(-0.04f, 0.95f), At(-0.07f, 0.6f));

            Vector3 At(float side, float up) => new(x + side, foot + up * (top - foot) + 0.01f, front + up * (back - front) + 0.01f);
        }

        static (float Y, float Z) Arch(int stave)
        {
            (var sin, var cos) = MathF.SinCos(stave * MathF.PI / Staves);
            return (sin * 0.34f, HalfDepth - cos * HalfDepth);
        }
    }
}
