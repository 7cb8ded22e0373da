namespace Ashmere.Content.Environments;

using static Korvane.Engine.Color;

/// <summary>What stands about in streets, yards and parks. Human size, feet at the origin, the front ahead.</summary>
public static class Props
{
    public static MeshBuilder RoundTree(Color crown, int seed = 0)
    {
        var mesh = Trunk();
        mesh.Ball(new(0, 2.1f, 0), new Vector3(1.1f, 1, 1.05f), crown, 6, 4, seed * 0.9f);
        return mesh.Ball(new(-0.5f, 1.7f, 0.3f), new Vector3(0.65f, 0.6f, 0.6f), Color.Lerp(crown, new Color(1, 0.9f, 0.5f), 0.12f), 6, 4);
    }

    public static MeshBuilder Fir(Color crown)
    {
        var mesh = Trunk();
        for (var i = 0; i < 3; i++)
            mesh.Loft(6, Color.Lerp(crown, new Color(0, 0.1f, 0.1f), 0.1f * (2 - i)), new(0.9f + 0.85f * i, 1.05f - 0.26f * i), new(2.2f + 0.9f * i, 0.04f));
        return mesh;
    }

    public static MeshBuilder DeadTree(int seed = 0)
    {
        var mesh = Trunk();
        var chance = new Random(seed);
        var bark = Hex("#5A4438");
        for (var i = 0; i < 6; i++)
        {
            (var sin, var cos) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
            var height = 1 + chance.NextSingle() * 1.6f;
            mesh.Limb(new(0, height * 0.8f, 0), new(cos * 0.8f, height + 0.9f, sin * 0.8f), 0.05f, 0.01f, bark, 4);
        }

        return mesh.Limb(new(0, 1.2f, 0), new(-0.1f, 3, 0), 0.09f, 0.02f, bark, 5);
    }

    /// <summary>Somebody meant to leave: a mattress is tied to its roof. The water came first, as its tide mark tells.</summary>
    public static MeshBuilder Car(Color paint)
    {
        var mesh = new MeshBuilder();
        Color drowned = paint.Dark(0.62f), steel = Hex("#39444A"), glass = Hex("#26343A");
        mesh.Box(new(0, 0.46f, 0), new(1.75f, 0.34f, 4), drowned);
        mesh.Box(new(0, 0.64f, 0), new(1.76f, 0.035f, 4.01f), Hex("#D9D3BE"));
        mesh.Box(new(0, 0.74f, 0), new(1.75f, 0.17f, 4), paint, taper: 0.95f);
        mesh.Box(new(0, 1.05f, -0.2f), new(1.5f, 0.5f, 2.1f), glass, taper: 0.82f);
        mesh.Box(new(0, 1.31f, -0.2f), new(1.24f, 0.05f, 1.74f), paint);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            foreach (var z in (ReadOnlySpan<float>)[1.25f, -1.25f])
            {
                mesh.Limb(new(0.75f * side, 0.33f, z), new(0.9f * side, 0.33f, z), 0.33f, 0.33f, Hex("#1E2422"), 9);
                mesh.Limb(new(0.9f * side, 0.33f, z), new(0.92f * side, 0.33f, z), 0.17f, 0.15f, Hex("#8D968F"), 7);
            }

            // Posts divide the windows.
            mesh.Limb(new(0.74f * side, 0.82f, -1.22f), new(0.61f * side, 1.3f, -1.04f), 0.035f, 0.03f, paint, 4);
            mesh.Limb(new(0.74f * side, 0.82f, 0.82f), new(0.61f * side, 1.3f, 0.64f), 0.035f, 0.03f, paint, 4);
            mesh.Box(new(0.68f * side, 0.74f, -2.01f), new(0.26f, 0.13f, 0.05f), side > 0 ? Hex("#D13448") : Hex("#5B2B30"));
            mesh.Box(new(0.6f * side, 0.72f, 2.01f), new(0.35f, 0.15f, 0.04f), side > 0 ? Hex("#E8DCC2") : Hex("#5B5148"));
            mesh.Box(new(0, 0.38f, 2.02f * side), new(1.7f, 0.14f, 0.12f), steel);
        }

