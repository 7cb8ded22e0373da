namespace Ashmere.Content.Screens;

using Ashmere.Content.Portraits;

/// <summary>Five hills, one behind the other, as flat as paper: a light stands on each.</summary>
internal static class TierHills
{
    public const float Height = 1920;

    private const float Width = 1080, Distance = 10, View = 40;

    /// <summary>From the farthest: its ink, its lit side, how far it lies below the page's upper edge, and its ridge.</summary>
    private static readonly (string Ink, string Lit, float Top, Vector2[] Ridge)[] s_hills =
    [
        ("#6F4A5C", "#7E5566", 478, [new(0, 52), new(170, 26), new(400, 58), new(560, 18), new(760, 64), new(930, 30), new(1080, 58)]),
        ("#474A60", "#565A70", 868, [new(0, 54), new(90, 22), new(270, 24), new(430, 72), new(640, 40), new(860, 84), new(1080, 50)]),
        ("#30505A", "#3D6069", 1192, [new(0, 30), new(110, 24), new(280, 20), new(470, 58), new(700, 30), new(900, 66), new(1080, 34)]),
        ("#214549", "#2C5457", 1476, [new(0, 50), new(70, 26), new(300, 28), new(540, 62), new(760, 34), new(1080, 56)]),
        ("#14302F", "#1D3D3B", 1798, [new(0, 36), new(100, 20), new(300, 28), new(560, 54), new(820, 26), new(1080, 48)]),
    ];

    public static Picture Picture => CardArt.Still("TierHills", new(new(0, 0, Distance), Vector3.Zero, View, (int)Width, (int)Height), Build);

    /// <summary>How far below the hills' upper edge the light of a tier stands; that of the fifth is the sun.</summary>
    public static float Ground(int tier) => s_hills[Math.Clamp(5 - tier, 0, 4)].Top - Sky(tier);

    /// <summary>How much sky a tier needs above that of the fifth.</summary>
    public static float Sky(int tier) => Math.Max(0, tier - 5) * 300;

    private static MeshBuilder Build()
    {
        var hills = new MeshBuilder { Grain = 0, Glow = 1 };
        float scale = 2 * Distance * MathF.Tan(View * MathF.PI / 360) / Height, near = 0;
        foreach ((var ink, var lit, var top, var ridge) in s_hills)
        {
            near += 0.02f;
            for (var i = 1; i < ridge.Length; i++)
            {
                Vector2 left = ridge[i - 1], right = ridge[i];
                hills.Sheet(Color.Hex(ink), At(left, near), At(right, near), At(new(right.X, Height), near), At(new(left.X, Height), near));
                // Every second slope faces the last light.
                if (i % 2 == 1)
                    hills.Sheet(Color.Hex(lit), At(left, near + 0.01f), At(right, near + 0.01f), At(new((left.X + right.X) / 2 - 40, MathF.Max(left.Y, right.Y) + 60 + (i - 1) * 7), near + 0.01f));
            }

            Vector3 At(Vector2 point, float z) => new((point.X - Width / 2) * scale, (Height / 2 - top - point.Y) * scale, z);
        }

        return hills;
    }
}
