namespace Ashmere.Content.Figures;

/// <summary>What people wear on their heads. No two heroes share shape and colour.</summary>
public static class Hats
{
    public static void Beanie(MeshBuilder mesh, Color ink)
    {
        mesh.Loft(
            8, ink, new(1.735f, 0.122f, 0.13f, -0.004f), new(1.765f, 0.124f, 0.132f, -0.004f), new(1.81f, 0.112f, 0.12f, -0.012f),
            new(1.875f, 0.055f, 0.06f, -0.02f));
        mesh.Loft(8, ink.Dark(0.8f), new(1.728f, 0.126f, 0.134f, -0.004f), new(1.765f, 0.127f, 0.135f, -0.004f));
    }

    public static void Cap(MeshBuilder mesh, Color ink)
    {
        mesh.Loft(8, ink, new(1.75f, 0.118f, 0.126f, -0.004f), new(1.81f, 0.112f, 0.12f, -0.008f), new(1.86f, 0.06f, 0.07f, -0.014f));
        mesh.Box(new(0, 1.757f, 0.155f), new(0.17f, 0.016f, 0.12f), ink.Dark(0.8f));
    }

    public static void Brim(MeshBuilder mesh, Color ink)
    {
        mesh.Loft(10, ink.Dark(0.85f), new(1.755f, 0.2f, 0.22f), new(1.768f, 0.2f, 0.22f));
        mesh.Loft(8, ink, new(1.765f, 0.118f, 0.128f, -0.004f), new(1.85f, 0.1f, 0.11f, -0.004f), new(1.872f, 0.06f, 0.07f));
        mesh.Loft(8, Inks.Ink, new(1.768f, 0.12f, 0.13f, -0.004f), new(1.79f, 0.119f, 0.129f, -0.004f));
    }

    /// <summary>A miner's helmet with its lamp.</summary>
    public static void Helmet(MeshBuilder mesh, Color ink)
    {
        mesh.Loft(9, ink, new(1.72f, 0.13f, 0.138f, -0.01f), new(1.78f, 0.13f, 0.138f, -0.01f), new(1.85f, 0.09f, 0.1f, -0.01f), new(1.875f, 0.04f, 0.05f, -0.01f));
        mesh.Box(new(0, 1.735f, 0.13f), new(0.17f, 0.022f, 0.03f), ink.Dark(0.7f));
        mesh.Limb(new(-0.1f, 1.8f, 0.07f), new(-0.1f, 1.8f, 0.13f), 0.022f, 0.026f, Inks.Steel, 7);
        mesh.Glow = 0.8f;
        mesh.Limb(new(-0.1f, 1.8f, 0.13f), new(-0.1f, 1.8f, 0.135f), 0.022f, 0.022f, Inks.Lantern, 7);
        mesh.Glow = 0;
    }

    public static void Hood(MeshBuilder mesh, Color ink) =>
        mesh.Loft(
            8, ink, new(1.5f, 0.15f, 0.13f, -0.04f), new(1.6f, 0.14f, 0.13f, -0.05f), new(1.72f, 0.142f, 0.13f, -0.036f),
            new(1.82f, 0.12f, 0.14f, -0.016f), new(1.89f, 0.05f, 0.07f, -0.03f));

