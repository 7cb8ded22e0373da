namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Weapons;
using static Ashmere.Content.Figures.Motion.Words;

/// <summary>Dinner is served: who comes when a bell calls, and what they came for.</summary>
internal static class BaitStages
{
    private static readonly Daylight s_time = Daylight.Dusk;
    private static readonly LightPalette s_light = s_time.Light with { ToSun = new(-0.55f, 0.42f, -0.3f) };

    /// <summary>All who have heard it look up to the bell.</summary>
    /// <param name="bells">Has a child for each bait, by the name of its item.</param>
    public static UiNode Square(out SceneObject bells)
    {
        var stage = Create("BaitSquare", 4000, place =>
        {
            place.AddRectangle(0, s_time.Ground, -60, -12, 60, 120);
            place.AddPath(2, 3.4f, s_time.Road.Shade(0.9f), new(-24, 2), new(-4, 3), new(1, 9), new(-2, 30), new(4, 70));
            place.AddPath(2, 2.6f, s_time.Road.Shade(0.9f), new(1, 9), new(9, 6), new(30, 7));
            for (var i = 0; i < 26; i++)
            {
                float side = i % 2 == 0 ? -1 : 1, far = 13 + i / 2 * 3.2f;
                place.Solids.Box(
                    new(side * (5 + i * 5 % 7 * 1.1f + far * 0.12f), 1 + i * 7 % 5 * 0.4f, far), new(3.4f + i % 3, 2 + i * 7 % 5 * 0.8f, 3.4f),
                    Color.Lerp(s_time.Wall, s_time.Light.Fog, MathF.Min(0.8f, far / 60)).Shade(0.92f));
            }

            var chance = new Random(4);
            for (var i = 0; i < 70; i++)
            {
                float x = (chance.NextSingle() - 0.5f) * 9, z = -7 + chance.NextSingle() * 8, high = 0.1f + chance.NextSingle() * 0.2f;
                place.Solids.Limb(new(x, 0, z), new(x + (chance.NextSingle() - 0.5f) * 0.12f, high, z), 0.026f, 0.005f, Color.Hex(i % 4 == 0 ? "#D9B45F" : "#5F7F62"), 3);
            }

            // Before the houses.
            for (var i = 0; i < 7; i++)
                place.Solids.Add(Props.RoundTree(s_time.Park, i), new((i % 2 == 0 ? -1 : 1) * (3.2f + i * 0.9f), 0, 9 + i * 0.25f), i * 50, scale: 0.8f + i % 3 * 0.16f);
        });
        bells = stage.AddChild(new SceneObject("Bells"));
        AddBells(bells, number => new MeshBuilder().Add(Goods.Bait(number), scale: 4.6f), Vector3.Zero, 200);
        foreach ((var type, var x, var z) in (ReadOnlySpan<(RotlingType, float, float)>)
            [
                (RotlingType.Regular, -2.1f, 0.4f), (RotlingType.Armored, 2.2f, 0.3f), (RotlingType.Slim, -1.2f, 1.8f), (RotlingType.Rotten, 1, 2), (RotlingType.Spiked, 3, 1.9f),
                (RotlingType.Tank, -3.3f, 2), (RotlingType.Regular, 2, 3.1f), (RotlingType.Regular, -2.3f, 3.7f),
                // These come late, and are only seen while the sheet is low.
                (RotlingType.Rotten, 1.7f, -3.1f), (RotlingType.Regular, -1.1f, -4.3f),
            ])
            AddGuest(stage, type, new(x, 0, z), MathF.Atan2(-x, -z - 0.6f) * 180 / MathF.PI, Listen);
        var film = Filmed.Outdoors(stage, s_light, new(0.5f, 2.64f, -14.6f), 14.8f, 44, new(-0.05f, 0.87f), 0.122f, 0.828f);
        film.Add(new BesideSheet { Camera = stage.Find("Camera")!.Get<Camera>()!, Sky = film.GetBelow<LakeSky>()! });
        return film;
    }

