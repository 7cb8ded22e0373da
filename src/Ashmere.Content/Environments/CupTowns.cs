namespace Ashmere.Content.Environments;

using static Korvane.Engine.Color;

/// <summary>What stands beyond the water where a cup is held, by the id of its background. The sky over the middle stays free.</summary>
internal static class CupTowns
{
    private static readonly Dictionary<string, Func<MeshBuilder>> s_all = new() { ["Harbour"] = CupPlace.Harbour, ["Canal"] = Canal, ["Island"] = Island };

    public static IReadOnlyCollection<string> Ids => s_all.Keys;

    /// <summary>The harbour for a background that nobody has built.</summary>
    public static string Known(string id) => s_all.ContainsKey(id) ? id : "Harbour";

    public static MeshBuilder Of(string id) => s_all[Known(id)]();

    /// <summary>Merchants' houses with steps up to the ridge, a bridge, and the barge that sells flowers.</summary>
    private static MeshBuilder Canal()
    {
        var mesh = new MeshBuilder { Grain = 0.03f };
        ReadOnlySpan<string> walls = ["#B4634A", "#E8D9B8", "#7E8F84", "#C98A5E", "#94503F", "#D9C08C", "#5F7A7C"];
        float x = -50;
        for (var i = 0; i < 21; i++)
        {
            var width = 4.1f + i * 5 % 4 * 0.45f;
            Gable(mesh, new(x + width / 2, -0.5f, 80 + i % 2), width * 0.96f, 8.4f + i * 7 % 5 * 0.9f, Hex(walls[i % 7]), i);
            x += width;
        }

        mesh.Box(new(0, 0.2f, 74), new(110, 1.6f, 1), Hex("#8A7C6C"), top: Hex("#B5A78F"));
        foreach ((var at, var size) in (ReadOnlySpan<(float, float)>)[(-17, 2.1f), (-11.5f, 1.7f), (12, 2), (18.5f, 1.8f), (25, 2.2f), (-25, 2)])
            mesh.Add(Props.RoundTree(Hex("#6F9A4E"), (int)at), new(at, 0.9f, 74.5f), scale: size);
        Bridge(mesh, new(-3, 0, 58), 17);
        mesh.Add(Dressing.Boat(Hex("#3E7C86")), new(9.5f, 0.1f, 46), yaw: 82, scale: 2.6f);
        for (var i = 0; i < 9; i++)
            mesh.Ball(new(6.5f + i * 0.72f, 1.75f + i % 2 * 0.2f, 46), 0.42f, Hex(i % 3 == 0 ? "#E4573A" : i % 3 == 1 ? "#F2B84B" : "#F3EAD6"), 5, 3);
        return mesh;
    }

    private static void Gable(MeshBuilder mesh, Vector3 foot, float width, float height, Color wall, int seed)
    {
        var house = mesh.Part();
        var trim = wall.Light(0.35f);
        house.Box(new(0, height / 2, 0), new(width, height, 6), wall);
        var steps = 3 + seed % 2;
        for (var i = 1; i <= steps; i++)
        {
            float share = 1 - i / (steps + 0.7f), y = height + (i - 0.5f) * 0.85f;
            house.Box(new(0, y, -2.4f), new(width * share, 0.86f, 1.2f), wall).Box(new(0, y + 0.47f, -2.4f), new(width * share + 0.2f, 0.12f, 1.3f), trim);
        }

        for (float y = 2; y < height - 0.6f; y += 2.1f)
        {
            for (var column = -1; column <= 1; column++)
            {
                var at = column * width * 0.29f;
                house.Box(new(at, y, -3.01f), new(width * 0.2f, 1.36f, 0.06f), trim)
                    .Box(new(at, y, -3.05f), new(width * 0.15f, 1.16f, 0.06f), (seed + column + (int)y) % 7 == 0 ? Hex("#FFCF6B") : Hex("#33464C"));
            }
        }

        // The beam that pulls furniture up.
        house.Box(new(0, height + steps * 0.62f, -3.5f), new(0.16f, 0.16f, 1.3f), Hex("#4A3A34"));
        mesh.Add(house, foot);
    }

