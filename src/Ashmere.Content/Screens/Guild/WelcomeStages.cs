namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using static Ashmere.Content.Figures.Motion.Words;

/// <summary>Where a guild waits for somebody new: at its gate, and at a table with one empty chair.</summary>
internal static class WelcomeStages
{
    private static readonly Color s_beam = Hex("#A85C3C"), s_darkBeam = Hex("#7E4630"), s_cloth = Hex("#FFF0CC"), s_hem = Hex("#F4573A"),
        s_chair = Hex("#C94F3A"), s_table = Hex("#E0925E");

    /// <summary>The moon, and many lanterns.</summary>
    public static LightPalette Light { get; } = Daylight.Night.Light with
    {
        ToSun = new(-0.45f, 0.62f, -0.64f),
        Sun = Hex("#C8A07C"),
        AmbientUp = new(0.5f, 0.52f, 0.54f),
        AmbientSide = new(0.44f, 0.42f, 0.44f),
        AmbientDown = new(0.42f, 0.34f, 0.3f),
    };

    private static readonly (string Name, float Z, float Side, bool Cheers)[] s_guests =
        [("Bram", 0.75f, -1, true), ("Joachim", 2.35f, -1, false), ("Ilse", 3.9f, -1, true), ("Freya", 0.75f, 1, false), ("Tolvar", 2.35f, 1, true), ("Oona", 3.9f, 1, false)];

    /// <summary>A gate with a blank cloth, a fire behind it, and people who look out.</summary>
    /// <param name="host">Takes who invites.</param>
    public static SceneObject Gate(out SceneObject host)
    {
        var place = new Scenery("Gate");
        place.AddRectangle(0, Hex("#2F4F48"), -120, -10, 120, 90);
        place.AddPath(1, 9, Hex("#3B5A4C"), new(-0.6f, 6), new(1, 6.5f));
        place.AddPath(2, 1.9f, Hex("#8A7650"), new(0.2f, -6), new(0, 0), new(-0.1f, 4.2f));
        var solids = place.Solids;
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            solids.Box(new(side * 1.36f, 1.85f, 0), new(0.27f, 3.7f, 0.27f), s_beam, taper: 0.94f);
            solids.Limb(new(side * 1.3f, 2.72f, 0), new(side * 0.62f, 3.6f, 0), 0.07f, 0.07f, s_beam, 4);
            solids.Add(Props.Lantern(), new(side * 1.38f, 3.13f, -0.34f), scale: 2.15f)
                .Limb(new(side * 1.38f, 3.5f, -0.34f), new(side * 1.38f, 3.62f, -0.1f), 0.02f, 0.02f, Inks.Gun, 4);
            // The fence leads in.
            for (var i = 0; i < 9; i++)
                solids.Box(new(side * (1.24f - i * 0.012f), 0.4f, 0.3f + i * 0.3f), new(0.05f, 0.8f + i * 5 % 3 * 0.04f, 0.2f), Hex(i % 3 == 0 ? "#C98A5E" : "#E0A574"));
            solids.Box(new(side * 13.5f, 0.42f, 0.1f), new(24, 0.12f, 0.06f), s_beam).Box(new(side * 13.5f, 0.8f, 0.1f), new(24, 0.12f, 0.06f), s_beam);
            for (var i = 0; i < 11; i++)
            {
                solids.Box(new(side * (3.5f + i * 2), 0.5f, 0.16f), new(0.16f, 1, 0.1f), s_darkBeam);
                solids.Add(Props.Fir(Hex(i % 3 == 0 ? "#3D6A5A" : "#356052")), new(side * (10 + i * 2.1f), 0, 9 + i * 5 % 7 * 2), yaw: i * 50, scale: 1.6f + i % 4 * 0.3f);
            }

            for (var i = 0; i < 7; i++)
            {
                var tree = side < 0 && i == 0 ? Props.DeadTree(3) : Props.Fir(Hex(i % 2 == 0 ? "#3D6A5A" : "#356052"));
                solids.Add(tree, new(side * (3 + i * 0.75f), 0, 3.4f + i * 2.1f), yaw: i * 70, scale: 1.5f + i % 3 * 0.35f);
            }
        }

