namespace Ashmere.Content.Weapons;

using static Korvane.Engine.Color;

/// <summary>What chests hold and shops sell. Each stands on the ground and is 20 to 50 cm high.</summary>
public static class Goods
{
    public static MeshBuilder Ammunition()
    {
        var mesh = new MeshBuilder();
        mesh.Box(new(0, 0.12f, 0), new(0.42f, 0.24f, 0.26f), Hex("#5E7A4C"));
        mesh.Box(new(0, 0.25f, 0), new(0.44f, 0.03f, 0.28f), Hex("#4A6240"));
        foreach (var x in (ReadOnlySpan<float>)[-0.13f, -0.045f, 0.045f, 0.13f])
        {
            mesh.Limb(new(x, 0.26f, 0), new(x, 0.42f, 0), 0.032f, 0.032f, Inks.Brass, 7);
            mesh.Limb(new(x, 0.42f, 0), new(x, 0.49f, 0), 0.032f, 0.008f, Hex("#C8553A"), 7);
        }

        return mesh;
    }

    public static MeshBuilder Coins()
    {
        var mesh = new MeshBuilder();
        ReadOnlySpan<Vector2> piles = [new(0.1f, 0.05f), new(-0.11f, 0), new(0, -0.1f)];
        for (var i = 0; i < 7; i++)
        {
            Vector3 at = new(piles[i % 3].X - 0.01f * i, 0.026f * i, piles[i % 3].Y);
            mesh.Limb(at, at + new Vector3(0, 0.022f, 0), 0.13f, 0.13f, i % 2 != 0 ? Hex("#E3A93C") : Inks.Lantern, 8);
        }

        return mesh;
    }

    public static MeshBuilder Gems()
    {
        var mesh = new MeshBuilder();
        foreach ((var at, var size) in (ReadOnlySpan<(Vector3, float)>)
        [
            (new(0, 0.2f, 0), 0.15f), (new(0.17f, 0.1f, 0.06f), 0.09f), (new(-0.16f, 0.12f, 0.08f), 0.1f)
        ])
            mesh.Add(mesh.Part().Loft(6, Hex("#57C2B6"), new(-1.2f, 0.002f), new(0.2f, 0.72f), new(0.75f, 0.5f)), at, scale: size);
        return mesh;
    }

    public static MeshBuilder Food(Color label)
    {
        var mesh = new MeshBuilder();
        mesh.Loft(10, Inks.Steel, new(0, 0.14f), new(0.3f, 0.14f));
        mesh.Loft(10, label, new(0.05f, 0.145f), new(0.25f, 0.145f));
        mesh.Loft(10, Inks.Bone, new(0.11f, 0.149f), new(0.19f, 0.149f));
        mesh.Loft(10, Hex("#9FB0B4"), new(0.3f, 0.148f), new(0.315f, 0.148f));
        return mesh;
    }

    /// <summary>An enamelled disc; its ink and the points of its mark tell what it is good for.</summary>
    public static MeshBuilder Token(Color ink, int points)
    {
        var mesh = new MeshBuilder();
        mesh.Add(mesh.Part().Loft(12, ink, new(0, 0.17f), new(0.035f, 0.17f)), new(0, 0.2f, 0), pitch: 72);
        var mark = mesh.Part();
        mark.Glow = 0.55f;
        mesh.Add(mark.Loft(points, Inks.Bone, new(0.03f, 0.12f), new(0.05f, 0.12f)), new(0, 0.2f, 0), pitch: 72);
        return mesh;
    }

    /// <summary>A cog that fits all of them, with a file.</summary>
    public static MeshBuilder WeaponPart()
    {
        var mesh = new MeshBuilder();
        var cog = mesh.Part().Loft(16, Hex("#D9713A"), new(0, 0.135f), new(0.05f, 0.135f));
        for (var i = 0; i < 8; i++)
            cog.Add(cog.Part().Box(new(0, 0.025f, 0.15f), new(0.06f, 0.05f, 0.07f), Hex("#D9713A")), yaw: i * 45);
        cog.Loft(12, Hex("#8E4424"), new(0.04f, 0.085f), new(0.054f, 0.085f)).Loft(12, Inks.Bone, new(0.05f, 0.05f), new(0.06f, 0.05f));
        return mesh.Add(cog, new(0, 0.2f, 0), pitch: 72);
    }

    /// <summary>For heroes who let themselves be taught.</summary>
    public static MeshBuilder Medal()
    {
        var mesh = new MeshBuilder();
        var medal = mesh.Part().Box(new(0, 0.015f, -0.1f), new(0.15f, 0.02f, 0.17f), Hex("#B0344A")).Box(new(0, 0.02f, -0.1f), new(0.05f, 0.02f, 0.17f), Inks.Bone);
        medal.Add(medal.Part().Loft(14, Inks.Lantern, new(0, 0.115f), new(0.04f, 0.115f)).Loft(14, Hex("#B0344A"), new(0.035f, 0.07f), new(0.046f, 0.07f)), new(0, 0, 0.07f));
        return mesh.Add(medal, new(0, 0.2f, 0), pitch: 72);
    }

