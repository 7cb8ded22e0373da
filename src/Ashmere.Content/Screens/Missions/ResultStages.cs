namespace Ashmere.Content.Screens;

using Ashmere.Combat;
using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Weapons;
using Ashmere.Map;
using static Ashmere.Content.Figures.Motion.Words;

/// <summary>What is seen when a fight is over: the place that is quiet again, or the morning after.</summary>
internal static class ResultStages
{
    /// <summary>A fight by day is over at sunset, and one at night while it is still dark.</summary>
    public static Daylight Hour => MapTimeOfDayView.LastTimeOfDay == MapTimeOfDayView.NightString ? Daylight.Night : Daylight.Dusk;

    /// <param name="heroes">The places of the player and of those who came along.</param>
    /// <param name="alone">That of a player without company.</param>
    public static UiNode Victory(out List<SceneObject> heroes, out SceneObject saved, out SceneObject alone)
    {
        var node = Create("Victory", new(0, 0, -4000), Air, new(0.05f, 1.62f, -0.3f), 12.3f, 62, FoughtPlace.Create(), out var stage);
        // Rifles are long.
        stage.Get<WorldStage>()!.Aside = 4.5f;
        heroes = [Place(-0.42f, 2.5f, 164), Place(0.5f, 2.9f, 191), Place(-1.15f, 4.7f, 162), Place(1.2f, 5, 196)];
        saved = Place(0.09f, 3.9f, 178);
        // Beside the lamp that he may have lit.
        alone = Place(-0.34f, 2.5f, 166);
        return node;

        static CombatTimeOfDayEnvironmentSettings Air()
        {
            var air = Atmosphere.FightAt(Hour);
            // From behind whoever looks, so that faces are seen.
            air.Light = air.Light with { ToSun = new(-0.6f, 0.5f, -0.42f) };
            return air;
        }

        SceneObject Place(float x, float z, float yaw) =>
            stage.AddChild(new SceneObject("Hero") { Transform = { LocalPosition = new(x, 0, z), LocalRotation = Angles.ToRotation(0, yaw) } });
    }

    /// <summary>Lost, and already getting up: the light comes back.</summary>
    /// <param name="crew">Those who fought there.</param>
    public static UiNode Defeat(out BeatenCrew crew)
    {
        var dusk = Atmosphere.FightAt(Daylight.Dusk);
        var air = new CombatTimeOfDayEnvironmentSettings
        {
            Light = dusk.Light with
            {
                ToSun = new Vector3(0.1f, 0.22f, 1),
                Sun = Color.Hex("#FFD9A0"),
                AmbientUp = new Color(0.5f, 0.62f, 0.66f),
                AmbientSide = new Color(0.56f, 0.6f, 0.62f),
                AmbientDown = new Color(0.44f, 0.42f, 0.44f),
                Fog = Color.Hex("#EBC9A0"),
                SkyTop = Color.Hex("#173A48"),
                SkyUpper = Color.Hex("#4E8A92"),
                SkyLower = Color.Hex("#E8B48C"),
                SkyHorizon = Color.Hex("#FFE0A8"),
                Disc = Color.Hex("#FFF3CC"),
            },
            CloseLight = dusk.CloseLight,
            FogStartDistance = 16, FogEndDistance = 90, FogMost = 0.92f, DiscPlace = new(0, 3.2f), DiscRadius = 9.2f, SkyHeight = 22,
        };
        var node = Create(
            "Defeat", new(-8000, 0, 0), () => air, new(0, 1.3f, -8.8f), 6.9f, 44,
            SceneDesign.Node("Place", new BuiltWhenSeen { Content = new Lazy<SceneObject>(Morning) }), out var stage);
        crew = stage.AddChild(new SceneObject("Crew")).Add(new BeatenCrew());
        stage.Add(new Sunrise { End = air.DiscPlace });
        return node;
    }

