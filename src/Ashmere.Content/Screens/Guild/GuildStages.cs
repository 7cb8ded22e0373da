namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using static Ashmere.Content.Figures.Motion.Words;

/// <summary>Where guilds meet: round a fire, at a pot, at a door, and under their own flag.</summary>
internal static class GuildStages
{
    /// <summary>A low light hardly falls on the ground, but it shines through the air above it.</summary>
    private const float GroundGlow = 0.5f;

    private static readonly Color s_meadow = Color.Hex("#35504A"), s_litGround = Color.Hex("#6B6244"), s_warmGround = Color.Hex("#A98A50");
    private static readonly (string Name, float X, float Z)[] s_guests = [("Suri", -2.05f, 0.7f), ("Mattis", -1.15f, 1.15f), ("Hesper", 1.1f, 1.15f), ("Joachim", 2, 0.7f)];

    /// <summary>From the fire, into faces.</summary>
    public static LightPalette Firelight { get; } = Evening(new(0.1f, 0.16f, -1), new(1.05f, 0.62f, 0.3f));

    public static LightPalette Porchlight { get; } = Evening(new(-0.5f, 0.6f, -0.7f), Hex("#B08A66"));

    public static LightPalette Morning { get; } = Daylight.Day.Light with { ToSun = new(-0.5f, 0.6f, -0.5f) };

    /// <summary>A fire, and people round it.</summary>
    /// <param name="heroes">Up to five, by the names of their figures.</param>
    /// <param name="people">Holds them.</param>
    public static SceneObject Camp(IReadOnlyList<string> heroes, out SceneObject people)
    {
        var place = Clearing(5.4f, 3.2f);
        AddFire(place.Solids, new(0, 0, 0.5f), 1);
        AddTrees(place.Solids, 11);
        var camp = place.ToObject();
        AddHills(camp);
        Gather(people = camp.AddChild(new SceneObject("People")), heroes);
        return camp;
    }

    public static void Gather(SceneObject people, IReadOnlyList<string> heroes)
    {
        const float apart = 0.62f;
        for (var i = 0; i < heroes.Count; i++)
        {
            var side = i - (heroes.Count - 1) / 2f;
            AddPerson(people, heroes[i], new(side * apart, 0, 2.1f - MathF.Abs(side) * 0.32f), 180 + side * apart * 22, i % 2 == 0 ? Warms(1) : Waits(1));
        }
    }

    /// <summary>Too high to climb, and just low enough to look over.</summary>
    /// <param name="hasGuests">Whether people wait behind it.</param>
    public static SceneObject Fence(bool hasGuests)
    {
        var place = new Scenery("Fence");
        // What the lights of the camp reach.
        place.Ground(0).Glow = place.Ground(1).Glow = GroundGlow;
        place.AddRectangle(0, s_meadow.Dark(0.75f), -120, -10, 120, 90);
        place.AddRectangle(1, s_litGround.Dark(0.7f), -120, -3.2f, 120, -1.2f);
        var solids = place.Solids;
        AddTrees(solids, 9);
        for (var i = 0; i < 53; i++)
        {
            float high = 1.16f - i * 7 % 5 * 0.035f, x = (i - 26) * 0.33f;
            var wood = Hex(i % 3 == 0 ? "#C08A5C" : "#E6B07C");
            solids.Box(new(x, high / 2, 0), new(0.27f, high, 0.06f), wood).Sheet(wood, new(x - 0.135f, high, -0.03f), new(x + 0.135f, high, -0.03f), new(x, high + 0.14f, -0.03f));
        }

        solids.Box(new(0, 0.35f, -0.05f), new(17.4f, 0.11f, 0.04f), Hex("#A9744C")).Box(new(0, 0.95f, -0.05f), new(17.4f, 0.11f, 0.04f), Hex("#A9744C"));
        // A wide window sees the near side of the path, too.
        for (var i = 0; i < 18; i++)
            solids.Add(Dressing.Tuft(i), new((i - 8.5f) * 0.34f, 0, -3.5f - i * 5 % 7 * 0.11f), scale: 0.2f + i % 3 * 0.06f);
        var fence = place.ToObject();
        AddHills(fence);
        if (!hasGuests)
            return fence;
        foreach ((var name, var x) in (ReadOnlySpan<(string, float)>)[("Corvin", -1.05f), ("Suri", 0.05f), ("Mattis", 1.15f)])
            AddPerson(fence, name, new(x, 0.06f, 0.46f), 180 + x * 8, Warms(MathF.Sign(-x)));
        return fence;
    }