    /// <summary>A star, as for those who did well at school.</summary>
    public static MeshBuilder Experience()
    {
        var mesh = new MeshBuilder();
        mesh.Add(mesh.Part().Loft(12, Hex("#7A569E"), new(0, 0.17f), new(0.035f, 0.17f)), new(0, 0.2f, 0), pitch: 72);
        var star = mesh.Part();
        star.Glow = 0.4f;
        for (var i = 0; i < 10; i++)
            star.Face(Vector3.Zero, Inks.Lantern, new(0, 0.08f, 0), Corner(i), Corner(i + 1));
        return mesh.Add(star, new(0, 0.2f, 0), pitch: 72);

        static Vector3 Corner(int i)
        {
            float angle = MathF.PI * i / 5, reach = i % 2 == 0 ? 0.145f : 0.066f;
            return new Vector3(reach * MathF.Sin(angle), 0.037f, -reach * MathF.Cos(angle));
        }
    }

    /// <summary>A bell on a stick that calls the dead to where the player wants them.</summary>
    /// <param name="bells">The more, the farther it is heard.</param>
    public static MeshBuilder Bait(int bells = 1)
    {
        var mesh = new MeshBuilder();
        mesh.Limb(new(0, 0, 0), new(0, 0.62f, 0), 0.025f, 0.02f, Inks.Wood, 5);
        for (var i = 0; i < bells; i++)
        {
            float side = i % 2 == 0 ? 1 : -1, height = 0.46f - 0.22f * (i / 2);
            mesh.Limb(new(0, height + 0.14f, 0), new(0.2f * side, height + 0.2f, 0), 0.018f, 0.014f, Inks.Wood, 5);
            mesh.Add(mesh.Part().Loft(8, Inks.Brass, new(0, 0.1f), new(0.03f, 0.085f), new(0.13f, 0.06f), new(0.16f, 0.02f)), new(0.18f * side, height, 0));
            mesh.Ball(new(0.18f * side, height - 0.005f, 0), 0.022f, Inks.Gun, 6, 4);
        }

        mesh.Ball(new(0, 0.03f, 0), new Vector3(0.13f, 0.06f, 0.12f), Hex("#8A8C78"), 6, 4);
        return mesh;
    }

    /// <summary>A badge to be sewn on, for what somebody has learnt once and for all.</summary>
    /// <param name="sign">Embroidered: what the perk is good for.</param>
    public static MeshBuilder Perk(Color ink, VectorIcon sign)
    {
        const float Thread = 0.0075f, ShortestStitch = 0.9f, Scale = 0.0092f;
        var side = new MeshBuilder().Plate(ink, 0.006f, 0.016f, 0.003f, Stone(0.145f));
        foreach (var shape in sign.Shapes)
            foreach (var contour in shape.Contours)
            {
                List<Knot> stitches = [];
                foreach (var point in contour)
                {
                    var at = new Vector3(0.024f, (12 - point.Y) * Scale, (12 - point.X) * Scale);
                    if (stitches.Count == 0 || Vector3.Distance(stitches[^1].At, at) > ShortestStitch * Scale)
                        stitches.Add(new Knot(at, MathF.Max(Thread, shape.Pen * Scale / 2)));
                }

                if (shape.Pen == 0 && stitches[^1].At != stitches[0].At)
                    stitches.Add(stitches[0]);
                // Two bullets in mere outlines would be the windows of a church.
                var isAmmo = sign == Icons.Ammo;
                var thread = isAmmo && shape == sign.Shapes[0] ? Inks.Lantern : Inks.Bone;
                if (stitches.Count > 1)
                    side.Tube(5, thread, [.. stitches]);
                if (isAmmo)
                    side.Plate(thread, 0.022f, 0.006f, 0.001f, [.. stitches.SkipLast(1).Select(stitch => new Vector2(stitch.At.Z, stitch.At.Y))]);
            }

        // Whoever turns it finds the same on its back.
        return new MeshBuilder().Add(new MeshBuilder().Plate(Inks.Bone, 0, 0.016f, 0.006f, Stone(0.165f)).Add(side).Add(side, yaw: 180), new(0, 0.19f, 0), yaw: -90);

        static Vector2[] Stone(float half) =>
        [
            new(-half, -half * 1.1f), new(half, -half * 1.1f),
            .. Enumerable.Range(0, 9).Select(i => new Vector2(half * MathF.Cos(i * MathF.PI / 8), half * (0.15f + MathF.Sin(i * MathF.PI / 8)))),
        ];
    }

