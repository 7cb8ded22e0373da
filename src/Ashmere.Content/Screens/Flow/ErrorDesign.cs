/*
 * Builds the backdrop for errors: the town at night, a camera high above it and a canvas that
 * darkens the picture, more so towards the foot. The camera is made before the canvas, which is
 * tied to it.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>The town at night, with nobody in it.</summary>
public sealed class ErrorDesign : SceneDesign
{
    private static readonly Color s_dark = Color.Hex("#0C1A20");

    public override IEnumerable<SceneObject> Build()
    {
        var town = City.Build(Daylight.Night);
        town.Add(new OwnAir { Set = world => Atmosphere.Map(world, Daylight.Night) });
        yield return town;
        var camera = new Camera { FieldOfView = 54, Near = 1, Far = 1500 };
        var eye = Node("Camera", camera);
        eye.Transform.LocalPosition = new(-2, 62, -96);
        // Needs the position set first, since the direction depends on it; the view falls by about
        // 22 degrees.
        eye.Transform.LookAt(new(1, 0, 58));
        yield return eye;
        yield return new UiNode("Canvas")
        {
            new Canvas { Mode = CanvasMode.Camera, Camera = camera },
            Shape(s_dark.WithAlpha(0.5f), lower: s_dark.WithAlpha(0.78f)).Fill().Beyond().Named("Night"),
        };
    }
}