    /// <param name="hasGuests">Whether people stand round the pot.</param>
    public static SceneObject Supper(bool hasGuests)
    {
        var place = Clearing(3.4f, 2);
        var solids = place.Solids;
        for (var i = 0; i < 3; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / 3 + 0.5f);
            solids.Limb(new(sin * 0.74f, 0, cos * 0.74f), new(-sin * 0.06f, 1.72f, -cos * 0.06f), 0.035f, 0.03f, Inks.Wood, 5);
        }

        solids.Limb(new(0, 1.62f, 0), new(0, 1.05f, 0), 0.012f, 0.012f, Inks.Steel, 4);
        solids.Loft(10, Hex("#3A4A50"), new(0.42f, 0.2f), new(0.5f, 0.34f), new(0.72f, 0.4f), new(0.9f, 0.36f), new(0.95f, 0.4f), new(0.98f, 0.4f));
        solids.Loft(10, Hex("#E08A45"), new(0.97f, 0.35f), new(0.99f, 0.35f));
        AddFire(solids, Vector3.Zero, 0.7f);
        AddTrees(solids, 7);
        // The wood goes on as far as a wide window sees.
        for (var i = 0; i < 18; i++)
            solids.Add(Props.Fir(Hex("#3D6A5A")), new((i % 2 == 0 ? 1 : -1) * (6.4f + i * 0.9f), 0, 6 + i * 5 % 7), yaw: i * 50, scale: 1.1f + i % 4 * 0.2f);
        var steam = new MeshBuilder { Grain = 0, Glow = 0.5f };
        foreach ((var x, var y, var radius) in (ReadOnlySpan<(float, float, float)>)[(-0.1f, 1.16f, 0.09f), (0.12f, 1.34f, 0.12f), (-0.06f, 1.58f, 0.15f), (0.16f, 1.86f, 0.17f)])
            steam.Ball(new(x, y, 0.1f), new Vector3(radius, radius * 0.8f, radius), Hex("#DCE4D8"), 7, 5);
        var supper = place.ToObject();
        supper.AddChild(steam.ToObject("Steam"));
        foreach ((var name, var x, var z) in hasGuests ? s_guests : [])
            AddPerson(supper, name, new(x, 0, z), 180 + x * 16, Warms(MathF.Sign(-x)));

