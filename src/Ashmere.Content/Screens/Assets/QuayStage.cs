/*
 * Builds the quay scene from simple shapes and returns it as a filmed UI node. Create puts the
 * quay, the ship, a beckoning person, the shade and the crate under one stage object, so all their
 * positions are relative to it. The crate and shade are handed out because the caller moves and
 * tints them afterwards; the rest of the scenery is built once. Quay, Ship and Crate each return a
 * mesh in their own measures, with the crate's foot at its origin so that its height can be set
 * directly.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Portraits;
using static Korvane.Engine.Color;

/// <summary>A ship is in, and a crate on its way ashore: for every long wait.</summary>
internal static class QuayStage
{
    /// <summary>How high the crate hangs before anything has arrived.</summary>
    public const float Height = 2.36f;

    private static readonly Shot s_shot = new(new(0, 2.14f, -11), new(0, 1.75f, 0), 36, 1080, 1920);
    /// <summary>
    /// Dusk with some values replaced; what isn't named here stays as dusk has it. The sun stands
    /// high on the left behind the camera, so the sides turned to the viewer are lit.
    /// </summary>
    private static readonly LightPalette s_light = Daylight.Dusk.Light with
    {
        ToSun = Vector3.Normalize(new(-0.5f, 0.62f, -0.62f)),
        Sun = Hex("#E6BC8A"),
        AmbientUp = new(0.52f, 0.55f, 0.55f),
        AmbientSide = new(0.49f, 0.48f, 0.45f),
        AmbientDown = new(0.43f, 0.4f, 0.36f),
        SkyTop = Hex("#93C0BA"),
        SkyUpper = Hex("#B4D0BA"),
        SkyLower = Hex("#EBDDB2"),
        Fog = Hex("#F8E2B0"),
        Disc = Hex("#FFF6DC"),
    };

    /// <summary>
    /// X is the middle of a box in the ship's measures, Y its tier. The upper boxes rest across two
    /// lower ones: -0.4 lies about midway between -1.5 and 0.6.
    /// </summary>
    private static readonly (float X, float Y, string Ink)[] s_cargo =
        [(-1.5f, 0, "#C8553A"), (0.6f, 0, "#3E9C95"), (2.7f, 0, "#F2B84B"), (-0.4f, 1, "#8A63B0"), (1.7f, 1, "#C8553A"), (4.6f, 0, "#3E7C86")];

    /// <param name="crate">Its height tells how much is still to come.</param>
    /// <param name="shade">Below it, on the boards.</param>
    public static UiNode Create(out SceneObject crate, out MeshView shade)
    {
        var stage = new SceneObject("QuayStage") { Transform = { LocalPosition = new(-3900, 0, 0) } };
        stage.AddChild(Quay().ToObject("Quay"));
        stage.AddChild(Ship().ToObject("Ship"));
        ChapterStages.AddPerson(stage, Cast.Walker("Imre"), new(-1.34f, 0, -0.5f), 36, Beckon);
        // A flat disc, squeezed to half its depth. It lies at 0.124, just over the boards' top at
        // 0.12, so that the two surfaces don't coincide.
        shade = stage.AddChild(new SceneObject("Shade") { Transform = { LocalPosition = new(0.25f, 0.124f, 0.1f), LocalScale = new(1, 1, 0.5f) } })
            .Add(new MeshView { Mesh = new MeshBuilder { Grain = 0 }.Loft(24, Inks.Gun, new(0, 0.84f), new(0.004f, 0.84f)).ToMesh("CrateShade"), CastsShadow = false });
        crate = stage.AddChild(Crate().ToObject("Crate"));
        // The same height from which CrateLook starts at no progress. Only Y changes later, so X
        // and Z set here stay.
        crate.Transform.LocalPosition = new(0.25f, Height, -0.1f);
        return Filmed.AtLake(stage, s_shot, s_light, 0.555f, new(0.137f, 0.77f), 0.098f, "#8FC0B4",
            [
                ("#B4CDBB", 420, 420, 310), ("#B4CDBB", 700, 520, 280), ("#B4CDBB", 980, 460, 210), ("#97BCAC", 60, 560, 210), ("#97BCAC", 390, 520, 200),
                ("#97BCAC", 880, 640, 170)
            ]);
    }

    /// <summary>To the left a little, and down.</summary>
    private static void Beckon(Stance body, float time, IAnimationValues values)
    {
        // One wave drives both the place and the tilt of the raised hand, which keeps them in
        // step.
        var wave = Words.Wave(time * 2);
        body.Hips(new(0.02f, -0.015f, 0), yaw: 4, roll: -2);
        body.Turn(Bone.Chest, -6, 4, 2);
        body.Turn(Bone.Head, -18, 6, -3);
        body.Foot(0, new(0.06f, 0, 0.05f), yaw: 18);
        body.Foot(3, new(-0.07f, 0, -0.04f), yaw: -20);
        body.Hand(0, new(0.44f + 0.04f * wave, 1.78f, 0.26f), Angles.ToRotation(-76, 0, 12 * wave));
        body.Hand(3, new(-0.24f, 0.94f, 0.06f), Angles.ToRotation(-8, 0));
    }

    private static MeshBuilder Quay()
    {
        var stone = Hex("#C9B795");
        var mesh = new MeshBuilder { Grain = 0 };
        // The water; its top is at -0.8.
        mesh.Box(new(0, -1, 110), new(500, 0.4f, 220), Hex("#4FA0A4"));
        // The fixed seed gives the same glints at each build. Another order of the draws below
        // would change the pattern.
        var chance = new Random(4);
        for (var i = 0; i < 26; i++)
        {
            var z = 4 + i * 0.5f;
            // Glints lie just above the water and spread wider with distance: up to 6 to either
            // side at z 4, and 12.25 at z 16.5.
            mesh.Box(new((chance.NextSingle() - 0.5f) * (8 + z), -0.79f, z), new(1 + chance.NextSingle() * 2, 0.01f, 0.05f), Hex("#7FBDB8"));
        }

        // The dark block reaches z 2.7 and the light one, 0.01 higher, only 2.45. What sticks out
        // shows as a darker rim along the water.
        mesh.Box(new(0, -0.5f, -12), new(80, 1, 29.4f), stone.Dark(0.86f)).Box(new(0, -0.49f, -12.2f), new(80, 1, 29.3f), stone);
        for (var row = 0; row < 9; row++)
        {
            // Rows begin at the light stone's edge and come 1.1 nearer to the camera each time.
            var z = 2.45f - row * 1.1f;
            mesh.Box(new(0, 0.012f, z), new(80, 0.01f, 0.04f), stone.Dark(0.9f));
            // Odd rows shift by 0.95, half a stone, so the joints don't line up from row to row.
            for (var i = -4; i < 5; i++)
                mesh.Box(new(i * 1.9f + row % 2 * 0.95f, 0.012f, z - 0.55f), new(0.04f, 0.01f, 1.1f), stone.Dark(0.9f));
        }

        // The boards under the crate. Their top, 0.06 + 0.06 = 0.12, is CrateLook's Floor; change
        // both together.
        mesh.Box(new(0.32f, 0.06f, 0.2f), new(1.9f, 0.12f, 1.5f), Hex("#A9764C"));
        foreach (var x in (ReadOnlySpan<float>)[-2.1f, 2.3f])
            mesh.Add(new MeshBuilder().Loft(9, Inks.Gun, new(0, 0.2f), new(0.1f, 0.14f), new(0.34f, 0.14f), new(0.42f, 0.22f), new(0.48f, 0.2f)), new(x, 0, 1.9f));
        return mesh;
    }

    private static MeshBuilder Ship()
    {
        Color hull = Hex("#2C4A54"), bone = Hex("#F3EBDA"), red = Hex("#C8553A");
        var ship = new MeshBuilder { Grain = 0.03f };
        // Bands stacked from the keel up. A box takes its middle and size, so 0.6 to 2.5 becomes a
        // middle of 1.55 and a height of 1.9.
        foreach ((var from, var to, var ink) in (ReadOnlySpan<(float, float, Color)>)[(0, 0.6f, Hex("#A8432F")), (0.6f, 2.5f, hull), (2.5f, 2.8f, bone)])
            ship.Box(new(1, (from + to) / 2, 1.8f), new(16, to - from, 3.6f), ink);
        ship.Box(new(-4.6f, 4.3f, 1.8f), new(3, 3.2f, 2.6f), bone).Box(new(-4.6f, 6.4f, 1.8f), new(3.4f, 1.1f, 2.8f), bone)
            .Box(new(-4.6f, 6.45f, 0.38f), new(3, 0.56f, 0.06f), hull).Box(new(-4.6f, 7.05f, 1.8f), new(3.8f, 0.16f, 3.2f), red);
        ship.Limb(new(-5.6f, 7, 2.4f), new(-5.6f, 9.4f, 2.4f), 0.5f, 0.46f, red, 10).Limb(new(-5.6f, 8.7f, 2.4f), new(-5.6f, 9.1f, 2.4f), 0.52f, 0.52f, bone, 10);
        // Three round windows, laid on their side to face the camera and centred on the deckhouse
        // at -4.6.
        for (var i = 0; i < 3; i++)
            ship.Add(new MeshBuilder().Loft(9, hull, new(0, 0.28f), new(0.06f, 0.28f)), new(-5.5f + i * 0.9f, 4.5f, 0.48f), pitch: -90);
        // The lower tier's foot is 3.3 - 0.5 = 2.8, right on the deck; 1.02 a tier leaves a gap of
        // 0.02. The darker bar stands out slightly from the front.
        foreach ((var x, var y, var ink) in s_cargo)
            ship.Box(new(x, 3.3f + y * 1.02f, 1.6f), new(2, 1, 1.4f), Hex(ink)).Box(new(x, 3.3f + y * 1.02f, 0.88f), new(1.8f, 0.08f, 0.04f), Hex(ink).Dark(0.8f));
        // Shrunk as a whole, with the keel at -0.9, so the hull dips a little under the water at
        // -0.8.
        return new MeshBuilder().Add(ship, new(0.52f, -0.9f, 14), scale: 0.73f);
    }

    /// <summary>On its rope; its foot is at the origin.</summary>
    private static MeshBuilder Crate()
    {
        const float wide = 1.78f, high = 1.5f, deep = 1;
        Color wood = Hex("#D9A868"), frame = Hex("#A9764C");
        // Nobody looks through between the boards.
        var mesh = new MeshBuilder { Grain = 0.03f }.Box(new(0, high / 2, 0), new(wide - 0.14f, high - 0.04f, deep - 0.14f), frame);
        // Five boards of 0.3 each, less 0.01, so the darker core shows in the gaps as seams.
        for (var i = 0; i < 5; i++)
            mesh.Box(new(0, high * (i + 0.5f) / 5, 0), new(wide - 0.1f, high / 5 - 0.01f, deep - 0.1f), i % 2 == 0 ? wood : wood.Dark(0.95f));
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            // One pass makes a post and a rail: side -1 gives left and bottom, 1 gives right and
            // top. The rails' middles, 0.75 ± 0.66, keep the outer edges at 0 and 1.5.
            mesh.Box(new(side * (wide - 0.18f) / 2, high / 2, 0), new(0.18f, high, deep), frame)
                .Box(new(0, high / 2 + side * (high - 0.18f) / 2, 0), new(wide, 0.18f, deep), frame);
            mesh.Limb(new(side * 0.8f, high, -0.4f), new(0.06f, high + 0.82f, 0), 0.025f, 0.025f, Inks.Gun, 5)
                .Limb(new(side * 0.8f, high, 0.4f), new(0.06f, high + 0.82f, 0), 0.025f, 0.025f, Inks.Gun, 5);
        }

        // The rope is part of the mesh and comes down with the crate, so it is long enough to
        // reach far up even after landing.
        mesh.Ball(new(0.06f, high + 0.84f, 0), 0.085f, Inks.Ember, 8, 6).Limb(new(0.06f, high + 0.9f, 0), new(0.06f, 9, 0), 0.025f, 0.025f, Inks.Gun, 5);
        // A sun over two waves.
        Span<Vector3> sun = stackalloc Vector3[17];
        // Dividing by 16 for 17 points puts the last one at exactly half a turn; the ninth is the
        // top, at 1.06.
        for (var i = 0; i < sun.Length; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.PI / (sun.Length - 1));
            // Stands 0.01 in front of the frame, or the two would share a plane.
            sun[i] = new(0.3f * cos, 0.76f + 0.3f * sin, -deep / 2 - 0.01f);
        }

        mesh.Sheet(Inks.Gun.Dark(0.6f), sun);
        return mesh.Box(new(0, 0.69f, -deep / 2), new(0.78f, 0.05f, 0.02f), Inks.Gun.Dark(0.6f)).Box(new(0, 0.57f, -deep / 2), new(0.48f, 0.05f, 0.02f), Inks.Gun.Dark(0.6f));
    }
}
