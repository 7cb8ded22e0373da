namespace Ashmere.Content.Portraits;

/// <summary>
/// Takes the pictures on cards, avatars and chests. Each subject is posed far below the world, photographed once against
/// nothing, and put away; the picture stays.
/// </summary>
public sealed class Studio : WorldService
{
    /// <summary>A picture larger than a portrait comes alone.</summary>
    private const int PicturesPerFrame = 3, Portrait = 480 * 528, PixelsPerFrame = PicturesPerFrame * Portrait;

    /// <summary>In seconds. A longer frame has no time for pictures that nobody looks at yet.</summary>
    private const float QuietFrame = 0.04f;

    /// <summary>In metres from one subject to the next. Some bring a whole landscape along.</summary>
    private const float Distance = 1000;

    internal static readonly LightPalette Light = new()
    {
        ToSun = new(-0.55f, 0.6f, 0.7f),
        Sun = new(0.75f, 0.66f, 0.52f),
        AmbientUp = new(0.6f, 0.64f, 0.68f),
        AmbientSide = new(0.48f, 0.49f, 0.53f),
        AmbientDown = new(0.36f, 0.34f, 0.38f),
        Shadow = Color.White,
        Fog = Color.Clear,
        SkyTop = Color.Clear,
        SkyUpper = Color.Clear,
        SkyLower = Color.Clear,
        SkyHorizon = Color.Clear,
        SkyStops = new(0.3f, 0.6f),
        Disc = Color.Clear,
    };

    private readonly Dictionary<string, Picture> _pictures = [];
    private readonly List<(Picture Picture, Shot Shot, Func<SceneObject> Subject)> _waiting = [];
    private readonly List<(SceneObject Stage, Picture Picture)> _stages = [];

    public Picture? Find(string name) => _pictures.GetValueOrDefault(name);

    /// <summary>The picture of that name, taken in one of the next frames if there is none yet.</summary>
    /// <param name="subject">Makes the object to be shown, which is destroyed afterwards.</param>
    public Picture Take(string name, Shot shot, Func<SceneObject> subject)
    {
        if (!_pictures.TryGetValue(name, out var picture))
        {
            _pictures.Add(name, picture = Picture.ForCamera(shot.Width, shot.Height));
            _waiting.Add((picture, shot, subject));
        }

        return picture;
    }

    protected override void OnAttach()
    {
        // After the components and before the animation, so that the subject is posed when it is drawn.
        World.Every(FramePhase.Components, SetUp);
        World.Every(FramePhase.EndOfFrame, ClearAway);
    }

    private void SetUp()
    {
        for (int i = 0, pixels = 0; i < PicturesPerFrame && _waiting.Count > 0; i++)
        {
            // First what somebody looks at.
            var place = _waiting.FindIndex(static waiting => waiting.Picture.Missed);
            if (place < 0)
            {
                // Whole scenes may never be looked at.
                place = _waiting.FindIndex(static waiting => waiting.Shot.Width * waiting.Shot.Height <= Portrait);
                if (place < 0 || World.Use<Screen>().Covered || World.Clock.UnscaledDelta > QuietFrame)
                    return;
            }

            var next = _waiting[place];
            pixels += next.Shot.Width * next.Shot.Height;
            if (i > 0 && pixels > PixelsPerFrame)
                return;
            _waiting.RemoveAt(place);
            var light = next.Shot.Light ?? Light;
            var stage = new SceneObject("Studio") { Transform = { LocalPosition = new Vector3(i * Distance, -5000, 0) } };
            stage.AddChild(next.Subject());
            var camera = new SceneObject("Camera") { Transform = { LocalPosition = next.Shot.Eye, LocalRotation = next.Shot.Turn } };
            camera.Add(new Camera
            {
                FieldOfView = next.Shot.FieldOfView,
                Near = 0.05f,
                Far = next.Shot.Far,
                // The ground of the map may reach this far.
                CullingMask = ~Layers.Mask("MapFeatures", "MapFeaturesSingleLight", "MapDecor"),
                Depth = -100,
                Background = CameraBackground.Color,
                // Edges mix with what isn't there.
                BackgroundColor = light.Fog.WithAlpha(0),
                Fog = false,
                Light = light,
                Target = next.Picture,
            });
            stage.AddChild(camera);
            next.Picture.WantsPixels = true;
            _stages.Add((World.Survivors.Add(stage), next.Picture));
        }
    }

    private void ClearAway()
    {
        foreach ((var stage, var picture) in _stages)
        {
            stage.Destroy();
            // Without a window nobody has drawn it.
            if (!picture.WantsPixels)
                picture.Settle();
        }

        _stages.Clear();
    }
}