        return supper;
    }

    /// <param name="isOpen">Whether somebody waves from the door.</param>
    public static SceneObject Door(bool isOpen)
    {
        var place = new Scenery("House");
        place.AddRectangle(0, Hex("#3E5A52"), -40, -10, 40, 60);
        place.AddRectangle(1, Hex("#7C8A76"), -0.9f, -12, 0.9f, 2);
        var solids = place.Solids;
        solids.Box(new(0, 2, 4), new(9, 4, 4), Hex("#C9B795"));
        for (var i = 0; i < 7; i++)
            solids.Box(new(0, 0.3f + i * 0.58f, 1.985f), new(9, 0.03f, 0.03f), Hex("#A8977A"));
        solids.Sheet(Hex("#8E4A3A"), new(-5, 3.3f, 1.3f), new(5, 3.3f, 1.3f), new(5, 5.4f, 4), new(-5, 5.4f, 4));
        solids.Box(new(0, 1.12f, 1.97f), new(1.5f, 2.34f, 0.1f), Hex("#5A3B2C"));
        solids.Glow = 1;
        solids.Box(new(-2.3f, 1.55f, 1.96f), new(1, 1.1f, 0.08f), Hex("#FFD98A"));
        solids.Box(new(0.95f, 1.98f, 1.85f), new(0.16f, 0.24f, 0.16f), Hex("#FFE7A8"));
        if (isOpen)
            solids.Box(new(0, 1.08f, 1.93f), new(1.22f, 2.16f, 0.06f), Inks.Lantern);
        solids.Glow = 0;
        var leaf = new MeshBuilder().Box(new(0.58f, 1.08f, 0), new(1.16f, 2.14f, 0.07f), Inks.Mere).Ball(new(1.05f, 1.05f, isOpen ? 0.07f : -0.07f), 0.05f, Inks.Brass, 6, 4);
        solids.Add(leaf, new(isOpen ? -0.64f : -0.58f, 0, 1.88f), yaw: isOpen ? 118 : 0);
        solids.Box(new(0, 0.03f, 1.55f), new(1.1f, 0.05f, 0.5f), Hex("#C8553A"));
        if (!isOpen)
            return place.ToObject();
        place.Ground(2).Ground(Hex("#D9A85A"), 0, new(-0.62f, 1.98f), new(0.62f, 1.98f), new(1.5f, -1.6f), new(-1.5f, -1.6f));
        var house = place.ToObject();
        AddPerson(house, "Wrenna", new(0.12f, 0, 1.55f), 176, Waves);
        return house;
    }

    /// <param name="hasPeople">Whether the founder holds the flag, and others are on their way.</param>
    public static SceneObject Flag(bool hasPeople)
    {
        const float pole = 0.95f;
        var time = Daylight.Day;
        var place = new Scenery("Hill");
        place.AddRectangle(0, time.Water, -160, -20, 160, 240);
        place.AddPath(1, 30, Color.Lerp(time.Ground, time.Road, 0.5f), new(-30, 0), new(0, 2), new(34, -1));
        place.AddPath(2, 27, Color.Lerp(time.Ground, time.Park, 0.4f), new(-30, 0), new(0, 2), new(34, -1));
        place.AddPath(3, 1.5f, Color.Lerp(time.Road, time.Ground, 0.35f), new(-14, 13), new(-6, 9), new(-2.6f, 4), new(0.4f, 0.5f), new(2, -8), new(3.4f, -14));
        var solids = place.Solids;
        // None on the path, where it comes near.
        AddGrass(solids, 300, new(-13, -11), new(13, 13), "#6F8F52", static at => at.Y < 0 && MathF.Abs(at.X - 0.5f + at.Y * 0.2f) < 1);
        solids.Limb(new(pole, 0, 0), new(pole, 4.25f, 0), 0.05f, 0.04f, Inks.Wood, 6);
        solids.Ball(new(pole, 4.3f, 0), 0.085f, Inks.Brass, 7, 5);
        solids.Limb(new(pole - 1.12f, 4.02f, -0.05f), new(pole + 1.12f, 4.02f, -0.05f), 0.035f, 0.035f, Inks.Wood, 6);
        // Blank: whoever shows it draws the emblem over it.
        Vector3 left = new(pole - 1, 4, -0.09f), right = new(pole + 1, 4, -0.09f), rightEnd = new(pole + 1, 1.66f, -0.09f), middle = new(pole, 2, -0.09f),
            leftEnd = new(pole - 1, 1.66f, -0.09f);
        var cloth = new MeshBuilder { Grain = 0 }.Sheet(Hex("#F3EBDA"), left, right, rightEnd, middle).Sheet(Hex("#F3EBDA"), left, middle, leftEnd);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            cloth.Sheet(Hex("#C8553A"), new(pole + side * 0.9f, 4, -0.1f), new(pole + side, 4, -0.1f), new(pole + side, 1.66f, -0.1f), new(pole + side * 0.9f, 1.694f, -0.1f));
        var hill = place.ToObject();
        hill.AddChild(cloth.ToObject("Cloth"));
        hill.AddChild(new SceneObject("Hills"))
            .Add(new MeshView { Mesh = ChapterStages.Hills("#B9D2BE", "#9CC0AE", "#7FAE9E").ToMesh("GuildHills"), Fog = false, CastsShadow = false });
        if (!hasPeople)
            return hill;
        AddPerson(hill, Heroes.Player, new(pole + 0.56f, 0, -0.2f), 192, Plants);
        foreach ((var name, var x, var z) in (ReadOnlySpan<(string, float, float)>)[("Ottilie", -2.2f, 4.4f), ("Vossel", -3.1f, 5.6f), ("Wrenna", -4.6f, 7.4f)])
        {
            var walker = Cast.Walker(name).Copy();
            (walker.Transform.LocalPosition, walker.Transform.LocalRotation) = (new(x, 0, z), Angles.ToRotation(0, 145));
            walker.Get<Animator>()!.SetBool("map", true);
            walker.Get<Animator>()!.SetFloat("MoveSpeed", 0.5f);
            hill.AddChild(walker);
        }

        return hill;
    }

    private static Color Hex(string ink) => Color.Hex(ink);

    private static LightPalette Evening(Vector3 toSun, Color sun) => Daylight.Night.Light with
    {
        ToSun = toSun,
        Sun = sun,
        AmbientUp = new(0.3f, 0.4f, 0.5f),
        AmbientSide = new(0.28f, 0.32f, 0.4f),
        AmbientDown = new(0.34f, 0.24f, 0.2f),
    };

    private static void AddHills(SceneObject place) =>
        place.AddChild(new SceneObject("Hills")).Add(new MeshView { Mesh = ChapterStages.Hills("#24505A", "#1E4450", "#193944").ToMesh("CampHills"), CastsShadow = false });

    private static Scenery Clearing(float lit, float warm)
    {
        var place = new Scenery("Clearing");
        place.Ground(0).Glow = place.Ground(1).Glow = place.Ground(2).Glow = GroundGlow;
        place.AddRectangle(0, s_meadow, -120, -10, 120, 90);
        place.AddPath(1, lit, s_litGround, new(-0.8f, 0.6f), new(0.8f, 0.6f));
        place.AddPath(2, warm, s_warmGround, new(-0.4f, 0.5f), new(0.4f, 0.5f));
        return place;
    }

    internal static void AddFire(MeshBuilder solids, Vector3 at, float size)
    {
        for (var i = 0; i < 5; i++)
            solids.Add(new MeshBuilder().Limb(new(-0.42f, 0.08f, 0), new(0.42f, 0.1f, 0), 0.07f, 0.06f, Hex("#5A3B2C")), at, yaw: i * 36);
        foreach ((var x, var z, var radius, var high, var ink) in (ReadOnlySpan<(float, float, float, float, string)>)
            [(0, 0, 0.26f, 0.74f, "#FF7A45"), (0.13f, -0.08f, 0.15f, 0.5f, "#FFC552"), (-0.12f, -0.1f, 0.13f, 0.42f, "#FFC552"), (0, -0.16f, 0.1f, 0.34f, "#FFF0C0")])
            solids.Add(
                new MeshBuilder { Glow = 1 }.Loft(6, Hex(ink), new(0.06f, radius * 0.7f), new(0.2f, radius), new(high, 0.01f)),
                at + new Vector3(x, 0, z) * size, scale: size);
    }

    /// <param name="isBare">Where none grows.</param>
    internal static void AddGrass(MeshBuilder solids, int number, Vector2 from, Vector2 to, string green, Func<Vector2, bool> isBare)
    {
        var chance = new Random(6);
        for (var i = 0; i < number; i++)
        {
            var at = from + (to - from) * new Vector2(chance.NextSingle(), chance.NextSingle());
            float high = 0.12f + chance.NextSingle() * 0.26f, lean = (chance.NextSingle() - 0.5f) * 0.14f;
            if (!isBare(at))
                solids.Limb(new(at.X, 0, at.Y), new(at.X + lean, high, at.Y), 0.028f, 0.005f, Hex(i % 4 == 0 ? "#D9B45F" : green), 3);
        }
    }

    private static void AddTrees(MeshBuilder solids, int number)
    {
        for (var i = 0; i < number; i++)
            solids.Add(
                i % 3 == 1 ? Props.DeadTree(i) : Props.Fir(Hex("#3D6A5A")), new((i % 2 == 0 ? 1 : -1) * (2.6f + i * 0.55f), 0, 5 + i * 1.2f), yaw: i * 50,
                scale: 1.1f + i % 4 * 0.2f);
    }

    internal static void AddPerson(SceneObject place, string hero, Vector3 at, float yaw, Movement pose)
    {
        var figure = Cast.Walker(hero).Copy();
        (figure.Transform.LocalPosition, figure.Transform.LocalRotation) = (at, Angles.ToRotation(0, yaw));
        figure.Get<Animator>()!.Controller = new AnimatorController { Rig = Skeleton.Rig, Parameters = [], Layers = [new AnimatorLayer("Base", Loop("Pose", 4.6f, pose))] };
        place.AddChild(figure);
    }

    /// <summary>Both hands out to the warmth.</summary>
    private static Movement Warms(float side) => (body, time, _) =>
    {
        var breath = Wave(time + side * 0.3f);
        body.Hips(new(0, -0.012f, 0), yaw: 4 * side);
        body.Turn(Bone.Chest, 3 + breath, -2 * side, side);
        body.Turn(Bone.Head, 5 - breath, -6 * side, 3 * side);
        body.Foot(0, new(0.03f, 0, -0.04f), yaw: 14);
        body.Foot(3, new(-0.02f, 0, 0.05f), yaw: -12);
        (var right, var rightTurn) = body.OnChest(new(0.17f, 1.12f, 0.36f), Angles.ToRotation(-35, -8));
        body.Hand(0, right, rightTurn);
        (var left, var leftTurn) = body.OnChest(new(-0.17f, 1.14f, 0.36f), Angles.ToRotation(-35, 8));
        body.Hand(3, left, leftTurn);
    };

    internal static Movement Waits(float side) => (body, time, _) => Wait(body, time, side);

    /// <summary>A hand on the hip. "side" is 1 for a head that turns right, -1 for the left.</summary>
    internal static void Wait(Stance body, float time, float side)
    {
        var breath = Wave(time + 0.5f);
        body.Hips(new(0, -0.012f, 0), yaw: -4 * side);
        body.Turn(Bone.Chest, breath, 4 * side, -side);
        body.Turn(Bone.Head, 3 - breath, 12 * side, -4 * side);
        body.Foot(0, new(0.03f, 0, 0.05f), yaw: 14);
        body.Foot(3, new(-0.02f, 0, -0.04f), yaw: -12);
        body.Hand(0, new(0.26f, 0.9f, 0.08f), Angles.ToRotation(-8, 0));
        body.Hand(3, new(-0.2f, 1.05f, 0.1f), Angles.ToRotation(0, 70));
    }

    private static void Waves(Stance body, float time, IAnimationValues values)
    {
        body.Hips(new(0.02f, -0.012f, 0), yaw: 4);
        body.Turn(Bone.Chest, -3, -4, 2);
        body.Turn(Bone.Head, -4, -6, 7);
        body.Foot(0, new(0.03f, 0, -0.04f), yaw: 14);
        body.Foot(3, new(-0.02f, 0, 0.05f), yaw: -12);
        body.Hand(3, new(-0.22f, 1, 0.06f), Angles.ToRotation(0, 60));
        body.Hand(0, new(0.42f, 1.84f, 0.16f), Angles.ToRotation(-90, 0, -14));
    }

    /// <summary>One hand on the pole, the other on the hip.</summary>
    private static void Plants(Stance body, float time, IAnimationValues values)
    {
        var breath = Wave(time);
        body.Hips(new(0.02f, -0.015f, 0), yaw: 8, roll: -2);
        body.Turn(Bone.Spine, -2, -3, 2);
        body.Turn(Bone.Chest, -3 + breath, -6, 2);
        body.Turn(Bone.Head, -20 - breath, -22, 4);
        body.Foot(0, new(0.1f, 0, 0.02f), yaw: 22);
        body.Foot(3, new(-0.07f, 0, 0.06f), yaw: -18);
        body.Hand(0, new(0.52f, 1.4f, 0.1f), Angles.ToRotation(-70, 30));
        body.Hand(3, new(-0.22f, 1.02f, 0.1f), Angles.ToRotation(0, 70));
    }
}
