namespace Ashmere.Content.Environments;

using Ashmere.Content.Portraits;

/// <summary>The lights that guilds climb to: each is seen from farther away than the one before.</summary>
public static class TierLights
{
    private static readonly Color s_cold = Color.Hex("#3E5560"), s_log = Color.Hex("#5A3B2C");

    /// <summary>The light of a tier, from 1 to 5, cut out.</summary>
    public static Picture Picture(int tier, bool lit = true) => CardArt.Still($"Tier{tier}{(lit ? "Lit" : "Dark")}", tier switch
    {
        1 => new(new(-0.5f, 0.75f, 4), new(0.02f, 0.62f, 0), 22, 480, 600),
        2 => new(new(-0.5f, 0.9f, 4), new(0, 0.42f, 0), 20, 480, 480),
        3 => new(new(-0.7f, 1.5f, 7), new(0, 1.12f, 0), 22, 480, 600),
        4 => new(new(-6, 6, 30), new(0, 4.15f, 0), 18, 480, 640),
        _ => new(new(0, 0.5f, 4), new(0, 0.5f, 0), 24, 480, 480),
    }, () => Build(tier, lit));

    public static MeshBuilder Build(int tier, bool lit = true) => tier switch
    {
        1 => Lantern(lit),
        2 => Bonfire(lit),
        3 => Beacon(lit),
        4 => Lighthouse(lit),
        _ => HalfSun(),
    };

    private static MeshBuilder Lantern(bool lit)
    {
        var mesh = new MeshBuilder().Limb(new(-0.26f, 0, 0), new(-0.26f, 1.24f, 0), 0.05f, 0.04f, Inks.Wood)
            .Limb(new(-0.3f, 1.14f, 0), new(0.16f, 1.2f, 0), 0.03f, 0.024f, Inks.Wood, 5)
            .Limb(new(-0.26f, 0.86f, 0), new(0, 1.16f, 0), 0.02f, 0.02f, Inks.Wood, 4).Limb(new(0.12f, 1.2f, 0), new(0.12f, 1.04f, 0), 0.01f, 0.01f, Inks.Gun, 4);
        mesh.Ball(new(-0.26f, 0, 0), new Vector3(0.2f, 0.07f, 0.16f), Color.Hex("#7C8A76"), 6, 4);
        var lamp = new MeshBuilder { Glow = lit ? 1 : 0 }.Box(Vector3.Zero, new(0.2f, 0.27f, 0.2f), lit ? Inks.Lantern : s_cold);
        lamp.Glow = 0;
        foreach ((var x, var z) in (ReadOnlySpan<(float, float)>)[(-1, -1), (1, -1), (-1, 1), (1, 1)])
            lamp.Box(new(x * 0.105f, 0, z * 0.105f), new(0.028f, 0.29f, 0.028f), Inks.Gun);
        lamp.Box(new(0, 0.17f, 0), new(0.28f, 0.06f, 0.28f), Inks.Gun).Box(new(0, 0.22f, 0), new(0.16f, 0.05f, 0.16f), Inks.Gun)
            .Box(new(0, -0.17f, 0), new(0.29f, 0.06f, 0.29f), Inks.Gun);
        return mesh.Add(lamp, new(0.12f, 0.8f, 0), yaw: 20);
    }

    private static MeshBuilder Bonfire(bool lit)
    {
        var mesh = new MeshBuilder();
        for (var i = 0; i < 7; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / 7 + 0.2f);
            mesh.Limb(new(sin * 0.46f, 0, cos * 0.4f), new(-sin * 0.05f, 0.56f, -cos * 0.05f), 0.055f, 0.045f, i % 2 == 0 ? Color.Hex("#7A4E34") : s_log, 5);
            mesh.Ball(new(sin * 0.62f, 0.04f, cos * 0.52f), new Vector3(0.11f, 0.08f, 0.1f), Color.Hex("#8C9A90"), 5, 3, i);
        }