        mesh.Box(new(0, 0.53f, -2.02f), new(0.5f, 0.12f, 0.03f), Hex("#E8DCC2"));
        mesh.Box(new(0.06f, 1.43f, -0.22f), new(1.15f, 0.17f, 1.9f), Hex("#D8C7A6"), taper: 0.94f);
        foreach (var z in (ReadOnlySpan<float>)[-0.8f, 0.35f])
            mesh.Box(new(0.06f, 1.43f, z), new(1.2f, 0.2f, 0.05f), Hex("#C8553A"));
        // Weed that the water left hangs from the boot.
        foreach ((var x, var length) in (ReadOnlySpan<(float, float)>)[(-0.42f, 0.3f), (-0.34f, 0.46f), (-0.24f, 0.24f)])
            mesh.Box(new(x, 0.83f - length / 2, -2.03f), new(0.06f, length, 0.03f), Hex("#5E7A3A"), taper: 1.4f);
        return mesh;
    }

    /// <summary>A street lamp whose arm reaches out to the right.</summary>
    public static MeshBuilder Lamp(bool lit)
    {
        var mesh = new MeshBuilder();
        mesh.Limb(Vector3.Zero, new(0, 5.4f, 0), 0.07f, 0.05f, Inks.Gun, 5);
        mesh.Limb(new(0, 5.4f, 0), new(1.1f, 5.7f, 0), 0.05f, 0.04f, Inks.Gun, 4);
        mesh.Glow = lit ? 1 : 0;
        return mesh.Box(new(1.2f, 5.65f, 0), new(0.5f, 0.1f, 0.2f), lit ? Inks.Lantern : Inks.Steel);
    }

    /// <summary>Boards along the x axis, about the origin.</summary>
    public static MeshBuilder Fence(float length)
    {
        var mesh = new MeshBuilder();
        var boards = (int)(length / 0.55f);
        for (var i = 0; i < boards; i++)
        {
            // Nobody has mended it for years.
            var worn = i * 7 % 5 * 0.05f;
            mesh.Box(new((i + 0.5f) * length / boards - length / 2, 0.5f - worn / 2, 0), new(0.42f, 1 - worn, 0.06f), i % 3 == 0 ? Hex("#8A6A4C") : Hex("#B79A74"));
        }

        return mesh.Box(new(0, 0.72f, -0.04f), new(length, 0.1f, 0.04f), Hex("#8A6A4C"));
    }

    /// <summary>A milestone with a round top: the shape that the whole game is built on.</summary>
    /// <param name="mark">The colour of the half sun above two lines of water, or none.</param>
    public static MeshBuilder Waystone(Color stone, Color? mark = null)
    {
        var mesh = new MeshBuilder();
        mesh.Box(new(0, 0.33f, 0), new(0.56f, 0.66f, 0.2f), stone);
        var top = mesh.Part().Loft(16, stone, new(-0.1f, 0.28f), new(0.1f, 0.28f));
        mesh.Add(top, new(0, 0.66f, 0), pitch: 90);
        mesh.Box(new(0, 0.05f, 0), new(0.74f, 0.1f, 0.36f), stone.Dark(0.8f));
        if (mark is not { } ink)
            return mesh;
        mesh.Glow = 1;
        Span<Vector3> sun = stackalloc Vector3[13];
        for (var i = 0; i < sun.Length; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.PI / 12);
            sun[i] = new Vector3(cos * 0.13f, 0.56f + sin * 0.13f, 0.115f);
        }

        mesh.Face(Vector3.Zero, ink, sun);
        mesh.Box(new(0, 0.512f, 0.11f), new(0.34f, 0.025f, 0.01f), ink);
        return mesh.Box(new(0, 0.457f, 0.11f), new(0.2f, 0.025f, 0.01f), ink);
    }

    /// <summary>A burning lantern to carry. Its light is the origin, its handle above.</summary>
    public static MeshBuilder Lantern()
    {
        var mesh = new MeshBuilder { Glow = 1 };
        mesh.Box(Vector3.Zero, new(0.11f, 0.15f, 0.11f), Inks.Lantern);
        mesh.Glow = 0;
        mesh.Box(new(0, 0.095f, 0), new(0.15f, 0.035f, 0.15f), Inks.Gun);
        mesh.Box(new(0, -0.095f, 0), new(0.16f, 0.035f, 0.16f), Inks.Gun);
        return mesh.Limb(new(0, 0.1f, 0), new(0, 0.22f, 0), 0.008f, 0.008f, Inks.Gun, 4);
    }

    private static MeshBuilder Trunk() => new MeshBuilder().Limb(Vector3.Zero, new(0, 1.3f, 0), 0.14f, 0.09f, Hex("#6B4B38"), 5);
}
