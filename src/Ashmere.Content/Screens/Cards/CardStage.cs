/*
 * Builds a small 3D scene for one card and returns it as a UI node that films it. Create hangs a
 * ground shadow, a place for a hero, a raised turntable and a burst of sparks under one stage
 * object, then passes that to Filmed with a fixed shot and the studio light. Callers get the
 * hero's place, the turntable and the sparks back, to fill or activate them later.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Content.Portraits;

/// <summary>Where the subject of a card stands before its camera: heroes on their feet, everything else on a turntable.</summary>
internal static class CardStage
{
    /// <summary>
    /// The second point lies 1.07 up, about level with the turntable at 1.08; move one and the
    /// other has to follow, or the subject leaves the middle of the picture.
    /// </summary>
    private static readonly Shot s_shot = new(new(-0.5f, 1.35f, 5.4f), new(0, 1.07f, 0), 25);

    /// <summary>The subject as a picture on a canvas.</summary>
    /// <param name="sparks">Fly when they become active.</param>
    public static UiNode Create(out SceneObject hero, out Turntable turntable, out SceneObject sparks)
    {
        var stage = new SceneObject("CardStage") { Transform = { LocalPosition = new Vector3(0, -4500, 0) } };
        stage.AddChild(new SceneObject("Shadow")).Add(new MeshView { Mesh = Shadow(), Color = Colors.Ink.WithAlpha(0.34f), CastsShadow = false });
        hero = stage.AddChild(new SceneObject("Hero"));
        var height = stage.AddChild(new SceneObject("Height") { Transform = { LocalPosition = new(0, 1.08f, 0) } });
        turntable = height.AddChild(new SceneObject("Turntable")).Add(new Turntable { Length = 1.4f, StartDegrees = 250 });
        sparks = stage.AddChild(new SceneObject("Sparks") { Transform = { LocalPosition = new(0, 0.3f, -0.4f) } });
        sparks.Add(new ParticleEffect
        {
            StartColor = Colors.Lantern, EndColor = Colors.Lantern.WithAlpha(0), StartSize = new(0.025f, 0.07f), StartSpeed = new(2.2f, 4.6f), Lifetime = new(0.9f, 2),
            Radius = 0.35f, Spread = 42, Gravity = 3.4f, Growth = 0.3f, Burst = 70, Rate = 22, Duration = 1.6f,
        });
        // The sparks start when they become active, so they have to be off before the stage is
        // first filmed.
        sparks.Active = false;
        return Filmed.Create(stage, s_shot, Studio.Light);
    }

    private static Mesh Shadow()
    {
        // An ellipse of 36 points, 10 degrees apart, 0.72 wide and 0.5 deep from its centre. Point
        // 0 is (0.72, 0) and point 9 is (0, 0.5); the last stands at 350 degrees, so the first
        // isn't repeated.
        Span<Vector2> edge = stackalloc Vector2[36];
        for (var i = 0; i < edge.Length; i++)
            edge[i] = new Vector2(0.72f * MathF.Cos(i * MathF.Tau / edge.Length), 0.5f * MathF.Sin(i * MathF.Tau / edge.Length));
        return new MeshBuilder { Grain = 0 }.Ground(Colors.White, 0, edge).ToMesh("CardShadow");
    }
}