    /// <summary>They queue with plates, whatever the bait is.</summary>
    /// <param name="bells">Has a child for each bait, by the name of its item.</param>
    public static UiNode Queue(out SceneObject bells)
    {
        const float table = 3.3f;
        Color wood = Color.Hex("#7A4E34"), cloth = Color.Hex("#F3EBDA"), red = Color.Hex("#C8553A");
        var stage = Create("BaitQueue", 4400, place =>
        {
            place.AddRectangle(0, Color.Hex("#6E8F7E"), -90, -30, 90, 160);
            place.AddPath(2, 2.4f, Color.Hex("#E2C79C"), new(-30, 0.1f), new(-6, 0.3f), new(4, 0), new(30, 0.2f));
            for (var i = 0; i < 12; i++)
                place.Solids.Add(i % 3 == 1 ? Props.DeadTree(i) : Props.Fir(Color.Hex("#5A7A66")), new(-21 + i * 3.7f, 0, 24 + i * 5 % 8), yaw: i * 50, scale: 1.1f + i % 4 * 0.3f);
            place.Solids.Add(
                new MeshBuilder().Loft(10, Color.Hex("#3A4A50"), new(0.9f, 0.26f), new(1, 0.34f), new(1.22f, 0.33f), new(1.25f, 0.36f), new(1.28f, 0.36f))
                    .Loft(10, Color.Hex("#E08A45"), new(1.28f, 0.3f), new(1.3f, 0.3f)), new(table + 0.1f, 0, 0.1f));
            place.Solids.Box(new(table, 0.86f, 0.1f), new(1.5f, 0.07f, 0.9f), cloth).Box(new(table, 0.66f, -0.36f), new(1.5f, 0.36f, 0.02f), cloth)
                .Box(new(table, 0.6f, -0.375f), new(1.5f, 0.07f, 0.02f), red).Box(new(table, 0.42f, 0.1f), new(1.3f, 0.84f, 0.7f), wood);
            // Beside the list in a wide window.
            for (var i = 0; i < 34; i++)
            {
                float far = i % 11 * 0.5f, aside = (i % 2 == 0 ? 1 : -1) * (0.95f + i * 7 % 10 * 0.26f + far * 0.3f);
                place.Solids.Add(Dressing.Tuft(i), new(aside, 0, far - 13.3f), scale: 0.24f + i % 4 * 0.06f);
            }
        });
        bells = stage.AddChild(new SceneObject("Bells"));
        AddBells(bells, number => new MeshBuilder().Add(Goods.Bait(number), scale: 5.2f), new(table + 0.35f, 0, 0.9f), 180);
        foreach ((var type, var at, var side, var holdsPlate) in (ReadOnlySpan<(RotlingType, float, float, bool)>)
            [
                (RotlingType.Rotten, 2.05f, 1, true), (RotlingType.Armored, 0.95f, -1, true), (RotlingType.Slim, -0.2f, 1, true),
                (RotlingType.Regular, -1.25f, -1, true), (RotlingType.Tank, -2.55f, 1, false),
            ])
        {
            var guest = AddGuest(stage, type, new(at, 0, 0.12f * side), 104 + 16 * side, Wait(side));
            if (!holdsPlate)
                continue;
            var plate = new MeshBuilder().Loft(10, cloth, new(-0.02f, 0.09f), new(0.045f, 0.2f)).Loft(10, red, new(0.045f, 0.215f), new(0.065f, 0.215f)).ToObject("Plate");
            plate.Transform.LocalPosition = new Vector3(0, type switch { RotlingType.Rotten => 0.94f, RotlingType.Slim => 1.26f, _ => 1.04f }, 0.52f);
            guest.AddChild(plate);
        }

        return Filmed.Outdoors(stage, s_light, new(0.05f, 1.81f, -16.3f), 12.7f, 40, new(0.065f, 0.925f), 0.083f, 0.81f);
    }

    private static SceneObject Create(string name, float x, Action<Scenery> build)
    {
        var place = new Scenery(name);
        build(place);
        AddMeadow(place);
        var stage = new SceneObject(name) { Transform = { LocalPosition = new(x, 0, 0) } };
        stage.AddChild(place.ToObject());
        // Low enough to leave the sun whole behind the bell.
        stage.AddChild(new SceneObject("Hills") { Transform = { LocalScale = new(1, 0.5f, 1) } })
            .Add(new MeshView { Mesh = ChapterStages.Hills("#D98566", "#B0676A", "#7F5666", nearHeight: 8.5f).ToMesh("BaitHills"), CastsShadow = false });
        return stage;
    }