    /// <summary>A small bottle of something that the trader swears by.</summary>
    public static MeshBuilder Bottle(Color content, Color cork, bool round = false)
    {
        var mesh = new MeshBuilder();
        if (round)
            mesh.Loft(8, content, new(0, 0.07f), new(0.05f, 0.14f), new(0.14f, 0.15f), new(0.22f, 0.08f), new(0.25f, 0.04f), new(0.3f, 0.045f));
        else
            mesh.Loft(8, content, new(0, 0.1f), new(0.16f, 0.12f), new(0.24f, 0.045f), new(0.3f, 0.045f));
        mesh.Loft(8, cork, new(0.3f, 0.05f), new(0.35f, 0.042f));
        mesh.Box(new(0, 0.1f, 0.106f), new(0.12f, 0.09f, 0.02f), Inks.Bone);
        return mesh;
    }

    /// <summary>Tea: a quarter of an hour in which somebody else's feet do the work.</summary>
    public static MeshBuilder Fuel()
    {
        var red = Hex("#C8553A");
        var mesh = new MeshBuilder();
        mesh.Loft(10, red, new(0, 0.068f), new(0.02f, 0.076f), new(0.25f, 0.076f), new(0.29f, 0.052f))
            .Loft(10, Hex("#F3EBDA"), new(0.09f, 0.078f), new(0.115f, 0.078f))
            .Loft(10, Inks.Steel, new(0.285f, 0.054f), new(0.3f, 0.054f))
            .Loft(10, red.Dark(0.8f), new(0.3f, 0.056f), new(0.38f, 0.05f), new(0.385f, 0.02f));
        return mesh.Tube(5, Inks.Gun, new(new(0.07f, 0.2f, 0), 0.011f), new(new(0.12f, 0.19f, 0), 0.011f), new(new(0.12f, 0.08f, 0), 0.011f), new(new(0.07f, 0.07f, 0), 0.011f));
    }

    /// <summary>Torn off a roll.</summary>
    public static MeshBuilder Ticket()
    {
        var mesh = new MeshBuilder().Box(new(0, 0.13f, 0), new(0.44f, 0.24f, 0.02f), Hex("#E0A33E"));
        foreach (var y in (ReadOnlySpan<float>)[0.04f, 0.085f, 0.13f, 0.175f, 0.22f])
            mesh.Box(new(0.1f, y, 0.01f), new(0.014f, 0.022f, 0.01f), Inks.Wood);
        return mesh.Box(new(-0.06f, 0.16f, 0.01f), new(0.2f, 0.05f, 0.01f), Inks.Bone).Box(new(-0.06f, 0.09f, 0.01f), new(0.2f, 0.025f, 0.01f), Inks.Bone);
    }

    /// <summary>A board for the door. Ida has moved out.</summary>
    public static MeshBuilder NamePlate()
    {
        var mesh = new MeshBuilder().Box(new(0, 0.13f, 0), new(0.46f, 0.24f, 0.03f), Inks.Wood).Box(new(0, 0.13f, 0.015f), new(0.4f, 0.18f, 0.015f), Inks.Bone);
        Stroke(new(0.14f, 0.07f), new(0.14f, 0.19f));
        Stroke(new(0.08f, 0.07f), new(0.08f, 0.19f), new(0.02f, 0.17f), new(0, 0.13f), new(0.02f, 0.09f), new(0.08f, 0.07f));
        Stroke(new(-0.05f, 0.07f), new(-0.1f, 0.19f), new(-0.15f, 0.07f));
        Stroke(new(-0.07f, 0.11f), new(-0.13f, 0.11f));
        return mesh;

        void Stroke(params Vector2[] points) => mesh.Tube(4, Hex("#C8553A"), [.. points.Select(point => new Knot(new(point, 0.026f), 0.011f))]);
    }

    public static MeshBuilder Candle()
    {
        var mesh = new MeshBuilder().Loft(10, Inks.Bone, new(0, 0.075f), new(0.03f, 0.07f), new(0.24f, 0.062f), new(0.25f, 0.03f))
            .Loft(10, Inks.Brass, new(0, 0.15f), new(0.012f, 0.16f), new(0.025f, 0.14f));
        mesh.Limb(new(0, 0.24f, 0), new(0, 0.29f, 0), 0.006f, 0.006f, Inks.Gun, 4);
        mesh.Glow = 1;
        return mesh.Loft(8, Inks.Lantern, new(0.275f, 0.01f), new(0.31f, 0.032f), new(0.345f, 0.026f), new(0.41f, 0.002f));
    }
}
