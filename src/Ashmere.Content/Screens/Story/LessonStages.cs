namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Portraits;
using Ashmere.Content.Weapons;
using static Korvane.Engine.Color;

/// <summary>What flares and baits are for, in three pictures each.</summary>
internal static class LessonStages
{
    public const int Height = 492;

    /// <summary>One red star that a whole guild can see.</summary>
    public static UiNode LightFlare()
    {
        var time = Daylight.Night;
        var stage = ChapterStages.Stage("LightFlare", 4);
        ChapterStages.Show(stage, ChapterStages.Sky(time.Light, new(0, -60), 1), "Sky");
        ChapterStages.Show(stage, ChapterStages.Hills("#244652", "#1F3D49", "#1A3440"), "Hills");
        FireFlare(stage, time, 0.62f, 196);
        var film = Film(stage, Reddened(time.Light, 0.75f), new(0, 1.7f, -3), new(0, 1.74f, 0), 44);
        ReadOnlySpan<(float Radius, Color Ink)> star = [(230, Hex("#FF5A45").WithAlpha(0.2f)), (160, Hex("#FF5A45").WithAlpha(0.34f)), (92, Hex("#FF5A45")), (72, Hex("#FFE2C4"))];
        film.Add(new UiMask());
        foreach ((var radius, var ink) in star)
            film.Add(new UiNode("Star") { new UiShape { Color = ink, Corners = radius, TakesInput = false } }.Size(radius * 2, radius * 2)
                .Anchor(At.UpperLeft, At.Middle, 330, -170));
        return film;
    }

    /// <summary>Somebody on a hill above the town holds the gun up.</summary>
    public static void FireFlare(SceneObject stage, Daylight time, float aside, float yaw)
    {
        stage.AddChild(City.Build(time, Vector2.Zero)).Transform.LocalPosition = new(2, -34, 34);
        ChapterStages.Show(stage, ChapterStages.Hill(Lerp(time.Ground, time.Park, 0.6f)), "Hill");
        var hero = ChapterStages.AddPerson(stage, Cast.Walker(Heroes.Player), new(aside, -0.06f, -0.5f), yaw, static (body, time, values) => HeroClips.FireFlare(
            body, 0.6f + 0.04f * Words.Wave(time), values));
        hero.Owner.Find(Skeleton.NameOf(Bone.RightHand))!.AddChild(WeaponModel.Create(Keepsakes.FlareGun));
    }

    /// <summary>The others see it, wherever they are.</summary>
    public static UiNode SeeFlare()
    {
        var light = Reddened(Daylight.Night.Light, 0.9f) with
        {
            ToSun = new(0.5f, 0.5f, -0.35f),
            Disc = Hex("#FF6A4A"),
            AmbientSide = new Color(0.5f, 0.42f, 0.48f),
            SkyLower = Hex("#3E3C50"),
            Fog = Hex("#7A3A4C"),
        };
        var stage = Meadow("SeeFlare", 5, Daylight.Night, light, new(17, 12, 4.4f), 3, 3.2f);
        foreach ((var name, var x, var z, var turn) in (ReadOnlySpan<(string, float, float, float)>)[
            ("Ottilie", -1.5f, 1.2f, -1), ("Tolvar", -0.35f, 0.6f, 1), ("Wrenna", 0.8f, 1.3f, -1)
        ])
        {
            ChapterStages.AddPerson(stage, Cast.Walker(name), new(x, 0, z), 128 + x * 8, (body, time, _) =>
            {
                body.Hips(new(0, -0.012f, 0), yaw: 3 * turn);
                body.Turn(Bone.Chest, -6 - Words.Wave(time), 4 * turn);
                body.Turn(Bone.Head, -24, 8 * turn, -4 * turn);
                Stand(body);
                body.Hand(0, new(0.26f, 0.94f, 0.08f), Angles.ToRotation(-8, 0));
                body.Hand(3, turn > 0 ? new(-0.42f, 1.66f, 0.42f) : new(-0.24f, 0.94f, 0.06f), Angles.ToRotation(turn > 0 ? -70 : -8, 0));
            });
        }

        return Film(stage, light, new(-0.1f, 1.35f, -2.7f), new(-0.1f, 1.5f, 1), 40);
    }