    /// <summary>What a wide window sees before the guests and on both sides of them.</summary>
    private static void AddMeadow(Scenery place)
    {
        var chance = new Random(12);
        for (var i = 0; i < 70; i++)
            place.AddPatch(
                1, Color.Lerp(s_time.Ground, s_time.Park, 0.3f + i % 4 * 0.15f), At(1, 26, -11, 12),
                new(0.8f + chance.NextSingle() * 2.4f, 0.3f + chance.NextSingle() * 0.7f), chance);
        for (var i = 0; i < 420; i++)
        {
            var foot = At(2.5f, 20, -11, 6);
            place.Solids.Limb(
                new(foot.X, 0, foot.Y), new(foot.X + (chance.NextSingle() - 0.5f) * 0.14f, 0.12f + chance.NextSingle() * 0.3f, foot.Y), 0.03f, 0.006f,
                Color.Hex(i % 5 == 0 ? "#D9B45F" : "#5F7F62"), 3);
        }

        for (var i = 0; i < 26; i++)
        {
            var foot = At(9, 34, -6, 22);
            place.Solids.Add(
                i % 3 == 0 ? Props.Fir(s_time.Park.Shade(0.8f)) : Props.RoundTree(s_time.Park.Shade(0.85f), i), new(foot.X, 0, foot.Y), yaw: i * 47,
                scale: 0.5f + i % 4 * 0.22f);
        }

        // Large ones frame the view.
        foreach ((var x, var z, var scale) in (ReadOnlySpan<(float, float, float)>)[
            (-4.6f, -7.4f, 0.8f), (-6.2f, -5.2f, 1.1f), (5.2f, -7, 0.9f), (7.4f, -5, 1.2f), (-3.7f, -8.8f, 0.4f), (4, -9, 0.45f)
        ])
            place.Solids.Add(Props.Fir(s_time.Park.Shade(0.7f)), new(x, 0, z), yaw: x * 40, scale: scale);

        // On either side, from so far out to so far.
        Vector2 At(float near, float far, float front, float back) =>
            new((chance.Next(2) == 0 ? -1 : 1) * float.Lerp(near, far, chance.NextSingle()), float.Lerp(front, back, chance.NextSingle()));
    }

    private static void AddBells(SceneObject bells, Func<int, MeshBuilder> build, Vector3 place, float yaw)
    {
        string[] baits = ["BaitEasy", "BaitNormal", "BaitHard", "BaitVeryHard"];
        for (var i = 0; i < baits.Length; i++)
        {
            var bell = build(i + 1).ToObject(baits[i]);
            (bell.Transform.LocalPosition, bell.Transform.LocalRotation) = (place, Angles.ToRotation(0, yaw));
            bells.AddChild(bell);
        }
    }

    private static SceneObject AddGuest(SceneObject stage, RotlingType type, Vector3 place, float yaw, Movement pose)
    {
        var guest = Cast.Rotling(type).Copy();
        (guest.Transform.LocalPosition, guest.Transform.LocalRotation) = (place, Angles.ToRotation(0, yaw));
        guest.Get<Animator>()!.Controller = new AnimatorController { Rig = Skeleton.Rig, Parameters = [], Layers = [new AnimatorLayer("Base", Loop("Pose", 4.6f, pose))] };
        stage.AddChild(guest);
        return guest;
    }

    private static void Listen(Stance body, float time, IAnimationValues values)
    {
        var breath = Wave(time);
        body.Hips(new(0.02f, -0.03f, 0), 2, 0, 3);
        body.Turn(Bone.Spine, -2, 2, -2);
        body.Turn(Bone.Chest, 2 + breath, -4, -3);
        body.Turn(Bone.Head, -20 + 2 * breath, 6, -13 + 3 * Wave(time + 0.3f));
        body.Foot(0, new(0.02f, 0, -0.08f), yaw: 18);
        body.Foot(3, new(-0.03f, 0, 0.1f), yaw: -8);
        (var right, var rightTurn) = body.OnChest(new(0.26f, 0.98f, 0.34f), Angles.ToRotation(14, 0));
        body.Hand(0, right, rightTurn);
        (var left, var leftTurn) = body.OnChest(new(-0.23f, 1.2f, 0.58f), Angles.ToRotation(-4, 0));
        body.Hand(3, left, leftTurn);
    }

    /// <summary>Both hands hold a plate, and the weight goes from one foot to the other.</summary>
    private static Movement Wait(float side) => (body, time, _) =>
    {
        var sway = Wave(time + side * 0.2f);
        body.Hips(new(0.02f * sway, -0.03f, 0), 2, 0, 2 * sway);
        body.Turn(Bone.Spine, 4, 0, -sway);
        body.Turn(Bone.Chest, 6, 0, 2 * side);
        body.Turn(Bone.Head, -6 + 4 * side, -10 * side, 5 * sway);
        body.Foot(0, new(0.02f, 0, -0.05f), yaw: 10);
        body.Foot(3, new(-0.02f, 0, 0.07f), yaw: -8);
        (var right, var rightTurn) = body.OnChest(new(0.17f, 1.02f, 0.46f), Angles.ToRotation(0, -20));
        body.Hand(0, right, rightTurn);
        (var left, var leftTurn) = body.OnChest(new(-0.17f, 1.02f, 0.46f), Angles.ToRotation(0, 20));
        body.Hand(3, left, leftTurn);
    };
}
