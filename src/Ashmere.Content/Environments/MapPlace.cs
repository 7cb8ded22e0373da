namespace Ashmere.Content.Environments;

using Ashmere.Audio;
using Ashmere.Map;
using static Ashmere.Content.Screens.SceneDesign;

/// <summary>
/// The scene that the map is shown in: the avatar's place, and with it the camera, the ground, the horizon and the light.
/// </summary>
public static class MapPlace
{
    /// <summary>Figures are larger than life, or nobody would see them among the houses.</summary>
    public const float FigureScale = 6.6f;

    private const int GroundReach = 2000;

    /// <summary>The house in which the player stands lies flat, but it is still there.</summary>
    private const float AboveFlatHouses = 0.22f;

    public static SceneObject Build(UXConfig config)
    {
        SceneObject avatar = new("AvatarContainer");
        avatar.Transform.LocalScale = new Vector3(FigureScale);
        SceneObject nearTarget = At("NearTarget", new(1, 0, 58)), farTarget = At("FarTarget", new(0, 0, 75)), roamTarget = At("RoamTarget", new(0, 0, 40));
        var camera = new MapCamera
        {
            UXConfig = config,
            MaxZoom = new() { Distance = 114, Pitch = 33, FOV = 54, Target = nearTarget.Transform },
            MinZoom = new() { Distance = 215, Pitch = 50, FOV = 60, Target = farTarget.Transform },
            MaxFreeRoamZoom = new() { Distance = 90, Pitch = 27, FOV = 56, Target = roamTarget.Transform },
            MinFreeRoamZoom = new() { Distance = 200, Pitch = 46, FOV = 58, Target = farTarget.Transform },
        };
        var mark = Flat("Mark", MapAssets.Look.Mark, 60, Mark());
        var reach = Flat("Reach", MapAssets.Look.Reach, 60, Reach());
        mark.Transform.LocalPosition = reach.Transform.LocalPosition = new(0, AboveFlatHouses, 0);
        var wave = Flat("Wave", MapAssets.Look.Mark, 63, Wave());
        wave.Transform.LocalPosition = new(0, 4 * AboveFlatHouses, 0);
        wave.Active = false;
        var ground = Flat("Ground", MapAssets.Look.Ground, 1, Plain());
        SceneObject view = Node("MapCamera", new Camera { Near = 2, Far = 2000 }, camera), horizon = Horizon();
        horizon.Add(new Skyline { Camera = camera });
        SceneObject radar = At("Radar", new(0, 2 * AboveFlatHouses, 0)), rescuees = MapCompany.Rescuees();
        SceneObject selection = MapCompany.Selection(AboveFlatHouses), freeRoam = MapCompany.FreeRoam(3 * AboveFlatHouses);
        var center = Node("Center",
            avatar,
            radar,
            freeRoam,
            mark,
            reach,
            wave,
            Lantern(),
            Node("Pivot", view, nearTarget, farTarget, roamTarget),
            ground,
            horizon,
            MapSeasons.Create());
        return Node("MapViewRoot",
            new MapViewRoot
            {
                Center = center,
                AvatarContainer = avatar,
                Reach = reach.Transform,
                FarhavenMapShockwave = wave.Transform,
                UserSelection = selection.Get<MapCursor>()!,
                RadarView = radar,
                RescueeManager = rescuees.Get<MapRescueeManager>()!,
                FreeRoamAvatarFxController = freeRoam.Get<FreeRoamAvatarFXController>()!,
            },
            MapAssets.TimeOfDay(camera, ground, horizon),
            new PlaceSounds { IsAtWater = () => MapView.HasInstance && MapView.Instance.IsAtWater },
            new IdleFramerateThrottle { ConfigName = "Map" },
            center,
            selection,
            rescuees,
            Node("Air", new MapAir { Center = center.Transform }, MapAir.Cloud(), MapAir.Cloud(), MapAir.Cloud(), MapAir.Cloud()),
            Gulls.Create(center.Transform),
            Chimneys.Create(center.Transform));
    }

    /// <summary>In pieces: the distance to a point of a huge triangle is too rough to tell what lies on it.</summary>
    private static MeshBuilder Plain()
    {
        const int piece = 100;
        var plain = new MeshBuilder { Grain = 0 };
        for (var x = -GroundReach; x < GroundReach; x += piece)
        {
            for (var z = -GroundReach; z < GroundReach; z += piece)
                plain.Ground(Color.White, 0, new(x, z), new(x + piece, z), new(x + piece, z + piece), new(x, z + piece));
        }

        return plain;
    }