    public static void Goggles(MeshBuilder mesh, Color ink)
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            mesh.Limb(new(side * 0.045f, 1.775f, 0.08f), new(side * 0.045f, 1.775f, 0.145f), 0.034f, 0.036f, Inks.Gun, 7);
            mesh.Glow = 0.4f;
            mesh.Limb(new(side * 0.045f, 1.775f, 0.145f), new(side * 0.045f, 1.775f, 0.15f), 0.028f, 0.028f, ink, 7);
            mesh.Glow = 0;
        }

        mesh.Loft(8, Inks.Ink, new(1.765f, 0.121f, 0.126f, -0.004f), new(1.787f, 0.121f, 0.126f, -0.004f));
    }

    /// <summary>A kerchief with its knot at the back.</summary>
    public static void Kerchief(MeshBuilder mesh, Color ink)
    {
        mesh.Loft(8, ink, new(1.745f, 0.12f, 0.126f, -0.006f), new(1.81f, 0.114f, 0.12f, -0.012f), new(1.862f, 0.06f, 0.068f, -0.02f));
        mesh.Sheet(ink.Dark(0.85f), new(0, 1.77f, -0.125f), new(0.09f, 1.68f, -0.19f), new(0.03f, 1.65f, -0.17f));
        mesh.Sheet(ink.Dark(0.85f), new(0, 1.77f, -0.125f), new(-0.05f, 1.64f, -0.18f), new(-0.1f, 1.69f, -0.18f));
    }

    /// <summary>Ear flaps and a fur brow, for the north shore.</summary>
    public static void Flaps(MeshBuilder mesh, Color ink)
    {
        mesh.Loft(8, ink, new(1.745f, 0.124f, 0.13f, -0.006f), new(1.83f, 0.122f, 0.128f, -0.008f), new(1.885f, 0.085f, 0.09f, -0.012f));
        mesh.Box(new(0, 1.79f, 0.128f), new(0.16f, 0.085f, 0.04f), ink.Light(0.45f));
        mesh.Box(new(-0.125f, 1.67f, -0.008f), new(0.034f, 0.2f, 0.1f), ink.Light(0.45f));
        mesh.Box(new(0.125f, 1.67f, -0.008f), new(0.034f, 0.2f, 0.1f), ink.Light(0.45f));
    }

    /// <summary>A wide straw hat for long days in the fields.</summary>
    public static void Straw(MeshBuilder mesh, Color ink)
    {
        mesh.Loft(11, ink, new(1.742f, 0.27f, 0.28f), new(1.775f, 0.15f, 0.16f), new(1.785f, 0.125f, 0.135f), new(1.87f, 0.112f, 0.122f), new(1.89f, 0.08f, 0.09f));
        mesh.Loft(8, Inks.Rot, new(1.775f, 0.13f, 0.14f), new(1.805f, 0.124f, 0.134f));
    }

    public static void Headphones(MeshBuilder mesh, Color ink)
    {
        mesh.Tube(
            5, Inks.Gun, new(new(-0.125f, 1.69f, -0.01f), 0.012f), new(new(-0.118f, 1.83f, -0.01f), 0.014f), new(new(0, 1.892f, -0.01f), 0.016f),
            new(new(0.118f, 1.83f, -0.01f), 0.014f), new(new(0.125f, 1.69f, -0.01f), 0.012f));
        mesh.Limb(new(-0.1f, 1.68f, -0.005f), new(-0.15f, 1.68f, -0.005f), 0.05f, 0.044f, ink, 7);
        mesh.Limb(new(0.1f, 1.68f, -0.005f), new(0.15f, 1.68f, -0.005f), 0.05f, 0.044f, ink, 7);
    }

    /// <summary>A cooking pot, worn with dignity.</summary>
    public static void Pot(MeshBuilder mesh, Color ink)
    {
        mesh.Loft(9, ink, new(1.745f, 0.128f, 0.136f), new(1.87f, 0.126f, 0.134f), new(1.885f, 0.11f, 0.118f));
        mesh.Box(new(0.17f, 1.83f, 0), new(0.1f, 0.03f, 0.04f), ink.Dark(0.6f));
        mesh.Box(new(-0.17f, 1.83f, 0), new(0.1f, 0.03f, 0.04f), ink.Dark(0.6f));
    }

    /// <summary>A hunter's pointed hat with one long feather.</summary>
    public static void Feather(MeshBuilder mesh, Color ink)
    {
        mesh.Loft(8, ink, new(1.75f, 0.15f, 0.175f, 0.02f), new(1.8f, 0.145f, 0.15f), new(1.875f, 0.085f, 0.125f, -0.01f), new(1.925f, 0.016f, 0.07f, 0.01f));
        mesh.Loft(8, ink.Dark(0.7f), new(1.745f, 0.16f, 0.19f, 0.02f), new(1.765f, 0.156f, 0.18f, 0.018f));
        mesh.Sheet(Inks.Ember, new(0.125f, 1.78f, 0.02f), new(0.15f, 1.9f, -0.05f), new(0.16f, 1.98f, -0.2f), new(0.13f, 1.86f, -0.13f));
    }

    /// <summary>A filter mask under a dark hood: nobody wants to know who wears it.</summary>
    public static void Mask(MeshBuilder mesh, Color ink)
    {
        Hood(mesh, ink);
        mesh.Loft(7, Inks.Gun, new(1.57f, 0.07f, 0.04f, 0.1f), new(1.63f, 0.09f, 0.05f, 0.1f), new(1.665f, 0.06f, 0.03f, 0.115f));
        mesh.Limb(new(0, 1.615f, 0.14f), new(0, 1.6f, 0.2f), 0.034f, 0.04f, Inks.Steel, 7);
    }

    /// <summary>A diver's copper helmet, its window open.</summary>
    public static void Diver(MeshBuilder mesh, Color ink)
    {
        mesh.Loft(
            8, ink, new(1.5f, 0.17f, 0.16f, -0.03f), new(1.545f, 0.17f, 0.16f, -0.03f), new(1.56f, 0.14f, 0.13f, -0.05f),
            new(1.72f, 0.15f, 0.125f, -0.05f), new(1.84f, 0.135f, 0.15f, -0.02f), new(1.91f, 0.06f, 0.07f, -0.02f));
        mesh.Tube(
            8, ink.Dark(0.75f), new(new(0, 1.825f, 0.09f), 0.02f), new(new(-0.105f, 1.76f, 0.1f), 0.018f), new(new(-0.125f, 1.65f, 0.1f), 0.018f),
            new(new(-0.08f, 1.55f, 0.11f), 0.02f));
        mesh.Tube(
            8, ink.Dark(0.75f), new(new(0, 1.825f, 0.09f), 0.02f), new(new(0.105f, 1.76f, 0.1f), 0.018f), new(new(0.125f, 1.65f, 0.1f), 0.018f),
            new(new(0.08f, 1.55f, 0.11f), 0.02f));
    }
}
