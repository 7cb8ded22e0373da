namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Portraits;
using static Korvane.Engine.Color;

/// <summary>A device has gone overboard, but it hangs on a line.</summary>
internal static class RopeStage
{
    private const float Jetty = 0.9f;

    private static readonly Shot s_shot = new(new(0, 2.34f, -11.7f), new(0, 0.71f, 0), 40, 1080, 1920);
    private static readonly LightPalette s_light = Daylight.Dusk.Light with
    {
        ToSun = Vector3.Normalize(new(-0.45f, 0.56f, -0.7f)),
        Sun = Hex("#E6BC8A"),
        AmbientUp = new(0.5f, 0.53f, 0.54f),
        AmbientSide = new(0.47f, 0.46f, 0.44f),
        AmbientDown = new(0.42f, 0.39f, 0.35f),
        SkyTop = Hex("#8FBFB4"),
        SkyUpper = Hex("#B9D0B4"),
        SkyLower = Hex("#E8D8AE"),
        Fog = Hex("#F6E2B4"),
        Disc = Hex("#FFF6DC"),
    };

    public static UiNode Create()
    {
        var stage = new SceneObject("RopeStage") { Transform = { LocalPosition = new(-4700, 0, 0) } };
        stage.AddChild(Water().ToObject("Water"));
        stage.AddChild(Things().ToObject("Jetty"));
        var hero = Cast.Walker("Maren").Copy();
        (hero.Transform.LocalPosition, hero.Transform.LocalRotation) = (new(-1.75f, Jetty, -0.2f), Angles.ToRotation(0, 122));
        stage.AddChild(hero);
        return Filmed.AtLake(stage, s_shot, s_light, 0.69f, new(0.15f, 0.907f), 0.086f, "#6FAFA8",
            [
                ("#B4CDBB", 300, 460, 310), ("#B4CDBB", 590, 560, 300), ("#B4CDBB", 1060, 500, 240), ("#97BCAC", 90, 540, 160), ("#97BCAC", 400, 480, 230),
                ("#97BCAC", 730, 520, 210), ("#78A89C", 560, 1300, 130), ("#78A89C", 100, 700, 90)
            ]);
    }

    private static MeshBuilder Water()
    {
        Color sea = Hex("#3F8F98"), foam = Lerp(Hex("#D6E8DC"), sea, 0.45f);
        var mesh = new MeshBuilder { Grain = 0 }.Box(new(0, -0.1f, 100), new(500, 0.2f, 230), sea);
        var chance = new Random(4);
        for (var i = 0; i < 40; i++)
        {
            var z = -4 + i * i * 0.06f;
            mesh.Box(new((chance.NextSingle() - 0.5f) * (10 + z), 0.005f, z), new(0.8f + chance.NextSingle() + z * 0.05f, 0.01f, 0.04f + z * 0.005f), foam);
        }

        foreach (var radius in (ReadOnlySpan<float>)[0.62f, 0.98f, 1.42f])
        {
            for (var i = 0; i < 36; i++)
            {
                (var sin, var cos) = MathF.SinCos(i * MathF.Tau / 36);
                mesh.Add(
                    new MeshBuilder { Grain = 0 }.Box(default, new(radius * 0.15f, 0.01f, 0.05f), Lerp(Hex("#F0F4EA"), sea, radius * 0.45f)),
                    new(1.16f + cos * radius, 0.008f, -0.2f + sin * radius), yaw: 90 - i * 10);
            }
        }

        return mesh;
    }

    private static MeshBuilder Things()
    {
        var mesh = new MeshBuilder();
        for (var i = 0; i < 13; i++)
            mesh.Box(new(-2.2f, Jetty - 0.06f, -1.6f + i * 0.34f), new(3, 0.12f, 0.31f), Hex(i % 3 == 1 ? "#A9764C" : "#B98558"));
        foreach ((var x, var z) in (ReadOnlySpan<(float, float)>)[(-0.86f, -1.5f), (-0.86f, 0.6f), (-0.86f, 2.4f), (-3.2f, 2.4f)])
            mesh.Limb(new(x, -0.6f, z), new(x, Jetty + 0.34f, z), 0.11f, 0.1f, Hex("#6B4B38"), 7);
        Vector3 bollard = new(-1.15f, Jetty, 0.1f), device = new(1.16f, 0.18f, -0.2f), from = bollard + new Vector3(0.11f, 0.16f, 0), last = from;
        mesh.Add(new MeshBuilder().Loft(9, Inks.Gun, new(0, 0.15f), new(0.08f, 0.1f), new(0.28f, 0.1f), new(0.34f, 0.17f), new(0.4f, 0.15f)), bollard);
        for (var i = 0; i < 3; i++)
            mesh.Add(new MeshBuilder().Loft(9, Inks.Ember, new(0, 0.125f), new(0.035f, 0.125f)), bollard + new Vector3(0, 0.1f + i * 0.045f, 0));
        for (var i = 1; i <= 14; i++)
        {
            var t = i / 14f;
            var next = Vector3.Lerp(from, device + new Vector3(-0.1f, 0.14f, 0), t) - new Vector3(0, 0.34f * MathF.Sin(t * MathF.PI), 0);
            mesh.Limb(last, next, 0.02f, 0.02f, Inks.Ember, 5);
            last = next;
        }

        // A lantern still burns on its screen.
        var screen = new MeshBuilder { Grain = 0 }.Box(default, new(0.5f, 0.94f, 0.07f), Inks.Gun.Dark(0.5f));
        screen.Glow = 1;
        screen.Box(new(0, 0.01f, -0.037f), new(0.43f, 0.8f, 0.01f), Hex("#FFC27A"))
            .Ball(new(0, -0.02f, -0.045f), new Vector3(0.14f, 0.14f, 0.004f), Hex("#FFF3CC"), 16, 8)
            .Box(new(0, -0.2f, -0.052f), new(0.43f, 0.36f, 0.01f), Hex("#237570"));
        return mesh.Add(screen, device + new Vector3(0, 0.16f, 0), yaw: -10, pitch: -14, roll: 16, scale: 1.35f);
    }
}
