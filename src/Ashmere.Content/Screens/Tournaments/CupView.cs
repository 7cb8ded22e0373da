namespace Ashmere.Content.Screens;

/// <summary>
/// A cup behind a screen: sky and water are plain graphics, between them and the team lies what a camera films on a stage of
/// its own. It fits the room that a wide window leaves.
/// </summary>
public sealed class CupView : TournamentLandingPageEnvironmentController
{
    private const float FieldOfView = 54, NarrowestAspect = 0.5625f;

    /// <summary>No sheet covers the quay there.</summary>
    private const float LowerWhenWide = 0.4f;

    /// <summary>The graphics card forgets pictures that nobody draws or sees for longer.</summary>
    private const int FramesOfMirror = 500;

    private const string Stage = "MapDecor", Company = "UI3D";

    private static readonly Vector3 s_eye = new(0, 0.86f, -2.1f), s_target = new(0, -0.72f, 10);
    private static readonly Dictionary<string, Task<Mesh>> s_towns = [];
    private static int s_stages;

    private Vector2 _size;
    private Vector2 _disc = new(0, 6.2f);
    private float _discRadius = 8.6f;
    private int _mirrorFrames;

    /// <summary>What stands there. The page is made while players look at the map, so other threads build it until they open it.</summary>
    public required List<(MeshView View, Task<Mesh> Mesh)> Parts { get; set; }

    /// <summary>All of it.</summary>
    public required UiRect Scene { get; set; }

    public required LakeSky Sky { get; set; }
    public required Ripples Water { get; set; }
    public required UiImage Place { get; set; }
    public required UiImage Team { get; set; }

    /// <summary>Sees the mirror image of the place, the place, and the team in its own light.</summary>
    public required Camera MirrorCamera { get; set; }
    public required Camera PlaceCamera { get; set; }
    public required Camera TeamCamera { get; set; }

    public required MeshView FarHills { get; set; }
    public required MeshView Hills { get; set; }
    public required MeshView Dead { get; set; }
    public required MeshView Town { get; set; }

    /// <summary>Where the heroes stand, each with his shade.</summary>
    public required List<SceneObject> Heroes { get; set; }
    public required List<SceneObject> Shades { get; set; }

    /// <param name="heroes">Where those of the team stand, from the left.</param>
    /// <param name="view">Dresses it for a cup.</param>
    public static UiNode Create(out List<SceneObject> heroes, out CupView view)
    {
        var stage = new SceneObject("Cup") { Transform = { LocalPosition = new(0, -6000 - 500 * s_stages++, 0) } };
        var layer = Layers.Number(Stage);
        List<(MeshView View, Task<Mesh> Mesh)> parts = [];
        MeshView hills = Build("Hills", () => CupPlace.Hills(far: false), layer), far = Build("FarHills", () => CupPlace.Hills(far: true), layer),
            dead = Build("Dead", CupPlace.Dead, layer);
        var town = Add("Town", null, layer).Get<MeshView>()!;
        BuildTown("");
        Build("Quay", () => CupPlace.Quay().ToMesh("CupQuay"), 0);
        List<SceneObject> places = [], shades = [];
        foreach ((var x, var z, var yaw) in CupPlace.Team)
        {
            var shade = Add("Shade", CupPlace.Shade(), 0);
            shade.Transform.LocalPosition = new(x, 0, z);
            shades.Add(shade);
            places.Add(stage.AddChild(new SceneObject("Hero")
            {
                Layer = Layers.Number(Company),
                Transform = { LocalPosition = new(x, 0, z), LocalRotation = Angles.ToRotation(0, yaw) }
            }));
        }

        var mirror = AddCamera("Mirror", Layers.Mask(Stage), underWater: true);
        mirror.Background = CameraBackground.Sky;
        var light = Daylight.Dusk.Light;
        var node = new UiNode("Cup")
        {
            new StageView { Stage = stage },
            new UiNode("Scene")
            {
                new UiNode("Sky") { new LakeSky { Light = light, Width = 4 }.Out(out var sky) }.Fill(),
                new UiNode("Water") { new Ripples { Glare = ShoreInks.Glare }.Out(out var water) }.Fill(),
                new UiNode("Place") { new UiImage { TakesInput = false }.Out(out var place) }.Fill(),
                new UiNode("Team") { new UiImage { TakesInput = false }.Out(out var team) }.Fill(),
                new UiNode("Effects").Fill().Out(out var effects),
            }.Fill().Out(out var scene),
        }.Fill().Beyond();
        view = node.Add(new CupView
        {
            Scene = scene.Rect(), Sky = sky, Water = water, Place = place, Team = team,
            MirrorCamera = mirror, PlaceCamera = AddCamera("Place", Layers.Mask(Stage, "Default")), TeamCamera = AddCamera("Team", Layers.Mask(Company)),
            Parts = parts, FarHills = far, Hills = hills, Dead = dead, Town = town, Heroes = places, Shades = shades,
            Day = CupLight.Day, DuskOrDawn = CupLight.Dusk, Night = CupLight.Night, HolidayEvent = CupLight.Holiday,
            ParticleEffectsIds = CupAir.Ids, ParticleEffectsRoot = effects,
        });
        heroes = places;
        return node;

        MeshView Build(string name, Func<Mesh> build, int on)
        {
            var view = Add(name, null, on).Get<MeshView>()!;
            parts.Add((view, Task.Run(build)));
            return view;
        }

        SceneObject Add(string name, Mesh? mesh, int on)
        {
            var part = stage.AddChild(new SceneObject(name) { Layer = on });
            part.Add(new MeshView { Mesh = mesh, CastsShadow = false });
            return part;
        }

        Camera AddCamera(string name, int mask, bool underWater = false)
        {
            // What the water mirrors is what an eye below it would see.
            Vector3 side = new(1, underWater ? -1 : 1, 1);
            return stage.AddChild(new SceneObject(name) { Transform = { LocalPosition = s_eye * side, LocalRotation = Angles.Look((s_target - s_eye) * side) } })
                .Add(new Camera { CullingMask = mask, Background = CameraBackground.Color, Near = 0.2f, Far = 400, Depth = -100, Smooth = !underWater });
        }
    }