        return lit ? AddFlames(mesh, new(0, 0.1f, 0), 1.12f) : mesh;
    }

    private static MeshBuilder Beacon(bool lit)
    {
        var mesh = new MeshBuilder();
        for (var i = 0; i < 4; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / 4 + 0.6f);
            // The next leg stands a quarter further on.
            mesh.Limb(new(sin * 0.62f, 0, cos * 0.62f), new(sin * 0.14f, 1.5f, cos * 0.14f), 0.05f, 0.045f, Inks.Wood, 5)
                .Limb(new(sin * 0.42f, 0.62f, cos * 0.42f), new(cos * 0.42f, 0.62f, -sin * 0.42f), 0.028f, 0.028f, Inks.Wood, 4);
        }

        mesh.Loft(8, Inks.Gun, new(1.44f, 0.16f), new(1.5f, 0.26f));
        for (var i = 0; i < 8; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / 8);
            mesh.Limb(new(sin * 0.24f, 1.48f, cos * 0.24f), new(sin * 0.4f, 1.84f, cos * 0.4f), 0.022f, 0.018f, Inks.Gun, 4);
        }

        for (var i = 0; i < 5; i++)
            mesh.Limb(new(-0.2f + i * 0.02f, 1.56f, -0.1f + i * 0.06f), new(0.22f, 1.7f, 0.14f - i * 0.07f), 0.05f, 0.04f, s_log, 5);
        return lit ? AddFlames(mesh, new(0, 1.56f, 0), 0.98f) : mesh;
    }

    private static MeshBuilder Lighthouse(bool lit)
    {
        Color red = Color.Hex("#C8553A"), white = Color.Hex("#EFE2C6");
        var tower = new MeshBuilder().Loft(10, white, new(0, 1.5f), new(2.2f, 1.32f)).Loft(10, red, new(2.2f, 1.32f), new(4.2f, 1.14f))
            .Loft(10, white, new(4.2f, 1.14f), new(6.2f, 0.98f)).Loft(10, Inks.Gun, new(6.2f, 1.25f), new(6.42f, 1.25f)).Loft(10, red, new(7.4f, 0.95f), new(8.2f, 0.05f))
            .Box(new(0, 0.9f, 1.42f), new(0.8f, 1.7f, 0.3f), Color.Hex("#4A3A34"));
        for (var i = 0; i < 10; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / 10);
            tower.Limb(new(sin * 1.18f, 6.42f, cos * 1.18f), new(sin * 1.18f, 6.86f, cos * 1.18f), 0.03f, 0.03f, Inks.Gun, 4)
                .Limb(new(sin * 0.74f, 6.42f, cos * 0.74f), new(sin * 0.74f, 7.4f, cos * 0.74f), 0.04f, 0.04f, Inks.Gun, 4);
        }

        tower.Glow = lit ? 1 : 0;
        tower.Loft(10, lit ? Inks.Lantern : s_cold, new(6.42f, 0.72f), new(7.4f, 0.72f));
        foreach (var y in (ReadOnlySpan<float>)[3.1f, 5.1f])
            tower.Box(new(0, y, 1.2f - y * 0.03f), new(0.46f, 0.66f, 0.24f), lit ? Color.Hex("#FFD98A") : s_cold);
        return tower;
    }

    private static MeshBuilder HalfSun()
    {
        var mesh = new MeshBuilder { Glow = 1 };
        foreach ((var radius, var ink) in (ReadOnlySpan<(float, string)>)[(0.78f, "#F6A468"), (0.52f, "#FFC552")])
            mesh.Sheet(Color.Hex(ink),
            [
                .. Enumerable.Range(0, 25).Select(i => new Vector3(MathF.Cos(i * MathF.PI / 24) * radius, 0.14f + MathF.Sin(i * MathF.PI / 24) * radius, 0.8f - radius))
            ]);
        return mesh;
    }

    private static MeshBuilder AddFlames(MeshBuilder mesh, Vector3 at, float size)
    {
        foreach ((var x, var z, var radius, var high, var ink) in (ReadOnlySpan<(float, float, float, float, string)>)
            [
                (0, 0, 0.3f, 0.86f, "#FF7A45"), (0.2f, 0.06f, 0.16f, 0.56f, "#FF9A4A"), (-0.2f, 0.08f, 0.15f, 0.5f, "#FF9A4A"),
                (0.03f, 0.16f, 0.17f, 0.52f, "#FFC552"), (-0.02f, 0.24f, 0.09f, 0.3f, "#FFF0C0")
            ])
            mesh.Add(
                new MeshBuilder { Glow = 1 }.Loft(6, Color.Hex(ink), new(0, radius * 0.7f), new(high * 0.24f, radius), new(high, 0.01f)),
                at + new Vector3(x, 0, z) * size, yaw: x * 200, scale: size);
        return mesh;
    }
}