    /// <summary>And there they are.</summary>
    public static UiNode MeetAtFlag()
    {
        var light = Evening();
        var stage = Meadow("MeetAtFlag", 6, Daylight.Dusk, light, new(-14, 6, 5), 9, 3.4f);
        var flag = new MeshBuilder().Limb(new(0.02f, 0, 1.5f), new(0.02f, 3.1f, 1.5f), 0.05f, 0.04f, Inks.Wood, 6)
            .Sheet(Inks.Ember, new(0.02f, 3.05f, 1.5f), new(1.17f, 2.88f, 1.5f), new(1.12f, 2.2f, 1.5f), new(0.02f, 2.3f, 1.5f));
        ChapterStages.Show(stage, flag, "Flag");
        foreach ((var name, var x, var z, var yaw, var side) in (ReadOnlySpan<(string, float, float, float, float)>)
            [(Heroes.Player, 0.62f, 0.9f, 205, 1), ("Ottilie", -0.62f, 0.7f, 160, -1), ("Tolvar", -1.5f, 1.2f, 140, 1), ("Wrenna", 1.56f, 1.3f, 222, -1)])
        {
            ChapterStages.AddPerson(stage, Cast.Walker(name), new(x, 0, z), yaw, (body, time, _) =>
            {
                body.Hips(new(0, -0.012f, 0), yaw: 6 * side);
                body.Turn(Bone.Chest, 0, 6 * side, side);
                body.Turn(Bone.Head, 2 + 2 * Words.Wave(time * 2), 14 * side, -4 * side);
                Stand(body);
                body.Hand(0, side > 0 ? new(0.28f, 1.24f + 0.03f * Words.Wave(time * 3), 0.36f) : new(0.26f, 0.94f, 0.08f), Angles.ToRotation(side > 0 ? -40 : -8, 0));
                body.Hand(3, side > 0 ? new(-0.24f, 0.94f, 0.06f) : new(-0.22f, 1.04f, 0.1f), Angles.ToRotation(0, side > 0 ? 0 : 70));
            });
        }

        return Film(stage, light, new(0, 1.3f, -4), new(0, 1.36f, 1), 40);
    }

    /// <summary>Dinner is served.</summary>
    public static UiNode HangBait()
    {
        var light = Evening();
        var stage = Meadow("HangBait", 7, Daylight.Dusk, light, new(10, 7, 5), 5, 3.4f);
        ChapterStages.Show(stage, new MeshBuilder().Add(MapStructures.Bait(), new(0.55f, 0, 0.8f), yaw: 180, scale: 0.29f), "Bell");
        ChapterStages.AddPerson(stage, Cast.Walker(Heroes.Player), new(-0.75f, 0, 0.6f), 76, static (body, time, _) =>
        {
            var pull = Words.Wave(time * 2);
            body.Hips(new(0.02f, -0.02f, 0), 2, 0, -2);
            body.Turn(Bone.Spine, 2);
            body.Turn(Bone.Chest, -2 + pull, -4);
            body.Turn(Bone.Head, -14, 0, 4);
            body.Foot(0, new(0.05f, 0, 0.12f), yaw: 12);
            body.Foot(3, new(-0.05f, 0, -0.12f), 10, -10);
            body.Hand(0, new(0.2f, 1.62f + 0.03f * pull, 0.5f), Angles.ToRotation(-70, 0));
            body.Hand(3, new(-0.22f, 1.3f, 0.42f), Angles.ToRotation(-40, 0));
        });
        return Film(stage, light, new(0, 1.2f, -3.3f), new(0, 1.2f, 1), 40);
    }

    /// <summary>The guests.</summary>
    public static UiNode HearBait()
    {
        var light = Evening();
        var stage = Meadow("HearBait", 8, Daylight.Dusk, light, new(16, 7, 5), 12, 4);
        AddGuests(stage, 98, (RotlingType.Regular, 1.35f, 0.6f), (RotlingType.Armored, 0.25f, 1), (RotlingType.Slim, -0.8f, 0.7f), (RotlingType.Rotten, -1.9f, 1.2f),
            (RotlingType.Tank, -0.2f, 2.9f), (RotlingType.Spiked, 1.7f, 2.8f), (RotlingType.Regular, -2.1f, 3.2f));
        return Film(stage, light, new(0, 1.2f, -4), new(0, 1.1f, 1), 40);
    }

    /// <summary>The hosts.</summary>
    public static UiNode HoldBait()
    {
        var light = Evening();
        var stage = Meadow("HoldBait", 9, Daylight.Dusk, light, new(12, 7, 5), 7, 4);
        ChapterStages.Show(stage, new MeshBuilder().Add(MapStructures.Bait(), new(0.3f, 0, 2.6f), yaw: 180, scale: 0.24f), "Bell");
        foreach ((var name, var x, var z, var yaw) in (ReadOnlySpan<(string, float, float, float)>)[(Heroes.Player, -1.3f, 0.2f, 52), ("Ottilie", -2.1f, 0.9f, 62)])
        {
            var hero = stage.AddChild(Cast.Hero(name).Copy());
            (hero.Transform.LocalPosition, hero.Transform.LocalRotation) = (new(x, 0, z), Angles.ToRotation(0, yaw));
            hero.Get<Animator>()!.SetBool("raiseWeapon", true);
        }

        AddGuests(
            stage, 238, (RotlingType.Regular, 1.1f, 1.6f), (RotlingType.Armored, 1.9f, 2.6f), (RotlingType.Slim, 0.9f, 4), (RotlingType.Tank, 2.6f, 4.2f),
            (RotlingType.Rotten, -0.2f, 5));
        return Film(stage, light, new(0, 1.4f, -3.4f), new(0, 1.1f, 1), 40);
    }

