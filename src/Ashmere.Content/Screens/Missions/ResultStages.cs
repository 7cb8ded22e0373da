using System.Numerics;
using Ashmere.Combat;
using Ashmere.Content.Environments;
using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Shapes;
using Ashmere.Content.Weapons;
using Ashmere.UX;
using Korvane.Engine;
using static Ashmere.Content.Figures.Motion.Words;

namespace Ashmere.Content.Screens;

/// <summary>What is seen when a fight is over: the street that is quiet again, or the morning after.</summary>
internal static class ResultStages
{
    /// <param name="heroes">The places of the player and of those who came along.</param>
    /// <param name="alone">That of a player without company.</param>
    public static UiNode Victory(out List<SceneObject> heroes, out SceneObject alone)
    {
        CombatTimeOfDayEnvironmentSettings dusk = Atmosphere.FightAt(Daylight.Dusk);
        // From behind whoever looks, so that faces are seen.
        var air = new CombatTimeOfDayEnvironmentSettings { Light = dusk.Light with { ToSun = new(-0.6f, 0.5f, -0.42f) }, CloseLight = dusk.CloseLight };
        UiNode node = Create("Victory", new(0, 0, -4000), air, new(0.05f, 1.62f, -0.3f), 12.3f, 62, () => Street.Build(Daylight.Dusk), out SceneObject stage);
        heroes = [Place(-0.42f, 2.5f, 164), Place(0.5f, 2.9f, 191), Place(-1.15f, 4.7f, 162), Place(1.2f, 5, 196)];
        alone = Place(0.04f, 2.5f, 172);
        return node;

        SceneObject Place(float x, float z, float yaw) =>
            stage.AddChild(new SceneObject("Hero") { Transform = { LocalPosition = new(x, 0, z), LocalRotation = Angles.ToRotation(0, yaw) } });
    }

    /// <summary>Lost, and already getting up: the light comes back.</summary>
    public static UiNode Defeat()
    {
        CombatTimeOfDayEnvironmentSettings dusk = Atmosphere.FightAt(Daylight.Dusk);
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
        return Create("Defeat", new(0, 0, -8000), air, new(0, 1.3f, -8.8f), 6.9f, 44, Morning, out _);
    }

    /// <param name="pitch">How far the camera looks down, in degrees.</param>
    private static UiNode Create(
        string name, Vector3 place, CombatTimeOfDayEnvironmentSettings air, Vector3 eye, float pitch, float fieldOfView, Func<SceneObject> build, out SceneObject stage)
    {
        var camera = new Camera { FieldOfView = fieldOfView, Near = 0.05f, Far = 1500, Depth = 50 };
        stage = new SceneObject(name + "Stage") { Transform = { LocalPosition = place } };
        stage.AddChild(new SceneObject("Camera") { Transform = { LocalPosition = eye, LocalRotation = Angles.ToRotation(pitch, 0) } }).Add(camera);
        stage.AddChild(new SceneObject("Place")).Add(new BuiltWhenSeen { Content = new Lazy<SceneObject>(build) });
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
        MeshBuilder solids = place.Solids;
        var chance = new Random(3);
        for (int i = 0; i < 90; i++)
        {
            float x = (i % 2 == 0 ? 1 : -1) * (2.9f + chance.NextSingle() * 6), z = -2 + chance.NextSingle() * 16, high = 0.12f + chance.NextSingle() * 0.3f;
            solids.Limb(new(x, 0, z), new(x + (chance.NextSingle() - 0.5f) * 0.16f, high, z), 0.028f, 0.005f, Color.Hex(i % 4 == 0 ? "#B7A65A" : "#46685C"), 3);
        }

        for (int i = 0; i < 8; i++)
            solids.Add(i % 3 == 0 ? Props.DeadTree(i) : Props.Fir(Color.Hex("#3E6A62")), new((i % 2 == 0 ? 1 : -1) * (5.4f + i * 0.9f), 0, 6 + i * 2.6f), yaw: i * 47, scale: 1.1f + i % 3 * 0.3f);
        solids.Add(Covers.Crates(), new(2.05f, 0, 2.1f), yaw: -14);
        solids.Add(new MeshBuilder().Box(new(0, 0.22f, 0), new(0.7f, 0.44f, 0.5f), Color.Hex("#A98358")), new(-2.05f, 0, 1.7f), yaw: 16);
        solids.Add(Props.Waystone(Color.Hex("#A9B0A2"), Inks.Ember), new(2.9f, 0, 5.4f), yaw: 190, scale: 1.5f);
        SceneObject morning = place.ToObject();
        morning.AddChild(Posed(Heroes.Avatar, new(-0.62f, 0, 0), 90, Sit));
        morning.AddChild(Posed("Ottilie", new(0.5f, 0, 0.04f), 270, Help));
        morning.AddChild(Posed("Tolvar", new(-2.05f, 0, 1.65f), 158, Rest));
        SceneObject gun = WeaponModel.Create(WeaponLooks.Named["Floodgate"]);
        (gun.Transform.LocalPosition, gun.Transform.LocalRotation) = (new(-0.15f, 0.07f, -0.85f), Angles.ToRotation(0, 62, 88));
        morning.AddChild(gun);
        return morning;
    }

