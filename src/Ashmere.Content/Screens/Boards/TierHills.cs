namespace Ashmere.Content.Screens;

using Ashmere.Content.Portraits;

/// <summary>Five hills, one behind the other, as flat as paper: a light stands on each.</summary>
internal static class TierHills
{
    public const float Height = 1920;

    private const int Width = 1080;

    /// <summary>From the farthest: its ink, its lit side, how far it lies below the page's upper edge, and its ridge.</summary>
    private static readonly (string Ink, string Lit, float Top, Vector2[] Ridge)[] s_hills =
    [
        ("#6F4A5C", "#7E5566", 478, [new(0, 52), new(170, 26), new(400, 58), new(560, 18), new(760, 64), new(930, 30), new(1080, 58)]),
        ("#474A60", "#565A70", 868, [new(0, 54), new(80, 22), new(270, 24), new(430, 72), new(640, 40), new(860, 84), new(1080, 50)]),
        ("#30505A", "#3D6069", 1192, [new(0, 30), new(80, 24), new(280, 20), new(470, 58), new(700, 30), new(900, 66), new(1080, 34)]),
        ("#214549", "#2C5457", 1476, [new(0, 50), new(70, 26), new(300, 28), new(540, 62), new(760, 34), new(1080, 56)]),
        ("#14302F", "#1D3D3B", 1798, [new(0, 36), new(80, 20), new(300, 28), new(560, 54), new(820, 26), new(1080, 48)]),
    ];

    public static Picture Picture => Paper.Picture("TierHills", Width, (int)Height, paper =>
    {
        foreach ((var ink, var lit, var top, var ridge) in s_hills)
            paper.Hill(Color.Hex(ink), Color.Hex(lit), Height, 56, Array.ConvertAll(ridge, point => point + new Vector2(0, top)));
    });

    /// <summary>How far below the hills' upper edge the light of a tier stands; that of the fifth is the sun.</summary>
    public static float Ground(int tier) => s_hills[Math.Clamp(5 - tier, 0, 4)].Top - Sky(tier);

    /// <summary>How much sky a tier needs above that of the fifth.</summary>
    public static float Sky(int tier) => Math.Max(0, tier - 5) * 300;
}
