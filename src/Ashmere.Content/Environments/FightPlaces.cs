namespace Ashmere.Content.Environments;

using Ashmere.Audio;
using Ashmere.Combat;
using Ashmere.Content.Effects;
using Ashmere.Content.Screens;
using Ashmere.Map;
using static Ashmere.Combat.CombatAssetHolder;
using static Ashmere.Content.Screens.SceneDesign;

/// <summary>
/// The places that fights happen in. All have the same nodes, so any layout fits anywhere: the player stands at the origin
/// and looks ahead, and an upright picture shows what lies within a third of the way to either side.
/// </summary>
public static class FightPlaces
{
    /// <summary>How far away the rows of nodes are, from arm's length to the far end.</summary>
    private static readonly float[] s_rows = [2.2f, 4, 6, 8.2f, 10.6f, 13.2f, 16, 19.5f];

    /// <summary>The right edge of the ground from near to far; the left one is its mirror. A fight is as wide as an upright picture, with room for two beside the player.</summary>
    private static readonly Vector2[] s_open = [new(3, -1.5f), new(3.4f, 9), new(9, 25)], s_betweenWalls = [new(1.9f, -1.5f), new(1.5f, 14), new(9, 25)],
        s_onPlanks = [new(2.5f, -1.5f), new(2.5f, 18), new(9, 25)], s_besideTable = [new(2.9f, -1.5f), new(2.9f, 18), new(9, 25)];

    public static MissionEnvironment Street { get; } = Create("Street", Environments.Street.Build);
    public static MissionEnvironment Yard { get; } = Create("Yard", Environments.Yard.Build, edge: s_besideTable);
    public static MissionEnvironment Quay { get; } = Create("Quay", Environments.Quay.Build, atWater: true, s_onPlanks);

    /// <summary>Where the story's lamps stand, before and after somebody lights them.</summary>
    public static List<MissionEnvironment> Lamps { get; } =
    [
        Create("StreetDark", time => Environments.Street.Build(time, lampsWork: false).WithLamp(time, isLit: false)),
        Create("StreetLit", time => Environments.Street.Build(time).WithLamp(time, isLit: true)),
        Create("QuayDark", time => Environments.Quay.Build(time).WithLamp(time, isLit: false), atWater: true, s_onPlanks),
        Create("QuayLit", time => Environments.Quay.Build(time).WithLamp(time, isLit: true), atWater: true, s_onPlanks),
    ];

    /// <summary>Places that only the story names, on the ground of a cup. What stands there leaves <see cref="Latecomers"/> in sight.</summary>
    internal static readonly (string Name, Func<Daylight, SceneObject> Build)[] Landmarks =
    [
        ("Sluice", time => CupArena.Build("Canal", time, new MeshBuilder().Add(RoadSights.Sluice(), new(2.55f, -2.2f, 25), scale: 2.2f))),
        ("Weir", time => CupArena.Build("Harbour", time, new MeshBuilder().Add(RoadSights.Weir(), new(0, -0.9f, 23), scale: 2.2f))),
        ("Shallows", time => CupArena.Build("Island", time, new MeshBuilder().Add(RoadSights.Church(), new(-3.3f, -1.5f, 34)))),
        ("Docks", time => CupArena.Build("Harbour", time, new MeshBuilder().Add(BayStage.Ship(), new(-7, -0.4f, 38), yaw: 14))),
    ];

    public static List<MissionEnvironment> Story { get; } = [.. Landmarks.Select(place => Create(place.Name, place.Build, atWater: true))];

    /// <summary>Where dialogues happen that name no other place. Rotlings come in its three middle lanes.</summary>
    public static MissionEnvironment UrbanAlley { get; } = Create("UrbanAlley", Alley.Build, edge: s_betweenWalls);

    /// <summary>All places of cups; the cup says which one is seen.</summary>
    public static MissionEnvironment Cup { get; } = CreateCup();

    private static MissionEnvironment Create(string name, Func<Daylight, SceneObject> build, bool atWater = false, Vector2[]? edge = null)
    {
        SceneObject day = At(Daylight.Day, Build), dusk = At(Daylight.Dusk, Build), night = At(Daylight.Night, Build);
        var environment = new CombatEnvironment
        {
            DayEffects = day,
            DuskOrDawnEffects = dusk,
            NightEffects = night,
            DaySettings = Light(Daylight.Day),
            DuskOrDawnSettings = Light(Daylight.Dusk),
            NightSettings = Light(Daylight.Night),
            DialogueDaySettings = Talk(Daylight.Day),
            DialogueDuskOrDawnSettings = Talk(Daylight.Dusk),
            DialogueNightSettings = Talk(Daylight.Night),
        };
        return Create(name, environment, atWater, edge ?? s_open, day, dusk, night, MapSeasons.Season(new SnowfallController(), new(0, 6.5f, 9), CupWeather.Snow.Copy()));

        SceneObject Build(Daylight time)
        {
            var place = build(time);
            place.AddChild(Latecomers.Create(time));
            return place;
        }
    }