    /// <summary>Layers of hills, far towers and stars all around, in the colours of the air.</summary>
    private static SceneObject Horizon()
    {
        var look = MapAssets.Look;
        return Node("Horizon",
            Far("FarHills", look.FarHills, Hills(1300, 104, 3)),
            Far("NearHills", look.NearHills, Hills(1050, 59, 8)),
            Far("Towers", look.Towers, Towers(800)),
            Far("Stars", look.Stars, Stars()));
    }

    private static SceneObject Far(string name, Material material, MeshBuilder mesh) =>
        Node(name, new MeshView { Mesh = mesh.ToMesh(name), Material = material, Fog = false, CastsShadow = false });

    private static MeshBuilder Hills(float distance, float height, int seed)
    {
        const float step = 37;
        var mesh = new MeshBuilder { Grain = 0 };
        var chance = new Random(seed);
        var count = (int)(MathF.Tau * distance / step);
        float[] heights = [.. Enumerable.Range(0, count).Select(_ => height * (0.5f + chance.NextSingle() * 0.6f))];
        // A gap that shows the whole sun.
        heights.AsSpan(4, 3).Fill(height / 2);
        for (var i = 0; i < count; i++)
            Wall(mesh, distance, MathF.Tau * i / count, MathF.Tau * (i + 1) / count, heights[i], heights[(i + 1) % count]);
        return mesh;
    }

    private static MeshBuilder Towers(float distance)
    {
        var mesh = new MeshBuilder { Grain = 0 };
        var chance = new Random(21);
        for (float x = 0; x < MathF.Tau * distance - 28; x += 19 + chance.NextSingle() * 13)
        {
            float width = 11 + chance.NextSingle() * 17, height = 16 + chance.NextSingle() * chance.NextSingle() * 54;
            Wall(mesh, distance, x / distance, (x + width) / distance, height, height);
        }

        return mesh;
    }

    private static MeshBuilder Stars()
    {
        const float distance = 1700;
        var mesh = new MeshBuilder { Grain = 0.3f };
        var chance = new Random(5);
        for (var i = 0; i < 130; i++)
        {
            (var sin, var cos) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
            float height = 128 + chance.NextSingle() * 120, size = 1.3f + chance.NextSingle() * chance.NextSingle() * 3.4f;
            Vector3 place = new(sin * distance, height, cos * distance), aside = new(cos * size, 0, -sin * size);
            mesh.Face(place * 2, Color.White, place - aside, place - new Vector3(0, size, 0), place + aside, place + new Vector3(0, size, 0));
        }

        return mesh;
    }

    private static void Wall(MeshBuilder mesh, float distance, float from, float to, float leftHeight, float rightHeight)
    {
        Vector3 left = new(MathF.Sin(from) * distance, 0, MathF.Cos(from) * distance), right = new(MathF.Sin(to) * distance, 0, MathF.Cos(to) * distance);
        mesh.Face(
            left * 2, Color.White, left with { Y = -2 }, right with { Y = -2 }, right with { Y = rightHeight }, left with { Y = leftHeight });
    }

    /// <summary>Where the player stands.</summary>
    private static MeshBuilder Mark()
    {
        var mark = new Scenery("Mark");
        mark.AddRing(0, Color.White, 0, 2.6f, 24);
        return mark.Ground(0);
    }

    /// <summary>A hundred metres wide all around, to be drawn as far as the player reaches.</summary>
    private static MeshBuilder Reach()
    {
        var reach = new Scenery("Reach");
        reach.AddRing(0, Color.White, 97.8f, 2.2f, 240, gapEvery: 4);
        return reach.Ground(0);
    }

    private static MeshBuilder Wave()
    {
        var wave = new Scenery("Wave");
        wave.AddRing(0, Color.White, 0.96f, 0.04f, 160);
        wave.AddRing(0, Color.White, 0.9f, 0.014f, 160);
        return wave.Ground(0);
    }

    /// <summary>What a great light throws on the ground, such as the player's own, which goes along.</summary>
    internal static SceneObject Lantern()
    {
        var light = new Scenery("Lantern");
        foreach (var radius in (ReadOnlySpan<float>)[16.5f, 11.5f, 6.5f])
            light.AddRing(0, Color.White, 0, radius, 20);
        var lantern = Flat("Lantern", MapAssets.Look.Lamplight, 0, light.Ground(0));
        lantern.Transform.LocalPosition = new(0, 2 * AboveFlatHouses, 0);
        return lantern;
    }

    private static SceneObject Flat(string name, Material material, int order, MeshBuilder mesh) =>
        Node(name, new MeshView { Mesh = mesh.ToMesh(name), Material = material, GroundOrder = order, CastsShadow = false });

    private static SceneObject At(string name, Vector3 place)
    {
        var node = new SceneObject(name);
        node.Transform.LocalPosition = place;
        return node;
    }
}