    protected override void OnEnable()
    {
        foreach ((var view, var mesh) in Parts)
            view.Mesh = mesh.GetAwaiter().GetResult();
        // Whoever comes back from another page finds it as he left it.
        SetTournamentEnvironment(Settings ?? DuskOrDawn);
        if (Town.Mesh == null)
            ShowBackground("");
        Spread();
        // Until they have a place the cameras would draw over the window.
        if (PlaceCamera.Target == null)
            Fit(Vector2.Round(World.Use<Screen>().Size * new Vector2(1, 1 - Scene.OffsetMin.Y / Canvas.ReferenceSize.Y)));
    }

    protected override void OnFrame()
    {
        Spread();
        var size = Vector2.Round(Scene.Size * Owner.GetAbove<Canvas>()!.ScaleFactor);
        if (_size != size && size is { X: >= 1, Y: >= 1 })
            Fit(size);
        else
            MirrorCamera.Enabled = ++_mirrorFrames % FramesOfMirror < 2;
    }

    protected override void OnDestroy()
    {
        foreach (var camera in (ReadOnlySpan<Camera>)[MirrorCamera, PlaceCamera, TeamCamera])
            camera.Target?.Release();
    }

    protected override void Show(TournamentLandingPageEnvironmentSettings settings)
    {
        var light = CupLight.OfPlace(settings);
        (Sky.Light, PlaceCamera.Light, MirrorCamera.Light, TeamCamera.Light) = (
            light, light with { Fog = settings.SkylineFogColor }, CupLight.OfMirror(settings, light), CupLight.OfTeam(settings));
        PlaceCamera.Air = MirrorCamera.Air = (settings.FogStartDistance, settings.FogEndDistance, 0.75f);
        PlaceCamera.BackgroundColor = light.Fog.WithAlpha(0);
        (FarHills.Material, Hills.Material) = (new Material { Glow = 1, Color = settings.CloudBottomColor }, new Material { Glow = 1, Color = settings.SkylineColor });
        FarHills.Fog = Hills.Fog = TeamCamera.Fog = false;
        Dead.Color = settings.RotlingAmbient;
        Water.Glare = settings.SunGlowIsEnabled ? settings.SunGlowColor : Color.Clear;
        (_disc, _discRadius) = (new(settings.SunScaleOffset.Z, settings.SunScaleOffset.W), settings.SunSize);
        var world = World.Use<WorldLight>();
        (world.Close, world.AmbientScale) = (CloseLight.None, 1);
        (world.DiscPlace, world.DiscRadius, world.SkyHeight) = (_disc, _discRadius, 29);
        _size = default;
    }

    protected override void ShowBackground(string id)
    {
        Town.Mesh = BuildTown(id).GetAwaiter().GetResult();
        _size = default;
    }

    private static Task<Mesh> BuildTown(string id)
    {
        id = CupTowns.Known(id);
        if (!s_towns.TryGetValue(id, out var town))
            s_towns.Add(id, town = Task.Run(() => Shore.AboveWater("CupTown", CupTowns.Of(id).ToVertices())));
        return town;
    }

    /// <summary>The team stands in the middle of the room that is left, each with his shade, and the place reaches on behind what is docked.</summary>
    private void Spread()
    {
        var room = World.Use<WindowRoom>();
        Scene.OffsetMin = new(-room.Taken, room.IsWide ? LowerWhenWide * -Canvas.ReferenceSize.Y : 0);
        for (var i = 0; i < Heroes.Count; i++)
            Shades[i].Active = Heroes[i].Transform.ChildCount > 0;
    }

    private void Fit(Vector2 size)
    {
        _size = size;
        float aspect = size.X / size.Y, half = MathF.Tan(FieldOfView * MathF.PI / 360) * MathF.Max(NarrowestAspect / aspect, 1);
        foreach (var camera in (ReadOnlySpan<Camera>)[MirrorCamera, PlaceCamera, TeamCamera])
        {
            camera.FieldOfView = MathF.Atan(half) * 360 / MathF.PI;
            camera.Target?.Release();
            camera.Target = Picture.ForCamera((int)size.X, (int)size.Y);
        }

        (Water.Mirror, Place.Sprite, Team.Sprite) = (MirrorCamera.Target, PlaceCamera.Target, TeamCamera.Target);
        // What stands in the water stands still, so the mirror is seldom drawn.
        (MirrorCamera.Enabled, _mirrorFrames) = (true, 0);
        Sky.Horizon = Water.Horizon = Seen(Vector2.Zero).Y;
        Water.Width = aspect;
        Sky.Sun = Seen(_disc);
        Sky.SunRadius = MathF.Tan(_discRadius * MathF.PI / 180) / half / 2;
        Water.Sun = Sky.Sun.X;
    }

    /// <summary>Where a direction of the sky lies: aside from the middle and up from the foot, as shares of the height.</summary>
    private Vector2 Seen(Vector2 direction)
    {
        var way = Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(-direction.Y, direction.X));
        var pixel = PlaceCamera.WorldToScreen(PlaceCamera.Transform.Position + way * 1000);
        return new Vector2(pixel.X - _size.X / 2, pixel.Y) / _size.Y;
    }
}
