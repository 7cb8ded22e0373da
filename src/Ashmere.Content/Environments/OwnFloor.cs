namespace Ashmere.Content.Environments;

using Ashmere.Combat;
using static Korvane.Engine.Color;

/// <summary>Somebody's home, for a desk that only simulates one: long enough for a fight between the chairs.</summary>
public static class OwnFloor
{
    private const float HalfWidth = 4.6f, Near = -4, Far = 23, Height = 4.2f;

    private static readonly Lazy<SceneObject> s_room = new(Build);

    /// <summary>Afternoon light from the windows at the left.</summary>
    public static CombatTimeOfDayEnvironmentSettings Light { get; } = new()
    {
        Light = Daylight.Day.Light with
        {
            ToSun = new Vector3(-0.62f, 0.74f, -0.26f),
            Sun = new Color(0.62f, 0.52f, 0.4f),
            AmbientUp = new Color(0.74f, 0.7f, 0.66f),
            AmbientSide = new Color(0.6f, 0.56f, 0.56f),
            AmbientDown = new Color(0.46f, 0.4f, 0.4f),
            Shadow = new Color(0.62f, 0.56f, 0.6f),
        },
        AmbientScale = 1,
        FogStartDistance = 60,
        FogEndDistance = 400,
    };

    /// <summary>Is built once somebody sees it.</summary>
    public static SceneObject Create()
    {
        var room = new SceneObject("Room");
        room.Add(new BuiltWhenSeen { Content = s_room });
        return room;
    }

    private static SceneObject Build()
    {
        var place = new Scenery("Home");
        AddBoards(place);
        place.AddRectangle(2, Hex("#A8503C"), -1.2f, 2.3f, 1.2f, 5.5f);
        place.AddRectangle(3, Hex("#E9D3A4"), -1.1f, 2.4f, 1.1f, 5.4f);
        place.AddRectangle(4, Hex("#3F7F7C"), -1.03f, 2.47f, 1.03f, 5.33f);
        for (var i = 0; i < 15; i++)
        {
            Vector2 at = new((i % 3 - 1) * 0.66f, 2.78f + i / 3 * 0.56f);
            place.Ground(5)
                .Ground(Hex(i % 2 == 0 ? "#4E918B" : "#37706E"), 0, at - new Vector2(0, 0.26f), at + new Vector2(0.3f, 0), at + new Vector2(0, 0.26f), at - new Vector2(0.3f, 0));
        }

        AddWindowLight(place);

        var solids = place.Solids;
        Armchair(solids, new(-1.85f, 0, 6.7f), 118, Hex("#C8703F"));
        Armchair(solids, new(2.0f, 0, 7.4f), -128, Hex("#4E7F7A"));
        Table(solids, new(3.1f, 0, 11.6f));
        foreach ((var x, var z, var yaw) in (ReadOnlySpan<(float, float, float)>)[(2.1f, 11.2f, 100), (2.15f, 12.3f, 82), (3.2f, 13.3f, 178), (-2.5f, 13.6f, 30)])
            Chair(solids, new(x, 0, z), yaw);
        Sofa(solids, new(-3.3f, 0, 10.6f));
        Shelves(solids, new(-4.35f, 0, 14.8f), 90, 3);
        Shelves(solids, new(4.35f, 0, 15.5f), -90, 5);
        Lamp(solids, new(-2.6f, 0, 7.6f));
        Plant(solids, new(3.9f, 0, 3.6f), 1);
        Plant(solids, new(-3.6f, 0, 18.6f), 1.3f);
        Plant(solids, new(3.7f, 0, 20.6f), 1.2f);

        var home = place.ToObject();
        // The house is no shade for itself.
        home.AddChild(new SceneObject("Walls")).Add(new MeshView { Mesh = Walls().ToMesh("Walls"), CastsShadow = false });
        return home;
    }

    private static void AddBoards(Scenery place)
    {
        const float width = 0.46f;
        var chance = new Random(5);
        var wood = Hex("#B98B62");
        place.AddRectangle(0, wood.Dark(0.8f), -HalfWidth, Near, HalfWidth, Far);
        for (var x = -HalfWidth; x < HalfWidth - 0.01f; x += width)
        {
            for (var z = Near - 3 * chance.NextSingle(); z < Far; z += 3.4f)
            {
                float from = MathF.Max(z, Near) + 0.012f, to = MathF.Min(z + 3.4f, Far) - 0.012f;
                place.AddRectangle(1, wood.Dark(0.93f + 0.12f * chance.NextSingle()), x + 0.012f, from, x + width - 0.012f, to);
            }
        }
    }

