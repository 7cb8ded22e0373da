namespace Ashmere.Content.Weapons;

using static Korvane.Engine.Color;

/// <summary>What survivors fix to a weapon, and what they fight with when there is none.</summary>
public static class Fittings
{
    public static void Scope(MeshBuilder mesh, WeaponLook look)
    {
        mesh.Limb(new(0, 0.112f, -0.05f), new(0, 0.112f, 0.14f), 0.024f, 0.027f, look.Frame, 8);
        mesh.Limb(new(0, 0.112f, 0.14f), new(0, 0.112f, 0.17f), 0.033f, 0.033f, Inks.Brass, 8);
        foreach (var z in (ReadOnlySpan<float>)[0f, 0.1f])
            mesh.Box(new(0, 0.07f, z), new(0.022f, 0.06f, 0.024f), look.Frame);
    }

    public static void Silencer(MeshBuilder mesh, WeaponLook look) =>
        mesh.Limb(look.Muzzle - new Vector3(0, 0, 0.01f), look.Muzzle + new Vector3(0, 0, 0.14f), 0.022f, 0.022f, Inks.Ink, 7);

    public static void Bayonet(MeshBuilder mesh, WeaponLook look)
    {
        var root = look.Muzzle + new Vector3(0, -0.045f, -0.06f);
        mesh.Box(root + new Vector3(0, 0.012f, 0), new(0.018f, 0.054f, 0.05f), look.Frame);
        mesh.Limb(root, root + new Vector3(0, 0, 0.26f), 0.016f, 0.001f, look.Metal.Light(0.4f), 4);
    }

    /// <summary>A small lantern under the barrel.</summary>
    public static void Lamp(MeshBuilder mesh, WeaponLook look)
    {
        var place = look.Muzzle + new Vector3(0, -0.06f, -0.09f);
        mesh.Box(place + new Vector3(0, 0.03f, 0.035f), new(0.014f, 0.044f, 0.03f), look.Frame);
        mesh.Limb(place, place + new Vector3(0, 0, 0.07f), 0.019f, 0.022f, look.Frame, 7);
        mesh.Glow = 1;
        mesh.Limb(place + new Vector3(0, 0, 0.07f), place + new Vector3(0, 0, 0.076f), 0.018f, 0.018f, Inks.Lantern, 7);
        mesh.Glow = 0;
    }

    /// <summary>A strip of cloth around the fore-end, its ends hanging.</summary>
    public static void Wrap(MeshBuilder mesh, WeaponLook look)
    {
        var place = look.Support + new Vector3(0, 0.025f, 0.06f);
        mesh.Box(place, new(0.066f, 0.074f, 0.05f), look.Accent);
        mesh.Box(place + new Vector3(0, 0, 0.055f), new(0.063f, 0.07f, 0.025f), look.Accent.Dark(0.8f));
        mesh.Sheet(look.Accent, place + new Vector3(0.034f, -0.02f, 0), place + new Vector3(0.036f, -0.02f, 0.04f), place + new Vector3(0.05f, -0.13f, 0.02f));
    }

    public static void Spikes(MeshBuilder mesh, WeaponLook look)
    {
        for (var i = 0; i < 8; i++)
        {
            Vector3 root = new(i % 2 == 0 ? 0.024f : -0.024f, 0, look.Support.Z - 0.08f + 0.03f * i);
            mesh.Limb(root, root + new Vector3(root.X * 3, i % 3 * 0.04f, 0.02f), 0.013f, 0.001f, Hex("#D8CBA6"), 4);
        }
    }

    public static void Oar(MeshBuilder mesh, WeaponLook look)
    {
        mesh.Limb(new(0, 0, -0.34f), new(0, 0, 0.5f), 0.018f, 0.016f, Hex("#B79A74"), 7);
        mesh.Box(new(0, 0, 0.64f), new(0.028f, 0.17f, 0.34f), Hex("#C8553A"));
        mesh.Box(new(0, 0, 0.56f), new(0.032f, 0.174f, 0.05f), Inks.Bone);
    }

