/*
 * Builds small props for the hand from the same shapes as the weapons. FlareGun is a copy of the
 * pistol look with other inks, and its Barrel is drawn as an extra after the pistol's own body;
 * the other methods each fill and return a new MeshBuilder.
 */
namespace Ashmere.Content.Weapons;

using static Korvane.Engine.Color;

/// <summary>What heroes take out now and then, in the hand that holds it.</summary>
public static class Keepsakes
{
    /// <summary>Fires one red star that a whole guild can see.</summary>
    public static readonly WeaponLook FlareGun = WeaponLooks.Pistol with { Metal = Hex("#D13448"), Frame = Hex("#C8553A"), Stock = Hex("#2B211C"), Extras = [Barrel] };

    /// <summary>A folded map, held open before the chest.</summary>
    public static MeshBuilder PaperMap()
    {
        var mesh = new MeshBuilder();
        for (var fold = -2; fold < 2; fold++)
        {
            // Neighbouring panels meet because next mirrors crease: even folds run from depth 0.02
            // to 0, odd ones from 0 to 0.02. For fold -1 the remainder is -1, which is still not
            // 0, so it counts as odd.
            float crease = fold % 2 == 0 ? 0.02f : 0, next = 0.02f - crease;
            mesh.Sheet(
                fold % 2 == 0 ? Inks.Bone : Inks.Bone.Dark(0.92f), new(fold * 0.09f, 0, crease), new((fold + 1) * 0.09f, 0, next),
                new((fold + 1) * 0.09f, 0.24f, next), new(fold * 0.09f, 0.24f, crease));
        }

        // Line and mark lie at z 0.025, just in front of the highest crease at 0.02, so no fold
        // hides them.
        mesh.Tube(
            3, Hex("#3E8C86"), new(new(-0.17f, 0.05f, 0.025f), 0.006f), new(new(-0.05f, 0.1f, 0.025f), 0.006f),
            new(new(0.03f, 0.07f, 0.025f), 0.006f), new(new(0.16f, 0.17f, 0.025f), 0.006f));
        return mesh.Box(new(0.07f, 0.13f, 0.025f), new(0.025f, 0.025f, 0.01f), Hex("#C8553A"));
    }

    public static MeshBuilder Picklejar()
    {
        var mesh = new MeshBuilder { Glow = 0.2f };
        mesh.Loft(8, Hex("#8DB07A"), new(-0.1f, 0.052f), new(0.02f, 0.056f), new(0.045f, 0.04f));
        // Set back before the next shapes, so that the glow stays with the jar.
        mesh.Glow = 0;
        // An axis at z 0.044 plus a radius of 0.014 reaches 0.058, past the jar's widest radius of
        // 0.056, so the pickles show through its wall.
        for (var i = 0; i < 3; i++)
            mesh.Limb(new(0.03f - 0.03f * i, -0.08f, 0.044f), new(0.025f - 0.025f * i, 0.005f, 0.044f), 0.014f, 0.012f, Hex("#4F7A3C"), 5);
        return mesh.Loft(8, Inks.Brass, new(0.045f, 0.046f), new(0.062f, 0.046f));
    }

    public static MeshBuilder Pickle()
    {
        var mesh = new MeshBuilder();
        mesh.Limb(new(0, 0, 0.02f), new(0, 0.09f, 0.035f), 0.02f, 0.026f, Hex("#5E8C44"), 6);
        // Starts at the point and radius where the first limb ends, so the bend has no step.
        mesh.Limb(new(0, 0.09f, 0.035f), new(0, 0.17f, 0.02f), 0.026f, 0.014f, Hex("#5E8C44"), 6);
        return mesh;
    }

    /// <summary>
    /// Shares the axis of the pistol's thin front stub, y 0.02, and swallows it: the stub runs from
    /// z 0.21 to 0.235.
    /// </summary>
    private static void Barrel(MeshBuilder mesh, WeaponLook look) =>
        mesh.Limb(new(0, 0.02f, 0.16f), new(0, 0.02f, 0.27f), 0.032f, 0.036f, look.Metal, 8);
}
