namespace Ashmere.Content.Environments;

using static Korvane.Engine.Color;

/// <summary>The old harbour behind every cup: a quay with room for a team, water, and what stands on the other side.</summary>
internal static class CupPlace
{
    /// <summary>Where the three of a team stand, and where they look.</summary>
    public static readonly (float X, float Z, float Yaw)[] Team = [(-1.13f, 3.9f, 170), (0, 3.7f, 180), (1.13f, 3.9f, 190)];

    /// <summary>A row of hills in white, for the colours of any hour.</summary>
    public static Mesh Hills(bool far)
    {
        var mesh = new MeshBuilder { Grain = 0 };
        if (far)
            Shore.AddHills(mesh, 150, White, Shore.FarHeights, 0.75f);
        else
            Shore.AddHills(mesh, 118, White, Shore.Heights, 0.5f);
        return mesh.ToMesh("CupHills");
    }

    public static MeshBuilder Harbour()
    {
        var mesh = new MeshBuilder();
        Color brick = Hex("#6E4238"), dark = Hex("#4B3A42"), roof = Hex("#3A2F3A");
        float[] widths = [6.5f, 5, 7.5f, 5.5f, 6, 8, 5];
        float x = -46;
        for (var i = 0; i < 17; i++)
        {
            float width = widths[i % 7], height = 6.5f + i * 5 % 7 * 1.1f;
            // The sun sets in the gap.
            if (x is <= -9 or >= 4)
                mesh.Add(
                    new HouseLook(i % 3 == 0 ? Hex("#7A5A50") : brick, i % 2 == 0 ? roof : dark)
                    {
                        Width = width * 0.94f, Depth = 8, Height = height, RoofHeight = 2.6f, Lit = 0.35f, Seed = i * 3 + 1
                    }.Build(), new(x + width / 2, -0.6f, 98 + i % 3), yaw: 180);
            x += width;
        }

        Crane(mesh, new(-17, -0.4f, 92), 14, 25, 28);
        Crane(mesh, new(16, -0.4f, 96), 17, 27, 152);
        Crane(mesh, new(27, -0.4f, 104), 15, 24, 140);
        mesh.Add(new MeshBuilder().Box(new(0, 9, 0), new(3.6f, 18, 3.6f), Hex("#6E5750")).Loft(4, roof, new(18, 2.8f), new(28, 0.05f)), new(-8.5f, -1, 122), yaw: -29);
        Ship(mesh, new(10.5f, -0.5f, 62), yaw: 66, roll: 9);
        return Piles(mesh);
    }

    public static Mesh Dead() => Shore.Dead("CupDead", [(RotlingType.Slim, -3.4f, 26, -10), (RotlingType.Regular, 3.1f, 29, -16), (RotlingType.Tank, 7.4f, 40, 6)]);

    public static MeshBuilder Quay()
    {
        var mesh = new MeshBuilder();
        var stone = Hex("#6E5F58");
        for (var row = 0; row < 9; row++)
        {
            for (var i = -14; i < 14; i++)
                mesh.Box(
                    new(i * 1.1f + (row % 2 == 0 ? 0.55f : 0), -0.1f, -1.4f + row * 0.72f), new(1.07f, 0.2f, 0.69f),
                    Lerp(stone, Hex("#57504E"), (row * 7 + i * 5 + 100) % 5 * 0.14f));
        }

        mesh.Box(new(0, -0.06f, 5.1f), new(32, 0.28f, 0.4f), Hex("#8A7466"));
        mesh.Box(new(0, -0.24f, 1.4f), new(32, 0.2f, 7), stone.Dark(0.7f));
        for (var i = -3; i <= 3; i += 2)
            mesh.Add(mesh.Part().Loft(8, Hex("#2E2A2E"), new(0, 0.17f), new(0.36f, 0.13f), new(0.38f, 0.22f), new(0.5f, 0.2f)), new(i * 2.1f, 0.05f, 5));
        return mesh;
    }