    internal static SceneObject Posed(string hero, Vector3 place, float yaw, Movement pose)
    {
        SceneObject figure = Cast.Walker(hero).Copy();
        (figure.Transform.LocalPosition, figure.Transform.LocalRotation) = (place, Angles.ToRotation(0, yaw));
        figure.Get<Animator>()!.Controller = new AnimatorController { Rig = Skeleton.Rig, Parameters = [], Layers = [new AnimatorLayer("Base", Loop("Pose", 4.6f, pose))] };
        return figure;
    }

    /// <summary>On the ground, one hand up to whoever helps.</summary>
    private static void Sit(Stance body, float time, IAnimationValues values)
    {
        float breath = Wave(time);
        body.Hips(new(0, -0.8f, -0.08f), -14);
        body.Turn(Bone.Spine, 6 + breath);
        body.Turn(Bone.Chest, 8 + breath, -4, 3);
        body.Turn(Bone.Head, -14 - breath, 0, -4);
        body.Foot(0, new(0.03f, 0.02f, 0.5f), -6, 6);
        body.Foot(3, new(-0.04f, 0.02f, 0.66f), -14, -10);
        body.Hand(0, new(0.1f, 1 + 0.03f * breath, 0.46f), Angles.ToRotation(-52, -8));
        body.Hand(3, new(-0.34f, 0.1f, -0.36f), Angles.ToRotation(70, 200));
    }

    private static void Help(Stance body, float time, IAnimationValues values)
    {
        float breath = Wave(time + 0.2f);
        body.Hips(new(0, -0.07f, -0.1f), 16 + breath);
        body.Turn(Bone.Spine, 10, 4);
        body.Turn(Bone.Chest, 12 + breath, 8);
        body.Turn(Bone.Head, -14 - breath, -4, 3);
        body.Foot(0, new(0.06f, 0, -0.16f), yaw: 14);
        body.Foot(3, new(-0.05f, 0, 0.2f), yaw: -8);
        body.Hand(3, new(-0.08f, 1.02f + 0.02f * breath, 0.66f), Angles.ToRotation(34, 8));
        body.Hand(0, new(0.24f, 0.98f, -0.02f), Angles.ToRotation(30, 0));
    }

    private static void Rest(Stance body, float time, IAnimationValues values)
    {
        float breath = Wave(time + 0.5f);
        body.Hips(new(0, -0.4f, 0), 8, 0, 2);
        body.Turn(Bone.Spine, 10 + breath);
        body.Turn(Bone.Chest, 10 + breath, 3);
        body.Turn(Bone.Head, 8, -12 + 6 * breath, -6);
        body.Foot(0, new(0.08f, 0, 0.4f), yaw: 16);
        body.Foot(3, new(-0.1f, 0, 0.46f), yaw: -16);
        body.Hand(0, new(0.12f, 0.78f, 0.42f), Angles.ToRotation(10, -20));
        body.Hand(3, new(-0.1f, 0.8f, 0.42f), Angles.ToRotation(10, 20));
    }
}