    /// <summary>What the sun draws on the floor.</summary>
    private static void AddWindowLight(Scenery place)
    {
        foreach (var z in (ReadOnlySpan<float>)[7.2f, 12.4f, 17.6f])
        {
            foreach (var half in (ReadOnlySpan<float>)[0, 0.82f])
            {
                place.Ground(2).Ground(
                    Hex("#E2B884"), 0, new(-2.6f, z + half), new(-0.5f, z + 0.5f + half), new(-0.5f, z + 1.2f + half), new(-2.6f, z + 0.7f + half));
            }
        }
    }

    private static MeshBuilder Walls()
    {
        var mesh = new MeshBuilder { Grain = 0.02f };
        Color wall = Hex("#E6D6B8"), panel = Hex("#5C8480"), wood = Hex("#8A6548");
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var x = side * HalfWidth;
            mesh.Sheet(wall.Dark(side < 0 ? 0.86f : 1), new(x, 1.1f, Near), new(x, 1.1f, Far), new(x, Height, Far), new(x, Height, Near));
            mesh.Sheet(panel.Dark(side < 0 ? 0.86f : 1), new(x, 0, Near), new(x, 0, Far), new(x, 1.1f, Far), new(x, 1.1f, Near));
            mesh.Box(new(x, 1.12f, (Near + Far) / 2), new(0.1f, 0.08f, Far - Near), wood).Box(new(x, 0.08f, (Near + Far) / 2), new(0.07f, 0.16f, Far - Near), wood.Dark(0.8f));
            foreach (var z in (ReadOnlySpan<float>)[5.2f, 10.4f, 15.6f])
            {
                if (side < 0)
                    Window(mesh, new(x + 0.03f, 2.35f, z), wood);
                else
                    Painting(mesh, new(x - 0.03f, 2.2f, z + 1.4f), (int)z);
            }
        }

        // The far end opens on the lake.
        mesh.Sheet(wall.Light(0.04f), new(-HalfWidth, 1.1f, Far), new(HalfWidth, 1.1f, Far), new(HalfWidth, Height, Far), new(-HalfWidth, Height, Far));
        mesh.Sheet(panel, new(-HalfWidth, 0, Far), new(HalfWidth, 0, Far), new(HalfWidth, 1.1f, Far), new(-HalfWidth, 1.1f, Far));
        mesh.Glow = 0.85f;
        Sheet(-2, 0.6f, 2, 3.6f, 0.02f, Hex("#BFE0DC"));
        Sheet(-2, 0.6f, 2, 1.5f, 0.03f, Hex("#6FA9A8"));
        mesh.Sheet(
            Hex("#8DBDB6"), new(-2, 1.5f, Far - 0.035f), new(-0.9f, 1.9f, Far - 0.035f), new(0.2f, 1.62f, Far - 0.035f), new(1.2f, 1.84f, Far - 0.035f),
            new(2, 1.5f, Far - 0.035f));
        mesh.Glow = 0;
        foreach (var x in (ReadOnlySpan<float>)[-2, -0.66f, 0.66f, 2])
            mesh.Box(new(x, 2.1f, Far - 0.05f), new(0.1f, 3.1f, 0.08f), Hex("#F3EAD6"));
        foreach (var y in (ReadOnlySpan<float>)[0.58f, 2.5f, 3.62f])
            mesh.Box(new(0, y, Far - 0.05f), new(4.1f, 0.1f, 0.08f), Hex("#F3EAD6"));

        mesh.Glow = 0.35f;
        mesh.Sheet(Hex("#D9C7A6"), new(-HalfWidth, Height, Near), new(HalfWidth, Height, Near), new(HalfWidth, Height, Far), new(-HalfWidth, Height, Far));
        mesh.Glow = 0;
        for (var z = 1.5f; z < Far; z += 3.2f)
            mesh.Box(new(0, Height - 0.13f, z), new(HalfWidth * 2, 0.26f, 0.22f), wood);
        return mesh;

