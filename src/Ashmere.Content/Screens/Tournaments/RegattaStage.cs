namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Portraits;
using static Korvane.Engine.Color;

/// <summary>The team leaves the harbour under a sail with room for a number.</summary>
internal static class RegattaStage
{
    private const int Stations = 12, Panels = 6;

    private static readonly Shot s_shot = new(new(0.1f, 3, -17.8f), new(0.1f, 2.86f, 0), 44);

    private static readonly LightPalette s_light = Daylight.Dusk.Light with
    {
        ToSun = new(0.6f, 0.46f, -0.62f),
        Sun = Hex("#E0A070"),
        AmbientUp = new(0.6f, 0.56f, 0.54f),
        AmbientSide = new(0.56f, 0.5f, 0.44f),
        AmbientDown = new(0.46f, 0.4f, 0.42f),
    };

    private static readonly Color s_sea = Hex("#2F7480");

    /// <param name="crew">Takes the team on board.</param>
    public static UiNode Create(out RegattaCrew crew)
    {
        var stage = new SceneObject("Regatta") { Transform = { LocalPosition = new(5200, 0, 0) } };
        var sea = Sea();
        for (var i = 0; i < 3; i++)
            stage.AddChild(new SceneObject("Sea")).Add(new MeshView { Mesh = sea.Ground(i).ToMesh("RegattaSea"), GroundOrder = i + 1, CastsShadow = false });
        stage.AddChild(new SceneObject("Hills")).Add(new MeshView { Mesh = Hills().ToMesh("RegattaHills"), CastsShadow = false });
        stage.AddChild(new SceneObject("Harbour")).Add(new MeshView { Mesh = Harbour().ToMesh("RegattaHarbour"), CastsShadow = false });
        var boat = stage.AddChild(new SceneObject("Boat"));
        boat.Add(new MeshView { Mesh = Boat().ToMesh("RegattaBoat") });
        crew = boat.Add(new RegattaCrew { Layer = Layers.Number("UI3D") });
        return new UiNode("Regatta")
        {
            new UiNode("Sky") { new LakeSky { Light = Daylight.Dusk.Light, Horizon = 0.48f, Width = 4, Sun = new(0.121f, 0.605f), SunRadius = 0.095f } }.Fill(),
            Kit.Shape(s_sea).Span(Vector2.Zero, new(1, 0.48f)),
            Filmed.Create(stage, s_shot, s_light, far: 430).Fill(),
        }.Fill().Beyond();
    }

    private static Scenery Sea()
    {
        var place = new Scenery("Sea");
        place.AddRectangle(0, s_sea, -260, -30, 260, 420);
        var chance = new Random(12);
        // The sun's way over the water, broken into strokes.
        for (var i = 0; i < 40; i++)
        {
            float z = 9 + i * i * 0.16f, wide = 0.6f + chance.NextSingle() * 1.6f + z * 0.02f, x = 0.3f * (z + 12) + (chance.NextSingle() - 0.5f) * (1.4f + z * 0.05f);
            Stroke(1, Lerp(Hex("#FFD08A"), s_sea, 0.18f), x, z, wide, 0.8f, 0.1f + z * 0.008f);
        }

        for (var i = 0; i < 46; i++)
        {
            float z = -7 + i * 0.8f, wide = 0.3f + chance.NextSingle() * 0.8f;
            Stroke(1, Lerp(Hex("#7FB8B0"), s_sea, 0.5f), (chance.NextSingle() - 0.5f) * (9 + z * 0.5f), z, wide, 0.7f, 0.06f);
        }

        // What the boat draws behind it.
        foreach ((var x, var z, var wide) in (ReadOnlySpan<(float, float, float)>)[
            (3.1f, -0.9f, 0.9f), (2.6f, -1.25f, 1.2f), (-3.4f, -0.7f, 1.1f), (-4.6f, -0.5f, 1.4f), (-0.4f, -1.5f, 2.2f)
        ])
            Stroke(2, Hex("#E6EEE4"), x, z, wide, 0.6f, 0.1f);
        return place;

        void Stroke(int layer, Color ink, float x, float z, float wide, float far, float deep) =>
            place.Ground(layer).Ground(ink, 0, new(x - wide, z), new(x + wide, z), new(x + wide * far, z + deep), new(x - wide * far, z + deep));
    }

    private static MeshBuilder Hills()
    {
        var hills = new MeshBuilder { Grain = 0, Glow = 1 };
        foreach ((var z, var high, var ink, var seed) in (ReadOnlySpan<(float, float, string, int)>)[(190, 20, "#D98566", 4), (160, 12, "#B0676A", 6)])
        {
            var chance = new Random(seed);
            Vector3 last = new(-270, high * 0.6f, z);
            for (float x = -160; x < 270; x += 9.5f)
            {
                Vector3 next = new(x, high * (0.35f + chance.NextSingle() * 0.7f), z);
                hills.Face(new(0, 0, z * 2), Hex(ink), last with { Y = -0.4f }, next with { Y = -0.4f }, next, last);
                last = next;
            }
        }

        return hills;
    }