        solids.Box(new(0, 3.78f, 0), new(6, 0.2f, 0.3f), s_beam, top: s_beam).Box(new(0, 3.66f, 0), new(6, 0.06f, 0.26f), s_darkBeam);
        GuildStages.AddFire(solids, new(1.05f, 0, 6), 1.75f);
        var gate = place.ToObject();
        gate.AddChild(Cloth().ToObject("Cloth"));
        GuildStages.AddPerson(gate, "Tolvar", new(-1, 0, 4.2f), 172, GuildStages.Waits(1));
        GuildStages.AddPerson(gate, "Bram", new(0.1f, 0, 4.5f), 186, GuildStages.Waits(-1));
        GuildStages.AddPerson(gate, "Freya", new(2.5f, 0, 4.4f), 205, (body, time, _) => Cheering.Raise(body, time, -1));
        host = gate.AddChild(new SceneObject("Host") { Transform = { LocalPosition = new(-0.32f, 0, 0.1f), LocalRotation = Angles.ToRotation(0, 182) } });
        return gate;
    }

    /// <summary>Waves the player in.</summary>
    public static void AddHost(SceneObject host, string hero) => GuildStages.AddPerson(host, hero, default, 0, (body, time, _) =>
    {
        GuildStages.Wait(body, time, -1);
        body.Hand(0, new(0.42f, 1.5f + 0.02f * Wave(2 * time), 0.24f), Angles.ToRotation(-80, 0, -14));
    });

    /// <param name="isTaken">Whether the player sits on the last chair.</param>
    public static SceneObject Table(bool isTaken)
    {
        const float high = 0.78f, length = 5.1f;
        var place = new Scenery("Table");
        place.AddPath(0, 26, Hex("#5E7052"), new(-9, -3.6f), new(9, -3.6f));
        place.AddPath(1, 12, Hex("#8A8258"), new(-1, -1), new(1, 1));
        var solids = place.Solids;
        solids.Box(new(0, high - 0.05f, length / 2), new(1.5f, 0.1f, length), s_table);
        foreach ((var x, var z) in (ReadOnlySpan<(float, float)>)[(-0.58f, 0.2f), (0.58f, 0.2f), (-0.58f, length - 0.2f), (0.58f, length - 0.2f)])
            solids.Box(new(x, high / 2 - 0.05f, z), new(0.1f, high - 0.1f, 0.1f), Hex("#8C5238"));
        solids.Box(new(0, high + 0.006f, length / 2), new(0.55f, 0.012f, length + 0.04f), Hex("#FFF8DC"));
        solids.Box(new(0, high - 0.15f, -0.016f), new(0.55f, 0.31f, 0.012f), Hex("#E8DCC8")).Box(new(0, high - 0.29f, -0.018f), new(0.55f, 0.05f, 0.014f), Hex("#D13448"));
        string[] bowls = ["#C8553A", "#D9A23F", "#A8442E", "#2F8C86", "#6E5A9C", "#2F8C86"];
        for (var i = 0; i < s_guests.Length; i++)
        {
            (_, var z, var side, _) = s_guests[i];
            solids.Add(Bowl(Hex(bowls[i]), Hex("#F08A45")), new(side * 0.47f, high, z + 0.1f)).Add(Chair(), new(side * 1.12f, 0, z), yaw: -side * 90);
        }

        // The one that is left.
        solids.Add(Bowl(Hex("#F0384A"), Hex("#F0384A")), new(0, high + 0.012f, 0.42f), scale: 1.25f).Add(Chair(), new(0.06f, 0, -0.62f), yaw: isTaken ? 0 : -12);
        solids.Limb(new(0.38f, high + 0.03f, 0.2f), new(0.37f, high + 0.03f, 0.5f), 0.012f, 0.012f, Inks.Steel, 4)
            .Ball(new(0.37f, high + 0.03f, 0.54f), new Vector3(0.035f, 0.012f, 0.05f), Inks.Steel, 6, 4);
        solids.Add(Props.Lantern(), new(0, high + 0.27f, 1.75f), scale: 2.3f).Add(Props.Lantern(), new(0, high + 0.27f, 2.9f), scale: 2.3f);
        solids.Add(
            new MeshBuilder().Loft(10, Hex("#2C3B42"), new(0, 0.26f), new(0.12f, 0.36f), new(0.34f, 0.38f), new(0.36f, 0.42f), new(0.4f, 0.42f))
                .Loft(10, Hex("#F08A45"), new(0.39f, 0.36f), new(0.41f, 0.36f)), new(0, high, 4.55f));
        for (var i = 0; i < 8; i++)
            solids.Add(Props.Fir(Hex("#355C4E")), new((i % 2 == 0 ? 1 : -1) * (3.1f + i * 0.24f), 0, 6.4f + i * 0.5f), yaw: i * 50, scale: 1.25f + i % 3 * 0.3f);
        for (var i = 0; i < 14; i++)
            solids.Add(
                Props.Fir(Hex(i % 3 == 0 ? "#3D6A5A" : "#355C4E")), new((i % 2 == 0 ? 1 : -1) * (6.4f + i * 1.1f), 0, 7 + i * 5 % 7), yaw: i * 40,
                scale: 1.3f + i % 4 * 0.3f);
        // Where the guests sleep: only wide windows see it.
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            solids.Add(Tent(), new(side * 4.6f, 0, 2.9f), yaw: side * 38).Add(Tent(), new(side * 7.4f, 0, 0.8f), yaw: side * 62);
            solids.Add(Props.Lantern(), new(side * 3.3f, 0.24f, 2.1f), scale: 1.6f);
            solids.Limb(new(side * 3.2f, 0.16f, -0.6f), new(side * 4.6f, 0.16f, -0.2f), 0.17f, 0.16f, s_darkBeam, 7);
        }

        GuildStages.AddGrass(solids, 420, new(-11, -5), new(11, 9), "#7E8C58", static at => MathF.Abs(at.X) < 1.7f && at.Y > -1);
        var table = place.ToObject();
        var lights = AddLights(AddLights(new MeshBuilder(), 2.78f, 5.7f), 3.2f, 11.9f);
        table.AddChild(new SceneObject("Lights")).Add(new MeshView { Mesh = lights.ToMesh("PaperLanterns"), CastsShadow = false });
        foreach ((var name, var z, var side, var cheers) in s_guests)
            GuildStages.AddPerson(table, name, new(side * 1.12f, 0, z), -side * 108, Sits(side, cheers));
        GuildStages.AddPerson(table, "Ottilie", new(0, 0, length + 0.55f), 180, (body, time, _) =>
        {
            Cheering.Raise(body, time, 1);
            if (isTaken)
                body.Hand(3, new(-0.46f, 1.88f, 0.06f), Angles.ToRotation(-62, -18, -8));
        });
        if (isTaken)
            GuildStages.AddPerson(table, Heroes.Player, new(0.06f, 0, -0.66f), 0, Sits(1, true));
        return table;
    }

    private static Color Hex(string ink) => Color.Hex(ink);

    /// <summary>Blank: whoever shows it draws the emblem over it.</summary>
    private static MeshBuilder Cloth()
    {
        const float top = 3.63f, foot = 2.18f, z = -0.19f;
        var cloth = new MeshBuilder { Grain = 0, Glow = 1 };
        cloth.Sheet(s_cloth, new(-0.8f, top, z), new(0.8f, top, z), new(0.8f, foot, z), new(0, 1.98f, z), new(-0.8f, foot, z));
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            cloth.Sheet(s_hem, new(side * 0.69f, top, z - 0.01f), new(side * 0.8f, top, z - 0.01f), new(side * 0.8f, foot, z - 0.01f), new(side * 0.69f, foot + 0.02f, z - 0.01f));
        return cloth;
    }

    private static MeshBuilder Bowl(Color ink, Color soup) => new MeshBuilder().Loft(8, ink, new(0, 0.06f), new(0.1f, 0.17f)).Loft(8, soup, new(0.085f, 0.14f), new(0.104f, 0.14f));

    /// <summary>Whoever sits on it looks ahead.</summary>
    private static MeshBuilder Chair()
    {
        var chair = new MeshBuilder().Box(new(0, 0.45f, 0), new(0.5f, 0.06f, 0.48f), s_chair.Dark(1.08f));
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            chair.Box(new(side * 0.22f, 0.54f, -0.22f), new(0.055f, 1.08f, 0.055f), s_chair).Box(new(side * 0.22f, 0.22f, 0.21f), new(0.055f, 0.44f, 0.055f), s_chair);
        for (var i = 0; i < 3; i++)
            chair.Box(new(0, 0.64f + i * 0.17f, -0.22f), new(0.4f, 0.1f, 0.03f), s_chair.Dark(0.92f));
        return chair;
    }

    /// <summary>Somebody has left a light on.</summary>
    private static MeshBuilder Tent()
    {
        const float high = 1.75f, wide = 1.15f, length = 2.5f;
        Vector3 top = new(0, high, 0), left = new(-wide, 0, 0), right = new(wide, 0, 0), back = new(0, 0, length);
        var tent = new MeshBuilder().Sheet(Hex("#2F8C86"), left, top, top + back, left + back).Sheet(Hex("#2F8C86").Dark(0.85f), right, top, top + back, right + back);
        tent.Sheet(Hex("#E8DCC8"), left, top, new(-0.3f, 0, 0)).Sheet(Hex("#E8DCC8"), right, top, new(0.3f, 0, 0));
        tent.Glow = 0.8f;
        return tent.Sheet(Inks.Lantern, left + back * 0.04f, top + back * 0.04f, right + back * 0.04f);
    }

    /// <summary>Paper lanterns on a slack line.</summary>
    private static MeshBuilder AddLights(MeshBuilder solids, float high, float z)
    {
        const int number = 10;
        const float radius = 0.17f;
        Color[] inks = [Hex("#FF9A4A"), Hex("#FFE08A"), Hex("#FFF6DC")];
        Vector3 last = default;
        for (var i = 0; i <= number; i++)
        {
            var x = (i - number / 2f) * 0.83f;
            Vector3 next = new(x, high + 0.055f * x * x, z);
            if (i > 0)
                solids.Limb(last, next, 0.01f, 0.01f, Inks.Gun, 3);
            last = next;
            solids.Glow = 0.8f;
            solids.Ball(next - new Vector3(0, radius + 0.05f, 0), radius, inks[i % 3], 8, 6);
            solids.Glow = 0;
        }

        return solids;
    }

    /// <summary>At a table, a hand near the bowl. The other one may be up.</summary>
    private static Movement Sits(float side, bool cheers) => (body, time, _) =>
    {
        var breath = Wave(time + side * 0.2f);
        body.Hips(new(0, -0.42f, 0.02f));
        body.Turn(Bone.Spine, 4 + breath);
        body.Turn(Bone.Chest, 2 + breath, -6 * side);
        body.Turn(Bone.Head, 2 - breath, 14 * side, 3 * side);
        body.Foot(0, new(0.03f, 0, 0.44f), yaw: 8);
        body.Foot(3, new(-0.03f, 0, 0.4f), yaw: -8);
        (var up, var down) = side > 0 ? ((byte)0, (byte)3) : ((byte)3, (byte)0);
        body.Hand(down, new(-0.2f * side, 0.86f, 0.48f), Angles.ToRotation(0, 20 * side));
        if (cheers)
            body.Hand(up, new(0.5f * side, 1.46f + 0.02f * breath, 0.34f), Angles.ToRotation(-70, 0, -10 * side));
        else
            body.Hand(up, new(0.22f * side, 0.88f, 0.46f), Angles.ToRotation(0, -20 * side));
    };
}
