/*
 * Models a still life in code, a window sill with a radio, a kettle, a mug and some steam, and
 * turns it into a UI node. Create is the way in: it sets up the stage and has Sill build the wall,
 * the frame and the ledge. Sill merges the meshes of Radio, Kettle and Mug into its own, and
 * Filmed.Create gets the finished stage with the shared shot and light. Each prop is modelled with
 * its foot near height zero around its own origin, so Sill alone decides where it stands.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Content.Portraits;
using Ashmere.Content.Weapons;
using static Korvane.Engine.Color;

/// <summary>The window sill from which news are heard. The kettle works, too.</summary>
internal static class RadioStage
{
    private static readonly Shot s_shot = new(new(0.1f, 0.9f, -4.7f), new(0.1f, 0.74f, 0), 30);
    /// <summary>
    /// What isn't named here keeps its value from Daylight.Dusk. The sun's direction has a negative
    /// z, which is the viewer's side, so the fronts of the props are lit.
    /// </summary>
    private static readonly LightPalette s_light = Daylight.Dusk.Light with
    {
        ToSun = Vector3.Normalize(new(-0.35f, 0.5f, -0.8f)),
        Sun = Hex("#E0A878"),
        AmbientUp = new(0.52f, 0.56f, 0.6f),
        AmbientSide = new(0.48f, 0.5f, 0.52f),
        AmbientDown = new(0.46f, 0.46f, 0.5f),
    };

    /// <summary>The sill as a picture, to be laid over the view from the window.</summary>
    public static UiNode Create()
    {
        var stage = new SceneObject("RadioStage") { Transform = { LocalPosition = new(-3300, 0, 0) } };
        stage.AddChild(new SceneObject("Sill")).Add(new MeshView { Mesh = Sill().ToMesh("RadioSill"), CastsShadow = false });
        // The steam has a builder of its own because it glows and has no grain, unlike the props.
        // Its puffs begin just above the kettle's spout: the tip at x = 0.38, scaled by 1.05 and
        // turned by -168 degrees around 0.62, comes to about x = 0.23 at a height of 0.35. If the
        // kettle moves in Sill, these places must be moved by hand.
        MeshBuilder steam = new() { Grain = 0, Glow = 0.5f };
        foreach ((var x, var y, var size) in (ReadOnlySpan<(float, float, float)>)[(0.2f, 0.44f, 0.04f), (0.15f, 0.56f, 0.06f), (0.21f, 0.72f, 0.08f), (0.14f, 0.92f, 0.1f)])
            steam.Ball(new(x, y, -0.2f), new Vector3(size, size * 0.85f, size), Hex("#E6E2D4"), 7, 5);
        stage.AddChild(new SceneObject("Steam")).Add(new MeshView { Mesh = steam.ToMesh("RadioSteam"), CastsShadow = false });
        return Filmed.Create(stage, s_shot, s_light).Size(1080, 1120);
    }

    private static MeshBuilder Sill()
    {
        Color wall = Hex("#3E5A58"), frame = Hex("#E6D6B4");
        var mesh = new MeshBuilder();
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            mesh.Box(new(side * 2.05f, 1.5f, 0.1f), new(1.6f, 6, 0.2f), wall).Box(new(side * 1.2f, 1, 0.02f), new(0.14f, 2.2f, 0.2f), frame);
        mesh.Box(new(0, 2.6f, 0.1f), new(4, 1.4f, 0.2f), wall).Box(new(0, 1.95f, 0.02f), new(2.5f, 0.14f, 0.2f), frame);
        mesh.Box(new(0, 1, 0.05f), new(0.07f, 2, 0.08f), frame).Box(new(0, 1.3f, 0.05f), new(2.4f, 0.06f, 0.08f), frame);
        // The ledge is 0.1 thick around -0.05, so its top lies at exactly zero, and the props
        // added at height 0 stand on it.
        mesh.Box(new(0, -0.05f, -0.2f), new(5, 0.1f, 0.75f), Hex("#B47E52")).Box(new(0, -0.9f, 0), new(5, 1.6f, 0.2f), wall.Dark(0.85f));
        mesh.Box(new(0, -0.13f, -0.54f), new(5, 0.1f, 0.06f), Hex("#8A5A3C"));
        mesh.Add(Radio(), new(-0.42f, 0, -0.22f), yaw: 9, scale: 1.12f).Add(Kettle(), new(0.62f, 0, -0.2f), yaw: -168, scale: 1.05f);
        return mesh.Add(Mug(), new(1.02f, 0, -0.36f), yaw: 20);
    }

    private static MeshBuilder Radio()
    {
        var radio = new MeshBuilder { Grain = 0.03f }
            .Box(new(0, 0.28f, 0), new(0.92f, 0.5f, 0.3f), Hex("#C8553A")).Box(new(0, 0.02f, 0), new(0.8f, 0.06f, 0.24f), Inks.Wood)
            .Box(new(-0.2f, 0.28f, -0.16f), new(0.42f, 0.38f, 0.03f), Hex("#F3EBDA"));
        // Six slats from 0.14 to 0.425, which stay inside the pale panel's 0.09 to 0.47.
        for (var i = 0; i < 6; i++)
            radio.Box(new(-0.2f, 0.14f + i * 0.057f, -0.18f), new(0.36f, 0.018f, 0.02f), Hex("#8A6A4C"));
        // Glow holds for whatever is added after it, so it is raised for the lit dial and put back
        // before the needle and the knobs.
        radio.Glow = 1;
        radio.Box(new(0.23f, 0.38f, -0.16f), new(0.34f, 0.14f, 0.03f), Hex("#FFD98A"));
        radio.Glow = 0;
        radio.Box(new(0.28f, 0.38f, -0.18f), new(0.014f, 0.13f, 0.02f), Inks.Rot);
        // A loft grows upwards, so each knob is built apart and pitched by -90 degrees to point at
        // the viewer.
        foreach (var x in (ReadOnlySpan<float>)[0.13f, 0.33f])
            radio.Add(new MeshBuilder().Loft(10, Inks.Gun, new(0, 0.055f), new(0.05f, 0.05f)), new(x, 0.17f, -0.15f), pitch: -90);
        radio.Limb(new(0.38f, 0.5f, 0.08f), new(0.72f, 1.28f, 0.1f), 0.011f, 0.008f, Inks.Steel, 5).Ball(new(0.72f, 1.29f, 0.1f), 0.022f, Inks.Steel, 6, 4);
        return radio.Tube(
            6, Hex("#6B4B38"), new Knot(new(-0.36f, 0.52f, 0), 0.02f), new Knot(new(-0.3f, 0.64f, 0), 0.02f), new Knot(new(0.22f, 0.64f, 0), 0.02f),
            new Knot(new(0.28f, 0.52f, 0), 0.02f));
    }

    private static MeshBuilder Kettle() => new MeshBuilder { Grain = 0.03f }
        .Loft(10, Hex("#3E9C95"), new(0, 0.2f), new(0.05f, 0.25f), new(0.2f, 0.23f), new(0.32f, 0.14f)).Loft(10, Hex("#2F7A78"), new(0.32f, 0.12f), new(0.36f, 0.1f))
        .Ball(new(0, 0.39f, 0), 0.03f, Inks.Wood, 7, 5)
        .Tube(7, Hex("#3E9C95"), new Knot(new(0.19f, 0.12f, 0), 0.055f), new Knot(new(0.32f, 0.22f, 0), 0.04f), new Knot(new(0.38f, 0.33f, 0), 0.03f))
        .Tube(
            6, Inks.Wood, new Knot(new(-0.16f, 0.27f, 0), 0.018f), new Knot(new(-0.17f, 0.5f, 0), 0.02f), new Knot(new(0.12f, 0.52f, 0), 0.02f),
            new Knot(new(0.15f, 0.28f, 0), 0.018f));

    /// <summary>
    /// The drink ends at 0.195, a little above the rim at 0.19, so that its surface shows. The
    /// handle's ends at x = 0.08 are sunk into the wall.
    /// </summary>
    private static MeshBuilder Mug() => new MeshBuilder()
        .Loft(9, Hex("#F2B84B"), new(0, 0.085f), new(0.19f, 0.09f)).Loft(9, Hex("#5A3B2C"), new(0.185f, 0.075f), new(0.195f, 0.075f))
        .Tube(
            5, Hex("#F2B84B"), new Knot(new(0.08f, 0.15f, 0), 0.014f), new Knot(new(0.15f, 0.13f, 0), 0.014f), new Knot(new(0.14f, 0.06f, 0), 0.014f),
            new Knot(new(0.08f, 0.045f, 0), 0.014f));
}