    private static MissionEnvironment CreateCup()
    {
        SceneObject backgrounds = Node("Backgrounds", [.. CupTowns.Ids.Select(CreateBackground)]), effects = Node("Effects");
        // On the water, as wide as the picture of a fight ever is.
        var skyline = new SceneObject("Skyline") { Transform = { LocalPosition = new Vector3(0, 14, 40) } };
        var picture = skyline.Add(new PictureView { Size = new Vector2(60, 30), CastsShadow = false });
        var environment = new TournamentCombatEnvironment
        {
            Backgrounds = backgrounds,
            Skyline = picture,
            ParticleEffectsRoot = effects,
            DaySettings = Light(Daylight.Day, clear: true),
            DuskOrDawnSettings = Light(Daylight.Dusk, clear: true),
            NightSettings = Light(Daylight.Night, clear: true),
            DialogueDaySettings = Talk(Daylight.Day),
            DialogueDuskOrDawnSettings = Talk(Daylight.Dusk),
            DialogueNightSettings = Talk(Daylight.Night),
        };
        return Create("Cup", environment, atWater: true, s_open, backgrounds, skyline, effects);

        static SceneObject CreateBackground(string id) =>
            Node(id, At(Daylight.Day, Build(id)), At(Daylight.Dusk, Build(id)), At(Daylight.Night, Build(id)));

        static Func<Daylight, SceneObject> Build(string id) => time => CupArena.Build(id, time);
    }

    private static MissionEnvironment Create(string name, CombatEnvironment environment, bool atWater, Vector2[] edge, params ReadOnlySpan<SceneObject> parts) =>
        new() { Name = name, Object3D = Node(name, [environment, new PlaceSounds { IsAtWater = () => atWater }, .. parts, Bounds(edge), .. Rotlings(), .. People()]) };

    /// <summary>Much of a place depends on its light, down to what the water mirrors, and a fight sees only one.</summary>
    private static SceneObject At(Daylight time, Func<Daylight, SceneObject> build)
    {
        var place = Node(time == Daylight.Dusk ? CombatEnvironment.DuskOrDawnString : time.Name, new BuiltWhenSeen { Content = new Lazy<SceneObject>(() => build(time)) });
        place.Active = false;
        return place;
    }

    /// <param name="clear">The air lets through what stands beyond the water.</param>
    private static CombatTimeOfDayEnvironmentSettings Light(Daylight time, bool clear = false)
    {
        var light = Atmosphere.FightAt(time);
        light.BackgroundMaterial = new Material($"Horizon {time.Name}");
        if (clear)
            (light.FogEndDistance, light.FogMost) = (150, 0.9f);
        return light;
    }

    /// <summary>The sun stands between those who talk, and just fills the gap. It also lights their faces, as on a stage.</summary>
    private static CombatTimeOfDayEnvironmentSettings Talk(Daylight time)
    {
        var light = Light(time);
        light.Light = light.Light with { ToSun = new Vector3(-0.72f, 0.56f, -0.4f) };
        (light.DiscPlace, light.DiscRadius) = (new Vector2(0, 5.6f), 6.2f);
        return light;
    }

    /// <summary>"1_1" to "8_5": row and lane, counted from the player and from the left.</summary>
    private static IEnumerable<SceneObject> Rotlings()
    {
        for (var row = 0; row < s_rows.Length; row++)
        {
            for (var lane = 0; lane < 5; lane++)
                yield return Spot($"{row + 1}_{lane + 1}", (lane - 2) * MathF.Min(s_rows[row] * 0.14f, 1.3f), s_rows[row], yaw: 180);
        }
    }

    private static IEnumerable<SceneObject> People() =>
    [
        // The opening scene is played from where the player stands.
        Spot("Combat101", 0, 0, yaw: 0),
        .. Fighter("Hero", -1.1f, 3.8f, yaw: 0),
        .. Fighter("Companion1", -1.15f, 3.6f, yaw: 0),
        .. Fighter("Companion2", 1.35f, 4.2f, yaw: 0),
        // Between the two companions, as the player sees them.
        .. Fighter("Opponent1", -1.9f, 12.4f, yaw: 180),
        .. Fighter("Opponent2", 0.4f, 11.4f, yaw: 180),
        .. Fighter("Opponent3", 1.95f, 13.2f, yaw: 180),
        .. Fighter("Opponent4", -0.9f, 15, yaw: 180),
    ];

    /// <summary>Somebody's place, and the one from where somebody else strikes him.</summary>
    private static IEnumerable<SceneObject> Fighter(string id, float x, float z, float yaw)
    {
        yield return Spot(id, x, z, yaw, -38, 38);
        var before = Node($"Before{id}", new MeleeAttackPoint { Id = id });
        before.Transform.LocalPosition = new Vector3(x, 0, z + (yaw == 0 ? 0.95f : -0.95f));
        yield return before;
    }

    private static SceneObject Spot(string id, float x, float z, float yaw, params List<float> peeks)
    {
        var spot = Node(id, new SpawnLocationEditor { Id = id, PeekDirections = peeks });
        spot.Transform.LocalPosition = new Vector3(x, 0, z);
        spot.Transform.LocalRotation = Angles.ToRotation(0, yaw);
        return spot;
    }

    private static SceneObject Bounds(Vector2[] edge)
    {
        Vector3[] corners = [.. edge.Select(at => new Vector3(-at.X, 0, at.Y)), .. edge.Select(at => new Vector3(at.X, 0, at.Y))];
        List<SceneObject> marks = [.. corners.Select((corner, i) => new SceneObject($"Bound{i}") { Transform = { LocalPosition = corner } })];
        return Node("Bounds", [new LevelBoundsEditor { Bounds = marks.ConvertAll(mark => mark.Transform) }, .. marks]);
    }
}
