namespace Ashmere.Content.Environments;

using Ashmere.Content.Portraits;

/// <summary>The lantern that hangs on the cord of a season's lights.</summary>
public static class Lamp
{
    private static readonly Shot s_near = new(new(-0.28f, 0.2f, 0.74f), new(0, 0.035f, 0), 31);

    public static Picture Picture(bool isLit) => CardArt.Still(isLit ? "LampLit" : "LampDark", s_near, () => Build(isLit));

    public static MeshBuilder Build(bool isLit)
    {
        var mesh = new MeshBuilder { Glow = isLit ? 1 : 0 };
        mesh.Box(Vector3.Zero, new(0.11f, 0.15f, 0.11f), isLit ? Inks.Lantern : Color.Hex("#3E5560"));
        mesh.Glow = 0;
        foreach ((var x, var z) in (ReadOnlySpan<(float, float)>)[(-1, -1), (1, -1), (-1, 1), (1, 1)])
            mesh.Box(new(x * 0.058f, 0, z * 0.058f), new(0.016f, 0.16f, 0.016f), Inks.Gun);
        mesh.Box(new(0, 0.095f, 0), new(0.15f, 0.035f, 0.15f), Inks.Gun);
        mesh.Box(new(0, 0.122f, 0), new(0.09f, 0.025f, 0.09f), Inks.Gun);
        mesh.Box(new(0, -0.095f, 0), new(0.16f, 0.035f, 0.16f), Inks.Gun);
        return mesh.Tube(4, Inks.Gun, new(new(-0.05f, 0.13f, 0), 0.007f), new(new(-0.03f, 0.2f, 0), 0.007f), new(new(0.03f, 0.2f, 0), 0.007f), new(new(0.05f, 0.13f, 0), 0.007f));
    }
}
