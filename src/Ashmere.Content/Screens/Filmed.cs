namespace Ashmere.Content.Screens;

using Ashmere.Content.Portraits;

/// <summary>A stage of its own as a moving picture on a canvas.</summary>
internal static class Filmed
{
    public const string Layer = "UI3D";

    /// <summary>The film is as large as its place on the canvas.</summary>
    /// <param name="stage">
    /// Stands far from the world and from other stages. Shadows fall on the ground at height 0 only. Who adds something later
    /// puts it on the layer of the stage.
    /// </param>
    /// <param name="shot">Where the camera stands, and what it sees from the top of the film to its foot.</param>
    /// <param name="light">That of the stage alone.</param>
    /// <param name="far">How far the camera sees, in metres.</param>
    public static UiNode Create(SceneObject stage, Shot shot, LightPalette light, float far = 30) => Create(stage, light, shot.Eye, shot.Turn, shot.FieldOfView, far);

    /// <param name="stage">As above.</param>
    /// <param name="light">That of the stage alone.</param>
    /// <param name="eye">From where.</param>
    /// <param name="turn">Which way.</param>
    /// <param name="fieldOfView">From the upper edge to the lower one, in degrees.</param>
    /// <param name="far">How far the camera sees, in metres.</param>
    public static UiNode Create(SceneObject stage, LightPalette light, Vector3 eye, Quaternion turn, float fieldOfView, float far) => new(stage.Name)
    {
        new UiImage { TakesInput = false }.Out(out var image),
        new StageView { Stage = stage },
        new WindowFilm { Camera = AddCamera(stage, eye, turn, fieldOfView, light, far), Image = image },
    };

    /// <summary>A stage on the shore of a wide lake, with hills on the other side.</summary>
    /// <param name="stage">Stands far from the world and from other stages.</param>
    /// <param name="shot">How the camera sees it, from the stage's own place.</param>
    /// <param name="light">That of the stage, and of the sky.</param>
    /// <param name="horizon">As a share of the picture's height.</param>
    /// <param name="sun">Its place in the sky, as shares of the picture's height.</param>
    /// <param name="sunRadius">The same.</param>
    /// <param name="water">Its colour.</param>
    /// <param name="hills">Each with its colour, its middle, its width and its height; the last stands in front.</param>
    public static UiNode AtLake(
        SceneObject stage, Shot shot, LightPalette light, float horizon, Vector2 sun, float sunRadius, string water, (string Ink, float X, float Width, float Height)[] hills)
    {
        return new UiNode("Lake")
        {
            new UiMask(),
            new UiNode("Sky") { new LakeSky { Light = light, Horizon = horizon, Width = 2, Sun = sun, SunRadius = sunRadius } }.Fill(),
            Hills.Mirrored(() => DuskHills.Range(hills)).Span(new(0, horizon), Vector2.One),
            Kit.Shape(Color.Hex(water)).Span(Vector2.Zero, new(1, horizon + 0.001f)),
            Create(stage, shot, light, far: 260).Fill(),
        }.Fill().Beyond(Yielding.Whole);
    }

    /// <summary>A stage that fills the window, with a sky behind it. The upper edge is dark enough for words.</summary>
    /// <param name="stage">Stands far from the world and from other stages.</param>
    /// <param name="light">That of the stage, and of its sky.</param>
    /// <param name="eye">From where.</param>
    /// <param name="pitch">How far the camera looks down, in degrees.</param>
    /// <param name="fieldOfView">From the top of the window to its foot, in degrees.</param>
    /// <param name="sun">Aside from the middle and up, as shares of the window's height.</param>
    /// <param name="sunRadius">The same.</param>
    /// <param name="horizon">The same.</param>
    /// <param name="far">How far the camera sees, in metres.</param>
    public static UiNode Outdoors(
        SceneObject stage, LightPalette light, Vector3 eye, float pitch, float fieldOfView, Vector2 sun, float sunRadius, float horizon, float far = 260)
    {
        return new UiNode("Scene")
        {
            new FadeEntrance(),
            new UiNode("Sky") { new LakeSky { Light = light, Horizon = horizon, Width = 4, Sun = sun, SunRadius = sunRadius } }.Fill(),
            // The air over ground that ends before the horizon.
            Kit.Shape(light.Fog).Span(Vector2.Zero, new(1, horizon)),
            Create(stage, light, eye, Angles.ToRotation(pitch, 0), fieldOfView, far).Fill(),
            Kit.Shape(Colors.Ink.WithAlpha(0.5f), lower: Colors.Ink.WithAlpha(0)).Top(230),
        }.Fill().Beyond();
    }

    private static Camera AddCamera(SceneObject stage, Vector3 eye, Quaternion turn, float fieldOfView, LightPalette light, float far)
    {
        var camera = stage.AddChild(new SceneObject("Camera") { Transform = { LocalPosition = eye, LocalRotation = turn } }).Add(new Camera
        {
            FieldOfView = fieldOfView,
            Near = 0.05f,
            Far = far,
            Depth = -100,
            // The ground of the map may reach this far.
            CullingMask = Layers.Mask(Layer),
            Background = CameraBackground.Color,
            // Edges mix with what isn't there.
            BackgroundColor = light.Fog.WithAlpha(0),
            Fog = false,
            Light = light,
            Smooth = true,
        });
        stage.MoveToLayer(Layers.Number(Layer));
        return camera;
    }
}
