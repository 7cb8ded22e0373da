namespace Ashmere.Content.Environments;

using Ashmere.Content.Weapons;
using static Korvane.Engine.Color;

/// <summary>Shows where there is nothing yet. Somebody has moved in.</summary>
internal static class EmptyDrawer
{
    public static MeshBuilder Build()
    {
        var mesh = new MeshBuilder { Grain = 0.04f };
        var (wood, front, inside) = (Hex("#9A5E3E"), Hex("#B06F48"), Hex("#6E4530"));
        mesh.Box(new(0, 0, 1.9f), new(9, 9, 0.1f), Hex("#24413F"));
        for (var i = 0; i < 15; i++)
            mesh.Box(new(-4.2f + i * 0.6f, 2, 1.7f + i % 2 * 0.02f), new(0.57f, 5, 0.1f), Hex(i % 3 == 1 ? "#3E6A68" : "#366060"));
        mesh.Box(new(0, 0.3f, 0.75f), new(8, 0.1f, 1.6f), wood.Light(0.1f)).Box(new(0, -1.2f, 0.5f), new(8, 1.4f, 0.9f), wood);
        foreach (var x in (ReadOnlySpan<float>)[-2.55f, 2.55f])
            Front(mesh, new(x, -0.14f, 0), new(2.2f, 0.62f, 0.1f), front);

        // The open one.
        mesh.Box(new(0, -0.14f, 0.3f), new(2.5f, 0.74f, 0.1f), inside.Dark(0.5f)).Box(new(0, -0.42f, -0.42f), new(2.3f, 0.06f, 1.5f), inside);
        foreach (var x in (ReadOnlySpan<float>)[-1.15f, 1.15f])
            mesh.Box(new(x, -0.2f, -0.42f), new(0.07f, 0.46f, 1.5f), wood);
        Front(mesh, new(0, -0.24f, -1.2f), new(2.44f, 0.5f, 0.09f), front);

        mesh.Add(Mouse.Build(tail: false), new(0.06f, -0.39f, -0.72f), yaw: 8, scale: 3.5f);
        mesh.Add(Candle(), new(1.62f, 0.35f, 0.35f));
        return mesh.Add(Goods.Food(Hex("#C8553A")), new(-1.7f, 0.35f, 0.6f), yaw: 190, scale: 1.2f);
    }

    private static void Front(MeshBuilder mesh, Vector3 middle, Vector3 size, Korvane.Engine.Color ink)
    {
        var face = middle.Z - size.Z / 2;
        mesh.Box(middle, size, ink).Box(middle with { Z = face }, new(size.X - 0.2f, size.Y - 0.18f, 0.04f), ink.Light(0.08f));
        mesh.Ball(middle with { Z = face - 0.07f }, 0.07f, Inks.Brass, 9, 6);
    }

    private static MeshBuilder Candle()
    {
        var flame = new MeshBuilder { Glow = 1 }.Loft(7, Inks.Lantern, new(0, 0.025f), new(0.05f, 0.045f), new(0.18f, 0.002f));
        return new MeshBuilder().Loft(9, Inks.Brass, new(0, 0.17f), new(0.03f, 0.17f)).Loft(9, Inks.Bone, new(0.03f, 0.075f), new(0.26f, 0.07f)).Add(flame, new(0, 0.28f, 0));
    }
}
