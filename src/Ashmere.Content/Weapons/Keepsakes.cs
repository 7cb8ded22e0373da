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
            float crease = fold % 2 == 0 ? 0.02f : 0, next = 0.02f - crease;
            mesh.Sheet(
                fold % 2 == 0 ? Inks.Bone : Inks.Bone.Dark(0.92f), new(fold * 0.09f, 0, crease), new((fold + 1) * 0.09f, 0, next),
                new((fold + 1) * 0.09f, 0.24f, next), new(fold * 0.09f, 0.24f, crease));
        }

        mesh.Tube(
            3, Hex("#3E8C86"), new(new(-0.17f, 0.05f, 0.025f), 0.006f), new(new(-0.05f, 0.1f, 0.025f), 0.006f),
            new(new(0.03f, 0.07f, 0.025f), 0.006f), new(new(0.16f, 0.17f, 0.025f), 0.006f));
        return mesh.Box(new(0.07f, 0.13f, 0.025f), new(0.025f, 0.025f, 0.01f), Hex("#C8553A"));
    }

    private static void Barrel(MeshBuilder mesh, WeaponLook look) =>
        mesh.Limb(new(0, 0.02f, 0.16f), new(0, 0.02f, 0.27f), 0.032f, 0.036f, look.Metal, 8);
}