    /// <param name="pitch">How far the camera looks down, in degrees.</param>
    private static UiNode Create(
        string name, Vector3 place, Func<CombatTimeOfDayEnvironmentSettings> air, Vector3 eye, float pitch, float fieldOfView, SceneObject scenery, out SceneObject stage)
    {
        var camera = new Camera { FieldOfView = fieldOfView, Near = 0.05f, Far = 1500, Depth = 50 };
        stage = new SceneObject(name + "Stage") { Transform = { LocalPosition = place } };
        stage.AddChild(new SceneObject("Camera") { Transform = { LocalPosition = eye, LocalRotation = Angles.ToRotation(pitch, 0) } }).Add(camera);
        stage.AddChild(scenery);
        stage.Add(new WorldStage { Air = air, Camera = camera });
        return new UiNode(name) { new StageView { Stage = stage } }.Fill();
    }

    private static SceneObject Morning()
    {
        var place = new Scenery("Morning");
        Color meadow = Color.Hex("#5E8478"), road = Color.Hex("#B9A58C");
        Vector2[] bends = [new(-1, -8), new(0, 4), new(1.4f, 16), new(-2, 34), new(3, 70)];
        place.AddRectangle(0, meadow, -80, -10, 80, 160);
        place.AddPath(1, 5.2f, Color.Lerp(road, meadow, 0.45f), bends);
        place.AddPath(2, 4.2f, road, bends);
        var solids = place.Solids;
        var chance = new Random(3);
        for (var i = 0; i < 90; i++)
        {
            float x = (i % 2 == 0 ? 1 : -1) * (2.9f + chance.NextSingle() * 6), z = -2 + chance.NextSingle() * 16, high = 0.12f + chance.NextSingle() * 0.3f;
            solids.Limb(new(x, 0, z), new(x + (chance.NextSingle() - 0.5f) * 0.16f, high, z), 0.028f, 0.005f, Color.Hex(i % 4 == 0 ? "#B7A65A" : "#46685C"), 3);
        }

        for (var i = 0; i < 8; i++)
            solids.Add(
                i % 3 == 0 ? Props.DeadTree(i) : Props.Fir(Color.Hex("#3E6A62")), new((i % 2 == 0 ? 1 : -1) * (5.4f + i * 0.9f), 0, 6 + i * 2.6f), yaw: i * 47,
                scale: 1.1f + i % 3 * 0.3f);
        solids.Add(Covers.Crates().Whole, new(2.05f, 0, 2.1f), yaw: -14);
        solids.Add(new MeshBuilder().Box(new(0, 0.22f, 0), new(0.7f, 0.44f, 0.5f), Color.Hex("#A98358")), new(-2.05f, 0, 1.7f), yaw: 16);
        solids.Add(Props.Waystone(Color.Hex("#A9B0A2"), Inks.Ember), new(2.9f, 0, 5.4f), yaw: 190, scale: 1.5f);
        var morning = place.ToObject();
        var gun = WeaponModel.Create(WeaponLooks.Named["Floodgate"]);
        (gun.Transform.LocalPosition, gun.Transform.LocalRotation) = (new(-0.15f, 0.07f, -0.85f), Angles.ToRotation(0, 62, 88));
        morning.AddChild(gun);
        return morning;
    }

    internal static SceneObject Posed(string hero, Vector3 place, float yaw, Movement pose) => Posed(hero, place, yaw, Loop("Pose", 4.6f, pose));

    /// <param name="states">The first one is where it begins.</param>
    internal static SceneObject Posed(string hero, Vector3 place, float yaw, params AnimatorState[] states)
    {
        var figure = Cast.Walker(hero).Copy();
        (figure.Transform.LocalPosition, figure.Transform.LocalRotation) = (place, Angles.ToRotation(0, yaw));
        figure.Get<Animator>()!.Controller = new AnimatorController { Rig = Skeleton.Rig, Parameters = [], Layers = [new AnimatorLayer("Base", states)] };
        return figure;
    }
}