    public static void Sickle(MeshBuilder mesh, WeaponLook look)
    {
        mesh.Limb(new(0, 0, -0.28f), new(0, 0, 0.08f), 0.019f, 0.016f, look.Stock, 7);
        Span<Vector3> blade = stackalloc Vector3[7];
        for (var i = 0; i < 7; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * 0.5f);
            blade[i] = new(0, 0.16f * (1 - cos), 0.08f + 0.2f * sin);
        }

        for (var i = 1; i < 7; i++)
            mesh.Limb(blade[i - 1], blade[i], 0.022f - 0.003f * i, 0.019f - 0.003f * i, look.Metal.Light(0.3f), 4);
    }

    public static void Skillet(MeshBuilder mesh, WeaponLook look)
    {
        var iron = Hex("#4A555A");
        mesh.Limb(new(0, 0, -0.3f), new(0, 0, -0.04f), 0.018f, 0.0155f, look.Stock, 7);
        mesh.Limb(new(0, 0, -0.05f), new(0, 0, 0.2f), 0.0115f, 0.0135f, iron.Dark(0.8f), 6);
        // It strikes with its bottom, edge first.
        mesh.Limb(new(-0.024f, 0, 0.3f), new(0.02f, 0, 0.3f), 0.085f, 0.108f, iron, 12);
        mesh.Limb(new(0.016f, 0, 0.3f), new(0.022f, 0, 0.3f), 0.098f, 0.098f, iron.Dark(0.55f), 12);
        mesh.Limb(new(0, -0.02f, -0.305f), new(0, 0.02f, -0.305f), 0.008f, 0.008f, Inks.Brass, 6);
    }

    /// <summary>A stoppered jar of something that ought not to break.</summary>
    public static void Jar(MeshBuilder mesh, WeaponLook look)
    {
        mesh.Glow = 0.35f;
        mesh.Loft(8, look.Frame, new(-0.08f, 0.058f), new(0.03f, 0.066f), new(0.06f, 0.035f));
        mesh.Glow = 0;
        mesh.Loft(8, Inks.Wood, new(0.055f, 0.038f), new(0.095f, 0.034f));
        mesh.Box(new(0, -0.02f, 0.062f), new(0.07f, 0.05f, 0.012f), Inks.Bone);
    }

    /// <summary>Grows where nobody should eat, and bursts where it lands.</summary>
    public static void Apple(MeshBuilder mesh, WeaponLook look)
    {
        mesh.Loft(9, look.Frame, new(-0.075f, 0.03f), new(-0.055f, 0.06f), new(0.01f, 0.083f), new(0.05f, 0.07f), new(0.065f, 0.035f));
        mesh.Ball(new(0.045f, -0.01f, 0.06f), 0.03f, Hex("#7A4A2E"), 6, 4);
        mesh.Limb(new(0, 0.05f, 0), new(0.012f, 0.12f, 0), 0.01f, 0.007f, Inks.Wood, 5);
        mesh.Box(new(0.045f, 0.105f, 0), new(0.06f, 0.008f, 0.03f), Hex("#5E7A4C"));
    }

    /// <summary>Burns as long as somebody swings it.</summary>
    public static void Torch(MeshBuilder mesh, WeaponLook look)
    {
        mesh.Limb(new(0, 0, -0.3f), new(0, 0, 0.16f), 0.02f, 0.028f, look.Stock, 6);
        mesh.Limb(new(0, 0, 0.12f), new(0, 0, 0.27f), 0.055f, 0.045f, Hex("#4A3A30"), 7);
        mesh.Glow = 0.8f;
        mesh.Limb(new(0, 0.01f, 0.22f), new(0, 0.05f, 0.5f), 0.075f, 0.008f, Inks.Ember, 7);
        mesh.Limb(new(0, 0.03f, 0.24f), new(0, 0.06f, 0.4f), 0.05f, 0.008f, Inks.Lantern, 7);
        mesh.Glow = 0;
    }
}