    /// <summary>Lies under somebody of the team, who has a light of his own.</summary>
    public static Mesh Shade()
    {
        Span<Vector2> edge = stackalloc Vector2[14];
        for (var i = 0; i < edge.Length; i++)
            edge[i] = new Vector2(0.12f + MathF.Cos(i * MathF.Tau / edge.Length) * 0.52f, -0.05f + MathF.Sin(i * MathF.Tau / edge.Length) * 0.3f);
        return new MeshBuilder { Grain = 0 }.Ground(Hex("#2B2427"), 0.035f, edge).ToMesh("CupShade");
    }

    private static MeshBuilder Piles(MeshBuilder mesh)
    {
        for (var i = 0; i < 7; i++)
            mesh.Limb(new(-13 + i * 1.5f, -1, 40 + i % 3 * 2), new(-13 + i * 1.5f + i % 2 * 0.3f, 1.6f + i % 3 * 0.4f, 40 + i % 3 * 2), 0.22f, 0.2f, Hex("#3E2E2C"), 6);
        return mesh;
    }

    private static void Crane(MeshBuilder mesh, Vector3 at, float height, float reach, float yaw)
    {
        var iron = Hex("#5A3438");
        var crane = mesh.Part();
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            crane.Limb(new(side * 2.2f, 0, -1.8f), new(side * 1.1f, height, -0.8f), 0.34f, 0.28f, iron, 4);
            crane.Limb(new(side * 2.2f, 0, 1.8f), new(side * 1.1f, height, 0.8f), 0.34f, 0.28f, iron, 4);
            crane.Limb(new(side * 2, height * 0.12f, -1.7f), new(-side * 1.5f, height * 0.62f, -1.2f), 0.14f, 0.14f, iron, 4);
        }

        crane.Box(new(0, height + 1.2f, 0), new(3.6f, 2.4f, 3), Hex("#8E4A3A"));
        crane.Limb(new(0.8f, height + 2, 0), new(reach * 0.62f, height + reach * 0.5f, 0), 0.36f, 0.14f, iron, 4);
        crane.Limb(new(-0.8f, height + 2, 0), new(-0.6f, height + 6, 0), 0.2f, 0.14f, iron, 4);
        crane.Limb(new(-0.6f, height + 6, 0), new(reach * 0.62f, height + reach * 0.5f, 0), 0.07f, 0.07f, iron, 3);
        crane.Limb(new(reach * 0.62f, height + reach * 0.5f, 0), new(reach * 0.62f, height - 2, 0), 0.06f, 0.06f, iron, 3);
        crane.Box(new(reach * 0.62f, height - 2.5f, 0), new(0.7f, 1, 0.5f), iron);
        mesh.Add(crane, at, yaw: yaw);
    }

    private static void Ship(MeshBuilder mesh, Vector3 at, float yaw, float roll)
    {
        var hull = Hex("#4A3038");
        var ship = mesh.Part();
        ship.Box(new(0, 0.9f, 0), new(3.2f, 2.6f, 11), hull, taper: 1.12f);
        ship.Box(new(0, 1, 6.2f), new(1.5f, 2.6f, 2), hull, taper: 1.1f);
        ship.Box(new(0, 3.4f, -2.8f), new(2.4f, 2.4f, 3.4f), Hex("#7A6257"));
        ship.Box(new(0, 4.9f, -2.4f), new(2, 0.8f, 2.2f), Hex("#8E4A3A"));
        ship.Limb(new(0, 2, 2.6f), new(0, 9, 2.8f), 0.14f, 0.08f, hull, 5);
        ship.Limb(new(0, 3, 2.6f), new(0, 6.6f, 6), 0.08f, 0.05f, hull, 4);
        ship.Limb(new(0, 4.6f, -3.6f), new(0, 7, -3.8f), 0.3f, 0.3f, Hex("#5A3438"), 7);
        mesh.Add(ship, at, yaw: yaw, roll: roll);
    }
}
