/*
 * Models a small house front with a parcel before its door and returns it as a filmed picture for
 * the interface. Create builds both meshes under one stage object, sets the parcel on the doormat,
 * and gives the caller the parcel object so that it can be hidden. House and Parcel put their
 * shapes together from simple boxes, balls and tubes. Smaller z is nearer to the viewer, and
 * details lie a few hundredths in front of what they decorate.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Content.Portraits;
using static Korvane.Engine.Color;

/// <summary>A door in the evening, before which somebody has left a parcel or only a lamp.</summary>
internal static class ParcelStage
{
    private static readonly Shot s_shot = new(new(0, 1.48f, -5.6f), new(0, 1.04f, 0), 30);
    private static readonly LightPalette s_light = Daylight.Night.Light with
    {
        ToSun = Vector3.Normalize(new(-0.5f, 0.62f, -0.62f)),
        Sun = Hex("#C89A70"),
        AmbientUp = new(0.36f, 0.44f, 0.52f),
        AmbientSide = new(0.32f, 0.34f, 0.42f),
        AmbientDown = new(0.36f, 0.26f, 0.22f),
    };

    /// <param name="parcel">Hidden where nothing was sent.</param>
    public static UiNode Create(out SceneObject parcel)
    {
        // House and parcel are placed relative to this root, so moving it far aside does not
        // change how they stand to each other.
        var stage = new SceneObject("ParcelStage") { Transform = { LocalPosition = new(-3600, 0, 0) } };
        stage.AddChild(House().ToObject("House"));
        // The height 0.15 is the top of the doormat: its centre is at 0.135 and it is 0.03 thick.
        // The parcel's box starts at y 0, so it stands right on the mat.
        parcel = stage.AddChild(Parcel().ToObject("Parcel"));
        (parcel.Transform.LocalPosition, parcel.Transform.LocalRotation) = (new(-0.1f, 0.15f, 0.16f), Angles.ToRotation(0, 18));
        return Filmed.Create(stage, s_shot, s_light).Size(1080, 1200);
    }

    private static MeshBuilder House()
    {
        var frame = Inks.Mere.Dark(0.75f);
        var mesh = new MeshBuilder().Box(new(0, -0.3f, 0), new(12, 0.5f, 8), Hex("#4E6A62"));
        // Twelve boards 0.325 high at steps of 0.34 leave gaps of 0.015. Odd boards sit 0.012
        // further back, and boards 1, 4, 7 and 10 take the lighter colour.
        for (var i = 0; i < 12; i++)
            mesh.Box(new(0, i * 0.34f + 0.17f, 1.1f + i % 2 * 0.012f), new(9, 0.325f, 0.2f), Hex(i % 3 == 1 ? "#8C9C84" : "#7C8F7A"));
        mesh.Box(new(0, 1.25f, 0.98f), new(1.72f, 2.6f, 0.14f), Hex("#6B4B38")).Box(new(0, 1.2f, 0.92f), new(1.48f, 2.4f, 0.1f), Inks.Mere.Dark(0.9f));
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            mesh.Box(new(side * 0.36f, 0.62f, 0.86f), new(0.5f, 0.78f, 0.05f), frame);
        // Glow holds for the shapes added while it is set. It goes back to 0 right after the
        // window pane, or the bars, the handle and the step would shine too.
        mesh.Glow = 1;
        mesh.Box(new(0, 1.7f, 0.86f), new(0.96f, 0.8f, 0.05f), Hex("#FFD98A"));
        mesh.Glow = 0;
        mesh.Box(new(0, 1.7f, 0.83f), new(0.05f, 0.8f, 0.05f), frame).Box(new(0, 1.7f, 0.83f), new(0.96f, 0.05f, 0.05f), frame)
            .Ball(new(0.6f, 1.1f, 0.83f), 0.05f, Inks.Brass, 7, 5);
        mesh.Box(new(0, 0.06f, 0.3f), new(2.6f, 0.12f, 1.3f), Hex("#A9AFA0")).Box(new(0, 0.135f, 0.2f), new(1.5f, 0.03f, 0.8f), Hex("#C8553A"));
        return mesh.Add(Props.Lantern(), new(0.86f, 0.36f, 0.1f), yaw: 20, scale: 2.1f);
    }

    /// <summary>Brown paper, string, a bow, and a stamp.</summary>
    private static MeshBuilder Parcel()
    {
        // The string is 0.02 larger than the box in the directions it wraps, so it stands out by
        // 0.01 on each side and does not flicker in the same plane.
        var box = new MeshBuilder { Grain = 0.03f }
            .Box(new(0, 0.25f, 0), new(0.82f, 0.5f, 0.6f), Hex("#D9A868"))
            .Box(new(0, 0.25f, 0), new(0.06f, 0.52f, 0.62f), Inks.Rot).Box(new(0, 0.25f, 0), new(0.84f, 0.52f, 0.06f), Inks.Rot)
            .Box(new(0.26f, 0.36f, -0.305f), new(0.14f, 0.16f, 0.01f), Hex("#F3EBDA")).Box(new(0.26f, 0.36f, -0.312f), new(0.1f, 0.12f, 0.01f), Hex("#3E9C95"));
        // Draws the two loops of the bow as mirror images; each starts and ends at the knot on top
        // of the box.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            box.Tube(6, Inks.Rot, new Knot(new(0, 0.53f, 0), 0.022f), new Knot(new(side * 0.12f, 0.63f, 0), 0.026f), new Knot(new(side * 0.24f, 0.6f, 0), 0.024f),
                new Knot(new(side * 0.16f, 0.53f, 0), 0.018f), new Knot(new(0, 0.53f, 0), 0.014f));
        }

        return new MeshBuilder().Add(box, scale: 1.1f);
    }
}
