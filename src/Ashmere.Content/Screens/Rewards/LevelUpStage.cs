namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Portraits;
using static Korvane.Engine.Color;

/// <summary>The milestone by the lake where a new level is celebrated, and those who came to look.</summary>
internal static class LevelUpStage
{
    private static readonly Shot s_shot = new(new(0, 1.5f, -6.9f), new(0, 1.434f, 0), 28.6f);
    private static readonly LightPalette s_light = Daylight.Dusk.Light with { ToSun = new(-0.6f, 0.5f, -0.42f) };

    /// <summary>The stage as a picture on a canvas: of everything above the ground, to be laid over sky and water.</summary>
    /// <param name="hero">The place of the player's own.</param>
    /// <param name="onlookers">In the order in which they understand.</param>
    public static UiNode Create(out SceneObject hero, out List<Animator> onlookers)
    {
        var stage = new SceneObject("LevelUpStage") { Transform = { LocalPosition = new(-2500, 0, 0) } };
        stage.AddChild(new SceneObject("Ground")).Add(new MeshView { Mesh = Bank().ToMesh("LevelUpBank"), GroundOrder = 1, CastsShadow = false });
        stage.AddChild(new SceneObject("Solids")).Add(new MeshView { Mesh = Solids().ToMesh("LevelUpStone") });
        hero = stage.AddChild(new SceneObject("Hero") { Transform = { LocalPosition = new(0, 0, -0.2f), LocalRotation = Angles.ToRotation(0, 180) } });
        onlookers =
        [
            Onlooker(stage, RotlingType.Regular, new(-1.5f, 0, 1.6f), 168, -1, 1.92f, 10),
            Onlooker(stage, RotlingType.Slim, new(1.6f, 0, 2), 196, 1, 2.2f, -12),
            Onlooker(stage, RotlingType.Hushling, new(1, 0, -0.1f), 212, 1, 1.4f, 0),
        ];
        return Filmed.Create(stage, s_shot, s_light).Top(1280);
    }

    private static Animator Onlooker(SceneObject stage, RotlingType type, Vector3 place, float yaw, float side, float height, float tilt)
    {
        var rotling = Cast.Rotling(type).Copy();
        (rotling.Transform.LocalPosition, rotling.Transform.LocalRotation) = (place, Angles.ToRotation(0, yaw));
        var body = stage.AddChild(rotling).Get<Animator>()!;
        body.Controller = Cheering.Onlooker;
        body.SetFloat("variation", MathF.Abs(place.X) - 1);
        body.SetFloat("side", side);
        body.SetFloat("height", height);
        body.SetFloat("tilt", tilt);
        return body;
    }

    private static MeshBuilder Bank() => new MeshBuilder { Grain = 0 }
        .Ground(Hex("#7A9C83"), 0, new(-24, -7), new(-24, 5.1f), new(-12, 4.9f), new(-4, 5.4f), new(4, 5.5f), new(12, 4.9f), new(24, 5.3f), new(24, -7));

    private static MeshBuilder Solids()
    {
        var mesh = new MeshBuilder { Grain = 0.02f };
        mesh.Add(Stone(Hex("#4A6A66")), new(0, 0, 1.1f), scale: 3.25f);
        var chance = new Random(4);
        for (var i = 0; i < 90; i++)
        {
            float x = (i % 2 == 0 ? 1 : -1) * (1.7f + chance.NextSingle() * 3.2f), z = 0.4f + chance.NextSingle() * 5, height = 0.5f + chance.NextSingle() * 0.9f;
            mesh.Limb(new(x, 0, z), new(x + (chance.NextSingle() - 0.5f) * 0.3f, height, z), 0.025f, 0.006f, i % 3 == 0 ? Hex("#8A7A4A") : Hex("#4F6A4C"), 4);
            if (i % 5 == 0)
                mesh.Limb(new(x, height * 0.8f, z), new(x, height * 1.02f, z), 0.04f, 0.04f, Hex("#5A3B2C"), 5);
        }

        return mesh;
    }

    /// <summary>A milestone whose front is one face, to be written on.</summary>
    private static MeshBuilder Stone(Color ink)
    {
        const int steps = 32;
        var mesh = new MeshBuilder { Grain = 0 };
        Span<Vector3> front = stackalloc Vector3[steps + 3], back = stackalloc Vector3[steps + 3];
        for (var i = 0; i <= steps; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.PI / steps);
            front[i] = new Vector3(cos * 0.28f, 0.66f + sin * 0.28f, -0.1f);
        }

        (front[^2], front[^1]) = (new(-0.28f, 0, -0.1f), new(0.28f, 0, -0.1f));
        mesh.Face(new(0, 0.5f, 0), ink, front);
        for (var i = 0; i < front.Length; i++)
            back[i] = front[i] with { Z = 0.1f };
        for (var i = 1; i < front.Length; i++)
            mesh.Face(new(0, 0.5f, 0), ink.Light(0.12f), front[i - 1], front[i], back[i], back[i - 1]);
        return mesh.Box(new(0, 0.05f, 0), new(0.74f, 0.1f, 0.36f), ink.Dark(0.8f));
    }
}
