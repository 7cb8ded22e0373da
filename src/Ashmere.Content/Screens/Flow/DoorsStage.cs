/*
 * Builds the small 3D scene in which the choice between two saved games is played out, and returns
 * it as a film for a canvas. Create assembles house, doors and walker and hands out the parts that
 * DoorsLook later moves and switches. The meshes share one set of coordinates, with the doors at
 * HouseDoor.Place to each side and smaller z nearer to the camera, so a change of depth in one
 * must fit the others.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Portraits;
using static Korvane.Engine.Color;

/// <summary>Two doors of one house, and somebody who can only go home through one.</summary>
internal static class DoorsStage
{
    /// <summary>
    /// Both points share x and height, so the camera looks level and straight at the house.
    /// </summary>
    private static readonly Shot s_shot = new(new(0, 1.93f, -12.1f), new(0, 1.93f, 0), 30);
    private static readonly LightPalette s_light = Daylight.Night.Light with
    {
        ToSun = Vector3.Normalize(new(-0.4f, 0.66f, -0.64f)),
        Sun = Hex("#A8988C"),
        AmbientUp = new(0.37f, 0.45f, 0.53f),
        AmbientSide = new(0.33f, 0.35f, 0.43f),
        AmbientDown = new(0.37f, 0.27f, 0.23f),
    };

    /// <param name="walker">Who stands before the house.</param>
    public static UiNode Create(out HouseDoor left, out HouseDoor right, out SceneObject walker)
    {
        // Far from the world and other stages, as Filmed asks.
        var stage = new SceneObject("DoorsStage") { Transform = { LocalPosition = new(-4300, 0, 0) } };
        stage.AddChild(House().ToObject("House"));
        (left, right) = (AddDoor(-1), AddDoor(1));
        walker = stage.AddChild(Cast.Walker("Maren").Copy());
        walker.Transform.LocalPosition = new(0, 0, -1.9f);
        var animator = walker.Get<Animator>()!;
        var walking = animator.Controller!;
        // A new controller repeats the walker's rig, parameters and layers and adds Doubt at the
        // end, where DoorsLook looks for it.
        animator.Controller = new AnimatorController
        {
            Rig = walking.Rig, Parameters = walking.Parameters, Layers = [.. walking.Layers, new AnimatorLayer("Doubt", Words.Loop("Doubt", 3.2f, Doubt))]
        };
        animator.SetBool("map", true);
        // Comes last because it moves the stage to the layer that its camera sees. What is added
        // later has to be put on that layer separately.
        return Filmed.Create(stage, s_shot, s_light, far: 60);

        // Lit is shown and the other two are hidden, the same state as Show(null), so the scene is
        // right before the first choice.
        HouseDoor AddDoor(int side) =>
            new(
                stage.AddChild(Door(side, lit: true).ToObject("Lit")), stage.AddChild(Door(side, lit: false).ToObject("Dark").Hidden()),
                stage.AddChild(Glow(side).ToObject("Light").Hidden()));
    }

    /// <summary>A hand at the back of the head.</summary>
    private static void Doubt(Stance body, float time, IAnimationValues values)
    {
        // Moves just the scratching hand up and down; the rest of the pose is fixed.
        var scratch = Words.Wave(time * 4);
        body.Hips(new(0.02f, -0.015f, 0), yaw: 4, roll: -2);
        body.Turn(Bone.Chest, 2, -3, 3);
        body.Turn(Bone.Head, -4, 10, 8);
        body.Foot(0, new(0.06f, 0, 0), yaw: 18);
        body.Foot(3, new(-0.05f, 0, 0.05f), yaw: -16);
        body.Hand(0, new(0.17f, 1.78f + 0.015f * scratch, -0.04f), Angles.ToRotation(-120, -30, 40));
        body.Hand(3, new(-0.22f, 1.02f, 0.1f), Angles.ToRotation(0, 70));
    }

    private static MeshBuilder House()
    {
        var mesh = new MeshBuilder().Box(new(0, -0.3f, 0), new(40, 0.5f, 24), Hex("#3F665C")).Box(new(0, -0.04f, -2.3f), new(40, 0.02f, 1.8f), Hex("#8F8C74"));
        // Courses are 0.34 apart but 0.325 high, which leaves a joint of 0.015. Every second one
        // is set back by 0.012, and every third has another colour.
        for (var i = 0; i < 24; i++)
            mesh.Box(new(0, i * 0.34f + 0.17f, 1.1f + i % 2 * 0.012f), new(9, 0.325f, 0.2f), Hex(i % 3 == 1 ? "#A89C86" : "#9C917E"));
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var x = side * HouseDoor.Place;
            mesh.Box(new(x, 1.26f, 0.98f), new(1.36f, 2.54f, 0.14f), Hex("#5A3B2C"));
            // The bright doorway is part of the house. Its front lies at z 0.89, behind a shut
            // door's 0.85, so it appears when Lit and Dark are both hidden. Glow applies to what
            // is added next and must go back to 0 afterwards.
            mesh.Glow = 1;
            mesh.Box(new(x, 1.2f, 0.93f), new(1.14f, 2.38f, 0.08f), Inks.Lantern);
            mesh.Glow = 0;
            mesh.Box(new(x, 2.86f, 0.96f), new(1.5f, 0.42f, 0.08f), Inks.Wood).Box(new(x, 2.86f, 0.93f), new(1.4f, 0.33f, 0.06f), Hex("#F3EBDA"));
            mesh.Box(new(x, 0.06f, 0.5f), new(1.5f, 0.12f, 0.8f), Hex("#A9AFA0"));
        }

        mesh.Limb(new(0, 2.5f, 1), new(0, 2.5f, 0.66f), 0.02f, 0.02f, Inks.Gun, 5).Add(Props.Lantern(), new(0, 2.26f, 0.66f), scale: 1.2f);
        return mesh.Box(new(0, 3.72f, 0.6f), new(9, 0.12f, 1.2f), Hex("#4A5E66")).Box(new(0, 3.62f, 0.02f), new(9, 0.16f, 0.1f), Hex("#33424A"));
    }

    /// <summary>On the ground before an open door.</summary>
    private static MeshBuilder Glow(int side)
    {
        // Just above the path, whose top is at -0.03, so that the two surfaces don't coincide. The
        // light starts at the foot of the step, as wide as the door, and spreads to 2.4.
        const float height = -0.024f;
        var x = side * HouseDoor.Place;
        return new MeshBuilder { Grain = 0, Glow = 0.5f }
            .Face(new(x, -1, -2), Hex("#C9A25A"), new(x - 0.57f, height, 0.1f), new(x + 0.57f, height, 0.1f), new(x + 1.2f, height, -3.4f), new(x - 1.2f, height, -3.4f));
    }

    private static MeshBuilder Door(int side, bool lit)
    {
        var x = side * HouseDoor.Place;
        Color paint = side < 0 ? Hex("#C8553A") : Inks.Mere.Dark(0.85f), frame = paint.Dark(0.8f);
        var mesh = new MeshBuilder().Box(new(x, 1.2f, 0.9f), new(1.14f, 2.38f, 0.1f), paint);
        foreach (var wing in (ReadOnlySpan<float>)[-0.26f, 0.26f])
            mesh.Box(new(x + wing, 0.62f, 0.84f), new(0.38f, 0.76f, 0.05f), frame);
        // Only the window pane glows, and only in the lit version.
        mesh.Glow = lit ? 1 : 0;
        mesh.Box(new(x, 1.72f, 0.84f), new(0.76f, 0.76f, 0.05f), Hex(lit ? "#FFD98A" : "#2A3640"));
        mesh.Glow = 0;
        // The bars stand in front of the pane. Subtracting side puts each knob towards the middle
        // of the house: for the left door at -0.98 + 0.45 = -0.53.
        return mesh.Box(new(x, 1.72f, 0.81f), new(0.045f, 0.76f, 0.05f), frame).Box(new(x, 1.72f, 0.81f), new(0.76f, 0.045f, 0.05f), frame)
            .Ball(new(x - side * 0.45f, 1.1f, 0.81f), 0.045f, Inks.Brass, 7, 5);
    }
}
