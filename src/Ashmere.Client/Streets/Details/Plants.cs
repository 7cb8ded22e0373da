/*
 * Builds plants of few triangles into a mesh that the caller picks, and keeps nothing itself but
 * inks. Solid shapes are rings of height, radius and ink that Spin sets around an upright axis;
 * thin ones are triangles given twice with opposite winding, so that they show from both sides.
 * Size, turn and tint come from the caller's dice, except for hedges, so one draw more or less in
 * a method changes the looks of what it draws afterwards.
 */
namespace Ashmere.Map.Features;

using static Ashmere.Map.Features.SolidMesh;

/// <summary>Trees, bushes and reeds of few faces: a street has hundreds of them.</summary>
internal static class Plants
{
    private static readonly Color s_bark = Color.Hex("#6B4B38"), s_yellowed = Color.Hex("#8FAE5C");
    private static readonly Color s_oak = Color.Hex("#5F8A55"), s_lime = Color.Hex("#4F7A50"), s_bush = Color.Hex("#6B9455");
    private static readonly Color s_reed = Color.Hex("#A9A05C"), s_oldReed = Color.Hex("#7E7440");

    /// <param name="kind">Any number: all trees of a street have the same.</param>
    public static void Tree(SolidMesh mesh, Vector2 place, int kind, Dice dice)
    {
        float size = dice.Next(0.85f, 1.25f), turn = dice.Next(0, 6);
        var crown = Color.Lerp(kind % 2 == 0 ? s_oak : s_lime, s_yellowed, dice.Next() * 0.35f);
        // The trunk is a three-sided spike whose tip hides in the crown: at size 1 it ends at 5,
        // the crown at 6.2 or 10.5.
        mesh.Spin(place, 3, turn, (0, 0.34f * size, s_bark), (5 * size, 0, s_bark));
        // Kinds 4, 9, 14 and so on are tall and narrow. The ink follows odd and even instead, so 4
        // is tall in s_oak and 9 is tall in s_lime.
        if (kind % 5 == 4)
            mesh.Spin(place, 5, turn, (1.2f * size, 0.6f, crown.Shade(0.82f)), (4.4f * size, 1.4f * size, crown), (10.5f * size, 0, crown));
        else
            mesh.Spin(place, 5, turn, (1.6f * size, 1.5f * size, crown.Shade(0.86f)), (3.7f * size, 2.4f * size, crown), (6.2f * size, 0, crown));
    }

    public static void DeadTree(SolidMesh mesh, Vector2 place, Dice dice)
    {
        var top = place + new Vector2(dice.Next(-0.8f, 0.8f), dice.Next(-0.8f, 0.8f));
        var height = dice.Next(5, 7);
        mesh.Spin(place, 3, dice.Next(0, 6), (0, 0.4f, s_bark), (height, 0, s_bark));
        for (var i = 0; i < 3; i++)
        {
            // The forks start at 0.4, 0.54 and 0.68 of a line that leans towards top, while the
            // stem itself stands upright.
            Vector3 fork = Vector3.Lerp(At(place, 0), At(top, height), 0.4f + 0.14f * i), thick = new(0, 0.4f, 0);
            var tip = fork + new Vector3(dice.Next(-2.4f, 2.4f), dice.Next(1.2f, 2.2f), dice.Next(-2.4f, 2.4f));
            mesh.Face(fork, tip, fork + thick, s_bark);
            mesh.Face(fork, fork + thick, tip, s_bark);
        }
    }

    public static void Bush(SolidMesh mesh, Vector2 place, Dice dice)
    {
        var size = dice.Next(0.8f, 1.4f);
        var crown = Color.Lerp(s_bush, s_yellowed, dice.Next() * 0.5f);
        mesh.Spin(place, 5, dice.Next(0, 6), (0, 1.2f * size, crown.Shade(0.86f)), (0.9f * size, 1.4f * size, crown), (1.8f * size, 0, crown.Shade(1.08f)));
    }

    /// <summary>A tuft of four blades.</summary>
    public static void Reed(SolidMesh mesh, Vector2 place, Dice dice)
    {
        for (var i = 0; i < 4; i++)
        {
            Vector2 foot = place + new Vector2(dice.Next(-1.1f, 1.1f), dice.Next(-1.1f, 1.1f)), lean = new(dice.Next(-0.5f, 0.5f), dice.Next(-0.5f, 0.5f));
            (var sin, var cos) = MathF.SinCos(dice.Next(0, 3.1f));
            // Half a turn covers all directions, as a blade has the same shape from behind.
            var wide = new Vector2(cos, sin) * 0.22f;
            Vector3 a = At(foot - wide, 0), b = At(foot + wide, 0), tip = At(foot + lean, dice.Next(1.6f, 3.2f));
            var ink = i % 2 == 0 ? s_reed : s_oldReed;
            mesh.Face(a, b, tip, ink);
            mesh.Face(a, tip, b, ink);
        }
    }

    /// <summary>A ridge with a slope on either side.</summary>
    public static void Hedge(SolidMesh mesh, Vector2 a, Vector2 b, Color ink)
    {
        const float height = 1.15f, half = 0.95f;
        // The two ends must differ: Normalize turns a zero vector into NaN, which would spoil the
        // ground corners of both slopes.
        var aside = Vector2.Normalize(new Vector2(a.Y - b.Y, b.X - a.X)) * half;
        mesh.Quad(At(a - aside, 0), At(a, height), At(b, height), At(b - aside, 0), ink);
        mesh.Quad(At(b + aside, 0), At(b, height), At(a, height), At(a + aside, 0), ink);
    }
}