    private static void Bridge(MeshBuilder mesh, Vector3 middle, float length)
    {
        const int pieces = 14;
        var stone = Hex("#A8927A");
        for (var i = 0; i < pieces; i++)
        {
            float t = (i + 0.5f) / pieces * 2 - 1, top = 4.1f - t * t * 1.9f, arch = MathF.Abs(t) < 0.62f ? MathF.Sqrt(1 - t * t / 0.3844f) * 2.7f : 0;
            mesh.Box(middle + new Vector3(t * length / 2, (top + arch) / 2, 0), new(length / pieces + 0.02f, top - arch, 3), stone.Shade(i % 2 == 0 ? 1 : 0.95f));
            mesh.Box(middle + new Vector3(t * length / 2, top + 0.75f, -1.4f), new(0.09f, 1.1f, 0.09f), Hex("#33464C"));
            mesh.Box(middle + new Vector3(t * length / 2, top + 1.25f, -1.4f), new(length / pieces + 0.02f, 0.09f, 0.1f), Hex("#33464C"));
        }
    }

    /// <summary>A fortress that kept the sea's door, cabins with a light on, and a tower that still turns its lamp.</summary>
    private static MeshBuilder Island()
    {
        var mesh = new MeshBuilder { Grain = 0.04f };
        Color rock = Hex("#6E7A78"), wall = Hex("#9A9080");
        foreach ((var x, var z, var wide, var high) in (ReadOnlySpan<(float, float, float, float)>)
            [(-19, 84, 16, 3.4f), (-33, 88, 14, 4.4f), (17, 82, 13, 3), (30, 86, 15, 4.2f), (5, 92, 12, 1.5f), (-7, 64, 4.5f, 0.9f), (10.5f, 58, 3.4f, 0.8f)])
            mesh.Ball(new(x, -0.4f, z), new Vector3(wide, high, wide * 0.5f), rock.Shade(0.86f + (int)(wide * 3) % 4 * 0.06f), 9, 4, x);
        mesh.Box(new(-24, 4.6f, 86), new(19, 4.6f, 4), wall, taper: 0.96f, top: Hex("#7E8F6A"));
        for (var i = 0; i < 6; i++)
            mesh.Box(new(-31.5f + i * 3, 4.8f, 83.9f), new(0.9f, 1, 0.2f), Hex("#2A3438"));
        mesh.Add(Quay.Lighthouse(lit: true), new(-12.5f, 1.2f, 80), scale: 0.95f);
        foreach ((var x, var z, var size, var seed) in (ReadOnlySpan<(float, float, float, int)>)[(14, 79, 0.9f, 3), (20.5f, 81, 1.1f, 5), (28, 83, 1, 8)])
        {
            var cabin = new HouseLook(Hex("#A8453A"), Hex("#3A4448")) { Width = 5, Depth = 5, Height = 2.9f, RoofHeight = 2.2f, Lit = 0.85f, Seed = seed }.Build();
            mesh.Add(cabin, new(x, 2.3f, z), yaw: 176 + seed * 3, scale: size);
        }

        for (var i = 0; i < 15; i++)
            mesh.Add(Props.Fir(Hex("#2F5A50")), new(9 + i * 2.1f + i % 3, 1.6f + i % 4 * 0.4f, 87 + i % 2 * 3), scale: 1.7f + i * 5 % 4 * 0.3f);
        for (var i = 0; i < 6; i++)
            mesh.Add(Props.Fir(Hex("#28504A")), new(-41 + i * 2.4f, 3, 90), scale: 2.1f + i % 2 * 0.5f);
        return mesh.Add(Dressing.Boat(Hex("#C8553A"), lantern: true), new(4.2f, 0.05f, 40), yaw: 118, scale: 1.5f);
    }
}