    private static UiNode Film(SceneObject stage, LightPalette light, Vector3 eye, Vector3 at, float fieldOfView) =>
        Filmed.Create(stage, new Shot(eye, at, fieldOfView), light, far: 400);

    private static LightPalette Evening() => Daylight.Dusk.Light with { ToSun = new(-0.5f, 0.5f, -0.6f) };

    /// <summary>Light from a flare above.</summary>
    public static LightPalette Reddened(LightPalette night, float share) => night with
    {
        ToSun = new(0.1f, 1, 0.25f),
        Sun = Lerp(night.Sun, new Color(0.95f, 0.3f, 0.22f), share),
        AmbientUp = Lerp(night.AmbientUp, new Color(0.62f, 0.36f, 0.4f), share * 0.8f),
    };

    /// <summary>A way between the trees.</summary>
    /// <param name="name">That of the stage.</param>
    /// <param name="number">Each stands alone.</param>
    /// <param name="time">Of the ground.</param>
    /// <param name="light">Of the sky.</param>
    /// <param name="disc">Degrees to the right and up, and the radius.</param>
    /// <param name="seed">Each wood is another one.</param>
    /// <param name="clear">How far the trees leave the way free.</param>
    private static SceneObject Meadow(string name, int number, Daylight time, LightPalette light, Vector3 disc, int seed, float clear)
    {
        var stage = ChapterStages.Stage(name, number);
        ChapterStages.Show(stage, ChapterStages.Sky(light, new Vector2(disc.X, disc.Y) * 0.82f, disc.Z * 0.82f, high: 95), "Sky");
        var place = new Scenery(name);
        place.AddRectangle(0, Lerp(time.Ground, time.Park, 0.5f), -120, -12, 120, 230);
        for (var i = 1; i <= 6; i++)
            place.AddRectangle(0, Lerp(Lerp(time.Ground, time.Park, 0.5f), light.Fog, i * 0.14f), -160, 9 + i * i * 3, 160, 230);
        place.AddPath(1, 2.2f, Lerp(time.Road, time.Ground, 0.4f), new(-8, 12), new(-3, 6), new(0, 2), new(1, -10));
        for (var i = 0; i < 13; i++)
        {
            var tree = i % 4 == 1 ? Props.DeadTree(i + seed) : Props.Fir(Lerp(time.Park, Hex("#2C5A50"), 0.5f));
            place.Solids.Add(tree, new((i % 2 == 0 ? 1 : -1) * (clear + i * 0.62f), 0, 4.5f + i * 37 % 5 * 1.5f), yaw: i * 50, scale: 1.2f + i % 4 * 0.22f);
        }

        var chance = new Random(seed);
        for (var i = 0; i < 90; i++)
        {
            float x = (chance.NextSingle() - 0.5f) * 13, z = -1.5f + chance.NextSingle() * 8, high = 0.12f + chance.NextSingle() * 0.26f;
            place.Solids.Limb(new(x, 0, z), new(x + (chance.NextSingle() - 0.5f) * 0.14f, high, z), 0.026f, 0.005f, Hex(i % 4 == 0 ? "#B7A65A" : "#4F7A56"), 3);
        }

        stage.AddChild(place.ToObject());
        return stage;
    }

    private static void Stand(Stance body)
    {
        body.Foot(0, new(0.04f, 0, 0.05f), yaw: 14);
        body.Foot(3, new(-0.04f, 0, -0.04f), yaw: -14);
    }

    private static void AddGuests(SceneObject stage, float yaw, params ReadOnlySpan<(RotlingType Type, float X, float Z)> guests)
    {
        for (var i = 0; i < guests.Length; i++)
        {
            float lean = i % 2 == 0 ? 1 : -1;
            ChapterStages.AddPerson(stage, Cast.Rotling(guests[i].Type), new(guests[i].X, 0, guests[i].Z), yaw, (body, time, _) =>
            {
                var sway = Words.Wave(time + 0.3f * lean);
                body.Hips(new(0.02f, -0.04f, 0), 5, 0, 3 * lean + sway);
                body.Turn(Bone.Spine, 5, 2, -2 * lean);
                body.Turn(Bone.Chest, 7 + sway, -4, -3 * lean);
                body.Turn(Bone.Head, -10, 4, 14 * lean);
                body.Foot(0, new(0.02f, 0, 0.26f * lean), yaw: 10);
                body.Foot(3, new(-0.03f, 0, -0.26f * lean), 14, -8);
                (var right, var turn) = body.OnChest(new(0.2f, 1.24f, 0.6f), Angles.ToRotation(-6, 0));
                body.Hand(0, right, turn);
                (var left, turn) = body.OnChest(new(-0.2f, 1.3f + 0.06f * lean, 0.56f), Angles.ToRotation(-14, 0));
                body.Hand(3, left, turn);
            });
        }
    }
}