    /// <summary>The harbour that they leave, and the next buoy.</summary>
    private static MeshBuilder Harbour()
    {
        Color roof = Hex("#5B3A4E"), tower = Hex("#7A4658");
        var mesh = new MeshBuilder();
        for (var i = 0; i < 9; i++)
            mesh.Add(
                new HouseLook(i % 3 == 0 ? Hex("#8A4F52") : tower, roof)
                {
                    Width = 5 + i % 3, Depth = 6, Height = 3 + i * 5 % 4, RoofHeight = 2.4f, Lit = 0.6f, Seed = i + 2
                }.Build(), new(-34 + i * 4.2f, 0, 62 + i % 3 * 3), yaw: 180 + i * 13 % 20);
        mesh.Box(new(-16.6f, 7, 66), new(3.2f, 14, 3.2f), tower).Add(new MeshBuilder().Loft(4, roof, new(0, 2.9f), new(7.5f, 0.05f)), new(-16.6f, 14, 66), yaw: 45);
        return mesh.Add(
            new MeshBuilder().Loft(8, Hex("#D13448"), new(-0.2f, 0.5f), new(0.3f, 0.55f), new(1.5f, 0.12f)).Ball(new(0, 1.7f, 0), 0.16f, Inks.Lantern),
            new(7.5f, 0, 17), roll: 7);
    }

    private static MeshBuilder Boat()
    {
        var mesh = new MeshBuilder { Grain = 0.03f };
        for (var i = 0; i < Stations; i++)
        {
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                foreach ((var from, var to, var ink) in (ReadOnlySpan<(float, float, string)>)[(0, 0.45f, "#237570"), (0.45f, 0.82f, "#F3EBDA"), (0.82f, 1, "#C8553A")])
                    mesh.Face(new(Hull(i, 0, 0).X, 0.4f, 0), Hex(ink), Hull(i, side, from), Hull(i + 1, side, from), Hull(i + 1, side, to), Hull(i, side, to));
            }

            mesh.Face(new(0, -4, 0), Hex("#A9764C"), Hull(i, -1, 0.72f), Hull(i + 1, -1, 0.72f), Hull(i + 1, 1, 0.72f), Hull(i, 1, 0.72f));
        }

        mesh.Limb(new(0.5f, 0.3f, 0), new(0.5f, 7.4f, 0), 0.08f, 0.05f, Inks.Wood, 7);
        mesh.Limb(new(0.5f, 1.95f, -0.1f), new(-3.2f, 2.1f, -0.1f), 0.05f, 0.04f, Inks.Wood, 6);
        mesh.Limb(new(0.5f, 5.9f, -0.1f), new(-2.7f, 6.9f, -0.1f), 0.05f, 0.035f, Inks.Wood, 6);
        var cloth = Hex("#F6EAD0");
        var sail = new MeshBuilder { Grain = 0 };
        for (var i = 0; i < Panels; i++)
        {
            for (var k = 0; k < Panels; k++)
                sail.Sheet(k is 0 or Panels - 1 ? Hex("#C8553A") : cloth, Sail(i, k), Sail(i + 1, k), Sail(i + 1, k + 1), Sail(i, k + 1));
        }

        mesh.Add(sail);
        mesh.Sheet(cloth.Dark(0.95f), new(0.62f, 6.3f, 0), new(3.3f, 1.45f, 0), new(0.72f, 2, -0.12f));
        mesh.Limb(new(0.5f, 7.3f, 0), new(3.4f, 1.3f, 0), 0.02f, 0.02f, Hex("#2E2A2E"), 3);
        return mesh.Sheet(Colors.Lantern, new(0.5f, 7.4f, 0), new(0.5f, 7.05f, 0), new(-0.75f, 7.25f, -0.05f));
    }

    private static Vector3 Hull(int station, float side, float share)
    {
        float t = station / (float)Stations, bow = MathF.Pow(t, 3);
        var wide = 1.05f * MathF.Pow(MathF.Max(0, 1 - MathF.Pow(MathF.Abs(t * 2 - 0.92f) / 1.08f, 2.6f)), 0.75f);
        var top = 0.82f + 0.5f * bow + 0.14f * MathF.Pow(1 - t, 3);
        return new(-3.1f + 6.2f * t + bow * 0.3f * share, -0.25f + (top + 0.25f) * share, side * wide * (0.62f + 0.38f * share));
    }

    /// <summary>The wind fills it most in its middle.</summary>
    private static Vector3 Sail(int across, int up)
    {
        float u = across / (float)Panels, v = up / (float)Panels;
        return Vector3.Lerp(
            Vector3.Lerp(new(0.44f, 2.02f, -0.12f), new(-3.1f, 2.16f, -0.12f), u), Vector3.Lerp(new(0.44f, 5.84f, -0.12f), new(-2.62f, 6.8f, -0.12f), u), v)
            - new Vector3(0, 0, 0.3f * MathF.Sin(u * MathF.PI));
    }
}