        void Sheet(float left, float bottom, float right, float top, float before, Color ink) =>
            mesh.Sheet(ink, new(left, bottom, Far - before), new(right, bottom, Far - before), new(right, top, Far - before), new(left, top, Far - before));
    }

    private static void Window(MeshBuilder mesh, Vector3 at, Color wood)
    {
        mesh.Glow = 0.9f;
        mesh.Sheet(Hex("#F6E7BE"), at + new Vector3(0, -0.85f, -0.8f), at + new Vector3(0, -0.85f, 0.8f), at + new Vector3(0, 0.95f, 0.8f), at + new Vector3(0, 0.95f, -0.8f));
        mesh.Glow = 0;
        foreach (var z in (ReadOnlySpan<float>)[-0.8f, 0, 0.8f])
            mesh.Box(at + new Vector3(0.02f, 0.05f, z), new(0.07f, 1.9f, 0.08f), wood);
        foreach (var y in (ReadOnlySpan<float>)[-0.88f, 0.05f, 0.98f])
            mesh.Box(at + new Vector3(0.02f, y, 0), new(0.08f, 0.08f, 1.75f), wood);
    }

    private static void Painting(MeshBuilder mesh, Vector3 at, int seed)
    {
        ReadOnlySpan<string> skies = ["#E98A55", "#8DBDB6", "#F2B84B"];
        mesh.Box(at, new(0.06f, 1.05f, 1.4f), Hex("#6E4F38"));
        Sheet(-0.44f, 0.44f, 0.04f, Hex(skies[seed % 3]));
        Sheet(-0.44f, -0.12f, 0.045f, Hex("#3F6F70"));
        mesh.Sheet(Hex("#5E8B62"), at + new Vector3(-0.05f, -0.12f, -0.6f), at + new Vector3(-0.05f, 0.16f, -0.2f), at + new Vector3(-0.05f, -0.12f, 0.35f));

        void Sheet(float bottom, float top, float before, Color ink) => mesh.Sheet(
            ink, at + new Vector3(-before, bottom, -0.62f), at + new Vector3(-before, bottom, 0.62f), at + new Vector3(-before, top, 0.62f),
            at + new Vector3(-before, top, -0.62f));
    }

    private static void Armchair(MeshBuilder mesh, Vector3 at, float yaw, Color cloth)
    {
        var chair = mesh.Part().Box(new(0, 0.3f, 0), new(0.86f, 0.3f, 0.8f), cloth.Dark(0.85f)).Box(new(0, 0.5f, 0.04f), new(0.6f, 0.14f, 0.7f), cloth.Light(0.08f));
        chair.Box(new(0, 0.74f, -0.36f), new(0.82f, 0.86f, 0.18f), cloth, taper: 0.9f);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            chair.Box(new(side * 0.4f, 0.5f, 0.02f), new(0.16f, 0.44f, 0.8f), cloth);
            foreach (var z in (ReadOnlySpan<float>)[-0.32f, 0.32f])
                chair.Limb(new(side * 0.36f, 0, z), new(side * 0.34f, 0.18f, z), 0.03f, 0.04f, Hex("#5A4030"), 4);
        }

        mesh.Add(chair, at, yaw);
    }

    private static void Sofa(MeshBuilder mesh, Vector3 at)
    {
        var cloth = Hex("#6F86A0");
        var sofa = mesh.Part().Box(new(0, 0.3f, 0), new(2.1f, 0.32f, 0.86f), cloth.Dark(0.85f)).Box(new(0, 0.74f, -0.38f), new(2.1f, 0.8f, 0.2f), cloth, taper: 0.95f);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            sofa.Box(new(side * 0.46f, 0.52f, 0.05f), new(0.88f, 0.14f, 0.74f), cloth.Light(0.1f)).Box(new(side * 1.02f, 0.5f, 0), new(0.18f, 0.5f, 0.86f), cloth);
            sofa.Add(sofa.Part().Box(Vector3.Zero, new(0.42f, 0.4f, 0.14f), side < 0 ? Inks.Lantern : Hex("#C8553A")), new(side * 0.7f, 0.8f, -0.2f), yaw: side * 12, pitch: -16);
        }

        mesh.Add(sofa, at, yaw: 90);
    }

    private static void Table(MeshBuilder mesh, Vector3 at)
    {
        var wood = Hex("#9A6E48");
        var table = mesh.Part().Box(new(0, 0.74f, 0), new(1.1f, 0.06f, 2), wood);
        foreach ((var x, var z) in (ReadOnlySpan<(float, float)>)[(-0.45f, -0.88f), (0.45f, -0.88f), (-0.45f, 0.88f), (0.45f, 0.88f)])
            table.Limb(new(x, 0, z), new(x, 0.72f, z), 0.035f, 0.05f, wood.Dark(0.85f), 4);
        table.Add(table.Part().Loft(7, Hex("#3F8C96"), new(0, 0.09f), new(0.14f, 0.13f), new(0.28f, 0.06f), new(0.34f, 0.07f)), new(0.05f, 0.77f, 0.2f));
        for (var i = 0; i < 5; i++)
            table.Limb(
                new(0.05f, 1.1f, 0.2f), new(0.05f + 0.2f * MathF.Sin(i * 1.3f), 1.42f + 0.06f * (i % 2), 0.2f + 0.18f * MathF.Cos(i * 1.3f)), 0.01f, 0.06f,
                i % 2 == 0 ? Inks.Lantern : Hex("#F6EEDC"), 4);
        mesh.Add(table, at, yaw: 4);
    }

    private static void Chair(MeshBuilder mesh, Vector3 at, float yaw)
    {
        var wood = Hex("#B07A4C");
        var chair = mesh.Part().Box(new(0, 0.45f, 0), new(0.44f, 0.05f, 0.44f), wood).Box(new(0, 0.88f, -0.19f), new(0.42f, 0.14f, 0.035f), wood);
        foreach ((var x, var z) in (ReadOnlySpan<(float, float)>)[(-0.18f, -0.19f), (0.18f, -0.19f), (-0.18f, 0.18f), (0.18f, 0.18f)])
            chair.Limb(new(x, 0, z), new(x, z < 0 ? 0.94f : 0.44f, z), 0.022f, 0.02f, wood.Dark(0.85f), 4);
        mesh.Add(chair, at, yaw);
    }

    private static void Shelves(MeshBuilder mesh, Vector3 at, float yaw, int seed)
    {
        var chance = new Random(seed);
        var wood = Hex("#7E5A40");
        ReadOnlySpan<string> backs = ["#C8553A", "#3F8C96", "#F2B84B", "#5E8B62", "#E9D3A4", "#7A5A78"];
        var shelves = mesh.Part().Box(new(0, 1.1f, -0.15f), new(2.2f, 2.2f, 0.04f), wood.Dark(0.7f));
        foreach (var x in (ReadOnlySpan<float>)[-1.1f, 0, 1.1f])
            shelves.Box(new(x, 1.1f, 0), new(0.06f, 2.2f, 0.34f), wood);
        for (var row = 0; row < 5; row++)
        {
            shelves.Box(new(0, 0.06f + row * 0.53f, 0), new(2.2f, 0.05f, 0.34f), wood);
            for (var x = -1.03f; row < 4 && x < 0.98f;)
            {
                float width = 0.05f + 0.05f * chance.NextSingle(), height = 0.28f + 0.14f * chance.NextSingle();
                if (chance.NextSingle() < 0.84f && MathF.Abs(x + width / 2) > 0.06f)
                    shelves.Box(new(x + width / 2, 0.09f + row * 0.53f + height / 2, 0), new(width * 0.92f, height, 0.24f), Hex(backs[chance.Next(backs.Length)]));
                x += width;
            }
        }

        mesh.Add(shelves, at, yaw);
    }

    private static void Lamp(MeshBuilder mesh, Vector3 at)
    {
        var lamp = mesh.Part().Limb(Vector3.Zero, new(0, 0.05f, 0), 0.2f, 0.18f, Hex("#39444A"), 8).Limb(Vector3.Zero, new(0, 1.5f, 0), 0.02f, 0.02f, Hex("#39444A"), 4);
        lamp.Glow = 0.8f;
        lamp.Loft(8, Inks.Lantern, new(1.42f, 0.28f), new(1.8f, 0.16f));
        mesh.Add(lamp, at);
    }

    private static void Plant(MeshBuilder mesh, Vector3 at, float size)
    {
        var plant = mesh.Part().Loft(7, Hex("#C8703F"), new(0, 0.17f), new(0.36f, 0.24f));
        for (var i = 0; i < 9; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * 2.4f);
            float reach = 0.22f + 0.06f * (i % 4), up = 0.95f + 0.13f * (i % 5);
            plant.Sheet(
                Hex(i % 2 == 0 ? "#5E8B52" : "#7BA35E"), new(0, 0.34f, 0), new(sin * reach - cos * 0.1f, up * 0.7f, cos * reach + sin * 0.1f),
                new(sin * reach * 1.7f, up, cos * reach * 1.7f), new(sin * reach + cos * 0.1f, up * 0.7f, cos * reach - sin * 0.1f));
        }

        mesh.Add(plant, at, scale: size);
    }
}
