using System.Numerics;
using Ashmere.Combat;
using Korvane.Engine;
using static Ashmere.Combat.CombatAssetHolder;
using static Ashmere.Content.Screens.SceneDesign;

namespace Ashmere.Content.Environments;

/// <summary>
/// The places that fights happen in. All have the same nodes, so any layout fits anywhere: the player stands at the origin
/// and looks ahead, and an upright picture shows what lies within a third of the way to either side.
/// </summary>
public static class FightPlaces
{
    /// <summary>How far away the rows of nodes are, from arm's length to the far end.</summary>
    private static readonly float[] s_rows = [2.2f, 4, 6, 8.2f, 10.6f, 13.2f, 16, 19.5f];

    public static MissionEnvironment Street { get; } = Create("Street", Environments.Street.Build);
    public static MissionEnvironment Yard { get; } = Create("Yard", Environments.Yard.Build);
    public static MissionEnvironment Quay { get; } = Create("Quay", Environments.Quay.Build);

    /// <summary>Where dialogues happen that name no other place.</summary>
    public static MissionEnvironment UrbanAlley { get; } = Create("UrbanAlley", Alley.Build);

    private static MissionEnvironment Create(string name, Func<Daylight, SceneObject> build)
    {
        SceneObject day = At(Daylight.Day), dusk = At(Daylight.Dusk), night = At(Daylight.Night);
        CombatTimeOfDayEnvironmentSettings dayLight = Light(Daylight.Day), duskLight = Light(Daylight.Dusk), nightLight = Light(Daylight.Night);
        var environment = new CombatEnvironment
        {
            DayEffects = day,
            DuskOrDawnEffects = dusk,
            NightEffects = night,
            DaySettings = dayLight,
            DuskOrDawnSettings = duskLight,
            NightSettings = nightLight,
            DialogueDaySettings = Talk(Daylight.Day),
            DialogueDuskOrDawnSettings = Talk(Daylight.Dusk),
            DialogueNightSettings = Talk(Daylight.Night),
        };
        return new MissionEnvironment { Name = name, Object3D = Node(name, [environment, day, dusk, night, Bounds(), .. Rotlings(), .. People()]) };

        // Much of a place depends on its light, down to what the water mirrors, and a fight sees only one.
        SceneObject At(Daylight time)
        {
            SceneObject place = Node(time.Name, new BuiltWhenSeen { Content = new Lazy<SceneObject>(() => build(time)) });
            place.Active = false;
            return place;
        }

        static CombatTimeOfDayEnvironmentSettings Light(Daylight time)
        {
            CombatTimeOfDayEnvironmentSettings light = Atmosphere.FightAt(time);
            light.BackgroundMaterial = new Material($"Horizon {time.Name}");
            return light;
        }

        // The sun stands between those who talk, and just fills the gap. It also lights their faces, as on a stage.
        static CombatTimeOfDayEnvironmentSettings Talk(Daylight time)
        {
            CombatTimeOfDayEnvironmentSettings light = Light(time);
            light.Light = light.Light with { ToSun = new Vector3(-0.72f, 0.56f, -0.4f) };
            (light.DiscPlace, light.DiscRadius) = (new Vector2(0, 5.6f), 6.2f);
            return light;
        }
    }

    /// <summary>"1_1" to "8_5": row and lane, counted from the player and from the left.</summary>
    private static IEnumerable<SceneObject> Rotlings()
    {
        for (int row = 0; row < s_rows.Length; row++)
        {
            for (int lane = 0; lane < 5; lane++)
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
        .. Fighter("Opponent1", -2.9f, 12.4f, yaw: 180),
        .. Fighter("Opponent2", 0.4f, 11.4f, yaw: 180),
        .. Fighter("Opponent3", 3.2f, 13.2f, yaw: 180),
        .. Fighter("Opponent4", -1.2f, 15, yaw: 180),
    ];

    /// <summary>Somebody's place, and the one from where somebody else strikes him.</summary>
    private static IEnumerable<SceneObject> Fighter(string id, float x, float z, float yaw)
    {
        yield return Spot(id, x, z, yaw, -38, 38);
        SceneObject before = Node($"Before{id}", new MeleeAttackPoint { Id = id });
        before.Transform.LocalPosition = new Vector3(x, 0, z + (yaw == 0 ? 0.95f : -0.95f));
        yield return before;
    }

    private static SceneObject Spot(string id, float x, float z, float yaw, params List<float> peeks)
    {
        SceneObject spot = Node(id, new SpawnLocationEditor { Id = id, PeekDirections = peeks });
        spot.Transform.LocalPosition = new Vector3(x, 0, z);
        spot.Transform.LocalRotation = Angles.ToRotation(0, yaw);
        return spot;
    }

    /// <summary>As wide as an upright picture, and wide enough for two beside the player.</summary>
    private static SceneObject Bounds()
    {
        Vector3[] corners = [new(-3, 0, -1.5f), new(-3.4f, 0, 9), new(-9, 0, 25), new(9, 0, 25), new(3.4f, 0, 9), new(3, 0, -1.5f)];
        List<SceneObject> marks = [.. corners.Select((corner, i) => new SceneObject($"Bound{i}") { Transform = { LocalPosition = corner } })];
        return Node("Bounds", [new LevelBoundsEditor { Bounds = marks.ConvertAll(mark => mark.Transform) }, .. marks]);
    }
}
